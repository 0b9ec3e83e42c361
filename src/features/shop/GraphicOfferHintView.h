#pragma once
#include "ui/hints/Hints.h"
#include "ui/lists/SimpleItemLoader.h"

// All that an offer gives, two to a row.
class GraphicOfferHintView : public HintBaseView {
public:
    using HintBaseView::Init;
    void Init(const std::string& title, const std::string& description, const AbstractItemLoader::Data& rewards);

private:
    Ref<SimpleItemLoader> itemLoader;
    VIEW(GraphicOfferHintView)
};
