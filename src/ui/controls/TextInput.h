#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/Layout.h"
#include "engine/scene/TextEntry.h"
#include "ui/UIComponent.h"

class CancelSearchButton;

class InputFieldExtended : public TextEntry {
public:
    void OnSelect() override;
    void OnDeselect() override;

    Signal<> onFocusSignal, onBlurSignal;

    VIEW(InputFieldExtended)
};

// A text that the player types. What its patterns refuse never shows.
class TextInput : public UIComponent, public ILayoutPart {
public:
    using Pattern = bool (*)(const std::string& text);             // whether the whole text may stand there
    static bool AvailableCharactersRange(char32_t letter);         // a hyphen, a digit, a letter of any script
    static bool DEFAULT_PATTERN(const std::string& text);          // these, with single spaces behind them
    static std::string WORD_PATTERN(const std::string& text);      // what of it is such words
    static std::string HEAD_TAIL_SPACES(const std::string& text);  // the text without a space at its start and end

    const std::string& text() const { return input->text(); }
    void SetText(const std::string& value);
    virtual void EnabledInput(bool value) { input->interactable = value; }
    virtual bool EnabledInput() const { return input->interactable; }
    bool isReadonly() const { return input->readOnly; }
    void SetIsReadonly(bool value) { input->readOnly = value; }
    void SetInputPlaceholder(const std::string& value) { input->placeholder = value; }
    void SetPatterns(std::vector<Pattern> value) { patterns = std::move(value); }
    void SetFocusFilter(const Color& value);
    void SetMaxLength(int maxLength) { input->maxLength = maxLength; }
    void Focus() { Input::Select(input->node); }
    void SelectText() { input->SelectAll(); }
    void SelectTextAfterTap();  // the tap that gave the focus still places the caret
    void ChangeBorderVisible(bool visible);
    void ClearFilters() { ApplyDefaultFilter(); }
    virtual void SetDefaultProperties() {}

    void Init() override;
    void OnCreate() override;
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;  // its listeners go, too: subscribe again when it comes back
    LayoutSize MeasureWidth() override { return {280, 460, -1}; }
    LayoutSize MeasureHeight() override { return {fieldHeight, fieldHeight, -1}; }

    Signal<const std::string&> changeSignal;
    Signal<> focusInSignal;
    Signal<> OnEndEditSignal;
    Ref<InputFieldExtended> input;
    Ref<Graphic> border;
    bool isFocused = false;

protected:
    static constexpr float fieldHeight = 96;
    virtual void ApplyFocusFilter();
    virtual void ApplyDefaultFilter() {}
    virtual void OnFocusIn();
    virtual void OnFocusOut();
    virtual void OnEndEdit(const std::string&) { OnEndEditSignal.Invoke(); }
    virtual void ChangeHandler() {}

private:
    void OnValueChanged(const std::string&);
    Color focusFilter;
    std::vector<Pattern> patterns;
    std::string prevText;
    VIEW(TextInput)
};

// With a line under it that says what is wrong.
class TextInputWithError : public TextInput {
public:
    virtual void EnableErrorMessage(const std::string& errorTranslateAlias);
    virtual void DisableErrorMessage();
    bool isErrorVisible() const;
    void SetInputFieldErrorHighlight();
    void SetInputFieldDefaultHighlight();

    void OnCreate() override;
    LayoutSize MeasureHeight() override { return {fieldHeight + errorHeight, fieldHeight + errorHeight, -1}; }

    Ref<TextField> errorMessage;

protected:
    static constexpr float errorHeight = 44;

private:
    VIEW(TextInputWithError)
};

// The name of a character or a pet: 3 to 20 letters, and no forbidden word.
class CharacterNameTextInput : public TextInputWithError {
public:
    static constexpr int MIN_LENGTH = 3, MAX_LENGTH = 20;
    static bool USERNAME_PATTERN(const std::string& text);  // letters only, with single spaces behind them

    void Init() override;
    bool InputNameIsValid() const;
    std::string DefineErrorNotificationAlias() const;
    virtual void Clear() { changeSignal.Invoke(text()); }
    void AfterAddedToStage() override;

protected:
    void OnFocusIn() override;
    void OnFocusOut() override { isFocused = false; }  // the border stays as the check left it
    void ChangeHandler() override;

private:
    VIEW(CharacterNameTextInput)
};

class GiftCodeInput : public TextInputWithError {
public:
    void Init() override;
    void EnableErrorMessage(const std::string& errorTranslateAlias) override;
    void DisableErrorMessage() override;

protected:
    void ChangeHandler() override;

private:
    VIEW(GiftCodeInput)
};

class SearchTextInput : public TextInput {
public:
    void Init() override;
    void SetDefaultProperties() override;
    void SetPlaceholderAlias(const std::string& value);
    void ClearInput();
    void OnCreate() override;

    Ref<CancelSearchButton> cancelButton;
    std::string placeholderAlias = "ui_search";

protected:
    void ChangeHandler() override { UpdateCancelButton(); }
    void UpdateCancelButton();

private:
    VIEW(SearchTextInput)
};
