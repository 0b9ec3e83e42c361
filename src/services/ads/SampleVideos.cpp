/*
 * Chooses the device's ad network and supplies one that plays a four-second countdown in place of
 * a real ad. Start and each finished video call Load, whose timer sets ready and reports loaded;
 * Show uses that readiness up and puts a SampleVideo on an overlay canvas. Its ended signal leads
 * to End, which removes the screen, reports the outcome and loads again.
 */
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/locations/Locations.h"
#include "engine/platform/Device.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/Ticker.h"
#include "services/ads/AdNetwork.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/ILocationHandler.h"

// Whoever plays on a server of their own sees short sample videos.

namespace {
class SampleVideo : public UIComponent {
public:
    void OnCreate() override {
        UIComponent::OnCreate();
        if (auto* place = IUserData::current->locationHandler()->GetActiveLocationModel())
            land->SetContextImage(place->staticModel->changeLocationImageUrl);
        caption->SetText(Translate("ui_sample_video"));
        closeButton->OnButtonClickSignal.Add(this, &SampleVideo::Leave);
        // Takes as long as the countdown, so the actor arrives as the video ends.
        Animate::MoveX(actor, -420, length)->SetEase(Ease::InOutSine);
        New<Sequence>()
            ->Append(Animate::Rotate(actor, 8, 0.25f))
            ->Append(Animate::Rotate(actor, -8, 0.25f))
            ->SetLoops(-1);
    }
    void OnFirstFrame() override { Start(&SampleVideo::Play); }

    Signal<bool> ended;  // whether it was watched
    Ref<ContextImagePreview> land;
    Ref<TextField> caption, timeText;
    Ref<SceneObject> actor;
    Ref<BaseButtonSimple> closeButton;

private:
    static constexpr int length = 4;
    Task<> Play() {
        // Shows 4, 3, 2 and 1 for a second each, then reports a full watch.
        for (int left = length; left > 0; --left) {
            timeText->SetText(Translate("ui_sample_video_reward", {{"time", std::to_string(left)}}));
            co_await Seconds(1);
        }
        ended.Invoke(true);
    }
    // Leaving early leads to closed without completed.
    void Leave() { ended.Invoke(false); }
    VIEW(SampleVideo)
};
PARTS(SampleVideo, UIComponent, land, caption, timeText, actor, closeButton)
TEMPLATE(SampleVideo, "Prefabs/View/SampleVideo")

class SampleVideos : public AdNetwork {
public:
    void Start(bool) override { Load(); }
    bool IsReady() const override { return ready; }
    void Show() override {
        if (!ready) return AdNetwork::Show();
        // Cleared first, so that a second Show during the video fails instead of opening another
        // screen.
        ready = false;
        screen = SceneObject::Make("video");
        screen->Add<Canvas>()->overlay = true;
        screen->Add<CanvasFit>()->Apply();
        opening.Invoke();
        impression.Invoke({"sample", "rewarded", 0});
        Templates::Create<SampleVideo>("Prefabs/View/SampleVideo", screen)
            ->ended.Add(this, &SampleVideos::End, 0, true);
    }

private:
    void Load() {
        Ticker::SetTimeout(
            this,
            [this] {
                ready = true;
                loaded.Invoke();
            },
            1000);
    }
    // The screen may be gone already, hence the check. Completed goes out before closed, so a
    // listener knows of the reward by the time it hears of the close.
    void End(bool watched) {
        if (screen) screen->Destroy();
        if (watched) completed.Invoke();
        closed.Invoke();
        Load();
    }
    bool ready = false;
    Weak<SceneObject> screen;
};
}  // namespace

// A network from Open wins, then the samples if the server is here. The plain AdNetwork remains,
// which is never ready, so callers still get an object to talk to.
Ref<AdNetwork> AdNetwork::Create() {
    if (Ref<AdNetwork> network = Open()) return network;
    if (Device::serverIsHere) return New<SampleVideos>();
    return New<AdNetwork>();
}
