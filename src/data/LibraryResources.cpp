/*
 * Defines the steps for resources, storages, random sets, boosters, collections, modifiers and
 * perks, and for renewing names, with empty bodies. They create no helper and fill no table when
 * called.
 */
#include "data/Library.h"
#include "data/RawLibrary.h"

void Library::CreateResourceDataHelper(RawLibrary&) {}
void Library::InitFertilizerGroup(RawLibrary&) {}
void Library::InitResources(RawLibrary&) {}
void Library::InitStorages(RawLibrary&) {}
void Library::InitRandomSets(RawLibrary&) {}
void Library::InitBoosterCategories(RawLibrary&) {}
void Library::InitCollections(RawLibrary&) {}
void Library::InitAvatarResources(RawLibrary&) {}
void Library::InitModifiers(RawLibrary&) {}
void Library::InitPerkResources(RawLibrary&) {}
void Library::UpdateResourceNames() {}
void Library::UpdateFertilizerGroupNames() {}
