/*
 * Stands characters beside a window and lets them speak in bubbles. DrawCommentators makes a
 * WindowCommentator for each entry of the data, whose Init makes a CommentController, which
 * creates the bubble. An action goes down the same path: it is queued, a commentator takes it, one
 * of its comments is picked at random, and the bubble fits itself to the text and opens. The
 * bubble reports back through OnSpeak, which matters only to a commentator that stands low. Init
 * must come before StandLow and before an action is shown, since both use commentController.
 */
#include "ui/controls/Commentators.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/MathUtils.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"
#include "ui/windows/WindowShape.h"

PARTS(CommentView, UIComponent, textState, OPTIONAL, _imageFlipperContainer, _imageFlipper)
PARTS(WindowCommentator, UIContainer, commentatorView, _name, OPTIONAL, _nameParent)
PARTS(CommentatorViewController, UIContainer, isNameFieldNeeded, commentOffset, commentSizeLimit)
TEMPLATE(CommentView, "Prefabs/Items/CommentView")
TEMPLATE(WindowCommentator, "Prefabs/Items/WindowCommentator")

static constexpr Vec2 figure{270, 400};

// The bubble

void CommentView::OnCreate() {
    UIComponent::OnCreate();
    // Plate, margins and style are set only where IsPlaced says no, so a layout that comes with
    // the template is left as it is.
    if (!IsPlaced(textState->node)) {
        node->Need<PlateView>()->plate = Plate::Card;
        textState->node->Fill(24, 18, 24, 18);
        TextStyle style = theme.Style("text");
        style.vertical = VerticalAlign::Middle;
        style.align = Align::Center;
        style.smallest = 24;
        textState->SetStyle(style);
    }
    HideCommentView();
}

void CommentView::Init(WindowCommentator* owner, bool isFlipperLeft) {
    commentator = owner;
    if (!isFlipperLeft)
        for (auto& flipped : {_imageFlipperContainer, _imageFlipper})
            if (flipped) flipped->SetScale({-1, 1});
    // The pivot decides which edge stays put when the width changes: at 0 the bubble widens to the
    // right, at 1 to the left.
    node->SetPivot({isFlipperLeft ? 0.f : 1.f, 0.5f});
}

void CommentView::SetSizeLimiter(Vec2 sizeLimit) { _sizeLimiter = sizeLimit; }

void CommentView::ShowComment(const std::string& text, float duration, bool forced) {
    // A tap comes with forced false and leaves a comment that still counts as shown alone; a new
    // action comes with true and replaces it.
    if (isCommentShowed && !forced) return;
    isCommentShowed = true;
    textState->SetText(text);
    // Text plus 52, held between 180 and the limit. Without a limit, a text of 100 gives 152 and
    // so 180, and one of 400 gives 452 and so 370. A limit must not be under 180, as std::clamp
    // needs its lower bound to be the smaller.
    const float most = _sizeLimiter.x > 0 ? _sizeLimiter.x : 370,
                width = std::clamp(textState->preferredWidth() + 52, 180.f, most);
    // The width goes first, because the height a text needs depends on where it wraps.
    node->SetSizeDelta({width, node->sizeDelta().y});
    // A text 30 high gives 74 and is raised to 84. A limit in y is applied afterwards and wins
    // even over the 84.
    const float height = std::max(84.f, textState->GetPreferredHeight(text) + 44);
    node->SetSizeDelta({width, _sizeLimiter.y > 0 ? std::min(height, _sizeLimiter.y) : height});
    // Back to nothing first, so that a comment replacing another also grows from zero.
    HideCommentView();
    Animate(1);
    // The timer of the comment before would otherwise close this one too early.
    commentCoroutine.Stop();
    if (duration > 0) commentCoroutine = Start(&CommentView::HideCoroutine, duration);
}

void CommentView::HideCommentView() {
    node->SetScale(0);
    SetAlpha(0);
}

void CommentView::Animate(float scale) {
    // Two sequences at once would pull scale and alpha in different directions.
    if (commentSequence) commentSequence->Kill();
    if (commentator) commentator->OnSpeak(scale > 0);
    commentSequence = New<Sequence>();
    // The leading :: reaches the animation helpers; inside this class Animate is the method
    // itself.
    commentSequence->Append(::Animate::Scale(node, scale, animationTime)->SetEase(Ease::OutCirc))
        ->Join(::Animate::Fade(canvasGroup(), scale, animationTime)->SetEase(Ease::Linear));
}

void CommentView::ForceHideCommentView() { Animate(0); }

Task<> CommentView::HideCoroutine(float duration) {
    // Waits once in any case, then a whole duration more for as long as the finger is found down.
    // With 3 seconds and a finger still there at 3, the next look is at 6. A commentator that is
    // gone ends the loop.
    do co_await Seconds(duration);
    while (commentator && commentator->isPointerDown);
    Animate(0);
    isCommentShowed = false;
}

// What is said

CommentController::CommentController(WindowCommentator* commentator,
                                     const Dictionary<std::string, std::vector<RawCommentsData>>& comments,
                                     Vec2 commentOffset, Vec2 sizeLimit, bool isFlipperLeft)
    : commentActionObject(comments) {
    commentView = Templates::Create<CommentView>("Prefabs/Items/CommentView", commentator->node);
    const bool placed = IsPlaced(Templates::Load("Prefabs/Items/CommentView"));
    commentView->Init(commentator, isFlipperLeft);
    if (!placed) {  // over the head
        commentView->node->SetAnchors({isFlipperLeft ? 0.f : 1.f, 1}, {isFlipperLeft ? 0.f : 1.f, 1});
        commentView->node->SetAnchoredPosition({0, 90});
    }
    // Added on top of the place given by the template or by the lines above. Done earlier,
    // SetAnchoredPosition would overwrite it.
    commentView->node->SetPosition(commentView->node->position() + commentOffset);
    if (sizeLimit != Vec2()) commentView->SetSizeLimiter(sizeLimit);
}

void CommentController::SelectAndShowComment(const std::string& action) {
    auto* comments = commentActionObject.Find(action);
    // An action without comments passes silently and leaves the earlier selectedComment, so a tap
    // still repeats that one.
    if (!comments || comments->empty()) return;
    selectedComment = (*comments)[static_cast<size_t>(MathUtils::Random.Next(static_cast<int>(comments->size())))];
    ShowSelectedComment(true);
}

void CommentController::ShowSelectedComment(bool forced) {
    // Empty until a first action has found a comment; a tap before that does nothing. The text is
    // translated at each showing, not when it is chosen.
    if (selectedComment)
        commentView->ShowComment(Translate(selectedComment->text_alias), static_cast<float>(selectedComment->duration),
                                 forced);
}

// Who says it

void WindowCommentator::OnCreate() {
    UIContainer::OnCreate();
    TakePlace();
}

// In a window that isn't shown yet, he is told where to stand before he is created.
void WindowCommentator::TakePlace() {
    // _nameParent also marks the work as done: OnCreate and Init both call this, in either order,
    // and the nameplate is built once.
    if (_nameParent || IsPlaced(commentatorView->node)) return;
    if (node->size() == Vec2()) node->SetSizeDelta(figure);
    node->Need<Picture>()->SetAlpha(0);  // the whole of it takes presses
    commentatorView->node->Fill(0, 30, 0, 0);
    _nameParent = SceneObject::Make("nameplate", node);
    _nameParent->SetAnchors({0, 0}, {1, 0});
    _nameParent->SetPivot({0.5f, 0});
    _nameParent->SetSizeDelta({-30, 54});
    _nameParent->Add<PlateView>()->plate = Plate::Tooltip;
    _name->node->SetParent(_nameParent);
    _name->node->Fill(12, 2, 12, 2);
    TextStyle style = theme.Style("tooltip");
    style.align = Align::Center;
    style.vertical = VerticalAlign::Middle;
    style.wrap = false;
    style.smallest = 26;
    _name->SetStyle(style);
    // SetNameVisibility may have run before there was a plate, so the plate takes over the state
    // of the name.
    _nameParent->SetActive(_name->node->activeSelf());
    FitNameplate();
}

// A long name needs more than his width.
void WindowCommentator::FitNameplate() {
    if (!_nameParent) return;
    // With both anchors in the middle, the size below is the full width and no longer a difference
    // from the parent's, and the plate grows evenly to both sides.
    _nameParent->SetAnchors({0.5f, 0}, {0.5f, 0});
    // At a width of 270 the plate gets 240, unless the name needs more: 250 + 36 = 286 wins.
    _nameParent->SetSizeDelta({std::max(node->size().x - 30, _name->preferredWidth() + 36), 54});
}

void WindowCommentator::Init(const IRawCommentatorData& data, Vec2 commentOffset, Vec2 sizeLimit, bool isFlipperLeft) {
    Init();
    TakePlace();
    LoadImage(Library::Instance().GetFileUrl(data.image_file_id));
    _name->SetText(Translate(data.name_alias));
    // The text has just changed, and with it the width it needs.
    FitNameplate();
    commentController = New<CommentController>(this, data.comments, commentOffset, sizeLimit, isFlipperLeft);
}

// In a row along the window's lower edge, which holds nothing to see or to press.
void WindowCommentator::StandLow() {
    // Until this is set OnSpeak returns at once; from here on it fades the whole commentator in
    // and out.
    onlyWhileSpeaking = true;
    SetAlpha(0);
    SetHitAreaEnabled(false);
    constexpr float height = 104, gap = 10, widest = 1340;
    node->SetAnchors({0, 0}, {0, 0});
    node->SetPivot({0, 0});
    node->SetAnchoredPosition({0, -10});
    node->SetSizeDelta({height, height});
    commentatorView->node->Fill(0, 0, 0, -24);  // a whole person, so a little larger
    // Where the next thing in the row begins. It starts at 104 + 10 = 114; a name 120 wide makes a
    // plate of 156 and moves it to 280, which leaves the bubble at most 1340 - 280 = 1060.
    float right = height + gap;
    if (_nameParent && _nameParent->activeSelf()) {
        const float width = _name->preferredWidth() + 36;
        _nameParent->SetAnchors({0, 0.5f}, {0, 0.5f});
        _nameParent->SetPivot({0, 0.5f});
        _nameParent->SetAnchoredPosition({right, 0});
        _nameParent->SetSizeDelta({width, 54});
        right += width + gap;
    }
    CommentView* speech = commentController->commentView;
    speech->node->SetAnchors({0, 0.5f}, {0, 0.5f});
    speech->node->SetPivot({0, 0.5f});
    speech->node->SetAnchoredPosition({right, 0});
    speech->SetSizeLimiter({widest - right, 0});
}

void WindowCommentator::OnSpeak(bool speaks) {
    if (!onlyWhileSpeaking) return;
    // A fade still running the other way would work against the new one.
    Tween::KillAll(canvasGroup());
    Animate::Fade(canvasGroup(), speaks, CommentView::animationTime);
}

void WindowCommentator::LoadImage(const std::string& url) {
    if (!url.empty()) commentatorView->LoadImage(url).Forget();
}

void WindowCommentator::SetNameVisibility(bool value) {
    _name->node->SetActive(value);
    if (_nameParent) _nameParent->SetActive(value);
}

// Whether they stand beside a window that has no room for them.
bool CommentatorViewController::NeedsToStandLow() const {
    // Goes upwards from this node, and the nearest WindowShape decides; those further out are not
    // asked.
    for (const SceneObject* above = node; above; above = above->parent())
        if (auto* shape = above->Get<WindowShape>()) {
            // Only commentators that are the window's cast, or lie below it, give way. Elsewhere
            // in the window they stand as usual.
            const bool isItsCast = shape->cast && (node == shape->cast || node->IsBelow(shape->cast));
            return isItsCast && !shape->HasRoomForCast();
        }
    return false;
}

void CommentatorViewController::DrawCommentators(bool value) {
    ClearCommentators();
    isFlipperLeft = value;
    // Kept, so that OnLateFrame can tell when the answer has changed.
    standLow = NeedsToStandLow();
    for (const IRawCommentatorData& data : _commentatorsData) {
        auto* commentator = Templates::Create<WindowCommentator>("Prefabs/Items/WindowCommentator", node);
        if (!IsPlaced(Templates::Load("Prefabs/Items/WindowCommentator"))) {
            commentator->node->SetAnchors({0.5f, 0}, {0.5f, 0});
            commentator->node->SetPivot({0.5f, 0});
            // Neighbours overlap by a fifth: at 270 * 0.8 = 216 apart they stand at 0, 216 and
            // 432.
            commentator->node->SetAnchoredPosition({static_cast<float>(commentators.size()) * figure.x * 0.8f, 0});
        }
        commentator->SetNameVisibility(isNameFieldNeeded);
        commentator->Init(data, commentOffset, commentSizeLimit, isFlipperLeft);
        if (standLow) commentator->StandLow();
        commentators.emplace_back(commentator);
    }
}

// A player may change the game's size while they stand there.
void CommentatorViewController::OnLateFrame() {
    // Rebuilds only when the answer flips, not in each frame. It makes new commentators, so a
    // bubble that is open at that moment is lost.
    if (!commentators.empty() && standLow != NeedsToStandLow()) DrawCommentators(isFlipperLeft);
}

void CommentatorViewController::ClearCommentators() {
    // Takes away all children of this node, so nothing else may be kept under it.
    node->DestroyChildren();
    commentators.clear();
}

void CommentatorViewController::ShowActionComment(const std::string& commentActionId) {
    commentatorsActions.push_back(commentActionId);
    ShowNextAction();
}

void CommentatorViewController::ShowNextAction() {
    // Runs over a copy, so a change to commentators during the loop can't upset it. Each takes at
    // most one action from the front: with one waiting, only the first speaks. Without
    // commentators the actions stay in the queue.
    for (auto& commentator : std::vector(commentators)) {
        if (commentatorsActions.empty()) return;
        // A copy, as pop_front destroys the element.
        const std::string action = commentatorsActions.front();
        commentatorsActions.pop_front();
        commentator->ShowActionComment(action);
    }
}

void CommentatorViewController::HideComments() {
    for (auto& commentator : commentators) commentator->HideComment();
}
