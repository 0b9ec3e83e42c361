#pragma once
#include "data/graphics/SatelliteCharacters.h"
#include "net/InUse.h"
#include "world/entities/LocationEntityModel.h"
#include "world/grid/IsometricGridNode.h"

class AbstractObjectAttributes;
class AbstractObjectData;
class DefaultObjectData;
class ObjectBuildup;
class ObjectUpgrade;
struct RawUserObjectData;

// What the records of all placed objects tell, the server's and the library's.
struct PlacedRecord {
    PlacedRecord() = default;
    PlacedRecord(const RawUserObjectData& record);
    PlacedRecord(const DefaultObjectData& record);

    int id = 0;
    float x = 0, y = 0;
    bool flipped = false, upgradeReady = false, hasPlace = false;
    int upgradeIndex = 0;
};

// What every object on the map has: its definition, its stage of construction and the look that follows from it.
class BaseObjectModel : public LocationEntityModel, public IGridNodeEntity, public ISatelliteCharacterTarget {
public:
    BaseObjectModel(const PlacedRecord& record, AbstractObjectData* staticModel, PlayerPreferences* preferences);
    ~BaseObjectModel() override;

    const std::string& type() const;
    std::string iconUrl() const;
    bool isSymmetric() const;
    bool needMoveAwayCharacterAfterWork() const;
    bool isLastStateHasCharacters() const;
    virtual bool IsPendingNow() const { return _upgradeReady; }  // the next stage is done and waits for the player
    bool flipped() const { return _flipped; }
    const std::vector<int>& preferredAreaIds() const { return _preferredAreaIds; }
    virtual bool isProcessing() const { return IsInUse(this); }

    void SwapObjectSize();
    ObjectUpgrade* GetUpgrade() const;  // the one it has reached, once it is built
    ObjectBuildup* GetNextBuildup() const;
    ObjectUpgrade* GetReadyNextUpgradeOrBuildupByIndex(int index) const;
    bool WasPending(int index) const;
    int CountConstruction(int destinationUpgradeIndex) const;  // stages from here to there
    int CountBuildupsToConstruct() const;
    bool IsGraphicStateChanged(GraphicStateData* newState) const { return newState != _state; }

    virtual bool isUnderConstruction() const { return false; }
    virtual bool isConstructed() const { return !GetNextBuildup(); }
    virtual float GetProcessingAlphaValue() const { return isProcessing() ? PROCESSING_ALPHA_VALUE : 1; }
    virtual std::string GetName() const;
    virtual bool selectable() const;
    GraphicStateData* GetGraphicState() override;
    GraphicStateData* state() const override { return _state; }
    Ref<ViewRenderer> GetViewRenderer(SceneObject* parentLayer) override;
    const SoundData* sounds() const override;
    const ISoundActionData* GetSoundActionData(const std::string& alias) const override;
    void InitLocationSound() override;
    void AfterViewRemove() override;
    bool requiredEngageNodes() const override { return true; }

    bool passable() const override;
    int passableCost() const override;
    bool SupportDecorationAbove() const override { return false; }
    int GetSatelliteTargetId() const override { return instanceId(); }
    Vec2 GetSatelliteSpawnPoint() const override { return GetRandomBottomInnerBorderPoint(); }
    Rect GetSatelliteMoveBounds() const override { return bounds; }

    static constexpr float PROCESSING_ALPHA_VALUE = 0.5f;
    static constexpr auto entitySoundType = "object";

    Signal<BaseObjectModel*> engageNodesSignal, releaseNodesSignal;  // it takes its cells, and frees them
    using StateCharacters = std::vector<Ref<StateCharacterParams>>;
    Signal<ISatelliteCharacterTarget*, const StateCharacters&> satelliteCharactersSpawnSignal;
    Signal<ISatelliteCharacterTarget*> satelliteCharactersRemoveSignal;
    Signal<> closeSignal;  // its windows have nothing to show any more

    const Ref<AbstractObjectData> staticModel;
    Ref<AbstractObjectAttributes> objectAttributes;  // those of the stage it has reached
    int upgradeIndex;                                // of the last stage it has reached
    bool graphicStateChanged = false;                // by the last choice
    bool isNullPosition;                             // it was never placed

protected:
    void AfterNew() override;
    void InitRenderer() override;
    void ClearSpecifiedSignals() override;
    void AfterRemove() override;
    std::string GetStaticModelDebug() const override;
    virtual GraphicStateData* GetConstructedState();  // its look once it is built
    virtual void SetUpgrade(ObjectUpgrade* upgrade);
    virtual void UpdateFlatten(GraphicStateData* state);
    void UpdateUpgrade() { SetUpgrade(GetUpgrade()); }
    virtual void ShowProcessing();

    bool _flipped, _upgradeReady;
    std::vector<int> _preferredAreaIds;

private:
    GraphicStateData* ChooseState();

    Ref<GraphicStateData> _state;
};

// What a location's own data place on an area, until the player owns it.
class DefaultObjectModel : public BaseObjectModel {
public:
    DefaultObjectModel(DefaultObjectData* data, AbstractObjectData* staticModel, PlayerPreferences* preferences,
                       AreasHandler* areaHandler);
    ~DefaultObjectModel() override;
    int GetSatelliteTargetId() const override { return areaId; }  // its characters belong to its area

    const int areaId;
    AreasHandler* const areaHandler;
};
