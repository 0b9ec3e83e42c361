/*
 * Ties a map object to one area of the library and answers, from that area and the object's
 * attributes, what the unlock costs, what it requires and whether the area is still closed. While
 * it is closed, the inherited main action opens the unlock window; once it is open, the main
 * action offers a change of location if the area lies in another one. A signal from the areas
 * handler refreshes the bubble when the area opens. The area is looked up once, in the
 * constructor, and the other methods rely on having it.
 */
#include "world/objects/AreaUnlockModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/library/Library.h"
#include "data/locations/Areas.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/events/episodes/EpisodesAccessHandler.h"
#include "net/UserObjectData.h"
#include "world/actions/UnlockActions.h"
#include "world/actions/WindowActions.h"
#include "world/locations/AreasHandler.h"
#include "world/locations/LocationsHandler.h"
#include "world/locations/UserAreaModel.h"
#include "world/locations/UserLocationModel.h"
#include "world/renderers/ObjectBubble.h"

static const AreaUnlockAttributes& Attributes(const AreaUnlockModel& model) {
    return model.StaticAs<AreaUnlockObjectData>().AttributesAs<AreaUnlockAttributes>();
}

// The static model must be an AreaUnlockObjectData, since the cast is unchecked. An unknown area
// id throws DataError here, so an object that exists has its area and the methods below need no
// null check for areaData.
AreaUnlockModel::AreaUnlockModel(const RawUserObjectData& record, AbstractObjectData* staticModel, IUserData* userData)
    : EntityUnlockModel(record, staticModel, userData),
      areaData(Library::Instance().GetAreaData(static_cast<AreaUnlockObjectData*>(staticModel)->UnlockAreaId())) {
    if (!areaData) throw DataError("it opens an area that does not exist");
}
// Defined here because the header only forward-declares AreaData, while releasing the Ref needs
// the complete type.
AreaUnlockModel::~AreaUnlockModel() = default;

// Workers may have opened it.
void AreaUnlockModel::InitializeActive() {
    EntityUnlockModel::InitializeActive();
    // User data or either handler may be absent; then nothing is subscribed and the object still
    // initializes.
    auto* locations = userData ? userData->locationHandler() : nullptr;
    if (auto* areas = locations ? locations->areasHandler() : nullptr)
        areas->areaUnlockedSignal.Add(this, &AreaUnlockModel::OnAreaUnlocked);
}
// The signal comes for other areas too, so the ids are compared first: an object that opens area 3
// ignores the opening of area 5.
void AreaUnlockModel::OnAreaUnlocked(UserAreaModel* area) {
    if (area->id == areaData->id) UpdateBubble();
}

std::string AreaUnlockModel::GetUnlockButtonAlias() const { return Attributes(*this).unlockDescription; }
std::string AreaUnlockModel::GetBuildButtonAlias() const { return Attributes(*this).buildDescription; }
int AreaUnlockModel::GetRequiredLevel() const { return Attributes(*this).level; }
std::vector<int> AreaUnlockModel::GetRequiredQuestIds() const { return Attributes(*this).requiredQuestIds; }
std::string AreaUnlockModel::GetUnlockIconFileUrl() const { return Attributes(*this).iconUrl; }
std::string AreaUnlockModel::GetDescriptionAlias() const { return Attributes(*this).descriptionAlias; }
int AreaUnlockModel::GetUnlockAreaId() const { return areaData->id; }
std::vector<IRenderableItem*> AreaUnlockModel::GetUnlockEntities() const { return areaData->GetUnlockEntities(); }

// Without a resources handler the list is empty, which is also what an unlock with no price looks
// like to callers.
IUpgradable::Costs AreaUnlockModel::GetUnlockCosts() const {
    auto* resources = userData->resourcesHandler();
    return resources ? resources->CreateCostModels(Attributes(*this).costs, CostTarget::AREA_UNLOCK) : Costs();
}

// Asks the handlers anew on each call instead of keeping a flag. If a handler is missing the area
// counts as closed, so the unlock window stays available.
bool AreaUnlockModel::IsUnableToUnlock() const {
    auto* locations = userData->locationHandler();
    return !locations || !locations->areasHandler() || !locations->areasHandler()->IsAreaUnlocked(areaData->id);
}

Ref<IEntityAction> AreaUnlockModel::CreateUnlockAction() { return New<AreaUnlockAction>(this, userData); }

// The base gives an action only while the area is closed. Its empty result afterwards is what lets
// the change of location take over the same click.
Ref<IEntityAction> AreaUnlockModel::GetMainAction() {
    auto action = EntityUnlockModel::GetMainAction();
    return action ? action : GetShowChangeLocationWindowAction();
}

Ref<IEntityAction> AreaUnlockModel::GetShowChangeLocationWindowAction() {
    return isLocationUnlock() ? New<ShowChangeLocationWindowAction>(this, userData)
                              : Ref<IEntityAction>();  // one is there already
}

UserLocationModel* AreaUnlockModel::GetUserLocation() const {
    return userData->locationHandler()->GetLocationModelByArea(areaData->id);
}
// True only if the area's location is known and is not the one this object stands in. With the
// object in location 1, an area of location 2 gives true; an area of location 1, or of no known
// location, gives false.
bool AreaUnlockModel::isLocationUnlock() const { return GetUserLocation() && GetUserLocation()->id() != locationId(); }
bool AreaUnlockModel::needShowMapWindowAfterUnlock() const {
    return isLocationUnlock() && GetUserLocation()->isNavigationEnabled();
}

// Does nothing without an episodes handler or a location for the area. The location handler itself
// must exist, as GetUserLocation also requires.
void AreaUnlockModel::ShowMapWindow() const {
    auto* access = userData->locationHandler()->episodesAccessHandler();
    if (access && GetUserLocation()) access->ShowMapWindow(GetUserLocation()->id(), true);
}

void AreaUnlockModel::ShowMapHelperArrow() const {
    auto* access = userData->locationHandler()->episodesAccessHandler();
    if (access && GetUserLocation()) access->ShowMapHelperArrow(GetUserLocation()->id());
}

void AreaUnlockModel::HandleChangeLocation() const {
    if (auto* location = GetUserLocation()) location->HandleChangeLocation({});
}

EntityUnlockRewardData AreaUnlockModel::GetUnlockRewardData() const {
    return {Translate("ui_share_area_unlock_header"),
            Translate("ui_share_area_unlock_description", {{"area_name", areaData->name()}}),
            GetLocationContextImageUrl(), areaData->iconUrl()};
}

Sprite* AreaUnlockModel::GetBubbleRequirementsNotMetIcon() const {
    return AssetsBase::GetSupportedBubbleIcons().IconExclamationBlue;
}
Sprite* AreaUnlockModel::GetBubbleRequirementsMetIcon() const {
    return AssetsBase::GetSupportedBubbleIcons().IconExclamationGreen;
}
// A bubble of another kind has no icon to set and is left alone. Only resources decide between
// green and blue here; level and quests do not count.
void AreaUnlockModel::UpdateConstructedBubbleParams() {
    if (auto* bubble = As<ObjectBubbleWithIcon>(static_cast<ObjectBubble*>(bubbleView)))
        bubble->SetIcon(IsEnoughResourcesToUnlock() ? GetBubbleRequirementsMetIcon()
                                                    : GetBubbleRequirementsNotMetIcon());
}
