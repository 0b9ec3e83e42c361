#include "features/stocks/StockHints.h"
#include "app/IUserData.h"
#include "app/Translator.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/resources/CostModel.h"
#include "features/stocks/StockModel.h"
#include "ui/Buttons.h"

PARTS(StockHintBase, ObjectHintBase)
TEMPLATE(StockHintBase, "Prefabs/Hints/StockGiftHint")

void StockHintBase::OnCreate() {
    ObjectHintBase::OnCreate();
    node->Need<Column>()->spacing = {0, 14};
    singleClickButton = Templates::Make<ButtonSimpleWithLabel>("singleClickButton", node);
    singleClickButton->SetPlate(Plate::MainButton);
    singleClickButton->node->Need<SizeHint>()->preferred = {280, 108};
    singleClickButton->OnButtonClickSignal.Add(this, &StockHintBase::OnCut);
}

void StockHintBase::InitIcon(StockModel&) { singleClickButton->SetLabelText(Translate("ui_button_harvest")); }
SceneObject* StockHintBase::ArrowTarget() const { return singleClickButton->node; }

void StockHintBase::OnCut() {
    if (auto* stock = As<StockModel>(static_cast<ObjectModel*>(target))) stock->CutStock();
}

namespace {
// With what one use costs.
class StockHintWithText : public StockHintBase {
public:
    void InitIcon(StockModel& stock) override {
        SetCosts(stock.extractStockCostsModels());
        singleClickButton->SetLabelText(Translate("ui_stock_tap"));
        singleClickButton->SetInteractable(stock.isUseLimitReached());
    }

private:
    VIEW(StockHintWithText)
};
PARTS(StockHintWithText, StockHintBase)
TEMPLATE(StockHintWithText, "Prefabs/Hints/StockHint")

// With who has left it.
class SocialGiftHint : public StockHintBase {
    VIEW(SocialGiftHint)
};
PARTS(SocialGiftHint, StockHintBase)
TEMPLATE(SocialGiftHint, "Prefabs/Hints/SocialGiftHint")
}
