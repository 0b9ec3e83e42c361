/*
 * Keeps the player's resources in an ordered list and in an index by instance id. SetResources
 * fills both from one list, so the two start out in step. Lookups by id go through the index,
 * while the filters walk the list and return new lists. Removal changes the list alone and parks
 * the resource in a third list, which is why the filters and the index can give different answers
 * afterwards.
 */
#include "features/economy/resources/ResourcesProvider.h"
#include "features/economy/resources/ResourceKinds.h"
#include "foundation/Logger.h"

void ResourcesProvider::SetResources(List list) {
    // The list has to be filled first, since the index takes its plain pointers from it. If two
    // resources share an instance id, the later one wins in the index while both stay in the list.
    resources = std::move(list);
    resourcesById = {};
    for (auto& resource : resources) resourcesById[resource->instanceId()] = resource.get();
}

GameResource* ResourcesProvider::GetResource(int id) const {
    auto* found = resourcesById.Find(id);
    return found ? *found : nullptr;
}

ResourcesProvider::List ResourcesProvider::GetResourcesByParams(const ICategoryStrategy<GameResource>& strategy) const {
    try {
        // A strategy that throws yields an empty list, so a caller can't tell a failure from no
        // match except by the log.
        return strategy.GetItems(resources);
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("[resources] resources by params strategy error. ") + fault.what());
        return {};
    }
}

ResourcesProvider::List ResourcesProvider::GetSpecifiedResourcesByParams(
    const ICategoryStrategy<GameResource>& strategy, const std::vector<int>& ids) const {
    try {
        return strategy.GetConcreteItems(resources, ids);
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("[resources] get specified resources by params strategy error. ") + fault.what());
        return {};
    }
}

template<class Test>
static ResourcesProvider::List Pick(const ResourcesProvider::List& all, Test test) {
    // The copy keeps the order of the list and holds its own references, so later changes to the
    // list don't disturb a result already handed out.
    ResourcesProvider::List picked;
    std::ranges::copy_if(all, std::back_inserter(picked), test);
    return picked;
}

ResourcesProvider::List ResourcesProvider::GetResourcesWithTags(const std::vector<int>& tags) const {
    return Pick(resources, [&](auto& resource) { return resource->ContainsTag(tags); });
}

ResourcesProvider::List ResourcesProvider::GetStoredResourcesByType(const std::string& type) const {
    return Pick(resources, [&](auto& resource) { return resource->type() == type; });
}

StoredObjectResource* ResourcesProvider::GetResourcesByObjectId(int storableObjectId) const {
    // A linear search that stops at the first match in list order. The cast comes first because
    // other kinds of resource have no stored object to compare.
    for (auto& resource : resources)
        if (auto* stored = As<StoredObjectResource>(resource); stored && stored->storableObjectId() == storableObjectId)
            return stored;
    return nullptr;
}

// Its id still finds it: the inbox takes what is left of an event only after the event's end.
void ResourcesProvider::RemoveResource(GameResource* resource) {
    // The reference is parked before the erase. The index holds only plain pointers, so if the
    // list had the last reference, erasing it would leave the index pointing at a destroyed
    // resource.
    removed.emplace_back(resource);
    std::erase(resources, resource);
}
