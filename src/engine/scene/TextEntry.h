#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Input.h"

// A line that the player types: with a caret, a selection, the clipboard, and the phone's keyboard while it is
// selected. It draws its text itself; its look is on its object.
class TextEntry : public Graphic, public ISelectable, public IPointerDown, public IDrag {
public:
    const std::string& text() const { return _text; }
    void SetText(const std::string& value);  // raises onChanged when it differs
    void SelectAll();                        // the keyboard stays where it is
    std::string selectedText() const;
    bool focused() const;
    static int Length(const std::string& text);  // in letters

    Vec2 preferredSize() const override { return {420, style.size * style.lineHeight}; }
    void Draw(Painter& painter, const Rect& rect) override;
    void OnFrame() override;
    void OnDisable() override;
    void OnSelect() override;
    void OnDeselect() override;
    void OnText(const std::string& typed) override;
    void OnKey(const std::string& key, bool control) override;
    void OnPointerDown(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

    Signal<const std::string&> onChanged, onEndEdit;
    std::string placeholder;
    int maxLength = 0;  // in letters; 0: any
    bool readOnly = false;
    bool interactable = true;
    TextStyle style = theme.Style("text");
    Rect padding{24, 6, 24, 6};  // left, bottom, right, top

private:
    float XOf(size_t byte) const;  // of a place in the text, from its start
    size_t ByteAt(Vec2 screen) const;
    void Replace(size_t from, size_t to, const std::string& by);
    void Put(size_t caret, bool select);
    std::string _text;
    size_t _caret = 0, _anchor = 0;  // the selection is between them
    float _scrolled = 0;             // how much of the text is left of the field
    float _blink = 0;
    bool _passedOn = false;  // a drag across the line scrolls what lies around
    VIEW(TextEntry)
};
