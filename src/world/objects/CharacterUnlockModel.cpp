/*
 * Supplies the unlock flow of EntityUnlockModel with the price, requirements, texts and icon of
 * one character, read from the object's attributes. Before the unlock, isEnabledToUnlock can
 * refuse a recruit when the limit of temporary workers is reached. Records from the server side of
 * the model also carry whether the dialog was viewed, which is stored here.
 */
#include "world/objects/CharacterUnlockModel.h"
#include "app/base/IUserData.h"
#include "data/assets/AssetsBase.h"
#include "data/characters/Characters.h"
#include "data/library/Library.h"
#include "data/objects/Unlocks.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "net/UserObjectData.h"
#include "world/actions/UnlockActions.h"
#include "world/characters/work/WorkersController.h"
#include "world/locations/ILocationHandler.h"
#include "world/renderers/ObjectBubble.h"

static const CharacterUnlockAttributes& Attributes(const CharacterUnlockModel& model) {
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
// Looked up by id on each call; nothing is kept in the object.
AbstractCharacterData* CharacterUnlockModel::GetCharacter() const {
    return Library::Instance().GetCharacterData(Attributes(*this).characterId);
}

// Only ordinary recruits are held to the limit. Characters of other kinds and event recruits
// return true before the worker controller is asked. That call also notifies, so this is not a
// silent query to repeat at will.
bool CharacterUnlockModel::isEnabledToUnlock() const {
    auto* recruit = As<RecruitData>(GetCharacter());
    if (!recruit || recruit->isEventRecruit) return true;
    return userData->locationHandler()->workerController()->CheckTemporaryWorkerLimitAndNotify();
}

IUpgradable::Costs CharacterUnlockModel::GetUnlockCosts() const {
    auto* resources = userData->resourcesHandler();
    return resources ? resources->CreateCostModels(Attributes(*this).costs, CostTarget::CHARACTER_UNLOCK) : Costs();
}

// The point is drawn when the action is created, so two actions for the same object may carry
// different points.
Ref<IEntityAction> CharacterUnlockModel::CreateUnlockAction() {
    return New<CharacterUnlockAction>(this, userData, GetRandomBottomInnerBorderPoint());
}

// The base part is applied first. A record of another type, or one without a character_unlock
// block, leaves isDialogViewed as it was instead of resetting it.
void CharacterUnlockModel::UpdateGeneralProperties(const RawUserObjectData& record) {
    EntityUnlockModel::UpdateGeneralProperties(record);
    if (auto* own = dynamic_cast<const RawCharacterUnlockData*>(&record); own && own->character_unlock)
        isDialogViewed = own->character_unlock->is_dialog_viewed;
}

// The checkmark needs both the resources and the quests. A player who can pay but still has a
// quest to finish sees the blue exclamation mark.
void CharacterUnlockModel::UpdateConstructedBubbleParams() {
    auto& icons = AssetsBase::GetSupportedBubbleIcons();
    if (auto* bubble = As<ObjectBubbleWithIcon>(static_cast<ObjectBubble*>(bubbleView)))
        bubble->SetIcon(IsEnoughResourcesToUnlock() && !IsLockedByQuest() ? icons.IconCheckmark
                                                                          : icons.IconExclamationBlue);
}
