/*
 * Loads resources and the tables around them: fertilizer groups, storages, random sets,
 * collections and modifiers. Helpers give other parts access to resources and groups without a
 * copy of the tables. Some tables are joined from two others, so avatar resources need the icons
 * and resources loaded, and perk resources need the resources and modifiers. Resource names are
 * empty of translation until UpdateResourceNames runs.
 */
#include "app/base/Translator.h"
#include "data/AvatarIcons.h"
#include "data/economy/FertilizerGroups.h"
#include "data/economy/Modifiers.h"
#include "data/economy/RandomSets.h"
#include "data/economy/Resources.h"
#include "data/library/AddNew.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/library/RawLibrary.h"
#include "data/quests/Collections.h"
#include "data/raw/Modifiers.h"
#include "data/raw/RandomSets.h"
#include "data/raw/Resources.h"
#include "data/raw/Storages.h"
#include "foundation/Logger.h"

void Library::CreateResourceDataHelper(RawLibrary&) {
    // The callback looks a resource up when it is called, so the helper can be created before any
    // resource is loaded.
    resourceDataHelper = New<ResourceDataHelper>([this](int id) { return GetResourceData(id); });
}

void Library::InitFertilizerGroup(RawLibrary& raw) {
    fertilizerGroups.clear();
    // The helper gets the address of the list, not its contents, and is created before the early
    // return, so it exists even when there are no groups.
    fertilizerGroupHelper = New<FertilizeGroupHelper>(&fertilizerGroups);
    if (!raw.fertilizer_groups) return;
    MakeEach(*raw.fertilizer_groups, "[library] create fertilizer group {0} error. {1}",
             [this](auto& record) { fertilizerGroups.push_back(New<FertilizerGroupData>(record)); });
}

void Library::InitResources(RawLibrary& raw) {
    resources.clear();
    MakeEach(Need(raw.resources, "resources"), "[library] create resource {0} error. {1}", [this](auto& record) {
        auto resource = RawResourceDataFormatter::GetAbstractResourceData(record);
        if (auto* fertilizer = As<FertilizerResourceData>(resource))
            fertilizer->fertilizerGroup = fertilizerGroupHelper->GetFertilizerGroupByResource(resource->id);
        resource->iconUrl = GetFileUrl(resource->iconFileId);
        // With equal ids the later resource replaces the earlier one.
        resources[resource->id] = resource;
    });
}

void Library::InitStorages(RawLibrary& raw) {
    _storages.clear();
    if (!raw.storages) return;
    MakeEach(*raw.storages, "[library] create storage {0} error. {1}",
             [this](auto& storage) { AddNew(_storages, storage.id, storage, "storage"); });
}

void Library::InitRandomSets(RawLibrary& raw) {
    randomSets.clear();
    MakeEach(Need(raw.random_sets, "random_sets"), "[library] create random set error. Set id:{0}. Error: {1}",
             [this](auto& record) {
                 // Records with an empty id are skipped, as they could not be told apart by key.
                 if (!record.id.empty()) randomSets[record.id] = New<RandomSetData>(record);
             });
}

void Library::InitCollections(RawLibrary& raw) {
    collections.clear();
    if (!raw.collections) return;
    MakeEach(*raw.collections, "[library] create collection {0} error. {1}",
             [this](auto& record) { collections.push_back(New<CollectionData>(record)); });
    // Collections with the same index keep the order in which they were added.
    std::ranges::stable_sort(collections, {}, [](auto& collection) { return collection->index; });
}

void Library::InitAvatarResources(RawLibrary&) {
    AvatarResources.clear();
    for (auto& [id, icon] : avatarIcons) {
        // An id of 0 or less means the icon needs no resource, which is not an error.
        if (icon->requiredResourceId <= 0) continue;
        // The key is the resource id, so several icons that need the same resource share one
        // entry.
        if (auto* resource = GetResourceData(icon->requiredResourceId)) AvatarResources[resource->id] = resource;
        else
            Logger::LogError("Avatar icon " + std::to_string(id) + ": no resource " +
                             std::to_string(icon->requiredResourceId));
    }
}

void Library::InitModifiers(RawLibrary& raw) {
    // A missing or empty table keeps the modifiers loaded earlier, unlike most tables here.
    if (!raw.modifiers || raw.modifiers->empty()) return;
    Modifiers.clear();
    MakeEach(*raw.modifiers, "[library] create modifier {0} error. {1}", [this](auto& record) {
        AddNew(Modifiers, record.id, ModifierFactory::CreateObjectFromData(record), "modifier");
    });
}

void Library::InitPerkResources(RawLibrary&) {
    PerkResources.clear();
    for (auto& [id, resource] : resources) {
        auto* perk = As<PerkResourceData>(resource);
        if (!perk) continue;
        // The key is the perk object itself, not its id, so this table must be rebuilt after
        // InitResources creates new objects.
        if (auto* modifier = Modifiers.Find(perk->modifierId)) PerkResources[perk] = *modifier;
        else Logger::LogError("Perk " + std::to_string(id) + ": no modifier " + std::to_string(perk->modifierId));
    }
}

// An unknown id gives null without a log entry, which leaves it to callers such as
// InitAvatarResources to report it.
AbstractResourceData* Library::GetResourceData(int id) const {
    auto* resource = resources.Find(id);
    return resource ? resource->get() : nullptr;
}

std::vector<AbstractResourceData*> Library::GetResourcesByTags(const std::vector<int>& tags) const {
    std::vector<AbstractResourceData*> found;
    for (auto& [id, resource] : resources)
        if (resource->ContainsTag(tags)) found.push_back(resource);
    return found;
}

std::vector<int> Library::GetResourceIdsFromTags(const std::vector<int>& tags) const {
    std::vector<int> ids;
    // Ids come out in the same order as the resources found by GetResourcesByTags.
    for (auto* resource : GetResourcesByTags(tags)) ids.push_back(resource->id);
    return ids;
}

// Needs the config to be set and its premium resource to be loaded, as there is no fallback. The
// name is the one last stored by UpdateResourceNames.
std::string Library::premiumResourceName() const { return resources.at(config->premiumResourceId)->name; }
std::string Library::premiumResourceIconUrl() const { return resources.at(config->premiumResourceId)->iconUrl; }
std::string Library::experienceResourceIconUrl() const { return resources.at(config->experienceResourceId)->iconUrl; }
// The config must be set here too, but a resource that is not loaded gives null.
AbstractResourceData* Library::socialResourceData() const { return GetResourceData(config->socialResultResourceId); }

const RawStorageData* Library::GetStorageData(int id) const { return _storages.Find(id); }

RandomSetData* Library::GetRandomSetData(const std::string& id) const {
    auto* set = randomSets.Find(id);
    return set ? set->get() : nullptr;
}

void Library::UpdateResourceNames() {
    // Overwrites the name and leaves the alias, so it can be repeated after a change of language.
    for (auto& [id, resource] : resources) resource->name = Translate(resource->alias);
}

void Library::UpdateFertilizerGroupNames() {
    for (auto& group : fertilizerGroups) group->name = Translate(group->alias);
}
