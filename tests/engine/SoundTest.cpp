/*
 * Checks that sound clips are decoded, directly and in the background, and that sources start,
 * stop and fade as expected. The clips are tones built in memory, so no sound files are needed.
 * Work done in the background comes back through Frame, which stands in for the main loop, while
 * the end of a playing sound is waited for in real time. These tests therefore sleep in short
 * steps, with a limit on the number of tries.
 */
#include <chrono>
#include <cstring>
#include <gtest/gtest.h>
#include <thread>
#include "engine/core/Background.h"
#include "engine/core/MainThreadExecutor.h"
#include "engine/core/Time.h"
#include "engine/platform/Sound.h"
#include "engine/scene/World.h"

namespace {
// A tone as a WAV file.
std::string Tone(float seconds) {
    const auto count = static_cast<uint32_t>(seconds * 22050);
    std::string file(44 + count * 2, '\0');
    // Writes as many bytes as the type of the value has, so the types of the arguments below set
    // the widths of the header fields.
    auto put = [&](size_t at, auto value) { std::memcpy(&file[at], &value, sizeof value); };
    file.replace(0, 4, "RIFF");
    put(4, 36 + count * 2);
    file.replace(8, 8, "WAVEfmt ");
    put(16, 16u);
    put(20, uint16_t{1});
    put(22, uint16_t{1});
    put(24, 22050u);
    put(28, 44100u);
    put(32, uint16_t{2});
    put(34, uint16_t{16});
    file.replace(36, 4, "data");
    put(40, count * 2);
    // A step of 0.1 radians per sample makes a tone of about 351 Hz, 22050 * 0.1 / 6.283, at
    // roughly a quarter of the full 16-bit range.
    for (uint32_t i = 0; i < count; ++i)
        put(44 + i * 2, static_cast<int16_t>(8000 * std::sin(static_cast<float>(i) * 0.1f)));
    return file;
}

struct SoundTest : testing::Test {
    void Frame(float seconds) {
        Time::Advance(seconds);
        MainThreadExecutor::RunFrame();
        Scene::Frames();
        Clock::Frame(seconds);
        Scene::LateFrames();
        Object::Sweep();
    }
    void TearDown() override {
        Scene::Shutdown();
        EXPECT_EQ(Object::ReportAlive(), 0);
    }
};

class Loader : public Object {
public:
    Task<> Load(std::string bytes) {
        // bytes is a parameter by value, so it lives in the coroutine and can be moved on. clip is
        // set before done, which the test polls.
        clip = co_await SoundClip::Load(std::move(bytes));
        done = true;
    }
    Task<> Fail() {
        try {
            co_await InBackground([] { throw std::runtime_error("broken"); });
        } catch (const std::runtime_error& error) {
            text = error.what();
            done = true;
        }
    }
    Ref<SoundClip> clip;
    std::string text;
    bool done = false;
};
}  // namespace

TEST_F(SoundTest, ClipsAreDecoded) {
    EXPECT_NEAR(SoundClip::Decode(Tone(0.5f))->length(), 0.5f, 0.01f);
    for (const char* bad : {"", "RIFF", "nothing that sounds"}) EXPECT_FALSE(SoundClip::Decode(bad));
    auto loader = New<Loader>(), failing = New<Loader>();
    loader->Load(Tone(0.25f)).Forget();
    failing->Fail().Forget();
    // No frame has run yet, so the task cannot have gone on behind its co_await.
    EXPECT_FALSE(loader->done);
    for (int i = 0; i < 5000 && !(failing->done && loader->done); ++i) {
        Frame(0.001f);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_NEAR(loader->clip->length(), 0.25f, 0.01f);
    EXPECT_EQ(failing->text, "broken");
}

TEST_F(SoundTest, ASourcePlaysAndStops) {
    auto* source = SceneObject::Make("bell")->Add<SoundSource>();
    source->Play();
    EXPECT_FALSE(source->playing());
    source->clip = SoundClip::Decode(Tone(0.1f));
    source->loop = true;
    source->PlayIn(1);
    Frame(0.5f);
    // A sound set to start in one second counts as playing after half of it, before it can be
    // heard.
    EXPECT_TRUE(source->playing());
    Frame(0.5f);
    Frame(0);
    source->PlayOnce(source->clip);
    EXPECT_TRUE(source->playing());
    // Ends the loop and the sound from PlayOnce together.
    source->Stop();
    EXPECT_FALSE(source->playing());
    source->PlayOnce(source->clip);
    // No Frame is called here: the sound runs out in real time. It also shows that PlayOnce does
    // not repeat, although loop is still set.
    for (int i = 0; i < 5000 && source->playing(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_FALSE(source->playing());  // it ended by itself
    source->Play();
    source->node->SetActive(false);
    EXPECT_FALSE(source->playing());
    // On an inactive node Play has no effect, and nothing needs to be stopped again.
    source->Play();
    EXPECT_FALSE(source->playing());
}

TEST_F(SoundTest, ManyLoopsLeaveRoomForAnotherSound) {
    Ref<SoundClip> clip = SoundClip::Decode(Tone(0.1f));
    for (int i = 0; i < 100; ++i) {
        auto* source = SceneObject::Make("brook")->Add<SoundSource>();
        source->clip = clip;
        source->loop = true;
        source->Play();
        ASSERT_TRUE(source->playing()) << i;
    }
}

TEST_F(SoundTest, ItFadesWithTheDistance) {
    auto* source = SceneObject::Make("bell")->Add<SoundSource>();
    source->volume = 0.5f;
    source->node->SetPosition({300, 400});
    EXPECT_EQ(source->level(), 0.5f);
    // There is no camera yet, so the distance is taken from the origin: 500 for (300, 400). A
    // reach of 1000 gives 0.5 * (1 - 500 / 1000) = 0.25, and at or inside 500 the level stays at 0
    // instead of going negative.
    for (auto [reach, level] : {std::pair{1000.f, 0.25f}, {500.f, 0.f}, {100.f, 0.f}}) {
        source->maxDistance = reach;
        EXPECT_NEAR(source->level(), level, 1e-6f);
    }
    SceneObject::Make("camera")->Add<Camera>()->node->SetPosition({300, 400});
    // With the camera on the same spot the distance is 0, so the full volume is back even at a
    // reach of 100.
    EXPECT_EQ(source->level(), 0.5f);
}
