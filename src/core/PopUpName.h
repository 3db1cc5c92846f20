#pragma once

#include "engine/base/Enum.h"

// Each key opens the popup class of the same name.
ENUM(POPUP_NAME, SmallConfirm, Setting, UpgradeHero, UpgradeExpCity, UpgradeUnitHammer, UpgradeKnowledge,
     PickCardBuilding, PickCardKnowledge, PickCardItem, InfoUnit, InfoCity, InfoItemHero, InfoItemUnit,
     RewardItem, GameEvent, MainInfoEconomy, WinPage, LosePage, BuildingUpgrade, UpgradeGod, Teach, AdvancedSet,
     InGameSet, GameSave, Rename, Encyclopedia, NewMap = 27, PlayerSetting, MapSave, MapInfo, GameInfo, Privacy,
     DataUnitList, DataUnitEdit, PickSpell, PickObjectImage, DataRaceList, DataRaceEdit, DataCityList,
     DataCityEdit, RandomMap, DataItemList, DataItemEdit, PickCardBuildingEditor, GameShop, Achievement = 47,
     MapWinCondition, Introduction, PickItemEditor, UpgradeKnowledgeEditor, PickCardKnowledgeEditor,
     UpgradeUnitHammerEditor, Story, CampaignLevelEnter, DataUnitName, HeroChallengeUnit, HeroChallengeItem,
     HeroChallengeSpell, SpellChallengeSpell, Register, Login, AccountAndroid, AccountNormal, MapDownloadInfo,
     AdditionLogin = 67, AdditionTime, SingleConfirm, WordEdit = 71, ChallengeUpgrade, Age, ChallengeInfo,
     AdditionTimeUp);
