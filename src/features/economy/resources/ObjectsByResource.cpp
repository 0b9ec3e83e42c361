/*
 * Keeps two maps in step, from a resource to its objects and from an object to its resources, so
 * that an object can be changed or removed without a search through every list.
 */
#include "features/economy/resources/ObjectsByResource.h"
#include <algorithm>
#include "world/entities/ObjectModel.h"

namespace {
template<class List, class T>
bool Has(const List& list, const T& value) {
    return std::find(list.begin(), list.end(), value) != list.end();
}
}  // namespace

void ObjectsByResource::Add(ObjectModel* object, const std::vector<int>& resourceIds) {
    // Only the difference is applied: from {1, 2} to {2, 3} the object leaves 1, keeps its place
    // in 2 and goes to the end of 3.
    std::vector<int>& before = given[object];
    for (int id : before)
        if (!Has(resourceIds, id)) std::erase_if(givers[id], [object](ObjectModel* one) { return one == object; });
    for (int id : resourceIds)
        if (!Has(givers[id], object)) givers[id].emplace_back(object);
    before = resourceIds;
}

void ObjectsByResource::Remove(const ObjectModel* object) {
    const auto found = given.find(object);
    if (found == given.end()) return;
    // Entries whose object no longer exists go too.
    for (int id : found->second)
        std::erase_if(givers[id], [object](ObjectModel* one) { return !one || one == object; });
    given.erase(found);
}

ObjectsByResource::Objects ObjectsByResource::Get(const std::vector<int>& resourceIds) const {
    Objects found;
    for (int id : resourceIds) {
        const auto list = givers.find(id);
        if (list == givers.end()) continue;
        for (ObjectModel* object : list->second)
            if (object && !Has(found, object)) found.emplace_back(object);
    }
    return found;
}
