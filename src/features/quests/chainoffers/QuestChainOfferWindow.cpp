/*
 * Shows the chain offers in a window with tabs and one shared view for the offer chosen. The
 * window makes a tab for each offer that runs or still has a reward to take, and a change of tab
 * hands the offer to DrawOffer, which first lets go of the one before. From then on the state
 * signal of that offer refreshes texts, price and scroll position. If an offer runs out while it
 * is shown, the view asks the window to close.
 */
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/library/Library.h"
#include "engine/scene/Parts.h"
#include "features/quests/chainoffers/QuestChainOfferHandler.h"
#include "features/quests/chainoffers/QuestChainOfferModel.h"
#include "features/shop/ProductModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/ButtonAttention.h"
#include "ui/buttons/CategoryButton.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/CategoryLoader.h"
#include "ui/windows/BaseWindow.h"

namespace {
// Without a file id the address is empty.
std::string UrlOf(std::optional<int> fileId) { return fileId ? Library::Instance().GetFileUrl(*fileId) : ""; }

// The tab of one offer. Its badge tells of a new quest before it tells of a reward.
class QuestChainOfferCategoryModel : public CategoryModelBase {
public:
    // The id keeps the tab names apart: offer 7 becomes "QuestChainOfferCategory7".
    explicit QuestChainOfferCategoryModel(QuestChainOfferModel* offer)
        : CategoryModelBase("QuestChainOfferCategory" + std::to_string(offer->instanceId()), "quest_set"),
          offer(offer) {
        offer->OnStateChange.Add(this, &QuestChainOfferCategoryModel::UpdateNotifications);
        offer->OnQuestNewNotificationChange.Add(this, &QuestChainOfferCategoryModel::UpdateNotifications);
    }

    CategoryButton* GetButton() override {
        button = CategoryModelBase::GetButton();
        button->imageLoader->LoadImage(UrlOf(offer->UiConfig.tab_icon_file_id)).Forget();
        // Changes heard before the button existed were dropped, so the badge is brought up to date
        // here.
        UpdateNotifications();
        return button;
    }

    const Ref<QuestChainOfferModel> offer;

private:
    void UpdateNotifications() {
        // The offer may signal before GetButton has run or after the button is gone; the weak
        // pointer is empty in both cases.
        if (!button) return;
        auto& icons = AssetsBase::GetSupportedNotificationIcons();
        // The number is a mere flag: three rewards still show as 1, and the image tells a new
        // quest from a reward.
        button->SetNotificationNumber(offer->HasNewQuest() || offer->HasAvailableReward() ? 1 : 0);
        button->SetNotificationImage(offer->HasNewQuest() ? icons.IconExclamationCircle : icons.IconCheckmarkCircle);
    }

    Weak<CategoryButton> button;
};

// One offer: its banner, its time, its price and the row of its quests.
class QuestChainOfferCategoryItem : public UIComponent {
public:
    void Init() override {
        timerLabel->SetText(Translate("ui_time_left"));
        // Connected once for all offers. The lambda reads the member at the click, so it sells the
        // offer shown at that time.
        buyPassButton->OnButtonClickSignal.Add(this, [this] { offer->ShowPurchaseWindow(); });
    }
    void DrawOffer(QuestChainOfferModel* value) {
        Clear();
        offer = value;
        // Has to be set before OnStateChange is called below. An offer that is already over, and
        // is shown for its rewards alone, gives false here and so does not close the window.
        wasRunning = offer->IsActive();
        offer->OnStateChange.Add(this, &QuestChainOfferCategoryItem::OnStateChange);
        offer->Timer()->tickSignal.Add(this, &QuestChainOfferCategoryItem::UpdateTime);
        for (auto& quest : offer->Quests)
            quest->QuestUnavailableSignal.Add(this, &QuestChainOfferCategoryItem::AttractAttentionToActiveQuest);
        banner->LoadImage(UrlOf(offer->UiConfig.banner_file_id)).Forget();
        // The rows must be there before OnStateChange runs, as that ends with a jump to one of
        // them.
        itemLoader->Fill("quest-chain-offer-item", offer->Quests);
        OnStateChange();
    }
    void Clear() {
        // The window calls this when it leaves the stage, and DrawOffer before its first offer, so
        // there may be nothing to release.
        if (!offer) return;
        // Each Add in DrawOffer has its Remove here. The offers live on after the view lets go of
        // them, and without this an old offer would go on redrawing the view, and a tab chosen
        // twice would be heard twice.
        offer->OnStateChange.Remove(this, &QuestChainOfferCategoryItem::OnStateChange);
        offer->Timer()->tickSignal.Remove(this, &QuestChainOfferCategoryItem::UpdateTime);
        for (auto& quest : offer->Quests)
            quest->QuestUnavailableSignal.Remove(this, &QuestChainOfferCategoryItem::AttractAttentionToActiveQuest);
        shineLoop.Stop();
        Tween::KillAll(this);
        offer = nullptr;
    }

    Signal<> closeSignal;  // the offer is over
    Ref<RenderableScrollerDelegate> itemLoader;
    Ref<ButtonSimpleWithLabel> buyPassButton;
    Ref<SimpleTimerView> timer;
    Ref<ImageLoader> banner;
    Ref<TextField> description, timerLabel, bannerTextDefault;
    Ref<SceneObject> bannerTextHighlightedContainer;
    std::vector<Ref<TextField>> bannerTextHighlighted;

private:
    void OnStateChange() {
        // Nothing is drawn after this signal, because the window closes in answer to it.
        if (wasRunning && !offer->IsActive()) return closeSignal.Invoke();
        description->SetText(Translate(offer->IsPayed ? "ui_quest_chain_offer_bought_description"
                                                      : "ui_quest_chain_offer_not_bought_description"));
        UpdateTime();
        DrawBuyButton();
        DrawBannerText();
        JumpToNearestQuest();
    }
    void UpdateTime() { timer->SetTimerText(offer->Timer()->GetTimeUSFormat()); }
    void DrawBuyButton() {
        // Stopped before the button may be hidden, so that no loop goes on behind an offer that
        // has been bought.
        shineLoop.Stop();
        // The test for Product also guards the price below: without a product the button is hidden
        // and the method returns before using it.
        buyPassButton->SetVisible(!offer->IsPayed && offer->IsActive() && offer->Product);
        if (!buyPassButton->visible()) return;
        buyPassButton->SetLabelText(offer->Product->storePrice());
        SceneObject* button = buyPassButton->node;
        auto steps = New<Sequence>();
        // Two gleams and a pause of 5 make one round, which is repeated until Stop.
        shineLoop.Repeat(button, steps->Append(ButtonAttention::Shine(button, 1))
                                     ->Append(ButtonAttention::Shine(button, 1))
                                     ->AppendPause(5));
    }
    void DrawBannerText() {
        // A paid offer has a single alias and an unpaid one a list. Both are brought into a list,
        // so the rest treats them alike.
        const std::vector<std::string> aliases =
            offer->IsPayed ? std::vector{offer->UiConfig.offer_bought_alias} : offer->UiConfig.offer_not_bought_alias;
        // A missing or empty alias gives empty text, which also wipes what an earlier offer left
        // in a field.
        auto textAt = [&](size_t index) {
            return index < aliases.size() && !aliases[index].empty() ? Translate(aliases[index]) : "";
        };
        // Two or more aliases are spread over the highlighted fields, a single one goes to the
        // default field. Three aliases and four fields, for example, fill fields 0 to 2 and empty
        // field 3.
        const bool inParts = aliases.size() > 1;
        bannerTextHighlightedContainer->SetActive(inParts);
        bannerTextDefault->SetVisible(!inParts);
        bannerTextDefault->SetText(textAt(0));
        for (size_t index = 0; index < bannerTextHighlighted.size(); ++index)
            bannerTextHighlighted[index]->SetText(textAt(index));
    }
    void JumpToNearestQuest() {
        // The first quest in the order of the chain whose reward is not yet taken: with the first
        // two taken, the list scrolls to index 2. If all are taken it stays where it is.
        auto nearest = std::ranges::find_if(offer->Quests, [](auto& quest) { return !quest->IsRewardTaken(); });
        if (nearest == offer->Quests.end()) return;
        // The shine waits for the end of the scroll. The callback holds its own copy of the Refs,
        // so it still reaches these quests if another tab is chosen in the meantime.
        itemLoader->JumpToDataIndex(static_cast<int>(nearest - offer->Quests.begin()), 0, 0, true, TweenType::linear,
                                    0.2f, [quests = offer->Quests] {
                                        for (auto& quest : quests) quest->PlayShineAnimation();
                                    });
    }
    void AttractAttentionToActiveQuest() {
        // The answer to a request for help that found no quest to help with: the first active
        // quest of the chain shakes its card.
        auto active = std::ranges::find_if(offer->Quests, [](auto& quest) { return quest->IsActive(); });
        if (active != offer->Quests.end()) (*active)->AttractAttention();
    }

    Ref<QuestChainOfferModel> offer;
    ButtonAttention shineLoop;
    bool wasRunning = false;  // when its tab was chosen
    VIEW(QuestChainOfferCategoryItem)
};
PARTS(QuestChainOfferCategoryItem, UIComponent, itemLoader, buyPassButton, timer, banner, description, timerLabel,
      bannerTextDefault, bannerTextHighlightedContainer, bannerTextHighlighted)

class QuestChainOfferWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        _categoryView->Init();
        // The whole window closes when the offer shown runs out, even if other tabs are left.
        _categoryView->closeSignal.Add(this, [this] { Close(); });
        _categories->changeCategorySignal.Add(this, &QuestChainOfferWindow::RenderCategory);
    }
    // Lets go of the offer and its timer, which would otherwise go on calling a view that is no
    // longer shown.
    void AfterRemovedFromStage() override { _categoryView->Clear(); }

    Ref<CategoryLoader> _categories;
    Ref<QuestChainOfferCategoryItem> _categoryView;

protected:
    void DrawHeader() override {}  // the tab names the window
    void DrawContent() override {
        std::vector<Ref<QuestChainOfferCategoryModel>> tabs;
        // An offer that is over keeps its tab only while a reward waits in it. The handler opens
        // the window only when at least one offer runs, so there is a tab to draw.
        for (auto& offer : As<QuestChainOfferWindowModel>(model)->offers)
            if (offer->IsActive() || offer->HasAvailableReward())
                tabs.push_back(New<QuestChainOfferCategoryModel>(offer.get()));
        _categories->SetItems(tabs);
        // A single offer needs no choice, so its tab is hidden, but its category still supplies
        // the content below.
        _categories->SetVisible(tabs.size() > 1);
        RenderCategory(_categories->GetActiveCategory());
    }

private:
    void RenderCategory(CategoryModelBase* category) {
        // The category is used without a check, so callers must pass one of the tabs made in
        // DrawContent.
        QuestChainOfferModel* offer = As<QuestChainOfferCategoryModel>(category)->offer;
        SetHeaderText(Translate(offer->TitleAlias));
        _categoryView->DrawOffer(offer);
    }
    VIEW(QuestChainOfferWindow)
};
PARTS(QuestChainOfferWindow, BaseWindow, _categories, _categoryView)
WINDOW(QuestChainOfferWindow, "quest_chain_offer", "QuestChainOffer/QuestChainOfferWindow")
}  // namespace
