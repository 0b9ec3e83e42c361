#pragma once
#include "engine/core/Object.h"

class IUserData;
class ObjectWishModel;

// What the player can do about an object's wishes: at a neighbour's, nothing.
class ObjectWishControllerBase : public Object {
public:
    ObjectWishControllerBase(ObjectWishModel* target, IUserData* userData) : target(target), userData(userData) {}

    virtual void WishGenerate() {}
    virtual void WishComplete() {}
    virtual void WishCancel() {}
    virtual void SkipCooldown() {}

protected:
    ObjectWishModel* const target;
    IUserData* const userData;
};

// Of the player's own objects; each does one thing at a time.
class ObjectWishController : public ObjectWishControllerBase {
public:
    using ObjectWishControllerBase::ObjectWishControllerBase;

    void WishGenerate() override;
    void WishComplete() override;
    void WishCancel() override;
    void SkipCooldown() override;
};
