/*
 * Gives the language item its prefab and passes a click on to the controller.
 */
#include "services/settings/LanguageOptions.h"
#include "foundation/PrefabUtil.h"
#include "services/settings/PreferencesController.h"

std::string LanguageOptionModel::ItemTemplate(const std::string& itemType) {
    // Only this one item type is known here; another one throws instead of showing a wrong prefab.
    if (itemType != "language-option-item") throw std::invalid_argument("a language is no " + itemType);
    return "Prefabs/Items/LanguageOptionItem";
}

void LanguageOptionModel::OnLanguageButtonClick() { Controller->SelectLanguage(LanguageCode); }
