/*
 * Supplies what a place locker adds to the common object: its build window, its texts and dialog
 * from the static data, and its two bubble icons. The viewed state of the dialog comes from the
 * user's object record.
 */
#include "world/objects/PlaceLockerModel.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/objects/Unlocks.h"
#include "net/UserObjectData.h"
#include "world/actions/WindowActions.h"

Ref<IEntityAction> PlaceLockerModel::GetShowBuildWindowAction() {
    // Once constructed there is nothing left to build, so an empty action is returned.
    return isConstructed() ? Ref<IEntityAction>() : New<ShowPlaceLockerWindowAction>(this, userData);
}
std::string PlaceLockerModel::GetActionAlias() const {
    return Translate(StaticAs<PlaceLockerData>().AttributesAs<PlaceLockerAttributes>().actionAlias);
}
const DialogData* PlaceLockerModel::dialogData() const { return StaticAs<PlaceLockerData>().dialogData(); }
Sprite* PlaceLockerModel::GetBubbleRequirementsNotMetIcon() const {
    return AssetsBase::GetSupportedBubbleIcons().IconExclamationBlue;
}
Sprite* PlaceLockerModel::GetBubbleRequirementsMetIcon() const {
    return AssetsBase::GetSupportedBubbleIcons().IconExclamationGreen;
}

void PlaceLockerModel::UpdateDomainProperties(const RawUserObjectData& record) {
    // A record of another type or without the locker part keeps the flag as it was.
    if (auto* own = dynamic_cast<const RawPlaceLockerData*>(&record); own && own->place_locker)
        isDialogViewed = own->place_locker->is_dialog_viewed;
}
