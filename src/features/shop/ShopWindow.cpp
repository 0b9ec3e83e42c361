/*
 * Builds the shop window: two resource bars beside the title and a horizontal scroller of columns.
 * When the window draws, it asks its model for the columns and fills ShopLoader, which lets each
 * column choose its own template. BaseProductColumnItem makes a card for each name in slots and
 * hands the column's entries to the cards in order. The cards then follow their models through
 * signals. After a completed draw the loader fades the columns in and asks them to light up their
 * cards, using the UIShinyGroup that ShopItemBase sets up.
 */
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"
#include "features/economy/costs/ResourceBars.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/shop/ShopCards.h"
#include "features/shop/ShopWindowModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/hints/Hints.h"
#include "ui/lists/ItemBoard.h"
#include "ui/windows/BaseWindow.h"

PARTS(ShopItemBase, RenderableCellView)
PARTS(PremiumSticker, InteractiveUIComponent, resourceIcon, costTB, labelTB)
PARTS(BaseProductItem, ShopItemBase, productIcon, buyButton, OPTIONAL, resourceItemIcon, resourceItemTB,
      _vipLevelButton, sticker)
TEMPLATE(BaseProductItem, "Prefabs/Controls/Item/Premium/BaseProductItem")

void ShopItemBase::OnCreate() {
    RenderableCellView::OnCreate();
    auto* shine = SceneObject::Make("shine", node)->Add<UIShiny>();
    shine->node->Fill(8, 12, 8, 8);
    ShinyGroup = node->Add<UIShinyGroup>();
    ShinyGroup->shinies.emplace_back(shine);
    // Brightness 0 keeps the shine unseen until BaseProductColumnItem::HighlightWithDelay raises
    // it, and that method puts it back to 0 when the glow ends.
    ShinyGroup->SetBrightness(0);
}

void PremiumSticker::Init(const std::string& resourceIconUrl, int count, const std::string& text) {
    // The plate comes from a virtual call, so a subclass changes the look by overriding
    // GetRenderedIcon alone. A count of 5 is written "x5", and text is a translation key, not the
    // finished words.
    node->Need<PlateView>()->plate = GetRenderedIcon();
    resourceIcon->LoadImage(resourceIconUrl).Forget();
    costTB->SetText("x" + std::to_string(count));
    labelTB->SetText(Translate(text));
}

void BaseProductItem::Init(IPremiumShopEntity* entity) {
    // The cast gives null for an entity that isn't a product, and the card then hides instead of
    // keeping the look of an earlier one.
    _model = As<ProductModel>(entity);
    SetVisible(static_cast<bool>(_model));
    if (_model) buyButton->SetLabelText(_model->storePrice());
}

void BaseProductItem::DrawItem() {
    if (!_model) return;
    productIcon->LoadImage(GetProductIconUrl()).Forget();
    auto* resource = _model->resource();
    // The resource may be null, and the parts listed after OPTIONAL may be absent from a template,
    // hence the checks here and below. productIcon and buyButton are used unchecked, so a template
    // must have them.
    if (resourceItemIcon && resource) resourceItemIcon->LoadImage(resource->iconUrl).Forget();
    if (resourceItemTB) resourceItemTB->SetText(std::to_string(_model->resourceAmount()));
    UpdateBuyButton();

    if (_vipLevelButton) _vipLevelButton->ShowRewards(_model->vipRewards());
    if (!sticker) return;
    // The sticker needs both a text and a free amount: with a text but a freeResourceCount() of 0
    // it is hidden, so "x0" isn't shown. SetVisible runs in both cases, so a redrawn card doesn't
    // keep an old sticker.
    const bool bonus = !_model->bonusText().empty() && _model->freeResourceCount() != 0;
    sticker->SetVisible(bonus);
    if (bonus) sticker->Init(resource ? resource->iconUrl : "", _model->freeResourceCount(), _model->bonusText());
}

void BaseProductItem::AfterAddedToStage() {
    ShopItemBase::AfterAddedToStage();
    // The click is heard even without a model, as its handler checks for one. The model's signals
    // can only be connected once Init has set _model, and their handlers use it without a check.
    Hear(buyButton->OnButtonClickSignal, &BaseProductItem::BuyButtonClickHandler);
    if (!_model) return;
    Hear(_model->onChangeProcessingSignal, &BaseProductItem::UpdateBuyButton);
    Hear(_model->onAddedToStoreSignal, &BaseProductItem::OnAddedToStore);
}

namespace {
// A sticker that repeats its words in large at a tap.
class ExtraPremiumSticker : public PremiumSticker {
protected:
    Plate GetRenderedIcon() const override { return Plate::PlainButton; }
    IHintView* CreateHint() override {
        return PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView");
    }
    // Both texts are read back from the sticker's own fields, so the hint shows what Init wrote
    // there: the translated label and a count such as "x5".
    void InitHint() override { As<HintBaseView>(hint)->Init(labelTB->text(), costTB->text()); }
    void OnMouseClickHandler() override { ShowHint(); }
    VIEW(ExtraPremiumSticker)
};
PARTS(ExtraPremiumSticker, PremiumSticker)

class DiscountPremiumSticker : public ExtraPremiumSticker {
protected:
    Plate GetRenderedIcon() const override { return Plate::Badge; }
    VIEW(DiscountPremiumSticker)
};
PARTS(DiscountPremiumSticker, ExtraPremiumSticker)

// "250/300" points to the next rank.
class VipLevelCardProgressBar : public BaseProgressBar {
protected:
    // Ignores the number handed in and writes the bar's own value and maximum, which the rank card
    // sets in DrawItem.
    void DrawText(std::optional<int>) override {
        barFill->SetText(std::to_string(value()) + "/" + std::to_string(maximum()));
    }
    VIEW(VipLevelCardProgressBar)
};
PARTS(VipLevelCardProgressBar, BaseProgressBar)

// The rank of honour and the points to the next one.
class VipLevelPremiumShopCard : public ShopItemBase {
public:
    using ShopItemBase::Init;
    void Init(IPremiumShopEntity* entity) override {
        card = As<VipLevelPremiumShopCardModel>(entity);
        SetVisible(static_cast<bool>(card));
        // These words don't depend on the model, so Init sets them even when the card is hidden;
        // DrawItem writes only the rank and the points.
        _label->SetText(Translate("ui_vip_levels_window_header"));
        _description->SetText(Translate("ui_vip_levels_card_description"));
        _openWindowButton->SetLabelText(Translate("ui_vip_levels_card_button"));
    }
    void DrawItem() override {
        if (!card) return;
        _levelNumber->SetText(Translate("ui_vip_rank") + " " + std::to_string(card->CurrentVipLevel()->Level()));
        // The bar runs up to the points of the next rank: 250 points with the next rank at 300
        // read "250/300". The getters ask the handler afresh, so a redraw after a change of rank
        // picks up the new levels.
        _progressBar->SetMaximum(card->NextVipLevel()->Amount());
        _progressBar->SetValue(card->VipResource()->amount());
    }
    void AfterAddedToStage() override {
        ShopItemBase::AfterAddedToStage();
        Hear(_openWindowButton->OnButtonClickSignal, &VipLevelPremiumShopCard::Open);
        if (!card) return;
        // Rank and points come by separate signals. Either one redraws the whole card, because a
        // new rank changes the bar's maximum as well as the number.
        Hear(card->OnLevelChangeSignal, &VipLevelPremiumShopCard::OnLevelChange);
        Hear(card->VipResource()->changeAmountSignal, &VipLevelPremiumShopCard::OnAmountChange);
    }

    Ref<TextField> _label, _description, _levelNumber;
    Ref<VipLevelCardProgressBar> _progressBar;
    Ref<ButtonSimpleWithLabel> _openWindowButton;

private:
    void Open() { card->ShowVipLevelsWindow(); }
    void OnLevelChange(VipLevelModel*, const std::vector<Cost>&) { DrawItem(); }
    void OnAmountChange(int) { DrawItem(); }
    Ref<VipLevelPremiumShopCardModel> card;
    VIEW(VipLevelPremiumShopCard)
};
PARTS(VipLevelPremiumShopCard, ShopItemBase, _label, _description, _levelNumber, _progressBar, _openWindowButton)
TEMPLATE(VipLevelPremiumShopCard, "Prefabs/Controls/Item/Premium/VipLevelPremiumShopCard")

// Its template names the cards that it has places for.
class BaseProductColumnItem : public DrawableCellView<ShopColumn> {
public:
    using DrawableCellView::Init;
    void Init(ShopColumn* column) override {
        DrawableCellView::Init(column);
        // Hiding all cards first clears what a reused cell showed before. Then only as many come
        // back as there are both entries and places: one entry in a column with two places leaves
        // the second card hidden. SetVisible(true) has to precede Init, because Init may hide a
        // card again when the entity is of the wrong kind.
        for (auto& item : _productItems) item->SetVisible(false);
        for (size_t i = 0; i < column->entries.size() && i < _productItems.size(); ++i) {
            _productItems[i]->SetVisible(true);
            _productItems[i]->Init(column->entries[i]);
        }
    }
    void DrawItem() override {
        for (auto& item : _productItems) item->DrawItem();
    }
    void OnCreate() override {
        DrawableCellView::OnCreate();
        // Cards that are already in the list are kept, and nothing is made from slots.
        if (!_productItems.empty()) return;
        const float share = 1 / static_cast<float>(slots.size());
        for (size_t i = 0; i < slots.size(); ++i) {
            auto* item = PrefabUtil::GetPrefabInstance<ShopItemBase>("Prefabs/Controls/Item/Premium/" + slots[i], node);
            const float top = 1 - static_cast<float>(i) * share;
            // Place 0 is at the top. With two places in a column 600 high and centred pivots, each
            // card is 290 high and moves outward by 5: the upper one spans 310 to 600 and the
            // lower one 0 to 290, which leaves a gap of 20. A single card fills the column.
            item->node->SetAnchors({0, top - share}, {1, top});
            item->node->SetSizeDelta({0, slots.size() > 1 ? -10.f : 0.f});
            item->node->SetAnchoredPosition({0, slots.size() < 2 ? 0.f : i ? -5.f : 5.f});
            _productItems.emplace_back(item);
        }
    }
    void HighlightWithDelay(size_t slot, float delay) {
        // A place that is lacking or hidden is passed over, so the caller may ask for places 0 and
        // 1 of any column.
        if (slot >= _productItems.size() || !_productItems[slot]->visible()) return;
        UIShinyGroup* shine = _productItems[slot]->ShinyGroup;
        // Drops a glow that still runs or waits on this shine, so that two draws in quick
        // succession don't both change its brightness. The new tween names shine as its target for
        // the same reason.
        Tween::KillAll(shine);
        auto glow = [shine](float share) {
            // As share goes from 0 to 1, the brightness falls from 0.1 to 0.05; OnComplete then
            // puts out the rest.
            shine->SetBrightness(0.1f - 0.05f * share);
            shine->SetEffectFactor(share);
        };
        Tween::Run(
            1, [shine] { shine->SetBrightness(0.1f); }, glow)
            ->SetDelay(delay)
            ->SetTarget(shine)
            ->OnComplete([shine] { shine->SetBrightness(0); });
    }

    std::vector<Ref<ShopItemBase>> _productItems;
    std::vector<std::string> slots;

private:
    VIEW(BaseProductColumnItem)
};
PARTS(BaseProductColumnItem, DrawableCellView, slots, _productItems)
TEMPLATE(BaseProductColumnItem, "Prefabs/Controls/Item/Premium/BaseProductColumnItem")
TEMPLATE(BaseProductColumnItem, "Prefabs/Controls/Item/Premium/GraphicSpecialOfferProductColumnItem")
TEMPLATE(BaseProductColumnItem, "Prefabs/Controls/Item/Premium/SeasonPassPremiumShopCardColumnItem")
TEMPLATE(BaseProductColumnItem, "Prefabs/Controls/Item/Premium/VipLevelPremiumShopCardColumnItem")
TEMPLATE(BaseProductColumnItem, "Prefabs/Controls/Item/Premium/DailyBonusPremiumShopCardColumnItem")

// The columns fade in one after the other, then each card shines.
class ShopLoader : public RenderableScrollerDelegate {
public:
    static constexpr float AnimationDelayIndex = 0.3f, AnimationCellDelay = 0.18f;
    void Init() override {
        RenderableScrollerDelegate::Init();
        scroll->OnDrawCompleted.Add(this, &ShopLoader::AnimateItemsExpand);
    }

protected:
    EnhancedScrollerCellView* GetItemPrefab(IRenderableEnhancedModel* column) override {
        // The column picks its own template, so one scroller can mix several kinds of column.
        // ShopColumn ignores the itemType passed here.
        return column->GetItemPrefab(itemType);
    }
    ScrollDirection DirectionFor(const ItemLook*) const override { return ScrollDirection::Horizontal; }

private:
    void AnimateItemsExpand() {
        // Stops the delayed call of an earlier run, which has this loader as its target. Otherwise
        // it could turn scrolling back on in the middle of the new fade.
        Tween::KillAll(this);
        EnableScroll(false);
        float delay = AnimationDelayIndex;
        for (auto& cell : scroll->activeCells()) {
            Tween::KillAll(cell.get());
            cell->SetAlpha(0);
            // With three cells the fades start at 0.3, 0.4 and 0.5, and delay ends at 0.6, just
            // when the last fade is over. Scrolling comes back at that moment.
            Animate::Fade(cell.get(), 1, 0.1f)->SetDelay(delay);
            delay += 0.1f;
        }
        Tween::DelayedCall([this] { EnableScroll(true); }, delay)->SetTarget(this);
        for (auto& cell : scroll->activeCells())
            if (auto* column = As<BaseProductColumnItem>(cell)) {
                // The shine starts after all fades and goes by dataIndex: with delay at 0.6,
                // column 0 begins at 0.9 and column 1 at 1.2. The second card glows first and the
                // upper one follows 0.18 later. In a column with one card only the call for place
                // 0 has an effect.
                const float begin = delay + static_cast<float>(cell->dataIndex + 1) * AnimationDelayIndex;
                column->HighlightWithDelay(0, begin + AnimationCellDelay);
                column->HighlightWithDelay(1, begin);
            }
    }
    VIEW(ShopLoader)
};
PARTS(ShopLoader, RenderableScrollerDelegate)

class ShopWindow : public BaseWindow {
public:
    void OnCreate() override {  // the purses stand beside the title
        BaseWindow::OnCreate();
        int side = 0;
        for (ResourceProgressBar* bar : {premiumResourceBar.get(), basicResourceBar.get()}) {
            // x is 0 for the premium bar and 1 for the basic one, and serves as both anchor and
            // pivot. The bars thus hang from opposite top corners, and their offsets count inward
            // from there: 70 from the left edge, 130 from the right.
            const auto x = static_cast<float>(side++);
            bar->node->SetParent(frame->transformContent);
            bar->node->SetAnchors({x, 1}, {x, 1});
            bar->node->SetPivot({x, 0.5f});
            bar->node->SetAnchoredPosition({x > 0 ? -130.f : 70.f, -50});
            bar->node->SetSizeDelta({230, 64});
        }
    }

    Signal<const std::string&, Vec2> showNotificationTextSignal;  // a purse has lost something
    Ref<ResourceProgressBar> premiumResourceBar, basicResourceBar;
    Ref<ShopLoader> productsLoader;

protected:
    void AfterModelSet() override {
        BaseWindow::AfterModelSet();
        auto* shop = As<ShopWindowModel>(model);
        AddResourceBar(premiumResourceBar, shop->premiumResource());
        AddResourceBar(basicResourceBar, shop->basicResource());
    }
    void DrawContent() override {
        // The model builds the columns anew at each call, so a redraw shows the present set of
        // products.
        productsLoader->Fill("shop-column", As<ShopWindowModel>(model)->ProductItemColumns());
    }

private:
    void OnBarNotification(ResourceProgressBar* bar, const std::string& text) {
        // The point passed on lies one bar height below the bar's position, so a text put there
        // doesn't start on the bar itself.
        showNotificationTextSignal.Invoke(text, bar->node->position() - Vec2{0, bar->height()});
    }
    void AddResourceBar(ResourceProgressBar* bar, GameResource* resource) {
        bar->SetVisible(true);
        bar->UseResourceBuyButton(false);
        // A bar that already shows this resource isn't set up a second time.
        if (bar->resource != resource) bar->Init(resource);
        bar->SetUseBarFill(false);
        bar->categoryName = "currency";
        bar->notificationSignal.Add(this, &ShopWindow::OnBarNotification);
    }
    VIEW(ShopWindow)
};
PARTS(ShopWindow, BaseWindow, premiumResourceBar, basicResourceBar, productsLoader)
WINDOW(ShopWindow, "shop_vertical", "ShopWindow")
}  // namespace
