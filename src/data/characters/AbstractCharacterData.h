/*
 * Holds what every kind of character has in common: its texts, speed, phrases, hit areas and
 * looks. A derived class passes its fixed type string to the protected constructor and overrides
 * the few virtual methods in which it differs. The factory calls InitAttributes first and Init
 * second; appearances, unlockers and wares are added afterwards. The icon, the preview and the
 * list item all depend on the default appearance.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/DefinitionItems.h"
#include "data/Forward.h"
#include "engine/core/Object.h"
#include "foundation/Point.h"

class CharacterAppearanceHandler;
class CharacterModel;
class CharacterWareData;
class CharactersHandler;
class IUserData;
struct RawAppearancesLocationData;
struct RawCharacterData;
struct RawCharacterLocationData;
struct RawCharacterPhrase;

// The factory matches these strings exactly against the type in the raw data, so changing one
// stops its records from loading. The satellite's string is "animal".
struct CharacterType {
    static constexpr auto TYPE_AVATAR = "avatar", TYPE_SATELLITE = "animal", TYPE_NEUTRAL_NPC = "neutral_npc",
                          TYPE_HERO = "hero", TYPE_CUSTOM_HERO = "custom_hero", TYPE_PEASANT = "peasant",
                          TYPE_RECRUIT = "recruit", TYPE_PET = "pet", TYPE_LOCAL_WORKER = "local_worker",
                          TYPE_CO_CLIENT = "collection_orders_client";
};

// Built straight from its raw record. The constructor is explicit, but emplace_back in Init can
// still call it.
struct CharacterPhrase {
    explicit CharacterPhrase(const RawCharacterPhrase& raw);

    std::string PhraseAlias;
    float PhraseChance, PhraseHangsSeconds;
};

// One kind of character, or the player's own. The library builds it once.
class AbstractCharacterData : public Object, public IRenderableItem, public IRenderableWareItem {
public:
    ~AbstractCharacterData() override;
    const std::string& type() const { return _type; }
    std::string iconUrl() const { return GetPreviewUrl(); }

    // Overriding this also changes GetPreviewUrl and iconUrl, which go through it.
    virtual AppearanceData* GetDefaultAppearance() const;  // the first free one
    virtual bool canCrossLocationResettle() const { return false; }
    // Runs before Init, so id, alias and the other shared fields still have their defaults here;
    // read them from the raw record instead.
    virtual void InitAttributes(const RawCharacterData&) {}  // what only its kind has

    // As a list item: among what opens with an area.
    BaseRenderableItem* Render(const std::string& itemType) override;
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override;

    void Init(const RawCharacterData& raw);
    AppearanceData* GetAppearance(int appearanceId) const;
    bool hasAppearance(int appearanceId) const { return GetAppearance(appearanceId); }
    std::string GetPreviewUrl() const;  // of its default looks
    // Unlike AddWare, this doesn't look for duplicates: adding an object twice lists it twice.
    void AddUnlocker(AbstractObjectData* object) { unlockers.push_back(object); }
    const std::vector<AbstractObjectData*>& GetUnlockers() const { return unlockers; }
    void AddWare(CharacterWareData* ware);
    const std::vector<CharacterWareData*>& GetWares() const { return _wares; }
    // characters have no tags: any search finds them
    static bool ContainsTag(const std::vector<int>& wanted) { return !wanted.empty(); }

    static constexpr auto EFFECT_PLACE_ID = "character_place",
                          EFFECT_CHANGE_APPEARANCE_ID = "character_change_appearance",
                          EFFECT_REMOVE_ID = "character_remove";

    int id = 0;
    std::string alias, name, description;
    int locationId = 0, QuestIconFileIDId = 0;
    float speed = 0;  // cells in a sixtieth of a second
    // The order matters, because the first match wins in both GetDefaultAppearance and
    // GetAppearance.
    std::vector<Ref<AppearanceData>> appearances;
    // Plain pointers, which don't keep the objects alive; their owner must outlast this character.
    std::vector<AbstractObjectData*> unlockers;
    std::vector<Vec2> walkHitPolygon, swimHitPolygon;
    std::vector<CharacterPhrase> RandomIntervalPhrases, RandomOnTapPhrases;
    // The same fallback as in Init; change both together.
    float SecsBetweenPhrases = 300;
    // Empty if the raw record names no start point, so test it before use.
    std::optional<Point> StartPoint;
    bool NpcCanWalk = false, CanBeSelected = false;

protected:
    explicit AbstractCharacterData(const char* type);

private:
    // Comes from the derived class and not from the raw record, and can't change after
    // construction.
    const std::string _type;
    std::vector<CharacterWareData*> _wares;
};
