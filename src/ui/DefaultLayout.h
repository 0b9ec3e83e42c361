#pragma once
#include "engine/scene/Layout.h"

// The default look of views whose template doesn't place their parts: each part gets a kind by its class or its mark,
// and each kind its place in a window, a panel or an item. Ordinary rows, columns and grids do the rest.
void InstallDefaultLayout();
