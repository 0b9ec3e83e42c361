/*
 * Draws the card of a character who can be given a home, and routes a tap on it either to plain
 * settling or to a move that is confirmed first. The badge text and CanSelect both measure the
 * character's home against dwellingId, so it has to be set before the card is drawn. For a move,
 * ConfirmResettle hands a ResettleConfirmation to the resources handler; its ConfirmAction comes
 * back to the item, or goes straight to the character once the item is gone. The peasant variant
 * narrows the choice to the active location.
 */
#include "features/characters/selection/SettlerCharacterItem.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/Purchases.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "ui/controls/TextField.h"
#include "ui/hints/Hints.h"
#include "world/characters/CharacterModel.h"

PARTS(SettlerCharacterItem, BaseCharacterItem, homeText)
TEMPLATE(SettlerCharacterItem, "Prefabs/Items/SettlerCharacterItem")

namespace {
// It outlives the item: the list may be gone when the player has bought what was missing.
class ResettleConfirmation : public Object, public IConfirmPurchaseResource {
public:
    // The character and dwellingId are taken now, because ConfirmAction needs both when the weak
    // item has already died.
    explicit ResettleConfirmation(SettlerCharacterItem* item)
        : item(item), character(item->character()), dwellingId(item->dwellingId) {}

    int confirmAmount() const override { return character->IsOnActiveLocation() ? 0 : 1; }
    std::vector<Ref<CostModel>> costs() const override {
        return IUserData::current->resourcesHandler()->GetResettleCosts();
    }
    std::string iconUrl() const override { return character->iconUrl(); }
    std::vector<std::string> iconUrls() const override { return {iconUrl()}; }
    std::string descriptionText() const override { return Translate("ui_confirm_description_resettle"); }
    std::string purchaseDescription() const override { return Translate("ui_purchase_resource_resettle_description"); }
    std::string purchaseButtonText() const override { return Translate("ui_btn_resettle"); }

    void ConfirmAction() override {
        if (item) item->OnResettleConfirm();
        else character->Resettle(dwellingId);
    }
    void OnPurchaseComplete() override { ConfirmAction(); }

private:
    const Weak<SettlerCharacterItem> item;
    const Ref<CharacterModel> character;
    const int dwellingId;
};

// Peasants stay on their location.
class PeasantSettlerCharacterItem : public SettlerCharacterItem {
public:
    bool CanSelect() const override { return SettlerCharacterItem::CanSelect() && character()->IsOnActiveLocation(); }
    VIEW(PeasantSettlerCharacterItem)
};
PARTS(PeasantSettlerCharacterItem, SettlerCharacterItem)
TEMPLATE(PeasantSettlerCharacterItem, "Prefabs/Items/PeasantSettlerCharacterItem")
}  // namespace

std::string SettlerCharacterItem::GetTitle() const { return character()->GetName(); }

bool SettlerCharacterItem::CanSelect() const {
    return character()->IsActiveStatus() && !character()->IsSettledInDwelling(dwellingId);
}

BaseCharacterItem::State SettlerCharacterItem::GetState() const {
    if (character()->IsInactiveStatus()) return BaseCharacterItem::GetState();
    const bool settled = character()->isSettled();
    // Asked before settled decides alone: a home elsewhere gives ResettleSettledView, not
    // SettledView. A homeless character from elsewhere gets ResettleView, while a homeless one who
    // counts as belonging here falls through to UnsettledView.
    if (!character()->IsSettledOnActiveLocation())
        return {settled ? "ResettleSettledView" : "ResettleView", "ui_hint_character_resettle"};
    if (settled) return {"SettledView", "ui_hint_character_resettle"};
    return {"UnsettledView", "ui_hint_character_settle"};
}

std::string SettlerCharacterItem::GetHomeAlias() const {
    if (!character()->isSettled()) return "ui_settler_homeless";
    // Has to precede the location check, or a resident of this very house could be labelled as
    // merely having a home here.
    if (character()->IsSettledInDwelling(dwellingId)) return "ui_settler_lives_here";
    return character()->IsSettledOnActiveLocation() ? "ui_settler_has_home" : "ui_settler_lives_far";
}

void SettlerCharacterItem::Redraw() {
    BaseCharacterItem::Redraw();
    if (character()) homeText->SetText(Translate(GetHomeAlias()));
}

void SettlerCharacterItem::OnActionButtonClick() {
    if (character()->isProcessing()) return;
    if (character()->isSettled()) {
        ShowHint();
        // The hint counts as open while it hangs on a parent other than this card. The tap then
        // ends here; only a tap that leaves the hint closed goes on to ConfirmResettle.
        const bool hintIsOpen = hint && hint->node->parent() != node;
        if (hintIsOpen) return;
    } else if (character()->IsSettledOnActiveLocation()) {
        BaseCharacterItem::OnActionButtonClick();
        return;
    }
    ConfirmResettle();
}

void SettlerCharacterItem::ConfirmResettle() {
    if (!character()->isReadyToResettle()) return;
    const auto confirmation = New<ResettleConfirmation>(this);
    IUserData::current->resourcesHandler()->ConfirmSpendResource(confirmation, confirmation->costs());
}
