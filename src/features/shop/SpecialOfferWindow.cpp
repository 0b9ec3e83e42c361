/*
 * Shows special offers, both as cards in a window of their own and as a product card in the shop.
 * SpecialOfferWindow picks the offers and fills SpecialOfferLoader, which centres the cards when
 * there are few. A card draws its offer, follows its timer and its changes while on stage, and
 * raises CloseSignal after a purchase, at the end of the time or when none are left. That signal
 * travels from the card through the loader to the window, which closes.
 * GraphicBundleResourceLoader lays out the rewards for both kinds of card, and a tap on an offer's
 * picture opens a hint with its contents.
 */
#include "app/IUserData.h"
#include "app/Translator.h"
#include "data/AssetsBase.h"
#include "data/Library.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/hud/InterfaceHints.h"
#include "features/resources/CostModel.h"
#include "features/resources/ResourcesHandler.h"
#include "features/rewards/RewardItems.h"
#include "features/shop/ShopCards.h"
#include "features/shop/SpecialOfferModels.h"
#include "features/shop/VipLevelHandler.h"
#include "ui/BaseWindow.h"
#include "ui/ItemLoaders.h"
#include "ui/SmallViews.h"
#include "ui/TimerViews.h"

namespace {
// One thing of an offer, over its picture.
class ResourceGraphicBundleReward : public ResourceRewardBig { VIEW(ResourceGraphicBundleReward) };
PARTS(ResourceGraphicBundleReward, ResourceRewardBig)
TEMPLATE(ResourceGraphicBundleReward, "Prefabs/Items/Resource/ResourceGraphicBundleReward")
TEMPLATE(ResourceGraphicBundleReward, "Prefabs/Items/Resource/ResourceGraphicOfferProductReward")

// The rewards as a grid, whose tiles are the smaller the more there are.
class GraphicBundleResourceLoader : public SimpleItemLoader {
public:
    // most is inclusive, and the looks of a table must stand in rising order of it, because Show
    // takes the first that fits.
    struct Look { size_t most; float size, gap; int columns; };  // up to so many rewards
    using SimpleItemLoader::Init;
    void OnCreate() override {
        SimpleItemLoader::OnCreate();
        gridLayout = node->Need<Grid>();
        gridLayout->align = {0.5f, 0.5f};
    }
    template<size_t N> void Show(const std::vector<Ref<CostModel>>& costs, const Look (&looks)[N]) {
        auto look = std::ranges::find_if(looks, [&](auto& one) { return costs.size() <= one.most; });
        // With more rewards than any look allows, the last look is used. The tables in this file
        // end with the largest size_t, so their last row fits any number.
        if (look == std::end(looks)) look = std::end(looks) - 1;
        gridLayout->cellSize = {look->size, look->size};
        gridLayout->spacing = {look->gap, look->gap};
        gridLayout->columns = look->columns;
        // An itemType that is already set goes before the default one. The grid gets its measures
        // first, so the tiles are made into the right layout.
        Fill(itemType.empty() ? "graphic-bundle-resource-reward" : itemType, costs);
    }

    Ref<Grid> gridLayout;
    VIEW(GraphicBundleResourceLoader)
};
PARTS(GraphicBundleResourceLoader, SimpleItemLoader)

// A tap on the picture lists all that the offer gives, where it was tapped.
class SpecialOfferHintTarget : public UIContainer, public IHintTarget {
public:
    using UIContainer::Init;
    void Init(GraphicSpecialOfferModel* value) { offer = value; }
    SceneObject* gameObject() const override { return node; }
    IHintView* GetHintInstance() override {
        // The view is made at the first request and then kept, so later taps reuse it. HideHint
        // puts it out of sight at once, until the controller shows it.
        if (!hint) {
            hint = Templates::Create<GraphicOfferHintView>("Prefabs/Hints/GraphicOfferHintView", node);
            HideHint(hint);
        }
        // The contents are gathered anew at each request, since Init may have given this target
        // another offer meanwhile. Without an offer this would fail, so Init has to come before
        // the first tap.
        std::vector<HintIcon> icons;
        for (auto& cost : offer->costs()) icons.push_back({cost->iconURL(), std::to_string(cost->GetAbsoluteDelta())});
        // A quest or an outfit isn't among the costs, so each gets an entry of its own with a
        // count of 1 and a sign in the text instead of a picture.
        if (offer->HasRewardQuest()) icons.push_back({"", "📜 1"});
        if (offer->HasRewardOutfit()) icons.push_back({"", "👕 1"});
        hint->Init(Translate("ui_window_you_will_receive"), "", {});
        hint->rewardsLoader->Show("", icons);
        return hint;
    }
    void ShowHint() override { HintController::Instance()->AddHint(GetHintInstance(), this); }
    void HideHint(IHintView* view) override {
        // The view may already be destroyed when the hint is closed. A living one goes back under
        // this node and is only hidden, which keeps it for the next tap.
        if (!Alive(view)) return;
        view->node->SetParent(node);
        view->SetVisible(false);
    }

private:
    Ref<GraphicOfferHintView> hint;
    Ref<GraphicSpecialOfferModel> offer;
    VIEW(SpecialOfferHintTarget)
};
PARTS(SpecialOfferHintTarget, UIContainer)

class SpecialOfferHintArea : public Graphic, public IPointerClick {
public:
    void OnPointerClick(PointerEvent& event) override {
        // The target moves to the tapped point before it shows the hint, because the hint is
        // placed by its target.
        hintTarget->node->SetWorldPosition(event.position);
        hintTarget->ShowHint();
    }
    Ref<SpecialOfferHintTarget> hintTarget;
    VIEW(SpecialOfferHintArea)
};
PARTS(SpecialOfferHintArea, Graphic, hintTarget)

// The card of one offer.
class GraphicSpecialOfferItem : public DrawableCellView<GraphicSpecialOfferModel> {
public:
    using DrawableCellView::Init;
    void Init(GraphicSpecialOfferModel* offer) override {
        DrawableCellView::Init(offer);
        // The hint area is optional in a template. Where there is one, its target must get the
        // same offer as the card, or a reused card would list the rewards of an earlier offer.
        if (hintArea) hintArea->hintTarget->Init(offer);
    }

    void DrawItem() override {
        // The offer is told of the view at each draw, not just at the first.
        model->OnOfferViewed();
        backgroundImage->SetContextImage(model->iconUrl());
        headerText->SetText(Translate(model->headerAlias()));
        // The offset counts from the place stored in OnCreate, not from the present one, so
        // redraws don't add up: with a stored height of 100 and an offset of 20 the header stands
        // at 80 each time.
        headerText->node->SetAnchoredPosition(headerPlace - Vec2{0, model->headerOffsetY()});
        description->SetText(model->description());
        DrawBuyButton();
        timerView->DrawView(Translate("ui_time_left"), model->GetTimer()->GetTimeUSFormat(), true);
        UpdatePreloader();
        // The rank button needs both ranks in the library and a reward in the offer. Only the
        // first reward is shown, so a delta of 50 reads "x50".
        const bool vip = !Library::Instance().vipLevels.empty() && !model->vipRewards().empty();
        _vipLevelButton->SetVisible(vip);
        if (vip) _vipRewards->SetText("x" + std::to_string(model->vipRewards()[0]->delta()));
    }

    void OnCreate() override {
        DrawableCellView::OnCreate();
        // The place has to be taken before DrawItem first moves the header, as later offsets are
        // based on it.
        headerPlace = headerText->node->anchoredPosition();
        buyButton->OnButtonClickSignal.Add(this, &GraphicSpecialOfferItem::Buy);
        buyButtonWithDiscount->OnButtonClickSignal.Add(this, &GraphicSpecialOfferItem::Buy);
        _vipLevelButton->OnButtonClickSignal.Add(this, &GraphicSpecialOfferItem::ShowVipLevels);
    }
    void AfterAddedToStage() override {
        DrawableCellView::AfterAddedToStage();
        if (!model) return;
        // Each signal connected here has its counterpart in AfterRemovedFromStage, and a new one
        // needs both lines. The model must stay the same in between, because the removal goes
        // through the model's own signals.
        model->GetTimer()->tickSignal.Add(this, &GraphicSpecialOfferItem::OnTick);
        model->GetTimer()->triggerSignal.Add(this, &GraphicSpecialOfferItem::OnTimeUp);
        model->changeSignal.Add(this, &GraphicSpecialOfferItem::OnChange);
        model->onAddedToStoreSignal.Add(this, &GraphicSpecialOfferItem::UpdatePreloader);
    }
    void AfterRemovedFromStage() override {
        if (model) {
            model->GetTimer()->tickSignal.Remove(this, &GraphicSpecialOfferItem::OnTick);
            model->GetTimer()->triggerSignal.Remove(this, &GraphicSpecialOfferItem::OnTimeUp);
            model->changeSignal.Remove(this, &GraphicSpecialOfferItem::OnChange);
            model->onAddedToStoreSignal.Remove(this, &GraphicSpecialOfferItem::UpdatePreloader);
        }
        DrawableCellView::AfterRemovedFromStage();
    }

    Signal<> CloseSignal;
    Ref<ButtonSimpleWithLabel> buyButton;
    Ref<ButtonWithOldPrice> buyButtonWithDiscount;
    Ref<TextField> discountText, headerText, _vipRewards;
    Ref<ObjectTimerView> timerView;
    Ref<ContextImagePreview> backgroundImage;
    Ref<PreloaderSmall> preloader;
    Ref<BaseButtonSimple> _vipLevelButton;
    Ref<SpecialOfferHintArea> hintArea;

private:
    void DrawBuyButton() {
        // Exactly one of the two buttons is visible. A Discount() of 30 shows the button with the
        // old price and the text "-30%"; a value of 0 shows the plain button and hides the parent
        // of the discount text.
        const bool discounted = model->Discount() >= 1;
        const std::string currency = " " + Translate("ui_usd");
        buyButton->SetVisible(!discounted);
        buyButtonWithDiscount->SetVisible(discounted);
        discountText->node->parent()->SetActive(discounted);
        // Undoes the blocking by OnTimeUp, since a reused card may now show another offer.
        buyButton->SetInteractable(true);
        if (!discounted) return buyButton->SetLabelText(ProductModel::FormatPrice(model->price()) + currency);
        buyButtonWithDiscount->Setup(ProductModel::FormatPrice(model->OldPrice()), ProductModel::FormatPrice(model->price()) + currency);
        discountText->SetText("-" + std::to_string(model->Discount()) + "%");
    }
    void Buy() {
        // When the offer can't be bought, nothing happens and the window stays open. Otherwise
        // closing is requested as soon as Buy() returns.
        if (!model->isEnableToBuy()) return;
        model->Buy();
        CloseSignal.Invoke();
    }
    void OnTick() { timerView->UpdateTime(model->GetTimer()->GetTimeUSFormat()); }
    void OnTimeUp() {
        buyButton->SetInteractable(false);
        CloseSignal.Invoke();
    }
    // Other changes of the offer don't redraw the card; only a count of 0 matters here.
    void OnChange(GraphicSpecialOfferModel*) { if (model->count == 0) CloseSignal.Invoke(); }
    // Called at each draw and again by onAddedToStoreSignal, so the preloader goes away once the
    // store knows the product.
    void UpdatePreloader() { preloader->SetVisible(!model->isAddedToStore()); }
    void ShowVipLevels() { IUserData::current->resourcesHandler()->vipLevelHandler->ShowTutorial(); }
    Vec2 headerPlace;
    VIEW(GraphicSpecialOfferItem)
};
PARTS(GraphicSpecialOfferItem, DrawableCellView, description, buyButton, buyButtonWithDiscount, discountText, headerText, _vipRewards, timerView, backgroundImage, preloader, _vipLevelButton, OPTIONAL, hintArea)
TEMPLATE(GraphicSpecialOfferItem, "Prefabs/Controls/Item/SpecialOffer/GraphicSpecialOfferItem")

class GraphicBundleSpecialOfferItem : public GraphicSpecialOfferItem {
public:
    void DrawItem() override {
        // Up to four rewards stand in one row, with tiles of 180, 160 or 120. Five or six use the
        // row for 6, which makes two rows of three, and from seven on there are four columns.
        static constexpr GraphicBundleResourceLoader::Look looks[] = {{2, 180, 50, 2}, {3, 160, 25, 3}, {4, 120, 20, 4}, {6, 120, 20, 3}, {~size_t{}, 120, 20, 4}};
        GraphicSpecialOfferItem::DrawItem();
        layout->Show(model->costs(), looks);
    }
    Ref<GraphicBundleResourceLoader> layout;
    VIEW(GraphicBundleSpecialOfferItem)
};
PARTS(GraphicBundleSpecialOfferItem, GraphicSpecialOfferItem, layout)
TEMPLATE(GraphicBundleSpecialOfferItem, "Prefabs/Controls/Item/SpecialOffer/GraphicBundleSpecialOfferItem")
TEMPLATE(GraphicBundleSpecialOfferItem, "Prefabs/Controls/Item/SpecialOffer/PerkSpecialOfferItem")

// Its card in the shop window.
class GraphicSpecialOfferProductItem : public BaseProductItem {
public:
    using BaseProductItem::Init;
    void Init(IPremiumShopEntity* entity) override {
        BaseProductItem::Init(entity);
        // The base keeps the entity as a product and this class keeps it as an offer. offer is
        // null for other products, hence the checks in DrawItem and around the timer.
        offer = As<GraphicSpecialOfferModel>(entity);
    }
    void DrawItem() override {
        // One reward gets a tile of 160. Three fall under the look for 4 and fill a grid of two
        // columns, and five or more shrink to 76 in four columns.
        static constexpr GraphicBundleResourceLoader::Look looks[] = {{1, 160, 0, 1}, {4, 118, 20, 2}, {~size_t{}, 76, 16, 4}};
        BaseProductItem::DrawItem();
        if (!offer) return;
        headerText->SetText(Translate(offer->headerAlias()));
        resourceLoader->Show(offer->costs(), looks);
        // Writes the time at once, so the card needn't wait for the first tick.
        OnTick();
    }
    void AfterAddedToStage() override {
        BaseProductItem::AfterAddedToStage();
        if (!offer) return;
        offer->GetTimer()->tickSignal.Add(this, &GraphicSpecialOfferProductItem::OnTick);
        // When the timer stops, the offer can no longer be bought from this card, though the card
        // itself stays.
        offer->GetTimer()->stopSignal.Add(this, &GraphicSpecialOfferProductItem::DisableBuyButton);
    }
    void AfterRemovedFromStage() override {
        if (offer) {
            offer->GetTimer()->tickSignal.Remove(this, &GraphicSpecialOfferProductItem::OnTick);
            offer->GetTimer()->stopSignal.Remove(this, &GraphicSpecialOfferProductItem::DisableBuyButton);
        }
        BaseProductItem::AfterRemovedFromStage();
    }

    Ref<TextField> headerText;
    Ref<SimpleTimerView> offerTimerView;
    Ref<GraphicBundleResourceLoader> resourceLoader;

protected:
    std::string GetProductIconUrl() const override { return offer->ShopProductBannerUrl(); }

private:
    void OnTick() { offerTimerView->SetTimerText(offer->GetTimer()->GetTimeUSFormat()); }
    Ref<GraphicSpecialOfferModel> offer;
    VIEW(GraphicSpecialOfferProductItem)
};
PARTS(GraphicSpecialOfferProductItem, BaseProductItem, headerText, offerTimerView, resourceLoader)
TEMPLATE(GraphicSpecialOfferProductItem, "Prefabs/Controls/Item/Premium/GraphicSpecialOfferProductItem")

class SpecialOfferLoader : public RenderableScrollerDelegate {
public:
    // A few stand in the middle.
    int GetNumberOfCells(EnhancedScroller* scroller) override {
        // One spacing is added up front because the loop takes one off for each card, though there
        // is one gap fewer than cards. With a width of 1000, a spacing of 20 and two cards of 300,
        // free is 1020 - 640 = 380 and the padding 190, which leaves 190 on the right too. Four
        // such cards give -260, and the padding stays at its least, 26.
        float free = scroller->node->size().x + scroller->spacing;
        for (int i = 0; i < static_cast<int>(_data.size()); ++i) free -= GetCellViewSize(scroller, i) + scroller->spacing;
        scroller->padding.x = std::max(26.f, free / 2);
        // The padding is set as part of counting the cells, so it is worked out again whenever the
        // scroller asks for their number.
        return RenderableScrollerDelegate::GetNumberOfCells(scroller);
    }
    Signal<> CloseSignal;

protected:
    EnhancedScrollerCellView* GetItemPrefab(IRenderableEnhancedModel* model) override {
        auto* card = model->GetItemPrefab(itemType);
        // The name of the template's node becomes the identifier, so cells of differently named
        // templates are told apart.
        if (card) card->cellIdentifier = card->node->name;
        return card;
    }
    ScrollDirection DirectionFor(const ItemLook*) const override { return ScrollDirection::Horizontal; }
    // Connects the card's wish to close to the loader's own signal. RemoveListeners must undo
    // exactly this, or a reused cell would report twice.
    void AddListeners(EnhancedScrollerCellView* cell) override { if (auto* card = As<GraphicSpecialOfferItem>(cell)) card->CloseSignal.Add(this, &SpecialOfferLoader::DispatchNeedCloseSignal); }
    void RemoveListeners(EnhancedScrollerCellView* cell) override { if (auto* card = As<GraphicSpecialOfferItem>(cell)) card->CloseSignal.Remove(this, &SpecialOfferLoader::DispatchNeedCloseSignal); }

private:
    void DispatchNeedCloseSignal() { CloseSignal.Invoke(); }
    VIEW(SpecialOfferLoader)
};
PARTS(SpecialOfferLoader, RenderableScrollerDelegate)

// Shows a new offer alone, else all.
class SpecialOfferWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        itemLoader->CloseSignal.Add(this, &SpecialOfferWindow::Close);
    }
    void AfterRemovedFromStage() override {
        // The loader is emptied before shown, so it doesn't go on listing offers that the window
        // has let go of.
        itemLoader->SetData(RenderableScrollerDelegate::Data());
        shown.clear();
        BaseWindow::AfterRemovedFromStage();
    }
    Ref<SpecialOfferLoader> itemLoader;

protected:
    void DrawContent() override {
        auto* offers = As<SpecialOfferWindowModel>(model);
        // shown is a member, so the window holds references to the offers for as long as the
        // loader displays them. A new offer makes a list of one, which the loader then centres if
        // there is room.
        if (offers->hasNewSpecialOffer()) shown = {offers->GetNewSpecialOffer()};
        else shown = offers->GetSpecialOffers();
        itemLoader->Fill("graphic-special-offer-item", shown);
    }

private:
    std::vector<Ref<GraphicSpecialOfferModel>> shown;
    VIEW(SpecialOfferWindow)
};
PARTS(SpecialOfferWindow, BaseWindow, itemLoader)
TEMPLATE(SpecialOfferWindow, "Prefabs/Windows/SpecialOffers/SpecialOfferWindow")
}
