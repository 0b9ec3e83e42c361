/*
 * Keeps a build window open for a last step when its object is removed. The remove signal sets
 * objectRemoved, hides the lifetime view and moves the progress on by one; from then on
 * IsEnableToDraw refuses.
 */
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "world/windows/BuildWindow.h"

namespace {
// It shows the last stage of what then goes.
class PlaceLockerWindow : public BuildWindow {
protected:
    bool IsEnableToDraw() const override { return !objectRemoved && BuildWindow::IsEnableToDraw(); }
    void DrawContent() override {
        // Cleared before the base draws, or its check would still be refused.
        objectRemoved = false;
        BuildWindow::DrawContent();
    }
    void InitTargetListeners() override {
        BuildWindow::InitTargetListeners();
        model->about.Forget();  // it shows its last step before it closes
        Hear(target->removeEntitySignal, &PlaceLockerWindow::OnObjectRemove);
    }

private:
    void OnObjectRemove() {
        objectRemoved = true;
        RemoveLifeTimeView();
        MoveProgress(GetProgressIndex() + 1);
    }
    bool objectRemoved = false;
    VIEW(PlaceLockerWindow)
};
PARTS(PlaceLockerWindow, BuildWindow)
WINDOW(PlaceLockerWindow, "place_locker", "ObjectWindow/UpgradeWindow/PlaceLockerWindow")
}  // namespace
