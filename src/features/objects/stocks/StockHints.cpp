/*
 * Shows the bubble over a stock, whose button leads to StockModel::CutStock.
 * StockModel::CreateHint picks one of three forms by its prefab: a plain gift, a stock with its
 * price, or a gift with its sender. OnCreate wires the buttons once, while InitIcon is called from
 * StockModel::UpdateHint and has to bear being repeated. The form with a price also cuts while its
 * button is held, and the one with a sender may fill in name and picture later, when a search
 * answers.
 */
#include "features/objects/stocks/StockHints.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"
#include "features/objects/stocks/StockModel.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourModel.h"
#include "features/social/PlayerModel.h"
#include "ui/buttons/CounterButton.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"

PARTS(StockHintBase, ObjectHintBase, icon, singleClickButton)
TEMPLATE(StockHintBase, "Prefabs/Hints/StockGiftHint")

void StockHintBase::OnCreate() {
    ObjectHintBase::OnCreate();
    singleClickButton->OnButtonClickSignal.Add(this, &StockHintBase::OnCut);
}

void StockHintBase::InitIcon(StockModel&) {
    icon->SetImage(AssetsBase::GetSupportedBubbleIcons().IconLootBox);
    singleClickButton->SetLabelText(Translate("ui_button_harvest"));
}
SceneObject* StockHintBase::ArrowTarget() const { return singleClickButton->node; }

void StockHintBase::OnCut() {
    if (auto* stock = As<StockModel>(static_cast<ObjectModel*>(target))) stock->CutStock();
}

namespace {
// With what one use costs. A held button cuts too, for as long as the hint stays.
class StockHintWithText : public StockHintBase {
public:
    void OnCreate() override {
        StockHintBase::OnCreate();
        auto* holder = SceneObject::Make("longPressCounter", singleClickButton->node);
        holder->Add<Graphic>()->hitTarget = false;  // the button passes its presses on
        longPressCounter = holder->Add<CounterButton>();
        longPressCounter->OnButtonClickSignal.Add(this, &StockHintWithText::OnCount);
        costCaption->SetText(Translate("ui_costs"));
        // The counter is no hit target and gets no presses of its own, so OnPress hands them over
        // from the button.
        singleClickButton->OnPressedDownSignal.Add(this, &StockHintWithText::OnPress);
    }
    void InitIcon(StockModel& stock) override {
        DrawCost(stock);
        singleClickButton->SetLabelText(Translate("ui_stock_tap"));
        // Despite its name, isUseLimitReached is true while another use fits. Button and counter
        // follow it together, so that holding cannot go on where a tap is refused.
        singleClickButton->SetInteractable(stock.isUseLimitReached());
        longPressCounter->SetEnable(stock.isUseLimitReached());
    }

    Ref<TextField> costCaption, amountText;

private:
    void DrawCost(const StockModel& stock) {
        const auto costs = stock.extractStockCostsModels();
        CostModel* cost = costs.empty() ? nullptr : costs.front().get();
        // The first cost alone decides: if there is none, or it takes nothing, a tick stands in
        // for the price.
        const bool takes = cost && cost->delta() < 0;
        amountText->SetVisible(takes);
        costCaption->SetVisible(takes);
        if (!takes) return icon->SetImage(AssetsBase::commonSprites().Tick);
        icon->LoadImage(cost->iconURL()).Forget();
        std::string price = std::to_string(cost->GetAbsoluteDelta());
        // The first cost is told by its icon, so only its number is written. Costs of 5 and then 2
        // of a good named Rope read "5 + 2 Rope".
        for (size_t i = 1; i < costs.size(); ++i)  // further goods have their names
            price += " + " + std::to_string(costs[i]->GetAbsoluteDelta()) + " " + costs[i]->GetName();
        amountText->SetText(price);
        const bool enough = std::ranges::all_of(costs, [](auto& one) { return one->isEnough(); });
        amountText->SetColor(Color::Hex(enough ? 0xffffff : 0xffb39b));
    }
    void OnPress() {
        PointerEvent event;
        // A hold whose release was missed is ended first, so that the counter starts afresh with
        // this press.
        longPressCounter->OnPointerUp(event);
        longPressCounter->OnPointerDown(event);
    }
    // The button tells nothing of a release beside it.
    void OnCount() {
        PointerEvent event;
        // The counter goes on signalling until told of a release, so the real state of the button
        // is checked each time. Once it is up, the counter is stopped and nothing is cut.
        if (Input::buttonHeld) OnCut();
        else longPressCounter->OnPointerUp(event);
    }

    Ref<CounterButton> longPressCounter;
    VIEW(StockHintWithText)
};
PARTS(StockHintWithText, StockHintBase, costCaption, amountText)
TEMPLATE(StockHintWithText, "Prefabs/Hints/StockHint")

// With who has left it.
class SocialGiftHint : public StockHintBase {
public:
    void OnCreate() override {
        StockHintBase::OnCreate();
        userName->SetVisible(false);
    }
    void InitIcon(StockModel& stock) override {
        singleClickButton->SetLabelText(Translate("ui_button_harvest"));
        // Stores the new sender and compares the old one. For sender 7 the first call finds 0 and
        // goes on; the next finds 7 and stops, so there is no second search or subscription.
        if (std::exchange(senderId, stock.fromUserId()) == stock.fromUserId()) return;
        neighbours = stock.userData->neighboursHandler();
        if (!neighbours) return;
        for (auto* known : {neighbours->GetNeighbour(senderId), neighbours->GetFollower(senderId),
                            neighbours->GetFollowing(senderId)})
            if (known && known->user) return ShowSender(known);
        // Subscribed before the search starts, so that an early answer is not missed.
        neighbours->searchUserCompleteSignal.Add(this, &SocialGiftHint::ShowSender);
        neighbours->FindUserById(senderId).Forget();
    }

    Ref<TextField> userName;

private:
    void ShowSender(NeighbourModel* sender) {
        if (!sender || sender->id != senderId || !sender->user) return;  // or the answer to somebody else's search
        // Only after the right answer: one about somebody else has returned above and leaves the
        // subscription in place.
        neighbours->searchUserCompleteSignal.Remove(this, &SocialGiftHint::ShowSender);
        userName->SetVisible(true);
        userName->SetText(sender->user->name());
        icon->LoadImage(sender->user->pictureUrl()).Forget();
    }

    Ref<NeighbourHandler> neighbours;
    int senderId = 0;
    VIEW(SocialGiftHint)
};
PARTS(SocialGiftHint, StockHintBase, userName)
TEMPLATE(SocialGiftHint, "Prefabs/Hints/SocialGiftHint")
}  // namespace
