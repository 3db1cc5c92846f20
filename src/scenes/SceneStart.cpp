#include "core/ConfigWord.h"
#include "core/ManagerAudio.h"
#include "core/ManagerLocalData.h"
#include "core/ManagerTexture.h"
#include "core/SceneBase.h"
#include "editor/ConfigEditorMap.h"
#include "engine/Files.h"
#include "engine/Scheduler.h"
#include "engine/base/Log.h"
#include "game/SaveGame.h"
#include "mapcreator/ConfigMapCreator.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigUnit.h"
#include "online/ManagerAntiAddiction.h"
#include "online/ManagerNet.h"
#include "progress/ConfigCampaign.h"
#include "progress/ConfigChallenge.h"
#include "ui/common/Language.h"

namespace {

constexpr float DELAY = 1.5f;  // for each picture

// Sets up what every later scene relies on, and shows the logo meanwhile.
class SceneStart : public SceneBase {
public:
    explicit SceneStart(Node& root) : SceneBase(root) {
        ManagerScene::Instance().SetCurrentScene(*this);
        InitialServices();
        Scheduler::Instance().StartCoroutine(this, ShowPictures());
    }

private:
    static void InitialServices() {
        for (const std::string& folder :
             {std::string(SaveFile::FOLDER), ConfigEditorMap::GetFolder(MAP_LOCATION::Own),
              ConfigEditorMap::GetFolder(MAP_LOCATION::Official), ConfigEditorMap::GetFolder(MAP_LOCATION::Downloaded)})
            if (!UserFolder::CreateFolder(folder))
                Log::Warning("folder \"{0}\" cannot be made, nothing can be saved there", UserFolder::FullPath(folder));

        // A table is read when it is first asked for. These are asked for now, behind the logo.
        ConfigCampaign::Instance();
        ManagerLocalData::Instance().Init();
        ApplyLanguage();
        ConfigMapCreator::Instance();
        ManagerAudio::Instance().UpdateVolume();
        ManagerTexture::Instance().Init();
        ConfigUnit::Instance();
        ConfigCity::Instance();
        ConfigHeroChallenge::Instance();
        ConfigUnitChallenge::Instance();

        ManagerAntiAddiction::Instance().Init();
        ManagerNet::Instance().MakeConnect();
    }

    Routine ShowPictures() {
        if (ManagerNet::Instance().HasPlayTimeRules()) {
            ShowNotice("ImageTap", "UI_WORD_BOOT_NOTICE_HEALTH");
            co_yield WaitSeconds{DELAY};
            Search("ImageTap").SetActive(false);
            ShowNotice("Tap1", "UI_WORD_BOOT_NOTICE_AGE");
            ShowNotice("Tap2", "UI_WORD_BOOT_NOTICE_PLAYTIME");
            co_yield WaitSeconds{DELAY};
            Search("Tap1").SetActive(false);
            Search("Tap2").SetActive(false);
        }
        Search("ImageLogo").SetActive(true);
        co_yield WaitSeconds{DELAY};
        ManagerScene::Instance().LoadScene("MainScene");
    }

    // The layout cannot name these texts: it is built before the language is known.
    void ShowNotice(const std::string& name, std::string_view key) const {
        SetText("Canvas/" + name, Word(key));
        Search(name).SetActive(true);
    }
};

const RegisterScene<SceneStart> REGISTER_SCENE_START("StartScene");

}  // namespace
