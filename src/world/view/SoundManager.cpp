/*
 * Static entry point for the game's sounds, which passes each call to one of three channels:
 * background, interface or location. Initialize makes the channels; before that, or once the scene
 * has taken them away, the calls that need one do nothing.
 */
#include "app/base/SoundManager.h"
#include "app/base/SoundChannels.h"
#include "data/library/Library.h"
#include "foundation/Logger.h"
#include "world/entities/LocationEntityModel.h"
#include "world/view/LocationSounds.h"

// They stand in the scene and go with it.
static Weak<BackgroundSound> backgroundChannel;
static Weak<InterfaceSound> interfaceChannel;
static Weak<LocationSoundController> locationChannel;

template<class T>
static T* MakeChannel(const char* name, PlayerPreferences* preferences) {
    T* channel = SceneObject::Make(name)->Add<T>();
    channel->Init(preferences);
    return channel;
}

void SoundManager::Initialize(PlayerPreferences* preferences) {
    backgroundChannel = MakeChannel<BackgroundSound>("BackgroundSound", preferences);
    interfaceChannel = MakeChannel<InterfaceSound>("InterfaceSound", preferences);
    locationChannel = MakeChannel<LocationSoundController>("LocationSoundController", preferences);
}

// Goes straight to the cache and needs no channel.
Task<Ref<SoundClip>> SoundManager::LoadSound(int soundId) { return SoundCache::Instance()->Load(soundId); }

void SoundManager::PlayBackgroundSound(int soundId) {
    if (!backgroundChannel) return;
    backgroundChannel->soundId = soundId;
    backgroundChannel->UpdateState();
}
void SoundManager::StopBackgroundSound() {
    if (backgroundChannel) backgroundChannel->SoundStop();
}

static Task<> LoadAndPlay(int soundId) {
    try {
        Ref<SoundClip> clip = co_await SoundManager::LoadSound(soundId);
        // The channel is looked up again after the wait, because it may have gone with its scene
        // while the clip was loading.
        if (interfaceChannel) interfaceChannel->PlaySound(clip);
    } catch (const std::exception&) {  // logged with each try: the game goes on in silence
    }
}
void SoundManager::PlayInterfaceSound(int soundId) {
    // Without a channel nothing is even loaded. The caller does not wait for the sound.
    if (interfaceChannel) LoadAndPlay(soundId).Forget();
}
void SoundManager::PlayActionDataSound(const ISoundActionData* data) {
    if (data) PlayInterfaceSound(data->fileId());
}
const Dictionary<std::string, SoundActionData>* SoundManager::baseSounds() {
    return Library::Instance().GetDefaultSounds(SoundType::BASE);
}
void SoundManager::PlayClickSound() {
    // Both the table and the entry may be missing: the table is tested here, the entry in
    // PlayActionDataSound.
    if (auto* sounds = baseSounds()) PlayActionDataSound(sounds->Find(SoundList::CLICK));
}

// Switches only the location's sounds; background and interface are not touched.
void SoundManager::SetEnable(bool value) {
    if (locationChannel) locationChannel->SetEnable(value);
}
void SoundManager::PlaySound(int soundId) {
    // Played by the location channel, so unlike PlayInterfaceSound it falls under SetEnable.
    if (locationChannel) locationChannel->AddSound(soundId);
}
LocationSoundInterface* SoundManager::AddLocationInterfaceSound(Point point) {
    // Callers must be ready for null, which they get when there is no location channel.
    return locationChannel ? locationChannel->AddLocationInterfaceSound(point) : nullptr;
}
void SoundManager::SetLocationSoundParams(float cameraSize) {
    if (locationChannel) locationChannel->SetLocationParams(cameraSize);
}
void SoundManager::WindowSoundVolumeChange(bool open) {
    if (locationChannel) locationChannel->WindowSoundChange(open);
}

// Errors end here in the log, as in the two methods below, so that a sound that fails does not
// stop the caller's own work.
void SoundManager::AddLocationSoundPoint(const SoundPoint& point) {
    try {
        if (locationChannel) locationChannel->AddLocationSoundPoint(point);
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("[sound] add location sound point ") + fault.what());
    }
}
void SoundManager::RemoveLocationSoundPoint(const SoundPoint& point) {
    try {
        if (locationChannel) locationChannel->RemoveLocationSoundPoint(point);
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("[sound] remove location sound point ") + fault.what() + ".");
    }
}
// The entity must not be null, since the error text asks it for its debug info.
void SoundManager::AddLocationSoundTarget(LocationEntityModel* entity) {
    try {
        if (locationChannel) locationChannel->AddLocationObjectSound(entity);
    } catch (const std::exception& fault) {
        Logger::LogError("[sound] add location sound error. Target " + entity->GetDebugInfo() + ". " + fault.what());
    }
}
