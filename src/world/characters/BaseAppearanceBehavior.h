#pragma once
#include <string>
#include <vector>
#include "engine/core/Signal.h"

class AbstractCharacterData;
class AppearanceData;
class AppearanceModel;
class GraphicStateData;
class SkinData;

// What a character is drawn with: its skin, and the state of it that the map shows.
// Who has no wardrobe wears what its definition gives first.
class BaseAppearanceBehavior : public Object {
public:
    using Appearances = std::vector<Ref<AppearanceModel>>;
    explicit BaseAppearanceBehavior(AbstractCharacterData* characterData);
    ~BaseAppearanceBehavior() override;

    // What the player may change of it
    virtual bool canChangeAppearance() const { return false; }
    virtual bool canChangeSkin() const { return false; }
    virtual bool canChangeGender() const { return false; }
    virtual bool canChangeName() const { return false; }
    virtual bool canChangeTitle() const { return false; }

    // Its wardrobe
    virtual std::string GetPortraitIconByGender(const std::string&) const { return ""; }
    virtual Appearances GetAppearancesByGender(const std::string& gender) const;
    virtual AppearanceModel* GetAppliedAppearance() const { return nullptr; }
    virtual int GetAppliedOutfitId() const { return 0; }
    virtual AppearanceModel* GetAppearanceByOutfitId(int) const { return nullptr; }
    virtual int GetSkinNotificationsCount() const { return 0; }  // new outfits of the appearance that it has on

    // What it wears
    SkinData* skin() const;
    std::string gender() const;
    std::string previewUrl() const;
    std::string iconUrl() const;
    std::string panelIconUrl() const;
    int miniatureFileId() const;
    bool hasStateSounds() const;
    bool hasLayerSounds() const;
    void SetSkin(SkinData* value);
    void FilterUsedAtlases(std::vector<int>& atlasIds) const;  // strikes out what it still needs
    static std::vector<int> GetAtlasesDiff(std::vector<int> oldAtlasIds, const std::vector<int>& newAtlasIds);

    // What it does in that
    const std::string& stateName() const { return _stateName; }
    GraphicStateData* GetGraphicState() const;
    bool animateTarget() const;  // what it works at moves with it
    void SetState(const std::string& name, bool force);
    void SetIdleState(bool isWaterUnderCharacter);
    void SetWaterWork(const std::string& actionStateAlias);
    void SetHungryState();

    void Clear();

    Signal<> changeStateSignal;
    Signal<> changeSignal;                                        // of its wardrobe
    Signal<SkinData*, const std::vector<int>&> changeSkinSignal;  // with the atlases that only the old one needed

protected:
    void AfterNew() override { Init(); }
    virtual void Init();
    void Wear(AppearanceData* appearance, int outfitId);

    const Ref<AbstractCharacterData> characterData;
    Ref<AppearanceData> appearanceData;

private:
    void SetGraphicState(GraphicStateData* value, bool force);

    Ref<SkinData> skinData;
    std::string _stateName = "idle";
    Ref<GraphicStateData> _state;
};

// A guest's clothes are chosen by the server.
class MarketSaleCustomerAppearanceBehavior : public BaseAppearanceBehavior {
public:
    MarketSaleCustomerAppearanceBehavior(int appearanceId, int outfitId, AbstractCharacterData* characterData)
        : BaseAppearanceBehavior(characterData), appearanceId(appearanceId), outfitId(outfitId) {}

protected:
    void Init() override;

private:
    const int appearanceId;
    const int outfitId;
};
