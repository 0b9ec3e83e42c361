#pragma once
#include "data/quests/Dialogs.h"
#include "world/entities/ObjectModel.h"

class AbstractCharacterData;
class IRenderableItem;

// A story that an object tells once by itself, and again when the player asks for it.
class IObjectDialog : public IDialogModel {
public:
    void ShowViewDialog();
    void ReviewDialogs();
    virtual const DialogData* dialogData() const { return nullptr; }
    void LogDialogViewed() override;
    void LogDialogReviewed() override;
    void LogDialogSkip() override;

    bool isDialogViewed = false;  // as the server has it

private:
    void OpenDialog();
};

// An object that opens something else: it is built like others, and then the player pays for what it opens.
class EntityUnlockModel : public ObjectModel, public IUnlocker, public IObjectDialog {
public:
    using ObjectModel::ObjectModel;
    bool IsEnoughResourcesToUnlock() const override;
    bool IsLevelReachedToUnlock() const override;
    std::string GetUnlockButtonAlias() const override { return ""; }
    Costs GetUnlockCosts() const override { return {}; }
    int GetRequiredLevel() const override { return 0; }
    std::string GetIconUrl() const override;
    std::string GetDescription() const override;
    bool isEnabledToUnlock() const override { return true; }
    std::string GetBuildButtonAlias() const override { return ""; }

    virtual Ref<IEntityAction> CreateUnlockAction() = 0;
    virtual bool IsUnableToUnlock() const { return true; }  // what it opens is still closed
    virtual std::string GetWindowType() const;
    virtual std::vector<IRenderableItem*> GetUnlockEntities() const { return {}; }
    virtual std::vector<int> GetRequiredQuestIds() const { return {}; }
    void Unlock();

    Ref<IEntityAction> GetMainAction() override { return GetShowBuildWindowAction(); }
    Ref<IEntityAction> GetShowBuildWindowAction() override;

protected:
    virtual std::string GetUnlockIconFileUrl() const { return ""; }
    virtual std::string GetDescriptionAlias() const { return ""; }
    void SetBlockedConstructionQuests() override;
    void OnCostsRequirementsMet() override;  // once it is built, its sign is about the unlock
    void OnCostsRequirementsNotMet() override;
    void UpdateConstructedBubbleState() override;
};

// A character joins the player there.
class CharacterUnlockModel : public EntityUnlockModel {
public:
    using EntityUnlockModel::EntityUnlockModel;
    std::string GetUnlockButtonAlias() const override;
    Costs GetUnlockCosts() const override;
    int GetRequiredLevel() const override;
    std::string GetBuildButtonAlias() const override;
    Ref<IEntityAction> CreateUnlockAction() override;
    std::string GetWindowType() const override { return "entity_unlock"; }
    std::vector<int> GetRequiredQuestIds() const override;
    std::string GetQuestDescriptionAlias() const override { return "ui_character_unlocker_required_quest_descr"; }
    const DialogData* dialogData() const override;
    bool isEnabledToUnlock() const override;  // else it tells that there are helpers enough
    AbstractCharacterData* GetCharacter() const;

protected:
    void UpdateGeneralProperties(const RawUserObjectData& record) override;
    std::string GetUnlockIconFileUrl() const override;
    std::string GetDescriptionAlias() const override;
    void UpdateConstructedBubbleParams() override;
};

// Closes a place of the map until it is built up.
class PlaceLockerModel : public ObjectModel, public IObjectDialog {
public:
    using ObjectModel::ObjectModel;
    Ref<IEntityAction> GetShowBuildWindowAction() override;
    std::string GetActionAlias() const;
    const DialogData* dialogData() const override;

protected:
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    Sprite* GetBubbleRequirementsNotMetIcon() const override;
    Sprite* GetBubbleRequirementsMetIcon() const override;
};
