/*
 * Sets up two HUD buttons: one that opens the episode access window and can get an arrow pointing
 * at it, and one that leads to a running episode. Init connects each to its data, and a tap on the
 * first also clears its arrow.
 */
#include "features/hud/EpisodeButtons.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Tween.h"
#include "ui/hints/ArrowPointer.h"

PARTS(EpisodeAccessButton, HudRoundButton)
PARTS(GoToEpisodeButton, HudRoundButton)

void EpisodeAccessButton::Init(LeftPanelModel* value) {
    OpensFor(value->showEpisodeAccessWindowSignal);
    OnButtonClickSignal.Add(this, &EpisodeAccessButton::OnButtonClick);
    value->showMapHelperArrow.Add(this, &EpisodeAccessButton::OnShowMapHelperArrow);
}

void EpisodeAccessButton::OnShowMapHelperArrow() {
    constexpr int jumps = 6;
    ArrowPointer* arrow = PanelArrowPointer::ShowArrow(node, 0, 0, jumps);
    arrow->Animate(jumps)->SetDelay(1.2f);
    arrow->SetVisible(true);  // the end of the jumps that were replaced has hidden it
    arrowPointer = arrow;
}

void EpisodeAccessButton::OnButtonClick() {
    // The arrow may be gone or stand at another node by now; RemoveArrow names no button, so it is
    // called only while the arrow is still under this one.
    const bool stillHere = arrowPointer && arrowPointer->node->IsBelow(node);
    if (stillHere) PanelArrowPointer::RemoveArrow();
}

void GoToEpisodeButton::Init(const HudEpisodeButton& episode) {
    Dress("🎬", "ui_hud_episode");
    SetIconUrl(episode.iconUrl);
    SetTimer(episode.timer);
    ShowBadge(HudBadge::None);
    OnButtonClickSignal.Add(this, episode.go);
    SetNote(std::to_string(episode.progress) + "%");
}
