/*
 * Window of the exchange, with the targets, the ingredients, the slots and the progress bar. It
 * draws an idle view, in which the player fills the slots, or a busy one without slots and bar.
 * Signals of the controller update the bar and the ingredients, and a change of the object redraws
 * the view or closes the window once there is something to collect. On leaving the stage it
 * empties the slots and stops what still moves.
 */
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/pastimes/exchange/ArtifactExchangeIngredientsView.h"
#include "features/pastimes/exchange/ArtifactExchangeModel.h"
#include "features/pastimes/exchange/ArtifactExchangeProgressView.h"
#include "features/pastimes/exchange/TargetResourceItemLoader.h"
#include "ui/controls/TextField.h"
#include "world/windows/UpgradeWindow.h"

namespace {
class ArtifactExchangeWindow : public UpgradableObjectWindow {
public:
    void Init() override {
        UpgradableObjectWindow::Init();
        targetResourcesLoader->Init();
        ingredientsView->Init();
        slotLoader->Init();
        progress->Init();
        // Both directions share one layer above the parts, so clearing its children at the end
        // removes every picture still in flight.
        ingredientsView->flightLayer = slotLoader->flightLayer = flightLayer.get();
        _exchangeProgressTextField->SetText(Translate("ui_artifact_exchange_progress_alias"));
    }

    Ref<TargetResourceItemLoader> targetResourcesLoader;
    Ref<ArtifactExchangeIngredientsView> ingredientsView;
    Ref<ArtifactExchangeSlotLoader> slotLoader;
    Ref<ArtifactExchangeProgressView> progress;
    Ref<TextField> _exchangeProgressTextField;
    Ref<SceneObject> flightLayer;

protected:
    void InitParameters() override {
        // The cast throws for any other kind of object, and what follows relies on objectModel
        // being set.
        objectModel = &dynamic_cast<ArtifactExchangeModel&>(*target);
        Hear(controller()->ChangeTargetResourceSignal, &ArtifactExchangeWindow::OnTargetResourceChange);
        Hear(controller()->ChangeTotalValueSignal, &ArtifactExchangeWindow::UpdateProgress);
        Hear(objectModel->GetTimer()->triggerSignal, &ArtifactExchangeWindow::Close);
        progress->layout = objectModel->layout();
        // Sets the parts without animation. If the window opens on a running exchange, the bar is
        // hidden already and DrawBusyView has nothing to shrink.
        ShowOffer(!objectModel->isBusy());
    }

    void DrawContent() override {
        DrawUpgradeButton(objectModel->HasUpgrade());
        if (objectModel->isBusy()) DrawBusyView();
        else DrawIdleView();
    }

    // Each record of the object empties the slots.
    void OnObjectStateChange() override {
        // A full object is collected by its main action and not in this window.
        if (objectModel->isFull()) Close();
        else DrawContent();
    }

    void AfterRemovedFromStage() override {
        UpgradableObjectWindow::AfterRemovedFromStage();
        // Null if the window was never given its parameters or was cleaned up before.
        if (!objectModel) return;
        objectModel->ReleaseSlots();
        objectModel = nullptr;
        // The tween's completion uses this window, so it must not run on after the window has
        // gone. The emptied pointer lets the next showing animate again.
        if (auto running = std::exchange(_animationTween, nullptr)) running->Kill();
        if (targetResourcesLoader) targetResourcesLoader->Clear();
        if (flightLayer) flightLayer->DestroyChildren();
    }

private:
    ExchangeController* controller() const { return objectModel->exchangeController; }
    void UpdateProgress() {
        progress->UpdateUI(controller()->GetTotalPercentValue());
        // Alpha is used and not SetVisible, because DrawBusyView reads the visible flag to learn
        // whether the offer is still on show.
        progress->SetAlpha(controller()->isTargetLocked() ? 0 : 1);  // nothing can be put in for it yet
    }
    void DrawIngredients(TargetResourceModel* wanted) {
        ingredientsView->DrawIngredients(controller()->GetExchangedIngredients(wanted));
    }

    void OnTargetResourceChange(TargetResourceModel* wanted) {
        // The same goods are worth another share of another target, so the bar changes along with
        // the list.
        UpdateProgress();
        DrawIngredients(wanted);
    }

    // The slots and the bar, or the word that the exchange is under way.
    void ShowOffer(bool value) {
        for (UIComponent* part : std::initializer_list<UIComponent*>{slotLoader, progress}) {
            part->SetVisible(value);
            // Undoes the shrinking of DrawBusyView, which leaves both parts at scale 0. Without
            // this they would come back visible but without size.
            part->node->SetScale(1);
        }
        _exchangeProgressTextField->SetVisible(!value);
    }

    void DrawIdleView() {
        ShowOffer(true);
        slotLoader->DrawLoader(controller()->slots());
        const auto targets = controller()->GetTargetResources();
        targetResourcesLoader->DrawTargetResources(targets, nullptr);
        // Fired by hand so that the bar and other listeners start from the present total, even
        // though no unit has moved.
        controller()->ChangeTotalValueSignal.Invoke();
        // Taken out of the model, so a later redraw doesn't scroll back to this target after the
        // player has gone elsewhere.
        const Ref<GameResource> asked = std::exchange(As<ArtifactExchangeWindowModel>(model)->targetResource, nullptr);
        const auto found = std::ranges::find(targets, asked.get(), [](auto& one) { return one->resource.get(); });
        if (found != targets.end()) targetResourcesLoader->ShowConcreteItem(*found);
    }

    void DrawBusyView() {
        TargetResourceModel* running = objectModel->GetActiveTargetResource();
        targetResourcesLoader->DrawTargetResources(controller()->GetTargetResources(), running);
        DrawIngredients(running);
        // The lists above are redrawn in any case. The shrinking is skipped if the offer is hidden
        // already, or if an earlier record has started it.
        if (!progress->visible() || _animationTween) return;
        _animationTween = New<Sequence>()
                              ->Append(Animate::Scale(slotLoader->node, 0, 0.5f))
                              ->Join(Animate::Scale(progress->node, 0, 0.5f));
        // After both parts have shrunk together for half a second, they are hidden, set back to
        // scale 1 and replaced by the text.
        _animationTween->OnComplete([this] { ShowOffer(false); });
    }

    Ref<ArtifactExchangeModel> objectModel;
    Ref<Tween> _animationTween;
    VIEW(ArtifactExchangeWindow)
};
PARTS(ArtifactExchangeWindow, UpgradableObjectWindow, targetResourcesLoader, ingredientsView, slotLoader, progress,
      _exchangeProgressTextField, flightLayer)
WINDOW(ArtifactExchangeWindow, "artifact_exchange", "ObjectWindow/UpgradableObjectWindow/ArtifactExchangeWindow")
static const WindowType ofEvents{"event_artifact_exchange",
                                 "Prefabs/Windows/ObjectWindow/UpgradableObjectWindow/ArtifactExchangeWindow"};
}  // namespace
