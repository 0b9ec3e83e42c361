/*
 * Shows what a completed order brought and hands it over when the window closes. The model turns
 * the costs into loot models and ties their collection to its close signal, so the button only has
 * to close the window. While the window is open, the reward loader reports loot added or removed,
 * and the window keeps the model's list in step. What is collected in the end is therefore what
 * the list holds at closing.
 */
#include "features/shop/OrderCompletedWindow.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/rewards/FramelessRewardLoader.h"
#include "features/shop/vip/VipRewardButton.h"
#include "ui/images/Effects.h"
#include "ui/windows/BaseWindow.h"

OrderCompletedWindowModel::OrderCompletedWindowModel(ResourcesHandler* handler, const std::vector<Cost>& loot,
                                                     const std::vector<Cost>& honour)
    : WindowBaseModel("order_completed"),
      resources(handler->CreateLootModels(loot)),
      vipRewards(handler->CreateLootModels(honour)) {
    _headerText = Translate("ui_order_completed");
    canCloseByParent = false;
    CollectPurchaseOnClose(this, handler, vipRewards, resources);
}

void CollectPurchaseOnClose(WindowBaseModel* window, ResourcesHandler* handler,
                            const std::vector<Ref<LootModel>>& vipRewards, const std::vector<Ref<LootModel>>& loot) {
    // The honours are copied, but loot is held by reference, so that changes made while the window
    // is open count. The caller must therefore pass a list that lives until the signal fires, such
    // as a member of the window's model, and not a local one.
    window->closeSignal.Add(
        handler,
        [handler, vipRewards, &loot] {
            // The braces copy both lists, so the loop isn't disturbed if collecting changes the
            // original.
            for (auto& gains : {vipRewards, loot})
                for (auto& one : gains) handler->CollectResourceLoot(one->resource(), one->delta(), false);
        },
        0, true);
}

namespace {
class OrderCompletedWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        rewardLoader->Init();
        rewardLoader->lootAddedSignal.Add(this, &OrderCompletedWindow::OnLootAdded);
        rewardLoader->lootRemovedSignal.Add(this, &OrderCompletedWindow::OnLootRemoved);
        actionButton->SetLabelText(Translate("ui_btn_get_reward"));
        // Closing is all it takes to get the reward, as the model collects on its close signal.
        actionButton->OnButtonClickSignal.Add(this, &OrderCompletedWindow::Close);
        messageTF->SetText(Translate("ui_completed_order_message"));
    }
    void AfterRemovedFromStage() override {
        shine->Hide();
        BaseWindow::AfterRemovedFromStage();
    }

protected:
    void AfterModelSet() override {
        // Once the window closes, the loader must not go on opening loot.
        model->closeSignal.AddOnce(rewardLoader.get(), &FramelessRewardLoader::StopOpening);
    }
    void DrawContent() override {
        shine->Show();
        _vipLevelButton->ShowRewards(order()->vipRewards);
        rewardLoader->SetData(order()->resources);
        rewardLoader->DrawLoader();
    }

private:
    OrderCompletedWindowModel* order() const { return As<OrderCompletedWindowModel>(model); }
    // Loot that comes out while the window is open joins the list, or it would be left out at
    // closing.
    void OnLootAdded(LootModel* loot) { order()->resources.emplace_back(loot); }
    void OnLootRemoved(LootModel* loot) {
        // Compares the objects themselves, so another loot of the same kind and amount stays in.
        std::erase_if(order()->resources, [=](auto& one) { return one.get() == loot; });
    }

    Ref<RewardShineEffectView> shine;
    Ref<TextField> messageTF;
    Ref<FramelessRewardLoader> rewardLoader;
    Ref<VipRewardButton> _vipLevelButton;
    Ref<ButtonSimpleWithLabel> actionButton;
    VIEW(OrderCompletedWindow)
};
PARTS(OrderCompletedWindow, BaseWindow, shine, messageTF, rewardLoader, _vipLevelButton, actionButton)
WINDOW(OrderCompletedWindow, "order_completed", "OrderCompletedWindow")
}  // namespace
