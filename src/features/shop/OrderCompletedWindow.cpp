#include "features/shop/OrderCompletedWindow.h"
#include "app/Translator.h"
#include "data/Library.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/resources/ResourcesHandler.h"
#include "features/shop/ProductsHandler.h"
#include "features/shop/VipLevelHandler.h"
#include "ui/BaseWindow.h"
#include "ui/Buttons.h"
#include "ui/Effects.h"
#include "ui/ItemLoaders.h"

OrderCompletedWindowModel::OrderCompletedWindowModel(class ProductsHandler* productsHandler, Loot resources, Loot vipRewards)
    : WindowBaseModel("order_completed"), ProductsHandler(productsHandler), resources(std::move(resources)), vipRewards(std::move(vipRewards)) { _headerText = Translate("ui_order_completed"); }

Ref<OrderCompletedWindowModel> OrderCompletedWindowModel::Create(class ProductsHandler* productsHandler, ResourcesHandler* handler, const std::vector<Cost>& loots, const std::vector<Cost>& vipRewards) {
    auto window = New<OrderCompletedWindowModel>(productsHandler, handler->CreateLootModels(loots), handler->CreateLootModels(vipRewards));
    window->closeSignal.Add(handler, [handler, vip = window->vipRewards, loot = window->resources] {
        for (auto* gains : {&vip, &loot})
            for (auto& one : *gains) handler->CollectResourceLoot(one->resource(), one->delta(), false);
    }, 0, true);
    return window;
}

namespace {
class OrderCompletedWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        rewardLoader->Init("resource-reward-LARGE");
        actionButton->SetLabelText(Translate("ui_btn_get_reward"));
        messageTF->SetText(Translate("ui_completed_order_message"));
        actionButton->OnButtonClickSignal.Add(this, &OrderCompletedWindow::OnGetClick);
        _vipLevelButton->OnButtonClickSignal.Add(this, &OrderCompletedWindow::ShowVipLevelsTutorial);
    }
    void AfterRemovedFromStage() override {
        shine->Hide();
        rewardLoader->Clear();
        BaseWindow::AfterRemovedFromStage();
    }

    Ref<RewardShineEffectView> shine;
    Ref<TextField> messageTF;
    Ref<SimpleItemLoader> rewardLoader;
    Ref<ButtonSimpleWithLabel> _vipLevelButton;
    Ref<ButtonSimpleWithLabel> actionButton;

protected:
    void DrawContent() override {
        auto* order = As<OrderCompletedWindowModel>(model);
        shine->Show();
        const bool vip = !Library::Instance().vipLevels.empty() && !order->vipRewards.empty();
        _vipLevelButton->SetVisible(vip);
        if (vip) _vipLevelButton->SetLabelText("👑 x" + std::to_string(order->vipRewards[0]->delta()));
        rewardLoader->SetData(order->resources);
        rewardLoader->DrawLoader();
    }

private:
    void OnGetClick() { Close(); }
    void ShowVipLevelsTutorial() { if (auto* shop = As<OrderCompletedWindowModel>(model)->ProductsHandler) shop->vipLevelHandler()->ShowTutorial(); }
    VIEW(OrderCompletedWindow)
};
PARTS(OrderCompletedWindow, BaseWindow, shine, messageTF, rewardLoader, _vipLevelButton, actionButton)
TEMPLATE(OrderCompletedWindow, "Prefabs/Windows/OrderCompletedWindow")
}
