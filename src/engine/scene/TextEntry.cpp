/*
 * Edits one line of UTF-8 text and draws it with a caret, a selection and a sideways scroll.
 * _caret and _anchor are byte offsets into _text that must stand at the start of a letter or at
 * the end; when they are equal, nothing is selected. Typing, deleting and pasting go through
 * Replace, which builds the new text, lets SetText filter and store it, and then places the caret
 * with Put. Pointer positions become offsets in ByteAt, which relies on the widths from XOf and on
 * the scroll that the last Draw left in _scrolled.
 */
#include "engine/scene/TextEntry.h"
#include "engine/core/Time.h"
#include "engine/graphics/Fonts.h"
#include "engine/platform/Device.h"
#include "engine/scene/Parts.h"

PARTS(TextEntry, Graphic, _text, placeholder, maxLength, readOnly, interactable, style, padding)

static constexpr float blinkTime = 0.5f;

// The place one letter further on; at the end it stays where it is. The min keeps the result
// inside the text even if its last letter is cut short.
static size_t After(const std::string& text, size_t at) {
    if (at < text.size()) NextLetter(text, &at);
    return std::min(at, text.size());
}
// Bytes of the form 10xxxxxx continue a UTF-8 letter, so it steps back until it meets one that
// does not. In "aé" the é fills bytes 1 and 2, so 3 leads to 1. From 0 it stays at 0.
static size_t Before(const std::string& text, size_t at) {
    while (at > 0 && (static_cast<uint8_t>(text[--at]) & 0xc0) == 0x80) {
    }
    return at;
}

// What is typed is no tag.
static std::string Literal(const std::string& text) {
    std::string literal;
    for (char c : text) {
        literal += c;
        // The zero-width space parts the '<' from what follows, so the layout finds no tag. It
        // adds bytes, so offsets into the result do not fit _text.
        if (c == '<') literal += "\u200b";
    }
    return literal;
}

int TextEntry::Length(const std::string& text) {
    int count = 0;
    for (size_t at = 0; at < text.size(); ++count) NextLetter(text, &at);
    return count;
}

void TextEntry::SetText(const std::string& value) {
    std::string line;
    int count = 0;
    // Letters that are dropped below do not count towards maxLength.
    for (size_t at = 0; at < value.size() && (maxLength <= 0 || count < maxLength);) {
        const size_t from = at;
        const char32_t letter = NextLetter(value, &at);
        if (letter < 32 || letter == 127 || letter == 0xfffd) continue;  // one line, and only what can be sent
        line.append(value, from, at - from);
        ++count;
    }
    if (line == _text) return;
    // Must be read before _text changes: a caret at the end stays at the end when the text grows.
    const bool atEnd = _caret >= _text.size();
    _text = line;
    // A byte offset kept from the old text may fall inside a letter of the new one; the loop below
    // takes it back to the first byte of that letter.
    _caret = atEnd ? _text.size() : std::min(_caret, _text.size());
    while (_caret > 0 && _caret < _text.size() && (static_cast<uint8_t>(_text[_caret]) & 0xc0) == 0x80) --_caret;
    _anchor = _caret;
    node->MarkChanged(true);
    // Comes last, when text and caret agree, because a handler may call SetText again. It is given
    // the local copy, which such a call does not alter.
    onChanged.Invoke(line);
}

void TextEntry::SelectAll() {
    _anchor = 0;
    _caret = _text.size();
    node->MarkChanged();
}
std::string TextEntry::selectedText() const {
    return _text.substr(std::min(_caret, _anchor), std::max(_caret, _anchor) - std::min(_caret, _anchor));
}
bool TextEntry::focused() const { return Input::selected() == node; }

void TextEntry::Replace(size_t from, size_t to, const std::string& by) {
    if (readOnly) return;
    std::string typed = by;
    if (maxLength > 0) {  // a text that is too long loses its end, not what stands behind the caret
        // With maxLength 10, 9 letters present and 2 of them to be replaced, there is room for 10
        // - 9 + 2 = 3.
        const int room = std::max(0, maxLength - Length(_text) + Length(_text.substr(from, to - from)));
        size_t end = 0;
        for (int i = 0; i < room && end < typed.size(); ++i) end = After(typed, end);
        typed.resize(end);
    }
    const std::string behind = _text.substr(to);
    _caret = _anchor = from;
    const std::string whole = _text.substr(0, from) + typed + behind;
    const size_t place = from + typed.size();
    const std::string before = _text;
    SetText(whole);
    // The text can differ from what was asked for, since SetText drops letters and a handler may
    // set another text. Then the caret is counted from the end: pasting "x\ny" between "ab" and
    // "cd" leaves "abxycd", and 6 - 2 = 4 is the place behind the y.
    if (_text == whole) Put(place, false);
    else if (_text == before) Put(to, false);  // refused
    else Put(_text.size() - std::min(_text.size(), behind.size()), false);
}

void TextEntry::Put(size_t caret, bool select) {
    _caret = std::min(caret, _text.size());
    if (!select) _anchor = _caret;
    // Starts the blinking over, so the caret shows at once wherever it has moved.
    _blink = 0;
    node->MarkChanged();
}

void TextEntry::OnSelect() {
    if (!interactable) return;
    if (!readOnly) Device::SetTyping(true);
    // Passing true leaves _anchor alone, so an existing selection survives.
    Put(_caret, true);
}

void TextEntry::OnDeselect() {
    Device::SetTyping(false);
    _anchor = _caret;
    node->MarkChanged();
    onEndEdit.Invoke(_text);
}

void TextEntry::OnDisable() {
    if (focused()) Input::Select(nullptr);
}

void TextEntry::OnText(const std::string& typed) {
    if (interactable) Replace(std::min(_caret, _anchor), std::max(_caret, _anchor), typed);
}

void TextEntry::OnKey(const std::string& key, bool control) {
    if (!interactable) return;
    const size_t low = std::min(_caret, _anchor), high = std::max(_caret, _anchor);
    // With control held the branches further down are out of reach, so control and an arrow key do
    // nothing.
    if (control) {
        if (key == "A") SelectAll();
        // Copies before Replace removes the selection. In a readOnly text X still copies, as only
        // Replace refuses.
        if ((key == "C" || key == "X") && low < high) Device::SetClipboard(selectedText());
        if (key == "X" && low < high) Replace(low, high, "");
        if (key == "V") Replace(low, high, Device::clipboard());
    } else if (key == "Backspace") {
        if (low < high) Replace(low, high, "");
        else if (low > 0) Replace(Before(_text, low), low, "");
    } else if (key == "Delete") {
        if (low < high) Replace(low, high, "");
        else if (high < _text.size()) Replace(high, After(_text, high), "");
    } else if (key == "Left") Put(low < high ? low : Before(_text, low), false);
    else if (key == "Right") Put(low < high ? high : After(_text, high), false);
    else if (key == "Home") Put(0, false);
    else if (key == "End") Put(_text.size(), false);
    else if (key == "Return" || key == "Keypad Enter" || key == "Escape") Input::Select(nullptr);
}

void TextEntry::OnPointerDown(PointerEvent& event) { Put(ByteAt(event.position), false); }

void TextEntry::OnBeginDrag(PointerEvent& event) {
    // A mostly sideways drag in the focused line selects. Other drags are offered to what lies
    // around; if PassOn returns false, OnDrag still selects while the line is focused.
    const bool selects = focused() && std::abs(event.delta.x) >= std::abs(event.delta.y);
    _passedOn = !selects && Input::PassOn(node, &IDrag::OnInitDrag, event);
    if (_passedOn) Input::PassOn(node, &IDrag::OnBeginDrag, event);
}
void TextEntry::OnDrag(PointerEvent& event) {
    if (_passedOn) Input::PassOn(node, &IDrag::OnDrag, event);
    else if (focused()) Put(ByteAt(event.position), true);
}
void TextEntry::OnEndDrag(PointerEvent& event) {
    if (std::exchange(_passedOn, false)) Input::PassOn(node, &IDrag::OnEndDrag, event);
}

// Spaces at the end count, too.
float TextEntry::XOf(size_t byte) const {
    TextLayout layout;
    TextStyle line = style;
    line.wrap = false;
    layout.SetStyle(line);
    // The dot keeps spaces from standing last in the measured line; its own width is taken off
    // again.
    layout.SetText(".");
    const float dot = layout.Preferred().x;
    layout.SetText(Literal(_text.substr(0, byte)) + ".");
    return layout.Preferred().x - dot;
}

size_t TextEntry::ByteAt(Vec2 screen) const {
    // Adds the scroll, as XOf measures from the start of the text and not from the edge of the
    // field.
    const float x = node->ToLocal(screen).x - node->rect().x - padding.x + _scrolled;
    float last = 0;
    for (size_t at = 0; at < _text.size();) {
        const size_t next = After(_text, at);
        const float end = XOf(next);
        // The middle of a letter decides: for one from 10 to 20, an x of 14 gives the place before
        // it and 16 the place behind it.
        if (x < (last + end) / 2) return at;
        at = next;
        last = end;
    }
    return _text.size();
}

void TextEntry::OnFrame() {
    if (!focused()) return;
    const bool shown = _blink < blinkTime;
    _blink = std::fmod(_blink + Time::unscaledFrameTime, 2 * blinkTime);
    // Redraws just when the caret appears or vanishes, not in each frame.
    if (shown != (_blink < blinkTime)) node->MarkChanged();
}

void TextEntry::Draw(Painter& painter, const Rect& rect) {
    const Rect inner{rect.x + padding.x, rect.y + padding.y, rect.width - padding.x - padding.width,
                     rect.height - padding.y - padding.height};
    if (inner.width <= 0 || inner.height <= 0) return;
    const bool typing = focused() && interactable;
    const float whole = XOf(_text.size()), caret = typing ? XOf(_caret) : 0;
    // Scrolls no further than needed to keep the caret inside. With a text 500 wide, a field of
    // 300 and the caret at 450, the limits are 154 and 204, so a scroll of 0 becomes 154 and the
    // caret stands 4 before the right edge.
    if (!typing || whole <= inner.width) _scrolled = 0;
    else
        _scrolled =
            std::clamp(_scrolled, std::max(0.f, caret - inner.width + 4), std::min(caret, whole - inner.width + 4));

    const float height = std::min(inner.height, style.size * 1.3f), foot = inner.y + (inner.height - height) / 2;
    // The 4 extra on each side leave room for the caret, which reaches 1.5 to the left of the
    // text's start.
    painter.PushClip({inner.x - 4, inner.y, inner.width + 8, inner.height});
    if (typing && _caret != _anchor) {
        const float from = XOf(std::min(_caret, _anchor)), to = XOf(std::max(_caret, _anchor));
        painter.DrawRect({inner.x - _scrolled + from, foot, to - from, height}, Color::Hex(0xfbcb63).WithAlpha(0.7f));
    }
    TextLayout layout;
    TextStyle line = style;
    line.wrap = false;
    line.vertical = VerticalAlign::Middle;
    line.color = style.color.WithAlpha(style.color.a * (_text.empty() ? 0.5f : interactable ? 1 : 0.6f));
    if (_text.empty()) line.smallest = style.size * 0.6f;  // a hint shrinks, typed text scrolls
    layout.SetStyle(line);
    layout.SetText(_text.empty() ? placeholder : Literal(_text));
    // The placeholder gets just the field's width so that it has to shrink; typed text gets its
    // full width and is cut by the clip.
    layout.Draw(painter, {inner.x - _scrolled, inner.y, _text.empty() ? inner.width : std::max(inner.width, whole + 8),
                          inner.height});
    if (typing && !readOnly && _blink < blinkTime)
        painter.DrawRect({inner.x - _scrolled + caret - 1.5f, foot, 3, height}, style.color);
    painter.PopClip();
}
