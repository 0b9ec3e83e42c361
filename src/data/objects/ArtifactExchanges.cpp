/*
 * Turns the raw record of an exchange into attributes the game can use, with a layout object that
 * supplies the window's words and pictures. Apply copies the plain values, converts costs and
 * states, and finally has CreateLayout choose the layout class by the type in the record. Layouts
 * keep only aliases and file ids, and look up the text or address when asked. A missing or unknown
 * layout ends Apply with a DataError.
 */
#include "data/objects/ArtifactExchanges.h"
#include "app/base/Translator.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"

ArtifactExchangeLayoutConfig::ArtifactExchangeLayoutConfig(const RawArtifactExchangeLayoutConfig& raw)
    : action(raw.action),
      ingredientTitleAlias(raw.exchanged_ingredients_title),
      progressStartAlias(raw.progress_start_alias),
      progressIncompleteAlias(raw.progress_incomplete_alias),
      progressOverflowAlias(raw.progress_overflow_alias),
      progressFullAlias(raw.progress_full_alias) {}

// Translated anew at each call and not stored, so the text follows whatever Translate gives at
// that moment. The four texts below work the same way.
std::string ArtifactExchangeLayoutConfig::ingredientTitle() const { return Translate(ingredientTitleAlias); }
std::string ArtifactExchangeLayoutConfig::progressStartText() const { return Translate(progressStartAlias); }
std::string ArtifactExchangeLayoutConfig::progressIncompleteText() const { return Translate(progressIncompleteAlias); }
std::string ArtifactExchangeLayoutConfig::progressOverflowText() const { return Translate(progressOverflowAlias); }
std::string ArtifactExchangeLayoutConfig::progressFullText() const { return Translate(progressFullAlias); }

std::string SlotIconData::iconUrl() const { return Library::Instance().GetFileUrl(iconFileId); }
std::string SlotIconData::partIconUrl() const { return Library::Instance().GetFileUrl(partIconFileId); }

ChristmasArtifactExchangeLayoutConfig::ChristmasArtifactExchangeLayoutConfig(const RawArtifactExchangeLayoutConfig& raw)
    : ArtifactExchangeLayoutConfig(raw), backgroundImageFileId(raw.background_image_file_id) {
    // The braces fill SlotIconData by position, so the icon id must come before the part icon id,
    // as the struct declares them. The order of the record is kept, because GetIcon looks icons up
    // by position.
    for (auto& icon : raw.slot_icons) slotIcons.push_back({icon.icon_file_id, icon.partIconFileId});
}

std::string ChristmasArtifactExchangeLayoutConfig::backgroundImageUrl() const {
    return Library::Instance().GetFileUrl(backgroundImageFileId);
}

const SlotIconData* ChristmasArtifactExchangeLayoutConfig::GetIcon(int index) const {
    // With three icons, index 2 gives the last one, while 3 and -1 give null. The sign is tested
    // before the cast to size_t, which would turn -1 into a huge position. The pointer leads into
    // slotIcons and is valid only until that vector changes.
    return index >= 0 && index < std::ssize(slotIcons) ? &slotIcons[static_cast<size_t>(index)] : nullptr;
}

// The type is compared as text, and a new layout class needs a branch of its own here before
// records can ask for it.
static Ref<ArtifactExchangeLayoutConfig> CreateLayout(const std::optional<RawArtifactExchangeLayoutConfig>& raw) {
    if (!raw) throw DataError("[object attributes] ArtifactExchangeAttributes. Layout data must be not null");
    if (raw->type == ArtifactExchangeLayoutConfig::TYPE_BASIC) return New<ArtifactExchangeLayoutConfig>(*raw);
    if (raw->type == ArtifactExchangeLayoutConfig::TYPE_CHRISTMAS)
        return New<ChristmasArtifactExchangeLayoutConfig>(*raw);
    throw DataError("Unknown artifact exchange layout config type [" + raw->type + "]");
}

void ArtifactExchangeAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    // A cast to a reference throws std::bad_cast when the record is of another type, so no field
    // is read from a wrong record.
    auto& record = dynamic_cast<const RawArtifactExchangeAttributes&>(raw);
    targetResources = record.slots;
    exchangeResources = record.exchange_resources;
    exchangeCoefficient = record.coef;
    exchangeTime = record.time;
    exchangeLimit = record.exchange_limit;
    exchangeCosts = CostData::CreateCosts(record.exchange_costs);
    usageCosts = CostData::CreateCosts(record.usage_costs);
    stateBusy = GetState(record.state_busy_id);
    stateFull = GetState(record.state_full_id);
    stateIdle = GetState(record.state_idle_id);
    commentators = record.commentators;
    // Only the exact value 1 turns these switches on; 0, 2 or -1 leave them off.
    showZeroResources = record.show_zero_resources == 1;
    buyResourceEnabled = record.buy_resource_enabled == 1;
    // Comes last because it can throw. The fields above are filled by then, and only layout stays
    // as it was.
    layout = CreateLayout(record.layout);
}
