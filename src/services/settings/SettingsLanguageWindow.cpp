/*
 * Lists the languages as radio buttons in two columns. The window splits the model's options in
 * half and gives each half to a loader; LanguageOptionItem shows one option, and
 * LanguageOptionItemEmpty is an item that draws nothing. A choice goes from the radio button to
 * the option model's OnLanguageButtonClick, so the item itself changes no language.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "services/settings/LanguageOptions.h"
#include "services/settings/PreferencesController.h"
#include "services/settings/SettingsModels.h"
#include "ui/controls/Checkboxes.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/SimpleItemLoader.h"
#include "ui/windows/BaseWindow.h"

namespace {
class LanguageOptionItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        BaseRenderableItem::Init(renderedModel);
        _languageOptionModel = As<LanguageOptionModel>(renderedModel);
        if (!_languageOptionModel) throw std::invalid_argument("a language option shows a language model only");
        // The button is set without notifying, and before the handler is added, so that showing
        // the current language doesn't count as choosing it.
        if (_languageOptionModel->LanguageCode == _languageOptionModel->Controller->activeLanguage())
            _radioButton->SelectWithoutNotify();
        else _radioButton->DeselectWithoutNotify();
        _radioButton->onValueChanged()->Add(this, &LanguageOptionItem::OnValueChanged);
    }
    // The code completes the translation key: "en" asks for "ui_btn_lng_en", so a new language
    // needs a text under its own key.
    void DrawItem() override { _radioButton->SetLabel(Translate("ui_btn_lng_" + _languageOptionModel->LanguageCode)); }
    Ref<RadioButton> _radioButton;

private:
    // Only switching on is a choice. A tap that switches the chosen button off is undone silently,
    // which keeps the undo from calling this method again.
    void OnValueChanged(bool on) {
        if (on) _languageOptionModel->OnLanguageButtonClick();
        else _radioButton->SelectWithoutNotify();  // one language is always chosen
    }
    Ref<LanguageOptionModel> _languageOptionModel;
    VIEW(LanguageOptionItem)
};
PARTS(LanguageOptionItem, BaseRenderableItem, _radioButton)
TEMPLATE(LanguageOptionItem, "Prefabs/Items/LanguageOptionItem")

class LanguageOptionItemEmpty : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    // Skips the base Init and keeps no model, so DrawItem has nothing it could read.
    void Init(IRenderableItem*) override {}
    void DrawItem() override {}
    VIEW(LanguageOptionItemEmpty)
};
PARTS(LanguageOptionItemEmpty, BaseRenderableItem)
TEMPLATE(LanguageOptionItemEmpty, "Prefabs/Items/LanguageOptionItemEmpty")

// Two columns of the same length; a blank fills the right one.
class SettingsLanguageWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        for (auto* loader : {_leftColumnLoader.get(), _rightColumnLoader.get()}) loader->Init("language-option-item");
    }
    Ref<SimpleItemLoader> _leftColumnLoader, _rightColumnLoader;

protected:
    void DrawContent() override {
        using Options = std::vector<Ref<LanguageOptionModel>>;
        const Options& all = static_cast<SettingsWindowLanguageModel*>(model.get())->languageOptionModels;
        // Rounds up so that the left column gets the odd one: 7 options give (7 + 1) / 2 = 4 on
        // the left and 3 on the right, 6 give 3 and 3, and none give two empty columns.
        const auto middle = all.begin() + static_cast<std::ptrdiff_t>((all.size() + 1) / 2);
        Options left(all.begin(), middle), right(middle, all.end());
        // The halves differ by one at most, so one blank is enough. It goes into the local copy
        // and never into the model's list.
        if (right.size() < left.size()) right.push_back(New<LanguageOptionEmptyModel>());
        _leftColumnLoader->SetData(left);
        _leftColumnLoader->DrawLoader();
        _rightColumnLoader->SetData(right);
        _rightColumnLoader->DrawLoader();
    }
    VIEW(SettingsLanguageWindow)
};
PARTS(SettingsLanguageWindow, BaseWindow, _leftColumnLoader, _rightColumnLoader)
WINDOW(SettingsLanguageWindow, "settings_language", "SettingsWindow/SettingsWindowLanguage")
}  // namespace
