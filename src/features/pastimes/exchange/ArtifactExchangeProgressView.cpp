/*
 * Shows how far the slots cover the worth of the target, as a bar, its colour and a line of text.
 * UpdateUI takes the share, where 1 is the full worth, and derives everything from it. Init must
 * run first, since it sets the maximum that the share is scaled to.
 */
#include "features/pastimes/exchange/ArtifactExchangeProgressView.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/objects/ArtifactExchanges.h"
#include "engine/scene/Parts.h"
#include "ui/controls/ProgressBarFill.h"
#include "ui/controls/ProgressBars.h"

// A filling that changes its colour with its plate.
class ArtifactExchangeProgressBarFill : public ProgressBarFillWithMask {
public:
    void SetProgressFill(Plate plate) {
        _progressFillImage->plate = plate;
        // The plate is written straight into the image, so its node has to be told to redraw.
        _progressFillImage->node->MarkChanged();
    }

private:
    Ref<PlateView> _progressFillImage;
    VIEW(ArtifactExchangeProgressBarFill)
};
PARTS(ArtifactExchangeProgressBarFill, ProgressBarFillWithMask, _progressFillImage)

class ArtifactExchangeProgressBar : public BaseProgressBar {
public:
    // Needs the filling of this bar to be an ArtifactExchangeProgressBarFill.
    void SetProgressFill(Plate plate) { As<ArtifactExchangeProgressBarFill>(barFill)->SetProgressFill(plate); }

protected:
    // The value serves as a percentage, which fits a maximum of 100.
    void DrawText(std::optional<int>) override { barFill->SetText(std::to_string(value()) + "%"); }
    VIEW(ArtifactExchangeProgressBar)
};
PARTS(ArtifactExchangeProgressBar, BaseProgressBar)

PARTS(ArtifactExchangeProgressView, UIComponent, label, progressBar, progressMaxValue)

void ArtifactExchangeProgressView::Init() {
    UIComponent::Init();
    progressBar->Init();
    progressBar->SetMaximum(progressMaxValue);
}

// The bar starts from empty when the view is shown again.
void ArtifactExchangeProgressView::AfterRemovedFromStage() { progressBar->SetValue(0); }

void ArtifactExchangeProgressView::UpdateUI(float share) {
    // If the overflow value were 1.5, a share of 1.2 would be enough and 1.6 too much. Too much
    // always implies enough, so testing it first below is sound.
    const bool enough = share >= 1, tooMuch = enough && share >= Library::Instance().config->progressOverflowValue;
    progressBar->SetVisible(share > 0);
    // A fuller bar moves faster: 0.2 gives a speed of 0.3, and from 0.5 on it stays at 0.6.
    progressBar->SetSpeed(std::min(share + 0.1f, 0.6f));
    // The cast cuts off the fraction: 0.999 becomes 99, so the bar doesn't read 100 before the
    // share is enough.
    progressBar->SetValue(static_cast<int>(share * static_cast<float>(progressMaxValue)));
    progressBar->SetProgressFill(tooMuch ? Plate::Badge : enough ? Plate::GoodBadge : Plate::BarFilling);
    label->SetDefaultTextStyle(tooMuch ? TextStyles::TextStyle10() : TextStyles::TextStyle4());
    if (tooMuch) label->SetText(layout->progressFullText());
    else if (enough) label->SetText(layout->progressOverflowText());
    else label->SetText(share > 0 ? layout->progressIncompleteText() : layout->progressStartText());
}
