#pragma once

#include <array>
#include <string>
#include <vector>

#include "ai/AIData.h"
#include "core/ConfigAttribute.h"
#include "objects/ObjectEnums.h"
#include "spells/SpellIds.h"

// The choice at each level of a unit type's hammer tree.
using HammerPlan = std::array<int, 4>;

// What one computer player makes of its style and its race.
struct AIConfigGame {
    // Each of these numbers of knowledges lets the army grow further: until then, gold goes into buildings.
    std::array<int, 9> ArrayPopKnowledgeControl;
    OrderedMap<std::string, int> DicBuilding;
    OrderedMap<std::string, int> DicKnowledge;
};

// Everything that tunes the computer players. Scores are in gold: a unit is worth its price. Nothing here changes, so
// any thread may ask.
struct ConfigAI {
    using Keys = std::vector<std::string>;
    using Weights = OrderedMap<std::string, int>;

    // ---- Scoring ----

    static constexpr float RATE_KILL = 0.5f;      // of its value, on top of the health that a unit loses
    static constexpr float RATE_HERO = 4;         // what an enemy hero is worth, in prices
    static constexpr float RATE_OWN_HERO = 2;     // and one's own
    static constexpr float RATE_FRIEND = 0.4f;    // own wounds count less, or nobody would ever strike first
    static constexpr float RATE_MORALE = 0.006f;  // of its value, for each point
    static constexpr float VALUE_MANA = 0.4f;
    static constexpr float VALUE_NO_ATTACK_SPELL = 30;  // for a blow that leaves the unit its attack
    static constexpr float VALUE_WANDERER = -90000;     // for whatever would rouse a wandering creature
    static constexpr float BAD_TILE_ELEMENT = 5;
    static constexpr float BUFF_DAMAGE_RATE = 0.7f;

    // A factor on an enemy's value, by its distance from the nearest own city.
    static constexpr std::array DANGER_RATE_UNIT{1.5f, 1.4f, 1.3f, 1.2f, 1.1f};
    // By the turns that a buff lasts; longer ones count as the last.
    static constexpr std::array BUFF_TURN_RATE{0.0f, 0.8f, 1.3f, 1.7f, 2.0f, 2.2f, 2.3f};
    // How much of an object's value its health stands for.
    static constexpr float RATE_HEALTH_CITY = 0.2f;

    static const OrderedMap<ELEMENT_TYPE, int> DIC_VALUE_CHEST;
    static const Weights DIC_CITY_VALUE;

    // Skills whose use no score could judge.
    static constexpr std::array LIST_IGNORE_SPELL{SPELL_ACTIVE::Blink,      SPELL_ACTIVE::ElementMix,
                                                  SPELL_ACTIVE::OpenShield, SPELL_ACTIVE::CloseShield,
                                                  SPELL_ACTIVE::OpenFort,   SPELL_ACTIVE::DwarfHole};
    // How likely each magic is the next to be tried. Those without a row, such as the Dwarves', wait until no other can
    // be cast, and then go by their order.
    static const OrderedMap<SPELL_MAGIC, int> RATE_MAGIC;

    // The share of a unit's value that one point of a buff is worth.
    static float GetBuffAttributeRate(GAME_ATTRIBUTE attribute);

    // ---- Spending ----

    // Factors on a building's weight, for each city of the castle's area that it would profit from.
    static constexpr float BUILDING_RATE_RESOURCE_CITY = 6;
    static constexpr float BUILDING_RATE_TOWN = 1.5f;
    // By a castle's main building, what is built there before anything else.
    static const OrderedMap<std::string, Keys> DIC_MAIN_BUILDING_BUILD_LIST;

    static constexpr float UNIT_BASE_RATE = 100;
    static constexpr float UNIT_OCEAN_RATE = 2;
    static constexpr float UNIT_DRAGON_RATE = 1.5f;
    static constexpr int UNIT_HERO_RATE = 99999;
    static constexpr int DANGRE_RATE_RANGE = 4;  // how far around a city the need for recruits is judged

    // By the hammer levels that a unit type has: how likely it gets the next, and how much more it is recruited.
    static constexpr std::array HAMMER_UNIT_LEVEL_RATE{10, 40, 70, 100};
    static constexpr std::array HAMMER_UNIT_PURCHASE_RATE{1.0f, 1.5f, 2.0f, 3.0f, 5.0f};
    // A player draws one plan for each type and keeps to it. Types without plans are never upgraded.
    static const OrderedMap<std::string, std::vector<HammerPlan>> DIC_HAMMER_UNIT_TABLE;

    static AIConfigGame GetAIConfigGame(AI_TYPE type, const std::string& race);
    // The style and the hammer plans of a new player.
    static AIDataVariable GetRandomAIData(const std::string& race);
};
