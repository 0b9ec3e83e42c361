/*
 * Stretches a star picture and a level number over the same area, unless the number already has a
 * place.
 */
#include "ui/controls/UserLevelView.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"

PARTS(UserLevelView, UIComponent, levelIcon, levelTB)

void UserLevelView::OnCreate() {
    UIComponent::OnCreate();
    if (IsPlaced(levelTB->node)) return;
    levelIcon->node->Fill();
    levelIcon->SetImage(EmojiSprite("⭐"));
    levelTB->node->Fill();
    SetLook(levelTB, "number");
}
