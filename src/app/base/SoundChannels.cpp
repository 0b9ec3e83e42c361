/*
 * Fetches sound clips by number and plays them on two channels, looping music and short one-shot
 * sounds. The music gets its clip from a shared cache of tasks, so requests for the same sound
 * wait for one download. Init must come first on either channel, since it sets the source and
 * preferences the other methods use.
 */
#include "app/base/SoundChannels.h"
#include "app/base/PlayerPreferences.h"
#include "data/library/Library.h"
#include "engine/scene/Parts.h"
#include "foundation/Logger.h"
#include "net/Api.h"
#include "net/DataAccessLayer.h"

PARTS(SoundCache, Component)
PARTS(BackgroundSound, Component)
PARTS(InterfaceSound, Component)

static Task<Ref<SoundClip>> TryToLoad(int soundId, std::string path) {
    try {
        co_return co_await DataAccessLayer::GetAudioClip(path);
    } catch (const std::exception& fault) {
        Logger::LogError("[sound] load sound id " + std::to_string(soundId) + " error. " + fault.what());
        // Thrown on after logging, so that the retry in Download sees the failure.
        throw;
    }
}

static Task<Ref<SoundClip>> Download(int soundId) {
    const std::string path = Library::Instance().GetFileUrl(soundId);
    return RetryFuncUtils::Retry<Ref<SoundClip>>([soundId, path] { return TryToLoad(soundId, path); }, 3);
}

Task<Ref<SoundClip>> SoundCache::Load(int soundId) {
    auto found = cache.find(soundId);
    const bool failed = found != cache.end() && found->second.done() && found->second.result()->failed();
    if (failed) cache.erase(found);  // the next one who asks tries anew
    // After the erase the iterator is no longer valid, so failed is tested before found is looked
    // at.
    if (failed || found == cache.end()) found = cache.emplace(soundId, Download(soundId).Shared()).first;
    return found->second;
}

void BackgroundSound::Init(PlayerPreferences* playerPreferences) {
    preferences = playerPreferences;
    preferences->changePropertySignal.Add(this, &BackgroundSound::ChangeUserProperty);
    _sound = node->Add<SoundSource>();
}

void BackgroundSound::UpdateState() {
    if (!preferences->musicEnabled()) SoundStop();
    else if (!isPlaying) SoundPlay().Forget();
}

Task<> BackgroundSound::SoundPlay() {
    isPlaying = true;
    // If play 1 is still loading when a stop and play 2 follow, isPlaying is true again, but 1 no
    // longer equals _plays, so the late first request ends without playing.
    const int play = ++_plays;
    Ref<SoundClip> clip;
    try {
        clip = co_await SoundCache::Instance()->Load(soundId);
    } catch (const std::exception&) {  // logged with each try: a stop and a play try anew
    }
    if (!isPlaying || play != _plays || !clip) co_return;  // stopped meanwhile
    _sound->loop = true;
    _sound->clip = clip;
    _sound->volume = preferences->musicVolume();
    _sound->Play();
}

void BackgroundSound::SoundStop() {
    // Clearing the flag also makes a request that is still loading give up when its clip arrives.
    if (std::exchange(isPlaying, false)) _sound->Stop();
}

void BackgroundSound::ChangeUserProperty() {
    UpdateState();
    _sound->volume = preferences->musicVolume();
}

void InterfaceSound::Init(PlayerPreferences* playerPreferences) {
    preferences = playerPreferences;
    preferences->changePropertySignal.Add(this, &InterfaceSound::ChangeUserProperty);
    _sound = node->Add<SoundSource>();
}

void InterfaceSound::PlaySound(SoundClip* clip) {
    if (preferences->soundEnabled()) _sound->PlayOnce(clip);
}

void InterfaceSound::ChangeUserProperty() {
    if (!preferences->soundEnabled()) _sound->Stop();
}
