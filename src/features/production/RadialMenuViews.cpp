/*
 * Draws the items of the radial menus and turns a drag on them into work. Generator and fertilizer
 * items pass the start and end of a drag to their RadialItemModel. A farm item instead switches
 * the location's input to FarmFeedState for as long as the drag lasts, and restores the main mode
 * and default state afterwards. Models are read from baseModel on demand, so an end handler must
 * hold its model before the base class ends the drag.
 */
#include "app/base/IUserData.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/hud/RadialMenu.h"
#include "features/production/PlanModels.h"
#include "features/production/RadialMenus.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/hints/FarmRadialItemHint.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/SimpleItemLoader.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputStateHandler.h"
#include "world/input/MultiUseObjectStates.h"

// What the menus around objects show: one thing each, and how much of it there is.
namespace {
class GeneratorMenuItem : public RadialMenuItem {
public:
    std::string GetIconUrl() const override { return model()->iconUrl(); }
    std::string GetTitle() const override { return model()->name(); }
    std::string GetDescription() const override { return model()->description(); }
    void OnCreate() override {
        RadialMenuItem::OnCreate();
        imageLoader->SetImage(EmojiSprite("🧺"));  // until its own picture is there
    }

protected:
    RadialItemModel* model() const { return As<RadialItemModel>(baseModel); }
    // The base handler goes first, so the item is already in its dragging state when the model
    // acts.
    void TriggerStartHandler(PointerEvent& event) override {
        RadialMenuItem::TriggerStartHandler(event);
        model()->HandleStart();
    }
    void TriggerEndHandler(PointerEvent& event) override {
        Ref<RadialItemModel> kept = model();  // the menu closes
        RadialMenuItem::TriggerEndHandler(event);
        kept->HandleEnd();
    }

private:
    VIEW(GeneratorMenuItem)
};

class FertilizerMenuItem : public GeneratorMenuItem {
public:
    // Name and amount are switched on after the base has created its parts; plain generator items
    // do not ask for them.
    void OnCreate() override {
        GeneratorMenuItem::OnCreate();
        ShowName();
        ShowAmount();
    }
    VIEW(FertilizerMenuItem)
};

// A dragged plan starts at each free farm that it passes, the menu's own first.
class FarmFeedState : public AbstractMultiUseObjectState {
    using AbstractMultiUseObjectState::AbstractMultiUseObjectState;
    // Busy farms are passed over without ending the drag, so one sweep can feed several free ones.
    bool IsObjectReadyToUse(ObjectModel* object) const override { return !object->isBusy(); }
};

// A plan of the farm: what it makes, and how often the player has all that it takes. A tap tells what that is.
class FarmRadialMenuItem : public RadialMenuItem {
public:
    std::string GetIconUrl() const override { return plan()->rewardResource()->iconUrl; }
    std::string GetDescription() const override {
        // The scarcest ingredient decides: enough for 5 and for 3 gives 3. A plan without
        // ingredients starts at 1, since the loop would leave INT_MAX to be shown.
        int times = plan()->ingredients().empty() ? 1 : INT_MAX;
        for (auto& cost : plan()->ingredients()) times = std::min(times, cost->GetMaxItemsByCost());
        return std::to_string(times);
    }
    void OnCreate() override {
        RadialMenuItem::OnCreate();
        ingredientsLoader->Init("small-cost-item");
        // Lets taps and drags on the small costs reach the menu item itself.
        ingredientsLoader->SetHitAreaEnabled(false);
    }
    void DrawItem() override {
        RadialMenuItem::DrawItem();
        // Taken from the plan again on every draw, so an item that is given another plan shows the
        // right costs.
        ingredientsLoader->SetData(plan()->ingredients());
        ingredientsLoader->DrawLoader();
    }

protected:
    PlanModelBase* plan() const { return As<PlanModelBase>(baseModel); }
    IHintView* CreateHint() override {
        return Templates::Create<FarmRadialItemHint>("Prefabs/Hints/HintViews/FarmRadialItemHint");
    }
    void InitHint() override {
        // ingredients() is called twice for one range, so it has to return the same container each
        // time; two separate copies would yield iterators that do not belong together.
        As<FarmRadialItemHint>(hint)->Init(
            "", AbstractItemLoader::Data(plan()->ingredients().begin(), plan()->ingredients().end()));
    }
    void OnMouseClickHandler() override {
        RadialMenuItem::OnMouseClickHandler();
        ShowHint();
    }
    void TriggerStartHandler(PointerEvent& event) override {
        RadialMenuItem::TriggerStartHandler(event);
        auto* input = plan()->userData->cursorModesController()->inputStateHandler();
        // Needs both an input handler and a target. Without either, the drag still runs in the
        // menu but feeds nothing.
        if (input && target) input->SetState(New<FarmFeedState>(target, input->dependenceLinks, nullptr));
    }
    void TriggerEndHandler(PointerEvent& event) override {
        // Held because the base handler can release the item's model, while the user data is still
        // needed below.
        Ref<PlanModelBase> kept = plan();
        RadialMenuItem::TriggerEndHandler(event);
        auto* modes = kept->userData->cursorModesController();
        // The mode is reset before the handler is fetched, so the default state goes to the
        // handler in use afterwards. Without this reset, later drags would go on feeding farms.
        modes->SetModeMain();
        if (auto* input = modes->inputStateHandler()) input->SetDefaultState();
    }

private:
    Ref<SimpleItemLoader> ingredientsLoader;
    VIEW(FarmRadialMenuItem)
};

// One class can serve several prefabs: GeneratorMenuItem also draws crops, and FertilizerMenuItem
// the recycling of generators. A part listed here must exist in each prefab of its class.
PARTS(GeneratorMenuItem, RadialMenuItem)
PARTS(FertilizerMenuItem, GeneratorMenuItem)
PARTS(FarmRadialMenuItem, RadialMenuItem, ingredientsLoader)
TEMPLATE(GeneratorMenuItem, "Prefabs/Items/GeneratorMenuItem")
TEMPLATE(GeneratorMenuItem, "Prefabs/Items/CropMenuItem")
TEMPLATE(FertilizerMenuItem, "Prefabs/Items/FertilizerMenuItem")
TEMPLATE(FertilizerMenuItem, "Prefabs/Items/GeneratorRecycleMenuItem")
TEMPLATE(FarmRadialMenuItem, "Prefabs/Items/FarmRadialMenuItem")
}  // namespace
