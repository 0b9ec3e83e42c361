/*
 * Fills records from a parser's events by means of tables that give each member's name, kind and
 * byte offset; the same tables serve to get, set and move members. Reader keeps a stack of frames,
 * one for each open map or list that isn't skipped. Key, or Next within a list, sets _kind and
 * _place, and the event that follows stores its value there or throws DataError. Events must come
 * in document order, with a Key before each value of a map and an end for each start. While
 * _skipped isn't 0, events store nothing and serve just to find the end of the skipped value.
 */
#include "engine/records/Record.h"
#include <atomic>
#include <charconv>
#include <cstring>
#include <limits>
#include <unordered_map>

int ToInt(std::string_view key) {
    int value = 0;
    auto [end, error] = std::from_chars(key.data(), key.data() + key.size(), value);
    // from_chars stops at the first character that is no digit, so the end must be compared too:
    // 12a, an empty key and 99999999999 all throw.
    if (error != std::errc() || end != key.data() + key.size())
        throw DataError("want a whole number as key, got '" + std::string(key.substr(0, 40)) + "'");
    return value;
}

RecordTable::RecordTable(const char* name, const RecordTable* base, ptrdiff_t place) : _name(name) {
    if (base) _fields = base->_fields;
    // Offsets in the base's table count from the base part, which need not begin the derived
    // record: with the base at 16, its member at 8 lies at 24.
    for (Field& field : _fields) field.place += place;
}

// Pairs the written names with the members by position. Names are kept as views, so the list must
// live as long as the table; RECORD passes a string literal.
void RecordTable::AddFields(const char* names, const Field* fields, size_t count) {
    for (size_t i = 0; i < count; ++i) {
        while (*names == ' ' || *names == ',') ++names;
        const char* end = names;
        while (*end && *end != ',') ++end;
        std::string_view name(names, end - names);
        if (name.ends_with('_')) name.remove_suffix(1);
        _fields.push_back({name, fields[i].kind, fields[i].place});
        names = end;
    }
    // Slot i first guesses field i, the record's own order, until a document teaches otherwise.
    // The extra slot serves a key that comes after the last field; it starts as the field count,
    // which means no guess.
    _next.resize(_fields.size() + 1);
    for (size_t i = 0; i < _next.size(); ++i) _next[i] = static_cast<uint16_t>(i);
}

// Keys are short: comparing them in place beats a call.
static inline bool Same(std::string_view a, std::string_view b) {
    if (a.size() != b.size()) return false;
    const char *x = a.data(), *y = b.data();
    auto differ = [&]<class T>(T, size_t at) {
        T one, two;
        std::memcpy(&one, x + at, sizeof one);
        std::memcpy(&two, y + at, sizeof two);
        return one != two;
    };
    const size_t size = a.size();
    if (size >= 8) {
        // Whole words first, then the last 8 bytes, which may overlap them: 13 characters are
        // compared as 0 to 7 and 5 to 12.
        for (size_t at = 0; at + 8 < size; at += 8)
            if (differ(uint64_t{}, at)) return false;
        return !differ(uint64_t{}, size - 8);
    }
    if (size >= 4) return !differ(uint32_t{}, 0) && !differ(uint32_t{}, size - 4);
    for (size_t at = 0; at < size; ++at)
        if (x[at] != y[at]) return false;
    return true;
}

const Field* RecordTable::Find(std::string_view key, size_t& after) const {
    // The guess changes even in a const table, hence the atomic. It is checked against the name,
    // so a stale one costs a search but never gives a wrong field, and relaxed order is enough.
    const size_t at = std::atomic_ref(_next[after]).load(std::memory_order_relaxed);
    if (at == _fields.size() || !Same(_fields[at].name, key)) return Search(key, after);
    after = at + 1;
    return &_fields[at];
}

// Goes once round the table from `after`: with 5 fields and `after` at 3 it tries 3, 4, 0, 1, 2.
// An unknown key leaves `after` alone, so the key behind it is still guessed from the same place.
const Field* RecordTable::Search(std::string_view key, size_t& after) const {
    size_t at = after;
    for (size_t i = 0, n = _fields.size(); i < n; ++i, ++at) {
        if (at >= n) at = 0;
        const Field& field = _fields[at];
        if (!Same(field.name, key)) continue;
        // Needs the old `after`: the slot tells which field came behind the one found before.
        std::atomic_ref(_next[after]).store(static_cast<uint16_t>(at), std::memory_order_relaxed);
        after = at + 1;
        return &field;
    }
    return nullptr;
}

void Reader::Fail(const std::string& got) const {
    static const char* const names[] = {"bool",      "int",    "short",    "uint", "long", "float", "double", "text",
                                        "any value", "record", "optional", "list", "map",  "map",   "record", "value"};
    const std::string path = Path();
    if (_kind->fault) throw DataError(_kind->fault + (" at " + path));
    throw DataError(path + (path.empty() ? "want " : ": want ") + names[_kind->form] + ", got " + got);
}

std::string Reader::Path() const {
    std::string path;
    for (const Frame* frame = _frames + 1; frame <= _top; ++frame)
        path += frame->list ? "[" + std::to_string(frame->index) + "]"
                            : (path.empty() ? "" : ".") + std::string(frame->key);
    return path;
}

// _skipped is 1 when one value is to be passed over, and 2 or more within a skipped map or list. A
// plain value ends the skip at 1; further in, that is left to EndMap.
bool Reader::Skipping() {
    if (!_skipped) return false;
    if (_skipped == 1) _skipped = 0;
    return true;
}

// In a map, Key has already made the place; a list makes its element here. The index goes up
// before the type is checked, so Path names the element that fails.
void Reader::Next() {
    if (_top->list) {
        ++_top->index;
        _kind = _top->kind->of;
        _place = _top->kind->put(_top->place, {});
    }
    while (_kind->form == Kind::Optional) {
        _place = _kind->put(_place, {});
        _kind = _kind->of;
    }
}

// Doesn't call Next, since that would fill an optional. A null empties a text member, leaves a
// record or map member as it is, and fails for numbers and flags.
void Reader::Null() {
    if (Skipping()) return;
    const bool inList = _top->list;
    if (inList) {
        _kind = _top->kind->of;
        // Counted even if the element is left out, so later paths keep the document's numbering.
        ++_top->index;
    }
    if (_top->given) _top->given->reset(_top->after - 1);
    if (_kind->form == Kind::Text && !inList) static_cast<std::string*>(_place)->clear();
    switch (_kind->form) {
        case Kind::Optional:
        case Kind::Text:
        case Kind::Any:
        case Kind::List:
            if (inList) _top->kind->put(_top->place, {});
            break;
        // a missing element is left out
        case Kind::Record:
        case Kind::Chosen:
        case Kind::Map:
        case Kind::IntMap: break;
        default: Fail("nothing");
    }
}

void Reader::Flag(bool value) {
    if (Skipping()) return;
    Next();
    if (_kind->form == Kind::Flag) *static_cast<bool*>(_place) = value;
    else if (_kind->form == Kind::Any) *static_cast<Value*>(_place) = value;
    else Fail(value ? "true" : "false");
}

void Reader::Int(int64_t value) {
    if (Skipping()) return;
    Next();
    auto store = [&]<class T>(T* place) {
        // Compared before the cast, so nothing wraps: 40000 fails for a short and -1 for an
        // unsigned member.
        if (value < std::numeric_limits<T>::min() || value > std::numeric_limits<T>::max()) Fail(std::to_string(value));
        *place = static_cast<T>(value);
    };
    switch (_kind->form) {
        case Kind::Int: return store(static_cast<int*>(_place));
        case Kind::Short: return store(static_cast<int16_t*>(_place));
        case Kind::UInt: return store(static_cast<uint32_t*>(_place));
        case Kind::Long: return store(static_cast<int64_t*>(_place));
        case Kind::Float: *static_cast<float*>(_place) = static_cast<float>(value); return;
        case Kind::Double: *static_cast<double*>(_place) = static_cast<double>(value); return;
        case Kind::Any:
            *static_cast<Value*>(_place) =
                value == static_cast<int>(value) ? Value(static_cast<int>(value)) : Value(value);
            return;
        default: Fail(std::to_string(value));
    }
}

// A real is never rounded into a whole member: 3.0 fails for an int.
void Reader::Real(double value) {
    if (Skipping()) return;
    Next();
    if (_kind->form == Kind::Float) *static_cast<float*>(_place) = static_cast<float>(value);
    else if (_kind->form == Kind::Double) *static_cast<double*>(_place) = value;
    else if (_kind->form == Kind::Any) *static_cast<Value*>(_place) = value;
    else Fail(std::to_string(value));
}

void Reader::Text(std::string_view value) {
    if (Skipping()) return;
    Next();
    if (_kind->form == Kind::Text) static_cast<std::string*>(_place)->assign(value);
    else if (_kind->form == Kind::Any) *static_cast<Value*>(_place) = std::string(value);
    else Fail("text '" + std::string(value.substr(0, 40)) + "'");
}

void Reader::Foreign(std::string_view bytes) {
    if (Skipping()) return;
    Next();
    if (_kind->form != Kind::Any) Fail("an extension value");
    *static_cast<Value*>(_place) = std::string(bytes);
}

bool Reader::takesAnyKey() const { return _skipped || (_top->kind && _top->kind->form == Kind::Any); }

void Reader::Open(const RecordTable* table, bool list) {
    if (_top == std::end(_frames) - 1) Fail("too many levels");
    *++_top = {_kind, _place, table, 0, {}, -1, list, 0, nullptr};
}

void Reader::Clear(size_t count) {
    _kind->clear(_place);
    // The count comes before the elements do, so the cap keeps a false one from claiming huge
    // memory. Longer lists grow as they fill.
    if (count && _kind->reserve) _kind->reserve(_place, std::min<size_t>(count, 65536));
}

void Reader::StartMap(size_t count) {
    if (_skipped) {
        ++_skipped;
        return;
    }
    Next();
    switch (_kind->form) {
        case Kind::Record: return Open(&_kind->table(), false);
        case Kind::Map:
        case Kind::IntMap: Clear(count); return Open(nullptr, false);
        case Kind::Any: static_cast<Value*>(_place)->MakeMap(); return Open(nullptr, false);
        case Kind::Chosen: {
            Made made = _kind->choose(*this, _place);
            if (!made.record) {
                // No record was made, so the whole map is passed over. It has begun already, hence
                // 2 and not 1: its EndMap brings the count back to 0.
                _skipped = 2;
                return;
            }
            _place = made.record;
            Open(made.table, false);
            _top->given = made.given;
            return;
        }
        default: Fail("a map");
    }
}

void Reader::Key(std::string_view key) {
    if (_skipped) return;
    Frame& frame = *_top;
    frame.key = key;
    if (frame.table) {
        const Field* field = frame.table->Find(key, frame.after);
        if (!field) {
            _skipped = 1;
            return;
        }
        _kind = field->kind;
        _place = static_cast<char*>(frame.place) + field->place;
        // The later of two equal keys holds alone. Long records share bits: that only clears what is clear.
        const uint64_t bit = uint64_t{1} << (frame.after & 63);
        // Without this, a record given twice would keep members from the first. Numbers have no
        // clear and are simply overwritten.
        if (frame.seen & bit && _kind->clear) _kind->clear(_place);
        frame.seen |= bit;
        if (frame.given) frame.given->set(frame.after - 1);
        if (_kind->form == Kind::Own) {
            // The kind reads the text itself; the parser's events for the same value are then
            // skipped.
            _kind->read(_place, ahead);
            _skipped = 1;
        } else if (_kind->forgiving && ahead && ahead[std::strspn(ahead, ": \n\r\t")] != '{') {
            // A value that doesn't begin with a brace, such as [], is passed over. Without text in
            // `ahead` this rule doesn't apply.
            _skipped = 1;
        }
    } else {
        _kind = frame.kind->of;
        // A typed map gives no place for a key it already holds; with int keys, 7 and 07 are the
        // same.
        _place = frame.kind->put(frame.place, key);
        if (!_place) throw DataError(Path() + ": the key is there twice");
    }
}

// An untyped map is searched for each new key only while it is short; a long one is put in order when it ends.
static constexpr size_t longestSearchedMap = 32;

static void KeepLaterOfEqualKeys(Value::Map& map) {
    Value::Map kept;
    kept.reserve(map.size());  // the keys must not move
    std::unordered_map<std::string_view, size_t> places;
    for (auto& entry : map) {
        if (auto known = places.find(entry.first); known != places.end()) {
            // The later value takes the first one's position: a 1, b 2, a 3 becomes a 3, b 2.
            kept[known->second].second = std::move(entry.second);
            continue;
        }
        kept.push_back(std::move(entry));
        places.emplace(kept.back().first, kept.size() - 1);
    }
    map = std::move(kept);
}

void Reader::EndMap() {
    if (_skipped) {
        // The skipped map or list raised the count from 1 to 2 when it began, so coming back to 1
        // means it has ended. An unknown key with {"a":[1]} runs through 1, 2, 3, 2 and then 0.
        if (--_skipped == 1) _skipped = 0;
        return;
    }
    if (_top->kind->form == Kind::Any) {
        auto* map = static_cast<Value*>(_top->place)->As<Value::Map>();
        // The first 32 entries were searched for as they came; from the 33rd on they were only
        // appended and may repeat a key.
        if (map && map->size() > longestSearchedMap) KeepLaterOfEqualKeys(*map);
    }
    --_top;
}

void Reader::StartList(size_t count) {
    if (_skipped) {
        ++_skipped;
        return;
    }
    Next();
    if (_kind->form == Kind::List) Clear(count);
    else if (_kind->form == Kind::Any) static_cast<Value*>(_place)->MakeList();
    else if ((_kind->form == Kind::Map || _kind->form == Kind::IntMap) && ahead &&
             ahead[std::strspn(ahead, "[ \n\r\t")] == ']') {
        _kind->clear(_place);  // some servers write an empty map like an empty list
        _skipped = 2;
        return;
    } else Fail("a list");
    Open(nullptr, true);
}

void Reader::EndList() { EndMap(); }

// Plays a stored value back as events, so it meets the same type and range checks as a document.
// The keys are views into the map, which stays until EndMap.
void Reader::Any(const Value& value) {
    if (auto* flag = value.As<bool>()) Flag(*flag);
    else if (auto* number = value.As<int>()) Int(*number);
    else if (auto* big = value.As<int64_t>()) Int(*big);
    else if (auto* real = value.As<float>()) Real(*real);
    else if (auto* wide = value.As<double>()) Real(*wide);
    else if (auto* text = value.As<std::string>()) Text(*text);
    else if (auto* list = value.As<Value::List>()) {
        StartList();
        for (const Value& element : *list) Any(element);
        EndList();
    } else if (auto* map = value.As<Value::Map>()) {
        StartMap();
        for (auto& [key, element] : *map) {
            Key(key);
            Any(element);
        }
        EndMap();
    } else Null();
}

// Searches from the innermost frame outward, so the nearest record of that type wins. Tables are
// compared by address, so a derived record isn't found by its base's table.
const void* Reader::Holder(const RecordTable& table) const {
    for (const Frame* frame = _top; frame != _frames; --frame)
        if (frame->table == &table) return frame->place;
    return nullptr;
}

const Kind KindOf<Value>::kind{
    Kind::Any, &KindOf<Value>::kind, nullptr, [](void* place, std::string_view key) -> void* {
        auto* value = static_cast<Value*>(place);
        // The pointer holds until the list grows again, which happens only after this element is
        // complete.
        if (auto* list = value->As<Value::List>()) return &list->emplace_back();
        auto& map = *value->As<Value::Map>();
        return map.size() < longestSearchedMap ? &(*value)[key] : &map.emplace_back(key, Value()).second;
    }};

void TakeMembers(const RecordTable& table, void* to, void* from, const GivenMembers& given) {
    for (const Field& field : table.fields()) {
        // A field's position in the table is the bit that Key set. Bits end at 127, so the table
        // may hold at most 128 fields.
        const bool isGiven = given.test(static_cast<size_t>(&field - table.fields().data()));
        void* target = static_cast<char*>(to) + field.place;
        void* source = static_cast<char*>(from) + field.place;
        auto copy = [&]<class T>(T*) { *static_cast<T*>(target) = *static_cast<T*>(source); };
        switch (field.kind->form) {
            case Kind::Flag: copy((bool*)nullptr); break;
            case Kind::Int: copy((int*)nullptr); break;
            case Kind::Short: copy((int16_t*)nullptr); break;
            case Kind::UInt: copy((uint32_t*)nullptr); break;
            case Kind::Long: copy((int64_t*)nullptr); break;
            case Kind::Float: copy((float*)nullptr); break;
            case Kind::Double: copy((double*)nullptr); break;
            case Kind::Text:
                if (isGiven) TakeValue<std::string>(target, source);
                break;
            case Kind::Any:
                if (isGiven) TakeValue<Value>(target, source);
                break;
            default:
                if (isGiven) field.kind->take(target, source);
        }
    }
}

Value GetMember(const RecordTable& table, const void* record, std::string_view name) {
    size_t after = 0;
    const Field* field = table.Find(name, after);
    if (!field) return {};
    const Kind* kind = field->kind;
    const void* place = static_cast<const char*>(record) + field->place;
    if (kind->form == Kind::Optional) {
        place = kind->present(place);
        kind = kind->of;
        if (!place) return {};
    }
    switch (kind->form) {
        case Kind::Flag: return *static_cast<const bool*>(place);
        case Kind::Int: return *static_cast<const int*>(place);
        case Kind::Short: return int{*static_cast<const int16_t*>(place)};
        case Kind::UInt: return int64_t{*static_cast<const uint32_t*>(place)};
        case Kind::Long: return *static_cast<const int64_t*>(place);
        case Kind::Float: return *static_cast<const float*>(place);
        case Kind::Double: return *static_cast<const double*>(place);
        case Kind::Text: return *static_cast<const std::string*>(place);
        case Kind::Any: return *static_cast<const Value*>(place);
        case Kind::List:
            // Lists of ints and of texts can be given as a Value; other lists, maps and records
            // give none.
            if (kind->of->form == Kind::Int) return *static_cast<const std::vector<int>*>(place);
            if (kind->of->form == Kind::Text) return *static_cast<const std::vector<std::string>*>(place);
            return {};
        default: return {};
    }
}

bool SetMember(const RecordTable& table, void* record, std::string_view name, const Value& value) {
    size_t after = 0;
    const Field* field = table.Find(name, after);
    if (!field) return false;
    void* place = static_cast<char*>(record) + field->place;
    if (value.isNone()) {
        // None empties a member whose kind has a clear, such as a list or an optional; numbers and
        // plain texts have none, so the answer is false.
        if (field->kind->clear) field->kind->clear(place);
        return field->kind->clear;
    }
    try {
        // Takes the same path as a document's value: 70000 for a short member throws in Int and
        // gives false here.
        Reader(*field->kind, place).Any(value);
    } catch (const DataError&) {
        return false;
    }
    return true;
}
