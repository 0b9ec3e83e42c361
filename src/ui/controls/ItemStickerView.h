/*
 * An interactive component whose Init with two texts ignores both and runs the plain one.
 */
#pragma once
#include "ui/UIComponent.h"

class ItemStickerView : public InteractiveUIComponent {
public:
    using InteractiveUIComponent::Init;
    void Init(const std::string& /*stickerName*/, const std::string& /*hintText*/) { Init(); }
    VIEW(ItemStickerView)
};
