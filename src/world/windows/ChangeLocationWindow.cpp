/*
 * Draws a window that describes a location and offers a button to go there. The window keeps no
 * data of its own: drawing reads the text and the picture from the model through change(), and a
 * click goes back to the same model, which hands it on to its location.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"
#include "world/windows/ObjectWindow.h"
#include "world/windows/ObjectWindowModels.h"

namespace {
// The way to the place that an object has opened.
class ChangeLocationWindow : public ObjectWindow {
public:
    void Init() override {
        ObjectWindow::Init();
        backgroundImage->Init();
        actionButton->SetLabelText(Translate("ui_button_go"));
        actionButton->OnButtonClickSignal.Add(this, &ChangeLocationWindow::OnActionButtonClick);
    }
    Ref<ContextImagePreview> backgroundImage;
    Ref<TextField> messageView;
    Ref<ButtonSimpleWithLabel> actionButton;

protected:
    void DrawContent() override {
        messageView->SetText(change()->GetDescription());
        backgroundImage->SetContextImage(change()->backgroundImageUrl());
    }

private:
    // Its callers use the result at once, so this window has to be opened with a
    // ChangeLocationWindowModel.
    ChangeLocationWindowModel* change() const { return As<ChangeLocationWindowModel>(model); }
    void OnActionButtonClick() { change()->HandleChangeLocation(); }
    VIEW(ChangeLocationWindow)
};
PARTS(ChangeLocationWindow, ObjectWindow, backgroundImage, messageView, actionButton)
WINDOW(ChangeLocationWindow, "change_location", "ObjectWindow/ChangeLocationWindow")
}  // namespace
