/*
 * Gives a set of small views their arrangement and passes texts, pictures and prices on to their
 * parts. Several of them first ask IsPlaced about one part and arrange the rest only if it says
 * no, so an arrangement that is already there is kept. SetLook is the shared step that styles
 * their text fields. CostItemBig also ties its buy button to the stage, adding its handler in
 * AfterAddedToStage and removing it in Clear. The layout views answer with sizes measured from
 * their content.
 */
#include "ui/controls/SmallViews.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/assets/UIAssets.h"
#include "engine/core/Time.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/TextField.h"
#include "ui/images/Icon.h"
#include "ui/images/ImageLoader.h"

PARTS(UseRandomView, UIComponent, titleText, itemLoader)
PARTS(InfoField, UIComponent, titleTB, leftInfoTB, icon, rightInfoTB)
PARTS(CapacityView, InfoField)
PARTS(Poster, UIComponent, posterTB)
PARTS(GradientLabel, UIContainer, label)
PARTS(UpgradeBenefitCard, Component, _upgradeTitle, _valueBeforeUpgrade, _valueAfterUpgrade, _nextUpgradeLevel)
PARTS(UserLevelView, UIComponent, levelIcon, levelTB)
PARTS(SelectedItemView, UIContainer, innerGlow)
PARTS(ResourceAmountView, UIComponent, _icon, textLabel, OPTIONAL, _line)
PARTS(CostItemBig, CostItem, buyButton, OPTIONAL, checkMark)
PARTS(ItemStickerView, InteractiveUIComponent)
PARTS(PreloaderSmall, UIComponent, OPTIONAL, image)
PARTS(VerticalContentFitter, Component, targetRectTransform)
PARTS(GridLayoutGroupEx, Grid)
TEMPLATE(CostItemBig, "Prefabs/Items/Resource/Cost/CostItemBig")

void UseRandomView::OnCreate() {
    UIComponent::OnCreate();
    titleText->SetText(Translate("ui_chance_to_get") + ":");
    itemLoader->Init("user-random-reward-small");
}

void UseRandomView::Init(const AbstractItemLoader::Data& items) {
    SetVisible(!items.empty());
    // An empty list leaves the loader as it was; the view is merely hidden and shows again with
    // the next list that has items.
    if (items.empty()) return;
    itemLoader->SetData(items);
    itemLoader->DrawLoader();
}

static void SetLook(TextField* field, const char* name, Align align = Align::Center) {
    // The style is a copy, so the changes below do not reach the theme or other fields.
    TextStyle style = theme.Style(name);
    style.align = align;
    style.vertical = VerticalAlign::Middle;
    style.smallest = 22;
    field->SetStyle(style);
}

void InfoField::DrawItem(const std::optional<std::string>& leftInfoText, const std::string& iconUrl,
                         const std::optional<std::string>& rightInfoText, const std::optional<std::string>& title) {
    // The icon answers for all four parts. Unlike the other views, this one arranges itself when
    // it is drawn, not in OnCreate. The title takes the top 35 percent; below it the width is
    // split 35, 30 and 35.
    if (!IsPlaced(icon->node)) {
        titleTB->node->SetAnchors({0, 0.65f}, {1, 1});
        leftInfoTB->node->SetAnchors({0, 0}, {0.35f, 0.65f});
        icon->node->SetAnchors({0.35f, 0}, {0.65f, 0.65f});
        rightInfoTB->node->SetAnchors({0.65f, 0}, {1, 0.65f});
        SetLook(titleTB, "heading");
        SetLook(leftInfoTB, "text", Align::Right);
        SetLook(rightInfoTB, "text", Align::Left);
    }
    if (title) titleTB->SetText(*title);
    UpdateTextInfo(leftInfoText, rightInfoText);
    // The old picture goes first, so that it does not stand beside the new texts while the next
    // one loads. Nothing here waits for that load.
    icon->ClearImage();
    icon->LoadImage(iconUrl).Forget();
}
void InfoField::UpdateTextInfo(const std::optional<std::string>& left, const std::optional<std::string>& right) {
    if (left) leftInfoTB->SetText(*left);
    if (right) rightInfoTB->SetText(*right);
}

void GradientLabel::OnCreate() {
    UIContainer::OnCreate();
    if (IsPlaced(label->node)) return;
    label->node->Fill(16, 2, 16, 2);
    SetLook(label, "text");
}
void GradientLabel::Init(const std::string& color, TextFieldStyle* textStyle) {
    Init();
    // Only the bottom colour is replaced; the top one stays. A redraw is asked for only if the
    // text could be read as a colour.
    if (Color::Parse(color, &gradient[1])) node->MarkChanged();
    CreateText(textStyle);
}
void GradientLabel::CreateText(TextFieldStyle* textStyle) { label->SetDefaultTextStyle(textStyle); }
void GradientLabel::SetText(const std::string& text) { label->SetText(text); }

// Before, an arrow, after.
void UpgradeBenefitCard::OnCreate() {
    if (IsPlaced(_upgradeTitle->node)) return;
    node->Need<PlateView>()->plate = Plate::Card;
    auto put = [](TextField* field, Vec2 low, Vec2 high, const char* style) {
        field->node->SetAnchors(low, high);
        // The field is 24 narrower than the span of its anchors, which keeps neighbouring texts
        // apart.
        field->node->SetSizeDelta({-24, 0});
        SetLook(field, style);
    };
    put(_upgradeTitle, {0, 0.66f}, {1, 1}, "text");
    put(_valueBeforeUpgrade, {0, 0.26f}, {0.42f, 0.66f}, "heading");
    put(_valueAfterUpgrade, {0.58f, 0.26f}, {1, 0.66f}, "heading");
    put(_nextUpgradeLevel, {0, 0.02f}, {1, 0.28f}, "small");
    auto* arrow = SceneObject::Make("arrow", node)->Add<SignView>();
    arrow->sign = Sign::Right;
    arrow->SetColor(Color::Hex(0x64ae38));
    // The values end at 0.42 and begin again at 0.58, so the arrow stands in the free strip
    // between them. Its height is the middle of theirs: (0.26 + 0.66) / 2 = 0.46.
    arrow->node->SetAnchors({0.5f, 0.46f}, {0.5f, 0.46f});
    arrow->node->SetSizeDelta({44, 44});
}

void UpgradeBenefitCard::SetUpgradeParameters(const std::string& before, const std::string& after,
                                              const std::string& nextLevel) {
    _valueBeforeUpgrade->SetText(before);
    _valueAfterUpgrade->SetText(after);
    _nextUpgradeLevel->SetText(nextLevel);
}

void UserLevelView::OnCreate() {
    UIComponent::OnCreate();
    // The text answers for the icon too: if it is placed, neither the star nor the style is set
    // here. Otherwise both fill the node and the number lies over the star.
    if (IsPlaced(levelTB->node)) return;
    levelIcon->node->Fill();
    levelIcon->SetImage(EmojiSprite("⭐"));
    levelTB->node->Fill();
    SetLook(levelTB, "number");
}

// A light along the inside of a card's rim, to be stretched by its middle.
static Sprite* InnerGlowSprite() {
    static auto& glow = *new Ref<Sprite>;  // kept until the end
    if (glow) return glow;
    constexpr float side = 80, corner = 24, depth = 22;
    auto texture = PaintTexture({side, side}, 1, [](Painter& painter) {
        for (float y = 0; y < side; ++y)
            for (float x = 0; x < side; ++x) {
                auto beyond = [](float at) {
                    // The result is zero along the straight part of a side and grows only within
                    // 24 of an end, so the rounding affects the corners alone.
                    return std::max(0.f, std::abs(at + 0.5f - side / 2) - side / 2 + corner);
                };
                const float inside = corner - Vec2{beyond(x), beyond(y)}.length();
                const float light = std::clamp(1 - inside / depth, 0.f, 1.f);
                // Squaring makes the light fall off faster inwards: half the depth, 11 of 22,
                // leaves a quarter of the strength.
                if (inside > 0) painter.DrawRect({x, y, 1, 1}, Color::Hex(0xffc53d, light * light));
            }
    });
    glow = New<Sprite>(texture.get(), Rect{0, 0, side, side}, Vec2{0.5f, 0.5f}, 1.f, false);
    // The border equals the corner radius, so slicing stretches only the middle 80 - 2 * 24 = 32
    // and the corners keep their shape.
    glow->border = {corner, corner, corner, corner};
    return glow;
}

void SelectedItemView::OnCreate() {
    UIContainer::OnCreate();
    node->Need<SizeHint>()->ignore = true;
    FillUnplaced(this);
    FillUnplaced(innerGlow);
    innerGlow->hitTarget = false;
    // A sprite that was given keeps its own mode as well.
    if (innerGlow->sprite()) return;
    innerGlow->SetSprite(InnerGlowSprite());
    innerGlow->mode = PictureMode::Sliced;
}

// The picture at the left, the text beside it, the line over it.
void ResourceAmountView::OnCreate() {
    UIComponent::OnCreate();
    if (!IsPlaced(textLabel->node)) {
        _icon->node->SetAnchors({0, 0}, {0, 1});
        _icon->node->SetPivot({0, 0.5f});
        _icon->node->SetSizeDelta({56, 0});
        textLabel->node->Fill(64, 0, 0, 0);
        SetLook(textLabel, "text", Align::Left);
    }
    if (!_line) {
        // This remembers that the line was made here, so DrawCrossedLabel may fit its length to
        // the text. A given line keeps its extent.
        crosses = true;
        _line = SceneObject::Make("line", node);
        _line->SetAnchors({0, 0.5f}, {1, 0.5f});
        _line->SetOffsets({58, -2}, {0, 2});
        auto* stroke = _line->Add<Picture>();
        stroke->SetColor(Color::Hex(0xe1603f));
        stroke->hitTarget = false;
    }
    _line->SetActive(false);
}
LayoutSize ResourceAmountView::MeasureWidth() {
    // The text starts at 64, behind the icon of 56 and a gap of 8; 4 more are left after it.
    const float width = 68 + textLabel->preferredWidth();
    return {width, width, -1};
}
void ResourceAmountView::DrawCrossedLabel() {
    // In a node 200 wide, a text of 80 asks for 148, so the right end moves in by 52 and the line
    // stops just past the text. A text too long for the node is capped at 0, the node's edge. The
    // length is taken here only, so the text has to be set before.
    if (crosses) _line->SetOffsets({58, -2}, {std::min(0.f, MeasureWidth().preferred - node->size().x), 2});
    _line->SetActive(true);
}
void ResourceAmountView::DrawView(const std::string& text, const std::string& iconUrl) {
    SetText(text);
    _icon->ClearImage();
    _icon->LoadImage(iconUrl).Forget();
}

void CostItemBig::OnCreate() {
    CostItem::OnCreate();
    if (checkMark) return;
    auto* tick = Templates::Make<TickIcon>("checkMark", node);
    tick->Render(AssetsBase::GetSupportedNotificationIcons().IconCheckmarkCircle);
    checkMark = tick->node;
    // The tick sits on the corner and must not take a place in the item's layout.
    checkMark->Need<SizeHint>()->ignore = true;
    checkMark->SetAnchors({1, 1}, {1, 1});
    checkMark->SetAnchoredPosition({-14, -10});
    checkMark->SetSizeDelta({52, 52});
}

void CostItemBig::Init(CostModel* value) {
    CostItem::Init(value);
    buyButton->labelRepeatableText = Translate("ui_button_buy_for");
    // Both marks start hidden after the base Init; UpdateView then decides which one shows.
    buyButton->SetVisible(false);
    if (checkMark) checkMark->SetActive(false);
}

void CostItemBig::UpdateView() {
    CostItem::UpdateView();
    const bool enough = cost->isEnough();
    if (checkMark) checkMark->SetActive(enough);
    // Tick and button exclude each other: enough shows the tick, a shortage shows the button if it
    // can be bought, and otherwise neither appears.
    buyButton->SetVisible(!enough && cost->canBePurchased());
    buyButton->SetPrice(cost->GetPurchasePrice());
}

void CostItemBig::AfterAddedToStage() {
    CostItem::AfterAddedToStage();
    buyButton->OnButtonClickSignal.Add(this, &CostItemBig::Buy);
}
void CostItemBig::Clear() {
    // The handler is removed before the base clears itself, and the check lets Clear run without a
    // button.
    if (auto* button = buyButton.get()) button->OnButtonClickSignal.Remove(this, &CostItemBig::Buy);
    CostItem::Clear();
}

void PreloaderSmall::OnCreate() {
    UIComponent::OnCreate();
    if (!image) {
        image = SceneObject::Make("image", node)->Add<Picture>();
        image->node->Fill();
        image->keepAspect = true;
        image->hitTarget = false;
    }
    // A given image gets this frame too; only its arrangement is its own.
    image->SetSprite(UIAssets::GetFrame("preloader_small"));
}
void PreloaderSmall::OnFrame() {
    // At 270 degrees a second a full turn takes 4/3 of a second, whatever the frame rate. The
    // remainder keeps the angle small, so that it does not lose precision as it runs on.
    image->node->SetRotation(std::fmod(image->node->rotation() - 270 * Time::frameTime, 360.f));
}

LayoutSize VerticalContentFitter::MeasureHeight() {
    // Without a target the height is 0. Otherwise it is asked anew each time, so it follows
    // changes in the target's content.
    const float height = targetRectTransform ? Layout::Size(targetRectTransform, Up).preferred : 0;
    return {height, height, -1};
}
void VerticalContentFitter::ApplyHeight() { node->SetSizeDelta({node->sizeDelta().x, MeasureHeight().preferred}); }

void GridLayoutGroupEx::SetConstraintCount(int value) {
    // An equal value returns early, so callers may repeat it without causing a new layout;
    // SetSpacing does the same.
    if (value == columns) return;
    columns = value;
    node->MarkChanged(true);
}
void GridLayoutGroupEx::SetSpacing(Vec2 value) {
    if (value == spacing) return;
    spacing = value;
    node->MarkChanged(true);
}
