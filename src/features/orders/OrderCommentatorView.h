/*
 * Declares a customer view whose comment hides itself after a while and then invokes
 * hideCommentSignal; listeners are dropped when it leaves the stage.
 */
#pragma once
#include "ui/UIComponent.h"

class OrderCommentatorData;

// A customer who says something now and then.
class OrderCommentatorView : public UIComponent {
public:
    using UIComponent::Init;
    void Init(OrderCommentatorData* value);
    void ShowComment();
    void AfterRemovedFromStage() override;

    Signal<> hideCommentSignal;
    Ref<ImageLoader> image;
    Ref<SceneObject> comment;
    Ref<TextField> commentTF;

private:
    void HideComment();
    void KillTweens();
    Ref<OrderCommentatorData> data;
    // Null while nothing runs.
    Ref<Tween> showTimeout, hideTimeout;
    VIEW(OrderCommentatorView)
};
