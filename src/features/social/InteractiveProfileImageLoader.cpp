/*
 * Adds a hint with a title and a description to a profile picture, created from a prefab when the
 * hint is shown.
 */
#include "features/social/InteractiveProfileImageLoader.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "foundation/PrefabUtil.h"
#include "ui/hints/Hints.h"

PARTS(InteractiveProfileImageLoader, ProfileImageLoader, isShowHint)

void InteractiveProfileImageLoader::OnCreate() {
    ProfileImageLoader::OnCreate();
    auto* hitArea = SceneObject::Make("hitArea", node)->Add<Picture>();  // a second tap on it closes the hint
    // Alpha 0 makes the area invisible, while Fill stretches it over the picture.
    hitArea->SetColor({1, 1, 1, 0});
    hitArea->node->Fill();
}

void InteractiveProfileImageLoader::SetHintText(const std::optional<std::string>& title,
                                                const std::optional<std::string>& description) {
    // A missing value keeps the earlier text; an empty string replaces it.
    if (title) hintTitle = *title;
    if (description) hintDescription = *description;
}

IHintView* InteractiveProfileImageLoader::CreateHint() {
    return PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView");
}

// The cast relies on CreateHint making a HintBaseView, so the two must change together.
void InteractiveProfileImageLoader::InitHint() { As<HintBaseView>(hint)->Init(hintTitle, hintDescription); }

void InteractiveProfileImageLoader::ShowHint() {
    if (isShowHint) HintOwner::ShowHint();
}
