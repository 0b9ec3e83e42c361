/*
 * Loads a picture out of an asset bundle, makes it a figure and plays states on it by squashing
 * and stretching its node. The holder asks the controller, which looks up the bundle's address in
 * the configuration and returns a figure that then starts in a looped "idle". While a load waits,
 * _wanted keeps what was asked for last, so a late result can be told apart. The end of a pass
 * travels from the tween through complete to the holder's own signal.
 */
#include "ui/images/SkeletalAnimation.h"
#include <stdexcept>
#include "app/base/LocalSetting.h"
#include "data/assets/LoadManager.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "engine/platform/BundleCache.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "foundation/Logger.h"

PARTS(SkeletonGraphic, Component, skeletonScale)
PARTS(LootBoxAnimationsController, Component)
PARTS(UISpineAnimationComponent, Component, enableCustomSkeletonScale, customSkeletonScale)

void SkeletonGraphic::SetAnimation(const std::string&, bool loop) {
    if (_tween) _tween->Kill();
    // A tween killed halfway may leave the node squashed, so a new state starts from the plain
    // scale.
    node->SetScale(skeletonScale);
    _tween = New<Sequence>();
    // The loop flag alone picks the movement: a breath of 1.2 seconds, or a jump of 0.15 + 0.2 +
    // 0.25 = 0.6 seconds.
    if (loop)
        _tween->Append(Animate::Scale(node, Vec2{1.04f, 0.97f} * skeletonScale, 0.6f))
            ->Append(Animate::Scale(node, skeletonScale, 0.6f));
    else
        _tween->Append(Animate::Scale(node, Vec2{1.2f, 0.8f} * skeletonScale, 0.15f))
            ->Append(Animate::Scale(node, Vec2{0.9f, 1.15f} * skeletonScale, 0.2f))
            ->Append(Animate::Scale(node, skeletonScale, 0.25f));
    // The call is part of the sequence, so a looped state raises complete after each breath and
    // not just once.
    _tween->Call([this] { complete.Invoke(); })->SetLoops(loop ? -1 : 1)->SetTarget(node);
}

Task<Ref<AssetBundle>> LootBoxAnimationsController::LoadBundle(std::string bundleName) {
    const auto& config = Library::Instance().config->lootBoxAnimationsConfig;
    if (!config) throw std::runtime_error("Animations configuration not found");
    auto* bundle = config->bundles_сonfigs.Find(bundleName);
    // An unknown bundle and a file without an address both end in the exception below, before
    // anything is fetched.
    const std::string url = bundle ? Library::Instance().GetFileUrl(bundle->android_bundle_file_id) : "";
    if (url.empty()) throw std::runtime_error("Animations asset url is not configured");
    co_return co_await LoadManager::Instance()->Get<AssetBundle>(LocalSetting::fileBaseUrl() + url);
}

Task<Ref<SkeletonGraphic>> LootBoxAnimationsController::GetAnimation(std::string animationPath) {
    const size_t slash = animationPath.find('/');
    // "boxes/gold/idle" gives "gold": the slashes are at 5 and 10, so 4 characters are taken from
    // 6. Without a second slash the count becomes huge and substr stops at the end of the path.
    const std::string name = slash == std::string::npos
                                 ? ""
                                 : animationPath.substr(slash + 1, animationPath.find('/', slash + 1) - slash - 1);
    Ref<AssetBundle> bundle = co_await LoadBundle(slash == std::string::npos ? "" : animationPath.substr(0, slash));
    Ref<Texture> texture = co_await bundle->LoadAsset<Texture>(name);
    if (!texture) co_return nullptr;
    auto* picture = SceneObject::Make(name, node)->Add<TexturePicture>();
    picture->SetTexture(texture);
    picture->keepAspect = true;
    picture->hitTarget = false;
    // The figure sits on the picture's own node, so scaling that node moves the picture.
    co_return picture->node->Add<SkeletonGraphic>();
}

Task<> UISpineAnimationComponent::LoadGraphic(std::string animationPath) {
    Clear();
    _wanted = animationPath;
    Ref<SkeletonGraphic> graphic = co_await LootBoxAnimationsController::Instance()->GetAnimation(animationPath);
    if (!graphic) {
        Logger::LogError("[spine animation loader] animation graphic must be not null");
        co_return;
    }
    // The second test also settles two loads of one path: both find _wanted unchanged, the first
    // to finish becomes the figure and the other destroys its own.
    if (_wanted != animationPath || animationGraphic) {  // another one has been asked for, or this view is gone
        graphic->node->Destroy();
        co_return;
    }
    node->SetActive(true);
    animationGraphic = graphic;
    graphic->node->SetParent(node);
    graphic->node->Fill();
    // Must come before SetAnimation, which builds its tween from this scale.
    if (enableCustomSkeletonScale) graphic->skeletonScale = customSkeletonScale;
    graphic->SetAnimation("idle", true);
}

void UISpineAnimationComponent::ChangeAnimationState(const std::string& stateId, bool loop) {
    if (!animationGraphic) return;
    animationGraphic->SetAnimation(stateId, loop);
    // Listening starts here and not on loading, so the passes of the first idle are not reported
    // until a state has been asked for.
    animationGraphic->complete.Add(this, &UISpineAnimationComponent::OnCompleteAnimation);
}

void UISpineAnimationComponent::Clear() {
    // Done even without a figure, so that a load still waiting finds its path no longer wanted.
    _wanted.clear();
    if (!animationGraphic) return;
    animationGraphic->complete.Remove(this, &UISpineAnimationComponent::OnCompleteAnimation);
    animationGraphic->node->Destroy();
    animationGraphic = nullptr;
}
