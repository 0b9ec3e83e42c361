#pragma once
#include "engine/records/Record.h"

// Members of records by a name that arrives as data.
class ObjectExtension {
public:
    template<class R>
    static bool CheckPropertyExists(const R&, std::string_view propertyName) {
        return Exists(TableOf<R>(), propertyName);
    }

    template<class R>
    static Value GetValueByProperty(const R& record, std::string_view propertyName) {
        return GetMember(record, propertyName);
    }
    // Only a value of exactly this type counts: a float read as an int gives 0. An optional tells none from 0.
    template<class T, class R>
    static T GetValueByProperty(const R& record, std::string_view propertyName) {
        return Cast<T>(GetMember(record, propertyName));
    }
    template<class R>
    static int GetValueByIntProperty(const R& record, std::string_view propertyName) {
        return ToInt(GetMember(record, propertyName));
    }

    // What does not fit is logged and changes nothing.
    template<class R>
    static void SetProperty(R& record, std::string_view propertyName, const Value& value) {
        Set(TableOf<R>(), &record, propertyName, value);
    }

    // Copies what `target` has into the members of the same names.
    template<class R, class S>
    static void UpdateFieldsAndProperties(R& src, const S& target, bool skipNullValues) {
        for (auto& field : TableOf<S>().fields())
            if (Value value = GetMember(target, field.name); !value.isNone() || !skipNullValues)
                SetProperty(src, field.name, value);
    }
    template<class R>
    static void UpdateFieldsAndProperties(R& src, const Dictionary<std::string, Value>& target, bool skipNullValues) {
        for (auto& [name, value] : target)
            if (!value.isNone() || !skipNullValues) SetProperty(src, name, value);
    }

    // From a JSON text; a bad one is logged and gives an empty value.
    template<class T>
    static T ParseTo(const std::string& src) {
        T value{};
        if (!Parse(src, KindOf<T>::kind, &value)) value = T();
        return value;
    }

private:
    template<class T>
    struct Inner {
        using type = T;
    };
    template<class T>
    struct Inner<std::optional<T>> {
        using type = T;
    };
    template<class T>
    static T Cast(const Value& value) {
        auto* found = value.As<typename Inner<T>::type>();
        return found ? T(*found) : T();
    }
    static bool Exists(const RecordTable& table, std::string_view name);
    static int ToInt(const Value& value);
    static void Set(const RecordTable& table, void* record, std::string_view name, const Value& value);
    static bool Parse(const std::string& text, const Kind& kind, void* place);
};
