/*
 * Declares the model of an area opened in phases. Outside callers go through the main action, the
 * use call and the cost queries, while the protected overrides hook into the object's life cycle:
 * record update, bubble, hint and removal.
 */
#pragma once
#include "world/entities/ObjectModel.h"

class PhaseAreaUnlockObjectData;
class PhaseAreaUnlockObjectHint;

// The avatar works an area open, phase by phase.
class PhaseAreaUnlockObjectModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
    Ref<IEntityAction> GetMainAction() override;  // first the hint, then the work
    Ref<IEntityAction> GetObjectUseAction();
    Ref<CostModel> GetUsageCost() const;
    bool IsEnoughCostToUse() const;
    void OnObjectUse();
    void OnBubbleClick() override { ShowLockedQuest(); }
    void ShowLockedQuest() const;
    void AddToUseQueue() override;
    const std::string& AnimationStateAlias() const;
    const std::vector<int>& GetRequiredQuestIds() const;
    // Counts from 0 and is overwritten by each valid record. A value equal to the number of phases
    // means that all are done, so check it before using it for a lookup by phase.
    int phaseIndex = 0;

protected:
    ObjectHintBase* CreateHint() override;
    void UpdateHint() override;
    void AfterRemove() override;
    GraphicStateData* GetConstructedState() override;
    void SetBlockedConstructionQuests() override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    void UpdateConstructedBubbleState() override;
    void UpdateConstructedBubbleParams() override;

private:
    PhaseAreaUnlockObjectData& definition() const;
    PhaseAreaUnlockObjectHint* priceHint() const;  // while it is shown
};
