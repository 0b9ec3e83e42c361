/*
 * Shows the small preloader frame and turns it a little on each frame.
 */
#include "ui/controls/PreloaderSmall.h"
#include "data/assets/UIAssets.h"
#include "engine/core/Time.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"

PARTS(PreloaderSmall, UIComponent, OPTIONAL, image)

void PreloaderSmall::OnCreate() {
    UIComponent::OnCreate();
    if (!image) {
        image = SceneObject::Make("image", node)->Add<Picture>();
        image->node->Fill();
        image->keepAspect = true;
        image->hitTarget = false;
    }
    image->SetSprite(UIAssets::GetFrame("preloader_small"));
}
void PreloaderSmall::OnFrame() {
    // 270 degrees a second is a full turn in 1.33 seconds; the remainder keeps the angle from
    // growing without end.
    image->node->SetRotation(std::fmod(image->node->rotation() - 270 * Time::frameTime, 360.f));
}
