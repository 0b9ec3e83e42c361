/*
 * Runs two windows: a carousel of objects with their wishes, and a short notice about an object's
 * new level. In the first, a snap of the carousel on another object moves the target, and the
 * drawing code reads that target through object(). UpdateContent chooses between the wish and the
 * cooldown state; opening, state changes and snaps all end in it. Timer ticks and notification
 * updates take shorter ways to the timer and the confirm button. When the window leaves the stage,
 * the model goes back to the object it was made for.
 */
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostItems.h"
#include "features/hud/hints/InterfaceHints.h"
#include "features/orders/wishes/ObjectWishLoader.h"
#include "features/orders/wishes/ObjectWishModel.h"
#include "features/orders/wishes/ObjectWishWindowModels.h"
#include "ui/controls/TimerViews.h"
#include "ui/controls/UseRandomView.h"
#include "world/windows/ObjectPreview.h"
#include "world/windows/ObjectWindow.h"

namespace {
// What an object wishes for, and what it gives for that. The main reward stays a secret in its box.
class ObjectWishView : public UIComponent {
public:
    void Init() override {
        UIComponent::Init();
        _lootBoxView->Init(ImageWithRewardHint::HintType::LootBoxHint);
        _lootBoxView->SetHintTitle(Translate("ui_chance_to_get"));
    }
    // The cost is filled in whatever the reward is. The reward half needs both a main reward and
    // some experience: with expReward() at 0 the container goes off, and the early return leaves
    // the box, the icon and the coins undrawn.
    void DrawView(const ObjectWishModel& object) {
        costLoader->Fill("cost-item", object.wishCost());
        rewardsContainer->SetActive(object.wishMainReward() && object.expReward() != 0);
        if (!rewardsContainer->activeSelf()) return;
        _lootBoxView->LoadImage(object.attributes().lootBoxIconUrl());
        _lootBoxView->SetHintRewards(object.GetRandoms());
        expIcon->LoadImage(object.attributes().wishXpIconUrl()).Forget();
        expRewardText->SetText("x" + std::to_string(object.expReward()));
        DrawCoins(object.coinReward());
    }

    Ref<SceneObject> rewardsContainer;
    Ref<SimpleItemLoader> costLoader, coin;
    Ref<TextField> expRewardText;
    Ref<ImageLoader> expIcon;
    Ref<ImageWithRewardHint> _lootBoxView;

private:
    // A null reward means no coins, and the slot is hidden. Otherwise the loader gets a list of
    // exactly one model, so item 0 is the one to take for EnableHelp.
    void DrawCoins(CostModel* reward) {
        coin->SetVisible(reward);
        if (!reward) return;
        coin->Fill("resource-reward-with-x", ObjectWishModel::CostModels{reward});
        As<ResourceItem>(coin->GetItem(0))->EnableHelp();
    }
    VIEW(ObjectWishView)
};
PARTS(ObjectWishView, UIComponent, rewardsContainer, costLoader, coin, expRewardText, expIcon, _lootBoxView)

class ObjectWishWindow : public ObjectWindow {
public:
    void Init() override {
        ObjectWindow::Init();
        _cooldownDescription->SetText(Translate("ui_object_wish_cooldown_description"));
        confirmWishButton->SetLabelText(Translate("ui_button_confirm"));
        confirmWishButton->OnButtonClickSignal.Add(this, &ObjectWishWindow::OnConfirmClick);
        cancelWishButton->OnButtonClickSignal.Add(this, &ObjectWishWindow::OnCancelClick);
        skipTimerButton->labelRepeatableText = Translate("ui_button_skip");
        skipTimerButton->OnButtonClickSignal.Add(this, &ObjectWishWindow::OnSkipClick);
        wishView->Init();
        _loader->Init();
        _loader->ScrollSnappedSignal.Add(this, &ObjectWishWindow::OnScrollSnapped);
        _loader->OnBeginDragSignal.Add(this, &ObjectWishWindow::HideBottomPanel);
    }
    void AfterAddedToStage() override {
        ObjectWindow::AfterAddedToStage();
        // A single object leaves nothing to turn to, so scrolling needs a count of at least 2.
        // HideBottomPanel goes by the same limit.
        _loader->EnableScroll(_loader->count() > 1);
        _loader->JumpToSelectedObjectWish(object());
    }

    Ref<ObjectWishLoader> _loader;
    Ref<ObjectTimerView> cooldownTimer;
    Ref<SceneObject> wishStateContainer, cooldownStateContainer;
    Ref<UIContainer> _bottomPanel;
    Ref<ButtonSimpleWithLabel> confirmWishButton;
    Ref<BaseButtonSimple> cancelWishButton;
    Ref<ButtonSimplePremium> skipTimerButton;
    Ref<TextField> _cooldownDescription;
    Ref<ObjectWishView> wishView;
    Ref<UseRandomView> _randomView;

protected:
    // Both signals belong to the object that is the target at this moment, so they have to be
    // heard anew after the target changes.
    void InitParameters() override {
        Hear(object()->GetTimer()->tickSignal, &ObjectWishWindow::UpdateTimer);
        Hear(object()->updateNotificationSignal, &ObjectWishWindow::DrawConfirmButton);
    }
    // OnScrollSnapped calls the base version of this method by name, because this override would
    // turn the model back to its default target in the middle of a switch.
    void AfterRemovedFromStage() override {
        ObjectWindow::AfterRemovedFromStage();
        if (windowModel()) windowModel()->ResetTarget();
    }
    void DrawContent() override {
        // The list goes in before the jump, so that the jump works on the current objects.
        _loader->SetData(windowModel()->GetObjectWishModels());
        _loader->JumpToSelectedObjectWish(object());
        UpdateContent();
    }
    void OnObjectStateChange() override { UpdateContent(); }

private:
    ObjectWishWindowModel* windowModel() const { return As<ObjectWishWindowModel>(model); }
    ObjectWishModel* object() const { return As<ObjectWishModel>(target); }

    void UpdateContent() {
        const auto randoms = object()->GetRandoms();
        _randomView->Init(AbstractItemLoader::Data(randoms.begin(), randoms.end()));
        // An object without a generated wish counts as resting even when its cooldown has ended.
        // The cooldown container is then shown, but UpdateTimer hides the timer and the skip
        // button, since it asks for the cooldown alone.
        const bool resting = object()->isOnCooldown() || !object()->isWishGenerated();
        wishStateContainer->SetActive(!resting);
        cooldownStateContainer->SetActive(resting);
        if (!resting) wishView->DrawView(*object());
        DrawConfirmButton();
        UpdateTimer();
        ShowBottomPanel();
    }
    // Green promises that it has all that was wished for; honey leads to what is missing.
    void DrawConfirmButton() {
        confirmWishButton->SetPlate(object()->isEnoughResourceToComplete() ? Plate::MainButton : Plate::PlainButton);
    }
    // Runs on each tick as well as from UpdateContent, so the skip price is read again along with
    // the time left. The first tick after the cooldown hides both controls.
    void UpdateTimer() {
        const bool counting = object()->isOnCooldown();
        cooldownTimer->SetVisible(counting);
        skipTimerButton->SetVisible(counting);
        if (!counting) return;
        cooldownTimer->DrawView(Translate("ui_time_left") + ":", object()->GetTimer()->GetTimeUSFormat(), true);
        skipTimerButton->SetPrice(object()->GetSkipPrice());
    }

    void OnScrollSnapped(ObjectWishModel* shown) {
        if (!target || shown->isOver()) return;
        // True only if the target really changed. The window then goes through the base's removal
        // and model steps by hand, as it stays on the stage while its object is replaced.
        if (windowModel()->TryChangeObjectModel(shown)) {
            ObjectWindow::AfterRemovedFromStage();
            AfterModelSet();
        }
        // Also needed when the carousel snaps back to the same object: the drag has faded out the
        // title and the panel, and UpdateContent brings them back through ShowBottomPanel.
        DrawHeader();
        DrawLifetimeView();
        UpdateContent();
    }

    // The title and the panel belong to one object: they are away while the carousel turns.
    Sequence* FadeTo(float alpha) {
        constexpr float seconds = 0.2f;
        // A fade still under way is stopped first, or two sequences would pull the same alpha in
        // different directions, as when a snap comes 0.1 s after the drag began. Callers add their
        // scale tweens to the returned sequence; _bottomPanelAnimation holds it, so use it at once
        // and don't keep the pointer.
        if (_bottomPanelAnimation) _bottomPanelAnimation->Kill();
        _bottomPanelAnimation = New<Sequence>();
        _bottomPanelAnimation->SetTarget(this);
        _bottomPanelAnimation->Insert(0, Animate::Fade(frame->textField.get(), alpha, seconds));
        _bottomPanelAnimation->Insert(0, Animate::Fade(_bottomPanel.get(), alpha, seconds)->SetEase(Ease::Linear));
        return _bottomPanelAnimation;
    }
    // The panel pops within the 0.2 s of the fade: it grows to 1.05 by 0.1 s, to 1.2 by 0.15 s,
    // and is back at 1 by 0.2 s.
    void ShowBottomPanel() {
        SceneObject* panel = _bottomPanel->node;
        FadeTo(1)
            ->Insert(0, Animate::Scale(panel, 1.05f, 0.1f))
            ->Insert(0.1f, Animate::Scale(panel, 1.2f, 0.05f))
            ->Insert(0.15f, Animate::Scale(panel, 1, 0.05f));
    }
    void HideBottomPanel() {
        if (_loader->count() > 1) FadeTo(0)->Insert(0, Animate::Scale(_bottomPanel->node, 0, 0.2f));
    }

    // The click is passed on whatever the colour of the plate; nothing here checks the resources,
    // so the object has to deal with a shortage.
    void OnConfirmClick() { object()->WishComplete(); }
    void OnCancelClick() { object()->WishCancel(); }
    void OnSkipClick() { object()->SkipCooldown(); }

    Ref<Sequence> _bottomPanelAnimation;
    VIEW(ObjectWishWindow)
};
PARTS(ObjectWishWindow, ObjectWindow, _loader, cooldownTimer, wishStateContainer, cooldownStateContainer, _bottomPanel,
      confirmWishButton, cancelWishButton, skipTimerButton, _cooldownDescription, wishView, _randomView)
WINDOW(ObjectWishWindow, "object_wish", "ObjectWindow/ObjectWish/ObjectWishWindow")

class ObjectWishLevelUpWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        okButton->SetLabelText(Translate("ui_pet_level_up_great"));
        okButton->OnButtonClickSignal.Add(this, &ObjectWishLevelUpWindow::OnOkClick);
    }

    Ref<ObjectPreview> entityPreview;
    Ref<TextField> descriptionTB;
    Ref<ButtonSimpleWithLabel> okButton;

protected:
    void DrawContent() override {
        // Neither the cast nor the object is checked, so this window must be opened with an
        // ObjectWishLevelUpWindowModel that holds an object.
        const ObjectWishModel& object = *As<ObjectWishLevelUpWindowModel>(model)->model;
        entityPreview->SetContextImage(object.GetLocationContextImageUrl());
        entityPreview->SetObjectImage(object.iconUrl());
        descriptionTB->SetText(object.levelUpDescription());
    }

private:
    void OnOkClick() { Close(); }
    VIEW(ObjectWishLevelUpWindow)
};
PARTS(ObjectWishLevelUpWindow, BaseWindow, entityPreview, descriptionTB, okButton)
WINDOW(ObjectWishLevelUpWindow, "object_wish_level_up", "ObjectWishLevelUpWindow")
}  // namespace
