/*
 * Follows the modifier that a perk switches on, and supplies the perk's icons, texts, list item
 * and end time. AfterNew subscribes to the modifiers handler; a modifier for this resource is then
 * kept and watched until its removal, and both events reach listeners through
 * ModifierChangeSignal.
 */
#include "features/economy/resources/PerkGameResource.h"
#include "data/library/Library.h"
#include "data/seasons/Episodes.h"
#include "data/seasons/Events.h"
#include "data/seasons/Seasons.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/lists/BaseRenderableItem.h"

void PerkGameResource::AfterNew() {
    if (auto* modifiers = handler ? handler->modifiersHandler() : nullptr)
        modifiers->AddModifierSignal().Add(this, &PerkGameResource::OnModifierAdded);
}

void PerkGameResource::OnModifierAdded(ModifierModel* modifier) {
    // The signal reports modifiers of other resources as well.
    if (modifier->ResourceId() != instanceId()) return;
    ActiveModifier = modifier;
    modifier->RemoveSignal.Add(this, &PerkGameResource::OnModifierRemove);
    ModifierChangeSignal.Invoke();
}

// Asks the handler instead of looking at ActiveModifier, which stays set after its modifier is
// removed.
bool PerkGameResource::IsModifierActive() const {
    auto* modifiers = handler ? handler->modifiersHandler() : nullptr;
    return modifiers && modifiers->HasModifier(ModifierId());
}
AbstractModifierData* PerkGameResource::GetModifierData() const {
    return Library::Instance().Modifiers.at(ModifierId());
}
std::string PerkGameResource::BackgroundLargeIconUrl() const {
    return Library::Instance().GetFilePath(data<PerkResourceData>().backgroundLargeFileId);
}
std::string PerkGameResource::BackgroundSmallIconUrl() const {
    return Library::Instance().GetFilePath(data<PerkResourceData>().backgroundSmallFileId);
}
std::string PerkGameResource::GetInactiveModifierDescription() {
    const std::string own = data<PerkResourceData>().GetInactiveModifierDescription();
    return own.empty() ? GetDescription() : own;
}

BaseRenderableItem* PerkGameResource::Render(const std::string& itemType) {
    return itemType == "default"
               ? PrefabUtil::CreateItem<BaseRenderableItem>(this, "Prefabs/Items/Perks/PerkScrollItem")
               : GameResource::Render(itemType);
}
BaseRenderableItem* PerkGameResource::ReRender(const std::string& itemType, BaseRenderableItem* item) {
    if (itemType != "default") return GameResource::ReRender(itemType, item);
    // An item built from another prefab, or none at all, is returned as it came.
    if (item && static_cast<Component*>(item)->viewClass().Is("PerkScrollItem")) item->Init(this);
    return item;
}

// Empty when the content is not found or its end time is 0.
template<class T>
static std::optional<int> EndOf(const T* content) {
    return content && content->endTime ? std::optional(content->endTime) : std::nullopt;
}
// The perk's own end time wins, then the first id that is set decides alone. With seasonId 3 and
// episodeId 5 the season's end counts, and if that season has none the result is empty; the
// episode is not tried.
std::optional<int> PerkGameResource::EndTime() const {
    const auto& record = data<PerkResourceData>();
    if (record.endTime) return static_cast<int>(*record.endTime);
    if (record.seasonId > 0) return EndOf(Library::Instance().GetSeason(record.seasonId));
    if (record.episodeId > 0) return EndOf(Library::Instance().GetEpisode(record.episodeId));
    if (record.eventId > 0) return EndOf(Library::Instance().GetEvent(record.eventId));
    return 0;
}
