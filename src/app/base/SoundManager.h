#pragma once
#include "data/assets/SoundData.h"
#include "engine/core/Task.h"
#include "foundation/Point.h"

class LocationEntityModel;
class LocationSoundInterface;
class PlayerPreferences;
class SoundClip;
struct SoundPoint;

// By these names the library's tables tell which sound goes with what happens.
struct SoundList {
    static constexpr auto CLICK = "click", ERROR = "error", OPEN_WINDOW = "open", CLOSE_WINDOW = "close",
                          BUILDUP = "buildup", UNLOCK = "unlock", PLACE = "place", REMOVE = "sell", STORE = "store",
                          ROTATE = "rotate", RESTORE = "restore", SKIP = "skip", COMPLETE = "complete", START = "start",
                          DROP_LOOT = "drop", COLLECT_LOOT = "collect", USE_RESOURCE = "use", AWAKE_OBJECT = "awake",
                          MERGE_GAME_MERGE = "merge_chip", MERGE_GAME_MOVE = "move_chip",
                          MERGE_GAME_GENERATE = "generate_chip", ORDER_SET_BELL = "hotel_bell";
};
struct SoundType {
    static constexpr auto BASE = "base", OBJECT = "object", WINDOW = "window", RESOURCE = "resource",
                          CHARACTER = "character", QUEST = "quest";
};

// The one way into the game's sounds: the music, those of the interface, and those that come from places of the map.
// Sounds are files of the library; before a start has come far enough there are none.
class SoundManager {
public:
    static void Initialize(PlayerPreferences* preferences);  // with each start

    static void PlayBackgroundSound(int soundId);  // the music; another one needs a stop first
    static void StopBackgroundSound();

    static void PlayInterfaceSound(int soundId);
    static void PlayActionDataSound(const ISoundActionData* data);  // or none
    static void PlayClickSound();
    static const Dictionary<std::string, SoundActionData>* baseSounds();

    static void SetEnable(bool value);  // the location's sounds; off forgets them
    static void PlaySound(int soundId);
    static LocationSoundInterface* AddLocationInterfaceSound(Point point);
    static void AddLocationSoundPoint(const SoundPoint& point);
    static void RemoveLocationSoundPoint(const SoundPoint& point);
    static void AddLocationSoundTarget(LocationEntityModel* entity);  // follows it
    static void SetLocationSoundParams(float cameraSize);
    static void WindowSoundVolumeChange(bool open);  // the location is quieter behind a window

    // once for all who ask; none when the library has no such file
    static Task<Ref<SoundClip>> LoadSound(int soundId);
};
