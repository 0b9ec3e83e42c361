/*
 * Takes typed text, checks it and marks the field that has the keyboard, with variants for names,
 * gift codes and searches. A change in the entry reaches OnValueChanged, which runs the patterns,
 * puts the previous text back if one refuses, sends changeSignal and then calls ChangeHandler,
 * where the variants do their own work. Focus travels from the entry's signals to OnFocusIn and
 * OnFocusOut. OnCreate has to run first, since it finds or makes the entry and the border; the
 * focus listeners are added when the view enters the stage and removed when it leaves.
 */
#include "ui/controls/TextInput.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "engine/graphics/Fonts.h"
#include "engine/scene/Parts.h"
#include "foundation/Letters.h"
#include "foundation/MathUtils.h"
#include "foundation/Ticker.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"

// The coloured line around a field while it has the keyboard.
class InputBorder : public Graphic {
public:
    InputBorder() { hitTarget = false; }
    void Draw(Painter& painter, const Rect& rect) override {
        // The painter's tint also applies to what is drawn next, so it is put back afterwards.
        const Color before = painter.tint;
        painter.tint = before * color();
        theme.DrawPlate(painter, Plate::CheckBox, rect.Grown(5));
        painter.tint = before;
    }
    VIEW(InputBorder)
};

PARTS(InputBorder, Graphic)
PARTS(InputFieldExtended, TextEntry)
PARTS(TextInput, UIComponent, OPTIONAL, input, border)
PARTS(TextInputWithError, TextInput, errorMessage)
PARTS(CharacterNameTextInput, TextInputWithError)
PARTS(GiftCodeInput, TextInputWithError)
PARTS(SearchTextInput, TextInput, placeholderAlias, cancelButton)

void InputFieldExtended::OnSelect() {
    TextEntry::OnSelect();
    onFocusSignal.Invoke();
}
void InputFieldExtended::OnDeselect() {
    TextEntry::OnDeselect();
    onBlurSignal.Invoke();
}

// Patterns

bool TextInput::AvailableCharactersRange(char32_t letter) {
    return letter == '-' || Letters::IsLetter(letter) || Letters::IsDigit(letter);
}

// Each of its letters is one of these and has one space behind it at most.
static bool IsWords(const std::string& text, bool (*allowed)(char32_t)) {
    // False at the start refuses a leading space, and false after a space refuses a second one:
    // "ab c" passes, " ab" and "ab  c" don't. A trailing space passes, as it must while the next
    // word is still to be typed. An empty text passes too.
    bool mayBeSpace = false;
    for (size_t at = 0; at < text.size();) {
        const char32_t c = NextLetter(text, &at);
        const bool fits = allowed(c);
        if (!fits && !(mayBeSpace && Letters::IsSpace(c))) return false;
        mayBeSpace = fits;
    }
    return true;
}
bool TextInput::DEFAULT_PATTERN(const std::string& text) { return IsWords(text, AvailableCharactersRange); }
bool CharacterNameTextInput::USERNAME_PATTERN(const std::string& text) { return IsWords(text, Letters::IsLetter); }

std::string TextInput::WORD_PATTERN(const std::string& text) {
    std::string words;
    bool mayBeSpace = false;
    for (size_t at = 0; at < text.size();) {
        const size_t from = at;
        const char32_t c = NextLetter(text, &at);
        const bool fits = AvailableCharactersRange(c);
        // Copies all the bytes of the letter. " a  b!" becomes "a b": the leading space, the
        // second space and the "!" are dropped.
        if (fits || (mayBeSpace && Letters::IsSpace(c))) words.append(text, from, at - from);
        mayBeSpace = fits;
    }
    return words;
}

// Takes one space at most off each end, so two leading spaces leave one.
std::string TextInput::HEAD_TAIL_SPACES(const std::string& text) {
    size_t first = 0;
    std::string inner = text;
    if (!text.empty() && Letters::IsSpace(NextLetter(text, &first))) inner = text.substr(first);
    size_t last = inner.size();
    // Steps back over UTF-8 continuation bytes (10xxxxxx) to the start of the last letter. For
    // "é", bytes C3 A9, last goes from 2 to 1 and stops at 0.
    while (last > 0 && (static_cast<uint8_t>(inner[--last]) & 0xc0) == 0x80) {
    }
    size_t at = last;
    if (!inner.empty() && Letters::IsSpace(NextLetter(inner, &at))) inner.resize(last);
    return inner;
}

// TextInput

void TextInput::OnCreate() {
    UIComponent::OnCreate();
    if (!input) input = node->Get<InputFieldExtended>();
    if (!input) {
        auto* field = SceneObject::Make("field", node);
        field->Fill();
        field->ToFirst();
        field->Add<PlateView>()->plate = Plate::CheckBox;
        input = field->Add<InputFieldExtended>();
        input->leastTouch = 108;
    }
    if (!border) {
        border = SceneObject::Make("border", node)->Add<InputBorder>();
        border->node->SetPlace(input->node->place());
        // The border goes behind the field, whose place it shares, so what shows of it is the rim
        // that Draw adds by growing the rectangle.
        border->node->ToFirst();
    }
    input->SetEnabled(true);
    focusFilter = FilterUtils::textInputFocusFilter;
    ApplyFocusFilter();
    ChangeBorderVisible(false);
}

void TextInput::Init() {
    ChangeBorderVisible(false);
    UIComponent::Init();
}

void TextInput::AfterAddedToStage() {
    UIComponent::AfterAddedToStage();
    input->onFocusSignal.Add(this, &TextInput::OnFocusIn);
    input->onBlurSignal.Add(this, &TextInput::OnFocusOut);
    Hear(input->onChanged, &TextInput::OnValueChanged);
    Hear(input->onEndEdit, &TextInput::OnEndEdit);
}

void TextInput::AfterRemovedFromStage() {
    changeSignal.RemoveAll();
    focusInSignal.RemoveAll();
    if (auto* field = input.get()) {
        field->onFocusSignal.RemoveAll();
        field->onBlurSignal.RemoveAll();
    }
    ChangeBorderVisible(false);
    // The blur listener is already gone, so the flag is cleared by hand. Left true, it would make
    // the next OnFocusIn return before focusInSignal.
    isFocused = false;
    UIComponent::AfterRemovedFromStage();
}

void TextInput::SelectTextAfterTap() {
    Ticker::CallOnNextFrame(this, [this] { SelectText(); });
}

void TextInput::SetText(const std::string& value) {
    if (value != text()) input->SetText(value);
    // Read back from the entry, so that prevText is what the field really holds. OnValueChanged
    // returns to it when a pattern refuses.
    prevText = text();
}

void TextInput::SetFocusFilter(const Color& value) {
    focusFilter = value;
    // Without focus the colour is only remembered. The error and default highlights therefore call
    // ApplyFocusFilter themselves.
    if (isFocused) ApplyFocusFilter();
}
void TextInput::ApplyFocusFilter() {
    if (border) border->SetColor(focusFilter);
}
void TextInput::ChangeBorderVisible(bool visible) {
    if (border) border->node->SetActive(visible);
}

void TextInput::OnFocusIn() {
    ChangeBorderVisible(true);
    if (isFocused) return;
    isFocused = true;
    focusInSignal.Invoke();
}
void TextInput::OnFocusOut() {
    ChangeBorderVisible(false);
    isFocused = false;
}

void TextInput::OnValueChanged(const std::string&) {
    // Every pattern has to agree; with none set, any text fits.
    const bool fits = std::ranges::all_of(patterns, [&](Pattern matches) { return matches(text()); });
    // With USERNAME_PATTERN, "Anna7" typed after "Anna" goes back to "Anna". Both branches give a
    // copy, so SetText is not handed a reference to the string it is replacing. The signal below
    // goes out even when the change was refused.
    SetText(fits ? text() : std::string(prevText));
    changeSignal.Invoke(text());
    ChangeHandler();
}

// With an error

void TextInputWithError::OnCreate() {
    TextInput::OnCreate();
    // Keeps errorHeight free under the field and its border: of the 140 that MeasureHeight asks
    // for, 96 are for the field and 44 for the message.
    input->node->Fill(0, errorHeight, 0, 0);
    border->node->Fill(0, errorHeight, 0, 0);
    SceneObject* line = errorMessage->node;
    if (!IsPlaced(line)) {
        line->SetAnchors({0, 0}, {1, 0});
        line->SetPivot({0.5f, 0});
        // 24 narrower than its parent and 44 - 6 = 38 high, which leaves a gap of 6 below the
        // field.
        line->SetSizeDelta({-24, errorHeight - 6});
    }
    TextStyle style = theme.Style("small");
    style.color = FilterUtils::inputHighlightFilter;
    style.smallest = 24;
    style.wrap = false;
    errorMessage->SetStyle(style);
    errorMessage->SetVisible(false);
}

void TextInputWithError::EnableErrorMessage(const std::string& errorTranslateAlias) {
    errorMessage->SetText(Translate(errorTranslateAlias));
    errorMessage->SetVisible(true);
}
void TextInputWithError::DisableErrorMessage() { errorMessage->SetVisible(false); }
bool TextInputWithError::isErrorVisible() const { return errorMessage->visible(); }

void TextInputWithError::SetInputFieldErrorHighlight() {
    ChangeBorderVisible(true);
    SetFocusFilter(FilterUtils::inputHighlightFilter);
    ApplyFocusFilter();
}
void TextInputWithError::SetInputFieldDefaultHighlight() {
    ChangeBorderVisible(false);
    SetFocusFilter(FilterUtils::textInputFocusFilter);
    ApplyFocusFilter();
}

// Names

void CharacterNameTextInput::Init() {
    TextInputWithError::Init();
    SetMaxLength(MAX_LENGTH);
    SetPatterns({USERNAME_PATTERN});
}

void CharacterNameTextInput::AfterAddedToStage() {
    TextInputWithError::AfterAddedToStage();
    DisableErrorMessage();
}

static bool HasForbiddenWord(const std::string& text) {
    std::string word;
    // The added space closes the last word. "Anna-Bell" is compared as "anna" and "bell", whole
    // words only, so a forbidden word inside a longer one doesn't count. Going byte by byte works
    // because UTF-8 never uses the bytes of ' ' and '-' inside another letter.
    for (char c : text + ' ') {
        if (c != ' ' && c != '-') {
            word += c;
            continue;
        }
        word = Letters::Lower(word);
        for (const std::string& forbidden : Library::Instance().forbiddenWords)
            if (Letters::Lower(forbidden) == word) return true;
        word.clear();
    }
    return false;
}

static bool HasNameLength(const std::string& text) {
    const int length = Letters::Count(Letters::Trim(text));
    return length >= CharacterNameTextInput::MIN_LENGTH && length <= CharacterNameTextInput::MAX_LENGTH;
}

bool CharacterNameTextInput::InputNameIsValid() const {
    // The pattern already refuses two spaces in a row while typing, but SetText doesn't run the
    // patterns itself, so they are looked for here again.
    bool space = false;
    for (size_t at = 0; at < text().size();) {
        const bool next = Letters::IsSpace(NextLetter(text(), &at));
        if (space && next) return false;
        space = next;
    }
    return HasNameLength(text()) && !HasForbiddenWord(text());
}

std::string CharacterNameTextInput::DefineErrorNotificationAlias() const {
    // Length is asked first, and a name that is too long gets the same alias as one that is too
    // short. Ask only about an invalid name: a valid one would get "ui_name_input_error" as well.
    if (!HasNameLength(text())) return "ui_name_too_short_message";
    return HasForbiddenWord(text()) ? "ui_name_contains_forbidden_word" : "ui_name_input_error";
}

void CharacterNameTextInput::OnFocusIn() {
    // The base shows the border; the check then hides it for a valid name or colours it for an
    // invalid one.
    TextInputWithError::OnFocusIn();
    ChangeHandler();
}

void CharacterNameTextInput::ChangeHandler() {
    if (InputNameIsValid()) {
        SetInputFieldDefaultHighlight();
        DisableErrorMessage();
        return;
    }
    // Unless overridden, Clear() only sends changeSignal with the text as it is, so the invalid
    // name stays in the field.
    Clear();
    SetInputFieldErrorHighlight();
    EnableErrorMessage(DefineErrorNotificationAlias());
}

// Gift codes

void GiftCodeInput::Init() {
    TextInputWithError::Init();
    SetInputPlaceholder(Translate("gift_code_input"));
}
void GiftCodeInput::EnableErrorMessage(const std::string& errorTranslateAlias) {
    TextInputWithError::EnableErrorMessage(errorTranslateAlias);
    SetInputFieldErrorHighlight();
}
void GiftCodeInput::DisableErrorMessage() {
    TextInputWithError::DisableErrorMessage();
    SetInputFieldDefaultHighlight();
}
void GiftCodeInput::ChangeHandler() {
    // "ab 12c" becomes "AB12C". SetText also makes that the text a later refusal goes back to.
    std::string code = text();
    std::erase(code, ' ');
    SetText(Letters::Upper(code));
}

// Search

void SearchTextInput::OnCreate() {
    TextInput::OnCreate();
    // A button that a template has placed keeps its place, and the entry keeps its padding.
    if (!cancelButton || IsPlaced(cancelButton->node)) return;
    SceneObject* cross = cancelButton->node;
    cross->SetAnchors({1, 0.5f}, {1, 0.5f});
    cross->SetPivot({1, 0.5f});
    cross->SetAnchoredPosition({-14, 0});
    cross->SetSizeDelta({68, 68});
    cancelButton->SetPlate(Plate::QuietButton);
    cross->ToLast();
    // The cross reaches 14 + 68 = 82 in from the right edge, so 90 keeps the text 8 clear of it.
    input->padding.width = 90;
    UpdateCancelButton();
}

void SearchTextInput::Init() {
    TextInput::Init();
    if (cancelButton) cancelButton->onClick().Add(this, &SearchTextInput::ClearInput);
    UpdateCancelButton();
    SetDefaultProperties();
}

void SearchTextInput::SetDefaultProperties() { SetInputPlaceholder(Translate(placeholderAlias)); }
void SearchTextInput::SetPlaceholderAlias(const std::string& value) {
    placeholderAlias = value;
    SetDefaultProperties();
}

void SearchTextInput::ClearInput() {
    SetText("");
    if (cancelButton) cancelButton->SetVisible(false);
    changeSignal.Invoke(text());
}
void SearchTextInput::UpdateCancelButton() {
    if (cancelButton) cancelButton->SetVisible(!text().empty());
}
