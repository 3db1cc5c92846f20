#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/ConfigAttribute.h"
#include "engine/base/BaseSingleton.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Vector.h"
#include "objects/ObjectEnums.h"
#include "spells/SpellIds.h"

// An animation that is "" does not exist.
struct ElementDataConstant {
    ELEMENT_TYPE ElementType{};
    std::string_view SkeletonName{};
    AttributeMap DicAttribute{};
    std::vector<SPELL_AURA> ListSpellAura{};
    Vector3 Pos{};  // from the cell's position
    std::string_view AnimationStart{};
    std::string_view AnimationLoop{};
    std::string_view AnimationRemove{};
    std::string_view PoseName{};  // without a loop the element rests in this animation,
    int PoseValue = 0;            // at this frame of 30 a second
};

class ConfigElement : public BaseSingleton<ConfigElement> {
public:
    using enum ELEMENT_TYPE;

    // Of several chests on a cell, the first of this order is opened.
    static constexpr std::array ARRAY_CHEST{Chest_Lock, Chest_1, Chest_2, Chest_3, Chest_4, Chest_5};
    // Computer players avoid these.
    static constexpr std::array BAD_ELEMENT{Tornado, PoisonFog, BlackWater, Smoke, Fire_1, Fire_2, Fire_3, Fire_4};

    ConfigElement();

    // Whether the type has a row and so can lie on a map.
    bool Contains(ELEMENT_TYPE type) const { return m_ElementTable.contains(type); }
    const ElementDataConstant& GetElementConstantData(ELEMENT_TYPE type) const { return m_ElementTable.at(type); }
    std::string GetImagePath(ELEMENT_TYPE type) const;

private:
    OrderedMap<ELEMENT_TYPE, ElementDataConstant> m_ElementTable;
};
