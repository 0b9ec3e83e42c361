#pragma once
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <type_traits>
#include <utility>
#include "engine/core/Failure.h"

#ifdef __clang__
#define BORROWED [[clang::lifetimebound]]  // clang warns where a plain pointer is kept from a passing Ref
#else
#define BORROWED
#endif

class Object;
template<class T>
class Ref;
template<class T>
class Weak;

// What a Weak looks at; it outlives its object.
struct Life {
    Object* object;
    int refs;
};

// The counted base of everything that others hold on to. It comes first among a class's bases,
// so that any pointer to any part of an object leads to it; interfaces need no base at all.
class Object {
public:
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    bool alive() const { return _refs > 0 && !_destroyed; }

    void Retain() const { ++_refs; }
    void Release() const {
        if (--_refs == 0) Bury();
    }
    Life* life() const;

    // Deletes what nobody holds any more. The engine calls it at the end of each frame, never in between:
    // so `this` and plain pointer parameters stay valid through a call, whatever the call lets go.
    static void Sweep();

    // What still lives, by class, for the end of a run. Counts only in debug builds.
    static int ReportAlive();

protected:
    explicit Object(bool reported = true);  // a mere part of another needs no report
    virtual ~Object();
    virtual void AfterNew() {}  // once the object is complete: what a base makes through its subclass's overrides
    void MarkDestroyed() { _destroyed = true; }

private:
    template<class T, class... A>
    friend Ref<T> New(A&&... args);
    void Bury() const;

    mutable int32_t _refs = 1;
    mutable bool _buried = false;
    bool _destroyed = false;
    mutable Life* _life = nullptr;
#ifndef NDEBUG
    Object* _previous = nullptr;
    Object* _next = nullptr;
#endif
};

// What is made while one lives stays to the end on purpose: the list of what still lives leaves it out.
class KeptForGood {
public:
    KeptForGood();
    ~KeptForGood();
    KeptForGood(const KeptForGood&) = delete;
};

// From any class or interface of an object, even one that is only declared here, to its Object:
// in the C++ ABI of all our platforms a vtable tells how far it is to the object's start.
inline Object* ObjectOf(const void* part) {
    const std::ptrdiff_t* vtable;
    std::memcpy(&vtable, part, sizeof vtable);
    return reinterpret_cast<Object*>(static_cast<char*>(const_cast<void*>(part)) + vtable[-2]);
}

template<class T>
constexpr const char* TypeName() {
    return __PRETTY_FUNCTION__;
}

template<class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : _object(object) {
        if (_object) ObjectOf(_object)->Retain();
    }
    Ref(const Ref& other) : Ref(other._object) {}
    Ref(Ref&& other) noexcept : _object(std::exchange(other._object, nullptr)) {}
    template<class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.get())) {}
    template<class U>
    Ref(const Weak<U>& other) : Ref(static_cast<U*>(other)) {}
    ~Ref() {
        if (_object) ObjectOf(_object)->Release();
    }
    Ref& operator=(Ref other) noexcept {
        std::swap(_object, other._object);
        return *this;
    }

    T* operator->() const {
        if (!_object) [[unlikely]]
            ThrowNone(TypeName<T>());
        return _object;
    }
    T& operator*() const { return *operator->(); }

    // A destroyed engine object tests and converts as none; get() and == between objects still know it.
    operator T*() const BORROWED { return _object && ObjectOf(_object)->alive() ? _object : nullptr; }
    T* get() const { return _object; }

    static Ref Adopt(T* object) {
        Ref ref;
        ref._object = object;
        return ref;
    }

private:
    T* _object = nullptr;
};
template<class T>
Ref(T*) -> Ref<T>;
template<class T, class U>
bool operator==(const Ref<T>& a, const Ref<U>& b) {
    return a.get() == b.get();
}
template<class T, class U>
bool operator==(const Ref<T>& a, U* b) {
    return a.get() == b;
}
template<class T>
bool operator==(const Ref<T>& a, std::nullptr_t) {
    return !static_cast<T*>(a);
}

template<class T>
class Weak {
public:
    Weak() = default;
    Weak(T* object) : _object(object), _life(object ? ObjectOf(object)->life() : nullptr) {
        if (_life) ++_life->refs;
    }
    Weak(const Ref<T>& object) : Weak(object.get()) {}
    Weak(const Weak& other) : _object(other._object), _life(other._life) {
        if (_life) ++_life->refs;
    }
    ~Weak() {
        if (_life && --_life->refs == 0) delete _life;
    }
    Weak& operator=(Weak other) noexcept {
        std::swap(_object, other._object);
        std::swap(_life, other._life);
        return *this;
    }

    operator T*() const { return _life && _life->object && _life->object->alive() ? _object : nullptr; }
    T* operator->() const {
        T* object = *this;
        if (!object) [[unlikely]]
            ThrowNone(TypeName<T>());
        return object;
    }

private:
    T* _object = nullptr;
    Life* _life = nullptr;
};

// The only way to make an Object. Its count starts at 1, so a constructor may hand out `this`.
template<class T, class... A>
[[nodiscard]] Ref<T> New(A&&... args) {
    T* object = new T(std::forward<A>(args)...);
    Object* base = object;
    ASSERT(static_cast<void*>(base) == object);  // list the class before its interfaces
    auto ref = Ref<T>::Adopt(object);
    base->AfterNew();
    return ref;
}

template<class T>
bool Alive(T* object) {
    return object && ObjectOf(object)->alive();
}

// The object as another class or interface of its own, or none.
template<class T, class U>
T* As(U* object) {
    return dynamic_cast<T*>(object);
}
template<class T, class U>
T* As(const Ref<U>& object) {
    return dynamic_cast<T*>(static_cast<U*>(object));
}
