#pragma once
#include "engine/records/Record.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Templates.h"

// "constexpr const char* TypeName() [T = TextField]" -> "TextField"
std::string_view ShortTypeName(std::string_view type);

// What a part is to a layout that asks for it, where its class doesn't tell.
enum class PartRole : uint8_t { None, Aside, Title, Close, Head, Minor, Short, List };

// One named part or setting of a view class.
struct Part {
    std::string_view name;
    intptr_t place;                                                  // from the component's start
    void (*read)(void* to, const Value& value) = nullptr;            // a setting: how a template gives it ...
    void (*copy)(void* to, const void* from) = nullptr;              // ... and a copy takes it over
    const char* type = nullptr;                                      // a reference: the class wanted,
    Object* (*get)(void* place, size_t index) = nullptr;             // and the way in; a list has several
    void (*set)(void* place, size_t index, Object* part) = nullptr;  // a list takes one more, or none for all
    bool list = false;
    bool optional = false;
    PartRole role = PartRole::None;

    void* of(Component& component) const { return reinterpret_cast<char*>(&component) + place; }
    std::string_view wanted() const { return ShortTypeName(type); }
};

// How a template writes a setting; by default as its record kind. Assets are written as their name or path.
template<class T>
void ReadSetting(T& place, const Value& value) {
    Reader(KindOf<T>::kind, &place).Any(value);
}
void ReadSetting(float& place, const Value& value);
void ReadSetting(Vec2& place, const Value& value);   // [x, y], or one number for both
void ReadSetting(Rect& place, const Value& value);   // [x, y, width, height]
void ReadSetting(Color& place, const Value& value);  // "F6B22E" or "F6B22E80"
template<class E>
    requires std::is_enum_v<E>
void ReadSetting(E& place, const Value& value) {
    place = static_cast<E>(EnumIndex(NamesOf(E()), value));
}
int EnumIndex(const char* names, const Value& value);

// What a setting of this type refers to lies outside the tree: a sprite, a texture. `ReadSetting` then finds it by
// name.
class Sprite;
class Texture;
template<class T>
constexpr bool isAsset = false;
template<>
inline constexpr bool isAsset<Sprite> = true;
template<>
inline constexpr bool isAsset<Texture> = true;
void ReadSetting(Ref<Sprite>& place, const Value& value);
void ReadSetting(Ref<Texture>& place, const Value& value);

struct OptionalMark {
} inline OPTIONAL;  // in PARTS: those after it may be missing

struct RoleMark {
    PartRole role;
};
// in PARTS, before the part
inline RoleMark TITLE{PartRole::Title}, CLOSE{PartRole::Close}, HEAD{PartRole::Head}, SHORT{PartRole::Short},
    LIST{PartRole::List};
inline RoleMark MINOR{PartRole::Minor};  // a button or number that isn't what matters most
inline RoleMark ASIDE{PartRole::Aside};  // it has no place of its own

class PartList {
public:
    template<class... T>
    void Add(const char* names, T&... parts) {
        const Part own[] = {Make(parts)..., {}};
        AddParts(names, own, sizeof...(T));
    }
    std::vector<Part> parts;

private:
    template<class T>
    static intptr_t At(T& part) {
        return reinterpret_cast<intptr_t>(&part);
    }
    // A component begins with its Object, so a part's class may be only declared here.
    template<class T>
        requires(!isAsset<T>)
    static Part Make(Ref<T>& part) {
        return {
            {},
            At(part),
            nullptr,
            nullptr,
            TypeName<T>(),
            [](void* place, size_t) { return reinterpret_cast<Object*>(static_cast<Ref<T>*>(place)->get()); },
            [](void* place, size_t, Object* object) { *static_cast<Ref<T>*>(place) = reinterpret_cast<T*>(object); }};
    }
    template<class T>
        requires(!isAsset<T>)
    static Part Make(std::vector<Ref<T>>& parts) {
        return {{},
                At(parts),
                nullptr,
                nullptr,
                TypeName<T>(),
                [](void* place, size_t i) {
                    auto& v = *static_cast<std::vector<Ref<T>>*>(place);
                    return i < v.size() ? reinterpret_cast<Object*>(v[i].get()) : nullptr;
                },
                [](void* place, size_t, Object* object) {
                    auto& list = *static_cast<std::vector<Ref<T>>*>(place);
                    if (object) list.emplace_back(reinterpret_cast<T*>(object));
                    else list.clear();
                },
                true};
    }
    static Part Make(OptionalMark&) { return {}; }
    static Part Make(RoleMark& mark) {
        Part part{};
        part.role = mark.role;
        return part;
    }
    template<class T>
    static Part Make(T& setting) {
        return {{},
                At(setting),
                [](void* to, const Value& value) { ReadSetting(*static_cast<T*>(to), value); },
                [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); }};
    }
    void AddParts(const char* names, const Part* parts, size_t count);
};

#define PARTS(Class, Base, ...)                                                                 \
    Component* Class::MakeView() { return new Class; }                                          \
    void Class::OwnParts(PartList& list) { list.Add(#__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__); } \
    const ViewClass Class::_viewClass{#Class, #Base, &Class::MakeView,                          \
                                      static_cast<void (Component::*)(PartList&)>(&Class::OwnParts)};
