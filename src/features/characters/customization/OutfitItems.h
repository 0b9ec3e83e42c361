/*
 * Shows outfits in a grid and appearances in a column, and keeps track of the one chosen in each.
 * A SkinItem draws one outfit from its SkinModel and reports taps through the onClick that it
 * inherits; SkinItemLoader listens there and leaves the choice to its selector. Both loaders
 * publish the selector's changeSignal as their own, so a window can follow the choice without
 * knowing the cells.
 */
#pragma once
#include "features/characters/customization/SkinModel.h"
#include "features/characters/selection/CharacterNotificationItem.h"

class AppearanceModel;
class ButtonSimpleWithLabel;
class ButtonWithCosts;
class HintExtraInfo;
class LockedQuestView;
class LockedResearchView;
class RibbonBigTimerView;
class Sequence;

class LockedLevelView : public UIComponent {
public:
    void SetLabelAlias(const std::string& alias);
    void SetLevel(int level);

private:
    Ref<TextField> labelTF;
    // Written by SetLabelAlias and read by SetLevel; a new alias isn't seen until the next
    // SetLevel.
    std::string label;
    VIEW(LockedLevelView)
};

// An outfit, with its price or with what else keeps it locked.
class SkinItem : public CharacterNotificationItem<SkinModel>, public HintOwner {
public:
    using CharacterNotificationItem::Init;
    void Init(SkinModel* skin) override;
    void DrawItem() override;
    void Clear() override;
    void AttractAttention();
    void OnCreate() override;

    SceneObject* gameObject() const override { return node; }
    IHintView* GetHintInstance() override;

protected:
    std::string GetTitle() const override { return model->GetTitle(); }
    std::string GetIconUrl() const override { return model->iconUrl(); }
    void OnItemButtonClick() override;
    // UpdateItemStatus calls this only for an enabled outfit that is still locked, after it has
    // hidden the lock views. An override shows its own lock or passes on to this one.
    virtual void DrawLockedView();
    void DrawLockedForLevelView(const std::string& alias, int level);

private:
    void UpdateItemStatus();
    void DrawLockedQuestView(bool withDescription);
    void DrawLockedResearchView();
    void DrawCosts();
    void DrawTemporaryState();
    void OnBuyButtonClick();
    void OnSelectSkin() { SetActive(true); }
    void OnDeselectSkin() { SetActive(false); }

    Ref<ButtonWithCosts> buyButton;
    Ref<ButtonSimpleWithLabel> unlockButton;
    Ref<LockedResearchView> researchView;
    Ref<LockedQuestView> questView;
    Ref<SceneObject> iconTick, researchNotificationIcon;
    Ref<TextField> ownedTB;
    Ref<LockedLevelView> levelView;
    Ref<RibbonBigTimerView> temporaryView;
    // This and hintExtraInfo are empty until a hint of their kind is first asked for.
    Ref<HintBaseView> hintBase;
    Ref<HintExtraInfo> hintExtraInfo;
    // Set only while the icon shakes; AttractAttention takes null to mean that a new shake may
    // start.
    Ref<Sequence> animationShake;
    VIEW(SkinItem)
};

// Outfits in rows of cells: data() holds single outfits, while scrolling counts rows, so an index
// must be converted before a jump.
class SkinItemLoader : public GridItemLoader {
public:
    void Init() override;
    // Can be null, so callers have to check it, as DropEnded does.
    SkinModel* selectedSkin() const { return As<SkinModel>(itemSelector->selectedItem); }
    void SelectConcreteItem(SkinModel* skin);            // the first if it isn't there; its row comes into view
    void AlertSkins(const std::vector<int>& outfitIds);  // the first comes into view, and they shake
    void Clear();
    // Reads the selector, so Init must have run before anyone subscribes.
    Signal<>& changeSignal() const { return itemSelector->changeSignal; }

protected:
    void AfterDrawRow(const std::vector<Ref<DrawableCell>>& items) override;
    void DropEnded() override;

private:
    void SelectSkin(CharacterNotificationCell* item);

    Ref<EnhanceGridItemSelector> itemSelector;
    VIEW(SkinItemLoader)
};

// A character's appearances, one below the other.
class AppearanceItemLoader : public RenderableScrollerDelegate {
public:
    void Init() override;
    AppearanceModel* selectedAppearance() const;
    void SelectConcreteItem(AppearanceModel* appearance);  // the first if it isn't there
    void Clear();
    Signal<>& changeSignal() const { return itemSelector->changeSignal; }

protected:
    void DrawCellView(IDrawableCell* cell, Object* model) override;

private:
    void SelectAppearance(CharacterNotificationCell* item);

    Ref<EnhancedItemSelector> itemSelector;
    VIEW(AppearanceItemLoader)
};
