/*
 * Puts a badge into a layer by class name. Draw empties the layer, loads the prefab of that name
 * and calls the virtual Init, through which a badge class hands its own color and icon to the Init
 * with two arguments. SelectButton calls the same Init on the badge it already holds.
 */
#include "features/characters/selection/CharacterStateViews.h"
#include "data/assets/SpriteSets.h"
#include "data/assets/UIAssets.h"
#include "engine/scene/Parts.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/ButtonFace.h"

PARTS(CharacterStateView, InteractiveUIComponent, iconBackground, icon, OPTIONAL, border)
PARTS(SelectButton, LabelButton, buttonView)

#define STATE_VIEW(Name)            \
    PARTS(Name, CharacterStateView) \
    TEMPLATE(Name, "Prefabs/View/CharacterStateViews/" #Name)
STATE_VIEW(InactiveCharacterStatusView)
STATE_VIEW(InWorkView)
STATE_VIEW(HungryView)
STATE_VIEW(FollowingView)
STATE_VIEW(UnsettledView)
STATE_VIEW(SettledView)
STATE_VIEW(ResettleView)
STATE_VIEW(ResettleSettledView)
STATE_VIEW(SelectButtonView)
STATE_VIEW(ExpiredView)
STATE_VIEW(RemoveButtonView)

CharacterStateView* CharacterStateView::Draw(const std::string& className, SceneObject* layer) {
    // Each child is detached before it is destroyed, so the count falls and the loop ends; the Ref
    // keeps it alive in between.
    while (layer->childCount()) {
        Ref<SceneObject> old = layer->child(0);
        old->SetParent(nullptr);
        old->Destroy();
    }
    if (className.empty()) return nullptr;
    const std::string path = "Prefabs/View/CharacterStateViews/" + className;
    auto* view = PrefabUtil::GetPrefabInstance<CharacterStateView>(path, layer);
    view->node->Fill();
    view->Init();
    return view;
}

void CharacterStateView::OnCreate() {
    InteractiveUIComponent::OnCreate();
    if (IsPlaced(icon->node)) return;
    iconBackground->node->Fill();
    // The icon spans 0.72 of the view each way (0.86 - 0.14 and 0.88 - 0.16).
    icon->node->SetAnchors({0.14f, 0.16f}, {0.86f, 0.88f});
    icon->node->SetSizeDelta({});
    icon->keepAspect = true;
    iconBackground->hitTarget = icon->hitTarget = false;
}

void CharacterStateView::Init() { throw std::logic_error("Make override in inheritor"); }

void CharacterStateView::Init(const std::string& htmlColor, const std::string& iconName) {
    InteractiveUIComponent::Init();
    Color color;
    // A color that can't be parsed leaves the sprites and hit area untouched.
    if (!Color::Parse(htmlColor, &color)) return;
    if (border) border->SetColor(color);
    // The color is part of the sprite's name, as in "quiet-button#e11b22".
    iconBackground->SetSprite(DrawnSprite("quiet-button" + htmlColor));
    icon->SetSprite(UIAssets::GetFrame(iconName));
    SetHitAreaEnabled(true);
}

Sprite* SelectButton::CreateBackground() {
    buttonView->Init();
    return nullptr;
}
