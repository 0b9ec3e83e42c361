/*
 * Keeps the appearance, skin and graphic state of a character and signals changes of the last two.
 * Init or Wear picks an appearance, SetSkin takes the skin, and SetState finds the named state
 * within that skin. A skin therefore has to come first: until then SetState does nothing and does
 * not remember the name. The simple getters give empty strings, zero, null or false while there is
 * nothing to read from.
 */
#include "world/characters/BaseAppearanceBehavior.h"
#include <fmt/format.h>
#include "data/characters/AbstractCharacterData.h"
#include "data/characters/Appearances.h"
#include "data/graphics/GraphicStates.h"
#include "foundation/Logger.h"

BaseAppearanceBehavior::BaseAppearanceBehavior(AbstractCharacterData* characterData) : characterData(characterData) {}
BaseAppearanceBehavior::~BaseAppearanceBehavior() = default;

BaseAppearanceBehavior::Appearances BaseAppearanceBehavior::GetAppearancesByGender(const std::string&) const {
    return {};
}

void BaseAppearanceBehavior::Init() {
    appearanceData = characterData->GetDefaultAppearance();
    // Without a default skin the appearance is still set, but the skin stays as it was.
    if (appearanceData && appearanceData->GetDefaultSkin()) SetSkin(appearanceData->GetDefaultSkin());
}

void BaseAppearanceBehavior::Wear(AppearanceData* appearance, int outfitId) {
    appearanceData = appearance;
    // The appearance needs a skin for this outfit, because SetSkin throws on null.
    SetSkin(appearance ? appearance->GetSkinByOutfitId(outfitId) : nullptr);
}

void MarketSaleCustomerAppearanceBehavior::Init() {
    auto* appearance = characterData->GetAppearance(appearanceId);
    // The outfit's skin is looked up beforehand, as Wear would throw without one.
    if (appearance && appearance->GetSkinByOutfitId(outfitId)) Wear(appearance, outfitId);
    else BaseAppearanceBehavior::Init();  // better in other clothes than not there
}

// What it wears

SkinData* BaseAppearanceBehavior::skin() const { return skinData; }
std::string BaseAppearanceBehavior::gender() const { return appearanceData ? appearanceData->gender : ""; }
std::string BaseAppearanceBehavior::previewUrl() const { return skinData ? skinData->previewFileUrl : ""; }
std::string BaseAppearanceBehavior::iconUrl() const { return appearanceData ? appearanceData->miniatureFileUrl : ""; }
std::string BaseAppearanceBehavior::panelIconUrl() const { return appearanceData ? appearanceData->panelIconUrl : ""; }
int BaseAppearanceBehavior::miniatureFileId() const { return appearanceData ? appearanceData->miniatureFileId : 0; }
bool BaseAppearanceBehavior::hasStateSounds() const { return skinData && skinData->hasStateSounds; }
bool BaseAppearanceBehavior::hasLayerSounds() const { return skinData && skinData->hasLayerSounds; }

void BaseAppearanceBehavior::SetSkin(SkinData* value) {
    if (!value) throw std::invalid_argument("BaseAppearanceBehavior. Set skin error. Skin data must be not null");
    if (skinData == value) return;
    // The atlases that the new skin no longer needs are worked out while skinData is still the old
    // skin; for a first skin the list is empty.
    const std::vector<int> unused = skinData ? GetAtlasesDiff(skinData->atlasIds, value->atlasIds) : std::vector<int>();
    skinData = value;
    // Forced, because the name is the same while the skin behind it is new; otherwise SetState
    // would return at once and the old skin's state would stay. Listeners thus hear of the state
    // before they hear of the skin.
    SetState(_stateName, true);
    changeSkinSignal.Invoke(value, unused);
}

std::vector<int> BaseAppearanceBehavior::GetAtlasesDiff(std::vector<int> oldAtlasIds,
                                                        const std::vector<int>& newAtlasIds) {
    // Old atlases 1, 2, 3 against new 2, 4 leave 1, 3. The old list is a copy, so the skin's own
    // list stays whole.
    std::erase_if(oldAtlasIds, [&](int id) { return std::ranges::count(newAtlasIds, id); });
    return oldAtlasIds;
}

void BaseAppearanceBehavior::FilterUsedAtlases(std::vector<int>& atlasIds) const {
    // This edits the caller's list: if the skin uses 3 and 5, a list of 1, 3 becomes 1. With no
    // skin the list is left alone.
    if (skinData) std::erase_if(atlasIds, [this](int id) { return std::ranges::count(skinData->atlasIds, id); });
}

// What it does in that

GraphicStateData* BaseAppearanceBehavior::GetGraphicState() const { return _state; }
bool BaseAppearanceBehavior::animateTarget() const { return _state && _state->animateTarget; }

void BaseAppearanceBehavior::SetState(const std::string& name, bool force) {
    if (!skinData || (name == _stateName && !force)) return;
    // The name is kept even if the skin lacks that state. Repeated unforced requests then log the
    // error once, and a later skin can still supply the state.
    _stateName = name;
    GraphicStateData* next = skinData->GetState(name);
    if (!next) {
        Logger::LogError(fmt::format("[character] character id {} state {} not found", characterData->id, name));
        next = skinData->stateIdle;
    }
    SetGraphicState(next, force);
}

void BaseAppearanceBehavior::SetGraphicState(GraphicStateData* value, bool force) {
    // Different names can lead to the same state, such as two missing ones that both fall back to
    // idle; no second signal goes out then unless it is forced.
    if (_state && _state == value && !force) return;
    _state = value;
    changeStateSignal.Invoke();
}

void BaseAppearanceBehavior::SetIdleState(bool isWaterUnderCharacter) {
    SetState(SkinData::GetIdleStateName(isWaterUnderCharacter), false);
}

void BaseAppearanceBehavior::SetWaterWork(const std::string& actionStateAlias) {
    if (skinData && skinData->hasWaterWorkState(actionStateAlias)) SetState(actionStateAlias, false);
    else SetIdleState(true);
}

void BaseAppearanceBehavior::SetHungryState() { SetState(SkinData::GetHungryStateName(), false); }

void BaseAppearanceBehavior::Clear() {
    // The listeners are dropped, but the appearance, skin and state stay in place.
    changeStateSignal.RemoveAll();
    changeSignal.RemoveAll();
    changeSkinSignal.RemoveAll();
}
