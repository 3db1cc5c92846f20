#pragma once

#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "core/EncyclopediaSections.h"
#include "engine/base/BaseSingleton.h"
#include "engine/base/OrderedMap.h"

enum class SPELL_MAGIC : int;
enum class UNIT_KIND : int;

// A place in the encyclopedia: a big section, the heading of a small one, or with an index one of its entries.
struct EncyclopediaSelect {
    ENCYC_SECTION_BIG Big{};
    std::optional<ENCYC_SECTION_SMALL> Small{};
    std::optional<int> Index{};

    bool operator==(const EncyclopediaSelect&) const = default;
};

// What a page is about. A string is the key of a row, and the big section tells of which table.
using EncyclopediaEntry = std::variant<std::string, SPELL_MAGIC, ENCYC_SPE_CONCEPT, UNIT_KIND>;

// The encyclopedia's table of contents. It lists the packaged tables in their order, never a map's own rows.
class ConfigEncyclopedia : public BaseSingleton<ConfigEncyclopedia> {
public:
    using Sections = OrderedMap<ENCYC_SECTION_SMALL, std::vector<EncyclopediaEntry>>;

    ConfigEncyclopedia();

    // In the order in which they are shown.
    const Sections& GetSections(ENCYC_SECTION_BIG big) const { return m_DicSectionBig.at(big); }
    // `select` must name an entry.
    const EncyclopediaEntry& GetEntry(const EncyclopediaSelect& select) const {
        return GetSections(select.Big).at(*select.Small).at(*select.Index);
    }

private:
    void InitBasic();
    void InitRace();
    void InitHero();
    void InitUnit();
    void InitMagic();
    void InitKnowledge();
    void InitItem();
    void InitCity();
    void InitBuilding();

    OrderedMap<ENCYC_SECTION_BIG, Sections> m_DicSectionBig;
};
