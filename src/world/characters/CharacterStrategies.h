#pragma once
#include <string>
#include <vector>
#include "engine/core/Object.h"

class AvatarModel;
class CharacterModel;

// Selects characters and puts first whom a list offers first.
class ICharacterStrategy {
public:
    using Characters = std::vector<Ref<CharacterModel>>;
    virtual Characters GetCharacters(const Characters& characters) const = 0;
};

class CharacterGroupStrategy : public ICharacterStrategy {
public:
    explicit CharacterGroupStrategy(std::string groupName) : groupName(std::move(groupName)) {}
    Characters GetCharacters(const Characters& characters) const override;

private:
    const std::string groupName;
};

// The avatar, the pet that follows it, and then who is active on a location.
class LocationCharactersStrategy : public ICharacterStrategy {
public:
    LocationCharactersStrategy(int locationId, AvatarModel* avatar, CharacterModel* pet)
        : locationId(locationId), avatar(avatar), pet(pet) {}
    Characters GetCharacters(const Characters& characters) const override;

private:
    const int locationId;
    AvatarModel* const avatar;
    CharacterModel* const pet;  // or none
};

class SettlerStrategy : public ICharacterStrategy {
public:
    Characters GetCharacters(const Characters& characters) const override;  // the homeless first
};

class WorkerStrategy : public ICharacterStrategy {
public:
    Characters GetCharacters(const Characters& characters) const override;  // the free first, and among them the hired
};

class CustomizationCharactersStrategy : public ICharacterStrategy {
public:
    Characters GetCharacters(const Characters& characters) const override;
};

// The sections of the character windows.
class CharacterGroup {
public:
    using Groups = std::vector<CharacterGroup>;
    static constexpr auto AVATAR = "avatar", HEROES = "heroes", PETS = "pets", PEASANTS = "peasants";

    explicit CharacterGroup(std::string type) : type(std::move(type)) {}
    static const Groups& GetWorkerGroups();
    static const Groups& GetSettlerGroups();
    static const Groups& GetCustomGroups();
    static const Groups& GetPetGroups();
    ICharacterStrategy::Characters GetCharacters(const ICharacterStrategy::Characters& characters) const {
        return CharacterGroupStrategy(type).GetCharacters(characters);
    }
    std::string GetGroupName() const;

    const std::string type;
};
