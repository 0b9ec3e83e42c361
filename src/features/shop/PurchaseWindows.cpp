/*
 * Asks the player before something is bought or sold, and offers to buy what an operation lacks.
 * The confirming windows share a base that, while asking, compares the current price with the one
 * last drawn, redraws or closes when they differ, and lets a click through only while they agree.
 * The resource window hands its click to the model, which runs the purchase; the answer comes back
 * in OnBuyResourcesComplete, which first signals the window and then lets the target go on.
 */
#include "features/shop/PurchaseWindows.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostItems.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "ui/UserInterfaceModel.h"
#include "ui/controls/Checkboxes.h"
#include "ui/images/Icon.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/SimpleItemLoader.h"
#include "ui/windows/SharedWindows.h"

PurchaseResourceWindowModel::PurchaseResourceWindowModel(IPurchaseResource* target, std::vector<Ref<CostModel>> costs,
                                                         UserInterfaceModel*)
    : WindowBaseModel("buy_resource"),
      Costs(std::move(costs)),
      PurchaseDescription(target->purchaseDescription()),
      _target(target) {
    _headerText = Translate("ui_window_header_disconnected");
    canCloseByParent = false;
    // Ties the window to its target: once that is over, a click on the button only closes the
    // window, and the target isn't told of a completion.
    about.Add(As<ISubject>(target));
}

void PurchaseResourceWindowModel::HandleBuyAllButtonClick() {
    if (about.isOver()) return CloseWindow();
    // The callback holds a Ref to this model, so the model and its target live until the answer
    // comes, even if the window is gone by then.
    New<BuyCostsAction>(Costs, [self = Ref(this)] { self->OnBuyResourcesComplete(); })->Execute();
}

// A refused purchase leaves the window open; its target would only ask for the same again in a second one.
void PurchaseResourceWindowModel::OnBuyResourcesComplete() {
    // Read before the signal, because the window answers the signal by closing, and afterwards
    // isOpenWindow could no longer tell whether the player had left earlier.
    const bool isWanted = isOpenWindow && !about.isOver();  // it may have ended, or been left, before the answer came
    PurchaseCompleteSignal.Invoke();
    // The order of the two tests matters: isComplete is set only when nothing is missing. With 20
    // of something still missing it stays false and the player can try again, while a second
    // completion stops here, so the target goes on once at most.
    if (!GetNotEnoughCosts().empty() || std::exchange(isComplete, true)) return;
    if (isWanted) _target->OnPurchaseComplete();
}

namespace {
// A picture of what is bought.
class ConfirmPurchaseItemModel : public Object, public TemplatedItem {
public:
    explicit ConfirmPurchaseItemModel(std::string iconUrl) : IconUrl(std::move(iconUrl)) {}
    // One model serves both confirming windows: PurchaseWindow's list asks for "buy-cost-item",
    // ConfirmPurchaseWindow's for "purchase-cost-item", which falls to the second prefab. Both
    // prefabs belong to the same view class.
    std::string ItemTemplate(const std::string& itemType) override {
        return itemType == "buy-cost-item" ? "Prefabs/Items/PurchaseWindowItem" : "Prefabs/Items/ConfirmPurchaseItem";
    }

    const std::string IconUrl;
};

class ConfirmPurchaseItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        // Kept before the base Init, so that GetIconUrl already has its model should the base ask
        // for the picture there.
        _model = As<ConfirmPurchaseItemModel>(renderedModel);
        BaseRenderableItem::Init(renderedModel);
    }
    std::string GetIconUrl() const override { return _model->IconUrl; }
    void OnCreate() override {
        BecomeChip();
        BaseRenderableItem::OnCreate();
    }

private:
    Ref<ConfirmPurchaseItemModel> _model;
    VIEW(ConfirmPurchaseItem)
};
PARTS(ConfirmPurchaseItem, BaseRenderableItem)
TEMPLATE(ConfirmPurchaseItem, "Prefabs/Items/ConfirmPurchaseItem")
TEMPLATE(ConfirmPurchaseItem, "Prefabs/Items/PurchaseWindowItem")

// A price as everywhere else, in a list of things that are missing.
class SpentCostModel : public Object, public IRenderableItem {
public:
    explicit SpentCostModel(CostModel* cost) : cost(cost) {}
    // The list's own item type is dropped for "cost-item". All three methods must agree on it, or
    // ReRender could be handed a view made for another type.
    BaseRenderableItem* Render(const std::string&) override { return cost->Render("cost-item"); }
    BaseRenderableItem* ReRender(const std::string&, BaseRenderableItem* item) override {
        return cost->ReRender("cost-item", item);
    }
    std::string GetViewType(const std::string&) override { return cost->GetViewType("cost-item"); }

private:
    const Ref<CostModel> cost;
};

// What a product gives: its picture and amount, without its name.
class ProductGiftCostItem : public CostItemBase {
public:
    std::string GetTitle() const override { return ""; }
    VIEW(ProductGiftCostItem)
};
PARTS(ProductGiftCostItem, CostItemBase)

// The confirming button tells the gems, and cards the other goods. While the player thinks, time goes on and goods come
// and go: he always reads what it would take now, and when that is nothing he isn't asked any more.
class ConfirmItemOperationWindow : public ConfirmWindow {
public:
    void OnFrame() override {
        // If a cost falls from 50 to 30, the lists differ and the window is drawn again; if the
        // last cost goes, the list is empty and the window closes. readPrice is replaced first, so
        // the next frame doesn't find the same difference again.
        if (!isAsking() || GetPrice() == readPrice) return;
        readPrice = GetPrice();
        readPrice.empty() ? Close() : DrawContent();
    }

protected:
    ConfirmItemOperationWindowBaseModel* operation() const {
        return static_cast<ConfirmItemOperationWindowBaseModel*>(baseModel.get());
    }
    // What is sold is fixed by the model. What is spent is worked out from the target on every
    // call, which is how OnFrame notices a change.
    std::vector<Ref<CostModel>> costs() const {
        if (operation()->confirmPurchaseType == ConfirmPurchaseType::SELL) return operation()->confirmItems;
        return IUserData::current->resourcesHandler()->GetCosts(operation()->confirmTarget);
    }
    void DrawContent() override {
        // Must match what is drawn: without it the first price would stay unread, and
        // OnConfirmButtonClick would ignore the click.
        readPrice = GetPrice();
        ConfirmWindow::DrawContent();
        DrawIcons();
    }
    virtual void DrawIcons() = 0;
    void UpdateButtonsLabels() override {
        ConfirmWindow::UpdateButtonsLabels();
        auto* button = As<ButtonSimplePremium>(confirmButton);
        if (!button) return;
        const int gems = ResourcesHandler::GetPremiumAmountFromCosts(costs());
        // Costs with 30 gems give the premium plate, the gem and the price 30. With 0 the button
        // has the main plate, no gem and only its text.
        button->SetPlate(gems ? Plate::PremiumButton : Plate::MainButton);
        if (auto* gem = button->node->GetBelow<Icon>(true)) gem->node->SetActive(gems);
        button->labelRepeatableText = baseModel->confirmButtonDescription();
        gems ? button->SetPrice(gems) : button->SetLabelText(baseModel->confirmButtonDescription());
    }
    void OnConfirmButtonClick() override {
        // A click on an outdated price does nothing; OnFrame then shows the new one, and the
        // player has to press again.
        if (GetPrice() == readPrice) ConfirmWindow::OnConfirmButtonClick();
    }

private:
    // Only resource and amount are compared, without the sign. Order counts too: the same costs in
    // another order are taken for a new price.
    std::vector<CostData> GetPrice() const {
        std::vector<CostData> price;
        for (auto& cost : costs()) price.emplace_back(cost->resourceId(), cost->GetAbsoluteDelta());
        return price;
    }
    std::vector<CostData> readPrice;
};

class PurchaseWindow : public ConfirmItemOperationWindow {
public:
    void Init() override {
        ConfirmItemOperationWindow::Init();
        _costsLoader->Init("buy-cost-item");
    }
    Ref<SimpleItemLoader> _costsLoader;

protected:
    // Pictures come first, then the costs except premium ones, which the button tells. Two
    // pictures with costs of 30 gems and 5 wood make three items.
    void DrawIcons() override {
        std::vector<Ref<IRenderableItem>> icons;
        for (auto& url : operation()->iconUrls()) icons.push_back(New<ConfirmPurchaseItemModel>(url).get());
        for (auto& cost : costs())
            if (!cost->IsPremium()) icons.push_back(New<SpentCostModel>(cost.get()).get());
        _costsLoader->SetData(icons);
        _costsLoader->DrawLoader();
    }

private:
    VIEW(PurchaseWindow)
};
PARTS(PurchaseWindow, ConfirmWindow, _costsLoader)
WINDOW(PurchaseWindow, "purchase_window", "ConfirmWindow/PurchaseWindow")

// The player may choose not to be asked again.
class ConfirmPurchaseWindow : public PurchaseWindow {
public:
    void Init() override {
        PurchaseWindow::Init();
        // Has to follow PurchaseWindow::Init, which sets the other item type; this one makes
        // ConfirmPurchaseItemModel choose this window's prefab.
        _costsLoader->Init("purchase-cost-item");
        _checkBox->SetLabel(Translate("ui_window_confirm_required"));
    }
    void AfterAddedToStage() override {
        PurchaseWindow::AfterAddedToStage();
        Hear(_checkBox->trigger, &ConfirmPurchaseWindow::OnCheckBoxTrigger);
    }
    Ref<CheckboxSimple> _checkBox;

protected:
    void DrawContent() override {
        PurchaseWindow::DrawContent();
        // The choice is offered only when premium currency is spent and the model doesn't insist
        // on asking. The tick is the reverse of the setting: a ticked box means that
        // confirmWindowRequired is false.
        _checkBox->SetVisible(operation()->confirmPurchaseType == ConfirmPurchaseType::SPEND_PREMIUM &&
                              !operation()->modelConfirmWindowRequired());
        _checkBox->SetSelected(!operation()->confirmWindowRequired());
    }

private:
    void OnCheckBoxTrigger(const std::string&) { operation()->SetConfirmWindowRequired(!_checkBox->selected()); }
    VIEW(ConfirmPurchaseWindow)
};
PARTS(ConfirmPurchaseWindow, PurchaseWindow, _checkBox)
WINDOW(ConfirmPurchaseWindow, "confirm_purchase", "ConfirmWindow/ConfirmPurchaseWindow")

// Shows what goes, and on its button what that brings.
class ConfirmSellWindow : public ConfirmItemOperationWindow {
protected:
    void DrawIcons() override {
        // Cleared first, so that the former picture doesn't stay when there is none to load.
        _confirmedItemImage->ClearImage();
        if (const auto urls = operation()->iconUrls(); !urls.empty()) _confirmedItemImage->LoadImage(urls[0]).Forget();
    }
    void UpdateButtonsLabels() override {
        // Goes straight to ConfirmWindow, past the gem layout of the class between, since this
        // button shows a gain and not a price.
        ConfirmWindow::UpdateButtonsLabels();
        auto* button = As<ButtonSimpleWithResourcesIcon>(confirmButton);
        const auto& gains = operation()->confirmItems;
        button->icon->ClearImage();
        // Without gains the base label stays. Otherwise the first gain gives the icon, and a
        // description "Sell" with an amount of 40 reads "Sell +40".
        if (gains.empty()) return;
        button->LoadImage(gains[0]->resource->iconUrl());
        button->SetLabelText(baseModel->confirmButtonDescription() + " +" +
                             std::to_string(operation()->confirmAmount()));
    }

private:
    Ref<ImageLoader> _confirmedItemImage;
    VIEW(ConfirmSellWindow)
};
PARTS(ConfirmSellWindow, ConfirmWindow, _confirmedItemImage)
WINDOW(ConfirmSellWindow, "confirm_sell", "ConfirmWindow/ConfirmSellWindow")

// What is bought goes on to what it is for. Until then the player can't turn to something else: the window stays.
class PurchaseResourceWindow : public BaseWindow {
public:
    // The window is locked while a cost is processing, but not once the target is over, as there
    // is nothing left to go on to.
    void OnFrame() override { SetClosable(!purchase()->isBuying() || model->about.isOver()); }
    void Init() override {
        BaseWindow::Init();
        actionButton->labelRepeatableText = Translate("buy_all_button");
        actionButton->OnButtonClickSignal.Add(this, &PurchaseResourceWindow::BuyAll);
        costsLoader->Init("purchase-cost-item");
        costsCaption->SetText(Translate("ui_purchase_missing"));
    }
    void OnAnimationEnd() override {
        // Asked again, because the missing goods may have come during the opening animation.
        // DrawContent has kept the button hidden until now; it appears only if there is still
        // something to pay.
        const int price = purchase()->GetSummaryPurchasePrice();
        if (price == 0) return Close();
        actionButton->SetPrice(price);
        actionButton->SetVisible(true);
        actionButton->node->SetScale(0);
        Animate::Scale(actionButton->node, 1, 0.3f)->SetEase(Ease::OutBack);
    }
    void AfterAddedToStage() override {
        BaseWindow::AfterAddedToStage();
        Hear(purchase()->PurchaseCompleteSignal, &PurchaseResourceWindow::OnPurchaseComplete);
        for (auto& cost : purchase()->Costs) Hear(cost->changeAmountSignal(), &PurchaseResourceWindow::OnAmountChange);
    }
    void AfterRemovedFromStage() override {
        costsLoader->Clear();
        // Ends the button's growing or shrinking, so that no tween goes on moving it after the
        // window has left the stage.
        Tween::KillAll(actionButton->node);
        BaseWindow::AfterRemovedFromStage();
    }

    Ref<SimpleItemLoader> costsLoader;
    Ref<TextField> textFieldDescription, costsCaption;
    Ref<ButtonSimplePremium> actionButton;

protected:
    void DrawContent() override {
        textFieldDescription->SetText(purchase()->PurchaseDescription);
        actionButton->SetPrice(purchase()->GetSummaryPurchasePrice());
        actionButton->SetVisible(false);
        costsLoader->SetData(purchase()->GetNotEnoughCosts());
        costsLoader->DrawLoader();
    }

private:
    PurchaseResourceWindowModel* purchase() const { return static_cast<PurchaseResourceWindowModel*>(model.get()); }
    void SetClosable(bool value) {
        // OnFrame calls this on every frame, so the close button is redrawn only when the value
        // changes.
        if (std::exchange(model->canClose, value) != value) DrawCloseButton();
    }
    void OnAmountChange(int) {
        const int price = purchase()->GetSummaryPurchasePrice();
        // At 0 the last price and list stay in view; a click then takes BuyAll's way for nothing
        // missing.
        if (price == 0) return;
        actionButton->SetPrice(price);
        costsLoader->SetData(purchase()->GetNotEnoughCosts());
        costsLoader->DrawLoader();
    }
    // What is missing may come by itself meanwhile.
    void BuyAll() {
        // The button can still be pressed while it shrinks after a completed purchase.
        if (purchase()->isComplete) return;
        // With nothing missing no purchase is made, but the same completion runs: it closes the
        // window and lets the target go on.
        if (purchase()->GetNotEnoughCosts().empty()) purchase()->OnBuyResourcesComplete();
        else purchase()->HandleBuyAllButtonClick();
    }
    // While something is still missing, the button has to stay.
    void OnPurchaseComplete() {
        if (const int price = purchase()->GetSummaryPurchasePrice(); price != 0) return actionButton->SetPrice(price);
        // canClose may still be false from the last frame, when a cost was processing, so it is
        // raised before Close. The old tween is ended so that growing and shrinking don't work
        // against each other.
        SetClosable(true);
        Tween::KillAll(actionButton->node);
        Animate::Scale(actionButton->node, 0, 0.2f);
        Close();
    }
    VIEW(PurchaseResourceWindow)
};
PARTS(PurchaseResourceWindow, BaseWindow, costsLoader, textFieldDescription, MINOR, costsCaption, actionButton)
WINDOW(PurchaseResourceWindow, "buy_resource", "PurchaseResourceWindow")
}  // namespace
