/*
 * Turns raw sound records into playable ones that are looked up by alias and pick a file at random
 * on each request.
 */
#include "data/assets/SoundData.h"
#include "engine/core/Random.h"

// The delay loses its fraction: 1.9 becomes 1, and a missing one 0.
UniqueSoundActionData::UniqueSoundActionData(const RawSound& raw)
    : _fileIds(raw.file_ids), _delay(std::trunc(raw.delay.value_or(0))) {}

int UniqueSoundActionData::fileId() const {
    Random random;
    return _fileIds.empty() ? 0 : _fileIds[random.Next(static_cast<int>(_fileIds.size()))];
}

SoundData::SoundData(const Dictionary<std::string, RawSound>& raw) {
    for (auto& [alias, sound] : raw) _sounds[alias] = UniqueSoundActionData(sound);
}
