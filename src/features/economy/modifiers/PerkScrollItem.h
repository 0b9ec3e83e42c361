/*
 * Declares the card for one perk and the row that holds such cards. The row expects PerkScrollItem
 * cards, since it casts each added item to set its plus. Title and hint share Value, so both show
 * the same bonus.
 */
#pragma once
#include "ui/controls/TextField.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/ItemLoader.h"

class BaseTimer;
class PerkGameResource;

// A perk that helps now: by how much, and for how long.
class PerkScrollItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    std::string GetTitle() const override;
    std::string GetIconUrl() const override;
    void Clear() override;
    void SetPlusVisible(bool value) { _plusIcon->SetVisible(value); }  // between it and the next one

    Ref<TextField> timer, _plusIcon;

protected:
    void InitHint() override;
    void OnMouseClickHandler() override;

private:
    void UpdateTimer();
    std::string Value() const;
    Ref<PerkGameResource> perk;
    // Fetched from the active modifier at each DrawItem and dropped in Clear, so it may be null at
    // any time between.
    Ref<BaseTimer> _baseTimer;
    VIEW(PerkScrollItem)
};

class PerksItemLoader : public ItemLoader::ScrollableItemLoader {
public:
    void OnCreate() override;
    LayoutSize MeasureWidth() override;
    LayoutSize MeasureHeight() override;

protected:
    void AddedToLoader(BaseRenderableItem* item, IRenderableItem* model) override;

private:
    VIEW(PerksItemLoader)
};
