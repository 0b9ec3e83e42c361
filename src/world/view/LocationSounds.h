#pragma once
#include "engine/core/Signal.h"
#include "engine/platform/Sound.h"
#include "foundation/Point.h"

class ISoundActionData;
class LocationEntityModel;
class PlayerPreferences;
struct SoundPoint;

// A sound with a place on the map: it loops, or comes again after each pause.
class AbstractLocationSound : public Component {
public:
    void OnCreate() override { audioSource = node->Need<SoundSource>(); }
    void Init(const ISoundActionData* data);
    virtual void Play();
    virtual void Clear();
    void Stop() { audioSource->Stop(); }
    void SetDistanceVolume(float value) { audioSource->volume = value; }
    void SetMaxDistance(float value) { audioSource->maxDistance = value; }
    float x() const { return _x; }
    float y() const { return _y; }

    Signal<AbstractLocationSound*> soundCompleteSignal;
    Ref<SoundSource> audioSource;
    const ISoundActionData* soundData = nullptr;

protected:
    void Place(Vec2 scenePoint);
    Task<> PlayLoop(int play);
    Task<> PlayDelayed(int play);
    Task<Ref<SoundClip>> LoadClip(int fileId);  // none if it fails, which is logged
    bool IsLatest(int play) const { return play == _play; }
    int _play = 0;  // counts up, so that a clip that comes late is not played

private:
    float _x = 0, _y = 0;
    VIEW(AbstractLocationSound)
};

// Once, without a place of its own.
class GeneralLocationSound : public AbstractLocationSound {
public:
    using AbstractLocationSound::Play;
    Task<> Play(int soundId);
    VIEW(GeneralLocationSound)
};

// What its maker hands to it, one after the other, at a point of the map.
class LocationSoundInterface : public AbstractLocationSound {
public:
    using AbstractLocationSound::Play;
    void Init(Point point) { Place({static_cast<float>(point.x), static_cast<float>(point.y)}); }
    void Play(const ISoundActionData* action);  // or none

private:
    Task<> PlayAction(int fileId);
    Task<> OnComplete(float seconds, int play);
    static constexpr float Patience = 3;  // more may come until then
    VIEW(LocationSoundInterface)
};

// Follows an entity, with the sound of its state.
class LocationSoundObject : public AbstractLocationSound {
public:
    void Init(LocationEntityModel* entity);
    void Clear() override;

    Signal<LocationEntityModel*> removeSignal;

private:
    const ISoundActionData* GetStateSound() const;
    void OnChangePosition();
    void OnRemoveEntity() { removeSignal.Invoke(model); }
    void OnChangeSound();
    Ref<LocationEntityModel> model;
    VIEW(LocationSoundObject)
};

class LocationSoundPoint : public AbstractLocationSound {
public:
    void Init(const SoundPoint& point);
    VIEW(LocationSoundPoint)
};

// All sounds of the drawn location: the nearer the camera, the louder.
class LocationSoundController : public Component {
public:
    static constexpr float MAX_VOLUME_EDGE_DISTANCE = 800, MIN_VOLUME_EDGE_DISTANCE = 650;

    void Init(PlayerPreferences* preferences);
    void SetEnable(bool value);  // off removes them all
    void SetLocationParams(float cameraSize);
    void WindowSoundChange(bool open);
    void AddSound(int soundId);
    LocationSoundInterface* AddLocationInterfaceSound(Point point);
    void AddLocationSoundPoint(const SoundPoint& point);
    void RemoveLocationSoundPoint(const SoundPoint& point);
    void AddLocationObjectSound(LocationEntityModel* model);
    void RemoveLocationSound(LocationEntityModel* model);
    void Clear();
    float volume() const { return _volume; }
    float maxDistance() const { return _maxDistance; }

private:
    template<class T>
    T* Make(const char* path, SceneObject* parent);
    void UpdateVolume();
    void UpdateDistanceVolume(AbstractLocationSound* sound);
    void RemoveSoundPoint(AbstractLocationSound* sound);
    void ChangeUserProperty();

    std::map<LocationEntityModel*, Ref<LocationSoundObject>> soundModels;
    std::vector<Ref<AbstractLocationSound>> soundPoints;
    SceneObject* soundPointsContainer = nullptr;
    Ref<PlayerPreferences> preferences;
    bool soundEnabled = true, enable = false;
    float _volume = 1, _maxDistance = 0, maxZoom = 0, minZoom = 0, _windowOpenVolumeMultiplier = 1;
    VIEW(LocationSoundController)
};
