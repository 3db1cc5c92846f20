// The hero challenge and the unit challenge, as far as they differ.

#include "core/ManagerLocalData.h"
#include "core/NormalFunction.h"
#include "game/MyGameManager.h"
#include "game/SaveGame.h"
#include "map/MapGame.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "progress/ChallengeRerolls.h"
#include "progress/GameControlModeChallenge.h"
#include "progress/ManagerAchievement.h"
#include "progress/ManagerChallenge.h"

namespace {

using enum CHALLENGE_PICK;

// ---- Between a run and the record of its challenge ----

template <class T>
void CopyRunField(T& to, const T& from) {
    to = from;
}

// Both converting overloads append and clear nothing, so the target has to start empty. StoreRun
// meets this because the modes give it a record fresh from emplace().
template <NamedEnum Id>
void CopyRunField(std::vector<std::string>& names, const std::vector<Id>& ids) {
    for (const Id id : ids) names.push_back(EnumName(id));
}

template <NamedEnum Id>
void CopyRunField(std::vector<Id>& ids, const std::vector<std::string>& names) {
    for (const std::string& name : names) ids.push_back(ParseEnum<Id>(name).value());
}

// Calls `pair` with each field of the run and the field of the record that keeps it.
template <class Record>
void PairRunFields(auto& run, Record& record, auto pair) {
    pair(run.IsWaveStart, record.IsWaveStart);
    pair(run.CurrentWaveTurn, record.CurrentWaveTurn);
    pair(run.BigIndex, record.BigIndex);
    pair(run.SmallIndex, record.SmallIndex);

    // Binds one kind of pick to its three fields in the record. The cast to the upgrade enum keeps
    // the number, so CHALLENGE_PICK and both upgrade enums must give the same kind the same value;
    // renumbering one of them would mix up the rerolls.
    const auto pairPick = [&](CHALLENGE_PICK kind, int& made, auto& offer) {
        using Upgrade = decltype(record.DicUpgradeNumber.begin()->first);
        pair(run.Picks.at(kind).Made, made);
        pair(run.Picks.at(kind).Offer, offer);
        pair(run.Picks.at(kind).RerollsLeft, record.DicUpgradeNumber[static_cast<Upgrade>(kind)]);
    };
    // The two records name their unit fields differently, and only the branch for the actual
    // record type is compiled.
    if constexpr (std::is_same_v<Record, HeroChallengeDataVariable>) {
        pairPick(Unit, record.HeroNum, record.CurrentHero);
    } else {
        pairPick(Unit, record.UnitNum, record.CurrentUnit);
    }
    pairPick(Spell, record.PassiveNum, record.CurrentPassive);
    pairPick(Equipment, record.ItemNum, record.CurrentItem);
    pairPick(Magic, record.MagicNum, record.CurrentMagic);
    pairPick(Knowledge, record.KnowledgeNum, record.CurrentKnowledge);
}

void StoreRun(const ChallengeRun& run, auto& record) {
    PairRunFields(run, record, [](const auto& ofRun, auto& ofRecord) { CopyRunField(ofRecord, ofRun); });
}

// Takes the record by value: PairRunFields binds its counts to int& and compares its type with the
// plain record type, so a const record from the save would not do.
void RestoreRun(ChallengeRun& run, auto record) {
    PairRunFields(run, record, [](auto& ofRun, const auto& ofRecord) { CopyRunField(ofRun, ofRecord); });
}

void GrantRerolls(ChallengeRun& run, const auto& rerollsByUpgrade, const auto& progress) {
    for (const auto& [upgrade, rerolls] : rerollsByUpgrade) {
        // The progress value is an index into the list: 0 takes the first number of rerolls, 2 the
        // third.
        run.Picks.at(static_cast<CHALLENGE_PICK>(upgrade)).RerollsLeft = rerolls[progress.DicUpgrade.at(upgrade)];
    }
}

// ---- The modes ----

// A party of heroes, on a new map in every big wave. The fallen are back for the next.
class GameControlModeHeroChallenge final : public GameControlModeChallenge {
public:
    GameControlModeHeroChallenge()
        : GameControlModeChallenge(ManagerHeroChallenge::Instance(), {Unit, Magic, Knowledge, Spell, Equipment}) {}

    GameControlDataVariable GetDataVariable() const override {
        GameControlDataVariable data = GameControlBase::GetDataVariable();
        // A new record on every call, so ids and names are appended to empty lists. PairRunFields
        // leaves out m_ListPassive, which needs its own line here and in InitialMode.
        StoreRun(m_Run, data.DataHeroChallenge.emplace());
        data.DataHeroChallenge->ListPassive = m_ListPassive;
        return data;
    }

private:
    void InitialMode(const GameControlDataVariable* saved) override {
        // A restored run keeps the offers and rerolls it was saved with; drawing again here would
        // replace the open offers.
        if (saved) {
            RestoreRun(m_Run, saved->DataHeroChallenge.value());
            m_ListPassive = saved->DataHeroChallenge->ListPassive;
            return;
        }
        GrantRerolls(m_Run, DIC_HERO_UPGRADE, ManagerLocalData::Instance().HeroChallengeData());
        DrawFirstOffers();
    }

    const NodeWaveData& GetHeroWave() const { return ConfigHeroChallenge::Instance().GetWaveData(GetWaveIndex()); }
    Keys GetHeroes() const { return Player.GetHumanPlayerObject().GetHeroList(); }

    Keys DrawOffer(CHALLENGE_PICK kind, int big) const override {
        switch (kind) {
            case Unit: return ManagerHeroChallenge::GetSelectHeroList(big, GetHeroes());
            case Spell: return ManagerHeroChallenge::GetSelectPassiveList(big, m_ListPassive, GetHeroes());
            case Equipment: return ManagerHeroChallenge::GetSelectItemList(big);
            default: return GameControlModeChallenge::DrawOffer(kind, big);
        }
    }

    void AfterSelect(CHALLENGE_PICK kind, const std::string& choice) override {
        BasePlayerObject& player = Player.GetHumanPlayerObject();
        switch (kind) {
            // The new hero gets the level set for the current wave, whatever the level of the
            // heroes already in the party.
            case Unit: return player.CreateHeroData(choice, UniqueId(), GetHeroWave().HeroLevel);
            case Spell: return m_ListPassive.push_back(choice);
            case Equipment: return player.AddItem(choice);
            default: return GameControlModeChallenge::AfterSelect(kind, choice);
        }
    }

    int GetNextOfferWave(CHALLENGE_PICK kind) const override {
        // With UnitNum 3, one hero picked and BigIndex 4, the next hero is offered in wave 4
        // again. After the third pick it is wave 5, as it is for the other kinds at all times.
        const bool hasAnotherHero = kind == Unit && m_Run.Picks.at(Unit).Made < GetHeroWave().UnitNum;
        return m_Run.BigIndex + (hasAnotherHero ? 0 : 1);
    }

    // Hands over the whole party each time, which is how the fallen return.
    void AddPlayerUnits() override { ManagerHeroChallenge::AddHeroes(GetHeroes(), m_ListPassive); }
    void AddExp() const override { ManagerLocalData::Instance().AddExpToHeroChallenge(1); }

    void ResetMap() override {
        // Has to come before the reset, while the units of the old map can still be asked for
        // their state.
        for (const BaseUnit* unit : CurrentMap().GetPlayerUnitList(Player.GetHumanPlayerIndex())) unit->StoreHeroData();
        const HERO_MAP_TYPE type = NormalFunction::GetRandomFromList(GetHeroWave().ListMap);
        MyGameManager::Instance().ResetMapWithData(ManagerHeroChallenge::GetRandomMap(type));
    }

    void ReportEnd() const override { ManagerAchievement::Instance().AddGameEndHeroChallenge(m_Run.BigIndex); }

    Keys m_ListPassive;  // keys of DIC_WAVE_PASSIVE
};

// An army on one map, which gains a troop in every big wave. The fallen stay dead.
class GameControlModeUnitChallenge final : public GameControlModeChallenge {
public:
    GameControlModeUnitChallenge()
        : GameControlModeChallenge(ManagerUnitChallenge::Instance(), {Unit, Equipment, Magic, Knowledge, Spell}) {}

    GameControlDataVariable GetDataVariable() const override {
        GameControlDataVariable data = GameControlBase::GetDataVariable();
        StoreRun(m_Run, data.DataUnitChallenge.emplace());
        data.DataUnitChallenge->ListUnit = m_ListUnit;
        data.DataUnitChallenge->ListPassive = m_ListPassive;
        return data;
    }

    WaveStrength GetWaveStrength() const override {
        WaveStrength strength = GameControlModeChallenge::GetWaveStrength();
        strength.BossBuff = ManagerUnitChallenge::GetBossBuffNumber(GetWaveIndex());
        strength.BossAttack = ConfigUnitChallenge::Instance().GetWaveData(GetWaveIndex()).EnemyBossAttack;
        return strength;
    }

private:
    void InitialMode(const GameControlDataVariable* saved) override {
        if (saved) {
            RestoreRun(m_Run, saved->DataUnitChallenge.value());
            m_ListUnit = saved->DataUnitChallenge->ListUnit;
            m_ListPassive = saved->DataUnitChallenge->ListPassive;
            return;
        }
        Player.GetHumanPlayerObject().AddMagicCoolDown(ConfigUnitChallenge::FIRST_MAGIC, 0);
        GrantRerolls(m_Run, DIC_UNIT_UPGRADE, ManagerLocalData::Instance().UnitChallengeData());
        DrawFirstOffers();
    }

    Keys DrawOffer(CHALLENGE_PICK kind, int big) const override {
        const int items = m_Run.Picks.at(Equipment).Made;
        switch (kind) {
            case Unit: return ManagerUnitChallenge::GetSelectUnitList(big);
            // Offers travel as names; AfterSelect parses the chosen one back into a SPELL_PASSIVE.
            case Spell: return NamesOf(ManagerUnitChallenge::GetSelectPassiveList(big, m_ListPassive));
            // Passes the number of items picked so far while it is below ITEM_PRESET_SIZE, and 0
            // from then on, so 0 stands both for the first item and for any after the presets.
            case Equipment: return ManagerUnitChallenge::GetSelectItemList(big, items < ITEM_PRESET_SIZE ? items : 0);
            default: return GameControlModeChallenge::DrawOffer(kind, big);
        }
    }

    void AfterSelect(CHALLENGE_PICK kind, const std::string& choice) override {
        switch (kind) {
            case Unit: return m_ListUnit.push_back({choice, {}});
            case Spell: return AddPassive(ParseEnum<SPELL_PASSIVE>(choice).value());
            // back() on an empty list is undefined, so a troop must have been picked before any
            // equipment. Items go to the newest troop, and earlier ones gain none.
            case Equipment: return m_ListUnit.back().ListItem.push_back(choice);
            default: return GameControlModeChallenge::AfterSelect(kind, choice);
        }
    }

    // Gives the spell at once to the player's units on the map; troops that come later get it from
    // m_ListPassive through AddPlayerUnits. Leaving out either step would miss one of the two
    // groups.
    void AddPassive(SPELL_PASSIVE passive) {
        m_ListPassive.push_back(passive);
        for (BaseUnit* unit : CurrentMap().GetPlayerUnitList(Player.GetHumanPlayerIndex())) unit->AddSpell(passive);
        GameControlAction::Refresh();
    }

    // Only the newest troop is added, as the earlier ones stay on the same map; passing the whole
    // list would add them twice and bring back the fallen.
    void AddPlayerUnits() override { ManagerUnitChallenge::AddPlayerList(m_ListUnit.back(), m_ListPassive); }
    void AddExp() const override { ManagerLocalData::Instance().AddExpToUnitChallenge(1); }

    std::vector<DataUnitSingle> m_ListUnit;  // not empty once the first pick is made
    std::vector<SPELL_PASSIVE> m_ListPassive;
};

}  // namespace

std::unique_ptr<GameControlModeChallenge> GameControlModeChallenge::Create(GAME_TYPE type) {
    // Every type other than HeroChallenge gives the unit challenge, so the caller has to sort out
    // other game types first.
    if (type == GAME_TYPE::HeroChallenge) return std::make_unique<GameControlModeHeroChallenge>();
    return std::make_unique<GameControlModeUnitChallenge>();
}
