#pragma once

#include <algorithm>
#include <cassert>
#include <cstdint>
#include <initializer_list>
#include <memory>
#include <vector>

// Owns the one object of every spell of a kind and finds it by id in two array reads. An id without a class gets a
// spell that does nothing, so an old or foreign file can name whatever it likes.
template <class Id, class Spell>
class SpellRegistry {
public:
    bool Has(Id id) const { return SlotOf(id) != NONE; }
    const Spell& GetSpell(Id id) const { return *m_AllSpell[SlotOf(id)]; }
    const auto& GetInfo(Id id) const { return GetSpell(id).Info(); }
    // All spells, in the order in which the editor lists them.
    const std::vector<const Spell*>& GetDicSpell() const { return m_Listed; }

    template <class... Class>
    void Add() {
        (Insert(std::make_unique<Class>()), ...);
    }

protected:
    explicit SpellRegistry(std::unique_ptr<Spell> none) { m_AllSpell.push_back(std::move(none)); }

    void Insert(std::unique_ptr<Spell> spell) {
        assert(!Has(spell->Id()));
        const auto index = static_cast<std::size_t>(spell->Id());
        if (index >= m_Slot.size()) m_Slot.resize(index + 1, NONE);
        m_Slot[index] = static_cast<std::uint16_t>(m_AllSpell.size());
        m_Listed.push_back(spell.get());
        m_AllSpell.push_back(std::move(spell));
    }

    // The ids from `First` to `Last`, ascending.
    struct Run {
        Id First;
        Id Last = First;
    };

    // Families register in any order. This lists each spell with the first run that holds its id, the rest after them.
    void SortListed(std::initializer_list<Run> runs) {
        std::ranges::sort(m_Listed, {}, [&](const Spell* spell) {
            const Id id = spell->Id();
            const auto run = std::ranges::find_if(runs, [id](Run r) { return r.First <= id && id <= r.Last; });
            return std::pair(run, id);
        });
    }

private:
    static constexpr std::uint16_t NONE = 0;

    std::uint16_t SlotOf(Id id) const {
        const auto index = static_cast<std::size_t>(id);
        return index < m_Slot.size() ? m_Slot[index] : NONE;
    }

    std::vector<std::uint16_t> m_Slot;
    std::vector<std::unique_ptr<Spell>> m_AllSpell;
    std::vector<const Spell*> m_Listed;
};
