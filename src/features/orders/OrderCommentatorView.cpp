/*
 * Shows a customer's picture and, on ShowComment, one random line that fades in, stays and fades
 * out. Two tween handles hold the running steps, and each new comment, hiding or removal from the
 * stage stops them first.
 */
#include "features/orders/OrderCommentatorView.h"
#include "app/base/Translator.h"
#include "data/objects/OrderSets.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "foundation/MathUtils.h"
#include "ui/images/ImageLoader.h"

PARTS(OrderCommentatorView, UIComponent, image, comment, commentTF)

void OrderCommentatorView::Init(OrderCommentatorData* value) {
    data = value;
    SetAlpha(1);
    SetVisible(true);
    comment->SetActive(false);
    image->LoadImage(data->iconUrl()).Forget();
}

void OrderCommentatorView::ShowComment() {
    if (!data || data->comments.empty()) return;
    KillTweens();
    SetAlpha(1);
    commentTF->SetText(Translate(
        data->comments[static_cast<size_t>(MathUtils::Random.Next(static_cast<int>(data->comments.size())))]));
    comment->SetActive(true);
    commentTF->SetAlpha(0);
    showTimeout = Animate::Fade(commentTF.get(), 1, 0.4f);
    // The handle first holds the 3-second delay, then the 0.3-second fade that replaces it, so
    // KillTweens stops whichever is running.
    hideTimeout =
        Tween::DelayedCall(
            [this] { hideTimeout = Animate::Fade(canvasGroup(), 0, 0.3f)->OnComplete([this] { HideComment(); }); }, 3)
            ->SetTarget(this);
}

void OrderCommentatorView::HideComment() {
    KillTweens();
    comment->SetActive(false);
    hideCommentSignal.Invoke();
}

void OrderCommentatorView::KillTweens() {
    // The handle is emptied before Kill, so nothing run by Kill finds the old tween there.
    for (auto* tween : {&showTimeout, &hideTimeout})
        if (auto running = std::exchange(*tween, nullptr)) running->Kill();
}

void OrderCommentatorView::AfterRemovedFromStage() {
    hideCommentSignal.RemoveAll();
    KillTweens();
}
