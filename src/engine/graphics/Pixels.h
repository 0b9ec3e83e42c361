#pragma once
#include <cstddef>
#include <cstdint>
#include <new>
#include <vector>

// Memory of large pictures comes in large pages: touching it first costs more than decoding into it.
// So it isn't cleared either: PixelBytes(size) holds anything, PixelBytes(size, 0) is empty.
void* TakePixelMemory(size_t size);
void FreePixelMemory(void* memory);

template<class T>
struct PixelMemory {
    using value_type = T;
    PixelMemory() = default;
    template<class U>
    PixelMemory(const PixelMemory<U>&) {}
    T* allocate(size_t count) { return static_cast<T*>(TakePixelMemory(count * sizeof(T))); }
    void deallocate(T* memory, size_t) { FreePixelMemory(memory); }
    template<class U>
    void construct(U* place) {
        ::new (static_cast<void*>(place)) U;
    }
    template<class U, class V>
    void construct(U* place, const V& value) {
        ::new (static_cast<void*>(place)) U(value);
    }
    template<class U>
    bool operator==(const PixelMemory<U>&) const {
        return true;
    }
};
using PixelBytes = std::vector<uint8_t, PixelMemory<uint8_t>>;
