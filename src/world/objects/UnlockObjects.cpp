/*
 * Covers dialogs attached to objects and objects that unlock something. The dialog part shows a
 * dialog, logs what the player does with it and reports a viewing to the server while it still
 * counts as unseen. EntityUnlockModel gives the common course: before construction it falls back
 * on the ordinary object behaviour, and afterwards quests, costs and bubble concern the unlock.
 * CharacterUnlockModel fills in the character, costs, texts and action from its attributes.
 */
#include "world/objects/UnlockObjects.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/characters/Characters.h"
#include "data/library/Library.h"
#include "data/objects/Unlocks.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/quests/QuestLocker.h"
#include "net/Command.h"
#include "net/CommandTypes.h"
#include "net/UserObjectData.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/WindowModels.h"
#include "world/actions/UnlockActions.h"
#include "world/actions/WindowActions.h"
#include "world/characters/WorkersController.h"
#include "world/locations/ILocationHandler.h"
#include "world/renderers/ObjectBubbles.h"

// Stories

namespace {
// Tells the server which object had its dialog shown. The id is stored first and goes into the
// payload when GetParams is called.
class ObjectDialogView : public BaseCommand {
public:
    explicit ObjectDialogView(int userObjectId)
        : BaseCommand(CommonCommandTypes::OBJECT_DIALOG_VIEW), userObjectId(userObjectId) {}

protected:
    void GetParams() override { payload["user_object_id"] = userObjectId; }

private:
    const int userObjectId;
};
}  // namespace

void IObjectDialog::LogDialogViewed() {
    // The dialog interface is no object itself, so the cast goes across to the ObjectModel side of
    // the same instance. A class that has the interface without being an ObjectModel would throw
    // std::bad_cast here.
    Analytics().ObjectDialogViewed(dynamic_cast<ObjectModel&>(*this).instanceId());
}
void IObjectDialog::LogDialogReviewed() {
    Analytics().ObjectDialogReview(dynamic_cast<ObjectModel&>(*this).instanceId());
}
void IObjectDialog::LogDialogSkip() { Analytics().ObjectDialogSkip(dynamic_cast<ObjectModel&>(*this).instanceId()); }

void IObjectDialog::OpenDialog() {
    auto* dialog = dialogData();
    auto* object = As<ObjectModel>(ObjectOf(static_cast<IDialogModel*>(this)));
    // Without a dialog or a user interface nothing is shown, and so nothing is reported as viewed
    // either.
    if (!dialog || !object->userData->uiModel()) return;
    object->userData->uiModel()->ShowDialog(New<DialogWindowModel>(dialog, this));
    // The flag is not changed here. It is read from the object's record, which makes the record
    // the one source for it.
    if (!isDialogViewed) object->userData->SendCommand(New<ObjectDialogView>(object->instanceId()));
}

// For the automatic showing: once the dialog counts as viewed this does nothing, and ReviewDialogs
// is the way to see it again.
void IObjectDialog::ShowViewDialog() {
    if (!isDialogViewed) OpenDialog();
}

void IObjectDialog::ReviewDialogs() {
    // Checked before logging, so an object without a dialog adds no review to the statistics.
    if (!dialogData()) return;
    LogDialogReviewed();
    OpenDialog();
}

// Whatever opens something

bool EntityUnlockModel::IsEnoughResourcesToUnlock() const {
    // A missing resources handler counts as enough, and the level check below treats it the same
    // way. Neither blocks the unlock in that case.
    return !userData->resourcesHandler() || userData->resourcesHandler()->CheckCostModels(GetUnlockCosts());
}
bool EntityUnlockModel::IsLevelReachedToUnlock() const {
    return !userData->resourcesHandler() || userData->resourcesHandler()->CheckLevel(GetRequiredLevel());
}
std::string EntityUnlockModel::GetIconUrl() const {
    // An unlock icon set for the object wins; an empty one falls back to the general icon.
    return GetUnlockIconFileUrl().empty() ? iconUrl() : GetUnlockIconFileUrl();
}
std::string EntityUnlockModel::GetDescription() const { return Translate(GetDescriptionAlias()); }
std::string EntityUnlockModel::GetWindowType() const {
    // Derived classes that are asked for a window type have to override this, as the base has none
    // to offer.
    throw std::invalid_argument("Parameter cannot be call in base class. GetWindowType");
}
// Runs the action without testing level, costs or quests, so callers have to check those
// beforehand. CreateUnlockAction must return an action, because the result is used directly.
void EntityUnlockModel::Unlock() { CreateUnlockAction()->Execute(); }

Ref<IEntityAction> EntityUnlockModel::GetShowBuildWindowAction() {
    // The same condition decides on the bubble in UpdateConstructedBubbleState, so window and
    // bubble go together on a constructed object.
    return IsUnableToUnlock() ? New<EntityUnlockShowWindowAction>(this, userData) : Ref<IEntityAction>();
}

void EntityUnlockModel::SetBlockedConstructionQuests() {
    // The one locker serves two stages: the base class sets the quests for building, and after
    // construction the quests for the unlock take their place.
    if (isConstructed()) questLocker->SetQuestIds(GetRequiredQuestIds());
    else ObjectModel::SetBlockedConstructionQuests();
}

void EntityUnlockModel::UpdateConstructedBubbleState() {
    // Before construction the bubble belongs to the building stage and is left alone.
    if (!isConstructed()) return;
    if (!IsUnableToUnlock()) return HideBubble();
    ShowBubble();
    // Watching the costs leads to the two callbacks below, which keep the icon up to date as
    // resources change.
    WatchCosts(GetUnlockCosts());
}

// On a constructed object both outcomes end in the same refresh, since
// UpdateConstructedBubbleParams works out the right icon itself. Before construction the base
// class reacts as for any building.
void EntityUnlockModel::OnCostsRequirementsMet() {
    if (isConstructed()) UpdateConstructedBubbleParams();
    else ObjectModel::OnCostsRequirementsMet();
}

void EntityUnlockModel::OnCostsRequirementsNotMet() {
    if (isConstructed()) UpdateConstructedBubbleParams();
    else ObjectModel::OnCostsRequirementsNotMet();
}

// Characters

static const CharacterUnlockAttributes& Attributes(const CharacterUnlockModel& model) {
    // The getters below read their values through this one place, so the object's static data must
    // be of the character unlock kind with matching attributes.
    return model.StaticAs<CharacterUnlockObjectData>().AttributesAs<CharacterUnlockAttributes>();
}
std::string CharacterUnlockModel::GetUnlockButtonAlias() const { return Attributes(*this).unlockDescription; }
std::string CharacterUnlockModel::GetBuildButtonAlias() const { return Attributes(*this).buildDescription; }
int CharacterUnlockModel::GetRequiredLevel() const { return Attributes(*this).level; }
std::vector<int> CharacterUnlockModel::GetRequiredQuestIds() const { return Attributes(*this).requiredQuestIds; }
std::string CharacterUnlockModel::GetUnlockIconFileUrl() const { return Attributes(*this).iconUrl; }
std::string CharacterUnlockModel::GetDescriptionAlias() const { return Attributes(*this).descriptionAlias; }
const DialogData* CharacterUnlockModel::dialogData() const {
    return StaticAs<CharacterUnlockObjectData>().dialogData();
}
AbstractCharacterData* CharacterUnlockModel::GetCharacter() const {
    return Library::Instance().GetCharacterData(Attributes(*this).characterId);
}

bool CharacterUnlockModel::isEnabledToUnlock() const {
    auto* recruit = As<RecruitData>(GetCharacter());
    // The worker limit concerns ordinary recruits alone. Other characters and event recruits pass
    // without it.
    if (!recruit || recruit->isEventRecruit) return true;
    return userData->locationHandler()->workerController()->CheckTemporaryWorkerLimitAndNotify();
}

IUpgradable::Costs CharacterUnlockModel::GetUnlockCosts() const {
    auto* resources = userData->resourcesHandler();
    // Without a handler the list is empty, which fits IsEnoughResourcesToUnlock, where that case
    // passes as well.
    return resources ? resources->CreateCostModels(Attributes(*this).costs, CostTarget::CHARACTER_UNLOCK) : Costs();
}

Ref<IEntityAction> CharacterUnlockModel::CreateUnlockAction() {
    // The point on the border is drawn anew for every action, so two actions for the same object
    // may differ in it.
    return New<CharacterUnlockAction>(this, userData, GetRandomBottomInnerBorderPoint());
}

void CharacterUnlockModel::UpdateGeneralProperties(const RawUserObjectData& record) {
    EntityUnlockModel::UpdateGeneralProperties(record);
    // The base class has taken its share of the record by now. A record without the character part
    // leaves the flag unchanged.
    if (auto* own = dynamic_cast<const RawCharacterUnlockData*>(&record); own && own->character_unlock)
        isDialogViewed = own->character_unlock->is_dialog_viewed;
}

void CharacterUnlockModel::UpdateConstructedBubbleParams() {
    auto& icons = AssetsBase::GetSupportedBubbleIcons();
    if (auto* bubble = As<ObjectBubbleWithIcon>(static_cast<ObjectBubble*>(bubbleView)))
        bubble->SetIcon(IsEnoughResourcesToUnlock() && !IsLockedByQuest() ? icons.IconCheckmark
                                                                          : icons.IconExclamationBlue);
}

// Places

Ref<IEntityAction> PlaceLockerModel::GetShowBuildWindowAction() {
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
    if (auto* own = dynamic_cast<const RawPlaceLockerData*>(&record); own && own->place_locker)
        isDialogViewed = own->place_locker->is_dialog_viewed;
}
