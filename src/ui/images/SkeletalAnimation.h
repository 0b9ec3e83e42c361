#pragma once
#include "engine/core/Signal.h"
#include "foundation/Singleton.h"

class AssetBundle;
class Sequence;

// A figure that plays its states by name. Ours are single pictures: a looped state breathes, another one jumps once.
class SkeletonGraphic : public Component {
public:
    void SetAnimation(const std::string& stateId, bool loop);

    Signal<> complete;  // at the end of each pass
    float skeletonScale = 1;

private:
    Ref<Sequence> _tween;
    VIEW(SkeletonGraphic)
};

// Fetches figures by a path of bundle and animation: "boxes/gold".
class LootBoxAnimationsController : public Singleton<LootBoxAnimationsController> {
public:
    Task<Ref<SkeletonGraphic>> GetAnimation(std::string animationPath);  // none if the bundle lacks it

private:
    Task<Ref<AssetBundle>> LoadBundle(std::string bundleName);
    VIEW(LootBoxAnimationsController)
};

// Holds a figure and plays its states.
class UISpineAnimationComponent : public Component {
public:
    void Load(const std::string& animationPath) { LoadGraphic(animationPath).Forget(); }
    void ChangeAnimationState(const std::string& stateId, bool loop);
    void Clear();
    void OnDisable() override { Clear(); }

    Signal<> OnCompleteAnimationSignal;
    bool enableCustomSkeletonScale = false;
    float customSkeletonScale = 1;
    Ref<SkeletonGraphic> animationGraphic;

private:
    Task<> LoadGraphic(std::string animationPath);
    void OnCompleteAnimation() { OnCompleteAnimationSignal.Invoke(); }
    std::string _wanted;
    VIEW(UISpineAnimationComponent)
};
