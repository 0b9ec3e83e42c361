/*
 * Declares the store of the player's resources, which answers by id, by tag, by type, by stored
 * object or by a given strategy. The list holds the references and the index only points into
 * them, so SetResources and RemoveResource must keep whatever the index points to alive.
 */
#pragma once
#include <string>
#include <vector>
#include "engine/core/Dictionary.h"
#include "engine/core/Object.h"

class GameResource;
class StoredObjectResource;
template<class T>
class ICategoryStrategy;

// All resources of the player, in the library's order.
class ResourcesProvider : public Object {
public:
    using List = std::vector<Ref<GameResource>>;
    const List& Resources() const { return resources; }
    void SetResources(List list);
    // Null for an id that was never set.
    GameResource* GetResource(int id) const;
    List GetResourcesByParams(const ICategoryStrategy<GameResource>& strategy) const;  // none if it fails
    List GetSpecifiedResourcesByParams(const ICategoryStrategy<GameResource>& strategy,
                                       const std::vector<int>& ids) const;
    List GetResourcesWithTags(const std::vector<int>& tags) const;
    List GetStoredResourcesByType(const std::string& type) const;
    StoredObjectResource* GetResourcesByObjectId(int storableObjectId) const;  // in which that object is stored
    void RemoveResource(GameResource* resource);

private:
    List resources;
    // Plain pointers, valid as long as the resource is held by one of the two lists.
    Dictionary<int, GameResource*> resourcesById;
    List removed;
};
