/*
 * An interactive component that holds one text field, EventLabel.
 */
#pragma once
#include "ui/UIComponent.h"

class EventResourceLabel : public InteractiveUIComponent {
public:
    Ref<TextField> EventLabel;
    VIEW(EventResourceLabel)
};
