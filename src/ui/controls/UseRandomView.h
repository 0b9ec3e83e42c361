#pragma once
#include "ui/lists/SimpleItemLoader.h"

// What may be in a random reward. Hidden while there is nothing to show.
class UseRandomView : public UIComponent {
public:
    using UIComponent::Init;
    void Init(const std::string& itemType) { itemLoader->Init(itemType); }
    void Init(const AbstractItemLoader::Data& items);
    void Clear() { itemLoader->Clear(); }
    void OnCreate() override;

    Ref<SimpleItemLoader> itemLoader;
    Ref<TextField> titleText;

    VIEW(UseRandomView)
};
