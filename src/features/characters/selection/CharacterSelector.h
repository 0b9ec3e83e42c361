#pragma once
#include "features/characters/selection/CharacterGroupLoader.h"
#include "features/characters/selection/CharacterSlotLoader.h"

// The places of an object beside a list of characters. A tap on a character flies its portrait to a free place, a tap
// on the place flies it back. The window gives the characters and listens; it never touches the places itself.
class CharacterSelector : public UIComponent {
public:
    using Characters = std::vector<Ref<CharacterModel>>;

    CharacterSelector();
    ~CharacterSelector() override;

    Signal<>& slotLoaderChangeSignal() const { return slotLoader->changeSignal; }
    Signal<>& OnDrawCharactersCompleteSignal() const { return characterLoader->drawCompleteSignal; }
    bool isFlying() const { return !flights.empty(); }

    virtual void DrawSlotLoader(const Characters& characters, int capacity);  // who has a place, and how many there are
    void DrawCharacterLoader(const Characters& characters);
    void SetCharacterLoaderVisible(bool value);
    void ShowLibCharacters(const std::vector<int>& libraryIds);  // points them out
    void ShowConcreteCharacters(const std::vector<int>& instanceIds);
    void Lock();  // nobody can be chosen
    void Unlock();
    bool isLocked() const { return _isLocked; }
    void ConfirmAction(CharacterSlotItem* slot, bool animate);  // frees the place
    virtual void Clear();
    void OnCreate() override;
    void AfterRemovedFromStage() override { Clear(); }

    Signal<CharacterModel*> selectCharacterSignal, resettleCharacterSignal;
    Signal<> removeCharacterSignal;                            // after somebody has left a place
    Signal<bool> loaderDisplaySignal;                          // the list came or went
    Signal<CharacterSlotItem*, bool> showConfirmWindowSignal;  // ask the player, then call ConfirmAction
    bool isRequiredConfirm = false;
    Ref<CharacterGroupLoader> characterLoader;
    Ref<CharacterSlotLoader> slotLoader;

protected:
    virtual void OnEmptySlotClick() { ShowCharacterLoader(); }
    virtual void OnCharacterSelect(CharacterModel* character, BaseCharacterItem* item);
    virtual void OnCharacterResettle(CharacterModel*, BaseCharacterItem*) {}
    virtual void SelectCharacterHandler(CharacterModel* character) { selectCharacterSignal.Invoke(character); }
    virtual void RemoveCharacterHandler(CharacterModel*) {}

    bool canTakeCharacter() const { return !_isLocked && slotLoader->HasVacantSlots(); }
    void FlyToVacantSlot(CharacterModel* character, BaseCharacterItem* item);
    void ShowCharacterLoader();
    void UpdateLocks();  // of the list: those who are chosen, or all when no place is left

    bool _isLocked = false;

private:
    struct Flight {
        Ref<ImageLoader> icon;
        Ref<CharacterModel> arriving;  // none: it flies back to the list
    };

    void RemoveCharacterFromSlot(CharacterSlotItem* slot, bool animate);
    void AnimateIcon(BaseRenderableItem* from, BaseRenderableItem* to, CharacterModel* arriving,
                     std::function<void()> onComplete);
    Vec2 GetFlightPoint(const BaseRenderableItem* view) const;
    void StopFlights();

    std::vector<Flight> flights;
    VIEW(CharacterSelector)
};
