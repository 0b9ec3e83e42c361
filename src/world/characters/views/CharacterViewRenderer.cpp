/*
 * Builds the view that belongs to a character's model from its prefab. Each path creates the view
 * and binds the model before anything else; the base and character renderers then call Init, while
 * the pet's returns the view as it is. A character's view also listens for requests to move to
 * another container in the scene.
 */
#include "world/characters/views/CharacterViewRenderer.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharacterModelBase.h"
#include "world/characters/views/CharacterBaseView.h"
#include "world/characters/views/CharacterView.h"
#include "world/characters/views/PetIsoView.h"

template<class V>
static V* Bound(const char* path, CharacterModelBase* model) {
    V* view = Templates::Create<V>(path);
    view->SetModel(model);
    return view;
}

CharacterBaseViewRenderer::CharacterBaseViewRenderer(CharacterModelBase* model) : model(model) {}
CharacterBaseViewRenderer::~CharacterBaseViewRenderer() = default;

LocationEntityView* CharacterBaseViewRenderer::Render() {
    auto* view = Bound<CharacterBaseView>("Prefabs/Isometric/CharacterBaseView", model.get());
    view->Init();
    return view;
}

LocationEntityView* CharacterViewRenderer::CreateView() {
    return Bound<CharacterView>("Prefabs/Isometric/CharacterView", model.get());
}
LocationEntityView* RecruitRenderer::CreateView() {
    return Bound<RecruitView>("Prefabs/Isometric/RecruitView", model.get());
}
LocationEntityView* PetViewRenderer::Render() { return Bound<PetIsoView>("Prefabs/Isometric/PetIsoView", model.get()); }

LocationEntityView* CharacterViewRenderer::Render() {
    LocationEntityView* view = CreateView();
    if (auto* character = As<CharacterModel>(model))
        character->requireChangeContainerSignal.Add(
            view, [view, map = Weak<SceneObject>()](SceneObject* container) mutable {
                // The closure is mutable because it remembers the view's first known parent in
                // map. A view without a parent is left alone and nothing is remembered yet.
                SceneObject* place = view->node->parent();
                if (!place) return;
                if (!map) map = place;
                // A null container means going back to the remembered parent: if the view moved
                // from A into B, null returns it to A. If A is gone by then, the view stays where
                // it is.
                SceneObject* next = container ? container : static_cast<SceneObject*>(map);
                if (next && next != place) view->node->SetParent(next, true);
            });
    view->Init();
    return view;
}
