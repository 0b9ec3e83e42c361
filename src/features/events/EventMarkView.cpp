/*
 * Marks items whose resource is limited to an event, an episode or a season, and explains the mark
 * on a tap. Mark finds or builds a child named eventMark under the item, so an item drawn again
 * with another resource still carries one mark. The hint takes its text from the resource last
 * given to that mark.
 */
#include "features/events/EventMarkView.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/economy/Resources.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "features/economy/resources/ResourceExtraInfoHintWithHelper.h"
#include "foundation/PrefabUtil.h"

PARTS(EventMarkView, InteractiveUIComponent)

void EventMarkView::Mark(SceneObject* item, AbstractResourceData* resource) {
    // A null resource counts as not limited, so an emptied slot loses its mark.
    const bool limited = resource && (resource->eventId > 0 || resource->episodeId > 0 || resource->seasonId > 0);
    SceneObject* mark = item->FindChild("eventMark");
    // This comes before the early return, or a mark left from an earlier resource would stay
    // visible.
    if (mark) mark->SetActive(limited);
    if (!limited) return;
    if (!mark) {
        mark = SceneObject::Make("eventMark", item);
        mark->Need<SizeHint>()->ignore = true;
        mark->SetAnchors({0, 1}, {0, 1});
        mark->SetSizeDelta({48, 48});
        mark->SetAnchoredPosition({30, -30});
        mark->Need<Picture>()->SetSprite(AssetsBase::commonSprites().EventMarkIcon);
    }
    mark->Need<EventMarkView>()->resource = resource;
}

IHintView* EventMarkView::CreateHint() {
    return PrefabUtil::GetPrefabInstance<ResourceExtraInfoHintWithHelper>(
        "Prefabs/Hints/ResourceExtraInfoHintWithHelper");
}

void EventMarkView::InitHint() {
    auto* info = As<ResourceExtraInfoHintWithHelper>(hint);
    info->Init(Translate(resource->alias), "", -20, 0);
    info->ChangeExtraInfoContainerVisibility(true);
}

void EventMarkView::OnMouseClickHandler() {
    InteractiveUIComponent::OnMouseClickHandler();
    ShowHint();
}
