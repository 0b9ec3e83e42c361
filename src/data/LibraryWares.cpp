/*
 * Defines the steps for wares, research, products and VIP levels with empty bodies; calling them
 * changes nothing.
 */
#include "data/Library.h"
#include "data/RawLibrary.h"

void Library::InitWares(RawLibrary&) {}
void Library::InitResearch(RawLibrary&) {}
void Library::InitResearchGroups(RawLibrary&) {}
void Library::InitProducts(RawLibrary&) {}
void Library::InitVipLevels(RawLibrary&) {}
void Library::UpdateWareNames() {}
void Library::UpdateProductNames() {}
void Library::UpdateResearchNames() {}
