/*
 * Declares the models behind the wish window and the level-up window.
 */
#pragma once
#include "world/windows/ObjectWindowModels.h"

class ObjectWishModel;

// Its target moves with the carousel.
class ObjectWishWindowModel : public ObjectWindowModel {
public:
    ObjectWishWindowModel(IUserData* userData, ObjectWishModel* object);

    std::vector<Ref<ObjectWishModel>> GetObjectWishModels() const;  // of the active location
    bool TryChangeObjectModel(ObjectWishModel* object);
    void ResetTarget();

private:
    IUserData* const _userData;
    // Held for the whole life of the model, so ResetTarget has an object to return to however far
    // the carousel has moved.
    const Ref<ObjectModel> _defaultTarget;
};

class ObjectWishLevelUpWindowModel : public WindowBaseModel {
public:
    explicit ObjectWishLevelUpWindowModel(ObjectWishModel* model);
    std::string headerText() const override;

    const Ref<ObjectWishModel> model;
};
