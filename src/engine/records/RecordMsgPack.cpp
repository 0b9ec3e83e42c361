/*
 * Reads MsgPack bytes into a place described by a Kind, and packs a Value into such bytes. While
 * reading, the library's parser calls Events, which passes values on to a Reader but holds map
 * keys back until they are complete, since MsgPack allows keys of other types than text. Writing
 * walks the Value recursively and appends to a string.
 */
#include <forward_list>
#include <msgpack/null_visitor.hpp>
#include <msgpack/pack.hpp>
#include <msgpack/unpack.hpp>
#include "engine/records/Record.h"

namespace {
struct Events : msgpack::null_visitor {
    explicit Events(const Kind& kind, void* place) : reader(kind, place) {}
    Reader reader;

    bool visit_nil() {
        // A nil key leaves key as start_map_key set it.
        if (!keyDepth) reader.Null();
        return true;
    }
    bool visit_boolean(bool value) {
        keyDepth ? OddKey(value ? "true" : "false") : reader.Flag(value);
        return true;
    }
    bool visit_positive_integer(uint64_t value) {
        // As a key the number becomes its digits; as a value it turns into a double once it no
        // longer fits a signed 64-bit integer.
        if (keyDepth) OddKey(std::to_string(value));
        else if (value > INT64_MAX) reader.Real(static_cast<double>(value));
        else reader.Int(static_cast<int64_t>(value));
        return true;
    }
    bool visit_negative_integer(int64_t value) {
        keyDepth ? OddKey(std::to_string(value)) : reader.Int(value);
        return true;
    }
    bool visit_float32(float value) { return visit_float64(value); }
    bool visit_float64(double value) {
        // A key of 1.5 becomes the text "1.500000", as std::to_string writes six decimals.
        keyDepth ? OddKey(std::to_string(value)) : reader.Real(value);
        return true;
    }
    bool visit_str(const char* text, uint32_t size) {
        // Points into the input bytes, so a text key needs no copy.
        if (keyDepth) key = {text, size};
        else reader.Text({text, size});
        return true;
    }
    bool visit_bin(const char* text, uint32_t size) {
        keyDepth ? OddKey({text, size}) : reader.Text({text, size});
        return true;
    }
    bool visit_ext(const char* bytes, uint32_t size) {
        keyDepth ? OddKey({bytes, size}) : reader.Foreign({bytes, size});
        return true;
    }
    bool start_array(uint32_t count) {
        // An array can be a key too. Its elements then arrive while keyDepth is above zero, and
        // none of them reaches the Reader as a value.
        keyDepth ? OddKey({}) : reader.StartList(count);
        return true;
    }
    bool end_array() {
        if (!keyDepth) reader.EndList();
        return true;
    }
    bool start_map(uint32_t count) {
        keyDepth ? OddKey({}) : reader.StartMap(count);
        return true;
    }
    bool start_map_key() {
        ++keyDepth;
        key = "";
        return true;
    }
    bool end_map_key() {
        // Only the outermost key is reported. For the key {1: 2} the depth runs 1, 2, 1, 0, and
        // the Reader hears of one key, at the last step.
        if (--keyDepth == 0) reader.Key(key);
        return true;
    }
    bool end_map() {
        if (!keyDepth) reader.EndMap();
        return true;
    }
    void parse_error(size_t, size_t at) {
        // Throwing here and in insufficient_bytes ends the parse, so ReadMsgPack needn't look at
        // what msgpack::parse returns.
        throw DataError("broken at byte " + std::to_string(at) + " in " + reader.Path());
    }
    void insufficient_bytes(size_t, size_t at) {
        throw DataError("ends too early, at byte " + std::to_string(at) + " in " + reader.Path());
    }

    void OddKey(std::string asText) {
        // Keys that aren't text pass only where the Reader takes any key; elsewhere they end the
        // reading.
        if (!reader.takesAnyKey()) throw DataError("a key that is no text");
        key = oddKeys.emplace_front(std::move(asText));
    }

    int keyDepth = 0;  // a key may be a map, with keys of its own
    std::string_view key;
    // Owns the texts that key points to. A list never moves its elements, so earlier views stay
    // valid as more keys are added.
    std::forward_list<std::string> oddKeys;
};

// The packer asks its target for a write method, which std::string lacks.
struct Bytes : std::string {
    void write(const char* text, size_t size) { append(text, size); }
};

// MsgPack puts the count before the elements, so a list or map announces its size first and must
// then write exactly that many. Integers go out in the shortest form that holds them: 5 takes a
// single byte.
void Pack(msgpack::packer<Bytes>& out, const Value& value) {
    auto text = [&](const std::string& text) {
        out.pack_str(static_cast<uint32_t>(text.size())).pack_str_body(text.data(), static_cast<uint32_t>(text.size()));
    };
    if (auto* flag = value.As<bool>()) *flag ? out.pack_true() : out.pack_false();
    else if (auto* number = value.As<int>()) out.pack_int64(*number);
    else if (auto* big = value.As<int64_t>()) out.pack_int64(*big);
    else if (auto* real = value.As<float>()) out.pack_float(*real);
    else if (auto* wide = value.As<double>()) out.pack_double(*wide);
    else if (auto* words = value.As<std::string>()) text(*words);
    else if (auto* list = value.As<Value::List>()) {
        out.pack_array(static_cast<uint32_t>(list->size()));
        for (const Value& element : *list) Pack(out, element);
    } else if (auto* map = value.As<Value::Map>()) {
        out.pack_map(static_cast<uint32_t>(map->size()));
        for (auto& [key, element] : *map) {
            text(key);
            Pack(out, element);
        }
    } else out.pack_nil();
}
}  // namespace

void ReadMsgPack(std::string_view bytes, const Kind& kind, void* place) {
    Events events(kind, place);
    size_t end = 0;
    msgpack::parse(bytes.data(), bytes.size(), end, events);
    // The parser stops after one complete value. If that takes 3 of 5 bytes, end is 3 and the rest
    // is refused.
    if (end != bytes.size()) throw DataError("more after the end, at byte " + std::to_string(end));
}

std::string ToMsgPack(const Value& value) {
    Bytes bytes;
    msgpack::packer<Bytes> packer(bytes);
    Pack(packer, value);
    // Moves the buffer out through the base class, which is the return type.
    return std::move(bytes);
}
