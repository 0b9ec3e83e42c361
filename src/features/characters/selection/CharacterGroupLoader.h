#pragma once
#include "features/characters/selection/CharacterLoader.h"
#include "world/characters/CharacterStrategies.h"

class ScrollArea;

// The scrolling list of characters, in the order of its groups: here those who can be dressed, in its kinds others.
// Its items come one a frame: what concerns those to come (who is locked, who is pointed out) is remembered for them.
class CharacterGroupLoader : public UIComponent {
public:
    using Characters = std::vector<Ref<CharacterModel>>;

    CharacterGroupLoader();
    ~CharacterGroupLoader() override;

    const Characters& data() const { return _characters; }
    void SetData(Characters value);
    const Characters& listed() const { return _listed; }                         // in the order of their groups
    const std::vector<Ref<BaseCharacterItem>>& items() const { return _items; }  // as far as they are drawn
    Rect viewRect() const;                                                       // on the screen

    void OnCreate() override;
    void DrawLoader();
    void Clear();
    void ShowFull(bool isFull);  // whether all places are taken
    void Highlight();            // the items flash one after the other, the first time only
    void StopHighlight();

    BaseCharacterItem* GetConcreteItem(const CharacterModel* character) const;  // draws the rest, if need be
    void LockAllItems();
    void UnlockAllItems() { LockConcreteItems({}); }
    void LockConcreteItems(const Characters& characters);  // and unlocks the others
    void TrySelectCharacters(const Characters& characters);

    void ShowLibCharacters(const std::vector<int>& libraryIds);
    void ShowConcreteCharacters(const std::vector<int>& instanceIds);
    void StopAttractAttention();
    void ShowHelper();
    void EnableNativeHelper() { _enabledNativeHelper = true; }  // the hand comes by itself after each drawing
    void DisableNativeHelper() { _enabledNativeHelper = false; }

    Signal<CharacterModel*, BaseCharacterItem*> settleSignal, resettleSignal;
    Signal<> drawCompleteSignal;  // the items have their places
    Signal<> refreshSignal;
    Signal<> executeSlotWorkerHelperSignal;  // the button for hiring was tapped
    bool HasHelperRestart = false;

protected:
    virtual const CharacterGroup::Groups& characterGroups() const { return CharacterGroup::GetCustomGroups(); }
    virtual const char* headerAlias() const { return "ui_character_loader_header_txt"; }
    virtual std::string itemType() const { return "customization-character-item"; }
    virtual bool hireWorkerButtonVisible() const { return false; }
    virtual void PrepareItem(BaseCharacterItem*) {}
    virtual void HandleCharacterSelect(CharacterModel* character, BaseCharacterItem* item);
    void DrawRest() { loader()->DrawRest(); }
    void AskFor(Vec2 size);  // and for no more; below 0: for all that is left

    Ref<TextField> headerTB;
    Ref<ScrollArea> scrollRect;

private:
    PeasantCharacterLoader* loader() const;
    void OnItemCreate(BaseCharacterItem* item);
    void OnCharacterSelect(CharacterModel* character, BaseCharacterItem* item) {
        HandleCharacterSelect(character, item);
    }
    void OnCharacterResettle(CharacterModel* character, BaseCharacterItem* item);
    void OnDrawComplete();
    void AttractAttention();
    void RemoveItems();
    BaseCharacterItem* GetHelperItem() const;

    Ref<SceneObject> helperLayer;
    Characters _characters, _listed;
    Characters lockedCharacters;
    std::vector<Ref<BaseCharacterItem>> _items;
    std::vector<int> helperCharacterIds;  // library ids: the hand prefers them
    std::vector<int> helperIds;           // instance ids: these, too
    std::vector<int> pointedOutIds;       // instance ids: they shake once they are drawn
    std::vector<int> pointedOutKinds;
    Ref<Tween> tweenAnimation, helperDelay;
    bool areAllLocked = false;
    bool isDrawn = false;
    bool highlightScroll = true;
    bool _enabledNativeHelper = true;
    VIEW(CharacterGroupLoader)
};

class WorkerLoader : public CharacterGroupLoader {
public:
    void SetRecruitButtonVisibility(bool value) { recruitButtonVisibility = value; }
    void SetWorkCycleTime(int seconds) { _workCycleTime = seconds; }
    void OnLateFrame() override;

protected:
    const CharacterGroup::Groups& characterGroups() const override { return CharacterGroup::GetWorkerGroups(); }
    std::string itemType() const override { return "worker-character-item"; }
    bool hireWorkerButtonVisible() const override { return recruitButtonVisibility; }
    void HandleCharacterSelect(CharacterModel* character, BaseCharacterItem* item) override;

private:
    bool recruitButtonVisibility = false;
    int _workCycleTime = 0;
    VIEW(WorkerLoader)
};

class PetLoader : public WorkerLoader {
protected:
    const CharacterGroup::Groups& characterGroups() const override { return CharacterGroup::GetPetGroups(); }
    const char* headerAlias() const override { return "character_group_pets"; }
    bool hireWorkerButtonVisible() const override { return false; }
    VIEW(PetLoader)
};

class SettlerLoader : public CharacterGroupLoader {
public:
    void SettleCharacter();  // the first without a home, else the first from another location
    void OnLateFrame() override;

    int dwellingId = 0;

protected:
    const CharacterGroup::Groups& characterGroups() const override { return CharacterGroup::GetSettlerGroups(); }
    std::string itemType() const override { return "settler-character-item"; }
    void PrepareItem(BaseCharacterItem* item) override;

private:
    VIEW(SettlerLoader)
};
