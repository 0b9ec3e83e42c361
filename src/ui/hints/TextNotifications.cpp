/*
 * Shows short texts that float away from a point, fade and are then destroyed. The model supplies
 * its prefab, ShowText adds the view unseen and records it in notifications, and Float later fits
 * it into free space and starts the motion. That list is the shared state: Float looks its node up
 * there, so a text whose entry is gone no longer starts. Float can run several times for one text,
 * each time from the stored start.
 */
#include "ui/hints/TextNotifications.h"
#include "engine/core/Time.h"
#include "engine/platform/Device.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "foundation/PrefabUtil.h"
#include "ui/RenderReady.h"
#include "ui/controls/TextField.h"
#include "ui/hints/FreePlace.h"
#include "ui/images/ImageLoader.h"

PARTS(TextNotification, Component, text)
TEMPLATE(TextNotification, "Prefabs/View/Notification/TextNotification")
PARTS(TextNotificationWithIcon, TextNotification, imageLoader)
TEMPLATE(TextNotificationWithIcon, "Prefabs/View/Notification/TextNotificationWithIcon")
PARTS(TextNotificationWithIconAndValue, TextNotificationWithIcon, valueText)
TEMPLATE(TextNotificationWithIconAndValue, "Prefabs/View/Notification/TextNotificationWithIconAndValue")

TextNotification* BaseTextNotificationModel::GetPrefabInstance() {
    return PrefabUtil::GetPrefabInstance<TextNotification>("Prefabs/View/Notification/TextNotification");
}
TextNotification* NotificationWithIconModel::GetPrefabInstance() {
    return PrefabUtil::GetPrefabInstance<TextNotification>("Prefabs/View/Notification/TextNotificationWithIcon");
}
TextNotification* NotificationWithIconAndValueModel::GetPrefabInstance() {
    return PrefabUtil::GetPrefabInstance<TextNotification>(
        "Prefabs/View/Notification/TextNotificationWithIconAndValue");
}

// The views

// Pale letters would vanish in the template's pale outline.
static void OutlineAgainst(TextField* field, const Color& ink) {
    // Weighted brightness: yellow (1, 1, 0) gives 0.89 and gets the dark outline, pure red gives
    // 0.3 and keeps the template's.
    if (0.3f * ink.r + 0.59f * ink.g + 0.11f * ink.b < 0.6f) return;
    TextStyle style = field->style();
    style.outlineColor = Color::Hex(0x4b3324);
    field->SetStyle(style);
}

void TextNotification::OnCreate() {
    renderReady = node->Need<RenderReady>();
    // A text may lie over buttons and must not catch their clicks.
    node->Need<FadeGroup>()->blocksRays = false;
}
void TextNotification::Init(BaseTextNotificationModel* model) {
    SetText(model->Message);
    const Color ink = model->Color.value_or(Color{0, 0, 0, 1});
    OutlineAgainst(text, ink);
    SetColor(ink);
}
void TextNotification::SetText(const std::string& message) { text->SetText(message); }
void TextNotification::BreakLines(float width) {
    TextStyle style = text->style();
    style.wrap = true;
    text->SetStyle(style);
    auto* size = text->node->Need<SizeHint>();
    // The limit is for the whole view, so the margins around the text come off: with a view of
    // 500, a text of 460 and a limit of 300, the text gets 260. The height then follows the
    // wrapped lines.
    size->least = size->preferred = {width - (node->size().x - text->node->size().x), -1};
    node->Need<FitToContent>()->height = true;
}
Color TextNotification::color() const { return text->color(); }
void TextNotification::SetColor(const Color& value) { text->SetColor(value); }

void TextNotificationWithIcon::Init(BaseTextNotificationModel* model) {
    TextNotification::Init(model);
    auto* own = As<NotificationWithIconModel>(model);
    // A model of another type gives an empty url instead of a null access.
    SetIcon(own ? own->IconUrl : "");
}
void TextNotificationWithIcon::SetIcon(const std::string& url) {
    imageLoader->ClearImage();
    imageLoader->LoadImage(url).Forget();
}
void TextNotificationWithIcon::SetAlpha(float value) {
    TextNotification::SetAlpha(value);
    // The base fades the main text alone; without this the icon would stay as it is.
    imageLoader->SetAlpha(value);
}

void TextNotificationWithIconAndValue::Init(BaseTextNotificationModel* model) {
    TextNotificationWithIcon::Init(model);
    auto* own = As<NotificationWithIconAndValueModel>(model);
    SetValueText(own ? own->ValueText : "");
    // Without a colour the value keeps the template's, though the main text turns black.
    if (!model->Color) return;
    OutlineAgainst(valueText, *model->Color);
    valueText->SetColor(*model->Color);
}
void TextNotificationWithIconAndValue::SetValueText(const std::string& value) { valueText->SetText(value); }
void TextNotificationWithIconAndValue::SetAlpha(float value) {
    TextNotificationWithIcon::SetAlpha(value);
    valueText->SetAlpha(value);
}

// Their way

void TextNotificationViewController::ShowTextNotification(BaseTextNotificationModel* model) {
    ShowText(model, model->InterfacePoint.value_or(GetNotificationPoint()));
}

Vec2 TextNotificationViewController::GetNotificationPoint() const {
    return (Input::touches.empty() ? Input::mousePosition : Input::touches[0].position) + Vec2{0, touchYOffset};
}

void TextNotificationViewController::ShowText(BaseTextNotificationModel* model, Vec2 point) {
    // The same message within 0.2 seconds is dropped even at another point, unless a different one
    // came in between.
    if (model->Message == lastMessage && Time::realTime - lastTime <= 0.2) return;
    lastMessage = model->Message;
    lastTime = Time::realTime;
    // Who sows a row pays the same again and again: the newest text is the one to read.
    Clear([&](auto& text) { return text.message == model->Message && (text.start - point).length() < 1; });
    TextNotification* view = model->GetPrefabInstance();
    targetLayer->AddChild(view->node);
    view->Init(model);
    view->node->SetWorldPosition(point);
    // Float gives up on a node that isn't listed, so the entry has to exist before renderReady can
    // call it.
    notifications.push_back({view->node, model->Message, Time::realTime, point, model->DirectUp});
    // Must follow Init, which sets the full colour and would undo it.
    view->SetAlpha(0);  // until its size stands
    view->renderReady->Then([this, view] { Float(view); });
}

void TextNotificationViewController::FloatSoon(TextNotification* view) {
    view->SetAlpha(0);
    // Tied to the node, so that Tween::KillAll on the node cancels the wait too.
    Tween::DelayedCall([this, view] { Float(view); }, 0.05f)->SetTarget(view->node);
}

void TextNotificationViewController::Float(TextNotification* view) {
    SceneObject* node = view->node;
    auto floating = std::ranges::find_if(notifications, [node](auto& text) { return text.node == node; });
    if (!targetLayer || floating == notifications.end()) return;
    // Ends an earlier wait or motion, so that two don't drive one node.
    Tween::KillAll(node);
    const FreePlace places(targetLayer);
    if (places.isWindowMoving()) return FloatSoon(view);
    const bool up = floating->up;
    const float way = Device::screenSize.y * (up ? 0.15f : -0.15f);
    Layout::Now(node);
    if (const float most = targetLayer->size().x - 2 * hOffset; node->size().x > most) {
        view->BreakLines(most);
        Layout::Now(node);
    }
    view->SetAlpha(1);
    const float scale = node->worldMatrix().scale(), half = node->size().x * scale / 2,
                width = targetLayer->size().x * scale;
    Vec2 at = floating->start;
    // Keeps both ends 10 inside the layer: at scale 1, a text 200 wide that starts at x 30 moves
    // to 110. The stored start is left alone.
    if (at.x - half - hOffset < 0) at.x = half + hOffset;
    else if (at.x + half + hOffset > width) at.x = width - half - hOffset;
    // The free place is sought from the node's rectangle, so the node must already stand at the
    // corrected point.
    node->SetWorldPosition(at);
    at += places.WayToFreePlace(node->worldRect(), way);
    node->SetWorldPosition(at);
    // Behind those that still leave the same place, which keep their lead.
    for (auto& earlier : notifications) {
        // Alpha 0 marks a text that still waits for its own Float and has no settled place.
        if (!earlier.node || earlier.node == node || earlier.node->Get<TextNotification>()->alpha() <= 0) continue;
        const Rect mine = node->worldRect(), theirs = earlier.node->worldRect();
        const Vec2 common = mine.Intersected(theirs).size();
        if (common.x <= 0 || common.y <= 0) continue;
        // A rising text goes below the earlier one, its top at the other's lower edge; a falling
        // one goes above. The node moves at once because the next overlap is measured from there.
        at.y += up ? theirs.y - mine.top() : theirs.top() - mine.y;
        node->SetWorldPosition(at);
    }
    New<Sequence>()
        ->Append(Animate::MoveY(node, at.y + way, duration, Space::World)->SetEase(Ease::OutQuart))
        ->Join(Animate::Fade(view, 0, duration)->SetEase(Ease::OutQuart))
        ->OnComplete([this, node] {
            std::erase_if(notifications, [node](auto& text) { return text.node == node; });
            node->Destroy();
        })
        ->SetTarget(node);
}

void TextNotificationViewController::ClearAllNotification() {
    Clear([](auto&) { return true; });
}
void TextNotificationViewController::MakeRoomForWindow() {
    // At time 10, a text from 9.75 or before goes, while one from 9.9 stays and floats again.
    Clear([](auto& text) { return text.since <= Time::realTime - 0.25; });
    for (auto& text : notifications) {
        if (!text.node) continue;
        Tween::KillAll(text.node.get());
        FloatSoon(text.node->Get<TextNotification>());
    }
}

void TextNotificationViewController::Clear(const std::function<bool(const Floating&)>& isOver) {
    std::erase_if(notifications, [&](auto& text) {
        if (!isOver(text)) return false;
        // Tweens end before the node is destroyed, or they would go on with a node that is gone.
        Tween::KillAll(text.node.get());
        if (text.node) text.node->Destroy();
        return true;
    });
}
