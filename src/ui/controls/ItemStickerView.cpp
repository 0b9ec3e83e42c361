/*
 * Registers ItemStickerView with its interactive base, without parts.
 */
#include "ui/controls/ItemStickerView.h"
#include "engine/scene/Parts.h"

PARTS(ItemStickerView, InteractiveUIComponent)
