/*
 * The window that presents special offers, either one new offer alone or the whole list.
 * AfterModelSet takes a new offer from the model's queue, DrawContent fills the loader, and
 * UpdateUI later redraws the list or closes the window once the lone offer can't be bought. The
 * loader connects the CloseSignal of each card to its own, which in turn closes the window.
 */
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/shop/offers/GraphicSpecialOfferItem.h"
#include "features/shop/offers/OfferRow.h"
#include "features/shop/offers/SpecialOfferModels.h"
#include "ui/lists/SimpleItemLoader.h"
#include "ui/windows/BaseWindow.h"

namespace {
class SpecialOfferLoader : public OfferRow {
public:
    Signal<> CloseSignal;

protected:
    EnhancedScrollerCellView* GetItemPrefab(IRenderableEnhancedModel* model) override {
        // The model picks the prefab, so cards of different kinds can stand in one row.
        auto* card = model->GetItemPrefab(itemType);
        // The scroller reuses cells by this identifier. Named after the prefab, a perk card is not
        // handed out again for a plain offer.
        if (card) card->cellIdentifier = card->node->name;
        return card;
    }
    void AddListeners(EnhancedScrollerCellView* cell) override {
        // Matches derived cards too, such as the one for perks. RemoveListeners must mirror this,
        // or a reused cell would keep its old connection.
        if (auto* card = As<GraphicSpecialOfferItem>(cell))
            card->CloseSignal.Add(this, &SpecialOfferLoader::DispatchNeedCloseSignal);
    }
    void RemoveListeners(EnhancedScrollerCellView* cell) override {
        if (auto* card = As<GraphicSpecialOfferItem>(cell))
            card->CloseSignal.Remove(this, &SpecialOfferLoader::DispatchNeedCloseSignal);
    }

private:
    void DispatchNeedCloseSignal() { CloseSignal.Invoke(); }
    VIEW(SpecialOfferLoader)
};
PARTS(SpecialOfferLoader, OfferRow)

// Shows a new offer alone, else all.
class SpecialOfferWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        itemLoader->CloseSignal.Add(this, &SpecialOfferWindow::Close);
    }
    void AfterRemovedFromStage() override {
        // Emptying the list and dropping newOffer lets go of the offers. AfterModelSet sets
        // newOffer but doesn't reset it, so a leftover would be shown in place of the list next
        // time.
        itemLoader->SetData(RenderableScrollerDelegate::Data());
        newOffer = nullptr;
        BaseWindow::AfterRemovedFromStage();
    }

    Ref<SpecialOfferLoader> itemLoader;

protected:
    void AfterModelSet() override {
        // Taking the offer removes it from the queue, so it is kept in newOffer for later redraws.
        if (offers()->hasNewSpecialOffer()) newOffer = offers()->GetNewSpecialOffer();
    }
    void DrawContent() override {
        const auto shown = newOffer ? std::vector{newOffer} : offers()->GetSpecialOffers();
        constexpr float widthForOne = 900;
        // A lone card gets a width of 900, also when the full list has just one. Otherwise the
        // value is set back to -1, so that an earlier 900 doesn't remain.
        frame->transformContent->Need<SizeHint>()->preferred.x = shown.size() == 1 ? widthForOne : -1;
        frame->transformContent->MarkChanged(true);
        itemLoader->Fill("graphic-special-offer-item", shown);
    }
    // Another offer has gone, or the one that is shown alone.
    void UpdateUI() override {
        if (!newOffer) DrawContent();
        else if (!newOffer->isEnableToBuy()) Close();
    }

private:
    SpecialOfferWindowModel* offers() const { return As<SpecialOfferWindowModel>(model); }

    Ref<GraphicSpecialOfferModel> newOffer;
    VIEW(SpecialOfferWindow)
};
PARTS(SpecialOfferWindow, BaseWindow, itemLoader)
WINDOW(SpecialOfferWindow, "special_offer", "SpecialOffers/SpecialOfferWindow")
}  // namespace
