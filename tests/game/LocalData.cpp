#include <doctest/doctest.h>

#include "ExpectedLog.h"
#include "core/ConfigWord.h"
#include "core/ManagerLocalData.h"
#include "engine/base/Strings.h"
#include "engine/records/RecordFile.h"
#include "playtest/ScratchFolder.h"

namespace {

// A device on which the game has never run; afterwards the defaults are back.
struct NewDevice {
    NewDevice() { Data.Init(); }
    ~NewDevice() {
        const ScratchFolder empty;
        Data.Init();
        ConfigWord::Instance().Initial();
    }

    ScratchFolder Folder;
    ManagerLocalData& Data = ManagerLocalData::Instance();
};

}  // namespace

TEST_CASE_FIXTURE(NewDevice, "Settings outlast a restart, and the password is in no file") {
    LocalSetting setting = Data.GetLocalSetting();
    setting.Language = GAME_LANGUAGE::ChineseTradition;
    setting.Account = "ada";
    setting.Password = "open sesame";
    Data.SetLocalSetting(setting);
    setting.Password.reset();

    Data.Init();
    ConfigWord::Instance().Initial();
    CHECK(Data.GetLocalSetting() == setting);
    CHECK(UserFolder::Read("/localdata.txt").value().find("sesame") == std::string::npos);
    CHECK(Word("UI_WORD_TIPS_LOCALDATA_DAMAGED", "x").starts_with("無法"));
    CHECK(Word("NO SUCH KEY") == "NO\u00A0SUCH\u00A0KEY");
}

TEST_CASE_FIXTURE(NewDevice, "Events have gifts for new players, and for those from before there were any") {
    CHECK(Data.GetLocalSetting().AdOption);
    const PlayerLocalData old{{.AdOption = false, .EditorMapVersion = 1300}};
    REQUIRE(UserFolder::Write("/localdata.txt", WriteRecords(old)));
    Data.Init();
    CHECK(Data.GetLocalSetting().AdOption);
}

TEST_CASE_FIXTURE(NewDevice, "Progress that cannot be read is set aside, not written over") {
    const ExpectedLog log{"is refused", "cannot be read"};
    Data.SaveCampaignData();
    const std::string whole = UserFolder::Read("/campaign.txt").value();
    for (const std::string& damaged :
         {std::string("half a file"), ReplaceAll(whole, "DicCampaign", "DicCampaigo"),
          ReplaceAll(whole, "Battle", "Cattle"), ReplaceAll(whole, "KeyValuePairs", "KeyValuePaibs")}) {
        REQUIRE(UserFolder::Write("/campaign.txt", damaged));
        Data.Init();
        Data.SaveCampaignData();
        CHECK(Data.TakeDamagedFiles() == std::vector<std::string>{"campaign.txt"});
        REQUIRE(UserFolder::Read("/campaign.txt.damaged") == damaged);
        REQUIRE(UserFolder::Delete("/campaign.txt.damaged"));
    }

    // Nothing can be learnt about a link that leads to itself, just as about a file on a failing disk.
    REQUIRE(UserFolder::Delete("/campaign.txt"));
    std::filesystem::create_symlink("campaign.txt", UserFolder::FullPath("/campaign.txt"));
    Data.Init();
    CHECK(Data.TakeDamagedFiles() == std::vector<std::string>{"campaign.txt"});
}

TEST_CASE_FIXTURE(NewDevice, "Official maps that could not be installed come with the next start") {
    std::filesystem::remove_all(UserFolder::FullPath("/Map"));
    REQUIRE(UserFolder::Write("/Map", "in the way"));
    {
        const ExpectedLog log{"could not be"};
        Data.Init();
        Data.SetLocalSetting(Data.GetLocalSetting());
    }
    REQUIRE(UserFolder::Delete("/Map"));
    Data.Init();
    CHECK_FALSE(UserFolder::List("/Map/A", ".map").empty());
    CHECK(Data.GetLocalSetting().EditorMapVersion == ConfigGame::VERSION_NUMBER);
}

TEST_CASE_FIXTURE(NewDevice, "Records of older versions get what they lack") {
    REQUIRE(UserFolder::Write("/gamesetting.txt", WriteRecords(LocalGameSetting{.ListAdvancedSet = {true}})));
    REQUIRE(UserFolder::Write("/challenge.txt", WriteRecords(LocalChallengeData{.HeroData = {.Level = 1}})));
    Data.Init();
    CHECK(Data.GetGameSetting().ListAdvancedSet.size() == 11);
    CHECK(Data.GetGameSetting().ListAdvancedSet[0]);
    CHECK(Data.HeroChallengeData().DicUpgrade.size() == 5);
}

TEST_CASE_FIXTURE(NewDevice, "Progress stays when another version has other members in place of some of ours") {
    Data.CampaignData().DicCampaign.at(CAMPAIGN_LINE::Wild) = {.Unlock = true, .Battle = 3, .Story = 2};
    Data.SaveCampaignData();
    const std::string ofAnother = ReplaceAll(UserFolder::Read("/campaign.txt").value(), "Story", "Pages");
    REQUIRE(UserFolder::Write("/campaign.txt", ofAnother));
    Data.Init();
    CHECK(Data.TakeDamagedFiles().empty());
    CHECK(Data.CampaignData().DicCampaign.at(CAMPAIGN_LINE::Wild).Battle == 3);
}

TEST_CASE_FIXTURE(NewDevice, "A challenge level gives one upgrade, and experience beyond it is dropped") {
    Data.AddExpToHeroChallenge(12);
    Data.AddUpgradeToHeroChallenge(CHALLENGE_HERO_UPGRADE::SpellChange);
    Data.AddUpgradeToHeroChallenge(CHALLENGE_HERO_UPGRADE::SpellChange);
    Data.Init();
    CHECK(Data.HeroChallengeData().Level == 1);
    CHECK(Data.HeroChallengeData().Exp == 0);
    CHECK(Data.HeroChallengeData().DicUpgrade.at(CHALLENGE_HERO_UPGRADE::SpellChange) == 1);
}
