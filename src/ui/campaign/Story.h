#pragma once

#include <functional>

#include "core/BaseUI.h"
#include "engine/Routine.h"
#include "progress/ConfigCampaign.h"

class Image;

// Tells one story of the campaign: a text for each tap, over the picture of its page.
class Story : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::Story;

    Story();
    void SetData(CAMPAIGN_LINE line, int index);
    void OnRemove() override { FreePicture(); }

    // The story has been read to its end for the first time.
    std::function<void()> OnProgress;

private:
    Routine Tell(const StoryConfig& story);
    WaitSeconds Fade(float alpha, bool withPicture);
    void FreePicture();

    Image& m_Image;
    Node& m_Content;
    bool m_AwaitsTap = false;
};
