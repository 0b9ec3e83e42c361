/*
 * Shows an object's picture only when it is ready: SetObjectImage hides the icon and starts
 * loading, and the signal connected in OnCreate makes it visible again.
 */
#include "world/windows/ObjectPreview.h"
#include "engine/scene/Parts.h"
#include "world/characters/CharacterModel.h"

PARTS(ObjectPreview, ContextImagePreview, objectIcon, description)
PARTS(ShowHomeButton, UseButtonExtraSmall)
PARTS(ShowWorkObjectButton, ShowHomeButton)

void ObjectPreview::OnCreate() {
    ContextImagePreview::OnCreate();
    objectIcon->onLoadComplete.Add(this, &ObjectPreview::OnObjectImage);
}

void ObjectPreview::SetObjectImage(const std::string& url) {
    objectIcon->ClearImage();
    objectIcon->SetVisible(false);
    objectIcon->LoadImage(url).Forget();
}

void ObjectPreview::Clear() {
    ContextImagePreview::Clear();
    objectIcon->ClearImage();
    SetDescriptionText("");
}

void ShowHomeButton::SetModel(CharacterModel* value) {
    // Stored before Init, so that Init already finds the new character.
    character = value;
    Init();
}
