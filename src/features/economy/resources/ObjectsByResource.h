#pragma once
#include <map>
#include <vector>
#include "engine/core/Object.h"

class ObjectModel;

// Objects under each resource that they give, in the order in which they came.
class ObjectsByResource {
public:
    using Objects = std::vector<Ref<ObjectModel>>;

    void Add(ObjectModel* object, const std::vector<int>& resourceIds);  // in place of what it gave before
    void Remove(const ObjectModel* object);
    Objects Get(const std::vector<int>& resourceIds) const;  // each of them once

private:
    std::map<int, std::vector<Weak<ObjectModel>>> givers;
    std::map<const ObjectModel*, std::vector<int>> given;
};
