#pragma once
#include <fmt/format.h>
#include "engine/core/Dictionary.h"
#include "engine/core/Failure.h"
#include "foundation/Logger.h"

// For records of which there may be only one with an id.
template<class V>
void AddNew(Dictionary<int, V>& records, int id, V record, const char* what) {
    if (records.contains(id)) throw DataError(std::string("There are two of ") + what + " " + std::to_string(id));
    records[id] = std::move(record);
}

// By its id or, without one, by its place in the list.
template<class R>
std::string NameOf(const R& record, size_t place) {
    if constexpr (requires { record.id.has_value(); }) return std::to_string(record.id.value_or(0));
    else if constexpr (requires { record.id; }) return fmt::format("{}", record.id);
    else return "no. " + std::to_string(place);
}

// Makes something of each record. One that can't be used is left out by itself, and keeps nobody out of the game: the
// log names it in the words of `fault`, where {0} is the record, {1} the reason and {2} its class.
template<class R, class F>
void MakeEach(std::vector<R>& records, const char* fault, F make, void (*log)(const std::string&) = &Logger::LogError) {
    for (R& record : records) {
        try {
            make(record);
        } catch (const std::exception& error) {
            log(fmt::format(fmt::runtime(fault), NameOf(record, &record - records.data()), error.what(),
                            ClassName(typeid(error))));
        }
    }
}
