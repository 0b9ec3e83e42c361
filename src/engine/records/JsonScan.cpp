/*
 * Walks one pointer over JSON text and hands out views into it, so the text must outlive them.
 * Enter comes first, then Next and Value in turn: Next stops behind the colon, and Value has to
 * pass the value before Next is called again. What doesn't fit throws DataError.
 */
#include "engine/records/JsonScan.h"
#include <cstring>
#include <utility>
#include "engine/core/Failure.h"

void JsonScan::Expect(char c) {
    Space();
    if (*_at != c) throw DataError(std::string("no JSON: want '") + c + "'");
    ++_at;
}

void JsonScan::Enter() {
    Expect('{');
    _first = true;
}

bool JsonScan::Next(std::string_view& key) {
    Space();
    if (*_at == '}') {
        ++_at;
        return false;
    }
    if (!std::exchange(_first, false)) {
        Expect(',');
        Space();
    }
    key = String();
    Expect(':');
    return true;
}

std::string_view JsonScan::String() {
    if (*_at != '"') throw DataError("no JSON: want a text");
    const char* start = ++_at;
    while (true) {
        _at += std::strcspn(_at, "\"\\");
        if (*_at == '"') return {start, static_cast<size_t>(_at++ - start)};
        // A backslash takes the character after it along, so an escaped quote doesn't end the
        // text. Checking _at[1] keeps the jump of two from passing the final 0.
        if (!*_at || !_at[1]) throw DataError("no JSON: a text without its end");
        _at += 2;
    }
}

std::string_view JsonScan::Value() {
    Space();
    const char* start = _at;
    int depth = 0;
    do {
        switch (*_at) {
            case '"': String(); break;
            case '{':
            case '[':
                ++depth;
                ++_at;
                break;
            case '}':
            case ']':
                if (--depth < 0) throw DataError("no JSON: want a value");
                ++_at;
                break;
            case 0: throw DataError("no JSON: it ends too early");
            // Within brackets, commas and blanks belong to the value; at depth 0 they end it.
            default: _at += depth ? std::strcspn(_at, "\"{}[]") : std::strcspn(_at, "\"{}[], \n\r\t");
        }
    } while (depth);
    if (_at == start) throw DataError("no JSON: want a value");
    return {start, static_cast<size_t>(_at - start)};
}

void JsonScan::End() {
    Space();
    if (*_at) throw DataError("no JSON: something follows its end");
}
