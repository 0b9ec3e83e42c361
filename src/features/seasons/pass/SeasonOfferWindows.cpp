// Where the premium pass is offered: its own window, two reminders, and its card in the shop.
#include "app/base/Translator.h"
#include "data/WindowConfigs.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/seasons/SeasonWindowModels.h"
#include "features/shop/ShopCards.h"
#include "features/shop/offers/SpecialOfferModels.h"
#include "ui/buttons/ButtonSimpleWithIcon.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/ImageLoader.h"
#include "ui/windows/BaseWindow.h"

namespace {
// Shared body of the windows that offer the pass. Subclasses supply the background, title and
// description through virtual getters; this class draws the time and the buy button, and closes
// the window once the pass is active or the season's timer triggers.
class SeasonPremiumPassProductBaseWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        actionButton->OnButtonClickSignal.Add(this, &SeasonPremiumPassProductBaseWindow::BuyPremiumPass);
    }
    // All three subscriptions use the season and timer that AfterModelSet stored, so the model
    // must be set before the window goes on stage.
    void AfterAddedToStage() override {
        Hear(season->changeStateSignal, &SeasonPremiumPassProductBaseWindow::OnSeasonChange);
        Hear(timer->triggerSignal, &SeasonPremiumPassProductBaseWindow::Close);
        Hear(timer->tickSignal, &SeasonPremiumPassProductBaseWindow::OnTimerTickSignal);
    }
    void BeforeClose() override {
        BaseWindow::BeforeClose();
        // the store may answer while it shrinks: a second closing would hit the window above it
        StopHearing();
    }

    Ref<ContextImagePreview> backgroundImage;
    Ref<TextField> title, description;
    Ref<ObjectTimerView> timerView;
    Ref<ButtonSimpleWithIcon> actionButton;

protected:
    // The timer is kept beside the season, so the ticks that are heard and the time that is drawn
    // come from the same object.
    void AfterModelSet() override {
        season = As<SeasonWindowModel>(model)->season;
        timer = season->timer();
    }
    void DrawContent() override {
        backgroundImage->SetContextImage(backgroundUrl());
        title->SetText(titleText());
        description->SetText(descriptionText());
        // Draws the time at once; otherwise the field would stay unfilled until the first tick.
        OnTimerTickSignal();
        actionButton->SetLabelText(GetButtonLabel());
        actionButton->DrawIcon(season->ui().premiumPassImageUrl());
    }
    // The plain product window keeps this background, while the reminders override it with one
    // from their window config.
    virtual std::string backgroundUrl() const { return season->premiumPassProductModel->BackgroundUrl(); }
    virtual std::string titleText() const { return ""; }
    virtual std::string descriptionText() const { return ""; }

    Ref<SeasonModel> season;

private:
    std::string GetButtonLabel() const {
        return Translate("ui_button_buy_for") + " " + ProductModel::UsdLabel(season->premiumPassPrice());
    }
    void OnTimerTickSignal() {
        timerView->DrawView(Translate("ui_season_active_timer_descr"), timer->GetTimeUSFormat(), true);
    }
    // The season also signals changes other than a purchase, such as a new level, so the window
    // stays open until the pass is active.
    void OnSeasonChange() {
        if (season->isPremiumPassActivated) Close();
    }
    // The window closes as soon as the purchase has been asked for and does not wait for its
    // outcome.
    void BuyPremiumPass() {
        season->BuyPremiumPass();
        Close();
    }

    Ref<BaseTimer> timer;
    VIEW(SeasonPremiumPassProductBaseWindow)
};
PARTS(SeasonPremiumPassProductBaseWindow, BaseWindow, backgroundImage, title, description, timerView, actionButton)

class SeasonPremiumPassProductWindow : public SeasonPremiumPassProductBaseWindow {
public:
    Ref<ImageLoader> premiumPassView;

protected:
    void DrawContent() override {
        SeasonPremiumPassProductBaseWindow::DrawContent();
        // The picture is the one the base class puts on the button. The load is not awaited, so it
        // may appear after the rest of the content.
        premiumPassView->LoadImage(season->ui().premiumPassImageUrl()).Forget();
    }
    std::string titleText() const override { return Translate(season->ui().premiumPassProductTitle); }
    std::string descriptionText() const override { return season->premiumPassProductModel->description(); }
    VIEW(SeasonPremiumPassProductWindow)
};
PARTS(SeasonPremiumPassProductWindow, SeasonPremiumPassProductBaseWindow, premiumPassView)
WINDOW(SeasonPremiumPassProductWindow, "season_premium_pass_product", "SeasonPass/SeasonPremiumPassProductWindow")

// With the premium rewards of the levels that the player has reached.
class SeasonPremiumPassReminderWindow : public SeasonPremiumPassProductBaseWindow {
public:
    Ref<RenderableScrollerDelegate> rewardLoader;

protected:
    void DrawContent() override {
        SeasonPremiumPassProductBaseWindow::DrawContent();
        // The cell type comes from a virtual method, so a subclass can show other rewards in the
        // same list without drawing anything itself.
        rewardLoader->Fill(GetItemType(), rewards());
    }
    // The season's product model is not asked here. Without a config of this type the address is
    // empty.
    std::string backgroundUrl() const override {
        auto* own = CastWindowConfig<SeasonPremiumPassProductWindowConfig>();
        return own ? own->backgroundImageFileUrl : "";
    }
    std::string titleText() const override {
        // The number in the title is the size of the same data that fills the list: three rewards
        // give "3".
        return Translate(GetLoaderTitleAlias(), {{"amount", std::to_string(rewards().size())}});
    }
    std::string descriptionText() const override {
        return Translate(season->ui().buyPremiumPassRemindDescriptionAlias);
    }
    virtual const char* GetItemType() const { return SeasonItemType::SEASON_PREMIUM_REWARD_ITEM; }
    virtual const char* GetLoaderTitleAlias() const { return "ui_season_premium_pass_reward_amount"; }

private:
    // The model is asked anew for the title and again for the list, so GetReward has to give the
    // same answer within one drawing. A subclass window needs a model of this type too.
    RenderableScrollerDelegate::Data rewards() const {
        return As<SeasonPremiumPassReminderWindowModel>(model)->GetReward();
    }
    VIEW(SeasonPremiumPassReminderWindow)
};
PARTS(SeasonPremiumPassReminderWindow, SeasonPremiumPassProductBaseWindow, rewardLoader)
WINDOW(SeasonPremiumPassReminderWindow, "season_premium_pass_reminder", "SeasonPass/SeasonPremiumPassReminderWindow")

class SeasonPassPerkReminderWindow : public SeasonPremiumPassReminderWindow {
protected:
    // Just the cell type and the title differ from the parent window; the list, the timer and the
    // purchase are inherited.
    const char* GetItemType() const override { return SeasonItemType::SEASON_PERK_SIMPLE_ITEM; }
    const char* GetLoaderTitleAlias() const override { return "ui_season_premium_pass_perk_reward_amount"; }
    VIEW(SeasonPassPerkReminderWindow)
};
PARTS(SeasonPassPerkReminderWindow, SeasonPremiumPassReminderWindow)
WINDOW(SeasonPassPerkReminderWindow, "season_pass_perk_reminder", "SeasonPass/SeasonPassPerkReminderWindow")

class SeasonPassPremiumShopCard : public ShopItemBase {
public:
    using ShopItemBase::Init;
    // This overload alone would hide the other Init methods of ShopItemBase, which is why they are
    // brought in by the using declaration above.
    void Init(IPremiumShopEntity* entity) override { product = As<SeasonPremiumPassProductModel>(entity); }
    void DrawItem() override {
        // Without a product the card is left as it stands.
        if (!product) return;
        _title->SetText(Translate("ui_season_pass_premium_shop_card_title"));
        _description->SetText(Translate("ui_season_pass_premium_shop_card_description"));
        _icon->LoadImage(product->iconUrl()).Forget();
        _background->LoadImage(product->ShopProductBannerUrl()).Forget();
        _buyButton->SetLabelText(product->usdPrice());
    }
    void OnCreate() override {
        ShopItemBase::OnCreate();
        // The handler reads product when the button is pressed, so it can be attached before Init
        // runs, and a card given another entity opens the window of the new one.
        _buyButton->OnButtonClickSignal.Add(this, [this] { product->ShowBuyPremiumPassWindow(); });
    }

    Ref<TextField> _title, _description;
    Ref<ImageLoader> _icon, _background;
    Ref<ButtonSimpleWithLabel> _buyButton;

private:
    Ref<SeasonPremiumPassProductModel> product;
    VIEW(SeasonPassPremiumShopCard)
};
PARTS(SeasonPassPremiumShopCard, ShopItemBase, _title, _description, _icon, _background, _buyButton)
TEMPLATE(SeasonPassPremiumShopCard, "Prefabs/Controls/Item/Premium/SeasonPassPremiumShopCard")
}  // namespace
