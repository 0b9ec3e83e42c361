#include "app/base/Translator.h"
#include "data/characters/Appearances.h"
#include "data/characters/Characters.h"
#include "data/characters/HiringPlans.h"
#include "data/graphics/Layers.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/library/RawLibrary.h"
#include "foundation/Logger.h"

// Repeats a failure with the place where it happened.
template<class F>
static auto Named(const std::string& where, F build) {
    try {
        return build();
    } catch (const std::exception& error) {
        throw DataError(where + error.what());
    }
}

void Library::InitOutfits(RawLibrary& raw) {
    _outfits.clear();
    for (auto& record : Need(raw.outfits, "outfits")) {
        if (_outfits.contains(record.id)) throw DataError("Outfit " + std::to_string(record.id) + " is there twice");
        _outfits[record.id] = Named("Create outfit id =" + std::to_string(record.id) + " error. ",
                                    [&] { return New<OutfitData>(record); });
    }
}

void Library::InitCharacterLayers(RawLibrary& raw) {
    characterLayerHelper = New<GraphicLayerHelper>(Need(raw.character_layers, "character_layers"));
}

void Library::InitCharacters(RawLibrary& raw) {
    if (!raw.characters) throw DataError("Can't init characters with null data");
    characters.clear();
    hiringPlans.clear();
    for (auto& record : *raw.characters) {
        try {
            auto character = CharacterFactory::CreateCharacterFromData(record);
            if (auto* recruit = As<RecruitData>(character)) CreateCharacterHiringPlans(recruit, record.hiring_plans);
            character->appearances = CreateAppearances(record.appearances);
            characters[character->id] = character;
        } catch (const std::exception& error) {
            Logger::LogError("[library] create character " + std::to_string(record.id) + " appearance error. " +
                             error.what());
            throw DataError("Create character " + std::to_string(record.id) + " appearances error.");
        }
    }
}

std::vector<Ref<AppearanceData>> Library::CreateAppearances(const std::vector<RawAppearance>& raw) const {
    if (raw.empty()) throw DataError("Create appearance error. Appearance data must be not empty");
    std::vector<Ref<AppearanceData>> appearances;
    for (auto& record : raw) {
        auto appearance = New<AppearanceData>(record);
        appearance->skins = Named("Create appearance " + std::to_string(record.id) + " skins error. ",
                                  [&] { return CreateSkins(record.skins); });
        appearances.push_back(appearance);
    }
    return appearances;
}

std::vector<Ref<SkinData>> Library::CreateSkins(const std::vector<RawSkins>& raw) const {
    if (raw.empty()) throw DataError("Create skins error. Character skins must be not null");
    std::vector<Ref<SkinData>> skins;
    for (auto& record : raw)
        if (record.enabled.value_or(0))
            skins.push_back(Named("Create skin " + std::to_string(record.id) + " error. Error: ",
                                  [&] { return New<SkinData>(record, characterLayerHelper); }));
    return skins;
}

void Library::CreateCharacterHiringPlans(RecruitData* recruit, const std::vector<RawHiringPlan>& raw) {
    std::vector<Ref<HireCharacterPlanData>> plans;
    for (auto& record : raw) plans.push_back(New<HireCharacterPlanData>(record, recruit));
    std::ranges::stable_sort(plans, {}, [](auto& plan) { return plan->time(); });
    hiringPlans.insert(hiringPlans.end(), plans.begin(), plans.end());
}

void Library::UpdateCharacterNames() {
    for (auto& [id, character] : characters) character->name = Translate(character->alias);
}

AbstractCharacterData* Library::GetCharacterData(int id) const {
    auto* found = characters.Find(id);
    return found ? found->get() : nullptr;
}

AbstractCharacterData* Library::GetCharacterDataByAppearanceId(int appearanceId) const {
    for (auto& [id, character] : characters)
        if (character->hasAppearance(appearanceId)) return character;
    return nullptr;
}

OutfitData* Library::GetOutfitById(int id) const {
    auto* found = _outfits.Find(id);
    return found ? found->get() : nullptr;
}

std::vector<int> Library::GetCharacterIdsByOutfitId(int outfitId) const {
    std::vector<int> ids;
    for (auto& [id, character] : characters)
        if (std::ranges::any_of(character->appearances,
                                [&](auto& appearance) { return appearance->GetSkinByOutfitId(outfitId); }))
            ids.push_back(id);
    return ids;
}

const CostData& Library::GetResettleCost() {
    if (!_resettleCost) _resettleCost = std::make_unique<CostData>(Need(config->resettleCost, "resettle_cost"));
    return *_resettleCost;
}
