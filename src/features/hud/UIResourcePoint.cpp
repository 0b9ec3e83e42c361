/*
 * Maps a resource id to the centre of its bar on the screen, using the ids the game's config gives
 * to seven resources.
 */
#include "features/hud/UIResourcePoint.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"

// A missing place gives the zero point, so callers needn't check for null.
Vec2 UIResourcePoint::GetCenter(const SceneObject* place) { return place ? place->worldRect().center() : Vec2(); }

Vec2 UIResourcePoint::GetPointByResourceId(int id) const {
    const GameConfig& config = *Library::Instance().config;
    const std::pair<int, SceneObject*> places[] = {
        {config.experienceResourceId, resExpTransform}, {config.energyResourceId, resEnergyTransform},
        {config.basicResourceId, resBasicTransform},    {config.premiumResourceId, resPremiumTransform},
        {config.waterResourceId, resWaterTransform},    {config.socialResultResourceId, resSocialTransform},
        {config.vipResourceId, resVipTransform}};
    for (auto& [resource, place] : places)
        if (resource == id) return GetCenter(place);
    // Reached only by ids outside the table; a listed resource whose bar is null has already
    // returned the zero point.
    return storage();
}
