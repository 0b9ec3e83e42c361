/*
 * Declares the list items of the language window: a language that can be chosen, and an empty one
 * that differs by its prefab and has neither code nor controller.
 */
#pragma once
#include "engine/core/Object.h"
#include "foundation/IRenderableItem.h"

class PreferencesController;

// One language in the list of the language window.
class LanguageOptionModel : public Object, public TemplatedItem {
public:
    LanguageOptionModel(PreferencesController* controller, std::string languageCode)
        : LanguageCode(std::move(languageCode)), Controller(controller) {}
    std::string ItemTemplate(const std::string& itemType) override;
    void OnLanguageButtonClick();

    const std::string LanguageCode;
    // Not owned, so the controller has to outlive the item.
    PreferencesController* Controller;
};

// Fills a cell.
class LanguageOptionEmptyModel : public LanguageOptionModel {
public:
    // The controller is null here, so OnLanguageButtonClick must not be called on this item.
    LanguageOptionEmptyModel() : LanguageOptionModel(nullptr, "") {}
    std::string ItemTemplate(const std::string&) override { return "Prefabs/Items/LanguageOptionItemEmpty"; }
};
