#pragma once
#include "ui/UIComponent.h"

class QuestProgressIndicator;

// A dot for each condition of a quest, lit for those that are done.
class QuestConditionIndicator : public UIContainer {
public:
    void Show() { isAnimationActive = true; }
    void Hide() { isAnimationActive = false; }
    void SetProgressValue(size_t count);

    std::vector<Ref<QuestProgressIndicator>> indicators;
    bool isAnimationActive = false;

private:
    VIEW(QuestConditionIndicator)
};
