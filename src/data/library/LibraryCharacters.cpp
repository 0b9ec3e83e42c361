/*
 * Builds the outfits, characters and hiring plans, and answers lookups on them. InitCharacters
 * goes down through each record: a character gets its appearances, each appearance gets its skins,
 * and a recruit also gets hiring plans. The skins share characterLayerHelper, so
 * InitCharacterLayers has to run first. Lookups by character or outfit id go straight to a
 * dictionary, while searches by appearance or by worn outfit walk the characters.
 */
#include "app/base/Translator.h"
#include "data/characters/Appearances.h"
#include "data/characters/Characters.h"
#include "data/characters/HiringPlans.h"
#include "data/graphics/Layers.h"
#include "data/library/AddNew.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/library/RawLibrary.h"

void Library::InitOutfits(RawLibrary& raw) {
    _outfits.clear();
    MakeEach(Need(raw.outfits, "outfits"), "[library] create outfit id ={0} error. {1}",
             [this](auto& record) { AddNew(_outfits, record.id, New<OutfitData>(record), "outfit"); });
}

void Library::InitCharacterLayers(RawLibrary& raw) {
    characterLayerHelper = New<GraphicLayerHelper>(Need(raw.character_layers, "character_layers"));
}

void Library::InitCharacters(RawLibrary& raw) {
    // Checked before anything is cleared, so a missing section leaves the present characters
    // alone. An empty section passes and leaves no characters.
    if (!raw.characters) throw DataError("Can't init characters with null data");
    characters.clear();
    hiringPlans.clear();
    MakeEach(*raw.characters, "[library] create character {0} appearance error. {1}", [this](auto& record) {
        auto character = CharacterFactory::CreateCharacterFromData(record);
        // Done before the plans and the insertion below: if it throws, neither the hiring plans
        // nor the character have been added.
        character->appearances = CreateAppearances(record.appearances);
        if (auto* recruit = As<RecruitData>(character)) CreateCharacterHiringPlans(recruit, record.hiring_plans);
        characters[character->id] = character;
    });
}

std::vector<Ref<AppearanceData>> Library::CreateAppearances(std::vector<RawAppearance>& raw) const {
    std::vector<Ref<AppearanceData>> appearances;
    MakeEach(raw, "[library] create appearance {0} skins error. {1}", [&](auto& record) {
        auto appearance = New<AppearanceData>(record);
        appearance->skins = CreateSkins(record.skins);
        appearances.push_back(appearance);
    });
    // Tests the result and not the input, so an empty list of records is refused as well.
    if (appearances.empty()) throw DataError("Create appearance error. Appearance data must be not empty");
    return appearances;
}

std::vector<Ref<SkinData>> Library::CreateSkins(std::vector<RawSkins>& raw) const {
    if (raw.empty()) throw DataError("Create skins error. Character skins must be not null");
    std::vector<Ref<SkinData>> skins;
    MakeEach(raw, "[library] create skin {0} error. Error: {1}", [&](auto& record) {
        // A missing flag counts as 0. Of three records with enabled 1, 0 and absent, only the
        // first becomes a skin.
        if (record.enabled.value_or(0)) skins.push_back(New<SkinData>(record, characterLayerHelper));
    });
    return skins;
}

void Library::CreateCharacterHiringPlans(RecruitData* recruit, const std::vector<RawHiringPlan>& raw) {
    std::vector<Ref<HireCharacterPlanData>> plans;
    for (auto& record : raw) plans.push_back(New<HireCharacterPlanData>(record, recruit));
    // Sorts the plans of this recruit alone, before they join the shared list. The stable sort
    // keeps document order for equal times: 60, 20, 60 becomes 20, 60, 60 with the two 60s in
    // their old order.
    std::ranges::stable_sort(plans, {}, [](auto& plan) { return plan->time(); });
    hiringPlans.insert(hiringPlans.end(), plans.begin(), plans.end());
}

void Library::UpdateCharacterNames() {
    // Translates from the alias, which stays unchanged, so the pass can be repeated for another
    // language.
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
    // any_of stops at the first match, so an id is added once per character at most.
    for (auto& [id, character] : characters)
        if (std::ranges::any_of(character->appearances,
                                [&](auto& appearance) { return appearance->GetSkinByOutfitId(outfitId); }))
            ids.push_back(id);
    return ids;
}

const CostData& Library::GetResettleCost() {
    // Made on first use. Without a configured cost, a default Cost is wrapped, so the caller gets
    // a valid reference either way.
    if (!_resettleCost) _resettleCost = std::make_unique<CostData>(config->resettleCost.value_or(Cost()));
    return *_resettleCost;
}
