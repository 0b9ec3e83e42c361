#include "features/characters/ProlongWindow.h"
#include "app/Timers.h"
#include "app/Translator.h"
#include "engine/Parts.h"
#include "foundation/PrefabUtil.h"
#include "ui/BaseWindow.h"
#include "ui/Buttons.h"
#include "ui/ImageLoader.h"
#include "ui/TimerViews.h"
#include "world/characters/HiringPlanModel.h"

ProlongWindowModel::ProlongWindowModel(IProlongTarget* target, bool canClose, bool discardOnClose)
    : WindowBaseModel("character_prolong"), target(target), discardOnClose(discardOnClose) {
    this->canClose = canClose;
    _headerText = Translate(target->GetProlongHeaderAlias());
}

namespace {
class ProlongPlanItem : public UIComponent {
public:
    void DrawView(ProlongHiringPlanModel* plan) {
        title->SetText(plan->GetTitle());
        icon->LoadImage(plan->iconUrl()).Forget();
        skipButton->SetPrice(plan->GetPremiumCostDelta());
        skipButton->OnButtonClickSignal.Add(plan, &ProlongHiringPlanModel::Prolong);
    }

private:
    Ref<TextField> title;
    Ref<ImageLoader> icon;
    Ref<ButtonSimplePremium> skipButton;
    VIEW(ProlongPlanItem)
};
PARTS(ProlongPlanItem, UIComponent, title, icon, skipButton)

class ProlongWindow : public BaseWindow {
public:
    void AfterRemovedFromStage() override {
        BaseWindow::AfterRemovedFromStage();
        Release();
    }

protected:
    void DrawContent() override {
        Release();
        IProlongTarget* target = prolong()->target;
        contextImage->SetContextImage(target->GetLocationContextImageUrl());
        characterImage->LoadImage(target->GetProlongCharacterPreviewUrl()).Forget();
        description->SetText(target->GetProlongDescription());
        DrawTimer(target->GetTimer());
        plans = target->GetProlongPlans();
        for (auto& plan : plans) {
            plan->confirmSignal.Add(this, &ProlongWindow::Close);
            items.emplace_back(PrefabUtil::GetPrefabInstance<ProlongPlanItem>("Prefabs/Items/ProlongPlanItem", planContainer));
            items.back()->DrawView(plan);
        }
    }
    void CloseButtonClick() override { prolong()->discardOnClose ? prolong()->target->ProlongDiscard() : Close(); }

private:
    ProlongWindowModel* prolong() const { return static_cast<ProlongWindowModel*>(model.get()); }

    void DrawTimer(BaseTimer* timer) {
        timerView->SetVisible(timer);
        timerView->SetTimer(timer);
        if (timer) timer->triggerSignal.Add(this, &ProlongWindow::Close);
    }

    void Release() {
        if (timerView->timer) timerView->timer->triggerSignal.Remove(this, &ProlongWindow::Close);
        timerView->Clear();
        for (auto& plan : std::exchange(plans, {})) plan->confirmSignal.Remove(this, &ProlongWindow::Close);
        for (auto& item : std::exchange(items, {}))
            if (item) item->node->Destroy();
    }

    Ref<ContextImagePreview> contextImage;
    Ref<ImageLoader> characterImage;
    Ref<TextField> description;
    Ref<LifetimeTimerView> timerView;
    Ref<SceneObject> planContainer;
    std::vector<Ref<ProlongHiringPlanModel>> plans;
    std::vector<Ref<ProlongPlanItem>> items;
    VIEW(ProlongWindow)
};
PARTS(ProlongWindow, BaseWindow, contextImage, characterImage, description, timerView, planContainer)
}
