/*
 * Shows the hiring offers and carries the player's choice from an item to the model. A tap ends in
 * HiringPlanItem::Hire, which checks the worker limit and the price; a plan that passes goes up
 * through HireCharacterSignal and HireWorkerSignal to the window. There it is either hired at once
 * or handed over for placing on the map. A plan's closeSignal takes a similar way up and closes
 * the window.
 */
#include "world/characters/RecruitWindow.h"
#include "app/StringUtils.h"
#include "app/Translator.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "foundation/PrefabUtil.h"
#include "ui/BaseWindow.h"
#include "ui/CostButtons.h"
#include "ui/lists/ItemLoader.h"
#include "world/characters/HiringPlanModel.h"

RecruitWindowModel::RecruitWindowModel(WorkersController* workersController, std::optional<Point> startPoint,
                                       IRecruitWare* ware)
    : WindowBaseModel("mercenary"), startPoint(startPoint), workersController(workersController), ware(ware) {}
std::string RecruitWindowModel::headerText() const { return Translate("ui_window_header_hire_recruit"); }

namespace {
// One offer, with its price.
class HiringPlanItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        // An item can be filled again through ReRender, so it first lets go of the plan it showed
        // before; otherwise that plan could still close the window.
        Clear();
        // Set before the base Init runs, because GetTitle and GetIconUrl read it.
        data = As<HiringPlanModel>(renderedModel);
        data->closeSignal.Add(this, &HiringPlanItem::DispatchNeedCloseSignal);
        // The character id and the time make the name, for example "plan 12 3600".
        node->name = "plan " + std::to_string(data->characterId()) + " " + std::to_string(data->time());
        profitableBackground->SetActive(data->isProfitable());
        BaseRenderableItem::Init(renderedModel);
        hireButton->labelRepeatableText = Translate("ui_button_hire");
        hireButton->SetPrice(data->premiumAmount());
    }
    std::string GetTitle() const override { return StringUtils::TimeInUSFormat(data->time(), 2, " "); }
    std::string GetIconUrl() const override { return data->characterPreviewUrl(); }
    void OnCreate() override {
        BaseRenderableItem::OnCreate();
        // Connected here and not in Init, which may run again for the same item and would add the
        // listener once more.
        hireButton->OnButtonClickSignal.Add(this, &HiringPlanItem::Hire);
    }
    void Clear() override {
        // Before the first Init there is no plan to let go of. The plan itself stays in data; only
        // the listener goes.
        if (data) data->closeSignal.Remove(this, &HiringPlanItem::DispatchNeedCloseSignal);
    }

    // Sent only for a plan that has passed both the limit and the price check.
    Signal<HiringPlanModel*> HireCharacterSignal;

protected:
    void OnMouseClickHandler() override {
        BaseRenderableItem::OnMouseClickHandler();
        // A tap anywhere on the item does the same as the button.
        Hire();
    }

private:
    void Hire() {
        // The limit comes before the price, so a player who has no room for another worker isn't
        // led to buy resources first.
        if (!data->CheckTemporaryWorkerLimitAndNotify()) return;
        if (data->IsCostsEnough()) HireCharacterSignal.Invoke(data);
        else data->ShowBuyResourceWindow();
    }

    Ref<ButtonSimplePremium> hireButton;
    Ref<SceneObject> profitableBackground;
    Ref<HiringPlanModel> data;
    VIEW(HiringPlanItem)
};
PARTS(HiringPlanItem, BaseRenderableItem, title, imageLoader, hireButton, profitableBackground)
TEMPLATE(HiringPlanItem, "Prefabs/Items/HiringPlanItem")

class RecruitWindowLoader : public ItemLoader::ScrollableItemLoader {
public:
    Signal<HiringPlanModel*> HireWorkerSignal;

protected:
    void AddListeners(BaseRenderableItem* item) override {
        // The cast relies on this list being filled with hiring plans only, whose Render uses the
        // HiringPlanItem prefab.
        As<HiringPlanItem>(item)->HireCharacterSignal.Add(this, &RecruitWindowLoader::OnHire);
    }

private:
    // Passes the plan on unchanged, so the window listens to the loader alone and needs to know
    // nothing of single items.
    void OnHire(HiringPlanModel* plan) { HireWorkerSignal.Invoke(plan); }
    VIEW(RecruitWindowLoader)
};
PARTS(RecruitWindowLoader, ItemLoader::ScrollableItemLoader)

class RecruitWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        limitTitleTB->SetText(Translate("ui_hiring_limit"));
        _scrollTitle->SetText(Translate("ui_recruit_window_scroll_title"));
        _recruitWindowLoader->closeSignal.Add(this, &RecruitWindow::Close);
        _recruitWindowLoader->HireWorkerSignal.Add(this, &RecruitWindow::OnCharacterHire);
    }

protected:
    void DrawContent() override {
        // The limit and the plans are asked for at each drawing, so a redraw shows their present
        // state.
        limitTB->SetText(recruits()->GetLimitText());
        _recruitWindowLoader->Fill("default", recruits()->GetCharacterHirePlans());
    }

private:
    // An unchecked cast: this window must be opened with a RecruitWindowModel.
    RecruitWindowModel* recruits() const { return static_cast<RecruitWindowModel*>(model.get()); }
    void OnCharacterHire(HiringPlanModel* plan) {
        // When the player must choose the place, hiring is left to the placing. Otherwise the plan
        // is hired directly, with a startPoint that may be empty.
        if (recruits()->isMovableViewRequired()) recruits()->PrepareToPlaceCharacter(plan);
        else plan->Hire(recruits()->startPoint);
    }

    Ref<TextField> limitTitleTB, limitTB, _scrollTitle;
    Ref<RecruitWindowLoader> _recruitWindowLoader;
    VIEW(RecruitWindow)
};
PARTS(RecruitWindow, BaseWindow, limitTitleTB, limitTB, _scrollTitle, _recruitWindowLoader)
TEMPLATE(RecruitWindow, "Prefabs/Windows/RecruitWindow")
}

// Defined here together with ReRender, which needs HiringPlanItem, a class visible only in this
// source.
BaseRenderableItem* HiringPlanModel::Render(const std::string&) {
    return PrefabUtil::CreateItem<BaseRenderableItem>(this, "Prefabs/Items/HiringPlanItem");
}

BaseRenderableItem* HiringPlanModel::ReRender(const std::string&, BaseRenderableItem* item) {
    // An item of another kind is returned as it was.
    if (auto* offer = As<HiringPlanItem>(item)) offer->Init(this);
    return item;
}
