/*
 * Shows the plans for hiring as a grid of cards and carries a tap on one of them through to the
 * hire. The card checks the limit and the costs, then signals its plan to the loader, which passes
 * it on to the window. The window either lets the plan hire at once or, when the model was opened
 * with a ware, hands the plan to that ware. The same ware then also replaces the controller as the
 * source of plans and of the limit text.
 */
#include "world/characters/work/RecruitWindow.h"
#include "app/base/SoundManager.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostButtons.h"
#include "foundation/PrefabUtil.h"
#include "ui/windows/BaseWindow.h"
#include "world/characters/work/HiringPlanModel.h"

// The name "mercenary" must match the one in WINDOW below, because the window casts its model to
// this type unchecked.
RecruitWindowModel::RecruitWindowModel(WorkersController* workersController, std::optional<Point> startPoint,
                                       IRecruitWare* ware)
    : WindowBaseModel("mercenary"), startPoint(startPoint), workersController(workersController), ware(ware) {}
std::string RecruitWindowModel::headerText() const { return Translate("ui_window_header_hire_recruit"); }
WorkersController::Plans RecruitWindowModel::GetCharacterHirePlans() const {
    auto plans = ware ? ware->GetPlans() : workersController->GetCharacterHirePlans();
    // A recruit must stay longer than the work takes: with workTime 3600 a plan of 3600 seconds is
    // dropped and one of 7200 stays. The default of 0 drops only plans without any time.
    std::erase_if(plans, [this](auto& plan) { return plan->time() <= workTime; });
    return plans;
}

namespace {
// One offer, with its price. A tap anywhere on it hires.
class HiringPlanItem : public DrawableCellView<HiringPlanModel>, public IPointerClick {
public:
    using DrawableCellView::Init;
    void Init(HiringPlanModel* plan) override {
        // Comes before the new plan is set, so that nothing of an earlier one is carried over into
        // this drawing.
        Clear();
        DrawableCellView::Init(plan);
        // Character id and seconds together tell apart the several plans of one recruit, as in
        // "plan 12 86400".
        node->name = "plan " + std::to_string(plan->characterId()) + " " + std::to_string(plan->time());
        Hear(plan->closeSignal, &HiringPlanItem::OnClose);
        profitableBackground->SetActive(plan->isProfitable());
        hireButton->DrawCosts(plan->GetCosts());
    }

    void OnCreate() override {
        DrawableCellView::OnCreate();
        hireButton->Init();
        // Connected on creation and not in Init, or a card given a second plan would hire twice on
        // one tap.
        hireButton->OnButtonClickSignal.Add(this, &HiringPlanItem::Hire);
    }

    void OnPointerClick(PointerEvent& event) override {
        // Other mouse buttons do nothing.
        if (event.button != 0) return;
        SoundManager::PlayClickSound();
        Hire();
    }

    Signal<> CloseSignal;
    Signal<HiringPlanModel*> HireCharacterSignal;

protected:
    std::string GetTitle() const override { return StringUtils::TimeInUSFormat(model->time(), 2, " "); }
    std::string GetIconUrl() const override { return model->characterPreviewUrl(); }
    void AfterRemovedFromStage() override { Clear(); }

private:
    void OnClose() { CloseSignal.Invoke(); }
    void Hire() {
        // The limit comes before the costs, so that nobody is sent to buy resources for a recruit
        // who can't be taken in.
        if (!model->CheckTemporaryWorkerLimitAndNotify()) return;
        if (model->IsCostsEnough()) HireCharacterSignal.Invoke(model);
        else model->ShowBuyResourceWindow();
    }

    Ref<ButtonWithCosts> hireButton;
    Ref<SceneObject> profitableBackground;
    VIEW(HiringPlanItem)
};
PARTS(HiringPlanItem, DrawableCell, title, icon, hireButton, profitableBackground)
TEMPLATE(HiringPlanItem, "Prefabs/Items/HiringPlanItem")

class RecruitWindowLoader : public GridItemLoader {
public:
    // Both signals only relay those of the cards, so the window connects once, however many cards
    // are drawn.
    Signal<> CloseSignal;
    Signal<HiringPlanModel*> HireWorkerSignal;

protected:
    void AfterDrawRow(const std::vector<Ref<DrawableCell>>& items) override {
        GridItemLoader::AfterDrawRow(items);
        for (auto& cell : items) {
            // The cast isn't checked for null: this grid may hold no other kind of cell.
            auto* item = As<HiringPlanItem>(cell);
            item->HireCharacterSignal.Add(this, &RecruitWindowLoader::OnHire);
            item->CloseSignal.Add(this, &RecruitWindowLoader::OnClose);
        }
    }

private:
    void OnHire(HiringPlanModel* plan) { HireWorkerSignal.Invoke(plan); }
    void OnClose() { CloseSignal.Invoke(); }
    VIEW(RecruitWindowLoader)
};
PARTS(RecruitWindowLoader, GridItemLoader)

class RecruitWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        limitTitleTB->SetText(Translate("ui_hiring_limit"));
        _scrollTitle->SetText(Translate("ui_recruit_window_scroll_title"));
        _recruitWindowLoader->CloseSignal.Add(this, &RecruitWindow::Close);
        _recruitWindowLoader->HireWorkerSignal.Add(this, &RecruitWindow::OnCharacterHire);
    }

protected:
    void AfterAddedToStage() override {
        BaseWindow::AfterAddedToStage();
        // The limit text follows the controller's count while the window is open; the plans aren't
        // filled again by this.
        Hear(recruits()->workersController->characterCountChangeSignal, &RecruitWindow::DrawLimit);
    }
    void DrawContent() override {
        DrawLimit();
        _recruitWindowLoader->Fill("default", recruits()->GetCharacterHirePlans());
    }

private:
    // Holds only while this window is opened with a RecruitWindowModel.
    RecruitWindowModel* recruits() const { return static_cast<RecruitWindowModel*>(model.get()); }
    void DrawLimit() { limitTB->SetText(recruits()->GetLimitText()); }
    void OnCharacterHire(HiringPlanModel* plan) {
        // The check also guards the call, since PrepareToPlaceCharacter uses the ware without
        // testing it.
        if (recruits()->isMovableViewRequired()) recruits()->PrepareToPlaceCharacter(plan);
        else plan->Hire(recruits()->startPoint);
    }

    Ref<TextField> limitTitleTB, limitTB, _scrollTitle;
    Ref<RecruitWindowLoader> _recruitWindowLoader;
    VIEW(RecruitWindow)
};
PARTS(RecruitWindow, BaseWindow, limitTitleTB, limitTB, _scrollTitle, _recruitWindowLoader)
WINDOW(RecruitWindow, "mercenary", "RecruitWindow")
}  // namespace

// The item type is ignored, as there is one card for all plans. The path must stay the same as in
// TEMPLATE above.
EnhancedScrollerCellView* HiringPlanModel::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Items/HiringPlanItem");
}
