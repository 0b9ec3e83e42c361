/*
 * Declares the card of a special offer together with two helpers: a reward grid that picks its
 * tile size by the number of rewards, and the pair that turns a tap on the picture into a hint.
 * The card owns no purchase logic; it reads the model, forwards the tap on a buy button and raises
 * CloseSignal. Other cards build on it by overriding DrawItem and calling the base first.
 */
#pragma once
#include "features/economy/costs/CostModel.h"
#include "features/shop/offers/SpecialOfferModels.h"
#include "ui/controls/PreloaderSmall.h"
#include "ui/controls/TimerViews.h"
#include "ui/lists/SimpleItemLoader.h"
#include "ui/scrollers/Scroller.h"

class ContextImagePreview;
class VipRewardButton;

// The rewards as a grid, whose tiles are the smaller the more there are.
class GraphicBundleResourceLoader : public SimpleItemLoader {
public:
    // One step of the size table. Steps must be sorted by rising most, as Show takes the first one
    // that fits.
    struct Look {
        size_t most;
        float size, gap;
        int columns;
    };  // up to so many rewards
    using SimpleItemLoader::Init;
    void OnCreate() override;
    template<size_t N>
    void Show(const std::vector<Ref<CostModel>>& costs, const Look (&looks)[N]) {
        auto look = std::ranges::find_if(looks, [&](auto& one) { return costs.size() <= one.most; });
        // With more rewards than the last step allows, that last step is still used, instead of
        // reading past the end of the array.
        if (look == std::end(looks)) look = std::end(looks) - 1;
        gridLayout->cellSize = {look->size, look->size};
        gridLayout->spacing = {look->gap, look->gap};
        gridLayout->columns = look->columns;
        // An item type set on the loader wins; the name here is the fallback.
        Fill(itemType.empty() ? "graphic-bundle-resource-reward" : itemType, costs);
    }

    Ref<Grid> gridLayout;
    VIEW(GraphicBundleResourceLoader)
};

// A tap on the picture lists all that the offer gives, where it was tapped.
class SpecialOfferHintTarget : public UIContainer, public HintOwner {
public:
    using UIContainer::Init;
    // Just keeps the offer. Its rewards are read in InitHint, so the hint lists what the offer
    // holds then.
    void Init(GraphicSpecialOfferModel* value) { offer = value; }
    SceneObject* gameObject() const override { return node; }

protected:
    IHintView* CreateHint() override;
    void InitHint() override;

private:
    Ref<GraphicSpecialOfferModel> offer;
    VIEW(SpecialOfferHintTarget)
};

class SpecialOfferHintArea : public Graphic, public IPointerClick {
public:
    void OnPointerClick(PointerEvent& event) override;
    Ref<SpecialOfferHintTarget> hintTarget;
    VIEW(SpecialOfferHintArea)
};

// The card of one offer.
class GraphicSpecialOfferItem : public DrawableCellView<GraphicSpecialOfferModel> {
public:
    using DrawableCellView::Init;
    void Init(GraphicSpecialOfferModel* offer) override;

    void DrawItem() override;

    void OnCreate() override;
    void AfterAddedToStage() override;

    // Closes nothing by itself; SpecialOfferLoader passes it on to the window.
    Signal<> CloseSignal;
    // Of the two buy buttons one is visible at a time, chosen in DrawBuyButton, and both lead to
    // Buy.
    Ref<ButtonSimpleWithLabel> buyButton;
    Ref<ButtonWithOldPrice> buyButtonWithDiscount;
    Ref<TextField> discountText, headerText;
    Ref<ObjectTimerView> timerView;
    Ref<ContextImagePreview> backgroundImage;
    Ref<PreloaderSmall> preloader;
    Ref<VipRewardButton> _vipLevelButton;
    Ref<SpecialOfferHintArea> hintArea;

private:
    void DrawBuyButton();
    void Buy();
    void OnTick() { timerView->UpdateTime(model->GetTimer()->GetTimeUSFormat()); }
    void OnTimeUp();
    void OnChange(GraphicSpecialOfferModel*);
    // Shown until the product is in the store. onAddedToStoreSignal calls this again, which then
    // hides it.
    void UpdatePreloader() { preloader->SetVisible(!model->isAddedToStore()); }
    // Where the prefab puts the header, taken once in OnCreate; DrawItem offsets from here.
    Vec2 headerPlace;
    VIEW(GraphicSpecialOfferItem)
};
