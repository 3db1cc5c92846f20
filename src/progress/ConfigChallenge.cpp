#include "progress/ConfigChallenge.h"

#include "core/TableRows.h"

namespace {

struct HeroChallengeDataJson {
    std::string Id, ListMap, ListUnit, ListBoss, ListHero, ListMagic, ListKnowledge, ListEnemyItem;
    int Price, UnitTypeNum, BossMinNumber, HeroLevel, ItemNum, ItemLevel, PassiveNum, MagicBuffNum, EnemyLevelNum,
        EnemyBuffNum, EnemyMoveAdd;

    RECORD("HeroChallengeDataJson", Id, ListMap, ListUnit, ListBoss, ListHero, ListMagic, ListKnowledge, ListEnemyItem,
           Price, UnitTypeNum, BossMinNumber, HeroLevel, ItemNum, ItemLevel, PassiveNum, MagicBuffNum, EnemyLevelNum,
           EnemyBuffNum, EnemyMoveAdd)
};

struct UnitChallengeDataJson {
    std::string Id, ListMap, UnitList, ListMagic, ListKnowledge, ListEnemyItem;
    int Price, UnitTypeNum, UnitNum, ItemNum, PassiveNum, MagicBuffNum, EnemyLevelNum, EnemyBuffNum, EnemyMoveAdd,
        EnemyBossBuff, EnemyBossAttack, BossNum;

    RECORD("UnitChallengeDataJson", Id, ListMap, UnitList, ListMagic, ListKnowledge, ListEnemyItem, Price, UnitTypeNum,
           UnitNum, ItemNum, PassiveNum, MagicBuffNum, EnemyLevelNum, EnemyBuffNum, EnemyMoveAdd, EnemyBossBuff,
           EnemyBossAttack, BossNum)
};

template <class Pool>
const Pool& NamedPool(const OrderedMap<std::string, Pool>& pools, const std::string& key) {
    if (!pools.contains(key)) throw std::runtime_error("nothing is called \"" + key + "\"");
    return pools.at(key);
}

template <class Wave>
Wave ReadSharedCells(const auto& json) {
    if (json.UnitTypeNum < 1) throw std::runtime_error("its small waves have no units");
    Wave wave;
    wave.ListMap = NamedPool(ConfigChallenge::DIC_WAVE_MAP, json.ListMap);
    wave.ItemNum = json.ItemNum;
    wave.PassiveNum = json.PassiveNum;
    if (!json.ListMagic.empty()) wave.ListMagic = NamedPool(ConfigChallenge::DIC_WAVE_MAGIC, json.ListMagic);
    if (!json.ListKnowledge.empty())
        wave.ListKnowledge = NamedPool(ConfigChallenge::DIC_WAVE_KNOWLEDGE, json.ListKnowledge);
    wave.MagicBuffNum = json.MagicBuffNum;
    wave.Price = json.Price;
    wave.UnitTypeNum = json.UnitTypeNum;
    if (!json.ListEnemyItem.empty()) wave.ListEnemyItem = NamedPool(ConfigChallenge::DIC_WAVE_ITEM, json.ListEnemyItem);
    wave.EnemyLevelNum = json.EnemyLevelNum;
    wave.EnemyBuffNum = json.EnemyBuffNum;
    wave.EnemyMoveAdd = json.EnemyMoveAdd;
    return wave;
}

NodeWaveData ToHeroWave(const HeroChallengeDataJson& json) {
    auto wave = ReadSharedCells<NodeWaveData>(json);
    for (const std::string_view letter : Split(json.ListHero, '|')) {
        if (letter == "A" || letter == "B") wave.ListHero.push_back(letter == "A" ? 0 : 1);
    }
    wave.UnitNum = static_cast<int>(wave.ListHero.size());
    wave.HeroLevel = json.HeroLevel;
    wave.ItemLevel = json.ItemLevel;
    wave.ListUnit = NamedPool(ConfigHeroChallenge::DIC_WAVE_UNIT, json.ListUnit);
    wave.ListBoss = NamedPool(ConfigHeroChallenge::DIC_WAVE_BOSS, json.ListBoss);
    wave.BossMinNumber = json.BossMinNumber;
    return wave;
}

NodeUnitWaveData ToUnitWave(const UnitChallengeDataJson& json) {
    NamedPool(ConfigUnitChallenge::DIC_UNIT_RATE, json.UnitList);
    auto wave = ReadSharedCells<NodeUnitWaveData>(json);
    wave.UnitNum = json.UnitNum;
    wave.UnitList = json.UnitList;
    wave.EnemyBossBuff = json.EnemyBossBuff;
    wave.EnemyBossAttack = json.EnemyBossAttack;
    wave.BossNum = json.BossNum;
    return wave;
}

template <class Json, class Wave>
std::vector<Wave> ReadWaves(std::string_view json, Wave (*toWave)(const Json&)) {
    std::vector<Wave> waves;
    for (auto& [id, wave] : BuildTable(json, &Json::Id, toWave)) waves.push_back(std::move(wave));
    return waves;
}

}  // namespace

ConfigHeroChallenge::ConfigHeroChallenge()
    : m_ListWaveData(CreateTable(ComponentFunction::ReadTextForFile("HeroChallengeData.json"))) {}

std::vector<NodeWaveData> ConfigHeroChallenge::CreateTable(std::string_view json) {
    return ReadWaves(json, ToHeroWave);
}

ConfigUnitChallenge::ConfigUnitChallenge()
    : m_ListWaveData(CreateTable(ComponentFunction::ReadTextForFile("UnitChallengeData.json"))) {}

std::vector<NodeUnitWaveData> ConfigUnitChallenge::CreateTable(std::string_view json) {
    std::vector<NodeUnitWaveData> waves = ReadWaves(json, ToUnitWave);
    // Items go to the latest troop.
    if (!waves.empty() && waves.front().UnitNum < 1)
        throw std::runtime_error("UnitChallengeDataJson: the first row brings no troop");
    return waves;
}
