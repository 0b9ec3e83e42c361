/*
 * Holds a family of object windows, from staged building to the unlocking of entities and areas,
 * plus a reward window and one for changing location. BuildWindow owns the common course:
 * DrawContent sets the bar, OnObjectStateChange or a derived class moves it, and SetLevelComplete
 * redraws when it arrives. Derived windows mostly change the answers that this course asks for.
 * EntityUnlockWindow adds a second phase after construction, in which the unlocking is paid, and
 * AreaBuildWindow replaces the target by an area. Flags such as unlocked and objectRemoved make a
 * window undrawable, so that it closes after its last step.
 */
#include "app/IUserData.h"
#include "app/Translator.h"
#include "engine/Canvas.h"
#include "engine/Layout.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "ui/BaseRenderableItem.h"
#include "ui/ButtonKinds.h"
#include "ui/Effects.h"
#include "ui/ImageLoader.h"
#include "ui/ItemLoaders.h"
#include "ui/SegmentedProgress.h"
#include "ui/TextField.h"
#include "world/locations/UserAreaModel.h"
#include "world/locations/UserLocationModel.h"
#include "world/objects/UnlockObjects.h"
#include "world/windows/ObjectWindowModels.h"
#include "world/windows/UpgradeWindow.h"

namespace {
// The stages of a new object.
class BuildWindow : public UpgradeWindow {
public:
    void Init() override {
        UpgradeWindow::Init();
        // The other half of MoveProgress: the bar reports its arrival here.
        progress->OnComplete.Add(this, &BuildWindow::SetLevelComplete);
    }
    Ref<SegmentedProgress> progress;

protected:
    std::string GetConstructionTimeLeftDescription() const override { return Translate("ui_buildup_time_left_description"); }
    void AfterSkip() override {}
    // The getters below use unlockTarget() without a test and rely on this one.
    bool IsEnableToDraw() const override { return unlockTarget() && !unlockTarget()->isConstructed(); }
    int GetRequiredConstructionLevel() const override { return unlockTarget()->GetBuildupLevel(); }
    int GetRequiredWorkerCount() const override { return unlockTarget()->GetBuildupWorkerCount(); }
    Costs GetConstructionCosts() const override { return unlockTarget()->GetBuildupCosts(); }
    bool IsEnoughResourceToConstruction() const override { return target->isEnoughResourcesToBuild(); }
    bool IsLevelReachedToConstruction() const override { return unlockTarget()->IsLevelReachedToBuild(); }
    int GetConstructionTime() const override { return unlockTarget()->GetBuildupTime(); }
    std::string GetIconUrl() const override { return target->GetBuildupIconUrl(); }
    std::string GetBuildButtonLabel() const override {
        // The object's own alias wins; an empty one falls back to the common build label.
        const std::string alias = unlockTarget()->GetUpgradeButtonAlias();
        return Translate(alias.empty() ? "ui_button_build" : alias);
    }
    virtual int GetProgressSegmentCount() const { return unlockTarget()->GetBuildupCount(); }
    virtual int GetProgressIndex() const {
        // An index of -1 counts as all stages done: with 3 buildups it gives 3, a full bar.
        const int index = unlockTarget()->GetBuildupIndexInUpgrades();
        return index == -1 ? unlockTarget()->GetBuildupCount() : index;
    }
    void DrawContent() override {
        if (!IsEnableToDraw()) return Close();
        // Both fields are reset from the model on each drawing, which also ends a move of the bar.
        shownStage = GetProgressIndex();
        progressMoves = false;
        // A bar of one segment would say nothing, so it is hidden.
        progress->node->SetActive(GetProgressSegmentCount() > 1);
        progress->Initialize(shownStage, GetProgressSegmentCount());
        UpgradeWindow::DrawContent();
    }
    void AfterRemovedFromStage() override {
        progress->Clear();
        UpgradeWindow::AfterRemovedFromStage();
    }
    void OnObjectStateChange() override {
        // The order matters: work in progress redraws, a pending object closes the window, and
        // what remains is a finished stage, which moves the bar. A change during a move is left to
        // the redraw at its end.
        if (unlockTarget()->isUnderConstruction()) Redraw();
        else if (unlockTarget()->IsPendingNow()) Close();  // the player wakes it on the map
        else if (!progressMoves) MoveProgress(GetProgressIndex());
    }

    // The window is drawn anew, or closes, when the bar has arrived.
    void MoveProgress(int stage) {
        // With stage 1 shown, a call with 2 sends the bar off and waits for OnComplete. A call
        // with 1 has nothing to move, so the completion runs at once; otherwise the redraw would
        // not come.
        progressMoves = stage != shownStage;
        shownStage = stage;
        if (!progressMoves) return SetLevelComplete();
        progress->SetLevel(stage);
        // Both buttons are locked so that no further build or skip starts while the bar is on its
        // way.
        buildButton->SetInteractable(false);
        skipButton->SetInteractable(false);
    }

private:
    void SetLevelComplete() {
        Redraw();
        // Tested again because the redraw may have closed the window. Workers are offered for the
        // next stage if nothing is in process.
        if (unlockTarget() && !unlockTarget()->isProcessing()) TrySelectWorkers();
    }

    // The stage where the bar stands or is heading, counted from 0.
    int shownStage = 0;
    // True from the start of a move until the next DrawContent.
    bool progressMoves = false;
    VIEW(BuildWindow)
};
PARTS(BuildWindow, UpgradeWindow, progress)
TEMPLATE(BuildWindow, "Prefabs/Windows/ObjectWindow/UpgradeWindow/BuildWindow")

class PlaceLockerWindow : public BuildWindow {
public:
    void Init() override {
        BuildWindow::Init();
        reviewDialogButton->SetLabelText(Translate("ui_button_review_dialog"));
        reviewDialogButton->OnButtonClickSignal.Add(this, &PlaceLockerWindow::OnReviewDialogButtonClick);
    }
    void AfterAddedToStage() override {
        BuildWindow::AfterAddedToStage();
        // A target that is not a PlaceLockerModel gives null and shows no dialog.
        if (locker()) locker()->ShowViewDialog();
    }
    Ref<ButtonSimpleWithLabel> reviewDialogButton;

protected:
    // Once the object is removed the answer is no, whatever the base finds in the model.
    bool IsEnableToDraw() const override { return !objectRemoved && BuildWindow::IsEnableToDraw(); }
    void DrawContent() override {
        objectRemoved = false;
        reviewDialogButton->SetVisible(locker() && locker()->dialogData());
        BuildWindow::DrawContent();
    }
    void OnObjectRemove() override {  // it shows its last step before it closes
        // Set before MoveProgress, which may complete at once and redraw; that redraw has to see
        // the flag.
        objectRemoved = true;
        RemoveLifeTimeView();
        // One step past the model's index: at index 1 the bar runs to 2.
        MoveProgress(GetProgressIndex() + 1);
    }

private:
    PlaceLockerModel* locker() const { return As<PlaceLockerModel>(target); }
    // Needs a locker. DrawContent hides the button when there is none.
    void OnReviewDialogButtonClick() { locker()->ReviewDialogs(); }
    bool objectRemoved = false;
    VIEW(PlaceLockerWindow)
};
PARTS(PlaceLockerWindow, BuildWindow, reviewDialogButton)
TEMPLATE(PlaceLockerWindow, "Prefabs/Windows/ObjectWindow/UpgradeWindow/PlaceLockerWindow")

// An object that opens something: first it is built, then what it opens is paid.
class EntityUnlockWindow : public BuildWindow {
public:
    void Init() override {
        BuildWindow::Init();
        // This part is optional, and without it the window neither offers the dialogs nor opens
        // one by itself.
        if (!reviewDialogButton) return;
        reviewDialogButton->SetLabelText(Translate("ui_button_review_dialog"));
        reviewDialogButton->OnButtonClickSignal.Add(this, &EntityUnlockWindow::OnReviewDialogButtonClick);
    }
    void AfterAddedToStage() override {
        BuildWindow::AfterAddedToStage();
        if (reviewDialogButton && opener()) opener()->ShowViewDialog();
    }
    Ref<ButtonSimpleWithLabel> reviewDialogButton;

protected:
    EntityUnlockModel* opener() const { return As<EntityUnlockModel>(target); }
    // Tells the two phases apart: false while the object is being constructed, true when the
    // unlocking can be paid. Needs a target.
    bool built() const { return unlockTarget()->isConstructed(); }
    // Virtual so that a derived window can name another unlocker, as AreaBuildWindow does with its
    // area.
    virtual IUnlocker* unlocker() const { return opener(); }

    // Unlike the base, a constructed object is still drawn, because its unlocking is yet to be
    // paid.
    bool IsEnableToDraw() const override { return !unlocked && unlockTarget(); }
    int GetRequiredConstructionLevel() const override { return built() ? unlocker()->GetRequiredLevel() : BuildWindow::GetRequiredConstructionLevel(); }
    // Unlocking takes neither workers nor time, so this and GetConstructionTime give 0 in the
    // second phase.
    int GetRequiredWorkerCount() const override { return built() ? 0 : BuildWindow::GetRequiredWorkerCount(); }
    Costs GetConstructionCosts() const override { return built() ? unlocker()->GetUnlockCosts() : BuildWindow::GetConstructionCosts(); }
    bool IsEnoughResourceToConstruction() const override { return built() ? unlocker()->IsEnoughResourcesToUnlock() : BuildWindow::IsEnoughResourceToConstruction(); }
    bool IsLevelReachedToConstruction() const override { return built() ? unlocker()->IsLevelReachedToUnlock() : BuildWindow::IsLevelReachedToConstruction(); }
    int GetConstructionTime() const override { return built() ? 0 : BuildWindow::GetConstructionTime(); }
    std::string GetIconUrl() const override { return built() ? unlocker()->GetIconUrl() : BuildWindow::GetIconUrl(); }
    std::string GetDescription() const override { return built() ? unlocker()->GetDescription() : BuildWindow::GetDescription(); }
    std::string GetBuildButtonLabel() const override {
        const std::string own = unlockTarget()->GetUpgradeButtonAlias();
        // The target's own alias wins in both phases. Without one, the unlocker names the button
        // by phase.
        return Translate(!own.empty() ? own : built() ? unlocker()->GetUnlockButtonAlias() : unlocker()->GetBuildButtonAlias());
    }
    // The extra segment stands for the unlocking. With 3 buildups there are 4 segments: the
    // finished object stands at 3 and the unlocking moves the bar to 4. Without buildups there is
    // a single segment and the bar is hidden.
    int GetProgressSegmentCount() const override { return unlockTarget()->HasBuildups() ? unlockTarget()->GetBuildupCount() + 1 : 1; }
    int GetProgressIndex() const override { return unlockTarget()->HasBuildups() ? BuildWindow::GetProgressIndex() : 0; }
    void DrawContent() override {
        unlocked = false;
        if (reviewDialogButton) reviewDialogButton->SetVisible(opener() && opener()->dialogData());
        BuildWindow::DrawContent();
    }
    void OnObjectRemove() override {
        RemoveLifeTimeView();
        // After an unlock the object may go while the bar still moves, so the closing is left to
        // SetLevelComplete.
        if (!unlocked) Close();  // else when the bar has arrived
    }
    void BuildButtonClickHandler() override {
        // First phase: missing resources lead to the purchase window, otherwise the workers are
        // checked before the upgrade starts. The argument tells whether the stage needs workers.
        if (!built()) {
            if (!IsEnoughResourceToConstruction()) OpenPurchaseWindow(GetConstructionCosts());
            else if (CheckWorkers()) UpgradeObject(GetRequiredWorkerCount() > 0);
            return;
        }
        if (IsEnoughResourceToConstruction()) Unlock();
        else OpenPurchaseWindow(unlocker()->GetUnlockCosts());
    }

private:
    void OnReviewDialogButtonClick() { opener()->ReviewDialogs(); }
    void Unlock() {
        if (!unlocker()->isEnabledToUnlock()) return;
        // The block and the waiting button are set before the model is called, so they already
        // hold for whatever that call sets off.
        refreshBlocked = true;
        buildButton->SetStateWait();
        opener()->Unlock();
        unlocked = true;  // the next redraw closes it
        // With 3 buildups the built object stands at 3, so the bar runs to 4, its last segment.
        MoveProgress(GetProgressIndex() + 1);
    }
    bool unlocked = false;
    VIEW(EntityUnlockWindow)
};
PARTS(EntityUnlockWindow, BuildWindow, OPTIONAL, reviewDialogButton)
TEMPLATE(EntityUnlockWindow, "Prefabs/Windows/ObjectWindow/UpgradeWindow/EntityUnlockWindow")

// What the player can have as soon as an area is open.
class AreaUnlockNewItem : public BaseRenderableItem {
public:
    void OnCreate() override {
        BecomeChip();
        BaseRenderableItem::OnCreate();
    }
    void DrawItem() override {}  // its entity has drawn it
    VIEW(AreaUnlockNewItem)
};
PARTS(AreaUnlockNewItem, BaseRenderableItem)
TEMPLATE(AreaUnlockNewItem, "Prefabs/Items/AreaUnlockNewItem")

class AreaUnlockNewItemLoader : public SimpleItemLoader {
public:
    void OnCreate() override {
        SimpleItemLoader::OnCreate();
        ribbonTB->SetText(Translate("ui_area_new_items"));
    }
    void DrawLoader() override {
        SimpleItemLoader::DrawLoader();
        // Without new items the whole loader is hidden, its ribbon included.
        SetVisible(!data().empty());
    }

private:
    Ref<TextField> ribbonTB;
    VIEW(AreaUnlockNewItemLoader)
};
PARTS(AreaUnlockNewItemLoader, SimpleItemLoader, ribbonTB)

class AreaUnlockWindow : public EntityUnlockWindow {
public:
    void Init() override {
        EntityUnlockWindow::Init();
        newItemLoader->Init("area-unlock-new-item");
    }
    Ref<AreaUnlockNewItemLoader> newItemLoader;

protected:
    // Virtual because AreaBuildWindow takes the entities from its area; here the target has to be
    // an EntityUnlockModel.
    virtual std::vector<IRenderableItem*> GetUnlockEntities() const { return opener()->GetUnlockEntities(); }
    void DrawContent() override {
        EntityUnlockWindow::DrawContent();
        const auto entities = GetUnlockEntities();
        // The list takes references, so the plain pointers are converted into a new vector.
        newItemLoader->SetData(std::vector<Ref<IRenderableItem>>(entities.begin(), entities.end()));
        newItemLoader->DrawLoader();
    }
    VIEW(AreaUnlockWindow)
};
PARTS(AreaUnlockWindow, EntityUnlockWindow, newItemLoader)
TEMPLATE(AreaUnlockWindow, "Prefabs/Windows/ObjectWindow/UpgradeWindow/AreaUnlockWindow")

// An area, built stage by stage until it is open.
class AreaBuildWindow : public AreaUnlockWindow {
protected:
    void AfterModelSet() override {
        // Set before InitParameters, since the overrides below read the area.
        area = As<AreaBuildWindowModel>(model)->GetAreaModel();
        area->changeStateSignal.Add(this, &AreaBuildWindow::OnObjectStateChange);
        InitParameters();
    }
    void AfterRemovedFromStage() override {
        AreaUnlockWindow::AfterRemovedFromStage();
        // The exchange clears the field and keeps the old area long enough to disconnect from it.
        // A second call finds null and does nothing. It runs after the base, whose cleanup can
        // still ask for the area.
        if (auto before = std::exchange(area, nullptr)) before->changeStateSignal.Remove(this, &AreaBuildWindow::OnObjectStateChange);
    }
    void DrawLifetimeView() override { RemoveLifeTimeView(); }
    IUpgradable* unlockTarget() const override { return area; }
    IUnlocker* unlocker() const override { return area; }
    // Null before a model is set and after the window has left the stage, so nothing is drawn
    // then. A constructed area ends the window, so there is no second phase as in
    // EntityUnlockWindow.
    bool IsEnableToDraw() const override { return area && !area->isConstructed(); }
    // Level, resources and label come from the area's unlock values even while it is being built,
    // without asking built().
    int GetRequiredConstructionLevel() const override { return area->GetRequiredLevel(); }
    int GetRequiredWorkerCount() const override { return area->GetBuildupWorkerCount(); }
    bool IsEnoughResourceToConstruction() const override { return area->IsEnoughResourcesToUnlock(); }
    bool IsLevelReachedToConstruction() const override { return area->IsLevelReachedToUnlock(); }
    std::string GetIconUrl() const override { return area->GetIconUrl(); }
    std::string GetDescription() const override { return area->GetDescription(); }
    std::string GetBuildButtonLabel() const override { return Translate(area->GetUnlockButtonAlias()); }
    std::optional<Point> GetWorkerStartPoint() const override { return area->GetRandomBottomInnerBorderPoint(); }
    // No extra segment for an unlocking: the area is open when its last stage is done.
    int GetProgressSegmentCount() const override { return area->GetBuildupCount(); }
    std::vector<IRenderableItem*> GetUnlockEntities() const override { return area->GetUnlockEntities(); }

private:
    Ref<UserAreaModel> area;
    VIEW(AreaBuildWindow)
};
PARTS(AreaBuildWindow, AreaUnlockWindow)
TEMPLATE(AreaBuildWindow, "Prefabs/Windows/ObjectWindow/UpgradeWindow/AreaBuildWindow")

// Something new is open.
class EntityUnlockRewardWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        okButton->SetLabelText(Translate("ui_pet_level_up_great"));
        okButton->OnButtonClickSignal.Add(this, &EntityUnlockRewardWindow::OnOkButtonClick);
    }
    void AfterRemovedFromStage() override {
        // The shine is stopped before the base finishes the removal; DrawContent starts it again.
        shine->Hide();
        BaseWindow::AfterRemovedFromStage();
    }
    Ref<RewardShineEffectView> shine;
    Ref<ImageLoader> icon;
    Ref<TextField> descriptionTextField;
    Ref<ButtonSimpleWithLabel> okButton;

protected:
    void DrawContent() override {
        // The cast is unchecked, so this window has to be opened with an
        // EntityUnlockRewardWindowModel.
        auto& data = static_cast<EntityUnlockRewardWindowModel&>(*model).data;
        descriptionTextField->SetText(data.descriptionText);
        // The loading is not waited for, so the former icon is cleared first and does not stand
        // beside the new text.
        icon->ClearImage();
        icon->LoadImage(data.iconUrl).Forget();
        shine->Show();
    }

private:
    void OnOkButtonClick() { Close(); }
    VIEW(EntityUnlockRewardWindow)
};
PARTS(EntityUnlockRewardWindow, BaseWindow, shine, icon, descriptionTextField, okButton)
TEMPLATE(EntityUnlockRewardWindow, "Prefabs/Windows/EntityUnlockRewardWindow")

class ChangeLocationWindow : public ObjectWindow {
public:
    void Init() override {
        ObjectWindow::Init();
        actionButton->SetLabelText(Translate("ui_button_go"));
        actionButton->OnButtonClickSignal.Add(this, &ChangeLocationWindow::OnActionButtonClick);
    }
    Ref<ImageLoader> backgroundImage;
    Ref<TextField> messageView;
    Ref<ButtonSimpleWithLabel> actionButton;

protected:
    void DrawContent() override {
        // Draws from the model alone and does not call the base's DrawContent.
        messageView->SetText(change()->GetDescription());
        backgroundImage->LoadImage(change()->backgroundImageUrl()).Forget();
    }

private:
    // The result is used without a test, so the model has to be a ChangeLocationWindowModel.
    ChangeLocationWindowModel* change() const { return As<ChangeLocationWindowModel>(model); }
    void OnActionButtonClick() { change()->HandleChangeLocation(); }
    VIEW(ChangeLocationWindow)
};
PARTS(ChangeLocationWindow, ObjectWindow, backgroundImage, messageView, actionButton)
TEMPLATE(ChangeLocationWindow, "Prefabs/Windows/ObjectWindow/ChangeLocationWindow")
}
