/*
 * Keeps places in an open-addressed hash table, where -1 marks a free slot and a collision moves
 * on to the next one, wrapping at the end.
 */
#include "engine/core/Dictionary.h"

void KeyIndex::Reserve(size_t count) {
    size_t size = 32;
    while (size < count * 3) size *= 2;
    // The size is a power of two, as the masks in Add require; 20 entries get 64 slots.
    _places.assign(size, -1);
    _count = 0;
}

bool KeyIndex::Add(size_t hash, int place) {
    // False means nothing was added and the table must be reserved anew, which clears it. At least
    // half the slots stay free, so the search below ends.
    if (++_count * 2 > _places.size()) return false;
    size_t i = hash & (_places.size() - 1);
    while (_places[i] >= 0) i = (i + 1) & (_places.size() - 1);
    _places[i] = place;
    return true;
}
