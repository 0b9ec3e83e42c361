#pragma once
#include "ui/hints/Hints.h"
#include "ui/lists/SimpleItemLoader.h"

// What a plan of the farm's menu takes: its costs as small cells, without a text.
class FarmRadialItemHint : public HintBaseView {
public:
    using HintBaseView::Init;
    void Init(const std::string& title, const AbstractItemLoader::Data& costs);
    void SetTitle(const std::string&) override { lineDelimiter->SetVisible(false); }
    void SetDescription(const std::string&) override { lineDelimiter->SetVisible(false); }
    void OnCreate() override;

    Ref<SimpleItemLoader> ingredientsLoader;

private:
    void UpdateSize() { Layout::Now(node); }
    VIEW(FarmRadialItemHint)
};
