/*
 * Declares the items for newly unlocked things and the row that holds them. Init of a subclass
 * keeps the typed model, which its other methods then use for text, icon and hint.
 */
#pragma once
#include "ui/lists/ItemLoader.h"

class GameResource;
class WareModel;

// What has become possible: a picture, and in a word what is new about it.
class UnlockedItem : public BaseRenderableItem {
public:
    void OnCreate() override;

protected:
    void OnMouseClickHandler() override;

private:
    VIEW(UnlockedItem)
};

class ResourceUnlockedItem : public UnlockedItem {
public:
    using UnlockedItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    std::string GetDescription() const override;
    std::string GetIconUrl() const override;

protected:
    void InitHint() override;

private:
    // Empty until Init has run, so text, icon and hint must not be asked for earlier.
    Ref<GameResource> model;
    VIEW(ResourceUnlockedItem)
};
// Behaves just like its parent; the difference lies in the prefab registered for it.
class ResourceUnlockedItemBig : public ResourceUnlockedItem {
    VIEW(ResourceUnlockedItemBig)
};

class WareUnlockedItem : public UnlockedItem {
public:
    using UnlockedItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    std::string GetDescription() const override;
    std::string GetIconUrl() const override;
    void DrawItem() override;

protected:
    void InitHint() override;

private:
    Ref<WareModel> ware;
    VIEW(WareUnlockedItem)
};
class WareUnlockedItemBig : public WareUnlockedItem {
    VIEW(WareUnlockedItemBig)
};

// All that has been discovered, in a row.
class UnlockedItemLoader : public ItemLoader::ScrollableItemLoader {
public:
    using ItemLoader::ScrollableItemLoader::Init;
    void Init(const std::string& itemType) override;  // none: the usual items
    void DrawLoader() override;

    // May be missing from the prefab, so test it before use.
    Ref<TextField> titleTF;

protected:
    void AfterDataSet() override;

private:
    VIEW(UnlockedItemLoader)
};
