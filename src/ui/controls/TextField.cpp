/*
 * Puts the interface's texts on screen: a text element in front of a RichLabel on its own node,
 * named styles read from JSON, and two decorated labels. Text and style from a template wait in
 * the element until textComponent() is called; reads and writes of text, style and colour go
 * through it, so the waiting values reach the label first. TextStyles reads a style file once and
 * shares the result, which SetDefaultTextStyle lays over the label's style. The decorated labels
 * lay themselves out in SetText when no template has placed them.
 */
#include "ui/controls/TextField.h"
#include "engine/platform/Files.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "foundation/Logger.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/images/DecorationOrnamentView.h"

PARTS(TextField, UIElementSimple, _text, _style, OPTIONAL, _textComponent)
PARTS(DecorationTextLabel, UIComponent, label, leftDecor, rightDecor)
PARTS(TitleTextLabel, UIComponent, label, background)

RichLabel* TextField::textComponent() const {
    // The label is found or made on the first call, whichever method makes it, so callers need not
    // wait for OnCreate. Only a newly made label gets the theme's "text" style; one already on the
    // node keeps its own.
    if (!_textComponent) {
        _textComponent = node->Get<RichLabel>();
        if (!_textComponent) {
            _textComponent = node->Add<RichLabel>();
            _textComponent->SetStyle(theme.Style("text"));
            _textComponent->hitTarget = false;
        }
    }
    // std::exchange empties the waiting value as it hands it over. If it stayed, the next call
    // would put the template's style or text back over what had been set since.
    if (_style != TextStyle()) _textComponent->SetStyle(std::exchange(_style, {}));
    if (!_text.empty()) _textComponent->SetText(std::exchange(_text, {}));
    return _textComponent;
}

void TextField::OnCreate() {
    UIElementSimple::OnCreate();
    textComponent();
    if (onUpdateSize.active()) onUpdateSize.Invoke();
}

const std::string& TextField::text() const { return textComponent()->text(); }
void TextField::SetText(const std::string& value) { textComponent()->SetText(value); }
const TextStyle& TextField::style() const { return textComponent()->style(); }
void TextField::SetStyle(const TextStyle& value) { textComponent()->SetStyle(value); }
void TextField::SetStyle(const std::string& themeName) { SetStyle(theme.Style(themeName)); }

void TextField::SetDefaultTextStyle(TextFieldStyle* value) {
    textFieldStyle = value;
    UpdateTextStyle();
}

void TextField::UpdateTextStyle() {
    if (!textFieldStyle) return;
    // Works on a copy of the current style, so what the file doesn't define, such as the
    // alignment, stays. With no gradient the colour is set last, because SetStyle still carries
    // the old one.
    TextStyle changed = style();
    changed.bold = textFieldStyle->font != "regular";
    if (textFieldStyle->gradient.size() == 2) {
        changed.color = textFieldStyle->gradient[0];
        changed.bottomColor = textFieldStyle->gradient[1];
    }
    changed.size = textFieldStyle->textSize;
    changed.outline = 0;
    SetStyle(changed);
    if (textFieldStyle->gradient.empty()) SetColor(textFieldStyle->textColor);
}

Color TextField::color() const { return textComponent()->color(); }
void TextField::SetColor(const Color& value) { textComponent()->SetColor(value); }
float TextField::alpha() const { return color().a; }
void TextField::SetAlpha(float value) { textComponent()->SetAlpha(value); }

float TextField::preferredWidth() const { return textComponent()->preferredSize().x; }

float TextField::GetPreferredHeight(const std::string& displayText) const {
    // A layout of its own does the measuring, so the label on screen keeps its text.
    TextLayout layout;
    layout.SetStyle(style());
    layout.SetText(displayText);
    return layout.Preferred(width()).y;
}

void TextField::ChangeOutline(const TextOutline* outline) {
    TextStyle changed = style();
    changed.outline = outline ? outline->width : 0;
    if (outline) changed.outlineColor = outline->color;
    SetStyle(changed);
}

void TextField::ChangeTextAlignment(Align alignment) {
    TextStyle changed = style();
    changed.align = alignment;
    SetStyle(changed);
}

Tween* TextField::DoColor(const Color& endValue, float duration) { return Animate::Tint(this, endValue, duration); }

namespace {
struct RawTextStyle {
    std::string font, textColor;
    float textSize = 24;
    std::vector<std::string> gradient;
};
}  // namespace
RECORD(RawTextStyle, font, textColor, textSize, gradient)

TextFieldStyle* TextStyles::GetStyle(const std::string& path) {
    // Made with new and never deleted, so the map outlives the destruction of other statics at
    // exit.
    static auto& cache = *new std::map<std::string, Ref<TextFieldStyle>>;
    if (auto found = cache.find(path); found != cache.end()) return found->second;
    // The empty entry goes in before the file is read. A path with no file or with broken JSON
    // therefore stays null in the cache, and later calls return at once without reading or logging
    // again.
    Ref<TextFieldStyle>& style = cache[path];
    const std::string file = Files::Content(path + ".json");
    if (file.empty()) return nullptr;
    try {
        auto raw = FromJson<RawTextStyle>(file);
        style = New<TextFieldStyle>();
        style->font = raw.font;
        style->textSize = raw.textSize;
        Color::Parse(raw.textColor, &style->textColor);
        for (auto& text : raw.gradient) Color::Parse(text, &style->gradient.emplace_back());
    } catch (const std::exception& fault) {
        Logger::LogError("[text styles] " + path + ".json: " + fault.what());
    }
    return style;
}

TextFieldStyle* TextStyles::Numbered(int number) {
    return GetStyle("ScriptableObjects/TextStyles/TextStyle" + std::to_string(number));
}

void SetLook(TextField* field, const char* themeName, Align align) {
    TextStyle style = theme.Style(themeName);
    style.align = align;
    style.vertical = VerticalAlign::Middle;
    style.smallest = 22;
    field->SetStyle(style);
}

// A label that no template has laid out stands in the middle of a row.
static bool GiveRow(SceneObject* node, TextField* label, const char* style) {
    // False leaves a template's layout alone, and the callers then skip their own dressing too.
    if (IsPlaced(label->node) || node->Get<LayoutGroup>()) return false;
    auto* row = node->Add<Row>();
    row->spacing = {16, 0};
    row->padding = {24, 6, 24, 6};
    row->align = {0.5f, 0.5f};
    label->SetStyle(style);
    return true;
}

void DecorationTextLabel::SetText(const std::string& value) {
    if (GiveRow(node, label, "heading")) {
        // The left ornament has to come before the label among the children to stand to its left
        // in the row.
        leftDecor->node->ToFirst();
        for (UIContainer* side : {leftDecor.get(), rightDecor.get()}) {
            DecorationOrnamentView::Dress(side->node->Need<Picture>());
            side->node->Need<SizeHint>()->preferred.x = 180;
        }
    }
    leftDecor->SetVisible(!value.empty());
    rightDecor->SetVisible(!value.empty());
    label->SetText(value);
}

void TitleTextLabel::SetText(const std::string& value) {
    if (GiveRow(node, label, "tooltip")) {
        // The old background object gives way to a plate on this node. The reference is moved to
        // it as well, so that SetEnabled below reaches whichever of the two is in use.
        background->node->Destroy();
        auto* plate = node->Need<PlateView>();
        plate->plate = Plate::Tooltip;
        background = plate;
    }
    label->SetText(value);
    background->SetEnabled(!value.empty());
}
