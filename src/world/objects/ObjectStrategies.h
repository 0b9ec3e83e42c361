#pragma once
#include <string_view>
#include "world/entities/ObjectModel.h"

// Which of the placed objects somebody wants. All keep the order of the list.
template<class T>
class IObjectStrategy {
public:
    using Objects = std::vector<Ref<T>>;
    virtual T* GetObject(const Objects& objects) const = 0;
    virtual Objects GetObjects(const Objects& objects) const = 0;
};

// The nearest to a place, or the one that the comparison prefers: below 0 the second, above 0 the first.
// Of objects about as far away the last wins.
template<class T>
T* SelectOptimalObject(const std::vector<Ref<T>>& objects, Vec2 position, int (*comparison)(T*, T*) = nullptr) {
    T* best = nullptr;
    for (T* next : objects) {
        const int preferred = best && comparison ? comparison(best, next) : 0;
        if (!best || preferred < 0 || (preferred == 0 && PositionComparer::CompareByDistance(best, next, position) < 1))
            best = next;
    }
    return best;
}

class ConcreteObjectStrategy : public IObjectStrategy<ObjectModel> {
public:
    explicit ConcreteObjectStrategy(int id) : id(id) {}
    ObjectModel* GetObject(const Objects& objects) const override {
        auto found = std::ranges::find_if(objects, [this](auto& object) { return object->instanceId() == id; });
        return found == objects.end() ? nullptr : found->get();
    }
    Objects GetObjects(const Objects&) const override { return {}; }

    const int id;  // the server's
};

// Those that pass a test. Whoever asks for one must know that there is one.
template<class T>
class FilteringStrategy : public IObjectStrategy<T> {
public:
    using typename IObjectStrategy<T>::Objects;
    T* GetObject(const Objects& objects) const override { return GetObjects(objects).at(0); }
    Objects GetObjects(const Objects& objects) const override {
        Objects found;
        for (auto& object : objects)
            if (Fits(object)) found.push_back(object);
        return found;
    }

protected:
    virtual bool Fits(T* object) const = 0;
};

class ObjectStaticIdsStrategy : public FilteringStrategy<ObjectModel> {
public:
    explicit ObjectStaticIdsStrategy(std::vector<int> ids) : ids(std::move(ids)) {}

    std::vector<int> ids;  // of the library

protected:
    bool Fits(ObjectModel* object) const override { return std::ranges::count(ids, object->libraryId()); }
};

class ObjectTagsStrategy : public FilteringStrategy<ObjectModel> {
public:
    explicit ObjectTagsStrategy(std::vector<int> tags) : tags(std::move(tags)) {}

    const std::vector<int> tags;

protected:
    bool Fits(ObjectModel* object) const override { return !tags.empty() && object->ContainsTag(tags); }
};

template<class T>
class ObjectTypeStrategy : public FilteringStrategy<T> {
public:
    using typename IObjectStrategy<T>::Objects;
    ObjectTypeStrategy(std::vector<std::string> objectTypes, bool checkConstruct)
        : objectTypes(std::move(objectTypes)), checkConstruct(checkConstruct) {}
    T* GetObject(const Objects& objects) const override {
        auto found = this->GetObjects(objects);
        return found.empty() ? nullptr : found[0].get();
    }

    const std::vector<std::string> objectTypes;
    const bool checkConstruct;  // only finished ones

protected:
    bool Fits(T* object) const override {
        return std::ranges::count(objectTypes, object->type()) && (!checkConstruct || object->isConstructed());
    }
};

// The nearest, if it stands within so many cells of the target's sides.
class NearestObjectWithLimitStrategy : public IObjectStrategy<ObjectModel> {
public:
    NearestObjectWithLimitStrategy(ObjectModel* target, float isoLimit) : target(target), isoLimit(isoLimit) {}
    ObjectModel* GetObject(const Objects& objects) const override {
        auto* nearest = SelectOptimalObject(objects, target->GetPosition());
        if (!nearest) return nullptr;
        const Rect &a = nearest->bounds, &b = target->bounds;
        const bool near = a.x < b.x + b.width + isoLimit && a.x + a.width > b.x - isoLimit &&
                          a.y < b.y + b.height + isoLimit && a.y + a.height > b.y - isoLimit;
        return near ? nearest : nullptr;
    }
    Objects GetObjects(const Objects&) const override { return {}; }

    const Ref<ObjectModel> target;
    const float isoLimit;
};
