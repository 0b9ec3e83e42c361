/*
 * Copies a raw character record into the model that all kinds of character share, and answers
 * questions about looks by scanning the appearances in stored order. Init does the copying, but it
 * sets neither the name nor the appearances, so lookups find nothing until those are added from
 * outside. The list item methods hand over to AreaUnlockItem with the preview picture and the
 * name.
 */
#include "data/characters/AbstractCharacterData.h"
#include "data/DefinitionItems.h"
#include "data/characters/Appearances.h"
#include "data/raw/Characters.h"

CharacterPhrase::CharacterPhrase(const RawCharacterPhrase& raw)
    : PhraseAlias(raw.alias), PhraseChance(raw.chance), PhraseHangsSeconds(raw.hangs_seconds) {}

AbstractCharacterData::AbstractCharacterData(const char* type) : _type(type) {}
AbstractCharacterData::~AbstractCharacterData() = default;

BaseRenderableItem* AbstractCharacterData::Render(const std::string& itemType) {
    return AreaUnlockItem::Render(itemType, this, {iconUrl(), name});
}
BaseRenderableItem* AbstractCharacterData::ReRender(const std::string& itemType, BaseRenderableItem* item) {
    return AreaUnlockItem::ReRender(itemType, item, this, {iconUrl(), name});
}
std::string AbstractCharacterData::GetViewType(const std::string& itemType) {
    return AreaUnlockItem::GetViewType(itemType);
}

// Keeps the points in their raw order, since the order defines the outline.
static std::vector<Vec2> Polygon(const std::vector<RawPoint>& raw) {
    std::vector<Vec2> polygon;
    for (auto& point : raw) polygon.push_back({static_cast<float>(point.x), static_cast<float>(point.y)});
    return polygon;
}

// Meant to run once for each object: the phrases are appended, so a second call would double them.
void AbstractCharacterData::Init(const RawCharacterData& raw) {
    id = raw.id;
    alias = raw.alias;
    locationId = raw.location_id;
    QuestIconFileIDId = raw.quest_icon_file_id;
    speed = raw.speed;
    description = raw.description;
    if (raw.start_point)
        StartPoint.emplace(static_cast<float>(raw.start_point->x), static_cast<float>(raw.start_point->y));
    // Only a missing value becomes 300; an explicit 0 stays 0.
    SecsBetweenPhrases = raw.secs_between_phrases.value_or(300);
    // Missing and 0 both mean no; any other number means yes.
    NpcCanWalk = raw.npc_can_walk.value_or(0) != 0;
    CanBeSelected = raw.can_be_selected.value_or(0) != 0;
    for (auto& phrase : raw.interval_phrases) RandomIntervalPhrases.emplace_back(phrase);
    for (auto& phrase : raw.on_tap_phrases) RandomOnTapPhrases.emplace_back(phrase);
    // Without this config both polygons stay empty. Steps added below this return are skipped for
    // such characters.
    if (!raw.hit_area_config) return;
    walkHitPolygon = Polygon(raw.hit_area_config->walk_hit_polygon);
    swimHitPolygon = Polygon(raw.hit_area_config->swim_hit_polygon);
}

AppearanceData* AbstractCharacterData::GetDefaultAppearance() const {
    for (auto& appearance : appearances)
        if (appearance->isFree()) return appearance;
    return nullptr;
}

AppearanceData* AbstractCharacterData::GetAppearance(int appearanceId) const {
    for (auto& appearance : appearances)
        if (appearance->id == appearanceId) return appearance;
    return nullptr;
}

// The default appearance comes through a virtual call, so a satellite uses its first one, free or
// not, and throws if it has none. For the others, having no free appearance, or no free skin in
// it, gives an empty address.
std::string AbstractCharacterData::GetPreviewUrl() const {
    AppearanceData* appearance = GetDefaultAppearance();
    SkinData* skin = appearance ? appearance->GetDefaultSkin() : nullptr;
    return skin ? skin->previewFileUrl : "";
}

void AbstractCharacterData::AddWare(CharacterWareData* ware) {
    // Compares pointers, so the same ware is kept once, but two objects with equal content would
    // both stay.
    if (!std::ranges::count(_wares, ware)) _wares.push_back(ware);
}
