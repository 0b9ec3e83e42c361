#pragma once
#include "features/quests/book/QuestConditionItems.h"

// The condition in a row of a set. Once its quest is over it shows a tick or a cross, and no buttons.
class QuestSetConditionItemBase : public QuestConditionItemBase {
public:
    void DrawItem() override;
    void OnUpdateConditionData() override;
    virtual void RenderCompleteState();
    void ReRenderCompleteState();  // the tick pops in
    void RenderExpiredState();

    Ref<SceneObject> tickIconImage, crossIconImage;

private:
    void RenderState();
    void AnimateShowTickIcon();

    bool isOver = false;
    VIEW(QuestSetConditionItemBase)
};

// Only tells; it has no buttons.
class QuestSetConditionItemInfo : public QuestSetConditionItemBase {
public:
    void InitButtonContainer() override { questConditionButtonContainer->SetVisible(false); }
    void OnUpdateConditionData() override {}
    VIEW(QuestSetConditionItemInfo)
};
