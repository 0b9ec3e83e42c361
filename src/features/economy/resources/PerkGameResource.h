#pragma once
#include "data/economy/Modifiers.h"
#include "features/economy/resources/GameResource.h"

// Switches a modifier on.
class PerkGameResource : public GameResource {
public:
    using GameResource::GameResource;
    bool IsUnlimited() const { return data<PerkResourceData>().IsUnlimited; }
    int ModifierId() const { return data<PerkResourceData>().modifierId; }
    float Time() const { return data<PerkResourceData>().time; }
    bool ShowBorder() const { return data<PerkResourceData>().showBorder; }
    std::optional<int> EndTime() const;  // in Unix seconds; 0: with none of the timed contents
    bool IsModifierActive() const;
    AbstractModifierData* GetModifierData() const;
    std::string BackgroundLargeIconUrl() const;
    std::string BackgroundSmallIconUrl() const;
    std::string GetInactiveModifierDescription();

    // "default": what it does now
    BaseRenderableItem* Render(const std::string& itemType) override;
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override {
        return itemType == "default" ? "PerkScrollItem" : GameResource::GetViewType(itemType);
    }

    Signal<> ModifierChangeSignal;      // its modifier has started or ended
    Ref<ModifierModel> ActiveModifier;  // the last one, also when it is over

protected:
    void AfterNew() override;

private:
    void OnModifierAdded(ModifierModel* modifier);
    void OnModifierRemove(ModifierModel*) { ModifierChangeSignal.Invoke(); }
};
