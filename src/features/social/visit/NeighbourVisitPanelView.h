#pragma once
#include "features/social/UserItems.h"
#include "ui/controls/BasePanel.h"

class GameResource;
class InteractiveProfileImageLoader;
class NeighbourModel;
class NeighbourVisitPanelModel;

// Whose guest the player is, in place of the player's own face.
class VisitPanelItem : public UserItemBase {
public:
    void OnCreate() override;
    void SetNeighbour(NeighbourModel* neighbour);

protected:
    void OnMouseClickHandler() override;
    void DrawLevelView() override;

private:
    Ref<InteractiveProfileImageLoader> visitHint;
    VIEW(VisitPanelItem)
};

// A hand for each help that a visit allows; those that are used up are pale.
class NeighbourVisitPanelView : public BasePanel {
public:
    void OnCreate() override;
    using BasePanel::Init;
    void Init(GameResource* visitEnergy, NeighbourVisitPanelModel* value);
    void DrawContent();
    void SetFinishedState();

protected:
    void ShowHandler() override;
    void HideHandler() override;

private:
    void DrawEnergyResources();
    void OnChange(int) { DrawContent(); }
    void Clear();

    Ref<SceneObject> visitPanelContainer;
    Ref<TextField> description;
    std::vector<Ref<ImageLoader>> visitSlotIcons;
    Ref<GameResource> resource;
    Ref<NeighbourVisitPanelModel> model;
    VIEW(NeighbourVisitPanelView)
};
