#pragma once
#include <string>
#include "engine/core/Failure.h"

// For tables that many files fill before the program starts: which of two entries counts would be chance.
template<class Table, class Entry>
void AddOnce(Table& table, const std::string& name, Entry entry) {
    if (table.contains(name)) AssertFailed(("a second " + name).c_str(), __FILE__, __LINE__);
    table[name] = std::move(entry);
}
