/*
 * Lists possible rewards under a translated title and hides the whole view when the list is empty.
 */
#include "ui/controls/UseRandomView.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "ui/controls/TextField.h"

PARTS(UseRandomView, UIComponent, titleText, itemLoader)

void UseRandomView::OnCreate() {
    UIComponent::OnCreate();
    titleText->SetText(Translate("ui_chance_to_get") + ":");
    itemLoader->Init("user-random-reward-small");
}

void UseRandomView::Init(const AbstractItemLoader::Data& items) {
    SetVisible(!items.empty());
    // The loader keeps its earlier items here, out of sight because the view is hidden.
    if (items.empty()) return;
    itemLoader->SetData(items);
    itemLoader->DrawLoader();
}
