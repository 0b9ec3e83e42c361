#pragma once
#include "features/shop/ProductModel.h"
#include "ui/Buttons.h"
#include "ui/Effects.h"
#include "ui/ImageLoader.h"
#include "ui/lists/Scroller.h"

// A card in a column of the shop.
class ShopItemBase : public RenderableCellView {
public:
    using RenderableCellView::Init;
    virtual void Init(IPremiumShopEntity*) {}
    virtual void DrawItem() {}
    void OnCreate() override;

    Ref<UIShinyGroup> ShinyGroup;
    VIEW(ShopItemBase)
};

// What comes on top of the price.
class PremiumSticker : public UIComponent {
public:
    using UIComponent::Init;
    void Init(const std::string& resourceIconUrl, int count, const std::string& text);
    Ref<ImageLoader> resourceIcon;
    Ref<TextField> costTB, labelTB;
    VIEW(PremiumSticker)
};

// The card of a product.
class BaseProductItem : public ShopItemBase {
public:
    using ShopItemBase::Init;
    void Init(IPremiumShopEntity* entity) override;
    void DrawItem() override;
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;
    void DisableBuyButton() { buyButton->SetInteractable(false); }

    Ref<ImageLoader> productIcon, resourceItemIcon;
    Ref<TextField> resourceItemTB, _vipRewards;
    Ref<ButtonSimpleWithLabel> buyButton;
    Ref<BaseButtonSimple> _vipLevelButton;
    Ref<PremiumSticker> sticker;

protected:
    virtual std::string GetProductIconUrl() const { return _model->iconUrl(); }
    Ref<ProductModel> _model;

private:
    void BuyButtonClickHandler() { if (_model) _model->Buy(); }
    void ShowVipLevelsTutorial();
    void OnProcessing() { buyButton->SetInteractable(!_model->isProcessing()); }
    void OnAddedToStore() { buyButton->SetLabelText(_model->storePrice()); }
    VIEW(BaseProductItem)
};
