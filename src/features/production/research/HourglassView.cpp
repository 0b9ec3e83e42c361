/*
 * Shows an hourglass that rests, turns and repeats until hidden. Animate can be called again while
 * it runs, as an existing sequence is kept.
 */
#include "features/production/research/HourglassView.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"

PARTS(HourglassView, UIComponent, hourglassIcon, rotationEndValue)

void HourglassView::Init() {
    UIComponent::Init();
    hourglassIcon->SetActive(false);
}

void HourglassView::Animate() {
    hourglassIcon->SetActive(true);
    if (sequence) return;
    sequence = New<Sequence>();
    sequence->AppendPause(3);
    // A pause of 3 and a turn of 2 make a round of 5.
    sequence->Append(::Animate::Rotate(hourglassIcon, rotationEndValue, 2));
    sequence->SetLoops(-1);
}

void HourglassView::Hide() {
    // The member is emptied first, so the next Animate builds a new sequence.
    if (sequence) std::exchange(sequence, nullptr)->Kill();
    if (!hourglassIcon) return;
    hourglassIcon->SetActive(false);
    hourglassIcon->SetRotation(0);
}

void HourglassView::OnDestroy() {
    Hide();
    UIComponent::OnDestroy();
}
