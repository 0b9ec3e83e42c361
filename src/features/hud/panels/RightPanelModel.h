/*
 * Defines the models that the right panel and its drop-down draw from. RightPanelModel creates the
 * drop-down's model and the two offer button models itself and keeps them for life, so views may
 * subscribe once. Changes and requests leave through signals, while flags and lists stay here to
 * be read back. The PanelModelController is held by plain pointer and has to outlive these models.
 */
#pragma once
#include <vector>
#include "engine/core/Signal.h"
#include "features/hud/HudButtonModel.h"

class PanelModelController;
class TemporaryPanelItemModel;

// The open state is kept apart from the view, which reads it to decide what a tap on the toggle
// does.
class BaseDropdownPanelModel : public Object {
public:
    bool isOpen = false;
    bool isExpandByNotifications = false;  // not by the player
};

// News, settings, and the switch that hides what stands in the way.
class FastAccessDropDownModel : public BaseDropdownPanelModel {
public:
    explicit FastAccessDropDownModel(PanelModelController* panelModel) : PanelModel(panelModel) {}
    bool hiddenStateEnabled() const;
    // The hidden state counts as a notification too: with no news and no settings notice, this is
    // still true while that state is on. It is computed afresh on a call, not stored.
    bool hasNotifications() const { return newsHasNotification || settingsHasNotification || hiddenStateEnabled(); }
    void UpdateNewsNotification(bool hasNotification);
    void OnChangeSupportNotificationStatus(bool status);
    void ShowHiddenButtonHelper() { showHiddenButtonHelperSignal.Invoke(); }
    void ShowSettings() { OpenSettingsWindowSignal.Invoke(); }
    void ShowNews() { OpenNewsWindowSignal.Invoke(); }

    Signal<> OpenSettingsWindowSignal, OpenNewsWindowSignal, updateNotificationsSignal, showHiddenButtonHelperSignal;
    bool newsHasNotification = false, settingsHasNotification = false;
    PanelModelController* const PanelModel;
};

// Offers, and shortcuts to what runs for a while.
class RightPanelModel : public Object {
public:
    using Shortcuts = std::vector<Ref<TemporaryPanelItemModel>>;
    explicit RightPanelModel(PanelModelController* panelModel);

    // Returns a reference to the member, so its contents change with the next SetLocalRatings;
    // copy it to keep the old list.
    const Shortcuts& localRatings() const { return _localRatings; }
    // Taken by value and then moved, so a caller that gives up its vector pays for no copy.
    void SetLocalRatings(Shortcuts value);
    void DelegateOpenSpecialOfferWindow();
    void DelegateOpenQuestChainOfferWindow();
    void OnVisit() { onVisitSignal.Invoke(); }
    void OnBackToHome() { onGoHomeSignal.Invoke(); }
    // The support status ends up as settingsHasNotification in the drop-down's model.
    void OnChangeSupportNotificationStatus(bool status) {
        FastAccessModelDropDown->OnChangeSupportNotificationStatus(status);
    }

    Signal<> onGoHomeSignal, onVisitSignal, localRatingsChangedSignal;
    // Unlike localRatingsChangedSignal, this one hands the list to its listeners.
    Signal<const Shortcuts&> updateEventMilestonesViewSignal;
    const Ref<HudButtonModel> specialOffersButton = New<HudButtonModel>(),
                              questChainOfferButton = New<HudButtonModel>();
    const Ref<FastAccessDropDownModel> FastAccessModelDropDown;
    // Not owned, and used without a null check by the two Delegate methods.
    PanelModelController* const panelModel;

private:
    Shortcuts _localRatings;
};
