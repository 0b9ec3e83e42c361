/*
 * Shows on a small plate how many people work out of all there are, and passes taps on to the
 * model. OnCreate dresses the parts, then Init draws the model's present values and subscribes to
 * its changes. A tap on the plate and one on the arrow button both end in OnClick.
 */
#include "features/hud/panels/PopulationListPanel.h"
#include "engine/platform/Assets.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/images/ImageLoader.h"

PARTS(PopulationListPanel, InteractiveUIComponent, button, infoTB, picture)

void PopulationListPanel::OnCreate() {
    InteractiveUIComponent::OnCreate();
    if (!node->Get<Graphic>()) node->Add<PlateView>()->plate = Plate::Hud;
    // Places only what the layout hasn't. side is both anchor and pivot: with side 1 and x 34 the
    // 60 wide button sticks out 34 beyond the plate's right edge.
    auto place = [](const Component* part, float side, Vec2 at, Vec2 size) {
        if (IsPlaced(part->node)) return;
        part->node->SetAnchors({side, 0.5f}, {side, 0.5f});
        part->node->SetPivot({side, 0.5f});
        part->node->SetAnchoredPosition(at);
        part->node->SetSizeDelta(size);
    };
    place(picture, 0, {14, 0}, {48, 46});
    place(infoTB, 0, {68, 0}, {92, 50});
    place(button, 1, {34, 0}, {60, 60});
    picture->SetImage(Assets::GetSprite("👥"));
    // Only the default style is replaced; one chosen in the layout stays.
    if (infoTB->style() == theme.Style("text")) infoTB->SetStyle("timer");
    button->SetPlate(Plate::QuietButton);
    button->SetSymbol("Right");
    button->onClick().Add(this, &PopulationListPanel::OnClick);
    // Hidden until the town hall stands, which Init and townHallConstructedSignal tell.
    button->SetVisible(false);
}

void PopulationListPanel::Init(PopulationListModel* value) {
    InteractiveUIComponent::Init();
    model = value;
    UpdateText(model->workingCharacterCount, model->totalCharacterCount);
    model->changeCountSignal.Add(this, &PopulationListPanel::UpdateText);
    model->visibleChangeSignal.Add(this, &PopulationListPanel::OnVisibleChange);
    model->townHallConstructedSignal.Add(this, &PopulationListPanel::ShowButton);
    button->SetVisible(model->isTownHallConstructed);
    onPopulationListClick.Add(model.get(), &PopulationListModel::HandlerListClick);
    OnVisibleChange();
}

void PopulationListPanel::UpdateText(int working, int total) {
    infoTB->SetText(std::to_string(working) + "/" + std::to_string(total));
}

void PopulationListPanel::OnMouseClickHandler() {
    InteractiveUIComponent::OnMouseClickHandler();
    OnClick();
}
