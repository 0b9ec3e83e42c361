#pragma once
#include "engine/scene/Layout.h"
#include "features/economy/costs/CostItems.h"
#include "ui/buttons/Buttons.h"
#include "ui/images/DecorationOrnamentView.h"
#include "ui/lists/ItemLoaders.h"

// What may be in a random reward. Hidden while there is nothing to show.
class UseRandomView : public UIComponent {
public:
    using UIComponent::Init;
    void Init(const std::string& itemType) { itemLoader->Init(itemType); }
    void Init(const AbstractItemLoader::Data& items);
    void Clear() { itemLoader->Clear(); }
    void OnCreate() override;

    Ref<SimpleItemLoader> itemLoader;
    Ref<TextField> titleText;

    VIEW(UseRandomView)
};

// A title over a picture between two texts. Of what is none the view keeps what it had.
class InfoField : public UIComponent {
public:
    void DrawItem(const std::optional<std::string>& leftInfoText, const std::string& iconUrl,
                  const std::optional<std::string>& rightInfoText, const std::optional<std::string>& title);
    void UpdateTextInfo(const std::optional<std::string>& left, const std::optional<std::string>& right);

    Ref<TextField> titleTB, leftInfoTB;
    Ref<ImageLoader> icon;
    Ref<TextField> rightInfoTB;

    VIEW(InfoField)
};
class CapacityView : public InfoField {
    VIEW(CapacityView)
};

class Poster : public UIComponent {
public:
    void SetText(const std::string& value) { posterTB->SetText(value); }
    Ref<TextField> posterTB;
    VIEW(Poster)
};

// A text on a plate whose colour runs into another one.
class GradientLabel : public UIContainer {
public:
    using UIContainer::Init;
    void Init(const std::string& color, TextFieldStyle* textStyle);
    void CreateText(TextFieldStyle* textStyle);
    void SetText(const std::string& text);
    void Draw(Painter& painter, const Rect& rect) override { painter.DrawRect(rect, gradient[0], gradient[1]); }
    void OnCreate() override;

    Ref<TextField> label;

private:
    Color gradient[2] = {Color::Hex(0xffe9ae), Color::Hex(0xfbcb63)};  // top and bottom
    VIEW(GradientLabel)
};

// What an upgrade changes: before and after.
class UpgradeBenefitCard : public Component {
public:
    void SetTitle(const std::string& value) { _upgradeTitle->SetText(value); }
    void SetUpgradeParameters(const std::string& before, const std::string& after, const std::string& nextLevel);
    void OnCreate() override;

    Ref<TextField> _upgradeTitle, _valueBeforeUpgrade, _valueAfterUpgrade, _nextUpgradeLevel;

    VIEW(UpgradeBenefitCard)
};

class UserLevelView : public UIComponent {
public:
    void SetLevel(const std::string& value) { levelTB->SetText(value); }
    void OnCreate() override;
    Ref<ImageLoader> levelIcon;
    Ref<TextField> levelTB;
    VIEW(UserLevelView)
};

class SelectedItemView : public UIContainer {
public:
    void DrawActiveView() { innerGlow->SetEnabled(true); }
    void DrawInactiveView() { innerGlow->SetEnabled(false); }
    void OnCreate() override;
    Ref<Picture> innerGlow;
    VIEW(SelectedItemView)
};

// An amount and its picture; crossed out if it no longer holds.
class ResourceAmountView : public UIComponent, public ILayoutPart {
public:
    static inline const std::string ALIGN_LEFT = "left", ALIGN_RIGHT = "right";
    void DrawView(const std::string& text, const std::string& iconUrl);
    void SetText(const std::string& text) { textLabel->SetText(text); }
    void DrawCrossedLabel();
    void OnCreate() override;
    LayoutSize MeasureWidth() override;
    LayoutSize MeasureHeight() override { return {56, 56, -1}; }

    Ref<ImageLoader> _icon;
    Ref<TextField> textLabel;
    Ref<SceneObject> _line;

private:
    bool crosses = false;  // the line is its own, and as long as the text
    VIEW(ResourceAmountView)
};

// A price that can be paid for with premium currency, as far as it is missing.
class CostItemBig : public CostItem {
public:
    using CostItem::Init;
    void Init(CostModel* cost) override;
    void OnCreate() override;
    void AfterAddedToStage() override;
    void Clear() override;

    Ref<ButtonSimplePremium> buyButton;
    Ref<SceneObject> checkMark;

protected:
    void UpdateView() override;

private:
    void Buy() { cost->PurchaseWithWindow(); }
    VIEW(CostItemBig)
};

class ItemStickerView : public InteractiveUIComponent {
public:
    using InteractiveUIComponent::Init;
    void Init(const std::string& /*stickerName*/, const std::string& /*hintText*/) { Init(); }
    VIEW(ItemStickerView)
};

// Turns while something loads.
class PreloaderSmall : public UIComponent {
public:
    void OnCreate() override;
    void OnFrame() override;
    Ref<Picture> image;
    VIEW(PreloaderSmall)
};

// Follows the height that another rectangle's content asks for.
class VerticalContentFitter : public LayoutGroup {
public:
    LayoutSize MeasureWidth() override { return {-1, -1, -1}; }
    LayoutSize MeasureHeight() override;
    void ApplyHeight() override;
    Ref<SceneObject> targetRectTransform;
    VIEW(VerticalContentFitter)
};

class GridLayoutGroupEx : public Grid {
public:
    void SetConstraintCount(int value);  // columns
    void SetSpacing(Vec2 value);
    VIEW(GridLayoutGroupEx)
};
