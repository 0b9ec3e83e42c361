/*
 * Adds a limited number of runs to the exploring window, after which the object is broken and has
 * to be repaired. A counter view builds one numbered item per run and a gauge for the share that
 * is left. The window asks the model whether it is broken, and by that hides rewards and upgrade,
 * shows the text about the repair and changes the number of workers needed to start.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/production/exploring/ExploringKinds.h"
#include "features/production/exploring/ExploringWindow.h"
#include "foundation/PrefabUtil.h"
#include "ui/controls/TextField.h"
#include "ui/hints/Hints.h"
#include "ui/lists/CostItemLoader.h"

namespace {
// One run on the counter.
class IterationItem : public UIContainer {
public:
    void DrawItem(int number, bool isLast, bool filled) {
        _iterationNumber->SetText(std::to_string(number));
        _iterationNumber->SetAlpha(filled ? 1 : 0.35f);
        _delimiter->SetActive(!isLast);
    }

private:
    Ref<SceneObject> _delimiter;
    Ref<TextField> _iterationNumber;
    VIEW(IterationItem)
};
PARTS(IterationItem, UIContainer, _delimiter, _iterationNumber)
TEMPLATE(IterationItem, "Prefabs/Items/IteratedExploringIterationItem")

// A gauge that empties from the top, run by run. A tap explains it.
class IteratedCounterView : public InteractiveUIComponent {
public:
    void DrawView(const IteratedExploringModel& object) {
        const int count = object.IterationCount();
        hintText = object.counterHintText();
        _caption->SetText(Translate("ui_exploring_trips_left"));
        // DrawView runs again with each DrawContent, so the old numbers must go first or they
        // would pile up.
        _content->DestroyChildren();
        for (int number = 1; number <= count; ++number) {
            auto* item =
                PrefabUtil::GetPrefabInstance<IterationItem>("Prefabs/Items/IteratedExploringIterationItem", _content);
            // Runs are used up from number 1 onward. With 5 runs and 2 left, number 3 gives 5 - 3
            // = 2, not below 2, and is dim; 4 and 5 give 1 and 0 and stay bright.
            item->DrawItem(number, number == count, count - number < object.IterationLeft);
        }
        _progressBarMask->SetActive(!object.isBroken());
        // The upper anchor is the share of runs left: 2 of 5 puts it at 0.4. The max keeps the
        // division defined when the count is 0.
        _progressBarMask->SetAnchors(
            {0, 0}, {1, static_cast<float>(object.IterationLeft) / static_cast<float>(std::max(count, 1))});
    }

protected:
    IHintView* CreateHint() override {
        return PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView");
    }
    // Shows the text stored by the last DrawView, so the hint is as fresh as the counter.
    void InitHint() override { As<HintBaseView>(hint)->Init("", hintText); }
    void OnMouseClickHandler() override {
        InteractiveUIComponent::OnMouseClickHandler();
        if (!hintText.empty()) ShowHint();
    }

private:
    Ref<SceneObject> _content, _progressBarMask;
    Ref<TextField> _caption;
    std::string hintText;
    VIEW(IteratedCounterView)
};
PARTS(IteratedCounterView, InteractiveUIComponent, _content, _progressBarMask, _caption)

// While the object is broken its window is that of the repair.
class IteratedExploringWindow : public ExploringWindow {
protected:
    // Throws std::bad_cast for a target of another kind.
    IteratedExploringModel& iterated() const { return dynamic_cast<IteratedExploringModel&>(*target); }
    bool upgradeVisible() const override { return ExploringWindow::upgradeVisible() && !iterated().isBroken(); }
    bool canStart() const override {
        // A repair needs every place filled: with a capacity of 3, two workers are not enough,
        // though one would do for an ordinary run.
        return iterated().isBroken() ? characterSelector->GetSelectedWorkerCount() == iterated().workerCapacity()
                                     : ExploringWindow::canStart();
    }

    void InitCostContainer() override {
        ExploringWindow::InitCostContainer();
        costsLoader->SetTitleVisibility(false);
    }
    void DrawContent() override {
        rewardLoader->SetVisible(!iterated().isBroken());
        ExploringWindow::DrawContent();
        _previewDescriptionContainer->SetActive(iterated().isBroken());
        _brokenPreviewTitle->SetText(iterated().brokenPreviewTitle());
        _brokenPreviewDescription->SetText(iterated().brokenPreviewDescription());
        // The counter is refreshed here alone, not on ticks or when the selection changes.
        _iterationsCounter->DrawView(iterated());
    }

private:
    Ref<SceneObject> _previewDescriptionContainer;
    Ref<TextField> _brokenPreviewTitle, _brokenPreviewDescription;
    Ref<IteratedCounterView> _iterationsCounter;
    VIEW(IteratedExploringWindow)
};
PARTS(IteratedExploringWindow, ExploringWindow, _previewDescriptionContainer, _brokenPreviewTitle,
      _brokenPreviewDescription, _iterationsCounter)
WINDOW(IteratedExploringWindow, "iterated_exploring", "ObjectWindow/UpgradableObjectWindow/IteratedExploringWindow")
}  // namespace
