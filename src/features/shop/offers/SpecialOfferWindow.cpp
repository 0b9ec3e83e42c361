#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"
#include "features/economy/resources/PerkGameResource.h"
#include "features/rewards/RewardItems.h"
#include "features/shop/GraphicOfferHintView.h"
#include "features/shop/ShopCards.h"
#include "features/shop/offers/SpecialOfferModels.h"
#include "foundation/PrefabUtil.h"
#include "ui/controls/PreloaderSmall.h"
#include "ui/controls/TimerViews.h"
#include "ui/lists/ItemBoard.h"
#include "ui/lists/ItemLoaders.h"
#include "ui/scrollers/HintCell.h"
#include "ui/windows/BaseWindow.h"

namespace {
// One thing of an offer, over its picture.
class ResourceGraphicBundleReward : public ResourceRewardBig {
    VIEW(ResourceGraphicBundleReward)
};
PARTS(ResourceGraphicBundleReward, ResourceRewardBig)
TEMPLATE(ResourceGraphicBundleReward, "Prefabs/Items/Resource/ResourceGraphicBundleReward")
TEMPLATE(ResourceGraphicBundleReward, "Prefabs/Items/Resource/ResourceGraphicOfferProductReward")

// The rewards as a grid, whose tiles are the smaller the more there are.
class GraphicBundleResourceLoader : public SimpleItemLoader {
public:
    struct Look {
        size_t most;
        float size, gap;
        int columns;
    };  // up to so many rewards
    using SimpleItemLoader::Init;
    void OnCreate() override {
        SimpleItemLoader::OnCreate();
        gridLayout = node->Need<Grid>();
        gridLayout->align = {0.5f, 0.5f};
    }
    template<size_t N>
    void Show(const std::vector<Ref<CostModel>>& costs, const Look (&looks)[N]) {
        auto look = std::ranges::find_if(looks, [&](auto& one) { return costs.size() <= one.most; });
        if (look == std::end(looks)) look = std::end(looks) - 1;
        gridLayout->cellSize = {look->size, look->size};
        gridLayout->spacing = {look->gap, look->gap};
        gridLayout->columns = look->columns;
        Fill(itemType.empty() ? "graphic-bundle-resource-reward" : itemType, costs);
    }

    Ref<Grid> gridLayout;
    VIEW(GraphicBundleResourceLoader)
};
PARTS(GraphicBundleResourceLoader, SimpleItemLoader)

// A tap on the picture lists all that the offer gives, where it was tapped.
class SpecialOfferHintTarget : public UIContainer, public HintOwner {
public:
    using UIContainer::Init;
    void Init(GraphicSpecialOfferModel* value) { offer = value; }
    SceneObject* gameObject() const override { return node; }

protected:
    IHintView* CreateHint() override {
        return Templates::Create<GraphicOfferHintView>("Prefabs/Hints/GraphicOfferHintView", node);
    }
    void InitHint() override {
        AbstractItemLoader::Data rewards(offer->costs().begin(), offer->costs().end());
        const auto& sprites = AssetsBase::commonSprites();
        if (offer->HasRewardQuest()) rewards.push_back(New<FakeResource>(sprites.QuestIcon.get(), 1).get());
        if (offer->HasRewardOutfit()) rewards.push_back(New<FakeResource>(sprites.CustomizationIcon.get(), 1).get());
        As<GraphicOfferHintView>(hint)->Init(Translate("ui_window_you_will_receive"), "", rewards);
    }

private:
    Ref<GraphicSpecialOfferModel> offer;
    VIEW(SpecialOfferHintTarget)
};
PARTS(SpecialOfferHintTarget, UIContainer)

class SpecialOfferHintArea : public Graphic, public IPointerClick {
public:
    void OnPointerClick(PointerEvent& event) override {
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
        if (hintArea) hintArea->hintTarget->Init(offer);
    }

    void DrawItem() override {
        model->OnOfferViewed();
        backgroundImage->SetContextImage(model->iconUrl());
        headerText->SetText(Translate(model->headerAlias()));
        headerText->node->SetAnchoredPosition(headerPlace - Vec2{0, model->headerOffsetY()});
        description->SetText(model->description());
        DrawBuyButton();
        timerView->DrawView(Translate("ui_time_left"), model->GetTimer()->GetTimeUSFormat(), true);
        UpdatePreloader();
        _vipLevelButton->ShowRewards(model->vipRewards());
    }

    void OnCreate() override {
        DrawableCellView::OnCreate();
        headerPlace = headerText->node->anchoredPosition();
        buyButton->OnButtonClickSignal.Add(this, &GraphicSpecialOfferItem::Buy);
        buyButtonWithDiscount->OnButtonClickSignal.Add(this, &GraphicSpecialOfferItem::Buy);
    }
    void AfterAddedToStage() override {
        DrawableCellView::AfterAddedToStage();
        if (!model) return;
        Hear(model->GetTimer()->tickSignal, &GraphicSpecialOfferItem::OnTick);
        Hear(model->GetTimer()->triggerSignal, &GraphicSpecialOfferItem::OnTimeUp);
        Hear(model->changeSignal, &GraphicSpecialOfferItem::OnChange);
        Hear(model->onAddedToStoreSignal, &GraphicSpecialOfferItem::UpdatePreloader);
    }

    Signal<> CloseSignal;
    Ref<ButtonSimpleWithLabel> buyButton;
    Ref<ButtonWithOldPrice> buyButtonWithDiscount;
    Ref<TextField> discountText, headerText;
    Ref<ObjectTimerView> timerView;
    Ref<ContextImagePreview> backgroundImage;
    Ref<PreloaderSmall> preloader;
    Ref<VipRewardButton> _vipLevelButton;
    Ref<SpecialOfferHintArea> hintArea;

private:
    void DrawBuyButton() {
        const bool discounted = model->Discount() >= 1;
        buyButton->SetVisible(!discounted);
        buyButtonWithDiscount->SetVisible(discounted);
        discountText->node->parent()->SetActive(discounted);
        buyButton->SetInteractable(true);
        if (!discounted) return buyButton->SetLabelText(model->usdLabel());
        buyButtonWithDiscount->Setup(ProductModel::FormatPrice(model->OldPrice()), model->usdLabel());
        discountText->SetText("-" + std::to_string(model->Discount()) + "%");
    }
    void Buy() {
        if (!model->isEnableToBuy()) return;
        model->Buy();
        CloseSignal.Invoke();
    }
    void OnTick() { timerView->UpdateTime(model->GetTimer()->GetTimeUSFormat()); }
    void OnTimeUp() {
        buyButton->SetInteractable(false);
        CloseSignal.Invoke();
    }
    void OnChange(GraphicSpecialOfferModel*) {
        if (model->count == 0) CloseSignal.Invoke();
    }
    void UpdatePreloader() { preloader->SetVisible(!model->isAddedToStore()); }
    Vec2 headerPlace;
    VIEW(GraphicSpecialOfferItem)
};
PARTS(GraphicSpecialOfferItem, DrawableCellView, description, buyButton, buyButtonWithDiscount, discountText,
      headerText, timerView, backgroundImage, preloader, _vipLevelButton, OPTIONAL, hintArea)
TEMPLATE(GraphicSpecialOfferItem, "Prefabs/Controls/Item/SpecialOffer/GraphicSpecialOfferItem")

constexpr auto bundleLayoutPath = "Prefabs/Controls/Item/SpecialOffer/GraphicBundleOfferLayoutView";
}  // namespace

// What a bundle holds, over its picture.
class GraphicBundleOfferLayoutView : public UIComponent {
public:
    using UIComponent::Init;
    void Init(GraphicBundleSpecialOfferModel* value) { offer = value; }
    void DrawView() {
        static constexpr GraphicBundleResourceLoader::Look looks[] = {
            {2, 180, 50, 2}, {3, 160, 25, 3}, {4, 120, 20, 4}, {6, 120, 20, 3}, {~size_t{}, 120, 20, 4}};
        graphicBundleResourceLoader->Show(offer->costs(), looks);
    }

private:
    Ref<GraphicBundleResourceLoader> graphicBundleResourceLoader;
    Ref<GraphicBundleSpecialOfferModel> offer;
    VIEW(GraphicBundleOfferLayoutView)
};
PARTS(GraphicBundleOfferLayoutView, UIComponent, graphicBundleResourceLoader)
TEMPLATE(GraphicBundleOfferLayoutView, bundleLayoutPath)

GraphicBundleOfferLayoutView* GraphicBundleSpecialOfferModel::GetLayout() {
    auto* layout = PrefabUtil::GetPrefabInstance<GraphicBundleOfferLayoutView>(bundleLayoutPath);
    layout->Init(this);
    return layout;
}

namespace {
class GraphicBundleSpecialOfferItem : public GraphicSpecialOfferItem {
public:
    void DrawItem() override {
        GraphicSpecialOfferItem::DrawItem();
        RemoveLayout();
        layout = As<GraphicBundleSpecialOfferModel>(model)->GetLayout();
        layout->node->SetParent(layoutContainerTransform);
        layout->DrawView();
    }
    void AfterRemovedFromStage() override {
        GraphicSpecialOfferItem::AfterRemovedFromStage();
        RemoveLayout();
    }

private:
    void RemoveLayout() {
        if (layout) layout->node->Destroy();
        layout = nullptr;
    }

    Ref<SceneObject> layoutContainerTransform;
    Ref<GraphicBundleOfferLayoutView> layout;
    VIEW(GraphicBundleSpecialOfferItem)
};
PARTS(GraphicBundleSpecialOfferItem, GraphicSpecialOfferItem, layoutContainerTransform)
TEMPLATE(GraphicBundleSpecialOfferItem, "Prefabs/Controls/Item/SpecialOffer/GraphicBundleSpecialOfferItem")

constexpr auto offeredPerkPath = "Prefabs/Controls/Item/Season/Perks/SpecialOfferPerkResourceItem";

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
        resourceIcon->LoadImage(model->perk->iconUrl()).Forget();
    }

protected:
    std::string GetTitle() const override { return model->perk->name(); }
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

class OfferRow : public RenderableScrollerDelegate {
protected:
    ScrollDirection DirectionFor(const ItemLook*) const override { return ScrollDirection::Horizontal; }
    VIEW(OfferRow)
};
PARTS(OfferRow, RenderableScrollerDelegate)

class PerkOfferResourceLoader : public OfferRow {
public:
    void ShowPerks(const ProductModel::Costs& costs) {
        constexpr size_t mostInView = 3;
        std::vector<Ref<OfferedPerk>> perks;
        for (auto& cost : costs) perks.push_back(New<OfferedPerk>(As<PerkGameResource>(cost->resource)));
        Fill("special-offer-perk-resource-item", perks);
        scroll->SetCountItemsToScrollByArrows(1);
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

// Its card in the shop window.
class GraphicSpecialOfferProductItem : public BaseProductItem {
public:
    using BaseProductItem::Init;
    void Init(IPremiumShopEntity* entity) override {
        BaseProductItem::Init(entity);
        offer = As<GraphicSpecialOfferModel>(entity);
    }
    void DrawItem() override {
        static constexpr GraphicBundleResourceLoader::Look looks[] = {
            {1, 160, 0, 1}, {4, 118, 20, 2}, {~size_t{}, 76, 16, 4}};
        BaseProductItem::DrawItem();
        if (!offer) return;
        headerText->SetText(Translate(offer->headerAlias()));
        resourceLoader->Show(offer->costs(), looks);
        offerTimerView->SetVisible(isLimited());
        OnTick();
    }
    void AfterAddedToStage() override {
        BaseProductItem::AfterAddedToStage();
        if (!offer) return;
        Hear(offer->GetTimer()->tickSignal, &GraphicSpecialOfferProductItem::OnTick);
        Hear(offer->GetTimer()->stopSignal, &GraphicSpecialOfferProductItem::DisableBuyButton);
    }

    Ref<TextField> headerText;
    Ref<SimpleTimerView> offerTimerView;
    Ref<GraphicBundleResourceLoader> resourceLoader;

protected:
    std::string GetProductIconUrl() const override { return offer->ShopProductBannerUrl(); }
    bool isOnSale() const override { return !isLimited() || offer->isEnableToBuy(); }

private:
    bool isLimited() const { return offer && offer->instanceId() != 0; }
    void OnTick() {
        offerTimerView->SetTimerText(Translate("ui_time_left") + " " + offer->GetTimer()->GetTimeUSFormat());
    }
    Ref<GraphicSpecialOfferModel> offer;
    VIEW(GraphicSpecialOfferProductItem)
};
PARTS(GraphicSpecialOfferProductItem, BaseProductItem, headerText, offerTimerView, resourceLoader)
TEMPLATE(GraphicSpecialOfferProductItem, "Prefabs/Controls/Item/Premium/GraphicSpecialOfferProductItem")

class SpecialOfferLoader : public OfferRow {
public:
    Signal<> CloseSignal;

protected:
    EnhancedScrollerCellView* GetItemPrefab(IRenderableEnhancedModel* model) override {
        auto* card = model->GetItemPrefab(itemType);
        if (card) card->cellIdentifier = card->node->name;
        return card;
    }
    void AddListeners(EnhancedScrollerCellView* cell) override {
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
        itemLoader->SetData(RenderableScrollerDelegate::Data());
        newOffer = nullptr;
        BaseWindow::AfterRemovedFromStage();
    }

    Ref<SpecialOfferLoader> itemLoader;

protected:
    void AfterModelSet() override {
        if (offers()->hasNewSpecialOffer()) newOffer = offers()->GetNewSpecialOffer();
    }
    void DrawContent() override {
        const auto shown = newOffer ? std::vector{newOffer} : offers()->GetSpecialOffers();
        constexpr float widthForOne = 900;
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
TEMPLATE(SpecialOfferWindow, "Prefabs/Windows/SpecialOffers/SpecialOfferWindow")
}  // namespace
