/*
 * Reads loosely typed records without failing on a value of the wrong kind. Int by key looks up
 * the member, the other Int narrows it, and Real does the conversion. Lists and maps come back as
 * references into the record, so they last no longer than it does.
 */
#include "server/Json.h"
#include <charconv>
#include <fstream>
#include <sstream>
#include "engine/core/Failure.h"

double Real(const Value& value, double otherwise) {
    if (auto* v = value.As<int>()) return *v;
    if (auto* v = value.As<double>()) return *v;
    if (auto* v = value.As<int64_t>()) return static_cast<double>(*v);
    if (auto* v = value.As<float>()) return *v;
    if (auto* v = value.As<bool>()) return *v;
    if (auto* v = value.As<std::string>()) {
        double number = 0;
        auto [end, error] = std::from_chars(v->data(), v->data() + v->size(), number);
        // The whole text has to be a number: "12" gives 12, "12px" the other value.
        if (error == std::errc() && end == v->data() + v->size()) return number;
    }
    return otherwise;
}

int Int(const Value& value, int otherwise) {
    const double number = Real(value, otherwise);
    // Checked before the cast, which is undefined out of range; NaN fails both comparisons.
    // Fractions are cut off, 2.9 to 2.
    return number >= -2147483648.0 && number <= 2147483647.0 ? static_cast<int>(number) : otherwise;
}

int Int(const Value& record, std::string_view key, int otherwise) { return Int(record.At(key), otherwise); }

std::string Text(const Value& record, std::string_view key) {
    auto* text = record.At(key).As<std::string>();
    return text ? *text : std::string();
}

const Value::List& List(const Value& record, std::string_view key) {
    // Static, so that the reference to it outlives the call.
    static const Value::List none;
    auto* list = record.At(key).As<Value::List>();
    return list ? *list : none;
}

const Value::Map& Map(const Value& record, std::string_view key) {
    static const Value::Map none;
    auto* map = record.At(key).As<Value::Map>();
    return map ? *map : none;
}

std::span<Value> Entries(Value& record, std::string_view key) {
    if (auto* members = record.As<Value::Map>())
        for (auto& [name, value] : *members)
            if (auto* list = value.As<Value::List>(); list && name == key) return *list;
    return {};
}

bool Contains(const Value::List& list, int number) {
    // An entry that is no number counts as 0.
    return std::any_of(list.begin(), list.end(), [&](const Value& value) { return Int(value) == number; });
}

void Erase(Value& map, std::string_view key) {
    if (auto* entries = map.As<Value::Map>()) std::erase_if(*entries, [&](auto& entry) { return entry.first == key; });
}

std::string ReadFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    // An empty file throws too, as inserting no characters sets the failbit.
    if (!file || !(text << file.rdbuf())) throw DataError("cannot read " + path);
    return text.str();
}
