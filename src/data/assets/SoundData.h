#pragma once
#include <string>
#include <vector>
#include "data/raw/Shared.h"
#include "engine/core/Dictionary.h"

// A sound to play: a file of the library, after a delay in seconds.
class ISoundActionData {
public:
    virtual int fileId() const = 0;
    virtual float delay() const = 0;
};

class SoundActionData final : public ISoundActionData {
public:
    explicit SoundActionData(int fileId = 0, float delay = 0) : _fileId(fileId), _delay(delay) {}
    int fileId() const override { return _fileId; }
    float delay() const override { return _delay; }

private:
    int _fileId;
    float _delay;
};

// Each time another one of its files.
class UniqueSoundActionData final : public ISoundActionData {
public:
    UniqueSoundActionData() = default;
    explicit UniqueSoundActionData(const RawSound& raw);
    int fileId() const override;
    float delay() const override { return _delay; }

private:
    std::vector<int> _fileIds;
    float _delay = 0;
};

// The sounds of one object, resource or window by action name.
class SoundData {
public:
    SoundData() = default;
    explicit SoundData(const Dictionary<std::string, RawSound>& raw);
    bool empty() const { return _sounds.empty(); }
    const ISoundActionData* GetSoundData(const std::string& alias) const { return _sounds.Find(alias); }

private:
    Dictionary<std::string, UniqueSoundActionData> _sounds;
};
