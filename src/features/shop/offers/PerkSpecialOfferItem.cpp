/*
 * Draws an offer made of perks: the usual offer card plus a row of perk tiles. DrawItem lets the
 * base fill the card and then hands the costs to the loader, which wraps each perk in an
 * OfferedPerk so that the scroller can ask it for its tile prefab. Each tile shows the perk's icon
 * over a background and opens a hint with its name and description.
 */
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/PerkGameResource.h"
#include "features/shop/offers/GraphicSpecialOfferItem.h"
#include "features/shop/offers/OfferRow.h"
#include "foundation/PrefabUtil.h"
#include "ui/images/ImageLoader.h"
#include "ui/scrollers/HintCell.h"

namespace {
// Used for the lookup in GetItemPrefab and for the TEMPLATE below, so the two can't drift apart.
constexpr auto offeredPerkPath = "Prefabs/Controls/Item/Season/Perks/SpecialOfferPerkResourceItem";

// Lets a perk resource stand in a scroller list, which wants models that name their own prefab.
// The Ref keeps the perk alive as long as the tile's model.
class OfferedPerk : public Object, public IRenderableEnhancedModel {
public:
    explicit OfferedPerk(PerkGameResource* perk) : perk(perk) {}
    EnhancedScrollerCellView* GetItemPrefab(const std::string&) override {
        return PrefabUtil::GetPrefab<EnhancedScrollerCellView>(offeredPerkPath);
    }

    const Ref<PerkGameResource> perk;
};

// A perk on its small picture; a tap tells what it does.
class SpecialOfferPerkResourceItem : public DrawableCellViewWithHint<OfferedPerk> {
public:
    void DrawItem() override {
        DrawableCellViewWithHint::DrawItem();
        // The load isn't waited for, so DrawItem can return before the picture is there.
        resourceIcon->LoadImage(model->perk->iconUrl()).Forget();
    }

protected:
    std::string GetTitle() const override { return model->perk->name(); }
    // The icon of the base serves as the background here; the perk's own picture goes into
    // resourceIcon.
    std::string GetIconUrl() const override { return model->perk->BackgroundSmallIconUrl(); }
    IHintView* CreateHint() override {
        return PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView");
    }
    void InitHint() override { As<HintBaseView>(hint)->Init(GetTitle(), model->perk->GetDescription()); }

private:
    Ref<ImageLoader> resourceIcon;
    VIEW(SpecialOfferPerkResourceItem)
};
PARTS(SpecialOfferPerkResourceItem, DrawableCellView, title, icon, resourceIcon)
TEMPLATE(SpecialOfferPerkResourceItem, offeredPerkPath)

class PerkOfferResourceLoader : public OfferRow {
public:
    void ShowPerks(const ProductModel::Costs& costs) {
        constexpr size_t mostInView = 3;
        std::vector<Ref<OfferedPerk>> perks;
        // The cast relies on the costs being perks. PerkSpecialOfferModel::costs sees to that by
        // throwing for a cost that is something else.
        for (auto& cost : costs) perks.push_back(New<OfferedPerk>(As<PerkGameResource>(cost->resource)));
        Fill("special-offer-perk-resource-item", perks);
        scroll->SetCountItemsToScrollByArrows(1);
        // Three perks fit, so scrolling stays off for them and goes on from the fourth.
        EnableScroll(perks.size() > mostInView);
    }
    VIEW(PerkOfferResourceLoader)
};
PARTS(PerkOfferResourceLoader, OfferRow)

class PerkSpecialOfferItem : public GraphicSpecialOfferItem {
public:
    void DrawItem() override {
        GraphicSpecialOfferItem::DrawItem();
        perkLoader->ShowPerks(model->costs());
    }

private:
    Ref<PerkOfferResourceLoader> perkLoader;
    VIEW(PerkSpecialOfferItem)
};
PARTS(PerkSpecialOfferItem, GraphicSpecialOfferItem, perkLoader)
TEMPLATE(PerkSpecialOfferItem, "Prefabs/Controls/Item/SpecialOffer/PerkSpecialOfferItem")
}  // namespace
