#pragma once
#include "features/economy/resources/GameResource.h"

class LootModel;

class LootBoxResource : public GameResource {
public:
    using GameResource::GameResource;
    void OpenFromStorageHandler();
    void OpenFromRewardHandler();  // takes the box first
    void AfterStorageLootCollected();
    std::string splashImageUrl() const { return data<LootBoxResourceData>().splashImageUrl(); }
    const std::string& AnimationPath() const { return data<LootBoxResourceData>().AnimationPath(); }
    bool NeedAnimation() const { return !AnimationPath().empty(); }

    Signal<const std::vector<Ref<LootModel>>&> animateOpenSignal;
    Signal<> refreshStorageSignal;

    bool isMenuAside = false;  // the build menu has made way for what was in it
};
