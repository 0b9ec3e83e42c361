/*
 * Creates the game objects, indexes them by id and by type, and joins them to one another and to
 * the resources that store them. InitObjects hands the factory the resource, fertilizer, plan and
 * layer helpers, so those must be created first. Evolutions and stored resources are linked in
 * later passes, which need the object table complete, and for stored resources the resource table
 * too.
 */
#include "app/base/Translator.h"
#include "data/economy/Resources.h"
#include "data/graphics/Layers.h"
#include "data/library/AddNew.h"
#include "data/library/Library.h"
#include "data/library/RawLibrary.h"
#include "data/objects/ObjectFactory.h"
#include "data/raw/Objects.h"
#include "foundation/Logger.h"

void Library::InitObjectLayers(RawLibrary& raw) {
    objectLayerHelper = New<GraphicLayerHelper>(Need(raw.object_layers, "object_layers"));
}

void Library::InitObjects(RawLibrary& raw) {
    // Throwing before the clears keeps the objects loaded earlier.
    if (!raw.objects) throw DataError("[Library] initObjects rawData must be not null");
    objects.clear();
    objectsByType.clear();
    MakeEach(*raw.objects, "[Library] create object {0} error. {2}: {1}", [this](auto& record) {
        auto object = ObjectFactory::CreateObjectFromData(record, resourceDataHelper, fertilizerGroupHelper,
                                                          planDataHelper, objectLayerHelper);
        if (object->iconFileId) object->iconUrl = GetFileUrl(object->iconFileId);
        objects[object->id] = object;
        objectsByType[object->type()].push_back(object);
    });
}

// A separate pass, because an object may evolve into one that comes later in the table. If object
// 5 evolves into 8 and affect_ware_limit is 1, object 8 gets 5 as a parent id; with other values
// of the flag nothing is recorded.
void Library::InitObjectEvolutions(RawLibrary&) {
    for (auto& [id, object] : objects) {
        if (!object->evolution || object->evolution->affect_ware_limit != 1) continue;
        if (AbstractObjectData* evolved = GetObjectData(object->evolution->object_id))
            evolved->AddAffectWareEvolutionParentId(id);
        else
            Logger::LogError("Object " + std::to_string(id) +
                             " evolves into a missing one: " + std::to_string(object->evolution->object_id));
    }
}

void Library::SetStoredResourceToObjects(RawLibrary&) {
    for (auto& [id, resource] : resources) {
        auto* stored = As<StoredObjectResourceData>(resource);
        if (!stored) continue;
        if (AbstractObjectData* object = GetObjectData(stored->objectId)) {
            // If several resources store the same object, the last one visited stays in
            // storableResource.
            object->storableResource = stored;
            // The link back from resource to object is set for custom decorations alone; for other
            // types storableObject is not touched here.
            if (object->type() == ObjectType::TYPE_CUSTOM_DECORATION) stored->storableObject = object;
            continue;
        }
        Logger::LogError("Library object " + std::to_string(stored->objectId) +
                         " not found for stored object resource " + std::to_string(id));
    }
}

void Library::UpdateObjectNames() {
    for (auto& [id, object] : objects) object->name = Translate(object->alias);
}

void Library::UpdateObjectUpgradeNames() {
    for (auto& [id, object] : objects) object->constructionBehavior.UpdateObjectUpgradeNames();
}

AbstractObjectData* Library::GetObjectData(int id) const {
    if (auto* found = objects.Find(id)) return *found;
    Logger::LogError("[Library]getObjectData _objects == null");
    return nullptr;
}

// Results are grouped in the order of types, and a type given twice is returned twice. Looking up
// an unknown type adds an empty list to objectsByType, which is why this method is not const.
std::vector<AbstractObjectData*> Library::GetObjectsByTypes(const std::vector<std::string>& types) {
    std::vector<AbstractObjectData*> found;
    for (auto& type : types) {
        auto& ofType = objectsByType[type];
        found.insert(found.end(), ofType.begin(), ofType.end());
    }
    return found;
}

std::vector<AbstractObjectData*> Library::GetObjectsByTags(const std::vector<int>& tags) const {
    std::vector<AbstractObjectData*> found;
    // No tags means no objects, whatever ContainsTag would say of an empty list.
    if (tags.empty()) return found;
    for (auto& [id, object] : objects)
        if (object->ContainsTag(tags)) found.push_back(object);
    return found;
}
