/*
 * Draws and times small effects: bands of light, sprite sequences, a spinning icon, turning rays
 * and pulses of scale. UIShiny moves a clock in OnFrame, passes the progress to the virtual
 * OnUpdate and draws from the resulting factor, so a subclass can change the ending without
 * touching the drawing. A group pushes factors into its members, and ShineUnitedEffect takes them
 * from the shared real time. CustomAnimation runs as a coroutine and remembers a Play that came
 * while its object was inactive.
 */
#include "ui/images/Effects.h"
#include "engine/core/Time.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "foundation/MathUtils.h"
#include "foundation/Ticker.h"

PARTS(UIShiny, Component, _effectFactor, rotation, brightness, bandWidth, playing, loop, initialPlayDelay, duration,
      loopDelay)
PARTS(UIShinyExtended, UIShiny, IsReverseNeeded)
PARTS(UIShinyGroup, UIContainer, _brightness, _effectFactor, effectFactorDifferences, OPTIONAL, shinies)
PARTS(CustomAnimation, Component, playAutomatically, loop, secsBtwFrames, secsDelayBtwLoops)
PARTS(RestartIcon, AnimatedIcon)
PARTS(GlowView, Graphic)
PARTS(RewardShineEffectView, UIComponent, OPTIONAL, particles)
PARTS(ShineEffect, UIComponent, OPTIONAL, shine)
PARTS(ShineEffectView, UIComponent, OPTIONAL, shine)
PARTS(PulsingEffect, Component, period, pulseCount, pulseSpeed)

void UIShiny::Play(bool reset) {
    playing = true;
    // A negative clock is a wait: with a delay of 2 it starts at -2, and nothing moves until it
    // has climbed to 0.
    if (reset) _at = -initialPlayDelay;
}

// Without reset the band freezes where it is and stays drawn; with reset the factor becomes 0, at
// which Draw paints nothing.
void UIShiny::Stop(bool reset) {
    playing = false;
    if (reset) {
        _at = 0;
        SetEffectFactor(0);
    }
}

void UIShiny::SetEffectFactor(float value) {
    if (value == _effectFactor) return;
    _effectFactor = value;
    node->MarkChanged();
}

// With a duration of 1 and a loopDelay of 2, the band crosses in one second, then the clock jumps
// to -2 and climbs again. A duration of 0 goes straight to the end.
void UIShiny::OnFrame() {
    if (!playing) return;
    _at += Time::frameTime;
    if (_at < 0) return;
    const float position = duration > 0 ? std::min(1.f, _at / duration) : 1;
    if (position >= 1) {
        // Settled before OnUpdate, so that a Play or Stop called from there is not overruled.
        playing = loop;
        OnUpdate(1);  // may choose how long the next pause is
        _at = -loopDelay;
    } else OnUpdate(position);
}

void UIShiny::Draw(Painter& painter, const Rect& rect) {
    if (_effectFactor <= 0 || _effectFactor >= 1 || brightness <= 0) return;
    const Vec2 way = Matrix::Of({}, rotation - 180, {1, 1}).right, across{-way.y, way.x};
    // The length is the rectangle's extent along the way: 100 by 50 at 45 degrees gives about 106,
    // and a bandWidth of 0.25 makes each half about 13 wide.
    const float length = std::abs(way.x) * rect.width + std::abs(way.y) * rect.height, half = length * bandWidth / 2,
                high = rect.width + rect.height;
    // The path is longer than the rectangle by the whole band, so at factors 0 and 1 the band lies
    // just outside and enters or leaves without a jump.
    const Vec2 middle = rect.center() + way * ((_effectFactor - 0.5f) * (length + 2 * half));
    const float edge = std::min(_effectFactor, 1 - _effectFactor);  // it fades before it reaches a round corner
    // Transparent up to 0.1 from either end, at full strength from 0.225 on.
    const Color light{1, 1, 1, brightness * std::clamp(edge * 8 - 0.8f, 0.f, 1.f)}, none{1, 1, 1, 0};
    painter.PushClip(rect.Grown(-3));
    // Two strips share the bright middle line and fade to nothing on their outer sides.
    for (float side : {-1.f, 1.f}) {
        const Vec2 a = middle + across * high, b = middle - across * high, out = way * (half * side);
        const Vertex band[6] = {{a, {}, light}, {b, {}, light},      {a + out, {}, none},
                                {b, {}, light}, {b + out, {}, none}, {a + out, {}, none}};
        painter.DrawTriangles(nullptr, band, 6);
    }
    painter.PopClip();
}

void UIShinyExtended::Play(bool isLoop, float playDelay) {
    // The first wait is one second whatever playDelay says; OnUpdate asks of playDelay only
    // whether it is above 0.
    initialPlayDelay = 1;
    this->playDelay = playDelay;
    loop = isLoop;
    Play(true);
}

void UIShinyExtended::OnUpdate(float position) {
    SetEffectFactor(position);
    if (position < 1) return;
    if (!IsReverseNeeded) return AnimationFinishedSignal.Invoke();
    // Half a turn towards the other sign: 135 becomes -45, and after the next crossing 135 again.
    // The factor is 1 here, so the flip is not seen.
    rotation -= (rotation > 0 ? 1.f : rotation < 0 ? -1.f : 0.f) * 180;
    loopDelay = playDelay > 0 ? MathUtils::CorrectMathRandom(5, 10) : 0;
}

void UIShinyGroup::SetBrightness(float value) {
    _brightness = value;
    for (auto& shiny : shinies)
        if (shiny) shiny->brightness = value;
}

void UIShinyGroup::SetEffectFactor(float value) {
    _effectFactor = value;
    for (size_t i = 0; i < shinies.size(); ++i) {
        // The offsets count only on the way, so at 0 and 1 the members are dark together. A value
        // of 0.95 with an offset of 0.1 gives 1.05, which Draw skips. A member without an entry
        // has no offset.
        const float difference =
            i < effectFactorDifferences.size() && value != 0 && value != 1 ? effectFactorDifferences[i] : 0;
        if (shinies[i]) shinies[i]->SetEffectFactor(value + difference);
    }
}

// Frames

void CustomAnimation::OnCreate() {
    imageComponent = node->Need<Picture>();
    if (playAutomatically) Play();
}

void CustomAnimation::Play() {
    if (!node->activeInTree()) {
        // OnEnable picks this up and starts the animation then.
        triedToPlayWithDisabledGO = true;
        return;
    }
    if (isPlaying) return;
    isPlaying = true;
    StopRoutines();
    Start(&CustomAnimation::Animate);
}

void CustomAnimation::OnEnable() {
    // Any earlier run is stopped first, so two coroutines never change the same picture. An
    // animation that was playing starts over from frame 0.
    StopRoutines();
    if (!isPlaying && !triedToPlayWithDisabledGO) return;
    isPlaying = true;
    triedToPlayWithDisabledGO = false;
    Start(&CustomAnimation::Animate);
}

Task<> CustomAnimation::Animate() {
    do {
        // The size is read again at each step, so the frames may be replaced while this runs.
        for (currentFrame = 0; currentFrame < static_cast<int>(frames.size()); ++currentFrame) {
            imageComponent->SetSprite(frames[static_cast<size_t>(currentFrame)]);
            co_await Seconds(secsBtwFrames);
        }
        // Without frames or a delay a looping animation would never give up control, hence the
        // wait for a frame.
        if (secsDelayBtwLoops > 0) co_await Seconds(secsDelayBtwLoops);
        else if (frames.empty()) co_await NextFrame();
    } while (loop);
    // Reached when a round ends with loop off, so a looping animation does not signal after each
    // round.
    isPlaying = false;
    OnAnimationCycleEnd.Invoke();
}

void CustomAnimation::Stop() {
    isPlaying = triedToPlayWithDisabledGO = false;
    currentFrame = 0;
    if (!frames.empty() && imageComponent) imageComponent->SetSprite(frames[0]);
    StopRoutines();
}

void RestartIcon::Animate() {
    if (!running()) return;
    StoreOriginal();
    // Must follow StoreOriginal, whose first call would overwrite it. The scales below end at 1,
    // so each round starts from where the last one ended.
    originScale = {1, 1};
    if (tween) tween->Kill(true);
    RestoreOriginal();
    // Three scale steps together last as long as the spin, 2.6 seconds; with the pause of 7 a
    // round takes 9.6.
    constexpr float step = 2.6f / 3;
    auto scales = New<Sequence>();
    for (float scale : {1.4f, 0.7f, 1.f})
        scales->Append(::Animate::Scale(moving(), scale, step)->SetEase(Ease::InOutQuad));
    tween = New<Sequence>();
    tween->Append(::Animate::Turn(moving(), -3600, 2.6f)->SetEase(Ease::InOutQuad))
        ->Join(scales)
        ->AppendPause(7)
        ->SetLoops(-1);
}

// Lights

void GlowView::Draw(Painter& painter, const Rect& rect) {
    constexpr int rays = 12;
    // It turns 20 degrees a second, a full circle in 18 seconds.
    const float radius = std::min(rect.width, rect.height) / 2,
                turn = static_cast<float>(std::fmod(Time::gameTime * 20, 360));
    const Color light = Color::Hex(0xffe9a0, 0.75f) * color(), none = light.WithAlpha(0);
    auto at = [&](float degrees, float share) {
        return rect.center() + Matrix::Of({}, turn + degrees, {1, 1}).right * (radius * share);
    };
    // A round light, and rays that are brightest along their middle.
    for (int i = 0; i < 2 * rays; ++i) {
        const float from = static_cast<float>(i) * 180 / rays;
        const Vertex part[3] = {
            {rect.center(), {}, light}, {at(from, 0.6f), {}, none}, {at(from + 180.f / rays, 0.6f), {}, none}};
        painter.DrawTriangles(nullptr, part, 3);
    }
    for (int i = 0; i < rays; ++i) {
        // Every second ray is shorter: at a radius of 100 the tips lie at 100 and 82, the bright
        // hearts at 40 and 32.8.
        const float from = static_cast<float>(i) * 360 / rays, length = i % 2 ? 0.82f : 1;
        const Vertex start{at(from, 0.125f), {}, none}, heart{at(from, 0.4f * length), {}, light},
            tip{at(from, length), {}, none};
        for (float side : {-9.f, 9.f}) {
            const Vertex edge{at(from + side, 0.7f * length), {}, none};
            const Vertex half[6] = {start, heart, edge, heart, tip, edge};
            painter.DrawTriangles(nullptr, half, 6);
        }
    }
}

void RewardShineEffectView::OnCreate() {
    UIComponent::OnCreate();
    // Graphics that were set beforehand are used as they are; otherwise a glow is put on this
    // node, dark until Show.
    if (!particles.empty()) return;
    auto* glow = node->Need<GlowView>();
    glow->SetEnabled(false);
    particles.emplace_back(glow);
}

// It may be asked for before its window is on the stage.
void RewardShineEffectView::Show() {
    wanted = true;
    // A Hide before the next frame clears the wish, so this late call cannot light the glow again.
    Ticker::CallOnNextFrame(this, [this] {
        if (wanted) SetPlaying(true);
    });
}
void RewardShineEffectView::Hide() {
    wanted = false;
    SetPlaying(false);
}
void RewardShineEffectView::SetPlaying(bool value) {
    for (auto& one : particles)
        if (one) one->SetEnabled(value);
}

void ShineEffectView::Hide() {
    SetVisible(false);
    if (shine) shine->SetVisible(false);
}
Tween* ShineEffectView::DOFade(float value, float duration) { return ::Animate::Fade(canvasGroup(), value, duration); }

// Measured on the shared clock, so objects with the same period pulse together: with 5, during
// seconds 0 to 1, 5 to 6 and so on.
bool PulsingEffect::IsInPeriod() const { return period > 0 && std::fmod(Time::realTime, period) < 1; }

void PulsingEffect::OnFrame() {
    const bool now = IsInPeriod();
    // The flag holds the previous frame's answer, so a period starts one sequence, not one per
    // frame. By default that is two pulses of 0.4 seconds.
    if (now && !pulsationBlocked) {
        New<Sequence>()
            ->Append(Animate::Scale(node, 1.2f, pulseSpeed))
            ->Append(Animate::Scale(node, 1, pulseSpeed))
            ->SetLoops(pulseCount)
            ->SetTarget(node);
    }
    pulsationBlocked = now;
}

PARTS(ShineUnitedEffect, UIShiny)

void ShineUnitedEffect::OnFrame() {
    // With a duration of 1 and a loopDelay of 4, real time 10.5 gives factor 0.5, and 12.5 is
    // capped at 1, which is dark. Equal settings therefore shine in step, and playing is not
    // consulted.
    const double round = std::max(0.1f, duration + loopDelay);
    SetEffectFactor(std::min(1.f, static_cast<float>(std::fmod(Time::realTime, round)) / duration));
}
