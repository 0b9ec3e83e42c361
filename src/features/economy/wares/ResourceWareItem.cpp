/*
 * Draws a pack of resources as a ware item and sells it through a hint. The base class picks the
 * state of the card first, then the item swaps the costs for a discount view if the level limit
 * has a single premium price. The hint lists the contents, and its button hands over to
 * HandleBuild of the model. When the model signals a changed count, the item redraws and either
 * refills the open hint or closes it.
 */
#include <fmt/format.h>
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/wares/BaseWareItem.h"
#include "features/economy/wares/ResourceWareModel.h"
#include "features/economy/wares/WareCard.h"
#include "features/economy/wares/WareStateViews.h"
#include "features/hud/hints/InterfaceHints.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/hints/HelperController.h"
#include "ui/lists/CostItemLoader.h"

namespace {
// A price in premium currency beside the one it used to be.
class ResourceWarePrice : public UIComponent {
public:
    void DrawPrice(int price, int oldPrice) {
        SetHitAreaEnabled(false);
        priceText->SetText(std::to_string(price));
        oldPriceText->SetText(std::to_string(oldPrice));
        // The old price shows just when it is the higher one: 80 beside 100 is drawn as a
        // discount, while 80 beside 80, or beside an old price of 0, stands alone.
        oldPriceText->SetVisible(oldPrice > price);
    }

    Ref<TextField> priceText, oldPriceText;
    Ref<ImageLoader> currencyImage;

private:
    VIEW(ResourceWarePrice)
};
PARTS(ResourceWarePrice, UIComponent, priceText, oldPriceText, currencyImage)

// Takes the place of the costs while a pack has one premium price.
class ResourceDiscountView : public WareStateView {
public:
    // Relies on the check in SwitchViewStateProcess: the level limit is there and has one premium
    // cost, so neither the pointer nor the front cost is tested again here.
    void Enter(WareModel* ware) override {
        auto* pack = As<ResourceWareModel>(ware);
        const ResourceWareLevelLimit* levelLimit = pack->GetLevelLimit();
        SetVisible(true);
        card().buildLimit->Init(ware);
        _price->DrawPrice(levelLimit->GetPremiumCostDelta(), levelLimit->oldPrice);
        _price->currencyImage->LoadImage(pack->GetBuildCostModels().front()->iconURL()).Forget();
    }

    void Exit() override {
        WareStateView::Exit();
        SetVisible(false);
    }

    Ref<ResourceWarePrice> _price;

private:
    VIEW(ResourceDiscountView)
};
PARTS(ResourceDiscountView, WareStateView, _price)

// What is in a pack, and the button that buys it.
class ResourceWareHint : public WareHint {
public:
    void OnCreate() override {
        WareHint::OnCreate();
        purchaseButton->node->Need<SizeHint>()->preferred = {380, 108};
        purchaseButton->OnButtonClickSignal.Add(this, &ResourceWareHint::OnPurchaseClick);
    }

    using WareHint::Init;
    // Builds the label from the costs. One cost of 50 gives "50" with its icon on the button;
    // costs of 50 and 20 give "50 Wood + 20 Stone" without an icon. A pack without costs gets the
    // label for free ones, and its icon is hidden as well.
    void Init(ResourceWareModel* ware, const std::string& text) {
        model = ware;
        WareHint::Init("", text);
        const auto& costs = ware->GetBuildCostModels();
        const bool hasPicture = costs.size() == 1;  // several goods have their names
        std::string price;
        for (auto& cost : costs)
            price += (price.empty() ? "" : " + ") + std::to_string(cost->GetAbsoluteDelta()) +
                     (hasPicture ? "" : " " + cost->GetName());
        purchaseButton->SetPlate(ware->GetPremiumCostAmount() ? Plate::PremiumButton : Plate::MainButton);
        purchaseButton->SetLabelText(costs.empty() ? Translate("ui_episode_start_free")
                                                   : Translate("action_get") + " " + price);
        purchaseButton->icon->SetVisible(hasPicture);
        // With no costs there is no front element to read, so the picture is loaded under the same
        // condition that shows the icon.
        if (hasPicture) purchaseButton->LoadImage(costs.front()->iconURL());
    }

    Ref<ButtonSimpleWithResourcesIcon> purchaseButton;

private:
    // The helper that points at this button is hidden before the purchase starts. The arguments
    // mean nothing to a pack, whose HandleBuild ignores them.
    void OnPurchaseClick() {
        HelperController::HideHelper(true);
        model->HandleBuild(false, false, {});
    }

    Ref<ResourceWareModel> model;
    VIEW(ResourceWareHint)
};
PARTS(ResourceWareHint, WareHint, purchaseButton)
TEMPLATE(ResourceWareHint, "Prefabs/Hints/ResourceWareHint")

// A pack of resources. It is bought through its hint.
class ResourceWareItem : public BaseWareItem {
public:
    void DrawItem() override {
        BaseWareItem::DrawItem();
        Hear(pack()->changeCountSignal, &ResourceWareItem::OnChangeCount);
    }

    Ref<ResourceDiscountView> _resourceDiscountView;
    Ref<TextField> _bought;  // and how many may be

protected:
    bool isPlaced() const override { return false; }

    // Runs after the base has chosen a state, because it reads what that state left visible. A
    // card whose costs are hidden keeps its state, discount or not.
    void SwitchViewStateProcess() override {
        BaseWareItem::SwitchViewStateProcess();
        const ResourceWareLevelLimit* levelLimit = pack()->GetLevelLimit();
        const bool hasCosts = card->costLoader->visible();
        if (hasCosts && levelLimit && levelLimit->HasSinglePremiumCost()) SwitchViewState(_resourceDiscountView);
        // Has to be read before the build limit gets its new text below, since BuildLimit::SetText
        // also changes the visibility. With a limit of 5 and 3 bought, the line ends in "3/5"; a
        // limit of 0 hides it.
        _bought->SetVisible(card->buildLimit->visible() && pack()->GetBuildLimit());
        _bought->SetText(fmt::format("{} {}/{}", Translate("ui_ware_bought"), pack()->GetBuildObjectCount(),
                                     pack()->GetBuildLimit()));
        // The place of the build limit now tells the size of the pack, such as "x50". Several
        // resources have no common count, and the empty text hides the field.
        card->buildLimit->SetText(pack()->hasMultipleResources() ? "" : pack()->GetResourceCountText());
    }

    // Keeps the hint under its own type too, as InitHint and the helper need its purchase button.
    IHintView* CreateHint() override {
        wareHint = PrefabUtil::GetPrefabInstance<ResourceWareHint>("Prefabs/Hints/ResourceWareHint");
        return wareHint;
    }

    void InitHint() override {
        const std::string& about = pack()->GetDescription();
        wareHint->Init(pack(), (about.empty() ? "" : about + "\n") + pack()->GetResourcesDescriptionText());
    }

    // The hint has its place only once it is laid out.
    void ShowHelper() override {
        if (!wareHint) return;
        // The hint may become ready after the item is gone or another one is selected, hence the
        // weak reference and the second look at isSelected.
        wareHint->renderReady()->Then([self = Weak<ResourceWareItem>(this)] {
            if (self && self->isSelected) self->PointAtPurchase();
        });
    }

private:
    ResourceWareModel* pack() const { return As<ResourceWareModel>(wareModel); }

    // The next one may have another price, or there is none.
    void OnChangeCount() {
        // Redraws even if the item is not selected; the hint matters just for the selected one. If
        // another pack can be bought, InitHint writes the new price into the open hint.
        DrawItem();
        if (!isSelected || !hint) return;
        if (canUse()) InitHint();
        else hint->DispatchCloseSignal(true);
    }

    void PointAtPurchase() {
        auto help = New<HelperData>(wareHint->purchaseButton->node);
        help->Id = "resourceWareItemHelper";
        // Lets the helper be shown again, but not for an item that has died or lost its selection
        // in the meantime.
        help->ShowHelper = [self = Weak<ResourceWareItem>(this)] {
            if (self && self->isSelected) self->PointAtPurchase();
        };
        HelperController::ShowHelper(help);
    }

    Ref<ResourceWareHint> wareHint;
    VIEW(ResourceWareItem)
};
PARTS(ResourceWareItem, BaseWareItem, _resourceDiscountView, _bought)
TEMPLATE(ResourceWareItem, "Prefabs/Items/ResourceWareItem")
}  // namespace
