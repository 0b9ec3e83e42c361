/*
 * A mark with two states, switched by one layer's visibility.
 */
#pragma once
#include "ui/UIComponent.h"

class QuestProgressIndicator : public UIContainer {
public:
    void Init() override;
    void SetStateCompleted();
    Ref<UIBitmap> activeStateLayer;
    VIEW(QuestProgressIndicator)
};
