/*
 * Joins the record of a placed object with its shared definition and derives its size, attributes,
 * name and look. The stage index drives most of this: it decides which upgrade or buildup applies,
 * and with it the attributes and the graphic state. AfterNew settles attributes and size once the
 * object is complete. Later GetGraphicState chooses the state afresh at each call, remembers it,
 * and sends signals for satellite characters and sound when it differs from the last one.
 */
#include "world/entities/BaseObjectModel.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/SoundManager.h"
#include "data/graphics/GraphicStates.h"
#include "data/locations/Areas.h"
#include "data/objects/AbstractObjectData.h"
#include "data/objects/ObjectAttributes.h"
#include "data/objects/ObjectUpgrades.h"
#include "foundation/Logger.h"
#include "net/UserObjectData.h"
#include "world/renderers/ObjectView.h"
#include "world/renderers/StateRenderer.h"

// Missing coordinates become 0, and only the value 1 counts as flipped or ready. The stage index
// keeps its default of 0, for it is not read here.
PlacedRecord::PlacedRecord(const RawUserObjectData& record)
    : id(record.id),
      x(record.x.value_or(0)),
      y(record.y.value_or(0)),
      flipped(record.flipped == 1),
      upgradeReady(record.upgrade_ready == 1),
      hasPlace(true) {}
// Nothing here sets upgradeReady, so an object from the library's data starts without a finished
// stage waiting.
PlacedRecord::PlacedRecord(const DefaultObjectData& record)
    : id(record.id),
      x(record.x),
      y(record.y),
      flipped(record.flipped == 1),
      hasPlace(true),
      upgradeIndex(record.upgradeIndex) {}

BaseObjectModel::BaseObjectModel(const PlacedRecord& record, AbstractObjectData* staticModel,
                                 PlayerPreferences* preferences)
    : LocationEntityModel(record.id, preferences, record.x, record.y, staticModel->isometricWidth,
                          staticModel->isometricHeight),
      staticModel(staticModel),
      upgradeIndex(record.upgradeIndex),
      isNullPosition(!record.hasPlace),
      _flipped(record.flipped),
      _upgradeReady(record.upgradeReady) {
    _libraryId = staticModel->id;
    _locationId = staticModel->locationId;
    waterObject = staticModel->isAquatic;
    hideable = staticModel->hideable;
}

BaseObjectModel::~BaseObjectModel() = default;

// UpdateUpgrade relies on virtual methods, which in the constructor would run in their base
// versions. The constructor passes on the unflipped size, so a flipped object of 2 by 3 gets its 3
// by 2 here.
void BaseObjectModel::AfterNew() {
    LocationEntityModel::AfterNew();
    UpdateUpgrade();
    if (_flipped) SwapObjectSize();
}

void BaseObjectModel::InitRenderer() { renderer = New<ObjectStateRenderer>(); }
Ref<ViewRenderer> BaseObjectModel::GetViewRenderer(SceneObject*) { return New<ObjectViewBaseRenderer>(this); }

const std::string& BaseObjectModel::type() const { return staticModel->type(); }
std::string BaseObjectModel::iconUrl() const {
    return objectAttributes && !objectAttributes->iconUrl.empty() ? objectAttributes->iconUrl : staticModel->iconUrl;
}
bool BaseObjectModel::isSymmetric() const { return staticModel->isSymmetric(); }
bool BaseObjectModel::needMoveAwayCharacterAfterWork() const { return staticModel->needMoveAwayCharacterAfterWork(); }
bool BaseObjectModel::selectable() const { return staticModel->selectable; }
bool BaseObjectModel::passable() const { return staticModel->isPassable(); }
int BaseObjectModel::passableCost() const { return staticModel->passableCost; }
const SoundData* BaseObjectModel::sounds() const { return &staticModel->sounds; }
const ISoundActionData* BaseObjectModel::GetSoundActionData(const std::string& alias) const {
    return staticModel->GetSoundActionData(entitySoundType, alias);
}
bool BaseObjectModel::isLastStateHasCharacters() const { return _state && _state->hasCharacters(); }

void BaseObjectModel::InitLocationSound() {
    if (staticModel->hasStateSounds || staticModel->hasLayerSounds) SoundManager::AddLocationSoundTarget(this);
}

void BaseObjectModel::ShowProcessing() {
    if (renderer) renderer->SetAlpha(GetProcessingAlphaValue());
}

// Swapping twice restores the old size, so this must run exactly once per flip.
void BaseObjectModel::SwapObjectSize() { SetBounds(static_cast<int>(bounds.height), static_cast<int>(bounds.width)); }

// Stages

ObjectUpgrade* BaseObjectModel::GetUpgrade() const {
    return isConstructed() ? staticModel->GetUpgrade(upgradeIndex) : nullptr;
}
ObjectBuildup* BaseObjectModel::GetNextBuildup() const { return staticModel->GetNextBuildup(upgradeIndex); }
// GetUpgrade gives null until the object is built; the definition's own attributes then apply.
void BaseObjectModel::SetUpgrade(ObjectUpgrade* upgrade) {
    objectAttributes = upgrade ? upgrade->attributes : staticModel->attributes;
}

// A buildup comes first, but only if it has a pending state. Otherwise this is the next upgrade,
// which may be null or have no such state, so WasPending asks again.
ObjectUpgrade* BaseObjectModel::GetReadyNextUpgradeOrBuildupByIndex(int index) const {
    ObjectUpgrade* buildup = staticModel->GetNextBuildup(index);
    return buildup && buildup->HasPendingState() ? buildup : staticModel->GetNextUpgrade(index);
}

bool BaseObjectModel::WasPending(int index) const {
    auto* upgrade = GetReadyNextUpgradeOrBuildupByIndex(index);
    return upgrade && upgrade->HasPendingState();
}

int BaseObjectModel::CountConstruction(int destinationUpgradeIndex) const {
    // A failed count is logged and becomes 0, so a caller can't tell it from having no stages
    // left.
    try {
        return staticModel->constructionBehavior.CountConstruct(upgradeIndex, destinationUpgradeIndex);
    } catch (const std::exception& error) {
        Logger::LogError("[base object model] count construct error. Object id=" + std::to_string(libraryId()) +
                         "  error " + error.what());
        return 0;
    }
}

int BaseObjectModel::CountBuildupsToConstruct() const {
    // Walks from stage 0, wherever the object stands now, to find the last buildup. With buildups
    // 1, 2 and 3 it ends at 3, and CountConstruction then counts from the current stage to 3.
    // Without buildups it stays 0.
    int last = 0;
    while (auto* buildup = staticModel->GetNextBuildup(last)) last = buildup->index;
    return CountConstruction(last);
}

// While a buildup lies ahead, its name replaces the definition's, if it has one.
std::string BaseObjectModel::GetName() const {
    auto* buildup = GetNextBuildup();
    const std::string& name = buildup && buildup->hasName() ? buildup->name : staticModel->name;
    return playerPreferences && playerPreferences->developerTipsVisible()
               ? name + "\n[lib id:" + std::to_string(staticModel->id) + "]"
               : name;
}

// Its look

GraphicStateData* BaseObjectModel::GetConstructedState() { return staticModel->GetDefaultConstructedState(); }

// The order matters: running construction hides a finished stage, and that hides the plain look.
// Where the data give no construction or no ready state, the choice falls through to the next
// case.
GraphicStateData* BaseObjectModel::ChooseState() {
    if (isUnderConstruction()) {
        auto* construction = staticModel->GetNextConstruction(upgradeIndex);
        if (construction) return construction->constructionState;
    }
    if (IsPendingNow()) {
        auto* ready = GetReadyNextUpgradeOrBuildupByIndex(upgradeIndex);
        if (ready && ready->ReadyState) return ready->ReadyState;
    }
    // An override of isConstructed may return false only while there is a next buildup, because
    // the pointer is used unchecked.
    return isConstructed() ? GetConstructedState() : GetNextBuildup()->buildupState();
}

GraphicStateData* BaseObjectModel::GetGraphicState() {
    Ref<GraphicStateData> next = ChooseState();
    graphicStateChanged = IsGraphicStateChanged(next);
    if (graphicStateChanged) {
        // Must come before _state changes, since the check reads the old state: its characters
        // leave before those of the new one arrive.
        if (isLastStateHasCharacters()) satelliteCharactersRemoveSignal.Invoke(this);
        if (next && next->hasCharacters()) satelliteCharactersSpawnSignal.Invoke(this, next->characters);
        _state = next;
        // Sent after _state is set, so a listener that asks for state() gets the new one.
        changeSoundSignal.Invoke();
    }
    // Runs even when the state is the same; a null state leaves the flattening as it was.
    UpdateFlatten(next);
    return _state;
}

void BaseObjectModel::UpdateFlatten(GraphicStateData* state) {
    if (state) SetFlatten(state->flat);
}

void BaseObjectModel::AfterViewRemove() {
    _state = nullptr;  // its characters come again with its next view
    removeEntitySignal.Invoke();
}

// Unlike a change of state, this calls for the removal of the characters without asking whether
// the last state had some.
void BaseObjectModel::AfterRemove() {
    releaseNodesSignal.Invoke(this);
    satelliteCharactersRemoveSignal.Invoke(this);
}

void BaseObjectModel::ClearSpecifiedSignals() {
    engageNodesSignal.RemoveAll();
    releaseNodesSignal.RemoveAll();
    satelliteCharactersSpawnSignal.RemoveAll();
    satelliteCharactersRemoveSignal.RemoveAll();
}

std::string BaseObjectModel::GetStaticModelDebug() const {
    return LocationEntityModel::GetStaticModelDebug() + ", alias: " + staticModel->alias + ", type: " + type();
}

// The base takes a PlacedRecord, so *data is converted by the constructor for library records.
DefaultObjectModel::DefaultObjectModel(DefaultObjectData* data, AbstractObjectData* staticModel,
                                       PlayerPreferences* preferences, AreasHandler* areaHandler)
    : BaseObjectModel(*data, staticModel, preferences), areaId(data->areaId), areaHandler(areaHandler) {}
DefaultObjectModel::~DefaultObjectModel() = default;

// The definition passes itself as the static model. The new object holds it by Ref and so keeps it
// alive.
Ref<DefaultObjectModel> AbstractObjectData::CreateDefaultObjectModel(DefaultObjectData* data,
                                                                     PlayerPreferences* preferences,
                                                                     AreasHandler* areas) {
    return New<DefaultObjectModel>(data, this, preferences, areas);
}
