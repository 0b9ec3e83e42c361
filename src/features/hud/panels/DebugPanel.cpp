/*
 * Puts a small readout of frame rate and memory over the screen while a preference asks for it.
 * The model turns the general signal of changed preferences into one that fires only when this
 * setting flips, and the view then builds or destroys the readout.
 */
#include "features/hud/panels/DebugPanel.h"
#include <fmt/core.h>
#include <malloc.h>
#include "app/base/PlayerPreferences.h"
#include "engine/core/Time.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/controls/TextField.h"

namespace {
class FrameMonitor : public UIComponent {
public:
    void OnFrame() override {
        ++_frames;
        _seconds += Time::unscaledFrameTime;
        _longest = std::max(_longest, Time::unscaledFrameTime);
        // Figures are gathered for at least half a second and then shown together: 30 frames in
        // 0.5 seconds give 60 fps.
        if (_seconds < 0.5f) return;
        const auto heap = mallinfo2();
        // Heap blocks in use plus those mapped directly, in bytes; the shift by 20 turns them into
        // whole megabytes.
        const size_t megabytes = (heap.uordblks + heap.hblkhd) >> 20;
        label->SetText(fmt::format("{:.0f} fps, slowest {:.0f} ms, {} MB", static_cast<float>(_frames) / _seconds,
                                   _longest * 1000, megabytes));
        _frames = 0;
        _seconds = _longest = 0;
    }

    Ref<TextField> label;

private:
    int _frames = 0;
    float _seconds = 0, _longest = 0;
    VIEW(FrameMonitor)
};
PARTS(FrameMonitor, UIComponent, label)
TEMPLATE(FrameMonitor, "Prefabs/InterfaceLayers/CustomFPS")
}  // namespace

DebugPanelModel::DebugPanelModel(PlayerPreferences* preferences) : preferences(preferences) {
    preferences->changePropertySignal.Add(this, &DebugPanelModel::OnPreferencesChange);
}

DebugPanelModel::~DebugPanelModel() = default;
bool DebugPanelModel::debugPanelVisible() const { return preferences->debugPanelVisible(); }

void DebugPanelModel::OnPreferencesChange() {
    // The exchange stores the new value and returns the old one, so a change to another preference
    // passes without a signal.
    if (std::exchange(_debugPanelVisible, debugPanelVisible()) != debugPanelVisible())
        switchDebugVisibleSignal.Invoke();
}

DebugStatsView::DebugStatsView(DebugPanelModel* model) : model(model) {
    model->switchDebugVisibleSignal.Add(this, &DebugStatsView::UpdateViewVisibility);
}

DebugStatsView::~DebugStatsView() = default;

void DebugStatsView::UpdateViewVisibility() {
    // The old readout goes in either case, so there are never two of them.
    if (_stats) _stats->Destroy();
    _stats = nullptr;
    if (!model->debugPanelVisible()) return;
    _stats = SceneObject::Make("CustomFPS");
    _stats->Add<Canvas>()->overlay = true;
    _stats->Add<CanvasFit>()->Apply();
    Templates::Create<FrameMonitor>("Prefabs/InterfaceLayers/CustomFPS", _stats);
}
