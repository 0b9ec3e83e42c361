/*
 * Draws the quest book's button and rocks its picture while a notification is on. OnCreate builds
 * the animation once; Init then ties the button to the left panel's model, whose signals redraw
 * the badge or show the helper arrow. A tap removes the arrow and passes the request to the model.
 */
#include "features/hud/QuestBookButton.h"
#include "engine/scene/Parts.h"
#include "ui/images/Effects.h"

PARTS(QuestBookButton, HudRoundButton)

void QuestBookButton::OnCreate() {
    HudRoundButton::OnCreate();
    constexpr float side = 96, book = 70;
    auto tilted = [](float degrees) {
        auto texture = PaintTexture({side, side}, 1.5f, [degrees](Painter& painter) {
            // Turning about the centre keeps the book in place. The 70-unit square turned by 12
            // degrees spans about 83 units, so it fits within the 96.
            painter.matrix = painter.matrix * Matrix::Of({side / 2, side / 2}, degrees, {1, 1});
            if (Sprite* picture = EmojiSprite("📖"))
                painter.DrawSprite(picture, Rect{-book / 2, -book / 2, book, book});
        });
        return New<Sprite>(texture.get());
    };
    const Ref<Sprite> still = tilted(0), left = tilted(12), right = tilted(-12);
    auto* picture = SceneObject::Make("attentionAnimation", node)->Add<Picture>();
    picture->hitTarget = false;
    picture->node->SetAnchoredPosition({0, 6});
    picture->node->SetSizeDelta({side, side});
    picture->node->ToFirst();
    attentionAnimation = picture->node->Add<CustomAnimation>();
    // Nine frames at 0.07 seconds make about 0.63 seconds of rocking before the pause of 3. The
    // book starts and ends upright, so the pause does not catch it tilted.
    attentionAnimation->SetAnimationFrames({still, left, still, right, still, left, still, right, still});
    attentionAnimation->secsBtwFrames = 0.07f;
    attentionAnimation->secsDelayBtwLoops = 3;
    attentionAnimation->loop = true;
    picture->SetSprite(still);
}

void QuestBookButton::Init(LeftPanelModel* value) {
    panel = value;
    // Checked only here: whoever opens the quest book must subscribe before Init, or the button
    // stays hidden.
    SetVisible(panel->showQuestBookWindowSignal.numListeners() > 0);
    OnButtonClickSignal.Add(this, &QuestBookButton::OnButtonClick);
    panel->updateQuestNotificationsSignal.Add(this, &QuestBookButton::DrawNotification);
    panel->HighlightQuestBookButtonSignal.Add(this, &QuestBookButton::ShowHelperArrow);
    // Picks up flags that were set before this button subscribed.
    DrawNotification();
}

void QuestBookButton::DrawNotification() {
    const bool complete = panel->QuestBookCompletedQuestNotificationActive;
    const bool fresh = panel->QuestBookNewQuestNotificationActive;
    ShowBadge(complete ? HudBadge::Complete : fresh ? HudBadge::New : HudBadge::None);
    if (complete || fresh) attentionAnimation->Play();
    else attentionAnimation->Stop();
}

void QuestBookButton::ShowHelperArrow() { arrowPointer->Show(node, ArrowTipDirection::BOTTOM, {}, 9999); }

void QuestBookButton::OnButtonClick() {
    arrowPointer->RemoveArrow();
    panel->HandleQuestBookMenuClick();
}
