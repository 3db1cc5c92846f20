#include "objects/ConfigElement.h"

#include "map/ConfigMap.h"

namespace {

ElementDataConstant Chest(ELEMENT_TYPE type, std::string_view skeleton) {
    return {.ElementType = type,
            .SkeletonName = skeleton,
            .DicAttribute = {{GAME_ATTRIBUTE::LastTurn, 5}},
            .ListSpellAura = {SPELL_AURA::Chest},
            .Pos = {0, -30, ConfigMap::ZORDER_ELEMENT - 1},  // just in front of the tomb that it lies beside
            .AnimationStart = "luo",
            .AnimationRemove = "open",
            .PoseName = "open",
            .PoseValue = 2};
}

// What magic leaves on a cell for three turns.
ElementDataConstant Field(ELEMENT_TYPE type, std::string_view skeleton, SPELL_AURA aura, Vector3 offset) {
    return {.ElementType = type,
            .SkeletonName = skeleton,
            .DicAttribute = {{GAME_ATTRIBUTE::LastTurn, 3}},
            .ListSpellAura = {aura},
            .Pos = offset,
            .AnimationStart = "in",
            .AnimationLoop = "loop",
            .AnimationRemove = "out"};
}

}  // namespace

ConfigElement::ConfigElement() {
    const ElementDataConstant rows[] = {
        {.ElementType = Tomb,
         .SkeletonName = "Tomb/Element_Tomb",
         .DicAttribute = {{GAME_ATTRIBUTE::LastTurn, 3}},
         .Pos = {0, -30, ConfigMap::ZORDER_ELEMENT},
         .AnimationStart = "death",
         .PoseName = "death",
         .PoseValue = 38},
        Chest(Chest_1, "Chest1/Element_Chest_1"),
        Chest(Chest_2, "Chest2/Element_Chest_2"),
        Chest(Chest_3, "Chest3/Element_Chest_3"),
        Chest(Chest_4, "Chest4/Element_Chest_4"),
        Chest(Chest_5, "Chest5/Element_Chest_5"),
        Chest(Chest_Lock, "Chest10/Element_Chest_10"),
        {.ElementType = FlareBomb,
         .SkeletonName = "FlareBomb/Spell_Active_FlareBomb",
         .DicAttribute = {{GAME_ATTRIBUTE::LastTurn, 3},
                          {GAME_ATTRIBUTE::Vision, 4},
                          {GAME_ATTRIBUTE::BoolFlyVision, 1}},
         .Pos = {0, 0, ConfigMap::ZORDER_ELEMENT},
         .AnimationStart = "bron",
         .AnimationLoop = "loop",
         .AnimationRemove = "end"},
        Field(Tornado, "Tornado/Spell_Magic_Tornado", SPELL_AURA::Tornado, {0, -30, ConfigMap::ZORDER_ELEMENT_TOP}),
        Field(PoisonFog, "PoisonFog/Spell_Magic_PoisonFog", SPELL_AURA::PoisonFog,
              {-20, -120, ConfigMap::ZORDER_ELEMENT_TOP}),
        Field(HolyFountain, "HolyFountain/Spell_Magic_HolyFountain", SPELL_AURA::HolyFountain,
              {0, -45, ConfigMap::ZORDER_ELEMENT_BOTTOM}),
        Field(BlackWater, "BlackWater/Spell_Magic_BlackWater", SPELL_AURA::BlackWater,
              {0, 0, ConfigMap::ZORDER_ELEMENT_BOTTOM - 10}),
        Field(Fire_1, "Fire1/Element_Fire_1", SPELL_AURA::Fire_1, {-5, -40, ConfigMap::ZORDER_ELEMENT_TOP}),
        Field(Fire_2, "Fire2/Element_Fire_2", SPELL_AURA::Fire_2, {10, 0, ConfigMap::ZORDER_ELEMENT_TOP}),
        Field(Fire_3, "Fire3/Element_Fire_3", SPELL_AURA::Fire_3, {-5, -40, ConfigMap::ZORDER_ELEMENT_TOP}),
        Field(Fire_4, "Fire4/Element_Fire_4", SPELL_AURA::Fire_4, {10, 0, ConfigMap::ZORDER_ELEMENT_TOP}),
        Field(Smoke, "Smoke/Spell_Magic_Smoke", SPELL_AURA::Smoke, {0, 0, ConfigMap::ZORDER_ELEMENT_TOP}),
    };
    for (const ElementDataConstant& row : rows) m_ElementTable.Set(row.ElementType, row);
}

std::string ConfigElement::GetImagePath(ELEMENT_TYPE type) const {
    return "Skeleton/Element/" + std::string(GetElementConstantData(type).SkeletonName) + "_SkeletonData";
}
