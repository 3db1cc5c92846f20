#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "core/ManagerTexture.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/ScrollView.h"
#include "game/ConfigPrice.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "ui/common/BaseButton.h"
#include "ui/play/NodeEcoCity.h"
#include "ui/play/PlayPictures.h"

namespace {

struct Transfer {
    GAME_RESOURCE Source;
    GAME_ATTRIBUTE Rate;
    std::string Path;
};

const Transfer TRANSFERS[] = {
    {GAME_RESOURCE::Gold, GAME_ATTRIBUTE::GlobalRateResourceTransferGold, "Image (11)/Image (8)"},
    {GAME_RESOURCE::Knowledge, GAME_ATTRIBUTE::GlobalRateResourceTransferKnowledge, "Image (11)/Image (9)"},
    {GAME_RESOURCE::Hammer, GAME_ATTRIBUTE::GlobalRateResourceTransferHammer, "Image (11)/Image (10)"}};

// None, then each of the other two, then none again.
std::optional<GAME_RESOURCE> GetNextTarget(GAME_RESOURCE source, std::optional<GAME_RESOURCE> target) {
    for (const Transfer& other : TRANSFERS)
        if (other.Source != source && other.Source > target) return other.Source;
    return {};
}

// Where the person's income comes from, castle by castle, and what it is turned into.
class MainInfoEconomy : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::MainInfoEconomy;

    MainInfoEconomy() : BaseUIPopUp(NAME, "ScenePlay/MainInfoEconomy") {
        Get<BaseButton>("Button").OnClick = [this] { Close(); };
        SetText("Image (13)/Text (8)",
                Word("UI_WORD_ECONOMY_POP_RESOURCE_INCREASE", ConfigPrice::PRICE_INCREASE_FACTOR_NUM + 1,
                     RoundToInt(ConfigPrice::PRICE_INCREASE_FACTOR_POP * 100), ConfigPrice::PRICE_INCREASE_FACTOR_NUM));
        for (const Transfer& transfer : TRANSFERS)
            Get<BaseButton>(transfer.Path + "/Button").OnClick = [this, &transfer] { OnTransfer(transfer.Source); };
    }

    void OnStart() override { UpdateView(); }

    // "LEFT" is the income, "RIGHT" the castles.
    void UpdateView(const ViewParts& parts = {}) override {
        if (parts.Has("LEFT")) ShowIncome();
        if (parts.Has("RIGHT")) ListCastles();
    }

private:
    static BasePlayerObject& Player() { return CurrentGame().Player.GetHumanPlayerObject(); }

    static std::optional<GAME_RESOURCE> TargetOf(GAME_RESOURCE source) {
        return Player().DataVariable().DicResourceTransfer.GetOr(source);
    }

    void ShowIncome() {
        const int playerIndex = Player().PlayerIndex();
        const ConfigPrice& prices = ConfigPrice::Instance();
        const Income income = prices.GetIncomeTurn(playerIndex);
        const Maintenance upkeep = prices.GetMaintenance(playerIndex);
        SetText("Image (12)/Image/Text (1)", ToText(income.Gold));
        SetText("Image (12)/Image (5)/Text (1)", ToText(income.Knowledge));
        SetText("Image (12)/Image (6)/Text (1)", ToText(income.Hammer));
        SetText("Image (12)/Image (7)/Text (1)", ToText(income.Mana));
        SetText("Image (12)/Text (2)", ToText(prices.GetFreshIncomeGold(playerIndex)));
        SetText("Image (12)/Text (4)", ToText(upkeep.Unit));
        SetText("Image (12)/Text (6)", ToText(upkeep.Building));
        SetText("Image (13)/Text (2)",
                ToText(RoundToInt(prices.GetPopIncraseRate(playerIndex) * 100)) + Word("COMMON_PERCENT"));

        for (const Transfer& transfer : TRANSFERS) {
            const std::optional<GAME_RESOURCE> target = TargetOf(transfer.Source);
            Get<Image>(transfer.Path + "/Button/Icon")
                .SetSprite(target ? GetResourceIcon(*target)
                                  : ManagerTexture::Instance().GetPlistSprite("UI/Game", "icon_buxuan"));
            SetText(transfer.Path + "/Text", ToText(Player().GetAttribute(transfer.Rate)) + Word("COMMON_PERCENT"));
        }
    }

    void ListCastles() {
        Node& list = Get<ScrollView>("right/Scroll View").Content();
        list.DestroyChildren();
        for (BaseCity* castle : CurrentMap().AllCastle())
            if (castle->PlayerIndex() == Player().PlayerIndex()) CreateView<NodeEcoCity>(list).SetCity(*castle);
    }

    void OnTransfer(GAME_RESOURCE source) {
        Player().SetResourceTransfer(source, GetNextTarget(source, TargetOf(source)));
        UpdateView({"LEFT"});
        PlayScreen::Current().UpdateResourceValue();
    }
};

const RegisterPopUp<MainInfoEconomy> REGISTER_MAIN_INFO_ECONOMY;

}  // namespace
