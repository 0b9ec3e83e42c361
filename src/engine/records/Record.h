#pragma once
#include <bitset>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>
#include "engine/core/Dictionary.h"
#include "engine/core/Failure.h"
#include "engine/records/Value.h"

class Reader;
class RecordTable;
// RECORD defines this friend in one .cpp. Unlike a specialisation it may stand below its first use.
template<class T>
struct RecordTag {
    friend const RecordTable& DescribeRecord(RecordTag);
};
template<class T>
const RecordTable& TableOf() {
    return DescribeRecord(RecordTag<T>{});
}

// How one type of member is read, copied and reached by name.
struct Kind {
    enum Form : uint8_t {
        Flag,
        Int,
        Short,
        UInt,
        Long,
        Float,
        Double,
        Text,
        Any,
        Record,
        Optional,
        List,
        Map,
        IntMap,
        Chosen,
        Own
    };
    Form form;
    const Kind* of = nullptr;  // what an optional, a list or a map holds
    const RecordTable& (*table)() = nullptr;
    // makes and gives the next value inside; none for a key that is there already
    void* (*put)(void* place, std::string_view key) = nullptr;
    void (*clear)(void* place) = nullptr;
    const void* (*present)(const void* place) = nullptr;  // the value inside an optional, or none
    struct Made (*choose)(const Reader&, void* place) = nullptr;
    void (*take)(void* to, void* from) = nullptr;  // moves a value over
    void (*reserve)(void* place, size_t count) = nullptr;
    // reads a value of an odd form from the text behind its key
    void (*read)(void* place, const char* json) = nullptr;
    const char* fault = nullptr;  // said of a value that doesn't fit
    bool forgiving = false;       // a member of JSON that is no object is left empty
};
template<class T>
void TakeValue(void* to, void* from) {
    *static_cast<T*>(to) = std::move(*static_cast<T*>(from));
}

// Which members a document gave, by their place in the record's table: an empty list is given, a null is not.
using GivenMembers = std::bitset<128>;

// A record whose class the data decide: `static Made Choose(const Reader&, std::unique_ptr<B>&)` of its base makes it.
struct Made {
    void* record;
    const RecordTable* table;
    GivenMembers* given = nullptr;  // for a record that wants to know
};
template<class R, class B>
Made Make(std::unique_ptr<B>& place) {
    auto record = new R;
    place.reset(record);
    return {record, &TableOf<R>()};
}

int ToInt(std::string_view key);  // throws DataError

template<class T>
struct KindOf {
    static constexpr Kind kind{.form = Kind::Record,
                               .table = &TableOf<T>,
                               .clear = [](void* place) { *static_cast<T*>(place) = T(); },
                               .take = &TakeValue<T>};
};
template<class D, class K>
void* PutNew(D& dictionary, K&& key) {
    const size_t size = dictionary.size();
    auto& value = dictionary[key];
    return dictionary.size() == size ? nullptr : &value;
}
template<>
struct KindOf<bool> {
    static constexpr Kind kind{Kind::Flag};
};
template<>
struct KindOf<int> {
    static constexpr Kind kind{Kind::Int};
};
template<>
struct KindOf<int16_t> {
    static constexpr Kind kind{Kind::Short};
};
template<>
struct KindOf<uint32_t> {
    static constexpr Kind kind{Kind::UInt};
};
template<>
struct KindOf<int64_t> {
    static constexpr Kind kind{Kind::Long};
};
template<>
struct KindOf<float> {
    static constexpr Kind kind{Kind::Float};
};
template<>
struct KindOf<double> {
    static constexpr Kind kind{Kind::Double};
};
template<>
struct KindOf<std::string> {
    static constexpr Kind kind{Kind::Text};
};
template<>
struct KindOf<Value> {
    static const Kind kind;
};

template<class T>
struct KindOf<std::optional<T>> {
    static constexpr Kind kind{
        Kind::Optional,
        &KindOf<T>::kind,
        nullptr,
        [](void* place, std::string_view) -> void* { return &static_cast<std::optional<T>*>(place)->emplace(); },
        [](void* place) { static_cast<std::optional<T>*>(place)->reset(); },
        [](const void* place) -> const void* {
            auto* o = static_cast<const std::optional<T>*>(place);
            return *o ? &**o : nullptr;
        },
        nullptr,
        &TakeValue<std::optional<T>>};
};
template<class T>
struct KindOf<std::vector<T>> {
    static constexpr Kind kind{
        Kind::List,
        &KindOf<T>::kind,
        nullptr,
        [](void* place, std::string_view) -> void* { return &static_cast<std::vector<T>*>(place)->emplace_back(); },
        [](void* place) { static_cast<std::vector<T>*>(place)->clear(); },
        nullptr,
        nullptr,
        &TakeValue<std::vector<T>>,
        [](void* place, size_t count) { static_cast<std::vector<T>*>(place)->reserve(count); }};
};
template<class T>
struct KindOf<Dictionary<std::string, T>> {
    static constexpr Kind kind{
        Kind::Map,
        &KindOf<T>::kind,
        nullptr,
        [](void* place, std::string_view key) -> void* {
            return PutNew(*static_cast<Dictionary<std::string, T>*>(place), key);
        },
        [](void* place) { static_cast<Dictionary<std::string, T>*>(place)->clear(); },
        nullptr,
        nullptr,
        &TakeValue<Dictionary<std::string, T>>,
        [](void* place, size_t count) { static_cast<Dictionary<std::string, T>*>(place)->reserve(count); }};
};
template<class T>
struct KindOf<Dictionary<int, T>> {
    static constexpr Kind kind{
        Kind::IntMap,
        &KindOf<T>::kind,
        nullptr,
        [](void* place, std::string_view key) -> void* {
            return PutNew(*static_cast<Dictionary<int, T>*>(place), ToInt(key));
        },
        [](void* place) { static_cast<Dictionary<int, T>*>(place)->clear(); },
        nullptr,
        nullptr,
        &TakeValue<Dictionary<int, T>>,
        [](void* place, size_t count) { static_cast<Dictionary<int, T>*>(place)->reserve(count); }};
};

template<class B>
struct KindOf<std::unique_ptr<B>> {
    static constexpr Kind kind{
        Kind::Chosen,
        nullptr,
        nullptr,
        nullptr,
        [](void* place) { static_cast<std::unique_ptr<B>*>(place)->reset(); },
        nullptr,
        [](const Reader& reader, void* place) { return B::Choose(reader, *static_cast<std::unique_ptr<B>*>(place)); },
        &TakeValue<std::unique_ptr<B>>};
};

struct Field {
    std::string_view name;
    const Kind* kind;
    ptrdiff_t place;
};

class RecordTable {
public:
    explicit RecordTable(const char* name, const RecordTable* base = nullptr, ptrdiff_t place = 0);

    // `names` is the written list of the same members. A key that is a C++ word has a `_` after it in the record.
    template<class... T>
    void Add(void* record, const char* names, T&... members) {
        const Field fields[] = {
            {{}, &KindOf<T>::kind, reinterpret_cast<char*>(&members) - static_cast<char*>(record)}...};
        AddFields(names, fields, sizeof...(T));
    }

    // `after`: 0 at first, then the place behind the last field found
    const Field* Find(std::string_view key, size_t& after) const;
    const char* name() const { return _name; }
    const std::vector<Field>& fields() const { return _fields; }

private:
    const Field* Search(std::string_view key, size_t& after) const;
    void AddFields(const char* names, const Field* fields, size_t count);
    const char* _name;
    std::vector<Field> _fields;           // those of the base first
    mutable std::vector<uint16_t> _next;  // which field came there the last time: documents keep an order of their own
};

// Below the record's last member in one .cpp: RECORD(RawCrop, id, grow_time, costs)
#define RECORD(Type, ...) RECORD_TABLE(Type, , __VA_ARGS__)
#define DERIVED_RECORD(Type, Base, ...) RECORD_TABLE(Type, RECORD_BASE(Type, Base), __VA_ARGS__)
#define RECORD_BASE(Type, Base) \
    , &TableOf<Base>(),         \
        reinterpret_cast<char*>(static_cast<Base*>(&list)) - reinterpret_cast<char*>(static_cast<Type*>(&list))
#define RECORD_TABLE(Type, base, ...)                                                                         \
    const RecordTable& DescribeRecord(RecordTag<Type>) {                                                      \
        struct Members : Type {                                                                               \
            void List(RecordTable& table) { table.Add(static_cast<Type*>(this), #__VA_ARGS__, __VA_ARGS__); } \
        };                                                                                                    \
        static const RecordTable made = [] {                                                                  \
            Members list;                                                                                     \
            RecordTable table(#Type base);                                                                    \
            list.List(table);                                                                                 \
            return table;                                                                                     \
        }();                                                                                                  \
        return made;                                                                                          \
    }

// Fills one value from the events of a parser, whatever the format.
class Reader {
public:
    Reader(const Kind& kind, void* place) : _kind(&kind), _place(place) { _frames[0] = {}; }
    Reader(const Reader&) = delete;
    void Null();
    void Flag(bool value);
    void Int(int64_t value);
    void Real(double value);
    void Text(std::string_view value);
    void Foreign(std::string_view bytes);  // a value that only its format knows: it fits no typed member
    void StartMap(size_t count = 0);       // the count is a promise that may be broken
    void Key(std::string_view key);        // the key's text must stay until its map ends
    void EndMap();
    void StartList(size_t count = 0);
    void EndList();
    void Any(const Value& value);  // the events of a value at hand

    bool takesAnyKey() const;     // the map at hand is skipped, or untyped
    std::string Path() const;     // where it stands: crops[17].grow_time
    const char* ahead = nullptr;  // the JSON text at hand: for a Choose that must look into the record first
    // the record under way
    template<class R>
    const R* Inside() const {
        return static_cast<const R*>(Holder(TableOf<R>()));
    }

private:
    struct Frame {
        const Kind* kind;
        void* place;
        const RecordTable* table;
        size_t after;
        std::string_view key;
        int index;
        bool list;
        uint64_t seen;
        GivenMembers* given;
    };
    bool Skipping();
    void Clear(size_t count);
    void Open(const RecordTable* table, bool list);
    void Next();  // makes the place for the coming value
    const void* Holder(const RecordTable& table) const;
    [[noreturn]] void Fail(const std::string& got) const;

    const Kind* _kind;  // of the coming value
    void* _place;
    int _skipped = 0;    // depth below an unknown key
    Frame _frames[101];  // the first is outside of everything
    Frame* _top = _frames;
};

void ReadJson(std::string text, const Kind& kind, void* place);
void ReadMsgPack(std::string_view bytes, const Kind& kind, void* place);
std::string ToMsgPack(const Value& value);
template<class T>
T FromJson(std::string text) {
    T record{};
    ReadJson(std::move(text), KindOf<T>::kind, &record);
    return record;
}
template<class T>
T FromMsgPack(std::string_view bytes) {
    T record{};
    ReadMsgPack(bytes, KindOf<T>::kind, &record);
    return record;
}

// Moves the given members of `from` into `to`, a record of the same table. Plain numbers always count as given.
void TakeMembers(const RecordTable& table, void* to, void* from, const GivenMembers& given);

// Members by name. A missing name gives none; a write that does not fit changes nothing and gives false.
Value GetMember(const RecordTable& table, const void* record, std::string_view name);
bool SetMember(const RecordTable& table, void* record, std::string_view name, const Value& value);
template<class R>
Value GetMember(const R& record, std::string_view name) {
    return GetMember(TableOf<R>(), &record, name);
}
template<class R>
bool SetMember(R& record, std::string_view name, const Value& value) {
    return SetMember(TableOf<R>(), &record, name, value);
}
