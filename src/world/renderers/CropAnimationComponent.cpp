/*
 * Straightens a crop and raises it to full height with a one-second tween. The tween writes the
 * skew and the scale, and OnFrame calls UpdateParams while the update flag is set.
 */
#include "world/renderers/CropAnimationComponent.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Tween.h"
#include "foundation/MathUtils.h"

PARTS(CropAnimationComponent, SpriteSkew)

void CropAnimationComponent::OnFrame() {
    if (update) UpdateParams();
}

void CropAnimationComponent::Animate(SceneObject* graphic) {
    auto* view = node->Get<SpriteView>();
    if (!view->sprite()) return;
    if (tween) tween->Kill();
    offset = {0, view->sprite()->bounds().y};  // its foot stays where it is
    // Between -0.3 and 0.3, so crops lean to either side.
    startSkew = static_cast<float>(MathUtils::Random.NextDouble() * 2 - 1) * 0.3f;
    startScale = {graphic->scale().x, 0.8f};
    StartUpdate();
    tween = Tween::Run(1, {},
                       [=, this](float share) {
                           // The elastic ease swings past 1; without the clamp the crop would lean
                           // over the other way.
                           const float way = std::clamp(share, 0.f, 1.f);
                           skewX = startSkew * (1 - way);
                           graphic->SetScale({startScale.x, startScale.y + way * (1 - startScale.y)});
                       })
                ->SetEase(Ease::OutElastic)
                ->SetTarget(graphic)
                ->OnComplete([this] {
                    // Once more for the final skew, before the updates end.
                    UpdateParams();
                    StopUpdate();
                });
}
