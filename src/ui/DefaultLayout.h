#pragma once
#include "engine/scene/Layout.h"

// The default look of views whose template doesn't place their parts: each part gets a kind by its class or its mark,
// and each kind its place in a window, a panel or an item. Ordinary rows, columns and grids do the rest.
void InstallDefaultLayout();

// An amount at a chip's lower right. The larger the chip, the further from its rim.
void PutAmount(SceneObject* text);
