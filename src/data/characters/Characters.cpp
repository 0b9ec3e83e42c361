/*
 * Creates the right class of character for a raw record and fills in what only that kind has. The
 * factory finds the type string in a fixed table, makes the object, lets it read its own
 * attributes and then has the base class copy the shared ones.
 */
#include "data/characters/Characters.h"
#include "data/characters/Appearances.h"
#include "data/characters/Pets.h"
#include "foundation/Logger.h"

// Only an exact 1 switches a permission on; any other value leaves it off.
void LocalWorkerData::InitAttributes(const RawCharacterData& raw) {
    changeSkinEnabled = raw.change_skin_enabled == 1;
    changeAppearanceEnabled = raw.change_appearance_enabled == 1;
    changeNameEnabled = raw.change_name_enabled == 1;
    changeGenderEnabled = raw.change_gender_enabled == 1;
}

void RecruitData::InitAttributes(const RawCharacterData& raw) { isEventRecruit = raw.event_recruit; }

// Takes the first appearance whatever it costs, unlike the base class. An empty list throws
// instead of giving null, so callers that reach this through GetPreviewUrl can get an exception.
AppearanceData* SatelliteCharacterData::GetDefaultAppearance() const {
    if (appearances.empty())
        throw DataError("Get default appearance error. Appearance data must be not null. Character id  " +
                        std::to_string(id));
    return appearances[0];
}

namespace {
struct CharacterKind {
    std::string_view type;
    Ref<AbstractCharacterData> (*make)();
};
// The lambda captures nothing, so it converts to a plain function pointer and the table can be a
// compile-time constant.
template<class D>
constexpr CharacterKind Kind(std::string_view type) {
    return {type, []() -> Ref<AbstractCharacterData> { return New<D>(); }};
}

// A new kind needs a row here, or its records are refused. The search takes the first match, so
// each type string should appear once.
constexpr CharacterKind kinds[] = {
    Kind<AvatarData>(CharacterType::TYPE_AVATAR),
    Kind<COClientCharacterData>(CharacterType::TYPE_CO_CLIENT),
    Kind<CustomHeroData>(CharacterType::TYPE_CUSTOM_HERO),
    Kind<HeroData>(CharacterType::TYPE_HERO),
    Kind<LocalWorkerData>(CharacterType::TYPE_LOCAL_WORKER),
    Kind<NeutralNPCCharacterData>(CharacterType::TYPE_NEUTRAL_NPC),
    Kind<PeasantData>(CharacterType::TYPE_PEASANT),
    Kind<PetData>(CharacterType::TYPE_PET),
    Kind<RecruitData>(CharacterType::TYPE_RECRUIT),
    Kind<SatelliteCharacterData>(CharacterType::TYPE_SATELLITE),
};
}  // namespace

// A standard exception from creation or InitAttributes is logged with the character's id and its
// cause, then replaced by the general "not supported" error. To learn the real reason, read the
// log.
Ref<AbstractCharacterData> CharacterFactory::CreateCharacterFromData(const RawCharacterData& raw) {
    const std::string unsupported = "Type '" + raw.type + "' is not supported";
    Ref<AbstractCharacterData> character;
    try {
        auto kind = std::ranges::find(kinds, raw.type, &CharacterKind::type);
        if (kind == std::end(kinds)) throw DataError(unsupported);
        character = kind->make();
        character->InitAttributes(raw);
    } catch (const std::exception& error) {
        Logger::LogError("[library] create character " + std::to_string(raw.id) + " error. " + error.what());
        throw DataError(unsupported);
    }
    // Stands outside the try block, so an error from here reaches the caller unchanged and isn't
    // logged by this method.
    character->Init(raw);
    return character;
}
