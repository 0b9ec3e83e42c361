/*
 * Describes a build-menu category by a fixed name and icon texture name, with a lock flag that can
 * change later.
 */
#pragma once
#include <string>
#include "engine/Object.h"

// A tab of the build menu.
class WareCategoryModel : public Object {
public:
    explicit WareCategoryModel(const std::string& name, const std::string& iconTextureName = "") : name(name), iconTextureName(iconTextureName) {}
    static Ref<WareCategoryModel> CreateStorageCategory(const std::string& name) { return New<WareCategoryModel>(name); }
    // The name serves as the icon's texture name too; a storage category has an empty one.
    static Ref<WareCategoryModel> CreateSocialCategory(const std::string& name) { return New<WareCategoryModel>(name, name); }

    const std::string name, iconTextureName;
    bool isLocked = false;
};
