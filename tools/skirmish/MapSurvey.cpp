/*
 * Measures how even the starts of random maps are. SurveyMaps creates maps for each size, type,
 * player count and seed; SurveyMap compares what lies around the starts within one map and adds
 * one mark per measure to Findings; DescribeMarks condenses the marks of a size for its line of
 * the report. The seeds count up from 1, so a repeated survey uses the same ones.
 */
#include "skirmish/MapSurvey.h"

#include <algorithm>
#include <ctime>
#include <numeric>

#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "map/HexGeometry.h"
#include "mapcreator/MapCreator.h"
#include "objects/ConfigUnit.h"
#include "playtest/Options.h"

namespace {

constexpr int SURVEY_RANGE = 10;

struct Surroundings {
    int Cities = 0;
    int Sites = 0;   // of gold, knowledge and hammers
    int Danger = 0;  // the health of nature's units
};

// One entry for each map.
struct Findings {
    std::vector<int> Cities, Sites, Danger;  // the poorest start as a percentage of the richest
    std::vector<int> Milliseconds;
    int WithoutAltar = 0;
};

Surroundings LookAround(const Grid<MapDataMapCreate>& cells, RowCol start) {
    Surroundings seen;
    for (RowCol near : HexGeometry::GetAroundTable(start, SURVEY_RANGE, cells.Size())) {
        if (const auto& unit = cells[near].Unit) {
            seen.Danger +=
                ConfigUnit::Instance().GetUnitConstantData(unit->UnitType).GetAttribute(GAME_ATTRIBUTE::Health);
        }
        // Cities with an owner are starts, so only the free ones count here.
        if (const auto& city = cells[near].City; city && city->Color == PLAYER_COLOR::Default) {
            ++seen.Cities;
            seen.Sites += city->CityType == "Gold" || city->CityType == "Knowledge" || city->CityType == "Hammer";
        }
    }
    return seen;
}

void SurveyMap(const GameSetting& setting, int seed, Findings& findings) {
    Random random(seed);
    const std::clock_t begin = std::clock();
    const Grid<MapDataMapCreate> cells = MapCreator::GetRandomMapData(setting, random);
    // Processor time of the creation alone, multiplied before the division so that fractions of a
    // second survive.
    findings.Milliseconds.push_back(static_cast<int>((std::clock() - begin) * 1000 / CLOCKS_PER_SEC));

    std::vector<Surroundings> starts;
    bool hasAltar = false;
    for (RowCol cell : CellsOf(cells.Size())) {
        if (!cells[cell].City) continue;
        hasAltar |= cells[cell].City->CityType == "Altar";
        if (cells[cell].City->Color != PLAYER_COLOR::Default) starts.push_back(LookAround(cells, cell));
    }
    // With 3 cities around the poorest start and 4 around the richest, the mark is 75. If no start
    // has any, they are equal, hence 100 and no division by zero. minmax needs at least one start.
    const auto evenness = [&starts](int Surroundings::* amount) {
        const auto [least, most] = std::ranges::minmax(starts, {}, amount);
        return most.*amount == 0 ? 100 : 100 * least.*amount / most.*amount;
    };
    findings.Cities.push_back(evenness(&Surroundings::Cities));
    findings.Sites.push_back(evenness(&Surroundings::Sites));
    findings.Danger.push_back(evenness(&Surroundings::Danger));
    findings.WithoutAltar += !hasAltar;
}

// Takes a copy, as it sorts. With 200 marks the worst hundredth is index 2, the third lowest;
// below 100 marks it is the worst itself. The list must not be empty, so a survey needs at least
// one seed.
std::string DescribeMarks(std::vector<int> marks) {
    std::ranges::sort(marks);
    return Format("{0}/{1}/{2}", std::reduce(marks.begin(), marks.end()) / std::ssize(marks), marks[marks.size() / 100],
                  marks.front());
}

}  // namespace

std::string SurveyMaps(int seeds) {
    std::string text = "The poorest start as a percentage of the richest: mean/worst hundredth/worst\n";
    Options options({});
    for (GAME_MAP_SIZE size : EnumValues<GAME_MAP_SIZE>()) {
        if (size == GAME_MAP_SIZE::Custom) continue;
        // Begins anew for each size, so that one line covers all its types and player counts.
        Findings findings;
        for (GAME_MAP_TYPE type : EnumValues<GAME_MAP_TYPE>()) {
            if (type == GAME_MAP_TYPE::Custom) continue;
            options.MapType = type;
            options.MapSize = size;
            for (options.Players = 2; options.Players <= 6; ++options.Players) {
                for (int seed = 1; seed <= seeds; ++seed) SurveyMap(options.Setting(), seed, findings);
            }
        }
        text += Format("{0}: cities {1}, sites {2}, danger {3}; {4} of {5} maps without an altar; slowest {6} ms\n",
                       EnumName(size), DescribeMarks(findings.Cities), DescribeMarks(findings.Sites),
                       DescribeMarks(findings.Danger), findings.WithoutAltar, findings.Cities.size(),
                       std::ranges::max(findings.Milliseconds));
    }
    return text;
}
