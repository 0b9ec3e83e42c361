#pragma once
#include "engine/scene/Scene.h"

// Where flying rewards land, in pixels.
class UIResourcePoint : public Object {
public:
    Vec2 GetPointByResourceId(int id) const;  // what has no bar of its own goes to the storage
    static Vec2 GetCenter(const SceneObject* place);
    Vec2 petCoin() const { return GetCenter(petCoinTransform); }
    Vec2 storage() const { return GetCenter(storageRectTransform); }

    Ref<SceneObject> resExpTransform, resEnergyTransform, resBasicTransform, resPremiumTransform, resWaterTransform,
        resSocialTransform, petCoinTransform, resVipTransform, storageRectTransform;
};
