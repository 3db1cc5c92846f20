#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "game/GameEnums.h"
#include "objects/UnitData.h"

// A line of a map's source, read word by word. Whatever is wrong with it is thrown as a std::runtime_error that names
// the file and the line. Of a number written "2/3", the normal difficulty reads the first and the hard one the second.
class Line {
public:
    // Those that hold for the difficulty, without comments and empty ones.
    static std::vector<Line> ReadAll(const std::string& path, bool isHard);

    [[noreturn]] void Fail(std::string_view trouble) const;

    bool IsOver() const { return m_Rest.empty(); }
    void RequireEnd() const;
    // Takes the next word if it is this one.
    bool Skip(std::string_view word);
    std::string Word();
    std::string Rest();
    int Number() { return ToNumber(Word()); }
    PLAYER_COLOR Color() { return Skip("Neutral") ? PLAYER_COLOR::Default : Member<PLAYER_COLOR>(); }
    std::string UnitType() { return KnownUnit(Word()); }
    std::optional<std::string> UnitTypeIfAny();
    // "King:3+Sword2" is a king of level 3 with a sword, "Archer*2" are two archers.
    std::vector<UnitDataMapCreate> Troop(PLAYER_COLOR color);

    template <class Enum>
    Enum Member() {
        const std::string word = Word();
        const std::optional<Enum> member = ParseEnum<Enum>(word);
        if (!member) Fail("unknown word \"" + word + '"');
        return *member;
    }

    template <class Table>
    std::string KeyOf(const Table& table, std::string key) const {
        if (!table.contains(key)) Fail("the tables have no row \"" + key + '"');
        return key;
    }

    // Cuts a number off the end of `word`, with the sign before it.
    std::optional<int> CutNumber(std::string& word, char sign) const;

private:
    Line(std::string place, std::string_view text, bool isHard);

    std::string NextWord() const { return m_Rest.substr(0, m_Rest.find(' ')); }
    int ToNumber(std::string_view word) const;
    std::string KnownUnit(std::string type) const;

    std::string m_Place;
    std::string m_Rest;
    bool m_IsHard;
};
