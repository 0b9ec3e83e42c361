/*
 * Shows a notice about a character with a picture from the library. The picture is looked up by
 * the file id in the window's data on each drawing and cleared when the window leaves the stage.
 */
#include "data/library/Library.h"
#include "engine/scene/Parts.h"
#include "ui/windows/SharedWindows.h"

namespace {
// Somebody has come, has gone, or can't work for a while.
class CharacterStatusInfoWindow : public SimpleInfoWindow {
protected:
    void DrawContent() override {
        SimpleInfoWindow::DrawContent();
        const std::string url = Library::Instance().GetFileUrl(infoModel->data()->imageFileId());
        // An empty address hides the picture, so the notice can do without one.
        imageLoader->SetVisible(!url.empty());
        imageLoader->LoadImage(url).Forget();
    }

    void AfterRemovedFromStage() override {
        SimpleInfoWindow::AfterRemovedFromStage();
        imageLoader->ClearImage();
    }

private:
    Ref<ImageLoader> imageLoader;
    VIEW(CharacterStatusInfoWindow)
};
PARTS(CharacterStatusInfoWindow, SimpleInfoWindow, imageLoader)
WINDOW(CharacterStatusInfoWindow, "character_status_info", "CharacterStatusInfoWindow")
}  // namespace
