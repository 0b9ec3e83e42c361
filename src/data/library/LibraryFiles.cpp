/*
 * Fills the tables of file paths, atlases, particles and visual effects from the raw data and
 * answers lookups in them. InitFiles has to run before paths are asked for, since GetFileUrl and
 * the atlas bundle path both end in GetFilePath, which reads its table. The Init methods clear
 * their table before filling it, so pointers got from the lookups should not be kept across a
 * reload.
 */
#include "data/graphics/Particles.h"
#include "data/graphics/VisualEffects.h"
#include "data/library/AddNew.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/library/RawLibrary.h"
#include "data/raw/Atlases.h"
#include "data/raw/Files.h"
#include "data/raw/Particles.h"
#include "data/raw/VisualEffects.h"

void Library::InitFiles(RawLibrary& raw) {
    _files.clear();
    // The path is moved out of the raw record, so raw.files should not be read for paths
    // afterwards.
    MakeEach(Need(raw.files, "files"), "[library] create file {0} error. {1}",
             [this](auto& file) { AddNew(_files, file.id, std::move(file.path), "file"); });
}

// A missing id and an id that was not loaded both give an empty string.
std::string Library::GetFileUrl(std::optional<int> fileId) const { return fileId ? GetFilePath(*fileId) : ""; }

std::string Library::GetFilePath(int fileId) const {
    auto* path = _files.Find(fileId);
    return path ? *path : "";
}

void Library::InitAtlases(RawLibrary& raw) {
    _atlases.clear();
    MakeEach(Need(raw.atlases, "atlases"), "[library] create atlas {0} error. {1}", [this](auto& atlas) {
        AddNew(_atlases, atlas.id, atlas, "atlas");
        // An absent, zero or negative id counts as no bundle, so none, 0 and 12 pass because of
        // the 12. The atlas is already stored here and stays so after the error is logged.
        if (atlas.android_bundle_file_id.value_or(0) <= 0 && atlas.ios_bundle_file_id.value_or(0) <= 0 &&
            atlas.webgl_bundle_file_id.value_or(0) <= 0)
            Log(LogKind::Error, "[library] atlas " + std::to_string(atlas.id) + " without any bundle file id");
    });
}

std::string Library::GetAtlasAssetBundlePath(const AtlasData& atlas) {
    return Instance().GetFileUrl(atlas.android_bundle_file_id);
}

const AtlasData* Library::GetAtlasData(int id) const { return _atlases.Find(id); }

std::vector<AtlasData> Library::GetBasicAtlases() const {
    std::vector<AtlasData> basic;
    for (auto& [id, atlas] : _atlases)
        if (atlas.basic == 1) basic.push_back(atlas);
    return basic;
}

// Returns copies in the order of ids, repeats included: {3, 9, 3} without an atlas 9 gives atlas 3
// twice and one warning.
std::vector<AtlasData> Library::GetAtlases(const std::vector<int>& ids) const {
    if (ids.empty())
        Log(LogKind::Warning, "Library. Get atlases error. Atlas atlasIds == null || atlasIds.Length == 0 ");
    std::vector<AtlasData> found;
    for (int id : ids) {
        if (auto* atlas = GetAtlasData(id)) found.push_back(*atlas);
        else Log(LogKind::Warning, "Library. Get atlases error. Atlas " + std::to_string(id) + " not found");
    }
    return found;
}

void Library::InitParticles(RawLibrary& raw) {
    _particles.clear();
    MakeEach(Need(raw.particles, "particles"), "[library] create particle {0} error. {1}",
             [this](auto& particle) { AddNew(_particles, particle.id, New<ParticleConfig>(particle), "particle"); });
}

ParticleConfig* Library::GetParticle(int id) const {
    if (auto* particle = _particles.Find(id)) return *particle;
    Log(LogKind::Error, "library particle must be null , id " + std::to_string(id));
    return nullptr;
}

void Library::InitVisualEffects(RawLibrary& raw) {
    _visualEffects.clear();
    MakeEach(Need(raw.visual_effects, "visual_effects"), "[library] create visual effect {0} error. {1}",
             [this](auto& effect) { _visualEffects[effect.id] = New<VisualEffectData>(effect); });
}

VisualEffectData* Library::GetVisualEffect(const std::string& id) const {
    auto* effect = _visualEffects.Find(id);
    return effect ? effect->get() : nullptr;
}

// Without a config the result is a shared empty dictionary, but with one an unknown type gives
// null, so callers must still check it.
const Dictionary<std::string, SoundActionData>* Library::GetDefaultSounds(const std::string& type) const {
    static const Dictionary<std::string, SoundActionData> none;
    return config ? config->sounds.Find(type) : &none;
}

std::string Library::GetCursorIconPath(const std::string&) const { return ""; }
