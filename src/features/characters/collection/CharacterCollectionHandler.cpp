/*
 * Joins the library's hero definitions with the characters the player owns and the quests that
 * unlock them, and keeps the profile's badge in step with the result. Init subscribes to the
 * location handler and then runs the same path once by hand. From there a change of location, an
 * added or removed character, a settlement or a quest's new state ends in
 * DispatchCharacterCollectionUpdate, which tells the profile first and the handler's own listeners
 * after. The entries listen to their own character and quest as well, so a card can redraw itself
 * while the list stays as it was built.
 */
#include "features/characters/collection/CharacterCollectionHandler.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/characters/AbstractCharacterData.h"
#include "data/library/Library.h"
#include "data/quests/QuestConditions.h"
#include "features/characters/DwellingWindowModel.h"
#include "features/characters/collection/CharacterCollectionQuestModel.h"
#include "features/characters/customization/CustomizationHandler.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "features/social/profile/PlayerProfileHandler.h"
#include "foundation/PrefabUtil.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharactersHandler.h"
#include "world/characters/SettlerBehavior.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"
#include "world/locations/UserLocationModel.h"
#include "world/objects/DwellingModel.h"

// Who is travelling needs no bed.
static bool NeedsBed(const CharacterModel& one) { return !one.isSettled() && !one.IsDeactivatedStatus(); }

// Either of the last two pointers may be null: the character when the player has not met the hero,
// the quest when no collection quest names him. Each is tested before its signals are touched, and
// the getters below answer for null with false, zero or an empty value.
CharacterCollectionItemModel::CharacterCollectionItemModel(IUserData* userData, AbstractCharacterData* staticData,
                                                           CharacterModel* character, QuestModel* unlockQuest)
    : staticData(staticData), userData(userData), character(character), unlockQuest(unlockQuest) {
    using Self = CharacterCollectionItemModel;
    // A character may also lack a settle behavior, so both are tested.
    if (character && character->settleBehavior) {
        character->settleBehavior->settleSignal.Add(this, &Self::OnCharacterSettlementUpdate);
        character->settleBehavior->evictSignal.Add(this, &Self::OnCharacterSettlementUpdate);
    }
    // RewardAvailable is read from the quest's state, so a card has to redraw when that state
    // changes.
    if (unlockQuest) unlockQuest->changeStateSignal.Add(this, &Self::DispatchStateUpdateSignal);
    auto& outfits = *userData->customizationHandler()->notificationHandler;
    // This subscription does not depend on the character: an entry is told of a viewed outfit
    // whoever wears it, and simply reads its own state again.
    outfits.OnOutfitViewedSignal.Add(this, &Self::DispatchStateUpdateSignal);
}

// Defined here because the header only forward-declares the types that its references hold.
CharacterCollectionItemModel::~CharacterCollectionItemModel() = default;
std::string CharacterCollectionItemModel::Name() const { return staticData->name; }
std::string CharacterCollectionItemModel::Description() const { return character ? character->GetDescription() : ""; }
bool CharacterCollectionItemModel::IsSettled() const { return character && character->isSettled(); }
// Not the opposite of IsSettled. A hero who is not met, or who is unsettled but deactivated,
// answers false to both.
bool CharacterCollectionItemModel::IsHomeless() const { return character && NeedsBed(*character); }
bool CharacterCollectionItemModel::HasNewSkin() const { return character && character->HasSkinsWithNotification(); }
int CharacterCollectionItemModel::EnergyBonus() const { return character ? character->GetEnergyBonus() : 0; }
bool CharacterCollectionItemModel::RewardAvailable() const { return unlockQuest && unlockQuest->isCompleted(); }
// Needs an unlocked entry, since the character is used without a test. The detailed view shows the
// button for it only when IsUnlocked holds.
void CharacterCollectionItemModel::ShowCustomizationWindow() { character->ShowCustomizationWindow({}, {}, true); }

std::vector<Ref<CostModel>> CharacterCollectionItemModel::Rewards() const {
    return unlockQuest ? unlockQuest->GetRewardModels() : std::vector<Ref<CostModel>>();
}

// The character's own picture wins; the definition's picture stands in when he is not met or his
// own address is empty.
std::string CharacterCollectionItemModel::IconUrl() const {
    const std::string own = character ? character->iconUrl() : "";
    return own.empty() ? staticData->iconUrl() : own;
}

// The state is tested again at the moment of the tap, so a tap on a quest that is not completed
// sends no command.
void CharacterCollectionItemModel::GetReward() {
    if (RewardAvailable()) unlockQuest->SendGetRewardsCommand();
}

// IsSettled is false for a hero not met, and the other branch then uses the character untested, so
// this too may be called for unlocked entries only.
void CharacterCollectionItemModel::ShowDwellingWindow() {
    if (IsSettled()) character->OpenCurrentDwelling();
    else character->OpenFreeDwelling();
}

// The item type is ignored, as all entries share one cell. CharacterCollectionItem is registered
// under the same path in the window's file, so change both together.
EnhancedScrollerCellView* CharacterCollectionItemModel::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Items/CharacterCollectionItem");
}

std::string CharacterCollectionWindowModel::headerText() const { return Translate("ui_character_collection_header"); }

// The handler

CharacterCollectionHandler::CharacterCollectionHandler(IUserData* userData) : userData(userData) {}
CharacterCollectionHandler::~CharacterCollectionHandler() = default;

void CharacterCollectionHandler::Init() {
    using Self = CharacterCollectionHandler;
    // The signal is reached through the concrete class. A cast to a reference throws std::bad_cast
    // if the handler is of another type, so Init cannot go on without it.
    auto& locations = dynamic_cast<LocationsHandler&>(*userData->locationHandler());
    userData->playerProfileHandler()->showCharacterCollectionsSignal.Add(this, &Self::ShowCharacterCollectionsWindow);
    locations.locationChangedSignal.Add(this, &Self::OnLocationChanged);
    // Run once by hand, so that the location already active is watched without waiting for the
    // next change.
    OnLocationChanged();
}

void CharacterCollectionHandler::OnLocationChanged() {
    // There may be no active location. Then only the characters' settlement and the quests are
    // watched, and the badge is still updated below.
    if (auto* location = userData->locationHandler()->GetActiveLocationModel()) {
        location->charactersHandler->characterAddedSignal.Add(this, &CharacterCollectionHandler::OnEntityAdded);
        location->charactersHandler->characterRemovedSignal.Add(this, &CharacterCollectionHandler::OnEntityRemoved);
    }
    WatchCollection();
}

// Takes in the whole collection, not just a newcomer, and ends with an update of its own, so the
// callers need not ask for one.
void CharacterCollectionHandler::WatchCollection() {
    for (auto& character : CollectionCharacters()) {
        if (!character->settleBehavior) continue;
        character->settleBehavior->settleSignal.Add(this, &CharacterCollectionHandler::OnCharacterSettlementUpdate);
        character->settleBehavior->evictSignal.Add(this, &CharacterCollectionHandler::OnCharacterSettlementUpdate);
    }
    for (auto& quest : userData->questsHandler()->GetQuestsByType<CharacterCollectionQuestModel>())
        quest->changeStateSignal.Add(this, &CharacterCollectionHandler::DispatchCharacterCollectionUpdate);
    DispatchCharacterCollectionUpdate();
}

void CharacterCollectionHandler::DispatchCharacterCollectionUpdate() {
    const auto count = GetCharacterCollectionNotificationCount();
    // The profile gets the new count before the signal goes out, so listeners that look there find
    // it current.
    userData->playerProfileHandler()->OnUpdateCharacterCollectionNotifications(count);
    UpdateCharacterCollectionSignal.Invoke();
}

std::vector<Ref<CharacterModel>> CharacterCollectionHandler::CollectionCharacters() const {
    // This is a copy, so erasing from it leaves the customization handler's list as it was.
    auto characters = userData->customizationHandler()->GetCustomizationCharacters();
    std::erase_if(characters, [](auto& character) { return !IsCharacterTypeFromCollection(character->type()); });
    return characters;
}

// Starts from the library rather than from what is owned, which is how heroes not yet met get an
// entry too. The entries are new objects at each call, so a caller who needs fresh ones must drop
// the old.
CharacterCollectionHandler::Entries CharacterCollectionHandler::GetEntries(const UserLocationModel& location) const {
    const auto owned = CollectionCharacters();
    Entries entries;
    for (auto& [id, definition] : Library::Instance().characters) {
        // Heroes who are bound to no location are listed at home.
        const bool belongsHere = definition->locationId ? definition->locationId == location.id() : location.isHome();
        // For a location with id 5, a hero bound to 5 is listed and one bound to 7 is not; an
        // unbound one is listed only if that location is home.
        if (!belongsHere || !IsCharacterTypeFromCollection(definition->type())) continue;
        // Matches by library id. If two owned characters shared one, the first would be taken.
        const auto found = std::ranges::find(owned, id, [](auto& character) { return character->libraryId(); });
        CharacterModel* character = found == owned.end() ? nullptr : found->get();
        QuestModel* quest = GetCharacterCollectionQuest(id);
        entries.push_back(New<CharacterCollectionItemModel>(userData, definition.get(), character, quest));
    }
    // Stable, so both groups keep the library's order: with A and C not met and B and D met, A B C
    // D becomes B D A C.
    std::ranges::stable_partition(entries, [](auto& entry) { return entry->IsUnlocked(); });
    return entries;
}

// Gives the first collection quest with an unlock condition that names this library id, or null if
// there is none.
QuestModel* CharacterCollectionHandler::GetCharacterCollectionQuest(int characterId) const {
    for (auto& quest : userData->questsHandler()->GetQuestsByType<CharacterCollectionQuestModel>()) {
        for (auto& condition : quest->GetConditions()) {
            const QuestConditionData& wanted = *condition->staticModel;
            // The kind is tested first, so the list of ids is read only from conditions of this
            // kind.
            if (wanted.kind != "CharacterUnlock") continue;
            if (std::ranges::count(wanted.attribute().character_ids, characterId)) return quest.get();
        }
    }
    return nullptr;
}

// Looks across all locations, and a completed quest counts whether or not its hero is met. A new
// skin alone marks a card but does not raise this badge.
bool CharacterCollectionHandler::HasCharacterCollectionNotification() const {
    const auto quests = userData->questsHandler()->GetQuestsByType<CharacterCollectionQuestModel>();
    return std::ranges::any_of(quests, [](auto& quest) { return quest->isCompleted(); }) ||
           std::ranges::any_of(CollectionCharacters(), [](auto& character) { return NeedsBed(*character); });
}

void CharacterCollectionHandler::ShowCharacterCollectionsWindow() {
    // Made at the first showing and kept, which lets the picked tab outlive the closing of the
    // window.
    if (!windowModel) windowModel = New<CharacterCollectionWindowModel>(userData, this);
    userData->uiModel()->ShowWindow(windowModel, true);
}
