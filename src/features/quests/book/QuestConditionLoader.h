#pragma once
#include "features/quests/book/QuestConditionItems.h"

// A list of conditions with a number of places: those left over stay empty. A condition that was completed since the
// last draw jumps for joy.
class QuestConditionLoader : public QuestConditionItemLoader {
public:
    static constexpr auto EmptyRow = "Prefabs/Windows/QuestWindow/EmptyConditionItem";
    static constexpr auto EmptyQuickAccessRow = "Prefabs/Windows/QuestWindow/Conditions/EmptyQuickAccessCondition";
    static constexpr auto EmptyMapCard = "Prefabs/Controls/Item/QuestMap/Conditions/EmptyQuestMapConditionItem";

    QuestConditionLoader(std::string itemType, ItemContainer* container, size_t maxItemCount, std::string emptyPath);

protected:
    void Draw(const std::vector<Ref<QuestConditionModel>>& models) override;

private:
    void FillEmptyPlaces(size_t count);

    const size_t maxItemCount;
    const std::string emptyPath;
    std::vector<Ref<QuestConditionModel>> openConditions;  // at the last draw
    std::vector<Ref<BaseRenderableItem>> emptyItems;
};
