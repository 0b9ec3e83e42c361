#pragma once
#include "features/quests/book/QuestConditionItems.h"

// What a step of an achievement asks for, as a picture with its count. A tap tells more.
class AchievementConditionItem : public QuestConditionItemBase {
public:
    static constexpr float lockedAlpha = 0.5f;

    std::string GetDescription() const override { return ""; }
    void SetLockStatus(bool locked);
    void InitButtonContainer() override {}
    void OnUpdateConditionData() override;
    void Clear() override;

    Ref<SceneObject> tick;

protected:
    void OnMouseClickHandler() override;
    void InitHint() override;

private:
    bool isLocked = false;
    VIEW(AchievementConditionItem)
};
