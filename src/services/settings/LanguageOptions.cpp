#include "services/settings/LanguageOptions.h"
#include "foundation/PrefabUtil.h"
#include "services/settings/PreferencesController.h"
#include "ui/lists/BaseRenderableItem.h"

BaseRenderableItem* LanguageOptionModel::Render(const std::string& itemType) {
    if (itemType != "language-option-item") throw std::invalid_argument("a language is no " + itemType);
    return PrefabUtil::CreateItem<BaseRenderableItem>(static_cast<IRenderableItem*>(this),
                                                      "Prefabs/Items/LanguageOptionItem");
}

BaseRenderableItem* LanguageOptionModel::ReRender(const std::string&, BaseRenderableItem* item) {
    if (item && static_cast<Component*>(item)->viewClass().Is("LanguageOptionItem")) item->Init(this);
    return item;
}

void LanguageOptionModel::OnLanguageButtonClick() { Controller->SelectLanguage(LanguageCode); }

BaseRenderableItem* LanguageOptionEmptyModel::Render(const std::string&) {
    auto* item = PrefabUtil::GetPrefabInstance<BaseRenderableItem>("Prefabs/Items/LanguageOptionItemEmpty");
    item->Init(this);
    return item;
}
