/*
 * Lets the player pick a profile picture from a list, see it enlarged, and then save it, buy it or
 * go and earn it. A click on a cell travels through the loader's signal to OnSelectIcon, which
 * hands the picture to the preview, marks it in the list and redraws the buttons. The preview's
 * model is the one record of the choice. Changes come back as signals from the picture models and
 * the handler. The list has to be filled before a choice is made, because the default choice is
 * looked up in its data.
 */
#include "app/base/SoundManager.h"
#include "app/base/Timers.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostButtons.h"
#include "features/economy/resources/GameResource.h"
#include "features/social/profile/PlayerProfileHandler.h"
#include "foundation/Ticker.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/controls/SelectedItemView.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/UIEffect.h"
#include "ui/windows/BaseWindow.h"
#include "world/locations/UserLocationModel.h"

namespace {
class AvatarIconItem : public DrawableCellView<AvatarIconModel>, public IPointerClick {
public:
    using DrawableCellView::Init;
    // Binds the cell without drawing it; the caller has to call DrawItem afterwards. Clear comes
    // first, while the cell still holds the old model. A null value leaves the cell empty and
    // listening to nothing.
    void Init(AvatarIconModel* value) override {
        Clear();
        model = value;
        if (model) Hear(model->changeLockSignal, &AvatarIconItem::DrawItem);
    }

    void DrawItem() override {
        if (!model) return;
        DrawableCellView::DrawItem();
        DrawLockState();
        DrawSelected();
        tickIcon->SetActive(model->isActive);
        // Called directly so that the timer is right at once and not one frame late.
        OnFrame();
        DrawMarks();
    }
    // Shows the time left of a temporary picture. With no model, or one that needs no timer, host
    // stays null and the view is hidden.
    void OnFrame() override {
        const ILocationHost* host = model && model->isTimerViewRequired() ? model->temporaryModel() : nullptr;
        timerView->SetVisible(host);
        if (host && host->timer()) timerView->SetTimerText(host->timer()->GetTimeUSFormat());
    }
    void DrawSelected() {
        if (model->selected && ShowStroke()) stroke->DrawActiveView();
        else stroke->DrawInactiveView();
    }

    void OnPointerClick(PointerEvent&) override {
        if (!model || !ShowStroke()) return;
        SoundManager::PlayClickSound();
        // The marks are redrawn from the callback, because the new state may change only after
        // this call. The selection below doesn't wait for it.
        model->UpdateStateNew([this] { DrawMarks(); });
        SelectSignal.Invoke(model);
    }

    Signal<AvatarIconModel*> SelectSignal;
    Ref<NotificationCircle> notificationNew, notification1;
    Ref<SelectedItemView> stroke;
    Ref<SceneObject> tickIcon, paidIndicator;
    Ref<SimpleTimerView> timerView;

protected:
    std::string GetIconUrl() const override { return model->iconUrl(); }
    // Governs clicks as well as the frame: where this is false, OnPointerClick ignores the
    // pointer.
    virtual bool ShowStroke() const { return true; }
    virtual void DrawLockState() {
        // Holding the required resource counts as not locked, even before the picture is unlocked.
        // So a paid picture that is neither unlocked nor covered by a resource is grey with the
        // paid sign, while one whose resource is in hand keeps its colours.
        const bool locked = !model->isUnlocked() && !model->HasRequiredResource();
        paidIndicator->SetActive(locked && model->isPaid());
        icon->node->Need<UIEffect>()->SetGreyscale(locked);
    }

private:
    // At most one of the two marks is visible. A picture that could be unlocked with a resource in
    // hand shows notification1, even if it is new as well.
    void DrawMarks() {
        const bool owned = !model->isUnlocked() && model->HasRequiredResource();
        notification1->SetVisible(owned);
        notificationNew->SetVisible(!owned && model->IsNew());
    }
    VIEW(AvatarIconItem)
};
PARTS(AvatarIconItem, DrawableCellView, stroke, icon, tickIcon, notificationNew, notification1, paidIndicator,
      timerView)
TEMPLATE(AvatarIconItem, "Prefabs/Controls/Item/User/AvatarIconItem")

// The chosen one, large and in colour.
class AvatarIconPreview : public AvatarIconItem {
public:
    // The preview can be empty, so each part is switched off here by hand; the inherited DrawItem
    // returns at once on a null model and would leave the last picture's marks standing.
    void DrawItem() override {
        icon->SetVisible(model);
        if (!model) {
            tickIcon->SetActive(false);
            paidIndicator->SetActive(false);
            timerView->SetVisible(false);
            notificationNew->SetVisible(false);
            notification1->SetVisible(false);
            stroke->DrawInactiveView();
        }
        AvatarIconItem::DrawItem();
    }

protected:
    bool ShowStroke() const override { return false; }
    // The same test as in the list, but without the greyscale, so a locked picture keeps its
    // colours here.
    void DrawLockState() override {
        paidIndicator->SetActive(!model->isUnlocked() && !model->HasRequiredResource() && model->isPaid());
    }

private:
    VIEW(AvatarIconPreview)
};
PARTS(AvatarIconPreview, AvatarIconItem)

class AvatarIconLoader : public GridItemLoader {
public:
    // Takes the flag to look for as a pointer to member, for example &AvatarIconModel::isActive,
    // and returns the first model that has it set. Null if none has, or if the list is empty.
    AvatarIconModel* Find(bool AvatarIconModel::* mark) const {
        for (int i = 0; i < static_cast<int>(data().size()); ++i)
            if (auto* icon = model<AvatarIconModel>(i); icon->*mark) return icon;
        return nullptr;
    }
    void Select(AvatarIconModel* icon) {
        // The flag is written to all the models, not just to those on screen, because a cell that
        // is drawn later takes its frame from its model. Null clears the flag everywhere.
        for (int i = 0; i < static_cast<int>(data().size()); ++i)
            model<AvatarIconModel>(i)->selected = model<AvatarIconModel>(i) == icon;
        // Only the cells that exist now need a new frame, and DrawSelected spares them a full
        // redraw.
        for (auto& row : scroll->activeCells())
            for (auto& cell : As<RenderableRowItem>(row)->GetCellItems())
                static_cast<AvatarIconItem*>(cell.get())->DrawSelected();
    }
    Signal<AvatarIconModel*> SelectSignal;

protected:
    // Cells report to the loader, which passes the click on, so the window has a single signal to
    // listen to however many cells there are.
    void OnEnableCellHandler(DrawableCell* cell) override {
        static_cast<AvatarIconItem*>(cell)->SelectSignal.Add(this, &AvatarIconLoader::OnSelect);
    }

private:
    void OnSelect(AvatarIconModel* icon) { SelectSignal.Invoke(icon); }
    VIEW(AvatarIconLoader)
};
PARTS(AvatarIconLoader, GridItemLoader)

class UserAvatarsWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        costButton->Init();
        iconList->SelectSignal.Add(this, &UserAvatarsWindow::OnSelectIcon);
        saveButton->OnButtonClickSignal.Add(this, &UserAvatarsWindow::OnSaveButtonClick);
        costButton->OnButtonClickSignal.Add(this, &UserAvatarsWindow::OnBuyClick);
        helpButton->OnButtonClickSignal.Add(this, &UserAvatarsWindow::OnHelpClick);
    }
    void AfterRemovedFromStage() override {
        BaseWindow::AfterRemovedFromStage();
        // Lets go of the chosen model's signal, which would otherwise still call a window that is
        // off the stage.
        Watch(nullptr);
        // A redraw that is still waiting finds the flag down and does nothing.
        registerDrawIconsOnNextFrame = false;
    }
    void OnFrame() override {
        // A temporary picture can run out while it is being looked at; the choice then falls back
        // to the active one.
        if (chosen() && chosen()->isOver()) OnSelectIcon(nullptr);
    }

    Ref<AvatarIconLoader> iconList;
    Ref<AvatarIconPreview> selectedIconView;
    Ref<TextField> description;
    Ref<ButtonWithCosts> costButton;
    Ref<ButtonSimpleWithLabel> helpButton, saveButton;

protected:
    void DrawContent() override {
        avatarIconHandler = As<UserAvatarsWindowModel>(model)->AvatarIconHandler;
        Hear(avatarIconHandler->updateNewAvatarIconSignal, &UserAvatarsWindow::OnUpdateAvatarIcon);
        costButton->SetLabel(Translate("ui_button_buy_for"));
        saveButton->SetLabelText(Translate("ui_btn_save"));
        helpButton->SetLabelText(Translate("ui_button_show"));
        // The icons go in before the selection, since OnSelectIcon(nullptr) searches the filled
        // list for the active picture.
        DrawIcons();
        OnSelectIcon(nullptr);
    }

private:
    AvatarIconModel* chosen() const { return selectedIconView->model; }
    void DrawIcons() { iconList->Fill("default", avatarIconHandler->GetIcons()); }

    // Several changes in one frame draw it once.
    void OnUpdateAvatarIcon() {
        // The first signal finds false, raises the flag and sets the timeout; a second or third
        // one before the timeout runs finds true and leaves.
        if (std::exchange(registerDrawIconsOnNextFrame, true)) return;
        Ticker::SetTimeout(
            this,
            [this] {
                if (!std::exchange(registerDrawIconsOnNextFrame, false)) return;
                // The position is read before the refill and put back after it, so the player
                // keeps his place in the list.
                const float position = iconList->scroll->ScrollPosition();
                DrawIcons();
                iconList->scroll->SetScrollPosition(position);
            },
            0);
    }

    // Moves the lock listener from the old choice to the new one. The removal has to come before
    // Init, because chosen() reads the preview's model and would already give the new picture. An
    // unlocked picture gets no listener.
    void Watch(AvatarIconModel* icon) {
        if (chosen()) chosen()->changeLockSignal.Remove(this, &UserAvatarsWindow::RedrawActionButton);
        selectedIconView->Init(icon);
        if (icon && !icon->isUnlocked()) icon->changeLockSignal.Add(this, &UserAvatarsWindow::RedrawActionButton);
    }

    void OnSelectIcon(AvatarIconModel* icon) {
        // Null stands for the active picture. If there is none in the list either, the window
        // shows its empty state.
        if (!icon) icon = iconList->Find(&AvatarIconModel::isActive);
        // Before RedrawActionButton, which asks chosen() for the picture.
        Watch(icon);
        iconList->Select(icon);
        description->SetText(icon ? icon->GetDescription() : Translate("avatar_icon_empty_description"));
        RedrawActionButton();
        // A picture whose resource the player already holds is unlocked by the mere selection,
        // without a further button.
        if (icon && !icon->isUnlocked() && icon->HasRequiredResource()) avatarIconHandler->UnlockIcon(icon);
    }

    // Chooses the button for the state of the choice. The active picture or no picture gives none;
    // an unlocked one gives an enabled save button; one with its resource in hand gives a visible
    // but disabled save button until it is unlocked. A locked paid one gives the cost button, and
    // a locked unpaid one gives the help button, provided that its resource has a production
    // action.
    void RedrawActionButton() {
        AvatarIconModel* icon = chosen();
        const bool choosable = icon && !icon->isActive, unlocked = choosable && icon->isUnlocked(),
                   locked = choosable && !unlocked && !icon->HasRequiredResource() && !IsInUse(icon);
        const bool paid = locked && icon->isPaid();
        saveButton->SetVisible(choosable && !locked);
        saveButton->SetInteractable(unlocked);  // a token's answer comes first
        costButton->SetVisible(paid);
        helpButton->SetVisible(locked && !paid && icon->requiredResource() &&
                               icon->requiredResource()->GetProductionAction());
        if (paid) costButton->DrawCosts(icon->GetCosts());
        // Watch only binds the preview, so this is where it gets drawn.
        selectedIconView->DrawItem();
    }

    void OnSaveButtonClick() {
        if (AvatarIconModel* icon = chosen(); icon && !icon->isActive && icon->isUnlocked())
            avatarIconHandler->SetActiveIcon(icon->id(), [self = Weak(this)] {
                // The reply may come after Close or after the window has been destroyed, hence the
                // weak pointer and the stage check.
                if (self && self->isAddedToStage) self->RedrawActionButton();
            });
        // Closes in either case, without waiting for the reply.
        Close();
    }
    void OnBuyClick() {
        if (chosen() && chosen()->isPaid()) avatarIconHandler->UnlockIcon(chosen());
    }
    void OnHelpClick() {
        GameResource* resource = chosen() ? chosen()->requiredResource() : nullptr;
        // The action is asked for again at the click, as it may have gone since the button was
        // drawn.
        if (auto way = resource ? resource->GetProductionAction() : nullptr) way->Execute();
    }

    Ref<AvatarIconHandler> avatarIconHandler;
    // True from the first change signal until the delayed redraw has run or the window has left
    // the stage.
    bool registerDrawIconsOnNextFrame = false;
    VIEW(UserAvatarsWindow)
};
PARTS(UserAvatarsWindow, BaseWindow, iconList, selectedIconView, description, costButton, MINOR, helpButton, saveButton)
WINDOW(UserAvatarsWindow, "user_avatars", "PlayerProfile/UserAvatarsWindow")
}  // namespace
