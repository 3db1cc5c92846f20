/*
 * Plays a story as a coroutine that `SetData` starts and the popup owns. For each page it swaps
 * the picture, then fades each text in, waits for a tap and fades it out. The button and the
 * coroutine meet only in `m_AwaitsTap`.
 */
#include "ui/campaign/Story.h"

#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "engine/Scheduler.h"
#include "engine/Tween.h"
#include "engine/draw/Pictures.h"
#include "engine/widgets/Image.h"
#include "progress/ManagerCampaign.h"
#include "ui/common/BaseButton.h"

namespace {

constexpr float STORY_FADE_TIME = 0.4f;

const RegisterPopUp<Story> STORY_REGISTRATION;

}  // namespace

Story::Story()
    : BaseUIPopUp(NAME, "SceneCampaign/Story"), m_Image(Get<Image>("Image (2)")), m_Content(Child("Text (1)")) {
    Get<BaseButton>("Button").OnClick = [this] { m_AwaitsTap = false; };
}

void Story::SetData(CAMPAIGN_LINE line, int index) {
    // Both start invisible, so that the first fade has something to bring in.
    m_Image.GetNode().Alpha = m_Content.Alpha = 0;
    // The coroutine holds the story by reference through all its waits, so the config entry must
    // outlive it.
    Scheduler::Instance().StartCoroutine(this, Tell(ConfigCampaign::Instance().GetStoryConfig(line, index)));
}

// It lapses with the popup, so a story that is left by Escape does not count as read.
Routine Story::Tell(const StoryConfig& story) {
    for (const StoryNode& page : story.ListStory) {
        FreePicture();
        m_Image.SetSprite(Pictures::Instance().Whole("Image/Story/" + page.Image));
        for (const std::string& key : page.Word) {
            SetText("Text (1)", HelperWord::GetInfoCampaignStory(key));
            co_yield Fade(1, true);
            // The flag is raised only after the fade in, so a tap during a fade is lost and cannot
            // skip a text.
            for (m_AwaitsTap = true; m_AwaitsTap;) co_yield NextFrame{};
            // The picture stays while the texts of its page change, and leaves with the last of
            // them.
            co_yield Fade(0, key == page.Word.back());
        }
    }
    if (ManagerCampaign::Instance().OnStoryRead(story.Line, story.Index) && OnProgress) OnProgress();
    Close();
}

WaitSeconds Story::Fade(float alpha, bool withPicture) {
    // The tweens run side by side, and the returned wait lasts exactly as long as they do.
    Tween::On(m_Content).FadeTo(alpha, STORY_FADE_TIME);
    if (withPicture) Tween::On(m_Image.GetNode()).FadeTo(alpha, STORY_FADE_TIME);
    return {STORY_FADE_TIME};
}

void Story::FreePicture() {
    // There is no picture yet on the first page. Later ones are unloaded before the next is set,
    // and `OnRemove` does the same for the one left at the end.
    if (const Sprite* picture = m_Image.GetSprite()) picture->Page->Unload();
    m_Image.SetSprite(nullptr);
}
