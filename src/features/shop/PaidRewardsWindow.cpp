/*
 * Draws a window that sells one product and lists the rewards that come with it. PaidRewardsWindow
 * builds the view from its prefab in Init, and DrawContent hands it the model, from which the view
 * takes texts, rewards, product and timer. From then on the timer's ticks refresh the time left,
 * and a click on the button goes to ProductModel::Buy. Init must come before DrawContent, and
 * removal from the stage ends the ticks.
 */
#include "features/shop/PaidRewardsWindow.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostModel.h"
#include "features/shop/ProductModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/ImageLoader.h"
#include "ui/scrollers/Scroller.h"

namespace {
// What one quest of the offer pays.
class QuestChainOfferRewardItem : public DrawableCellView<CostModel> {
protected:
    std::string GetIconUrl() const override { return model->iconURL(); }
    // A delta of 5 reads "x5".
    std::string GetDescription() const override { return "x" + std::to_string(model->delta()); }

private:
    VIEW(QuestChainOfferRewardItem)
};
PARTS(QuestChainOfferRewardItem, DrawableCellView, icon, description)
TEMPLATE(QuestChainOfferRewardItem, "Prefabs/Items/QuestChainOfferRewardItem")
}  // namespace

class PaidRewardsView : public UIComponent {
public:
    void DrawOffer(PaidRewardsWindowModel* offer) {
        product = offer->Product();
        timer = offer->Timer();
        // Ticks reach this view until Clear takes the listener off.
        timer->tickSignal.Add(this, &PaidRewardsView::UpdateTime);
        _backgroundImage->SetContextImage(offer->BackgroundUrl());
        _description->SetText(offer->Description());
        _timerView->DrawDescription(Translate("ui_quest_wave_set_main_timer_description"));
        // Drawn now, or the time would stay unset until the first tick.
        UpdateTime();
        _rewardLoader->Fill(offer->RewardItemType(), offer->GetAvailableRewards());
        // Without a product there is nothing to buy: the button is hidden and gets no price.
        _buyButton->SetVisible(product);
        _buyButton->OnButtonClickSignal.Add(this, &PaidRewardsView::Buy);
        if (product) _buyButton->SetLabelText(Translate("buy_all_button") + " " + product->storePrice());
    }
    void Clear() {
        // The timer belongs to the offer and may outlive this view. It is null if DrawOffer hasn't
        // run.
        if (timer) timer->tickSignal.Remove(this, &PaidRewardsView::UpdateTime);
    }

    Ref<ContextImagePreview> _backgroundImage;
    Ref<TextField> _description;
    Ref<ObjectTimerView> _timerView;
    Ref<RenderableScrollerDelegate> _rewardLoader;
    Ref<ButtonSimpleWithLabel> _buyButton;

private:
    void UpdateTime() { _timerView->UpdateTime(timer->GetTimeUSFormat()); }
    void Buy() { product->Buy(); }

    Ref<ProductModel> product;
    Ref<BaseTimer> timer;
    VIEW(PaidRewardsView)
};
PARTS(PaidRewardsView, UIComponent, _backgroundImage, _description, _timerView, _rewardLoader, _buyButton)
TEMPLATE(PaidRewardsView, "Prefabs/Windows/PaidRewardsBody")
PARTS(PaidRewardsWindow, BaseWindow, body)

void PaidRewardsWindow::Init() {
    BaseWindow::Init();
    view = PrefabUtil::GetPrefabInstance<PaidRewardsView>("Prefabs/Windows/PaidRewardsBody", body);
}

void PaidRewardsWindow::DrawContent() { view->DrawOffer(As<PaidRewardsWindowModel>(model)); }
void PaidRewardsWindow::AfterRemovedFromStage() { view->Clear(); }
