#include "world/characters/RecruitWindow.h"
#include "app/StringUtils.h"
#include "app/Translator.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "foundation/PrefabUtil.h"
#include "ui/BaseWindow.h"
#include "ui/CostButtons.h"
#include "ui/ItemLoaders.h"
#include "world/characters/HiringPlanModel.h"

RecruitWindowModel::RecruitWindowModel(WorkersController* workersController, std::optional<Point> startPoint, IRecruitWare* ware)
    : WindowBaseModel("mercenary"), startPoint(startPoint), workersController(workersController), ware(ware) {}
std::string RecruitWindowModel::headerText() const { return Translate("ui_window_header_hire_recruit"); }

namespace {
// One offer, with its price.
class HiringPlanItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        data = As<HiringPlanModel>(renderedModel);
        BaseRenderableItem::Init(renderedModel);
        hireButton->labelRepeatableText = Translate("ui_button_hire");
        hireButton->SetPrice(data->premiumAmount());
    }
    std::string GetTitle() const override { return StringUtils::TimeInUSFormat(data->time(), 2, " "); }
    std::string GetIconUrl() const override { return data->characterPreviewUrl(); }
    void AfterAddedToStage() override {
        BaseRenderableItem::AfterAddedToStage();
        data->closeSignal.Add(this, &HiringPlanItem::DispatchNeedCloseSignal);
        hireButton->OnButtonClickSignal.Add(this, &HiringPlanItem::Hire);
    }
    void AfterRemovedFromStage() override {
        data->closeSignal.Remove(this, &HiringPlanItem::DispatchNeedCloseSignal);
        hireButton->OnButtonClickSignal.Remove(this, &HiringPlanItem::Hire);
        BaseRenderableItem::AfterRemovedFromStage();
    }
    void Clear() override { HireCharacterSignal.RemoveAll(); }

    Signal<HiringPlanModel*> HireCharacterSignal;
    Ref<ButtonSimplePremium> hireButton;

private:
    void Hire() {
        if (!data->CheckTemporaryWorkerLimitAndNotify()) return;
        if (data->IsCostsEnough()) HireCharacterSignal.Invoke(data);
        else data->ShowBuyResourceWindow();
    }
    Ref<HiringPlanModel> data;
    VIEW(HiringPlanItem)
};
PARTS(HiringPlanItem, BaseRenderableItem, title, imageLoader, hireButton)
TEMPLATE(HiringPlanItem, "Prefabs/Items/HiringPlanItem")

class RecruitWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        limitTitleTB->SetText(Translate("ui_hiring_limit"));
        _recruitWindowLoader->Init("default");
    }
    void AfterAddedToStage() override {
        BaseWindow::AfterAddedToStage();
        _recruitWindowLoader->closeSignal.Add(this, &RecruitWindow::Close);
    }
    void AfterRemovedFromStage() override {
        _recruitWindowLoader->closeSignal.Remove(this, &RecruitWindow::Close);
        BaseWindow::AfterRemovedFromStage();
    }

    Ref<TextField> limitTitleTB, limitTB;
    Ref<SimpleItemLoader> _recruitWindowLoader;

protected:
    void DrawContent() override {
        limitTB->SetText(recruits()->GetLimitText());
        _recruitWindowLoader->SetData(recruits()->GetCharacterHirePlans());
        _recruitWindowLoader->DrawLoader();
        for (auto& item : _recruitWindowLoader->GetItems())
            if (auto* offer = As<HiringPlanItem>(item)) offer->HireCharacterSignal.Add(this, &RecruitWindow::OnCharacterHire);
    }

private:
    RecruitWindowModel* recruits() const { return static_cast<RecruitWindowModel*>(model.get()); }
    void OnCharacterHire(HiringPlanModel* plan) {
        if (recruits()->isMovableViewRequired()) recruits()->PrepareToPlaceCharacter(plan);
        else plan->Hire(recruits()->startPoint.value_or(Point()));
    }
    VIEW(RecruitWindow)
};
PARTS(RecruitWindow, BaseWindow, limitTitleTB, limitTB, _recruitWindowLoader)
TEMPLATE(RecruitWindow, "Prefabs/Windows/RecruitWindow")
}

BaseRenderableItem* HiringPlanModel::Render(const std::string&) { return PrefabUtil::CreateItem<BaseRenderableItem>(this, "Prefabs/Items/HiringPlanItem"); }

BaseRenderableItem* HiringPlanModel::ReRender(const std::string&, BaseRenderableItem* item) {
    if (auto* offer = As<HiringPlanItem>(item)) offer->Init(this);
    return item;
}
