/*
 * Keeps three tallies by library id, for objects, characters and resource wares. The increase and
 * decrease methods all end in ChangeEntityCount, which works on the table it is handed, and the
 * getters read through Count, which gives 0 for an id without an entry and adds none.
 */
#pragma once
#include "engine/core/Dictionary.h"
#include "engine/core/Object.h"

// How many of each thing the player has: the build menu's limits go by it.
class UserEntityCounter : public Object {
public:
    using Counts = Dictionary<int, int>;  // by library id; never below 0

    int GetObjectCount(int objectId) const { return Count(objectCounts, objectId); }
    int GetCharacterCount(int characterId) const { return Count(characterCounts, characterId); }
    int GetResourceWareCount(int id) const { return Count(resourceWareCounts, id); }
    void IncreaseObject(int id) { ChangeObjectCount(id, 1); }
    void DecreaseObject(int id) { ChangeObjectCount(id, -1); }
    void IncreaseCharacter(int id) { ChangeCharacterCount(id, 1); }
    void DecreaseCharacter(int id) { ChangeCharacterCount(id, -1); }
    void ChangeObjectCount(int id, int delta) { ChangeEntityCount(id, delta, objectCounts); }
    void ChangeCharacterCount(int id, int delta) { ChangeEntityCount(id, delta, characterCounts); }
    void ChangeResourceWareCount(int id, int delta) { ChangeEntityCount(id, delta, resourceWareCounts); }
    static void ChangeEntityCount(int id, int delta, Counts& collection) {
        // A decrease stops at zero and leaves no debt: 2 with a delta of -5 becomes 0, and a later
        // +1 makes 1.
        collection[id] = std::max(Count(collection, id) + delta, 0);
    }

    Counts objectCounts, characterCounts, resourceWareCounts;

private:
    static int Count(const Counts& collection, int id) {
        auto* count = collection.Find(id);
        return count ? *count : 0;
    }
};
