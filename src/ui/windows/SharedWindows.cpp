/*
 * Gives the common question and information windows their behaviour. Init or OnCreate wires the
 * buttons once, and DrawContent then fills in what the current model holds. The question window
 * keeps a flag that says whether an answer is still due, so that a press or the removal from the
 * stage settles it once. The information windows take message and picture from the model, through
 * virtual getters or directly, and can fall back on the window's config for the picture.
 */
#include "ui/windows/SharedWindows.h"
#include "app/base/Translator.h"
#include "data/WindowConfigs.h"
#include "data/library/Library.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "ui/images/DecorationOrnamentView.h"
#include "ui/windows/WindowShape.h"

PARTS(ConfirmWindow, BaseWindow, description, MINOR, cancelButton, confirmButton)
WINDOW(ConfirmWindow, "confirm", "ConfirmWindow/ConfirmWindow")

void ConfirmWindow::Init() {
    BaseWindow::Init();
    confirmButton->OnButtonClickSignal.Add(this, &ConfirmWindow::OnConfirmButtonClick);
    // The cancel button is a minor part that a prefab may lack; closing the window then still
    // counts as cancelling.
    if (cancelButton) cancelButton->OnButtonClickSignal.Add(this, &ConfirmWindow::OnCancelButtonClick);
}

void ConfirmWindow::DrawContent() {
    UpdateButtonsLabels();
    description->SetText(baseModel->descriptionText());
    // Each drawing opens the question anew: from here on, removal without an answer cancels. A
    // window that leaves the stage before it was drawn runs neither action, as the flag starts out
    // false.
    executeCancelAction = true;
    confirmButton->SetInteractable(true);
}

void ConfirmWindow::UpdateButtonsLabels() {
    confirmButton->SetLabelText(baseModel->confirmButtonDescription());
    if (cancelButton) cancelButton->SetLabelText(baseModel->cancelButtonDescription());
}

void ConfirmWindow::AfterRemovedFromStage() {
    // Catches every way of closing that isn't one of the two buttons. After a button press the
    // flag is already down, so nothing runs twice.
    if (std::exchange(executeCancelAction, false)) baseModel->CancelAction();
}

void ConfirmWindow::OnConfirmButtonClick() {
    // Taking the flag down first does two things: a second press finds it false and returns, and
    // the removal that follows Close doesn't run the cancel action on top of the confirmation.
    if (!std::exchange(executeCancelAction, false)) return;
    confirmButton->SetInteractable(false);
    // Closes before confirming, so whatever the action opens or changes comes after the request to
    // close this window.
    Close();
    baseModel->ConfirmAction();
}

void ConfirmWindow::OnCancelButtonClick() {
    if (!std::exchange(executeCancelAction, false)) return;
    // Here the action runs before Close; the flag is already down, so the removal can't cancel a
    // second time.
    baseModel->CancelAction();
    Close();
}

// Info windows

PARTS(BaseInfoWindow, BaseWindow, backgroundImage, messageView, MINOR, refreshButton)

void BaseInfoWindow::OnCreate() {
    BaseWindow::OnCreate();
    // Without a button there is nothing to label or wire. The label and the handler are virtual,
    // so derived windows change them without wiring again.
    if (!refreshButton) return;
    refreshButton->SetLabelText(GetButtonLabel());
    refreshButton->OnButtonClickSignal.Add(this, &BaseInfoWindow::ButtonHandler);
}

void BaseInfoWindow::DrawContent() {
    messageView->SetText(GetMessage());
    if (!backgroundImage) return;
    const std::string url = GetImageUrl();
    // An empty address hides the picture, but it is still handed on.
    backgroundImage->SetVisible(!url.empty());
    backgroundImage->SetContextImage(url);
    SceneObject* picture = backgroundImage->contextImage->node;
    // The anchors span the middle two thirds of the height and the full width, and the zero size
    // delta adds nothing to that: a plate 600 high gives a picture 400 high.
    picture->SetAnchors({0, 1 / 6.f}, {1, 5 / 6.f});  // as high as its plate it would be blurred
    picture->SetSizeDelta({});
}

namespace {
class InfoWindow : public BaseInfoWindow {
protected:
    IInfoWindowData* infoData() const { return As<InfoWindowModel>(model)->data(); }
    std::string GetMessage() const override { return Translate(infoData()->messageAlias()); }
    std::string GetButtonLabel() const override { return Translate("ui_btn_ok"); }
    void ButtonHandler() override { Close(); }
    std::string GetImageUrl() const override {
        const int id = infoData()->imageFileId();
        auto* own = CastWindowConfig<InfoWindowConfig>();
        // A positive id from the data wins. With 0 or less the config's background is used, and
        // without a config the id is looked up as it is.
        return Library::Instance().GetFileUrl(id > 0 || !own ? id : own->backgroundFileId);
    }
    VIEW(InfoWindow)
};
PARTS(InfoWindow, BaseInfoWindow)
WINDOW(InfoWindow, "info", "Info/InfoWindow")

// A large picture, with or without words.
class InfoWindowV2 : public BaseWindow {
    void Init() override {
        BaseWindow::Init();
        if (auto* shape = frame->transformContent->Get<WindowShape>()) shape->DropTitle();
        // Puts one ornament right before the text and one right after it among its siblings. With
        // the text at index 2, the top one takes 2 and pushes the text to 3, so the bottom one
        // goes to 4.
        for (Picture* decor : {topDecor.get(), bottomDecor.get()}) {
            DecorationOrnamentView::Dress(decor);
            decor->node->SetParent(description->node->parent());
            // Moved to the end first, so that an ornament that stood before the text no longer
            // counts in the text's index when that is read below.
            decor->node->ToLast();
            decor->node->SetIndex(description->node->index() + (decor == topDecor ? 0 : 1));
        }
    }
    void DrawHeader() override {}
    void DrawContent() override {
        IInfoWindowData* data = As<InfoWindowModel>(model)->data();
        // An empty alias means a picture alone: text and ornaments are then switched off together.
        const bool worded = !data->messageAlias().empty();
        description->SetVisible(worded);
        if (worded) description->SetText(Translate(data->messageAlias()));
        topDecor->SetEnabled(worded);
        bottomDecor->SetEnabled(worded);
        auto* own = CastWindowConfig<InfoWindowConfig>();
        // Clears the old picture first, so it isn't seen while the new one loads.
        backgroundImage->ClearImage();
        backgroundImage
            ->LoadImage(Library::Instance().GetFileUrl(data->imageFileId() == 0 && own ? own->backgroundFileId
                                                                                       : data->imageFileId()))
            .Forget();
    }

    Ref<ImageLoader> backgroundImage;
    Ref<TextField> description;
    Ref<Picture> topDecor, bottomDecor;
    VIEW(InfoWindowV2)
};
PARTS(InfoWindowV2, BaseWindow, backgroundImage, description, topDecor, bottomDecor)
WINDOW(InfoWindowV2, "info_v2", "Info/InfoWindowV2")

class ComingSoonWindow : public BaseInfoWindow {
    // Can be null when the model is of another kind; the getters then answer with empty strings,
    // which also hides the picture.
    ComingSoonWindowModel* soon() const { return As<ComingSoonWindowModel>(model); }
    std::string GetMessage() const override { return soon() ? soon()->message : ""; }
    std::string GetImageUrl() const override { return soon() ? soon()->imageUrl : ""; }
    std::string GetButtonLabel() const override { return Translate("ui_btn_ok"); }
    void ButtonHandler() override { Close(); }
    VIEW(ComingSoonWindow)
};
PARTS(ComingSoonWindow, BaseInfoWindow)
WINDOW(ComingSoonWindow, "coming_soon", "ComingSoonWindow")
}  // namespace

PARTS(SimpleInfoWindow, BaseWindow, description, button, symbolsCountToDisableOrnaments, OPTIONAL, ornaments)
WINDOW(SimpleInfoWindow, "simple_info", "SimpleInfoWindow")

void SimpleInfoWindow::Init() {
    BaseWindow::Init();
    // A prefab may bring its own ornaments; otherwise they are made here and placed right after
    // the text.
    if (!ornaments) {
        ornaments = Templates::Make<DecorationOrnamentView>("ornaments", description->node->parent());
        ornaments->node->SetIndex(description->node->index() + 1);
    }
    button->SetLabelText(GetButtonText());
    button->OnButtonClickSignal.Add(this, &SimpleInfoWindow::OnButtonClick);
}
std::string SimpleInfoWindow::GetButtonText() const { return Translate("ui_btn_ok"); }

static int LetterCount(const std::string& text) {
    // Counts the bytes that begin a character and skips the continuation bytes, which look like
    // 10xxxxxx. An "é" is C3 A9: C3 counts, A9 doesn't, so it makes 1 and not 2.
    return static_cast<int>(std::ranges::count_if(text, [](char c) { return (c & 0xC0) != 0x80; }));  // of UTF-8
}

void SimpleInfoWindow::DrawContent() {
    description->SetText(Translate(infoModel->data()->messageAlias(), infoModel->data()->messageReplaceParams()));
    // Measures the text as translated and filled in, so it must be set first. With a limit of 120,
    // a text of 119 characters keeps the ornaments and one of 120 loses them.
    if (ornaments) ornaments->SetVisible(LetterCount(description->text()) < symbolsCountToDisableOrnaments);
}
