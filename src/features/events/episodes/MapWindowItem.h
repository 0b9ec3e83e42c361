/*
 * Declares a location on the map, which draws itself from its model and can play its own opening.
 * Give it a model through Init before drawing it or asking for its id. After StartAnimation,
 * animationCompleteSignal tells when the run has ended.
 */
#pragma once
#include "ui/lists/BaseRenderableItem.h"

class RibbonBigTimerView;
class Sequence;
class ShineEffectView;
class UIEffect;
class UserLocationModel;

// A location on the map of all locations.
class MapWindowItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void OnCreate() override;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    void DrawLockedView(bool ignoreModel);
    std::string GetTitle() const override;
    std::string GetIconUrl() const override;
    void SetIconUrl(const std::string& iconUrl) override;
    void StartAnimation();  // its lock flies off
    void AttractAttention() override;
    int id() const;
    bool isUnlocked() const;

    Signal<> animationCompleteSignal;
    Ref<UserLocationModel> model;

protected:
    void OnMouseClickHandler() override;
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;
    void DrawActiveView() override;

private:
    void DrawTemporaryState();
    void OnChangeState();

    Ref<ShineEffectView> lightContainer;
    Ref<UIEffect> iconEffect;  // a closed place has no colours
    Ref<ImageLoader> activeStateIcon, lock;
    Ref<RibbonBigTimerView> temporaryView;
    // Set only while the opening plays, so it also serves as the flag that holds back redraws of
    // the lock.
    Ref<Sequence> lightAnimation;
    Vec2 lockPosition;
    VIEW(MapWindowItem)
};
