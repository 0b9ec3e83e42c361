/*
 * A card for a character that can be dressed, drawn on top of BaseCharacterItem. Init ties it to
 * the character's appearance, DrawItem sets its badge, and the state methods replace the base look
 * while the card can be selected.
 */
#include "engine/scene/Parts.h"
#include "features/characters/selection/BaseCharacterItem.h"
#include "ui/hints/Hints.h"
#include "ui/images/ImageLoader.h"
#include "world/characters/CharacterModel.h"

namespace {
// Somebody whom the wardrobe can dress. The chosen one, which is locked, has an arrow and tells its name.
class CustomizationCharacterItem : public BaseCharacterItem {
public:
    using BaseCharacterItem::Init;
    void Init(IRenderableItem* data) override {
        BaseCharacterItem::Init(data);
        node->name = "character " + std::to_string(character()->instanceId());
        // A change of clothes redraws just the icon, not the whole card.
        Hear(character()->changeAppearanceSignal, &CustomizationCharacterItem::DrawIcon);
    }

    void DrawItem() override {
        BaseCharacterItem::DrawItem();
        ChangeNotificationVisibility(character()->HasSkinsWithNotification());
    }

protected:
    State GetState() const override {
        // Being locked means being chosen here, so a locked card gets the select view and a free
        // one an empty state. Cards that can't be selected keep the base state.
        return CanSelect() ? State{isLocked() ? "SelectButtonView" : "", ""} : BaseCharacterItem::GetState();
    }

    void DrawEnabledState() override {
        DrawCharacterStateView();
        BaseCharacterItem::DrawEnabledState();
        if (!CanSelect()) return;
        // Set after the base has drawn, so that these values have the last word.
        imageLoader->SetAlpha(1);
        if (auto* card = As<PlateView>(background)) card->SetState(isLocked() ? PlateState::Chosen : PlateState::Rest);
    }

    void OnUnselectableStateClicked() override { ShowHint(); }

private:
    void DrawIcon() { SetIconUrl(GetIconUrl()); }
    VIEW(CustomizationCharacterItem)
};
PARTS(CustomizationCharacterItem, BaseCharacterItem)
TEMPLATE(CustomizationCharacterItem, "Prefabs/Items/CustomizationCharacterItem")
}  // namespace
