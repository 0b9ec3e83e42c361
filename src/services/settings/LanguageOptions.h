#pragma once
#include "engine/core/Object.h"
#include "foundation/IRenderableItem.h"

class PreferencesController;

// One language in the list of the language window.
class LanguageOptionModel : public Object, public IRenderableItem {
public:
    LanguageOptionModel(PreferencesController* controller, std::string languageCode)
        : LanguageCode(std::move(languageCode)), Controller(controller) {}
    BaseRenderableItem* Render(const std::string& itemType) override;  // throws for any but "language-option-item"
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string&) override { return "LanguageOptionItem"; }
    void OnLanguageButtonClick();

    const std::string LanguageCode;
    PreferencesController* Controller;
};

// Fills a cell.
class LanguageOptionEmptyModel : public LanguageOptionModel {
public:
    LanguageOptionEmptyModel() : LanguageOptionModel(nullptr, "") {}
    BaseRenderableItem* Render(const std::string& itemType) override;
};
