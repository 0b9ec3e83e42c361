#pragma once
#include "world/entities/ObjectModel.h"

class QuestWaveSetModel;

// Stands for the wave set that runs: it grows with the player's points and opens the set's window.
class QuestWaveSetObjectModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;

    Ref<IEntityAction> GetMainAction() override;
    void AfterBuildCommandUpdate() override;

protected:
    void AfterNew() override;
    GraphicStateData* GetConstructedState() override;
    void UpdateConstructedBubbleState() override;
    void UpdateConstructedBubbleParams() override;

private:
    bool IsVisitingNeighbour() const;
    QuestWaveSetModel* activeSet() const;  // none at a neighbour's
    void UpdateGraphicState();
};
