#pragma once

// An enumeration whose values templates write by name.
#define NAMED_ENUM(Type, ...)        \
    enum class Type { __VA_ARGS__ }; \
    inline const char* NamesOf(Type) { return #__VA_ARGS__; }
