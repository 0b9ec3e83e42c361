/*
 * Plays interface sounds by their file id in the library. Requests end in ClickPlayer, a component
 * that fetches a clip at its first use and keeps it by id, so that later plays need no download.
 * Sounds of actions take the same path, at once or after a delay.
 */
#include "app/SoundManager.h"
#include <map>
#include "data/Library.h"
#include "data/SoundData.h"
#include "engine/Parts.h"
#include "engine/Sound.h"
#include "foundation/Singleton.h"
#include "foundation/Ticker.h"
#include "net/DataAccessLayer.h"

namespace {
class ClickPlayer : public Singleton<ClickPlayer> {
public:
    Task<> Play(int soundId) {
        if (!_clips.count(soundId)) {
            const std::string address = Library::Instance().GetFileUrl(soundId);
            if (address.empty()) co_return;
            // The right side is evaluated first, so the entry appears once the clip has arrived. A
            // failure that throws leaves no entry, and the next request tries again.
            _clips[soundId] = co_await DataAccessLayer::GetAudioClip(address);
        }
        node->Need<SoundSource>()->PlayOnce(_clips[soundId]);
    }

private:
    std::map<int, Ref<SoundClip>> _clips;
    VIEW(ClickPlayer)
};
PARTS(ClickPlayer, Component)
}

void SoundManager::PlayClickSound() {
    auto* sounds = Library::Instance().GetDefaultSounds("base");
    if (auto* click = sounds ? sounds->Find("click") : nullptr) PlayInterfaceSound(click->fileId());
}

void SoundManager::PlayInterfaceSound(int soundId) { ClickPlayer::Instance()->Play(soundId).Forget(); }

void SoundManager::PlayActionDataSound(const ISoundActionData* data) {
    if (!data) return;
    // Read now, because the timer keeps only this number and not the pointer, whose object may be
    // gone by then.
    const int id = data->fileId();
    if (data->delay() <= 0) PlayInterfaceSound(id);
    else Ticker::SetTimeout([id] { PlayInterfaceSound(id); }, data->delay() * 1000);
}

float SoundManager::windowMultiplier = 1;
void SoundManager::WindowSoundVolumeChange(bool open) { windowMultiplier = open ? 0.2f : 1; }
