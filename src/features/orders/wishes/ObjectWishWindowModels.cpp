/*
 * Supplies the wish windows with their data: which objects the carousel shows, which of them is
 * the target, and what the level-up header says.
 */
#include "features/orders/wishes/ObjectWishWindowModels.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/orders/wishes/ObjectWishModel.h"
#include "world/locations/ILocationHandler.h"

ObjectWishWindowModel::ObjectWishWindowModel(IUserData* userData, ObjectWishModel* object)
    : ObjectWindowModel(object, "object_wish"), _userData(userData), _defaultTarget(object) {}

std::vector<Ref<ObjectWishModel>> ObjectWishWindowModel::GetObjectWishModels() const {
    std::vector<Ref<ObjectWishModel>> found;
    // Objects of other locations are left out, so the list can be empty.
    for (auto& object : _userData->locationHandler()->GetObjectsByType(ObjectType::TYPE_OBJECT_WISH, true, false))
        if (object->isOnActiveLocation()) found.emplace_back(As<ObjectWishModel>(object));
    return found;
}

bool ObjectWishWindowModel::TryChangeObjectModel(ObjectWishModel* object) {
    // False tells the window that it already hears this object and needs no new subscriptions.
    if (target.get() == object) return false;
    TurnTo(object);
    return true;
}

void ObjectWishWindowModel::ResetTarget() { TurnTo(_defaultTarget); }

ObjectWishLevelUpWindowModel::ObjectWishLevelUpWindowModel(ObjectWishModel* model)
    : WindowBaseModel("object_wish_level_up"), model(model) {}
std::string ObjectWishLevelUpWindowModel::headerText() const {
    // At level 4 the header is the translated word, a space and "4".
    return Translate("ui_window_header_level") + " " + std::to_string(model->level());
}
