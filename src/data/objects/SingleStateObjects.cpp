/*
 * Supplies the default attributes and look of single-state objects: it creates
 * SingleStateAttributes and reads their one state back.
 */
#include "data/objects/SingleStateObjects.h"
#include "data/graphics/GraphicStates.h"
#include "data/objects/ObjectAttributes.h"

Ref<AbstractObjectAttributes> SingleStateObjectData::CreateObjectAttributes() const {
    return New<SingleStateAttributes>();
}
GraphicStateData* SingleStateObjectData::GetDefaultConstructedState() const {
    return AttributesAs<SingleStateAttributes>().state;
}
