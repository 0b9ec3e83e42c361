#pragma once
#include <deque>
#include "data/raw/Commentators.h"
#include "engine/scene/Input.h"
#include "ui/UIComponent.h"

class Sequence;
class WindowCommentator;

// A commentator's speech bubble.
class CommentView : public UIComponent {
public:
    static constexpr float animationTime = 0.25f;
    using UIComponent::Init;
    void Init(WindowCommentator* commentator, bool isFlipperLeft);
    void ShowComment(const std::string& text, float showCommentDuration, bool forced);  // 0 seconds: until it is hidden
    void ForceHideCommentView();
    void SetSizeLimiter(Vec2 sizeLimit);  // 0: no limit
    void OnCreate() override;

    Ref<TextField> textState;
    Ref<SceneObject> _imageFlipperContainer, _imageFlipper;  // mirrored for a bubble on the right
    bool isCommentShowed = false;

private:
    void HideCommentView();
    void Animate(float scale);
    Task<> HideCoroutine(float duration);
    Routine commentCoroutine;
    Ref<Sequence> commentSequence;
    Weak<WindowCommentator> commentator;
    Vec2 _sizeLimiter;
    VIEW(CommentView)
};

// What one of them says.
class CommentController : public Object {
public:
    CommentController(WindowCommentator* commentator,
                      const Dictionary<std::string, std::vector<RawCommentsData>>& comments, Vec2 commentOffset,
                      Vec2 sizeLimit, bool isFlipperLeft);
    void SelectAndShowComment(const std::string& action);  // any of those for this action
    void ShowSelectedComment(bool forced);
    void HideComment() { commentView->ForceHideCommentView(); }

    Ref<CommentView> commentView;
    std::optional<RawCommentsData> selectedComment;

private:
    const Dictionary<std::string, std::vector<RawCommentsData>> commentActionObject;
};

// A character beside a window. A tap repeats its last comment, and a finger on it keeps the bubble open.
class WindowCommentator : public UIContainer, public IPointerDown, public IPointerUp, public IPointerClick {
public:
    using UIContainer::Init;
    void Init(const IRawCommentatorData& data, Vec2 commentOffset, Vec2 sizeLimit, bool isFlipperLeft);
    void SetNameVisibility(bool value);
    void LoadImage(const std::string& url);
    void ShowActionComment(const std::string& action) { commentController->SelectAndShowComment(action); }
    void HideComment() { commentController->HideComment(); }
    void OnPointerDown(PointerEvent&) override { isPointerDown = true; }
    void OnPointerUp(PointerEvent&) override { isPointerDown = false; }
    void OnPointerClick(PointerEvent&) override {
        if (commentController) commentController->ShowSelectedComment(false);
    }
    void OnCreate() override;

    void TakePlace();
    void FitNameplate();
    void StandLow();  // where he would cover the window: small, and only while he speaks
    void OnSpeak(bool speaks);

    bool isPointerDown = false, onlyWhileSpeaking = false;
    Ref<ImageLoader> commentatorView;
    Ref<TextField> _name;
    Ref<SceneObject> _nameParent;
    Ref<CommentController> commentController;

    VIEW(WindowCommentator)
};

// The commentators of a window. An action is commented by one of them; further ones wait until somebody is free to
// speak.
class CommentatorViewController : public UIContainer {
public:
    void SetCommentatorsData(std::vector<IRawCommentatorData> value) { _commentatorsData = std::move(value); }
    void DrawCommentators(bool isFlipperLeft);
    void ClearCommentators();
    void ShowActionComment(const std::string& commentActionId);
    void ShowNextAction();
    void HideComments();
    void OnLateFrame() override;
    void AfterRemovedFromStage() override { commentatorsActions.clear(); }  // other windows share this view

    bool isNameFieldNeeded = true;
    Vec2 commentOffset, commentSizeLimit;
    std::vector<Ref<WindowCommentator>> commentators;

private:
    bool NeedsToStandLow() const;
    std::vector<IRawCommentatorData> _commentatorsData;
    std::deque<std::string> commentatorsActions;
    bool isFlipperLeft = false;
    bool standLow = false;
    VIEW(CommentatorViewController)
};
