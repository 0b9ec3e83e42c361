/*
 * Shows remaining time as text, in views that build a plain look of their own when a template
 * brings none. ObjectTimerView passes on the strings it is given, while the lifetime views follow
 * a BaseTimer and redraw on its tickSignal. They start listening when they enter the stage or get
 * a timer through SetTimer, and stop when they leave, on Clear() or when another timer takes over.
 * A timer that is absent or no longer running gives way to a fixed text.
 */
#include "ui/controls/TimerViews.h"
#include "app/base/Translator.h"
#include "engine/platform/Assets.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/hints/Hints.h"
#include "ui/images/UIEffect.h"

// The background comes after OPTIONAL and may be absent, so it is tested before use; icon and
// timerTF are used without a test.
PARTS(SimpleTimerView, UIElementSimple, icon, timerTF, OPTIONAL, background)
PARTS(ConstructionTimerView, SimpleTimerView)
PARTS(ExtractionTimerView, SimpleTimerView)
PARTS(TimerViewTextOnly, UIElementSimple, timerTF)
PARTS(ObjectTimerView, UIComponent, rubber, descriptionTB, timerView, OPTIONAL, background)
PARTS(OneTimeOfferTimerView, ObjectTimerView)
PARTS(QuestSetTimerView, ObjectTimerView)
PARTS(LifetimeTimerView, UIComponent, timerTF)
PARTS(RibbonBigTimerView, LifetimeTimerView)
PARTS(RibbonSmallEventTimerView, RibbonBigTimerView)
PARTS(ItemEventTimerView, RibbonBigTimerView, OPTIONAL, backgroundRect)
PARTS(PlanRewardTimer, UIComponent, iconContainer, timerTF)

// Without art a timer is a pill: an hourglass and the time.
static void AddPill(SceneObject* node) {
    auto* plate = node->Add<PlateView>();
    plate->plate = Plate::Pill;
    plate->hitTarget = false;
    auto* row = node->Add<Row>();
    row->padding = {20, 2, 24, 2};
    row->spacing = {10, 0};
    row->align = {0.5f, 0.5f};
    auto* size = node->Need<SizeHint>();
    size->least = size->preferred = {-1, 60};
}

static void DressHourglass(Picture* icon) {
    if (!icon->sprite()) icon->SetSprite(Assets::GetSprite("⏳"));
    icon->keepAspect = true;
    icon->hitTarget = false;
    auto* size = icon->node->Need<SizeHint>();
    size->least = size->preferred = {40, 40};
}

static void DressTime(TextField* field) {
    // The theme's "text" style is what a newly made label starts with, so a time that still has it
    // was given no look of its own. Another style is kept.
    if (field->style() == theme.Style("text")) field->SetStyle("timer");
}

void SimpleTimerView::OnCreate() {
    UIElementSimple::OnCreate();
    if (!background) background = node->Get<Graphic>();
    if (!background) {
        AddPill(node);
        // AddPill has just put a plate on this node, and that is the Graphic found now.
        background = node->Get<Graphic>();
        DressTime(timerTF);
        DressHourglass(icon);
    }
    uiEffectIcon = icon->node->Need<UIEffect>();
    uiEffectIcon->SetEffectFactor(0);
    // Read after the dressing above, so that EnabledParams brings back the colour the timer really
    // started with.
    colorTextTimer = timerTF->color();
}

void SimpleTimerView::SetBackgroundColor(const std::string& hexColor) {
    Color color;
    if (auto* picture = As<Picture>(background); picture && Color::Parse(hexColor, &color)) picture->SetColor(color);
}

void SimpleTimerView::EnabledParams() {
    // Until OnCreate has run there is no effect to set and no remembered colour to restore.
    if (!uiEffectIcon) return;
    uiEffectIcon->SetEffectFactor(0);
    timerTF->SetColor(colorTextTimer);
}

void SimpleTimerView::DisabledParams() {
    if (!uiEffectIcon) return;
    uiEffectIcon->SetEffectFactor(1);
    // colorTextTimer keeps its value, so EnabledParams can undo the grey.
    timerTF->SetColor({0.5f, 0.5f, 0.5f, 1});
}

void SimpleTimerView::DrawExpiredTimerView() {
    timerTF->SetColor(Color::Hex(0xc6181e));
    timerTF->SetText("00" + Translate("ui_minutes") + " 00 " + Translate("ui_seconds"));
}

void SimpleTimerView::SetBackgroundVisibility(bool value) {
    if (background) background->SetEnabled(value);
}

void ExtractionTimerView::SetHintText(const std::string& text) {
    if (!hint) {
        hint = PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView", node);
        // Made hidden on first use. This method only changes the text and doesn't show the hint.
        hint->SetVisible(false);
    }
    hint->SetDescription(text);
}

void ObjectTimerView::OnCreate() {
    UIComponent::OnCreate();
    // One sign of a template's layout, a placed part or a layout group, is enough to leave
    // everything as it is.
    if (IsPlaced(descriptionTB->node) || IsPlaced(timerView->node) || node->Get<LayoutGroup>()) return;
    auto* column = node->Add<Column>();
    column->spacing = {0, 6};
    column->align = {0.5f, 0.5f};
    if (descriptionTB->style() == theme.Style("text")) {
        descriptionTB->SetStyle("small");
        descriptionTB->ChangeTextAlignment(Align::Center);
    }
}

void ObjectTimerView::DrawView(const std::string& description, const std::string& time, bool withBackground) {
    DrawDescription(description);
    UpdateTime(time);
    RedrawBackground(withBackground);
}

void ObjectTimerView::RedrawBackground(bool withBackground) {
    // With rubber the background follows the argument both ways. Without it, a background that is
    // on stays on even for false, and only one that is off can be changed.
    if (background && (rubber || !background->enabled())) background->SetEnabled(withBackground);
}

void ObjectTimerView::DrawOnlyText(const std::string& text) {
    DrawDescription(text);
    timerView->SetVisible(false);
}

void ObjectTimerView::DrawExpiredTimerView(const std::string& description) {
    UpdateTime("00" + Translate("ui_minutes") + " 00" + Translate("ui_seconds"));
    DrawDescription(description);
}

void LifetimeTimerView::OnCreate() {
    UIComponent::OnCreate();
    if (IsPlaced(timerTF->node) || node->Get<Graphic>()) return;
    AddPill(node);
    DressTime(timerTF);
    if (auto* hourglass = node->FindChild("icon")) DressHourglass(hourglass->Get<Picture>());  // where there is room
}

void LifetimeTimerView::SetCaption(const std::string& text) {
    if (!caption) {
        caption = Templates::Make<TextField>("caption", node);
        caption->SetStyle("small");
        // First among the children, so that the caption stands before the time in the row.
        caption->node->ToFirst();
    }
    caption->SetText(text);
}

void LifetimeTimerView::Init(BaseTimer* baseTimer) {
    // Only stores the timer; AfterAddedToStage starts the listening. A view already on the stage
    // should get its timer through SetTimer, which moves the listener as well.
    timer = baseTimer;
    Init();
}

void LifetimeTimerView::SetTimer(BaseTimer* value) {
    // Null is ignored and the current timer stays; Clear() is the way to drop it.
    if (!value) return;
    // Removed before the new one is added, so setting the same timer again doesn't leave two
    // listeners.
    if (timer) timer->tickSignal.Remove(this, &LifetimeTimerView::UpdateTimerText);
    timer = value;
    timer->tickSignal.Add(this, &LifetimeTimerView::UpdateTimerText);
    UpdateTimerText();
}

void LifetimeTimerView::Clear() {
    if (timer) timer->tickSignal.Remove(this, &LifetimeTimerView::UpdateTimerText);
    // The text isn't redrawn here: the last time shown stays until the next UpdateTimerText, which
    // then finds no timer and draws the fixed text.
    timer = nullptr;
}

void LifetimeTimerView::DrawStaticText() { timerTF->SetText(Translate("ui_event_expired")); }

void LifetimeTimerView::UpdateTimerText() {
    if (timer && timer->running()) timerTF->SetText(timer->GetTimeUSFormat());
    else DrawStaticText();
}

void LifetimeTimerView::AfterAddedToStage() {
    // A view that wants no updates shows the fixed text and doesn't listen, even if it has a
    // timer.
    if (!EnableTimerUpdate()) return DrawStaticText();
    if (timer) timer->tickSignal.Add(this, &LifetimeTimerView::UpdateTimerText);
    UpdateTimerText();
}

void LifetimeTimerView::AfterRemovedFromStage() {
    if (!timer) DrawStaticText();
    else timer->tickSignal.Remove(this, &LifetimeTimerView::UpdateTimerText);
}

void ItemEventTimerView::Init(ITemporary* model, float itemWidth, float itemHeight) {
    Init(model);
    // The sizes matter only where a template has a backgroundRect.
    if (backgroundRect) backgroundRect->SetSizeDelta({itemWidth, itemHeight});
}
