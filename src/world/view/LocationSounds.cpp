/*
 * Plays the sounds of a location, each as a component with its own audio source, and lets the
 * controller set their volume and reach by the zoom. Sounds load and wait in coroutines, so each
 * start raises _play, and a coroutine that finds its number outdated gives up. The controller
 * keeps entity sounds in soundModels and placed ones in soundPoints; its Init has to come before
 * anything is added. A finished one-time sound reports through soundCompleteSignal, upon which the
 * controller removes it.
 */
#include "world/view/LocationSounds.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/SoundManager.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/locations/Locations.h"
#include "engine/scene/Parts.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "world/entities/LocationEntityModel.h"
#include "world/grid/IsometricUtil.h"

PARTS(AbstractLocationSound, Component)
PARTS(GeneralLocationSound, AbstractLocationSound)
PARTS(LocationSoundInterface, AbstractLocationSound)
PARTS(LocationSoundObject, AbstractLocationSound)
PARTS(LocationSoundPoint, AbstractLocationSound)
PARTS(LocationSoundController, Component)
TEMPLATE(GeneralLocationSound, "Prefabs/Sounds/GeneralLocationSound")
TEMPLATE(LocationSoundInterface, "Prefabs/Sounds/LocationSoundInterface")
TEMPLATE(LocationSoundObject, "Prefabs/Sounds/LocationSoundObject")
TEMPLATE(LocationSoundPoint, "Prefabs/Sounds/LocationSoundPoint")

void AbstractLocationSound::Place(Vec2 scenePoint) {
    _x = scenePoint.x;
    _y = scenePoint.y;
    node->SetWorldPosition(scenePoint);
}

// Only the pointer is kept and is read again in later rounds, so the data has to outlive the sound
// or its next Init.
void AbstractLocationSound::Init(const ISoundActionData* data) {
    soundData = data;
    Play();
}

void AbstractLocationSound::Play() {
    const int play = ++_play;
    if (!soundData) return Stop();
    // With a delay the clip plays once per round with a pause before it, otherwise it loops
    // without a gap.
    if (soundData->delay() > 0) Start([this, play] { return PlayDelayed(play); });
    else Start([this, play] { return PlayLoop(play); });
}

// A failed load is logged and ends as an empty clip, so callers need only check for that.
Task<Ref<SoundClip>> AbstractLocationSound::LoadClip(int fileId) {
    try {
        co_return co_await SoundManager::LoadSound(fileId);
    } catch (const std::exception& fault) {
        Logger::LogError("[AbstractLocationSound] Failed to load file: id=" + std::to_string(fileId) +
                         ", error: " + fault.what());
    }
    co_return Ref<SoundClip>();
}

Task<> AbstractLocationSound::PlayLoop(int play) {
    Ref<SoundClip> clip = co_await LoadClip(soundData->fileId());
    // Loading takes time, in which another Play or Clear may have made this one outdated.
    if (!clip || !IsLatest(play)) co_return;
    audioSource->loop = true;
    audioSource->clip = clip;
    audioSource->PlayIn(0.03f);
}

Task<> AbstractLocationSound::PlayDelayed(int play) {
    while (IsLatest(play) && soundData) {
        // File and delay are asked for anew in each round, so data that answers differently is
        // followed.
        Ref<SoundClip> clip = co_await LoadClip(soundData->fileId());
        if (!clip || !IsLatest(play)) co_return;
        const float pause = std::max(soundData->delay(), 0.f);
        audioSource->loop = false;
        audioSource->clip = clip;
        audioSource->PlayIn(pause);
        // The source waits out the pause by itself, so the round lasts both: a delay of 3 and a
        // clip of 2 seconds make 5.
        co_await Seconds(pause + clip->length());
        if (!IsLatest(play)) co_return;
        soundCompleteSignal.Invoke(this);
        Stop();
    }
}

void AbstractLocationSound::Clear() {
    // Raised first, so that a coroutine still waiting for its clip counts as outdated.
    ++_play;
    Stop();
    StopRoutines();
    audioSource->clip = nullptr;
    soundCompleteSignal.RemoveAll();
}

Task<> GeneralLocationSound::Play(int soundId) {
    if (Ref<SoundClip> clip = co_await LoadClip(soundId)) {
        audioSource->PlayOnce(clip);
        co_await Seconds(clip->length());
    }
    // Sent after a failed load too, since the controller removes the sound only on this signal.
    soundCompleteSignal.Invoke(this);
}

void LocationSoundInterface::Play(const ISoundActionData* action) {
    if (!action) return;
    // The id is copied, so the action need not live until the coroutine reads it.
    Start([this, id = action->fileId()] { return PlayAction(id); });
}

Task<> LocationSoundInterface::PlayAction(int fileId) {
    // Clips may overlap, but only the latest play reports the end: a new action before the
    // patience runs out keeps the sound alive.
    const int play = ++_play;
    Ref<SoundClip> clip = co_await LoadClip(fileId);
    if (clip) audioSource->PlayOnce(clip);
    co_await OnComplete((clip ? clip->length() : 0) + Patience, play);
}

Task<> LocationSoundInterface::OnComplete(float seconds, int play) {
    co_await Seconds(seconds);
    if (IsLatest(play)) soundCompleteSignal.Invoke(this);
}

// Null when there is no state or it has no sound. The object then stays silent but listens on, and
// a later changeSoundSignal can start it.
const ISoundActionData* LocationSoundObject::GetStateSound() const {
    auto* state = model->state();
    return state && state->sound ? &*state->sound : nullptr;
}

void LocationSoundObject::Init(LocationEntityModel* entity) {
    model = entity;
    AbstractLocationSound::Init(GetStateSound());
    model->changePositionSignal.Add(this, &LocationSoundObject::OnChangePosition);
    model->removeEntitySignal.Add(this, &LocationSoundObject::OnRemoveEntity);
    model->changeSoundSignal.Add(this, &LocationSoundObject::OnChangeSound);
    // Sets the first place, as the signal tells only of later changes.
    OnChangePosition();
}

void LocationSoundObject::OnChangePosition() { Place(model->screenPosition); }

void LocationSoundObject::OnChangeSound() {
    Stop();
    AbstractLocationSound::Init(GetStateSound());
}

void LocationSoundObject::Clear() {
    AbstractLocationSound::Clear();
    removeSignal.RemoveAll();
    // The model may live longer than this sound and must not call it afterwards; it still has to
    // exist here.
    model->changePositionSignal.Remove(this, &LocationSoundObject::OnChangePosition);
    model->removeEntitySignal.Remove(this, &LocationSoundObject::OnRemoveEntity);
    model->changeSoundSignal.Remove(this, &LocationSoundObject::OnChangeSound);
}

void LocationSoundPoint::Init(const SoundPoint& point) {
    Place(IsometricUtil::WorldToScreen(point.x, point.y));
    // Points into the caller's object, so the point has to stay where it is as long as the sound
    // plays.
    AbstractLocationSound::Init(&point.soundData);
}

// All of them

void LocationSoundController::Init(PlayerPreferences* playerPreferences) {
    preferences = playerPreferences;
    preferences->changePropertySignal.Add(this, &LocationSoundController::ChangeUserProperty);
    soundPointsContainer = SceneObject::Make("SoundPoints", node);
    soundEnabled = preferences->soundEnabled();
    // The game config has to be loaded by now; here there are no default limits.
    const GameConfig& config = *Library::Instance().config;
    maxZoom = static_cast<float>(config.mobileZoomMax);
    minZoom = static_cast<float>(config.mobileZoomMin);
    SetLocationParams(maxZoom);
}

void LocationSoundController::SetLocationParams(float cameraSize) {
    // 0 at the closest zoom, 1 at the widest. With limits of 300 and 700, a size of 400 gives 0.25
    // and a volume of 0.75; at 700 the volume stays at 0.1. Equal limits would divide by 0 and
    // count as closest.
    const float far = maxZoom > minZoom ? (cameraSize - minZoom) / (maxZoom - minZoom) : 0;
    _maxDistance = std::clamp(Lerp(MIN_VOLUME_EDGE_DISTANCE, MAX_VOLUME_EDGE_DISTANCE, far), MIN_VOLUME_EDGE_DISTANCE,
                              MAX_VOLUME_EDGE_DISTANCE);
    _volume = std::clamp(1 - far, 0.1f, 1.f);
    UpdateVolume();
}

void LocationSoundController::UpdateDistanceVolume(AbstractLocationSound* sound) {
    // Switched off, the sounds run on at volume 0, so nothing has to be started again later.
    if (sound) sound->SetDistanceVolume(soundEnabled ? _volume * _windowOpenVolumeMultiplier : 0);
}

void LocationSoundController::UpdateVolume() {
    // Changes made while disabled are only stored; SetEnable applies them when it turns the sounds
    // on.
    if (!enable) return;
    auto update = [this](AbstractLocationSound* sound) {
        UpdateDistanceVolume(sound);
        if (sound) sound->SetMaxDistance(_maxDistance);
    };
    for (auto& [model, sound] : soundModels) update(sound);
    for (auto& sound : soundPoints) update(sound);
}

void LocationSoundController::WindowSoundChange(bool open) {
    // An open window leaves a fifth: a volume of 0.75 becomes 0.15.
    _windowOpenVolumeMultiplier = open ? 0.2f : 1;
    UpdateVolume();
}

void LocationSoundController::ChangeUserProperty() {
    // The signal does not say which property changed, so others are sorted out here.
    if (preferences->soundEnabled() == soundEnabled) return;
    soundEnabled = !soundEnabled;
    UpdateVolume();
}

template<class T>
T* LocationSoundController::Make(const char* path, SceneObject* parent) {
    T* sound = PrefabUtil::GetPrefabInstance<T>(path, parent);
    // UpdateVolume reaches only listed sounds and runs only on changes, so a new one gets the
    // present values at once.
    UpdateDistanceVolume(sound);
    sound->SetMaxDistance(_maxDistance);
    return sound;
}

// This sound is in neither list: it keeps the volume it starts with, and Clear does not end it. It
// goes when its clip is over.
void LocationSoundController::AddSound(int soundId) {
    auto* sound = Make<GeneralLocationSound>("Prefabs/Sounds/GeneralLocationSound", nullptr);
    sound->SetMaxDistance(0);  // it has no place
    sound->soundCompleteSignal.Add(this, &LocationSoundController::RemoveSoundPoint);
    sound->Start([sound, soundId] { return sound->Play(soundId); });
}

// The caller starts it with Play on the result; some time after the last clip it is removed.
LocationSoundInterface* LocationSoundController::AddLocationInterfaceSound(Point point) {
    auto* sound = Make<LocationSoundInterface>("Prefabs/Sounds/LocationSoundInterface", soundPointsContainer);
    sound->Init(point);
    sound->soundCompleteSignal.Add(this, &LocationSoundController::RemoveSoundPoint);
    soundPoints.push_back(sound);
    return sound;
}

void LocationSoundController::AddLocationSoundPoint(const SoundPoint& point) {
    auto* sound = Make<LocationSoundPoint>("Prefabs/Sounds/LocationSoundPoint", soundPointsContainer);
    sound->Init(point);
    soundPoints.push_back(sound);
}

void LocationSoundController::RemoveLocationSoundPoint(const SoundPoint& point) {
    const Vec2 place = IsometricUtil::WorldToScreen(point.x, point.y);
    // Both sides come from the same conversion, so comparing exactly works. The loop runs over a
    // copy because RemoveSoundPoint erases from the list.
    for (auto& sound : std::vector(soundPoints))
        if (sound && sound->x() == place.x && sound->y() == place.y) RemoveSoundPoint(sound);
}

void LocationSoundController::RemoveSoundPoint(AbstractLocationSound* sound) {
    if (!sound) return;
    sound->Clear();
    std::erase_if(soundPoints, [=](auto& one) { return one.get() == sound; });
    sound->node->Destroy();
}

void LocationSoundController::AddLocationObjectSound(LocationEntityModel* model) {
    // One sound for each model; adding it again changes nothing.
    if (soundModels.contains(model)) return;
    auto* sound = Make<LocationSoundObject>("Prefabs/Sounds/LocationSoundObject", soundPointsContainer);
    sound->Init(model);
    sound->removeSignal.Add(this, &LocationSoundController::RemoveLocationSound);
    soundModels[model] = sound;
}

void LocationSoundController::RemoveLocationSound(LocationEntityModel* model) {
    // Taken out of the map before it is cleared; a model without a sound yields an empty handle.
    auto found = soundModels.extract(model);
    if (!found || !found.mapped()) return;
    found.mapped()->Clear();
    found.mapped()->node->Destroy();
}

void LocationSoundController::SetEnable(bool value) {
    enable = value;
    if (value) UpdateVolume();
    else Clear();
}

void LocationSoundController::Clear() {
    // The map is emptied before the sounds are cleared. Their nodes go with the container's
    // children below.
    for (auto& [model, sound] : std::exchange(soundModels, {}))
        if (sound) sound->Clear();
    for (auto& sound : std::vector(soundPoints)) RemoveSoundPoint(sound);
    // Drops empty references, which RemoveSoundPoint passes over.
    soundPoints.clear();
    soundPointsContainer->DestroyChildren();
}
