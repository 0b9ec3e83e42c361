/*
 * Draws the panel of a visit: the neighbour's portrait with a hint, and a row of icons for the
 * visit energy. Init ties the panel to the energy resource and the panel model, and signals from
 * either one lead to DrawContent. That picks between the row of icons and the finished text, so
 * the view keeps no state beyond the icons themselves.
 */
#include "features/social/visit/NeighbourVisitPanelView.h"
#include "app/base/Translator.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "features/economy/resources/GameResource.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/social/InteractiveProfileImageLoader.h"
#include "features/social/NeighbourModel.h"
#include "features/social/PlayerModel.h"
#include "ui/controls/TextField.h"
#include "ui/controls/UserLevelView.h"

PARTS(VisitPanelItem, UserItemBase)
PARTS(NeighbourVisitPanelView, BasePanel, visitPanelContainer, description)
TEMPLATE(NeighbourVisitPanelView, "Prefabs/Panels/NeighbourVisitPanelView")

void VisitPanelItem::OnCreate() {
    plate = Plate::Face;
    visitHint = Templates::Make<InteractiveProfileImageLoader>("visitHint", node);
    // One object serves as portrait loader and as hint, so the base class loads the picture into
    // the same view that a click asks for its hint.
    imageLoader = visitHint;
    MakePortrait(node)->Fill(12, 12, 12, 12);
    UserItemBase::OnCreate();
}

void VisitPanelItem::SetNeighbour(NeighbourModel* neighbour) {
    // First, because the hint text below is built from user.
    Init(static_cast<IUser*>(neighbour->user.get()));
    DrawItem();
    visitHint->SetHintText(user->name(), Translate("ui_level") + ": " + std::to_string(user->level()));
}

// The star beside it is the player's own; the hint tells the friend's level.
void VisitPanelItem::DrawLevelView() { levelView->SetVisible(false); }

void VisitPanelItem::OnMouseClickHandler() {
    UserItemBase::OnMouseClickHandler();
    visitHint->ShowHint();
}

void NeighbourVisitPanelView::OnCreate() {
    BasePanel::OnCreate();
    description->SetText(Translate("ui_visit_finish"));
    Hide(true);
}

void NeighbourVisitPanelView::Init(GameResource* visitEnergy, NeighbourVisitPanelModel* value) {
    resource = visitEnergy;
    // The resource may be null; DrawContent then shows the finished state.
    if (resource) resource->changeAmountSignal.Add(this, &NeighbourVisitPanelView::OnChange);
    model = value;
    model->clearSignal.Add(this, &NeighbourVisitPanelView::Clear);
    model->changeSocialEnergySignal.Add(this, &NeighbourVisitPanelView::OnChange);
}

void NeighbourVisitPanelView::ShowHandler() { model->OnPanelOpen(); }

void NeighbourVisitPanelView::HideHandler() {
    // OnCreate hides the panel before Init has supplied a model, hence the check.
    if (model) model->OnPanelClose();
}

void NeighbourVisitPanelView::DrawContent() {
    if (!resource || resource->amount() < 1) return SetFinishedState();
    description->SetVisible(false);
    visitPanelContainer->SetActive(true);
    // The icons are rebuilt only if their number is off, as after SetFinishedState, which empties
    // the list. Otherwise a change of amount just alters their alpha: with capacity 5 and amount
    // 3, icons 0 to 2 are opaque and 3 and 4 are at 0.4.
    if (std::ssize(visitSlotIcons) != resource->capacity()) DrawEnergyResources();
    for (int i = 0; i < std::ssize(visitSlotIcons); ++i)
        visitSlotIcons[i]->canvasGroup()->SetAlpha(i < resource->amount() ? 1 : 0.4f);
}

void NeighbourVisitPanelView::DrawEnergyResources() {
    Clear();
    for (int i = 0; i < resource->capacity(); ++i) {
        auto* icon = Templates::Make<ImageLoader>("visitSlot", visitPanelContainer);
        icon->node->Add<SizeHint>()->preferred = {56, 59};
        icon->LoadImage(resource->iconUrl()).Forget();
        visitSlotIcons.emplace_back(icon);
    }
}

void NeighbourVisitPanelView::SetFinishedState() {
    description->SetVisible(true);
    visitPanelContainer->SetActive(false);
    Clear();
}

void NeighbourVisitPanelView::Clear() {
    // The list is emptied before the nodes are destroyed, so it never holds icons whose nodes are
    // gone.
    for (auto& icon : std::exchange(visitSlotIcons, {})) icon->node->Destroy();
}
