/*
 * Keeps the state of the lower right corner and sends its taps on. Taps enter by the Handle
 * methods and leave as signals; the storage's goes through storageProgressModel. Episodes, the
 * build count and the visiting flag are stored for the view to read when their signals come.
 */
#pragma once
#include <functional>
#include <string>
#include <vector>
#include "engine/core/Signal.h"
#include "features/hud/HudButtonModel.h"
#include "features/hud/panels/StorageProgressModel.h"

class BaseTimer;
class UIResourcePoint;

// An episode that runs: the way to its location. The episodes handler makes them.
struct HudEpisodeButton {
    // The view names the button's node after it: "episode 7" for 7.
    int instanceId = 0;
    std::string iconUrl;
    int progress = 0;  // in percent
    Ref<BaseTimer> timer;
    std::function<void()> go;
};

class RightBottomPanelModel : public Object {
public:
    static constexpr auto ButtonBuildMenu = "build_menu", ButtonSocialBuildMenu = "social_build_menu",
                          ButtonStorage = "storage", ButtonHome = "home";

    explicit RightBottomPanelModel(UIResourcePoint* animationPoints);
    // An arrow points at a button; its next tap runs the callback instead of its own work.
    void HighlightButton(const std::string& buttonName, const std::function<void()>& afterHighlight = {}) {
        // Without a callback the view only shows the arrow, and the button's tap keeps its own
        // work.
        highlightButtonSignal.Invoke(buttonName, afterHighlight);
    }
    void HandleBuildMenuClick() { showBuildMenuSignal.Invoke(); }
    void HandleSocialBuildMenuClick() { showSocialBuildMenuSignal.Invoke(); }
    void HandleHomeButtonClick() { backToHomeSignal.Invoke(); }
    void HandleStorageMenuClick() { storageProgressModel->HandleShowStorage(); }
    void HandleEventClick() { showEventWindowSignal.Invoke(); }
    void ShowVisitViews(bool value);
    void UpdateBuildButtonNotifications(int notificationsCount);
    // Replaces the whole list, so pass the episodes that go on running too.
    void SetEpisodes(std::vector<HudEpisodeButton> value);

    Signal<const std::string&, const std::function<void()>&> highlightButtonSignal;
    Signal<> showBuildMenuSignal, showSocialBuildMenuSignal, backToHomeSignal, visitViewVisibleSignal,
        OnUpdateBuildButtonNotifications, showStoreButtonSignal, showEventWindowSignal, episodesChangedSignal;
    const Ref<UIResourcePoint> animationPoints;
    const Ref<StorageProgressModel> storageProgressModel = New<StorageProgressModel>();
    const Ref<HudButtonModel> eventButton = New<HudButtonModel>();
    std::vector<HudEpisodeButton> episodes;
    // The view shows only whether it is above zero, not the number.
    int BuildButtonNotifications = 0;
    bool VisitViewsVisible = false;  // at a neighbour's
};
