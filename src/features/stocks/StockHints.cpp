/*
 * Puts buttons over a stock that cut it when pressed. OnCreate builds the parts, and InitIcon
 * fills them from the stock. The base class gives a single harvest button, one variant adds the
 * costs and repeats the cut while the button is held, and the other shows who sent the gift. Both
 * variants rely on the base to have made singleClickButton.
 */
#include "features/stocks/StockHints.h"
#include "app/IUserData.h"
#include "app/Translator.h"
#include "engine/Canvas.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/resources/CostModel.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourModel.h"
#include "features/social/PlayerModel.h"
#include "features/stocks/StockModel.h"
#include "ui/ButtonKinds.h"

PARTS(StockHintBase, ObjectHintBase)
TEMPLATE(StockHintBase, "Prefabs/Hints/StockGiftHint")

void StockHintBase::OnCreate() {
    ObjectHintBase::OnCreate();
    node->Need<Column>()->spacing = {0, 14};
    singleClickButton = Templates::Make<ButtonSimpleWithLabel>("singleClickButton", node);
    singleClickButton->SetPlate(Plate::MainButton);
    singleClickButton->node->Need<SizeHint>()->preferred = {280, 108};
    singleClickButton->OnButtonClickSignal.Add(this, &StockHintBase::OnCut);
}

void StockHintBase::InitIcon(StockModel&) { singleClickButton->SetLabelText(Translate("ui_button_harvest")); }
SceneObject* StockHintBase::ArrowTarget() const { return singleClickButton->node; }

void StockHintBase::OnCut() {
    // With a target that isn't a stock the cast gives null and the press does nothing.
    if (auto* stock = As<StockModel>(static_cast<ObjectModel*>(target))) stock->CutStock();
}

namespace {
// With what one use costs. A held button cuts too, for as long as the hint stays.
class StockHintWithText : public StockHintBase {
public:
    void OnCreate() override {
        // Must run first, because the counter is attached to the button made there.
        StockHintBase::OnCreate();
        auto* holder = SceneObject::Make("longPressCounter", singleClickButton->node);
        holder->Add<Graphic>()->hitTarget = false;  // the button passes its presses on
        longPressCounter = holder->Add<CounterButton>();
        longPressCounter->OnButtonClickSignal.Add(this, &StockHintWithText::OnCount);
        singleClickButton->OnPressedDownSignal.Add(this, &StockHintWithText::OnPress);
    }
    void InitIcon(StockModel& stock) override {
        // The base version isn't called, as this hint has its own label.
        SetCosts(stock.extractStockCostsModels());
        singleClickButton->SetLabelText(Translate("ui_stock_tap"));
        // The button and the counter follow the same value, so a single press and a held one are
        // possible under the same condition.
        singleClickButton->SetInteractable(stock.isUseLimitReached());
        longPressCounter->SetEnable(stock.isUseLimitReached());
    }

private:
    void OnPress() {
        PointerEvent event;
        // The release comes first to end a count still running from an earlier press. Without it
        // the new press could meet a counter that was never let go.
        longPressCounter->OnPointerUp(event);
        longPressCounter->OnPointerDown(event);
    }
    // The button tells nothing of a release beside it.
    void OnCount() {
        PointerEvent event;
        // Asks the input itself on every count. Once nothing is held, a release is made up to stop
        // the counter.
        if (Input::buttonHeld) OnCut();
        else longPressCounter->OnPointerUp(event);
    }

    Ref<CounterButton> longPressCounter;
    VIEW(StockHintWithText)
};
PARTS(StockHintWithText, StockHintBase)
TEMPLATE(StockHintWithText, "Prefabs/Hints/StockHint")

// With who has left it.
class SocialGiftHint : public StockHintBase {
public:
    void InitIcon(StockModel& stock) override {
        StockHintBase::InitIcon(stock);
        // Stores the new id and compares the old one. Going from 0 to 42 continues, and the next
        // call with 42 returns here, so a sender is looked up once and not at each refresh.
        if (std::exchange(senderId, stock.fromUserId()) == stock.fromUserId()) return;
        neighbours = stock.userData->neighboursHandler();
        if (!neighbours) return;
        for (auto* known : {neighbours->GetNeighbour(senderId), neighbours->GetFollower(senderId),
                            neighbours->GetFollowing(senderId)})
            if (known && known->user) return ShowSender(known);
        // Connected before the search starts, so even an immediate answer is heard.
        neighbours->searchUserCompleteSignal.Add(this, &SocialGiftHint::ShowSender);
        neighbours->FindUserById(senderId).Forget();
    }

private:
    void ShowSender(NeighbourModel* sender) {
        // An answer that doesn't fit leaves the listener connected, and the hint goes on waiting
        // for its own sender.
        if (!sender || sender->id != senderId || !sender->user) return;  // or the answer to somebody else's search
        neighbours->searchUserCompleteSignal.Remove(this, &SocialGiftHint::ShowSender);
        characterIcons->Show(sender->user->name(), {{sender->user->pictureUrl(), ""}});
    }

    // Kept as a member because ShowSender may run long after InitIcon has returned.
    Ref<NeighbourHandler> neighbours;
    int senderId = 0;
    VIEW(SocialGiftHint)
};
PARTS(SocialGiftHint, StockHintBase)
TEMPLATE(SocialGiftHint, "Prefabs/Hints/SocialGiftHint")
}
