/*
 * Declares the window for building an object in stages, with hooks that derived windows override
 * to supply their own costs, requirements and number of stages. Two fields tie drawing and
 * animation together: shownStage is where the bar stands or is heading, and progressMoves is true
 * until the redraw that follows its arrival.
 */
#pragma once
#include "world/windows/UpgradeWindow.h"

class IObjectDialog;
class SegmentedProgress;

// The stages of a new object. One that has a story tells it at first sight, and again when it is asked to.
class BuildWindow : public UpgradeWindow {
public:
    void Init() override;
    void AfterAddedToStage() override;
    // The base's frame work rests while the bar moves.
    void OnFrame() override {
        if (!progressMoves) UpgradeWindow::OnFrame();
    }
    Ref<SegmentedProgress> progress;
    Ref<TextField> stageText;  // what the bar counts
    Ref<ButtonSimpleWithLabel> reviewDialogButton;

protected:
    std::string GetConstructionTimeLeftDescription() const override;
    // Empty on purpose: the state change moves the bar and leads to the redraw.
    void AfterSkip() override {}
    bool IsEnableToDraw() const override;
    int GetRequiredConstructionLevel() const override;
    int GetRequiredWorkerCount() const override;
    Costs GetConstructionCosts() const override;
    bool IsEnoughResourceToConstruction() const override;
    bool IsLevelReachedToConstruction() const override;
    int GetConstructionTime() const override;
    std::string GetIconUrl() const override;
    std::string GetBuildButtonLabel() const override;
    virtual int GetProgressSegmentCount() const;
    virtual int GetProgressIndex() const;
    void DrawContent() override;
    void AfterRemovedFromStage() override;
    void OnObjectStateChange() override;
    void MoveProgress(int stage);

private:
    void DrawStages(int count);
    void SetLevelComplete();
    // Null when the target has no dialogs.
    IObjectDialog* story() const;
    void OnReviewDialogButtonClick();

    int shownStage = 0;
    bool progressMoves = false;
    VIEW(BuildWindow)
};
