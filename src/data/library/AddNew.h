#pragma once
#include "engine/core/Dictionary.h"
#include "engine/core/Failure.h"

// For records of which there may be only one with an id.
template<class V>
void AddNew(Dictionary<int, V>& records, int id, V record, const char* what) {
    if (records.contains(id)) throw DataError(std::string("There are two of ") + what + " " + std::to_string(id));
    records[id] = std::move(record);
}
