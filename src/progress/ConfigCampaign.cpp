#include "progress/ConfigCampaign.h"

#include <string_view>

#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace {

struct Page {
    Page(const char* image, int texts = 1) : Image(image), Texts(texts) {}

    const char* Image;
    int Texts;
};

struct LineRow {
    // S for the next story, B for the next battle.
    std::string_view Order;
    std::vector<int> TasksByBattle;
    std::vector<std::vector<Page>> Stories;
};

LineRow GetRow(CAMPAIGN_LINE line) {
    switch (line) {
        case CAMPAIGN_LINE::Human:
            return {"SSBBBSBBSBBSBSBSBS",
                    {3, 3, 3, 2, 2, 2, 2, 3, 4, 2},
                    {{"A01", "A02", "A03", "A04", "A05", "A06"},
                     {"B01", "B02", "B03", "B04", "B05", "B06", "B07"},
                     {"C01", {"C02", 4}, "C03"},
                     {"D01", "D02", {"D03", 2}, {"D04", 2}, "D05"},
                     {"E01", "E02", "E03"},
                     {Page{"E04", 2}},
                     {"E05"},
                     {"E06", "E07", {"E08", 2}, "E09", "E10"}}};
        case CAMPAIGN_LINE::Undead:
            return {"SBBSBSBBSBSBSBBSBS",
                    {3, 3, 2, 2, 2, 2, 2, 2, 3, 2},
                    {{"A01", "A02", "A03"},
                     {{"B01", 2}, {"B02", 2}, {"B03", 2}},
                     {"C01", "C02", "C03"},
                     {{"D01", 2}, "D02"},
                     {Page{"E01", 2}},
                     {{"F01", 2}, "F02"},
                     {"G01", {"G02", 2}},
                     {{"H01", 2}, {"H02", 2}, {"H03", 2}, "H04", "H05"}}};
        case CAMPAIGN_LINE::Steam:
            return {"SBBSBBSSSBBSBBSBBS",
                    {3, 2, 3, 2, 2, 2, 3, 2, 2, 2},
                    {{"A01", "A02", "A03"},
                     {{"B01", 2}, {"B02", 2}},
                     {"C01", "C02", "C03", "C04"},
                     {{"D01", 2}, {"D02", 2}, "D03", {"D04", 2}},
                     {"E01", {"E02", 2}},
                     {"F01", {"F02", 2}},
                     {"G01", "G02", {"G03", 2}},
                     {{"H01", 2}, "H02"}}};
        case CAMPAIGN_LINE::Wild:
            return {"SBSBSBBSBBBBSBSB",
                    {2, 3, 2, 2, 2, 2, 2, 2, 2, 2},
                    {{{"A01", 2}, {"A02", 2}, "A03"},
                     {{"B01", 2}, "B02"},
                     {{"C01", 2}, {"C02", 3}, "C03"},
                     {"D01", {"D02", 2}},
                     {{"E01", 3}, "E02"},
                     {Page{"F01", 2}}}};
        case CAMPAIGN_LINE::Final: break;
    }
    return {"SBBSBSBSS",
            {3, 2, 3, 3},
            {{"A01", "A02", {"A03", 2}, "A04"},
             {"B01", {"B02", 2}, "B03", "B04"},
             {"C01", "C02", "C03", "C04", "C05"},
             {{"D01", 2}, {"D02", 2}, "D03", "D04"},
             {{"E01", 2}, "E02", "E03", "E04"}}};
}

StoryConfig MakeStory(CAMPAIGN_LINE line, int index, const std::vector<Page>& pages) {
    const std::string name = EnumName(line);
    StoryConfig story{line, index, {}};
    for (const Page& page : pages) {
        StoryNode& node = story.ListStory.emplace_back();
        node.Image = name + "/" + page.Image;
        for (int text = 1; text <= page.Texts; ++text) {
            node.Word.push_back(Format("{0}_{1}_{2}_{3}", ToUpper(name), index + 1, story.ListStory.size(), text));
        }
    }
    return story;
}

}  // namespace

ConfigCampaign::ConfigCampaign() {
    for (CAMPAIGN_LINE id : LIST_LINE) {
        const LineRow row = GetRow(id);
        Line& line = m_Lines[static_cast<int>(id)];
        for (char level : row.Order) {
            const int index = static_cast<int>(level == 'S' ? line.Stories.size() : line.Battles.size());
            if (level == 'S') {
                line.Levels.push_back({id, LEVEL_TYPE::Story, index});
                line.Stories.push_back(MakeStory(id, index, row.Stories[index]));
            } else {
                line.Levels.push_back({id, LEVEL_TYPE::Battle, index});
                const std::string map = Format("Level_{0}_{1}", static_cast<int>(id) + 1, index + 1);
                line.Battles.push_back({id, index, map, row.TasksByBattle[index]});
            }
        }
    }
}

std::optional<CAMPAIGN_LINE> ConfigCampaign::GetNextCampaignLine(CAMPAIGN_LINE line) const {
    if (line == LIST_LINE.back()) return {};
    return LIST_LINE[static_cast<int>(line) + 1];
}
