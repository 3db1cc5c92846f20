#pragma once

#include <map>
#include <string>
#include <vector>

#include "Drawing.h"
#include "game/GameSetting.h"

// The French for a line in English, and the traditional characters for one in simplified Chinese.
using Translations = std::map<std::string, std::string>;

// Turns the `when` and `every` blocks of a map's source into the triggers of its setting.
class Script {
public:
    Script(const Drawing& drawing, GameSetting& setting, const Translations& translations)
        : m_Drawing(drawing), m_Setting(setting), m_Translations(translations) {}

    // A line that begins a trigger, or one of the effects below it.
    void Read(Line& line);
    // Also to be called after the last line.
    void EndTrigger();

    // The cities whose capture a trigger waits for.
    const std::vector<RowCol>& Prizes() const { return m_Prizes; }

private:
    void ReadWhen(Line& line);
    void ReadEvery(Line& line);
    void ReadCondition(Line& line);
    void ReadCapture(Line& line, bool isByBlue);
    void ReadEffect(Line& line);
    void ReadSpawn(Line& line);
    TriggerWords ReadWords(Line& line) const;

    TriggerInfo& Begin();
    // Puts what follows into a trigger of its own, which starts when this one is through.
    void Continue();
    // After a line that is spoken only while its speaker lives.
    void SilenceTheFallen(const std::string& type, PLAYER_COLOR color);
    void Add(TriggerCondition condition) { m_Setting.ListTrigger.back().ListCondition.push_back(std::move(condition)); }
    void Add(TriggerEffect effect) { m_Setting.ListTrigger.back().ListEffect.push_back(std::move(effect)); }

    const Drawing& m_Drawing;
    GameSetting& m_Setting;
    const Translations& m_Translations;
    std::vector<RowCol> m_Prizes;
    std::vector<int> m_TasksDone;  // by the trigger that is being read
};
