#include "app/Translator.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "ui/ButtonKinds.h"
#include "world/objects/UnlockObjects.h"
#include "world/windows/BuildWindow.h"

namespace {
// It shows the last stage of what then goes, and tells its story again.
class PlaceLockerWindow : public BuildWindow {
public:
    void Init() override {
        BuildWindow::Init();
        reviewDialogButton->SetLabelText(Translate("ui_button_review_dialog"));
        reviewDialogButton->OnButtonClickSignal.Add(this, &PlaceLockerWindow::OnReviewDialogButtonClick);
    }
    void AfterAddedToStage() override {
        BuildWindow::AfterAddedToStage();
        if (locker()) locker()->ShowViewDialog();
    }
    Ref<ButtonSimpleWithLabel> reviewDialogButton;

protected:
    bool IsEnableToDraw() const override { return !objectRemoved && BuildWindow::IsEnableToDraw(); }
    void DrawContent() override {
        objectRemoved = false;
        reviewDialogButton->SetVisible(locker() && locker()->dialogData());
        BuildWindow::DrawContent();
    }
    void OnObjectRemove() override {  // it shows its last step before it closes
        objectRemoved = true;
        RemoveLifeTimeView();
        MoveProgress(GetProgressIndex() + 1);
    }

private:
    PlaceLockerModel* locker() const { return As<PlaceLockerModel>(target); }
    void OnReviewDialogButtonClick() { locker()->ReviewDialogs(); }
    bool objectRemoved = false;
    VIEW(PlaceLockerWindow)
};
PARTS(PlaceLockerWindow, BuildWindow, reviewDialogButton)
TEMPLATE(PlaceLockerWindow, "Prefabs/Windows/ObjectWindow/UpgradeWindow/PlaceLockerWindow")
}
