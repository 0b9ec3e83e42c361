#pragma once
#include "world/objects/FakeWorkTargetModel.h"

// A house.
class DwellingModel : public FakeWorkTargetModel {
public:
    using FakeWorkTargetModel::FakeWorkTargetModel;
    int capacity() const;
    int settleBonus() const;
    std::vector<Ref<CharacterModel>> GetSettledCharacters() const;  // in the order in which they came
    bool hasSettlers() const { return !GetSettledCharacters().empty(); }
    bool hasFreeSlot() const { return static_cast<int>(GetSettledCharacters().size()) < capacity(); }
    void SettleCharacter(CharacterModel* character);  // throws when it is full, or lives here already
    void EvictCharacter(CharacterModel* character);
    Point GetDwellerStartPoint() const { return GetRandomBottomInnerBorderPoint(); }
    Ref<IEntityAction> GetMainAction() override;  // its window
    void RemoveMovableView() override;            // its people follow it

    static constexpr int settlerMoveDistance = 5;  // how far they stroll

protected:
    GraphicStateData* GetConstructedState() override;
    bool storable() const override { return !hasSettlers() && FakeWorkTargetModel::storable(); }
    bool internalRemovable() const override { return !hasSettlers() && FakeWorkTargetModel::internalRemovable(); }
    bool NeedToShowConstructedBubble() const override { return false; }

private:
    std::vector<Weak<CharacterModel>> settledCharacters;
};
