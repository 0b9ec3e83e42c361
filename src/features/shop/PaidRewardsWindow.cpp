#include "features/shop/PaidRewardsWindow.h"
#include "app/Translator.h"
#include "engine/Parts.h"
#include "features/resources/CostModel.h"
#include "features/shop/ProductModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/Buttons.h"
#include "ui/ImageLoader.h"
#include "ui/TimerViews.h"
#include "ui/lists/Scroller.h"

namespace {
constexpr auto chainOfferPath = "Prefabs/Items/QuestChainOfferRewardItem";
constexpr auto reminderPath =
    "Prefabs/Windows/ObjectWindow/QuestWaveSet/QuestWaveSetRewards/QuestWaveSetReminderRewardItem";

class PaidRewardItemModel : public Object, public IRenderableEnhancedModel {
public:
    explicit PaidRewardItemModel(CostModel* cost) : cost(cost) {}
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override {
        if (itemType == "quest-chain-offer-reward")
            return PrefabUtil::GetPrefab<EnhancedScrollerCellView>(chainOfferPath);
        if (itemType == "quest-wave-set-reminder-reward")
            return PrefabUtil::GetPrefab<EnhancedScrollerCellView>(reminderPath);
        return nullptr;
    }

    const Ref<CostModel> cost;
};

class PaidRewardItem : public DrawableCellView<PaidRewardItemModel> {
protected:
    std::string GetIconUrl() const override { return model->cost->iconURL(); }
    std::string GetDescription() const override { return "x" + std::to_string(model->cost->delta()); }
    VIEW(PaidRewardItem)
};
PARTS(PaidRewardItem, DrawableCellView, icon, description)

class QuestChainOfferRewardItem : public PaidRewardItem { VIEW(QuestChainOfferRewardItem) };
PARTS(QuestChainOfferRewardItem, PaidRewardItem)
TEMPLATE(QuestChainOfferRewardItem, chainOfferPath)

class QuestWaveSetReminderRewardItem : public PaidRewardItem { VIEW(QuestWaveSetReminderRewardItem) };
PARTS(QuestWaveSetReminderRewardItem, PaidRewardItem)
TEMPLATE(QuestWaveSetReminderRewardItem, reminderPath)
}

class PaidRewardsView : public UIComponent {
public:
    void DrawOffer(PaidRewardsWindowModel* offer) {
        product = offer->Product();
        timer = offer->Timer();
        timer->tickSignal.Add(this, &PaidRewardsView::UpdateTime);
        _backgroundImage->SetContextImage(offer->BackgroundUrl());
        _description->SetText(offer->Description());
        _timerView->DrawDescription(Translate("ui_quest_wave_set_main_timer_description"));
        UpdateTime();
        DrawRewards(offer->GetAvailableRewards(), offer->RewardItemType());
        _buyButton->SetVisible(product);
        _buyButton->OnButtonClickSignal.Add(this, &PaidRewardsView::Buy);
        if (product) _buyButton->SetLabelText(Translate("buy_all_button") + " " + product->storePrice());
    }
    void Clear() { if (timer) timer->tickSignal.Remove(this, &PaidRewardsView::UpdateTime); }

    Ref<ContextImagePreview> _backgroundImage;
    Ref<TextField> _description;
    Ref<ObjectTimerView> _timerView;
    Ref<RenderableScrollerDelegate> _rewardLoader;
    Ref<ButtonSimpleWithLabel> _buyButton;

private:
    // Up to four stand in the middle; more scroll.
    void DrawRewards(const std::vector<Ref<CostModel>>& rewards, const char* itemType) {
        constexpr size_t mostInView = 4;
        constexpr float edge = 26;
        std::vector<Ref<PaidRewardItemModel>> items;
        for (auto& reward : rewards) items.push_back(New<PaidRewardItemModel>(reward.get()));
        RenderableEnhancedScroller* scroll = _rewardLoader->scroll;
        const bool scrolls = items.size() > mostInView;
        const float step = PrefabUtil::GetPrefab<PaidRewardItem>(chainOfferPath)->width() + scroll->spacing;
        scroll->padding.x =
            scrolls ? edge : (scroll->node->size().x - static_cast<float>(items.size()) * step + scroll->spacing) / 2;
        _rewardLoader->Fill(itemType, items);
        _rewardLoader->EnableScroll(scrolls);
        scroll->ArrowsVisibility(scrolls);
    }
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
