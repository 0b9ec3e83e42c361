/*
 * Decodes clips with SDL_mixer and plays them through sources whose volume and panning follow the
 * distance from the main camera. The mixer opens with the first decode. A started sound gets a new
 * ticket and, as a rule, a channel; channels are reused, so a sound belongs to its source only
 * while channel and ticket still match. While the manual clock runs, no channel is taken and the
 * sound is just an end time. OnLateFrame starts what PlayIn put off, forgets ended voices and
 * tunes the rest.
 */
#include "engine/platform/Sound.h"
#include <SDL.h>
#include <SDL_mixer.h>
#include "engine/core/Background.h"
#include "engine/core/ManualClock.h"
#include "engine/core/Time.h"
#include "engine/scene/Parts.h"
#include "engine/scene/World.h"

PARTS(SoundSource, Component, loop, volume, maxDistance)

static std::vector<int> tickets(48);  // who plays on each channel
// Shared by all sources; Play reads it right after Begin to learn its own voice's ticket.
static int lastTicket = 0;
static const int unheard = -1;             // the channel of a sound by the manual clock
static std::map<int, double> unheardEnds;  // by ticket

// The static initializer runs once, so a failed start is not tried again. If the real device won't
// open, the audio system starts over with SDL's dummy driver.
static bool Open() {
    static const bool open = [] {
        // A machine without a sound device still counts out every sound.
        if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 && SDL_AudioInit("dummy") != 0) return false;
        if (Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) != 0) {
            SDL_AudioQuit();
            if (SDL_AudioInit("dummy") != 0 || Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) != 0) {
                Log(LogKind::Warning, std::string("There is no sound: ") + SDL_GetError());
                return false;
            }
        }
        Mix_Init(MIX_INIT_MP3 | MIX_INIT_OGG);
        Mix_AllocateChannels(static_cast<int>(tickets.size()));
        return true;
    }();
    return open;
}

// Null for empty, unreadable or oversized bytes, as SDL takes the size as an int. The final 1
// makes the loader free the reader.
static Mix_Chunk* Samples(const std::string& bytes) {
    if (bytes.empty() || bytes.size() > INT32_MAX) return nullptr;
    return Mix_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
}

Ref<SoundClip> SoundClip::Decode(const std::string& bytes) {
    Mix_Chunk* samples = Open() ? Samples(bytes) : nullptr;
    return samples ? New<SoundClip>(samples) : Ref<SoundClip>();
}

Task<Ref<SoundClip>> SoundClip::Load(std::string bytes) {
    if (!Open()) co_return Ref<SoundClip>();
    auto file = std::make_shared<std::string>(std::move(bytes));
    // A reload may end this wait, and then nobody takes the samples.
    auto samples = std::make_shared<std::unique_ptr<Mix_Chunk, void (*)(Mix_Chunk*)>>(nullptr, Mix_FreeChunk);
    // The job shares ownership of the bytes and the holder, so it can finish even after this
    // coroutine is gone.
    co_await InBackground([file, samples] { samples->reset(Samples(*file)); });
    co_return *samples ? New<SoundClip>(samples->release()) : Ref<SoundClip>();
}

SoundClip::~SoundClip() { Mix_FreeChunk(static_cast<Mix_Chunk*>(_samples)); }

// Bytes divided by bytes per second: at 44100 Hz, stereo and 16 bits that is 176400, so a chunk of
// 88200 bytes lasts 0.5 s.
float SoundClip::length() const {
    int rate = 0, channels = 0;
    Uint16 format = 0;
    if (!Mix_QuerySpec(&rate, &format, &channels)) return 0;
    return static_cast<float>(static_cast<Mix_Chunk*>(_samples)->alen) /
           static_cast<float>(rate * channels * SDL_AUDIO_BITSIZE(format) / 8);
}

static Vec2 FromCamera(const SceneObject* node) {
    Camera* camera = Camera::main();
    return node->worldPosition() - (camera ? camera->node->worldPosition() : Vec2());
}

// A channel that plays is not enough: it may have passed to a later sound, which then has another
// ticket.
static bool Sounds(int channel, int ticket) {
    if (channel != unheard) return tickets[channel] == ticket && Mix_Playing(channel);
    const auto end = unheardEnds.find(ticket);
    return end != unheardEnds.end() && end->second > Time::realTime;
}

// Replaces only the clip's own voice and any pending PlayIn; sounds from PlayOnce go on. The old
// voice is cut even if there is no clip to start.
void SoundSource::Play() {
    _due = -1;
    for (Voice& voice : _voices)
        if (voice.ticket == _own) Cut(voice);
    _own = 0;
    if (!clip || !running()) return;
    Begin(clip, loop);
    _own = lastTicket;
}

// Only notes the time, so a second call moves the start. PlayIn(0.5) at game time 10 starts in the
// first late frame at 10.5 or after.
void SoundSource::PlayIn(float seconds) { _due = Time::gameTime + seconds; }

void SoundSource::PlayOnce(SoundClip* sound) {
    if (sound && running()) Begin(sound, false);
}

void SoundSource::Begin(SoundClip* sound, bool loops) {
    ++lastTicket;
    if (ManualClock::runs()) {
        // Ended entries are cleared here, since a sound that runs out by itself has nobody to
        // erase it.
        std::erase_if(unheardEnds, [](auto& end) { return end.second <= Time::realTime; });
        unheardEnds[lastTicket] = loops ? HUGE_VAL : Time::realTime + sound->length();
        _voices.push_back({unheard, lastTicket, sound});
        return;
    }
    // A negative answer means that no channel is free. Both the table and the mixer double, from
    // 48 to 96, so a channel number stays a valid index.
    if (Mix_GroupAvailable(-1) < 0) {  // a loop keeps its channel even out of earshot
        tickets.resize(tickets.size() * 2);
        Mix_AllocateChannels(static_cast<int>(tickets.size()));
    }
    const int channel = Mix_PlayChannel(-1, static_cast<Mix_Chunk*>(sound->_samples), loops ? -1 : 0);
    if (channel < 0) return;
    tickets[channel] = lastTicket;
    _voices.push_back({channel, lastTicket, sound});
    Tune(_voices.back());
}

// Ends the sound but leaves the voice in the list; the caller or the next late frame removes it. A
// reused channel is left alone.
void SoundSource::Cut(Voice& voice) {
    if (voice.channel == unheard) unheardEnds.erase(voice.ticket);
    else if (Sounds(voice.channel, voice.ticket)) Mix_HaltChannel(voice.channel);
}

void SoundSource::Stop() {
    _due = -1;
    for (Voice& voice : _voices) Cut(voice);
    _voices.clear();
}

bool SoundSource::playing() const {
    return _due >= 0 || std::ranges::any_of(_voices, [](auto& voice) { return Sounds(voice.channel, voice.ticket); });
}

// Falls in a straight line: volume 0.8 at a quarter of maxDistance gives 0.8 * 0.75 = 0.6, and 0
// from maxDistance on.
float SoundSource::level() const {
    const float near = maxDistance > 0 ? 1 - FromCamera(node).length() / maxDistance : 1;
    return std::clamp(volume, 0.f, 1.f) * std::max(near, 0.f);
}

// Turns down the speaker away from the sound, at most to 30 percent. Half of maxDistance to the
// right gives side 0.35: left 255 * 0.65 = 165, right 255.
void SoundSource::Tune(const Voice& voice) const {
    if (voice.channel == unheard) return;
    Mix_Volume(voice.channel, static_cast<int>(std::lround(level() * MIX_MAX_VOLUME)));
    const float side = maxDistance > 0 ? std::clamp(FromCamera(node).x / maxDistance, -1.f, 1.f) * 0.7f : 0;
    Mix_SetPanning(voice.channel, static_cast<Uint8>(255 * (1 - std::max(side, 0.f))),
                   static_cast<Uint8>(255 * (1 + std::min(side, 0.f))));
}

void SoundSource::OnLateFrame() {
    if (_due >= 0 && Time::gameTime >= _due) Play();
    if (_voices.empty()) return;
    // Must come before tuning, or this source would set the volume of a sound that took over the
    // channel.
    std::erase_if(_voices, [](auto& voice) { return !Sounds(voice.channel, voice.ticket); });
    for (const Voice& voice : _voices) Tune(voice);
}
