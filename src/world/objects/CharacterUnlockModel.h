/*
 * Declares the unlocker whose target is a character. IsUnableToUnlock is not overridden, so the
 * base answer of true stands: the main action keeps offering the window, and the bubble of the
 * built object is not hidden by that check.
 */
#pragma once
#include "world/objects/EntityUnlockModel.h"

class AbstractCharacterData;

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
    // Resolved from the id in the attributes; isEnabledToUnlock uses it to tell recruits from
    // others.
    AbstractCharacterData* GetCharacter() const;

protected:
    void UpdateGeneralProperties(const RawUserObjectData& record) override;
    std::string GetUnlockIconFileUrl() const override;
    std::string GetDescriptionAlias() const override;
    void UpdateConstructedBubbleParams() override;
};
