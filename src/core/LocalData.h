#pragma once

#include <string>
#include <vector>

#include "core/ConfigGame.h"
#include "core/GameLanguage.h"
#include "engine/base/OrderedMap.h"
#include "engine/records/Record.h"
#include "game/GameEnums.h"
#include "progress/ConfigAchievement.h"

// What the game remembers on the device besides saves and maps. The defaults are those of a first start.

ENUM_IN("Challenge.HeroChallenge", CHALLENGE_HERO_UPGRADE, HeroChange, SpellChange, EquipmentChange, MagicChange,
        KnowledgeChange);
ENUM_IN("Challenge.UnitChallenge", CHALLENGE_UNIT_UPGRADE, UnitChange, SpellChange, EquipmentChange, MagicChange,
        KnowledgeChange);

struct LocalSetting {
    bool IsFirst = true;  // until the main menu has offered the tutorial
    float SoundMain = 1;
    float Muisc = 0.5f;
    float Sound = 1;
    bool Thread = true;  // computer players think on a worker thread
    bool Animation = true;
    bool TileAdd = true;  // highlighted cells show what their terrain changes
    bool Advisor = true;
    bool InfoDamage = true;
    bool AdOption = true;            // chests have one more gift to choose, and heroes' boards can be drawn anew
    bool Ipx = ConfigGame::IsIpx();  // panels keep away from the screen's edges
    bool NextTurn = true;            // ask before ending a turn
    GAME_LANGUAGE Language = GAME_LANGUAGE::English;
    int EditorMapVersion = 0;
    std::optional<std::string> Account;
    std::optional<std::string> Password;  // this and the token live in `SecureStore`; only older files have them here
    std::optional<std::string> DeviceToken;
    std::optional<std::string> ChangeSelfCode;
    bool PassShop = true;  // the shop asks no more than the table's prices

    RECORD("LocalData.LocalSetting", IsFirst, SoundMain, Muisc, Sound, Thread, Animation, TileAdd, Advisor, InfoDamage,
           AdOption, Ipx, NextTurn, Language, EditorMapVersion, Account, Password, DeviceToken, ChangeSelfCode,
           PassShop)
};

struct PlayerLocalData {
    ::LocalSetting LocalSetting;

    RECORD("LocalData.PlayerLocalData", LocalSetting)
};

struct LocalGamePlayerSetting {
    int Team = 0;
    PLAYER_COLOR Color{};
    std::string Race = "None";  // drawn anew for every game

    RECORD("LocalData.LocalGamePlayerSetting", Team, Color, Race)
};

// The last skirmish set-up.
struct LocalGameSetting {
    std::vector<int> ListGameSelect{0, 2, 1, 3};  // map type, size, difficulty, players less one
    std::vector<LocalGamePlayerSetting> ListPlayer{{0, PLAYER_COLOR::Blue},   {1, PLAYER_COLOR::Red},
                                                   {2, PLAYER_COLOR::Green},  {3, PLAYER_COLOR::Purple},
                                                   {4, PLAYER_COLOR::Orange}, {5, PLAYER_COLOR::Cyan}};
    // The switches of `AdvanceSet` in its order; those called No... are stored inverted, so true is always "on".
    std::vector<bool> ListAdvancedSet{false, false, true, true, true, true, true, true, true, true, true};

    RECORD("LocalData.LocalGameSetting", ListGameSelect, ListPlayer, ListAdvancedSet)
};

struct LocalAchievementNode {
    int Star = 0;
    int Value = 0;

    RECORD("LocalData.LocalAchievementNode", Star, Value)
};

struct LocalAchievementData {
    OrderedMap<ACHIEVEMENT, LocalAchievementNode> DicAchievement;

    RECORD("LocalData.LocalAchievementData", DicAchievement)
};

struct LocalCampaignNode {
    bool Unlock = false;
    int Battle = 0;                   // won so far
    int Story = 0;                    // read so far
    std::vector<int> ListDifficulty;  // for each battle the highest at which it was won, or -1

    RECORD("LocalData.LocalCampaignNode", Unlock, Battle, Story, ListDifficulty)
};

struct LocalCampaignData {
    OrderedMap<CAMPAIGN_LINE, LocalCampaignNode> DicCampaign;

    RECORD("LocalData.LocalCampaignData", DicCampaign)
};

struct LocalHeroChallengeData {
    int Exp = 0;
    int Level = 0;
    OrderedMap<CHALLENGE_HERO_UPGRADE, int> DicUpgrade;

    RECORD("LocalData.LocalHeroChallengeData", Exp, Level, DicUpgrade)
};

struct LocalUnitChallengeData {
    int Exp = 0;
    int Level = 0;
    OrderedMap<CHALLENGE_UNIT_UPGRADE, int> DicUpgrade;

    RECORD("LocalData.LocalUnitChallengeData", Exp, Level, DicUpgrade)
};

struct LocalChallengeData {
    bool IsRandomTileTheme = false;
    LocalHeroChallengeData HeroData;
    LocalUnitChallengeData UnitData;

    RECORD("LocalData.LocalChallengeData", IsRandomTileTheme, HeroData, UnitData)
};
