#pragma once
#include "engine/core/Signal.h"
#include "engine/graphics/Text.h"
#include "ui/UIComponent.h"

class Tween;

// The look of texts by name, a small file under content/ScriptableObjects.
class TextFieldStyle : public Object {
public:
    TextFieldStyle() : Object(false) {}  // kept until the end
    std::string font;                    // "regular"; otherwise bold
    Color textColor{0, 0, 0, 1};
    float textSize = 24;          // the largest
    std::vector<Color> gradient;  // top and bottom, or none
};

// The line around letters; none takes it off.
struct TextOutline {
    float width = 0;
    Color color;
};

// Every text of the interface. Set it already translated.
class TextField : public UIElementSimple {
public:
    const std::string& text() const;
    void SetText(const std::string& value);
    void SetDefaultTextStyle(TextFieldStyle* value);
    Color color() const;
    void SetColor(const Color& value);
    float alpha() const;
    void SetAlpha(float value);
    float preferredWidth() const;
    float GetPreferredHeight(const std::string& displayText) const;  // at the width it has now
    float localPositionX() const { return node->position().x; }
    float localPositionY() const { return node->position().y; }
    void SetLocalPositionX(float value) { node->SetX(value); }
    void SetLocalPositionY(float value) { node->SetY(value); }
    Vec2 AnchoredPosition() const { return node->anchoredPosition(); }
    void SetAnchoredPosition(Vec2 value) { node->SetAnchoredPosition(value); }
    RichLabel* textComponent() const;  // on its own object; made if it isn't there
    const TextStyle& style() const;
    void SetStyle(const TextStyle& value);
    void SetStyle(const std::string& themeName);  // "title", "heading", "text", "small", "number"...

    void Init(const std::string& value) { SetText(value); }
    void ChangeOutline(const TextOutline* outline);
    void ChangeTextAlignment(Align alignment);
    Tween* DoColor(const Color& endValue, float duration);
    void OnCreate() override;

    Signal<> onUpdateSize;
    Ref<TextFieldStyle> textFieldStyle;

private:
    void UpdateTextStyle();
    mutable Ref<RichLabel> _textComponent;
    mutable std::string _text;  // of a template, until its label has them
    mutable TextStyle _style;
    VIEW(TextField)
};

// A style of the theme for a text in the middle of its room, which shrinks to fit.
void SetLook(TextField* field, const char* themeName, Align align = Align::Center);

class TextStyles {
public:
    static TextFieldStyle* GetStyle(const std::string& path);  // each is read once; none if there is no such file
    static TextFieldStyle* GetCommandStyle() { return GetStyle("ScriptableObjects/TextStyles/CommandStyle"); }
    static TextFieldStyle* GetDebugStyle() { return GetStyle("ScriptableObjects/TextStyles/DebugStyle"); }
    static TextFieldStyle* GetSearchFieldStyle() { return GetStyle("ScriptableObjects/TextStyles/SearchFieldStyle"); }
    static TextFieldStyle* TextStyle3() { return GetStyle("ScriptableObjects/TextFieldStyles/TextFieldStyle3"); }
    static TextFieldStyle* TextStyle4() { return GetStyle("ScriptableObjects/TextFieldStyles/TextFieldStyle4"); }
    static TextFieldStyle* TextStyle5() { return Numbered(5); }
    static TextFieldStyle* TextStyle6() { return Numbered(6); }
    static TextFieldStyle* TextStyle7() { return Numbered(7); }
    static TextFieldStyle* TextStyle8() { return Numbered(8); }
    static TextFieldStyle* TextStyle10() { return Numbered(10); }
    static TextFieldStyle* TextStyle11() { return Numbered(11); }
    static TextFieldStyle* TextStyle12() { return Numbered(12); }
    static TextFieldStyle* TextStyle13() { return Numbered(13); }
    static TextFieldStyle* TextStyle15() { return Numbered(15); }
    static TextFieldStyle* TextStyle16() { return Numbered(16); }
    static TextFieldStyle* TextStyle17() { return Numbered(17); }
    static TextFieldStyle* TextStyle19() { return Numbered(19); }
    static TextFieldStyle* TextStyle20() { return Numbered(20); }
    static TextFieldStyle* TextStyle21() { return Numbered(21); }

private:
    static TextFieldStyle* Numbered(int number);
};

// A text between two ornaments, which go with it.
class DecorationTextLabel : public UIComponent {
public:
    void SetText(const std::string& value);

    Ref<TextField> label;
    Ref<UIContainer> leftDecor, rightDecor;

    VIEW(DecorationTextLabel)
};

// A text on a plate that shows only with it.
class TitleTextLabel : public UIComponent {
public:
    void SetText(const std::string& value);

    Ref<TextField> label;
    Ref<Graphic> background;

    VIEW(TitleTextLabel)
};
