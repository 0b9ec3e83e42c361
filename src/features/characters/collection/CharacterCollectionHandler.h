/*
 * Defines the album's models: an entry that ties a hero's definition to his character and unlock
 * quest, the window's model with the last picked tab, and the handler that builds entries and
 * counts the badge. An entry raises its own signal when something it shows may have changed, while
 * the handler's signal speaks for the collection as a whole. The handler has to be initialised
 * before it hears of any change.
 */
#pragma once
#include "ui/scrollers/Scroller.h"
#include "ui/windows/WindowBaseModel.h"

class AbstractCharacterData;
class CharacterCollectionHandler;
class CharacterModel;
class CostModel;
class IUserData;
class LocationEntityModel;
class QuestModel;
class UserLocationModel;

// One hero of the album, met or not.
class CharacterCollectionItemModel : public Object, public IRenderableEnhancedModel {
public:
    CharacterCollectionItemModel(IUserData* userData, AbstractCharacterData* staticData, CharacterModel* character,
                                 QuestModel* unlockQuest);
    ~CharacterCollectionItemModel() override;

    // A missing character is the only mark of a hero not met. The field is const, so an entry made
    // before the meeting stays locked until GetEntries makes a new one.
    bool IsUnlocked() const { return character.get() != nullptr; }
    std::string Name() const;
    std::string IconUrl() const;
    std::string Description() const;
    bool IsSettled() const;
    bool IsHomeless() const;
    bool HasNewSkin() const;
    // The first test matters for the reward: without it a completed quest would mark a card that
    // is still locked. The other two are false without a character anyway.
    bool HasNotification() const { return IsUnlocked() && (IsHomeless() || HasNewSkin() || RewardAvailable()); }
    int EnergyBonus() const;
    bool RewardAvailable() const;
    // Empty when the hero has no quest.
    std::vector<Ref<CostModel>> Rewards() const;

    void GetReward();
    void ShowCustomizationWindow();
    void ShowDwellingWindow();
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    Signal<> OnStateUpdateSignal;
    const Ref<AbstractCharacterData> staticData;

private:
    // Takes the arguments of the settle and evict signals and drops them, because listeners read
    // the entry's state anew.
    void OnCharacterSettlementUpdate(CharacterModel*, int) { DispatchStateUpdateSignal(); }
    void DispatchStateUpdateSignal() { OnStateUpdateSignal.Invoke(); }

    IUserData* const userData;
    const Ref<CharacterModel> character;
    const Ref<QuestModel> unlockQuest;
};

class CharacterCollectionWindowModel : public WindowBaseModel {
public:
    CharacterCollectionWindowModel(IUserData* userData, CharacterCollectionHandler* handler)
        : WindowBaseModel("character_collection"), userData(userData), handler(handler) {}
    std::string headerText() const override;

    IUserData* const userData;
    CharacterCollectionHandler* const handler;
    // Holds the category's name, not its index, and is empty until the first pick.
    std::string activeCategory;  // the tab that the player picked last
};

// The album of heroes, and its badge in the profile.
class CharacterCollectionHandler : public Object {
public:
    using Entries = std::vector<Ref<CharacterCollectionItemModel>>;
    explicit CharacterCollectionHandler(IUserData* userData);
    ~CharacterCollectionHandler() override;
    void Init();  // once a location is there

    // Used for the owned characters and for the library alike, so both lists follow one rule.
    static bool IsCharacterTypeFromCollection(const std::string& type) { return type == "hero"; }
    Entries GetEntries(const UserLocationModel& location) const;  // those he has met come first
    QuestModel* GetCharacterCollectionQuest(int characterId) const;
    bool HasCharacterCollectionNotification() const;
    // Says that there is something to see, not how much: three heroes without a bed still give 1.
    int GetCharacterCollectionNotificationCount() const { return HasCharacterCollectionNotification() ? 1 : 0; }
    void ShowCharacterCollectionsWindow();

    Signal<> UpdateCharacterCollectionSignal;

private:
    std::vector<Ref<CharacterModel>> CollectionCharacters() const;
    void OnLocationChanged();
    // A newcomer brings settle signals that must be listened to, so he needs the full round; a
    // removal needs only the new count.
    void OnEntityAdded(LocationEntityModel*, bool) { WatchCollection(); }
    void OnEntityRemoved(LocationEntityModel*) { DispatchCharacterCollectionUpdate(); }
    void WatchCollection();
    void OnCharacterSettlementUpdate(CharacterModel*, int) { DispatchCharacterCollectionUpdate(); }
    void DispatchCharacterCollectionUpdate();

    IUserData* const userData;
    Ref<CharacterCollectionWindowModel> windowModel;
};
