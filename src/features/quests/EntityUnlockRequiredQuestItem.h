#pragma once
#include "data/Forward.h"
#include "ui/lists/BaseRenderableItem.h"

// The picture of a quest that something waits for.
class EntityUnlockRequiredQuestItem : public BaseRenderableItem {
public:
    std::string GetIconUrl() const override;

    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    void DrawTick() { tick->SetActive(true); }

    Signal<int> showQuestWindowSignal;  // at the first tap
    Ref<SceneObject> tick;

protected:
    void OnMouseClickHandler() override;

private:
    Ref<QuestData> data;
    bool isProcessing = false;
    VIEW(EntityUnlockRequiredQuestItem)
};
