/*
 * Plays an animation whose frames are cut from image sheets. LoadConfig fetches the config and
 * collects the sheet paths; InitAnimation loads the sheets, cuts the frames, works out the size
 * and hands them to UISpriteAnimation, whose coroutine shows them in a loop. Other requests can
 * arrive during the waits, so configUrl names the latest one and results for another url are
 * dropped. Exceptions while loading are logged and not passed on.
 */
#include "ui/images/AnimatedImageLoader.h"
#include <stdexcept>
#include "data/library/Library.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"

PARTS(UISpriteAnimation, Component)
PARTS(AnimatedImageLoader, UIContainer, isFitSize)

void UISpriteAnimation::OnCreate() {
    canvas = SceneObject::Make("Sub-Canvas", node);
    canvas->Add<Canvas>();
    canvas->SetSizeDelta(maxSize);
    image = SceneObject::Make("Frame", canvas)->Add<Picture>();
    image->SetEnabled(false);
    image->hitTarget = false;
    // ApplySprite's offset is measured from this upper left corner.
    image->node->SetPivot({0, 1});
    image->node->SetAnchors({0, 1}, {0, 1});
}

void UISpriteAnimation::Setup(std::vector<Ref<Sprite>> sprites, float framerate, bool isFitSize) {
    this->sprites = std::move(sprites);
    this->framerate = framerate;
    this->isFitSize = isFitSize;
}

void UISpriteAnimation::Play() {
    // Play does nothing while frames run, as two routines would both advance currentIndex. The
    // framerate must be above 0 because ShowFrames divides by it.
    if (!image || sprites.empty() || framerate <= 0 || routine.running()) return;
    image->SetEnabled(true);
    routine = Ticker::Instance()->Start([self = Weak<UISpriteAnimation>(this)] { return self->ShowFrames(); });
}

// Keeps currentIndex, so Play goes on with the frame that was showing; Stop goes back to the
// first.
void UISpriteAnimation::Pause() {
    if (!routine.running()) return;
    routine.Stop();
    routine = {};
    if (image) image->SetEnabled(false);
}

void UISpriteAnimation::Stop() {
    Pause();
    currentIndex = 0;
}

void UISpriteAnimation::Restart() {
    Stop();
    Play();
}

void UISpriteAnimation::Clear() {
    Stop();
    sprites.clear();
}

void UISpriteAnimation::SetSize(float width, float height) {
    maxSize = {width, height};
    if (canvas) canvas->SetSizeDelta(maxSize);
}

Task<> UISpriteAnimation::ShowFrames() {
    for (const float delay = 1 / framerate; !sprites.empty();) {
        const int count = static_cast<int>(sprites.size());
        // The sprites may have been replaced during the wait: index 7 in a new set of 5 becomes 2.
        currentIndex %= count;
        ApplySprite(sprites[static_cast<size_t>(currentIndex)]);
        // The end is told when the last frame appears, before its delay, and again on each round.
        if (currentIndex == count - 1) onAnimationEnd.Invoke();
        co_await Seconds(delay);
        currentIndex = (currentIndex + 1) % count;
    }
}

void UISpriteAnimation::ApplySprite(Sprite* sprite) {
    if (!sprite || !image) return;
    image->SetSprite(sprite);
    Vec2 size = sprite->size();
    // The longer side takes the matching side of maxSize and the ratio is kept: with a maxSize of
    // 300 by 150, a frame of 200 by 100 grows by 1.5. A zero maxSize is passed over, as it would
    // shrink the frame to nothing.
    if (isFitSize && maxSize != Vec2())
        size = size * ((size.x > size.y ? maxSize.x : maxSize.y) / std::max(size.x, size.y));
    image->node->SetSizeDelta(size);
    // The pivot is a share of the size, so the product is a distance again. It keeps frames of
    // different sizes in register.
    if (!isFitSize) image->node->SetAnchoredPosition(sprite->pivot * size);
}

// The loader

void AnimatedImageLoader::OnCreate() {
    UIContainer::OnCreate();
    spriteAnimation = node->Need<UISpriteAnimation>();
}

void AnimatedImageLoader::Clear() {
    maxWidth = maxHeight = 0;
    if (!spriteAnimation) return;
    spriteAnimation->Clear();
    spriteAnimation->onAnimationEnd.Remove(this, &AnimatedImageLoader::TellEnd);
}

Task<> AnimatedImageLoader::LoadConfig(std::string url, bool autoPlay) {
    if (url.empty() || url == configUrl) co_return;
    configUrl = url;
    try {
        UIAnimationConfig loaded = co_await UIAssets::LoadJsonPromise(url);
        if (configUrl != url) co_return;  // another one has been asked for
        config = std::move(loaded);
        if (config->images.empty()) {
            Logger::LogError("[animated image loader] config images not found");
            throw std::runtime_error("config images not found");
        }
        imagePaths.clear();
        for (int id : config->images) imagePaths.push_back(Library::Instance().GetFileUrl(id));
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("[animated image loader] load config error\n") + fault.what());
        co_return;
    }
    co_await InitAnimation(autoPlay);
}

Task<> AnimatedImageLoader::InitAnimation(bool autoPlay) {
    // CalculateMaxSize only raises the sizes, so those of the last animation must go first. The
    // old end listener goes too, before a new one is added.
    Clear();
    const std::string url = configUrl;
    try {
        std::vector<Task<Ref<Texture>>> requests;
        for (auto& path : imagePaths) requests.push_back(UIAssets::LoadImagePromise(path));
        std::vector<Ref<Texture>> sheets;
        // Kept in the order of imagePaths, because a frame names its sheet by index.
        for (auto& request : requests) sheets.push_back(co_await request);
        if (configUrl != url || !spriteAnimation) co_return;
        auto frames = GetAnimationFrames(sheets);
        CalculateMaxSize(frames);
        spriteAnimation->Setup(std::move(frames), config->framerate, isFitSize);
        spriteAnimation->onAnimationEnd.Add(this, &AnimatedImageLoader::TellEnd);
        if (autoPlay) Play();
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("[animated image loader] image not loaded\n") + fault.what());
    }
}

// A frame is [x, y, width, height, sheet, registration x, registration y], from the sheet's upper left corner.
std::vector<Ref<Sprite>> AnimatedImageLoader::GetAnimationFrames(const std::vector<Ref<Texture>>& sheets) const {
    std::vector<Ref<Sprite>> sprites, frames;
    for (auto& frame : config->frames) {
        if (frame.size() < 7 || frame[2] <= 0 || frame[3] <= 0)
            throw std::runtime_error("a frame needs seven numbers and a size");
        // An index outside the list throws, and InitAnimation catches it.
        Texture* sheet = sheets.at(static_cast<size_t>(frame[4]));
        if (!sheet) throw std::runtime_error("no sheet " + std::to_string(frame[4]));
        auto number = [&](size_t i) { return static_cast<float>(frame[i]); };
        // The config counts y down from the top, the rect counts up from the bottom: in a sheet
        // 512 high, y 10 and height 100 give 402.
        const Rect rect{number(0), static_cast<float>(sheet->height) - number(1) - number(3), number(2), number(3)};
        sprites.push_back(New<Sprite>(sheet, rect, Vec2{-number(5) / number(2), number(6) / number(3)}, 1.f));
    }
    if (config->animations.empty()) throw std::runtime_error("no animation");
    // Just the first animation is used. Its list gives the order of play and may name a frame more
    // than once.
    for (int index : config->animations.begin()->second.frames)
        frames.push_back(sprites.at(static_cast<size_t>(index)));
    return frames;
}

void AnimatedImageLoader::CalculateMaxSize(const std::vector<Ref<Sprite>>& frames) {
    for (auto& frame : frames) {
        maxWidth = std::max(maxWidth, frame->rect.width);
        maxHeight = std::max(maxHeight, frame->rect.height);
    }
    if (isFitSize && maxWidth > 0 && maxHeight > 0) {
        // The larger side decides: frames of up to 200 by 100 in a node 300 wide are scaled by
        // 1.5, to 300 by 150.
        const float scale = maxHeight < maxWidth ? width() / maxWidth : height() / maxHeight;
        maxWidth *= scale;
        maxHeight *= scale;
    }
    spriteAnimation->SetSize(maxWidth, maxHeight);
    node->SetSizeDelta({maxWidth, maxHeight});
}
