#pragma once
#include <climits>
#include "features/characters/customization/SkinModel.h"

class AppearanceData;
class OutfitResource;

// One body of a character, with its outfits. What the player asks of them goes up by its signals.
class AppearanceModel : public Object,
                        public IRenderableEnhancedModel,
                        public IRenderableSelectable,
                        public IPurchaseResource {
public:
    using Skins = std::vector<Ref<SkinModel>>;
    AppearanceModel(AppearanceData* staticModel, IUserData* userData);
    ~AppearanceModel() override;

    int id() const;
    int index() const;
    const std::string& gender() const;
    bool isFree() const;
    std::string portraitIconUrl() const;
    std::string GetName() const;
    std::string GetTitle() const;
    std::string GetDebugTitle() const;
    bool unlocked() const { return _unlocked; }
    bool applied() const { return _applied; }
    bool isProcessing() const { return IsInUse(this); }
    virtual bool isEnableForLevel() const;  // it is unlocked, or one of its plain outfits is within the player's level
    int unlockedLevel() const;              // the lowest of its plain outfits; INT_MAX without any

    // Its outfits
    const Skins& skins() const { return _skins; }
    Skins GetAvailableSkins() const;
    bool hasSkins() const { return !GetAvailableSkins().empty(); }
    SkinModel* GetFreeSkin() const;
    int GetFreeOutfitId() const;
    SkinModel* GetAppliedSkin() const;
    SkinModel* GetSkinByOutfitId(int outfitId) const;  // among the available ones
    bool HasSkinByOutfitId(int outfitId) const;        // that is still locked
    SkinModel* GetSkinForPreview(int outfitId) const;  // that one, or the best there is
    int GetOutfitNotificationCount(const std::vector<Ref<OutfitResource>>& resources) const;

    // The server's word
    void SetUnlocked(bool value) { Change(_unlocked, value); }
    void SetApplied(bool value) { Change(_applied, value); }
    void SetUnlockedOutfitsIds(const std::vector<int>& ids);
    void UnlockSkins(const std::vector<int>& ids);
    void SetAppliedSkin(int outfitId);
    void Release();
    void UpdateByLevel(int level);
    void DispatchChangeSignal();

    // Buying it
    void BuyHandler();
    void Unlock() { unlockAppearanceSignal.Invoke(this); }
    void ShowBuyResourceWindow();
    bool isEnoughResourceToUnlock() const;
    const std::vector<Ref<CostModel>>& GetCosts() const;
    std::vector<Ref<CostModel>> costs() const override { return GetCosts(); }
    std::string iconUrl() const override;
    std::string purchaseDescription() const override;
    std::string purchaseButtonText() const override;
    void OnPurchaseComplete() override { Unlock(); }

    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;
    void Select() override { onSelectAppearanceSignal.Invoke(); }
    void Deselect() override { onDeselectAppearanceSignal.Invoke(); }

    Signal<AppearanceModel*> unlockAppearanceSignal;
    Signal<SkinModel*> unlockOutfitSignal;
    Signal<int, int> setAppearanceSignal;  // the appearance and the outfit
    Signal<> changeSignal, onSelectAppearanceSignal, onDeselectAppearanceSignal;

    const Ref<AppearanceData> staticModel;

protected:
    void AfterNew() override { InitSkinModels(); }
    virtual Ref<SkinModel> CreateSkinModel(SkinData* skinData);
    IUserData* const userData;

private:
    void InitSkinModels();
    void Change(bool& flag, bool value);
    void OnApplySkin(int outfitId) { setAppearanceSignal.Invoke(id(), outfitId); }
    void OnUnlockOutfit(SkinModel* skin) { unlockOutfitSignal.Invoke(skin); }

    Skins _skins;
    mutable std::vector<Ref<CostModel>> _costs;
    bool _unlocked = false, _applied = false;
};
