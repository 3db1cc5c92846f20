#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "game/GameEnums.h"

ENUM(LEVEL_TYPE, Story, Battle);

struct LevelConfig {
    CAMPAIGN_LINE Line{};
    LEVEL_TYPE LevelType{};
    // Among the stories or among the battles of its line.
    int Index = 0;
};

// One page of a story: a picture under "Image/Story/", and the keys of the texts shown over it in turn.
struct StoryNode {
    std::string Image;
    std::vector<std::string> Word;
};

struct StoryConfig {
    CAMPAIGN_LINE Line{};
    int Index = 0;
    std::vector<StoryNode> ListStory;
};

struct BattleConfig {
    CAMPAIGN_LINE Line{};
    int Index = 0;
    std::string Map;
    // How many tasks it has.
    int TargetNumber = 0;
};

// The five lines of the campaign, each a fixed sequence of stories and battles.
class ConfigCampaign : public BaseSingleton<ConfigCampaign> {
public:
    static constexpr std::array LIST_LINE{CAMPAIGN_LINE::Human, CAMPAIGN_LINE::Undead, CAMPAIGN_LINE::Steam,
                                          CAMPAIGN_LINE::Wild, CAMPAIGN_LINE::Final};

    ConfigCampaign();

    const std::vector<LevelConfig>& GetListLevel(CAMPAIGN_LINE line) const { return Of(line).Levels; }
    const StoryConfig& GetStoryConfig(CAMPAIGN_LINE line, int index) const { return Of(line).Stories[index]; }
    const BattleConfig& GetBattleConfig(CAMPAIGN_LINE line, int index) const { return Of(line).Battles[index]; }
    int GetBattleNumber(CAMPAIGN_LINE line) const { return static_cast<int>(Of(line).Battles.size()); }
    std::optional<CAMPAIGN_LINE> GetNextCampaignLine(CAMPAIGN_LINE line) const;

private:
    struct Line {
        std::vector<LevelConfig> Levels;
        std::vector<StoryConfig> Stories;
        std::vector<BattleConfig> Battles;
    };
    const Line& Of(CAMPAIGN_LINE line) const { return m_Lines[static_cast<int>(line)]; }

    std::array<Line, LIST_LINE.size()> m_Lines;
};
