#include "Script.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace {

using enum PLAYER_COLOR;

// New units are dealt out among so many cells, so that a crowd at the place cannot keep them away.
constexpr size_t SPAWN_CELLS = 14;

// Above the numbers of all sleeping groups.
constexpr int FIRST_SIGNAL = 1000;

TriggerCells ToTriggerCells(const std::vector<RowCol>& cells) {
    TriggerCells listed;
    for (RowCol cell : cells) listed.push_back({cell.Row, cell.Col});
    return listed;
}

TriggerColors Only(PLAYER_COLOR color) { return std::vector{color}; }

std::string TaskCounter(int task) { return Format("task {0}", task); }

}  // namespace

void Script::Read(Line& line) {
    const bool isEvery = line.Skip("every");
    if (isEvery || line.Skip("when")) {
        EndTrigger();
        return isEvery ? ReadEvery(line) : ReadWhen(line);
    }
    if (m_Setting.ListTrigger.empty()) line.RequireEnd();
    ReadEffect(line);
}

TriggerInfo& Script::Begin() {
    return m_Setting.ListTrigger.emplace_back(TriggerInfo{.Name = std::to_string(m_Setting.ListTrigger.size() + 1)});
}

void Script::Continue() {
    const int signal = FIRST_SIGNAL + static_cast<int>(m_Setting.ListTrigger.size());
    const bool repeats = m_Setting.ListTrigger.back().Repeat;
    Add(TriggerEffectAlert{signal});
    Begin().Repeat = repeats;
    Add(TriggerConditionAlert{signal});
}

// The line has a trigger to itself, which its speaker's fall switches off. What follows waits for the same signal, and
// so comes right after the line, or without it.
void Script::SilenceTheFallen(const std::string& type, PLAYER_COLOR color) {
    const TriggerInfo line = m_Setting.ListTrigger.back();
    Begin();
    Add(TriggerConditionUnitDie{.UnitType = type, .ListColor = Only(color)});
    Add(TriggerEffectTurnTrigger{.IsOn = false, .Name = line.Name});
    Begin().Repeat = line.Repeat;
    Add(line.ListCondition.front());
}

// Tasks count only now, so that whoever waits for one speaks after those who tell of it.
void Script::EndTrigger() {
    for (const int task : std::exchange(m_TasksDone, {})) {
        Add(TriggerEffectChangeNumber{.Name = TaskCounter(task), .IsAdd = true, .Number = 1});
    }
}

// ---- Conditions ----

void Script::ReadWhen(Line& line) {
    TriggerInfo& trigger = Begin();
    ReadCondition(line);
    if (line.IsOver()) return;

    const bool isEither = line.Skip("or");
    if (!isEither && !line.Skip("and")) line.RequireEnd();
    if (isEither) trigger.ConditionType = TRIGGER_CONDITION_TYPE::Or;
    do ReadCondition(line);
    while (line.Skip(isEither ? "or" : "and"));
}

void Script::ReadEvery(Line& line) {
    const int interval = line.Number();
    if (!line.Skip("from")) line.Fail("expected: every TURNS from TURN");
    const int first = line.Number();
    if (line.Skip("until")) {
        ReadWhen(line);
        Add(TriggerEffectTurnTrigger{.IsOn = false, .Name = std::to_string(m_Setting.ListTrigger.size() + 1)});
    }
    TriggerInfo& trigger = Begin();
    trigger.Repeat = true;
    trigger.Interval = interval;
    Add(TriggerConditionTurnStart{.Turn = first, .ListColor = Only(Blue)});
}

void Script::ReadCondition(Line& line) {
    const std::string kind = line.Word();
    if (kind == "turn") {
        Add(TriggerConditionTurnStart{.Turn = line.Number(), .ListColor = Only(Blue)});
    } else if (kind == "woken") {
        Add(TriggerConditionAlert{line.Number()});
    } else if (kind == "done") {
        Add(TriggerConditionNumber{.Name = TaskCounter(line.Number()), .IsLarge = true, .IsSame = true, .Number = 1});
    } else if (kind == "taken" || kind == "lost") {
        ReadCapture(line, kind == "taken");
    } else if (kind == "dies") {
        const PLAYER_COLOR color = line.Color();
        Add(TriggerConditionUnitDie{.UnitType = line.UnitType(), .ListColor = Only(color)});
    } else if (kind == "enters") {
        const TriggerCells cells = ToTriggerCells(m_Drawing.Place(line));
        const std::optional<std::string> type = line.UnitTypeIfAny();
        Add(TriggerConditionMoveUnit{!type, type.value_or(""), Blue, Only(Blue), cells});
    } else {
        line.Fail("unknown condition \"" + kind + '"');
    }
}

void Script::ReadCapture(Line& line, bool isByBlue) {
    const std::vector<PlayerObjectDataMapCreate>& players = m_Setting.ListPlayerSetting;
    std::vector<PLAYER_COLOR> side;
    for (const PlayerObjectDataMapCreate& player : players) {
        if ((player.Team == players.front().Team) == isByBlue) side.push_back(player.Color);
    }
    for (RowCol cell : m_Drawing.Place(line)) {
        if (!m_Drawing.Cells[cell].City) line.Fail("no city stands there");
        m_Prizes.push_back(cell);
        Add(TriggerConditionCaptureCity{.ListColor = side, .ListTile = ToTriggerCells({cell})});
    }
}

// ---- Effects ----

void Script::ReadEffect(Line& line) {
    const std::string kind = line.Word();
    // New units are seen only when their trigger is through, so whatever shows them or lets them speak has to wait.
    const auto isArrival = [](const TriggerEffect& effect) {
        return std::holds_alternative<TriggerEffectCreateUnit>(effect);
    };
    const bool isWatched = kind == "say" || kind == "look" || kind == "find";
    const bool isForTheLiving = kind == "say" && line.Skip("alive");
    if (isForTheLiving || (isWatched && std::ranges::any_of(m_Setting.ListTrigger.back().ListEffect, isArrival))) {
        Continue();
    }

    if (kind == "say") {
        const PLAYER_COLOR color = line.Color();
        const std::string type = line.UnitType();
        Add(TriggerEffectDialog{.UnitType = type, .Color = color, .DicWord = ReadWords(line)});
        if (isForTheLiving) SilenceTheFallen(type, color);
    } else if (kind == "page") {
        Add(TriggerEffectIntroduction{ReadWords(line)});
    } else if (kind == "look") {
        Add(TriggerEffectMoveCamera{.ListTile = ToTriggerCells({m_Drawing.Place(line).front()})});
    } else if (kind == "find") {
        const PLAYER_COLOR color = line.Color();
        Add(TriggerEffectMoveCamera{.UnitType = line.UnitType(), .Color = color});
    } else if (kind == "spawn") {
        ReadSpawn(line);
    } else if (kind == "wake") {
        Add(TriggerEffectAlert{line.Number()});
    } else if (kind == "gold") {
        Add(TriggerEffectAddResource{Blue, Only(Blue), GAME_RESOURCE::Gold, line.Number()});
    } else if (kind == "item") {
        Add(TriggerEffectAddItem{Blue, Only(Blue), line.KeyOf(ConfigItem::Instance().GetDicItem(), line.Word())});
    } else if (kind == "terrain") {
        Add(TriggerEffectChangeTile{ToTriggerCells(m_Drawing.Place(line)), line.Member<TILE_TYPE>(), true});
    } else if (kind == "turncoat") {
        Add(TriggerEffectChangeColor{
            .Color1 = line.Color(), .Color2 = line.Color(), .NeedCity = true, .NoNeedUnit = true});
    } else if (kind == "task") {
        const int task = line.Number();
        Add(TriggerEffectCompleteTask{task - 1});
        m_TasksDone.push_back(task);
    } else if (kind == "win") {
        Add(TriggerEffectGameWin{});
    } else if (kind == "lose") {
        Add(TriggerEffectGameLose{});
    } else {
        line.Fail("unknown word \"" + kind + '"');
    }
}

void Script::ReadSpawn(Line& line) {
    const std::vector<RowCol>& place = m_Drawing.Place(line);
    const PLAYER_COLOR color = line.Color();
    while (!line.IsOver()) {
        const std::vector<UnitDataMapCreate> troop = line.Troop(color);
        if (troop.empty()) continue;
        if (troop[0].Level || !troop[0].ArrayItem.empty()) line.Fail("new units have neither levels nor items");

        const std::string& type = troop[0].UnitType;
        std::vector<RowCol> cells =
            m_Drawing.Surroundings(place, ConfigUnit::Instance().GetUnitConstantData(type).UnitKind);
        if (cells.empty()) line.Fail(type + " cannot stand there");
        cells.resize(std::min(cells.size(), SPAWN_CELLS));
        Add(TriggerEffectCreateUnit{type, color, static_cast<int>(troop.size()), ToTriggerCells(cells)});
    }
}

TriggerWords Script::ReadWords(Line& line) const {
    const std::string text = line.Rest();
    const std::vector<std::string_view> cells = Split(text, '|');
    if (cells.size() != 2) line.Fail("expected: English | Chinese");

    const std::string english(Trim(cells[0])), chinese(Trim(cells[1]));
    const auto withCurlyApostrophes = [](const std::string& cell) { return ReplaceAll(cell, "'", "’"); };
    return {{GAME_LANGUAGE::English, withCurlyApostrophes(english)},
            {GAME_LANGUAGE::ChineseSimple, chinese},
            {GAME_LANGUAGE::ChineseTradition, m_Translations.at(chinese)},
            {GAME_LANGUAGE::French, withCurlyApostrophes(m_Translations.at(english))}};
}
