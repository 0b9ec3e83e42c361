/*
 * Shows the cursor mode of the map in two ways: as a caption that slides in at the top and as an
 * icon beside the mouse. CursorViewController listens to the model: a new mode sends the old
 * captions away and asks the mode's renderer for its own, while a new icon only reloads the
 * picture at the mouse. Both pictures come from DynamicCursorIconView. A caption is made when
 * first needed and destroyed once it has slid out, so its renderer holds it only weakly.
 */
#include "world/input/ModeViews.h"
#include "data/assets/SpriteSets.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Input.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "world/input/CursorModeController.h"

PARTS(DynamicCursorIconView, UIContainer)
PARTS(ModeView, UIContainer)
PARTS(ModeIconViewController, UIContainer)

// By the icon names of modes and actions.
static const char* SymbolOf(const std::string& name) {
    // Built once, at the first call. The keys are views of literals, which last as long as the
    // program.
    static const std::map<std::string_view, const char*> symbols = {{"move", "✋"},
                                                                    {"ui_btn_game_mode_move", "✋"},
                                                                    {"remove", "🗑️"},
                                                                    {"ui_btn_game_mode_remove", "🗑️"},
                                                                    {"store", "📦"},
                                                                    {"ui_btn_game_mode_store", "📦"},
                                                                    {"restore", "📦"},
                                                                    {"flip", "🔄"},
                                                                    {"build", "🔨"},
                                                                    {"plant", "🌱"},
                                                                    {"fertilize", "🧪"},
                                                                    {"collect", "🧺"},
                                                                    {"extract", "🧺"},
                                                                    {"crop-extract", "🧺"},
                                                                    {"farm", "🌾"},
                                                                    {"generator", "🧺"},
                                                                    {"generator_recycle", "♻️"},
                                                                    {"social_use", "🤝"},
                                                                    {"visit", "👀"},
                                                                    {"show_window", "🔍"}};
    auto found = symbols.find(name);
    return found == symbols.end() ? nullptr : found->second;
}

void DynamicCursorIconView::OnCreate() {
    UIContainer::OnCreate();
    SceneObject* place = SceneObject::Make("icon", node);
    place->Fill();
    icon = place->Add<ImageLoader>();
}

void DynamicCursorIconView::LoadIcon(const AbstractCursorMode* mode) {
    // A url wins over a drawn symbol. Without one, the texture name is looked up, and the mode's
    // own name only if that is empty: a mode named "flip" with no texture name gets the symbol
    // listed for "flip". A name that is not listed clears the picture.
    if (const std::string url = mode ? mode->iconUrl() : ""; !url.empty()) return icon->LoadImage(url).Forget();
    const char* symbol =
        !mode ? nullptr : SymbolOf(mode->iconTextureName().empty() ? mode->name : mode->iconTextureName());
    if (symbol) icon->SetImage(DrawnSprite(symbol));
    else Clear();
}

// The caption

void ModeView::OnCreate() {
    UIContainer::OnCreate();
    node->Fill();
    SceneObject* panel = SceneObject::Make("panelToggleContainer", node);
    // Anchor and pivot both lie at the middle of the upper edge, so a y of 0 puts the panel's top
    // on the parent's top; positive values lie above it, negative ones below.
    panel->SetAnchors({0.5f, 1}, {0.5f, 1});
    panel->SetPivot({0.5f, 1});
    panelToggleContainer = panel->Add<UIContainer>();
    panel->Add<PlateView>()->plate = Plate::Tooltip;
    auto* fit = panel->Add<FitToContent>();  // before the row, which then works with the new width
    fit->width = fit->height = true;
    auto* row = panel->Add<Row>();
    row->spacing = {14, 0};
    row->padding = {24, 12, 30, 12};
    row->align = {0.5f, 0.5f};
    icon = SceneObject::Make("icon", panel)->Add<DynamicCursorIconView>();
    icon->node->Add<SizeHint>()->preferred = {52, 52};
    caption = SceneObject::Make("caption", panel)->Add<TextField>();
    caption->SetStyle("tooltip");
}

void ModeView::Init(AbstractCursorMode* value) {
    mode = value;
    UpdateViewText();
    // isShow starts as true, so this call puts the panel at its hidden place, y = 90, without a
    // tween. The first real Show then has somewhere to slide in from.
    Show(false, true);
}

void ModeView::UpdateViewText() {
    caption->SetText(mode->GetModeViewCaptionText());
    icon->LoadIcon(mode);
}

void ModeView::Show(bool show, bool instant) {
    if (show == isShow && !instant) return;
    SceneObject* panel = panelToggleContainer->node;
    // Two tweens must not move the panel at once, and one left from hiding would make the view
    // invisible at its end.
    if (showTween) showTween->Kill();
    isShow = show;
    // The display stays only while something is spread, and on a narrow screen it reaches further down.
    const float belowDisplay = As<CursorModeFertilize>(mode) && width() < 1720 ? 166 : 0;
    // Normally -118; for fertilizing on a width of 1600 it is -118 - 166 = -284. From a width of
    // 1720 on, nothing is added.
    const float target = show ? showPositionY - belowDisplay : hidePositionY;
    // While sliding out, the view must stay visible; the end of the tween hides it. Only an
    // instant hide takes effect here.
    SetVisible(show || !instant);
    if (instant) return panel->SetAnchoredPosition({0, target});
    showTween =
        Animate::MoveY(panel, target, toggleDuration, Space::Anchored)->SetEase(show ? Ease::OutSine : Ease::InSine);
    if (!show) showTween->OnComplete([this] { SetVisible(false); });
}

ModeView* ModeViewRenderer::RenderModeView(SceneObject* parent) {
    if (As<CursorModeBuild>(mode)) return nullptr;  // its panel tells what it is about
    // The weak pointer is empty before the first use and after the view was destroyed. If the mode
    // comes back while its caption is still sliding out, the same view is used again, and Show
    // kills the tween whose end would have destroyed it.
    if (!view) {
        view = Templates::Make<ModeView>("ModeView", parent);
        view->Init(mode);
    }
    view->UpdateViewText();
    view->Show(true, false);
    return view;
}

void ModeViewRenderer::UpdateViewText() {
    if (view) view->UpdateViewText();
}

// The icon

void ModeIconViewController::OnCreate() {
    UIContainer::OnCreate();
    node->SetSizeDelta({64, 64});
    icon = SceneObject::Make("icon", node)->Add<DynamicCursorIconView>();
    icon->node->Fill();
    icon->SetVisible(false);
}

void ModeIconViewController::OnLateFrame() {
    const Vec2 position = Input::mousePosition;
    if (!Input::touches.empty()) isFinger = true;  // it would cover the icon
    else if (position != lastPosition) isFinger = false;
    // Updated during touches as well, so only a mouse movement after the last finger has left
    // brings the icon back.
    lastPosition = position;
    icon->SetVisible(iconVisible && !isFinger && !Input::buttonHeld && !Input::overInterface(position));
    node->SetWorldPosition(position);
    // The node sits on the pointer itself, and the icon is shifted to the right and down from it.
    icon->node->SetAnchoredPosition({44, -44});
}

CursorViewController::CursorViewController(UIContainer* parent, CursorModel* model) : model(model) {
    SceneObject* container = SceneObject::Make("ContainerModeViewController", parent->node);
    container->Fill();
    modeViews = container->Add<UIContainer>();
    cursorIconContainer = SceneObject::Make("ModeIconViewController", parent->node)->Add<ModeIconViewController>();
    // Nothing is drawn yet: caption and icon wait for the first signal of the model.
    model->changeModeSignal.Add(this, &CursorViewController::OnChangeMode);
    model->changeIconSignal.Add(this, &CursorViewController::OnChangeIcon);
}

void CursorViewController::OnChangeMode() {
    // Must come before the new caption is rendered, or that one would be sent away too.
    ClearModeViews();
    if (AbstractCursorMode* mode = model->mode(); mode && mode->modeViewRenderer)
        mode->modeViewRenderer->RenderModeView(modeViews->node);
}

void CursorViewController::OnChangeIcon() {
    cursorIconContainer->SetIconVisible(model->iconVisible());
    cursorIconContainer->Render(model->mode());
}

void CursorViewController::ClearModeViews() {
    for (auto& child : modeViews->node->children())
        if (auto* view = child->Get<ModeView>()) {
            view->Show(false, false);
            // Destroying waits for the tween, so the caption can be seen leaving and the list of
            // children does not change during this loop.
            view->showTween->OnComplete([view] { view->node->Destroy(); });
        }
}
