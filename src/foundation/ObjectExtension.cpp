/*
 * Does the work behind the class's templates through tables and kinds, so it needs no record type.
 */
#include "foundation/ObjectExtension.h"
#include "foundation/Logger.h"

bool ObjectExtension::Exists(const RecordTable& table, std::string_view name) {
    size_t guess = 0;
    return table.Find(name, guess);
}

int ObjectExtension::ToInt(const Value& value) {
    // A flag counts as 1 or 0 here, whereas Cast<int> would give 0 for it.
    if (auto* flag = value.As<bool>()) return *flag;
    return Cast<int>(value);
}

void ObjectExtension::Set(const RecordTable& table, void* record, std::string_view name, const Value& value) {
    if (!SetMember(table, record, name, value)) Logger::Log("ObjectExtension GetPropValue propName = null");
}

bool ObjectExtension::Parse(const std::string& text, const Kind& kind, void* place) {
    try {
        ReadJson(text, kind, place);
        return true;
    } catch (const DataError& error) {
        // The place may be half filled by now; ParseTo resets it on false.
        Logger::LogError(error);
        return false;
    }
}
