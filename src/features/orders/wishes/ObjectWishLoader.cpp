/*
 * Shows the wishing objects of a location as a horizontal carousel of cells, each with icon,
 * happiness progress, wish timer and completion mark. A cell listens to its model's timer and
 * notification signals and redraws itself. The loader keeps one current index: drags and arrow
 * presses both announce a start and end in SnapTo, which clamps the index, updates the arrows,
 * tweens there and then reports the object reached. Jumps after new data set the same index but
 * neither tween nor report.
 */
#include "features/orders/wishes/ObjectWishLoader.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/orders/wishes/ObjectWishModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/controls/Arrows.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/controls/ProgressBars.h"
#include "ui/controls/TimerViews.h"
#include "ui/hints/Hints.h"
#include "ui/images/ImageLoader.h"

namespace {
// How happy an object is: its level, and the way to the next.
class ObjectWishProgress : public ProgressBarLoadable {
public:
    using ProgressBarLoadable::Init;
    // Takes the object by Ref because the coroutine may be suspended while the fill loads, and
    // reads the figures only afterwards.
    Task<> Init(Ref<ObjectWishModel> object) {
        resourceIcon->LoadImage(object->attributes().wishXpIconUrl()).Forget();
        if (const std::string fill = object->attributes().progressFillUrl(); !fill.empty())
            co_await LoadProgressBar(fill);
        DrawView(object->wishExp(), object->GetMaxXPForLevel(), object->GetMinXPForLevel(), object->level());
    }
    void OnCreate() override {
        ProgressBarLoadable::OnCreate();
        ProgressBarLoadable::Init();
        _hintButton->OnButtonClickSignal.Add(this, &ObjectWishProgress::ShowHint);
    }

    Ref<ImageLoader> resourceIcon;
    Ref<TextField> levelTextBox, progressBarText;
    Ref<BaseButtonSimple> _hintButton;

protected:
    void OnMouseClickHandler() override {}
    void DrawText(std::optional<int>) override {
        // Equal bounds mark the last level: with 500 and 500 the bar shows the max-level text;
        // with 100 and 300 and a value of 140 it shows 140/300, counted from zero rather than from
        // the level's start.
        barFill->SetText(maximum() == minimum() ? Translate("ui_progress_bar_max_level") : Share(value(), maximum()));
    }
    IHintView* CreateHint() override {
        auto* view = PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView");
        view->Init(Translate("ui_happiness_lvl"), "");
        return view;
    }

private:
    static std::string Share(int current, int max) { return std::to_string(current) + "/" + std::to_string(max); }
    void DrawView(int current, int max, int min, int level) {
        SetMinimum(min);
        SetMaximum(max);
        SetValue(current);
        Redraw();
        levelTextBox->SetText(std::to_string(level));
        progressBarText->SetText(Share(current, max));
        progressBarText->SetVisible(max == min);  // else the bar says the same
    }
    VIEW(ObjectWishProgress)
};
PARTS(ObjectWishProgress, ProgressBarLoadable, resourceIcon, levelTextBox, progressBarText, _hintButton)

class ObjectWishScrollItem : public DrawableCellView<ObjectWishModel> {
public:
    using DrawableCellView::Init;
    void Init(ObjectWishModel* value) override {
        // Drops the listeners on the former model, which would otherwise keep redrawing this cell
        // after it is given another.
        Clear();
        DrawableCellView::Init(value);
        Hear(model->GetTimer()->tickSignal, &ObjectWishScrollItem::UpdateTime);
        Hear(model->updateNotificationSignal, &ObjectWishScrollItem::UpdateContent);
    }
    void DrawItem() override {
        DrawableCellView::DrawItem();
        _objectIcon->LoadImage(model->iconUrl()).Forget();
        UpdateContent();
    }
    void Clear() override { StopHearing(); }

    Ref<ImageLoader> _objectIcon;
    Ref<ObjectWishProgress> _progress;
    Ref<ObjectTimerView> _wishTimer;
    Ref<NotificationCircle> _completedCircle;

protected:
    std::string GetIconUrl() const override { return model->GetBackgroundImageUrl(); }
    std::string GetDescription() const override { return Translate(model->attributes().descriptionAlias); }

private:
    void UpdateContent() {
        _progress->Init(model).Forget();
        _completedCircle->SetNotificationImage(AssetsBase::GetSupportedNotificationIcons().IconCheckmarkCircle);
        model->HasCompleteNotification() ? _completedCircle->Show() : _completedCircle->Hide();
        _wishTimer->SetVisible(model->hasActiveWish());
        UpdateTime();
    }
    void UpdateTime() {
        _wishTimer->DrawView(Translate("ui_time_left") + ":", model->GetTimer()->GetTimeUSFormat(), true);
    }

    VIEW(ObjectWishScrollItem)
};
PARTS(ObjectWishScrollItem, DrawableCellView, description, icon, _objectIcon, _progress, _wishTimer, _completedCircle)
TEMPLATE(ObjectWishScrollItem, "Prefabs/Items/ObjectWishScrollItem")
}  // namespace

// Defined beside the cell class, which has internal linkage; the item type is ignored, as all
// these objects use the same prefab.
EnhancedScrollerCellView* ObjectWishModel::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<ObjectWishScrollItem>("Prefabs/Items/ObjectWishScrollItem");
}

PARTS(ObjectWishLoader, RenderableScrollerDelegate, _arrows)

void ObjectWishLoader::Init() {
    itemType = "default";
    SetDirection(ScrollDirection::Horizontal);
    scroll->spacing = 60;  // its neighbours lie beyond the edge
    scroll->inertia = false;
    RenderableScrollerDelegate::Init();
    scroll->OnBeginDragSignal.Add(this, &ObjectWishLoader::OnBeginDrag);
    scroll->OnEndDragSignal.Add(this, &ObjectWishLoader::OnEndDrag);
    _arrows->node->ToLast();
    _arrows->showPreviousPage.Add(this, &ObjectWishLoader::ShowPrevious);
    _arrows->showNextPage.Add(this, &ObjectWishLoader::ShowNext);
}

void ObjectWishLoader::SetCurrentDataIndex(int index) {
    // The inner max keeps the upper bound from being -1 on an empty list, which std::clamp doesn't
    // allow; the index is then 0 and both arrows are hidden.
    _currentDataIndex = std::clamp(index, 0, std::max(0, count() - 1));
    _arrows->SetLeftArrowVisibility(_currentDataIndex > 0);
    _arrows->SetRightArrowVisibility(_currentDataIndex < count() - 1);
}

void ObjectWishLoader::JumpToSelectedObjectWish(ObjectWishModel* object) {
    const auto found = std::ranges::find(data(), object, [](auto& one) { return As<ObjectWishModel>(one); });
    // An object that isn't in the list falls back to the first cell.
    SetCurrentDataIndex(found == data().end() ? 0 : static_cast<int>(found - data().begin()));
    JumpToDataIndex(_currentDataIndex, 0.5f, 0.5f, false);
}

void ObjectWishLoader::DropEnded() {
    // Read before the base call and held by a Ref, so that the same object can be looked up
    // afterwards even if its index has moved.
    const Ref<ObjectWishModel> shown = model<ObjectWishModel>(_currentDataIndex);
    RenderableScrollerDelegate::DropEnded();
    EnableScroll(count() > 1);
    JumpToSelectedObjectWish(shown);
}

void ObjectWishLoader::TurnBy(int step) {
    OnBeginDrag();
    SnapTo(_currentDataIndex + step);
}

// A short swipe is enough to turn it.
void ObjectWishLoader::OnEndDrag() {
    constexpr float enough = 0.15f;
    // The distance from the current cell, in cells: with 5 cells, index 1 and a position of 0.3,
    // it is 0.3 * 4 - 1 = 0.2.
    const float moved =
        scroll->NormalizedScrollPosition() * static_cast<float>(count() - 1) - static_cast<float>(_currentDataIndex);
    // Rounds up past the threshold: 0.2 gives int(1.05) = 1 and turns to the next cell, 0.1 gives
    // int(0.95) = 0 and goes back to the current one, 1.2 gives int(2.05) = 2.
    const int cells = static_cast<int>(std::abs(moved) + 1 - enough);
    SnapTo(_currentDataIndex + (moved < 0 ? -cells : cells));
}

void ObjectWishLoader::SnapTo(int index) {
    if (data().empty()) return;
    SetCurrentDataIndex(index);
    // The signal waits for the tween to end, and also comes when clamping left the index as it
    // was.
    JumpToDataIndex(_currentDataIndex, 0.5f, 0.5f, false, TweenType::easeOut, scroll->snapTweenTime,
                    [this] { ScrollSnappedSignal.Invoke(model<ObjectWishModel>(_currentDataIndex)); });
}
