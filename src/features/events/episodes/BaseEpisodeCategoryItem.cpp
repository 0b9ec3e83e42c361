/*
 * Raises and lights a tab when it is chosen, lowers it otherwise, and passes clicks on through
 * onClick.
 */
#include "features/events/episodes/BaseEpisodeCategoryItem.h"
#include "engine/scene/Parts.h"
#include "ui/images/Effects.h"

PARTS(BaseEpisodeCategoryItem, BaseRenderableItem, main, shineEffectView)

void BaseEpisodeCategoryItem::OnCreate() {
    BaseRenderableItem::OnCreate();
    // A new tab starts unchosen, lowered and without its light.
    Raise(false);
}

void BaseEpisodeCategoryItem::Raise(bool chosen) {
    main->SetAnchoredPosition({0, chosen ? 22.f : 0.f});
    shineEffectView->SetVisible(chosen);
}

void BaseEpisodeCategoryItem::OnMouseClickHandler() {
    BaseRenderableItem::OnMouseClickHandler();
    onClick.Invoke(this);
}
