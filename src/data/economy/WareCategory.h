/*
 * Names the categories that a ware can list and groups them into separate sets for the build,
 * storage and social menus.
 */
#pragma once

// The tabs of the build menu, by the names that wares list.
struct WareCategory {
    // Compare these with a std::string; two character pointers would be compared by address.
    static constexpr auto CHARACTERS = "characters", DECORATIONS = "decorations", PLANTS = "plants",
                          BUILDINGS = "buildings", TREES = "trees", ANIMALS = "animals", NATURE = "nature",
                          DWELLINGS = "dwellings", NEW = "new", PREMIUM = "premium", PETS = "pets",
                          RESOURCE = "resources", STORAGE_OBJECTS = "storage_objects", ALL = "all", SOCIAL = "social",
                          SOCIAL_LIGHT = "social_light", SOCIAL_DARK = "social_dark", SOCIAL_PREMIUM = "social_premium";
    // PLANTS and ALL have constants but are not in this list, and the storage and social names
    // have their own lists below.
    static constexpr const char* BUILD_MENU_CATEGORIES[] = {BUILDINGS,   DWELLINGS, TREES,   ANIMALS,  PETS, CHARACTERS,
                                                            DECORATIONS, NATURE,    PREMIUM, RESOURCE, NEW};
    static constexpr const char* STORAGE_BUILD_MENU_CATEGORIES[] = {STORAGE_OBJECTS};
    static constexpr const char* SOCIAL_BUILD_MENU_CATEGORIES[] = {SOCIAL, SOCIAL_LIGHT, SOCIAL_DARK, SOCIAL_PREMIUM};
};
