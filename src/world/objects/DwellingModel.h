#pragma once
#include "world/ObjectModel.h"

// A house. Who lives there is known by the characters.
class DwellingModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
    int capacity() const;
    int settleBonus() const;
    std::vector<Ref<CharacterModel>> GetSettledCharacters() const;
    bool hasSettlers() const { return !GetSettledCharacters().empty(); }
    bool hasFreeSlot() const { return static_cast<int>(GetSettledCharacters().size()) < capacity(); }
    Point GetDwellerStartPoint() const { return GetRandomBottomInnerBorderPoint(); }
    void RemoveMovableView() override;  // its people follow it

    static constexpr int settlerMoveDistance = 5;  // how far they stroll

protected:
    GraphicStateData* GetConstructedState() override;
    bool internalRemovable() const override { return !hasSettlers(); }
};
