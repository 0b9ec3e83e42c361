#pragma once
#include "ui/UIComponent.h"

class ArtifactExchangeLayoutConfig;
class ArtifactExchangeProgressBar;

// How much of the target's worth lies in the slots: too little, enough, or a waste.
class ArtifactExchangeProgressView : public UIComponent {
public:
    void Init() override;
    void UpdateUI(float share);
    void AfterRemovedFromStage() override;

    Ref<TextField> label;
    Ref<ArtifactExchangeProgressBar> progressBar;
    Ref<ArtifactExchangeLayoutConfig> layout;
    int progressMaxValue = 100;

private:
    VIEW(ArtifactExchangeProgressView)
};
