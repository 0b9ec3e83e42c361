#pragma once
#include <cstdint>

class Random {
public:
    Random();  // another row of numbers each time
    explicit Random(uint64_t seed) : _state(seed) {}
    static void SeedNewOnes(uint64_t seed);                // those made without a seed then follow from this one
    int Next() { return static_cast<int>(Bits() >> 33); }  // from 0 up
    int Next(int below) {
        return below > 0 ? static_cast<int>((Bits() >> 32) * static_cast<uint64_t>(below) >> 32) : 0;
    }
    int Next(int from, int below) { return from + Next(below - from); }
    double NextDouble() { return static_cast<double>(Bits() >> 11) * 0x1p-53; }  // below 1
    float NextFloat() { return static_cast<float>(Bits() >> 40) * 0x1p-24f; }

private:
    uint64_t Bits() {
        uint64_t z = _state += 0x9E3779B97F4A7C15u;
        z = (z ^ z >> 30) * 0xBF58476D1CE4E5B9u;
        z = (z ^ z >> 27) * 0x94D049BB133111EBu;
        return z ^ z >> 31;
    }
    uint64_t _state;
};
