/*
 * Holds one piece of loosely typed data, from nothing or a number up to nested lists and maps, and
 * writes it as JSON. Maps are searched from front to back and keep the order in which keys were
 * added, which is also the order in the output. Writing recurses: JsonWriter finds the held type
 * and calls itself for nested values.
 */
#include "engine/records/Value.h"
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

Value::Value() = default;
Value::Value(bool value) : _value(value) {}
Value::Value(int value) : _value(value) {}
Value::Value(int64_t value) : _value(value) {}
Value::Value(float value) : _value(value) {}
Value::Value(double value) : _value(value) {}
// Without this overload a string literal would turn into a bool, as that conversion ranks above
// one to std::string. The pointer must not be null.
Value::Value(const char* value) : _value(std::string(value)) {}
Value::Value(std::string value) : _value(std::move(value)) {}
Value::Value(List value) : _value(std::move(value)) {}
Value::Value(const Value&) = default;
Value::Value(Value&&) noexcept = default;
Value::~Value() = default;
// The argument is complete before the old content goes, so a value can be assigned one of its own
// elements: v = v["a"]. The old content dies with the argument.
Value& Value::operator=(Value other) noexcept {
    _value.swap(other._value);
    return *this;
}

// Like MakeMap, drops whatever was held, so references into the old content end here.
Value::List& Value::MakeList() { return _value.emplace<List>(); }
Value::Map& Value::MakeMap() { return _value.emplace<Map>(); }

Value& Value::operator[](std::string_view key) {
    if (isNone()) MakeMap();
    // Only nothing turns into a map by itself; on a number, text or list std::get throws
    // std::bad_variant_access.
    auto& map = std::get<Map>(_value);
    for (auto& [name, value] : map)
        if (name == key) return value;
    return map.emplace_back(std::string(key), Value()).second;
}

const Value* Value::Find(std::string_view key) const {
    if (auto* map = As<Map>())
        for (auto& [name, value] : *map)
            if (name == key) return &value;
    return nullptr;
}

const Value& Value::At(std::string_view key) const {
    // One shared empty value for all misses. It finds nothing in turn, so At("a").At("b") is valid
    // even where "a" is absent.
    static const Value none;
    const Value* value = Find(key);
    return value ? *value : none;
}

using Writer = rapidjson::Writer<rapidjson::StringBuffer>;

namespace {
struct JsonWriter {
    Writer& out;
    void Text(const std::string& text) { out.String(text.data(), static_cast<rapidjson::SizeType>(text.size())); }
    void operator()(std::monostate) { out.Null(); }
    void operator()(bool value) { out.Bool(value); }
    void operator()(int value) { out.Int(value); }
    void operator()(int64_t value) { out.Int64(value); }
    // Widened first, so 0.1f comes out as 0.10000000149011612.
    void operator()(float value) { out.Double(value); }
    void operator()(double value) { out.Double(value); }
    void operator()(const std::string& value) { Text(value); }
    void operator()(const Value::List& list) {
        out.StartArray();
        for (auto& value : list) Write(value);
        out.EndArray();
    }
    void operator()(const Value::Map& map) {
        out.StartObject();
        for (auto& [name, value] : map) {
            Text(name);
            Write(value);
        }
        out.EndObject();
    }
    void Write(const Value& value);
    template<class T>
    bool Try(const Value& value) {
        // The result says whether T was the held type, which lets the chain in Write stop at the
        // first match.
        auto* v = value.As<T>();
        if (v) (*this)(*v);
        return v;
    }
};

void JsonWriter::Write(const Value& value) {
    Try<std::monostate>(value) || Try<bool>(value) || Try<int>(value) || Try<int64_t>(value) || Try<float>(value) ||
        Try<double>(value) || Try<std::string>(value) || Try<Value::List>(value) || Try<Value::Map>(value);
}

}  // namespace

std::string Value::ToJson() const {
    rapidjson::StringBuffer buffer;
    Writer writer(buffer);
    JsonWriter{writer}.Write(*this);
    return {buffer.GetString(), buffer.GetSize()};
}
