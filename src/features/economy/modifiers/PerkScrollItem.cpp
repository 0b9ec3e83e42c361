/*
 * Lists perks as cards in a row, each with its bonus and remaining time, joined by plus signs. The
 * loader measures itself from the number of cards and switches the plus signs as cards are added.
 * A card takes its perk in Init and its timer in DrawItem, then rewrites the time at each tick
 * until Clear lets go of it.
 */
#include "features/economy/modifiers/PerkScrollItem.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/economy/resources/PerkGameResource.h"
#include "ui/hints/Hints.h"
#include "ui/lists/ItemLoaderConfigurator.h"

PARTS(PerkScrollItem, BaseRenderableItem, timer, _plusIcon)
PARTS(PerksItemLoader, ItemLoader::ScrollableItemLoader)
TEMPLATE(PerkScrollItem, "Prefabs/Items/Perks/PerkScrollItem")

static constexpr Vec2 perkSize{250, 100};
static constexpr float perkGap = 40, edge = 8;  // for the cards' rims

void PerksItemLoader::OnCreate() {
    // A configurator that is already on the node keeps its own settings. MeasureWidth counts with
    // the constants above in either case.
    if (!node->Get<ItemLoaderConfigurator>()) {
        auto* order = node->Add<ItemLoaderConfigurator>();
        order->cellsCount = 1;
        order->itemOffset = {perkGap, 0};
        order->containerOffset = {edge, edge, edge, edge};
    }
    isCentered = true;
    ItemLoader::ScrollableItemLoader::OnCreate();
}

LayoutSize PerksItemLoader::MeasureWidth() {
    // There is one gap fewer than cards: three give 3 * 290 - 40 + 16 = 846. An empty list would
    // give -24, hence the max below.
    const float width = static_cast<float>(data().size()) * (perkSize.x + perkGap) - perkGap + 2 * edge;
    return {0, std::max(0.f, width), -1};
}
LayoutSize PerksItemLoader::MeasureHeight() { return {0, data().empty() ? 0 : perkSize.y + 2 * edge, -1}; }

void PerksItemLoader::AddedToLoader(BaseRenderableItem* item, IRenderableItem* model) {
    ItemLoader::ScrollableItemLoader::AddedToLoader(item, model);
    // The last card has no neighbour to be added to, so its plus is hidden.
    As<PerkScrollItem>(item)->SetPlusVisible(model != data().back().get());
}

void PerkScrollItem::Init(IRenderableItem* renderedModel) {
    // Set before the base Init, so that whatever it calls can already read the perk.
    perk = As<PerkGameResource>(renderedModel);
    BaseRenderableItem::Init(renderedModel);
}

void PerkScrollItem::DrawItem() {
    BaseRenderableItem::DrawItem();
    // Null without an active modifier; the time then stays empty unless the perk is unlimited.
    _baseTimer = perk->ActiveModifier ? perk->ActiveModifier->GetTimer() : nullptr;
    if (_baseTimer) Hear(_baseTimer->tickSignal, &PerkScrollItem::UpdateTimer);
    UpdateTimer();
}

void PerkScrollItem::Clear() {
    _baseTimer = nullptr;
    // An open hint would otherwise remain for a card that no longer shows this perk.
    if (hint && hint->visible()) hint->DispatchCloseSignal(true);
    BaseRenderableItem::Clear();
}

void PerkScrollItem::UpdateTimer() {
    timer->SetText(perk->IsUnlimited() ? Translate("ui_timer_unlimited")
                   : _baseTimer        ? _baseTimer->GetTimeUSFormat()
                                       : "");
}
// Fractions are cut off, so 7.9 reads +7, and a perk without an active modifier reads +0.
std::string PerkScrollItem::Value() const {
    return "+" + std::to_string(perk->ActiveModifier ? static_cast<int>(perk->ActiveModifier->GetModifierValue()) : 0);
}
std::string PerkScrollItem::GetTitle() const { return Value(); }
std::string PerkScrollItem::GetIconUrl() const { return perk->iconUrl(); }
void PerkScrollItem::InitHint() {
    hintBase->Init(perk->name() + " " + Value(), Translate("ui_perk_active_all_this_time"));
}
void PerkScrollItem::OnMouseClickHandler() {
    BaseRenderableItem::OnMouseClickHandler();
    ShowHint();
}
