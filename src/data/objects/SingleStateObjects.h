/*
 * Gives map objects with a single graphic state a common base, so that most kinds need only a
 * constructor naming their object type. The base creates the attributes and returns their state as
 * the default look.
 */
#pragma once
#include "data/objects/AbstractObjectData.h"

// Objects with one look.
class SingleStateObjectData : public AbstractObjectData {
public:
    // An override must return attributes derived from SingleStateAttributes, because
    // GetDefaultConstructedState below reads the state through that class.
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override;
    // The pointer is borrowed from the attributes, which hold the state in a Ref.
    GraphicStateData* GetDefaultConstructedState() const override;

protected:
    using AbstractObjectData::AbstractObjectData;
};

// Opens the customization of the player's character.
class CustomizationObjectData : public SingleStateObjectData {
public:
    CustomizationObjectData() : SingleStateObjectData(ObjectType::TYPE_CUSTOMIZATION_OBJECT) {}
};

class ObjectPassData : public SingleStateObjectData {
public:
    ObjectPassData() : SingleStateObjectData(ObjectType::TYPE_OBJECT_PASS) {}
};

// The bed on which a crop grows.
class PlotObjectData : public SingleStateObjectData {
public:
    PlotObjectData() : SingleStateObjectData(ObjectType::TYPE_PLOT) {}
};

class StorageObjectData : public SingleStateObjectData {
public:
    StorageObjectData() : SingleStateObjectData(ObjectType::TYPE_STORAGE_OBJECT) {}
};

class VisitPortalObjectData : public SingleStateObjectData {
public:
    VisitPortalObjectData() : SingleStateObjectData(ObjectType::TYPE_VISIT_PORTAL) {}
};

// Where visitors arrive.
class VisitStartPointObjectData : public SingleStateObjectData {
public:
    VisitStartPointObjectData() : SingleStateObjectData(ObjectType::TYPE_VISIT_START_POINT) {}
};
