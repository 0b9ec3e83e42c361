#pragma once
#include "engine/core/Object.h"
#include "features/quests/IQuestBookEntity.h"

// The only page of an empty quest book.
class ZeroQuestPlaceholderModel : public Object, public IQuestBookEntity {
public:
    std::string GetItemPrefab(const std::string&) const override {
        return "Prefabs/Windows/QuestWindow/ZeroQuestPlaceholderItem";
    }
};
