/*
 * Fills a place described by a Kind straight from JSON text, with no document tree in between. The
 * parser decodes strings inside ReadJson's own copy of the text and calls Events, which forwards
 * what it meets to a Reader. Text and keys are therefore views into that copy and hold only while
 * ReadJson runs. A syntax error becomes a DataError with a line number.
 */
#include <rapidjson/error/en.h>
#include <rapidjson/reader.h>
#include "engine/records/Record.h"

namespace {
struct Events {
    Reader reader;
    // The same stream the parser reads from, so its src_ tells how far parsing has come.
    rapidjson::InsituStringStream& stream;
    bool Null() {
        reader.Null();
        return true;
    }
    bool Bool(bool value) {
        reader.Flag(value);
        return true;
    }
    bool Int(int value) {
        reader.Int(value);
        return true;
    }
    bool Uint(unsigned value) {
        reader.Int(value);
        return true;
    }
    bool Int64(int64_t value) {
        reader.Int(value);
        return true;
    }
    bool Uint64(uint64_t value) {
        // Above INT64_MAX a number goes on as a double and may lose its last digits; 5000000000
        // still arrives as an integer.
        value > INT64_MAX ? reader.Real(static_cast<double>(value)) : reader.Int(static_cast<int64_t>(value));
        return true;
    }
    bool Double(double value) {
        reader.Real(value);
        return true;
    }
    // The parser calls this only when told to hand numbers over as strings, and ReadJson doesn't
    // set that flag.
    bool RawNumber(const char*, rapidjson::SizeType, bool) { return false; }
    bool String(const char* text, rapidjson::SizeType size, bool) {
        reader.Text({text, size});
        return true;
    }
    bool StartObject() {
        reader.ahead = stream.src_;
        reader.StartMap();
        return true;
    }
    bool Key(const char* text, rapidjson::SizeType size, bool) {
        // The key was ended in place by a zero: for "id" this is text + 3, just past where the
        // closing quote stood.
        reader.ahead = text + size + 1;
        reader.Key({text, size});
        return true;
    }
    bool EndObject(rapidjson::SizeType) {
        reader.EndMap();
        return true;
    }
    bool StartArray() {
        reader.ahead = stream.src_;
        reader.StartList();
        return true;
    }
    bool EndArray(rapidjson::SizeType) {
        reader.EndList();
        return true;
    }
};
}  // namespace

void ReadJson(std::string text, const Kind& kind, void* place) {
    // Counted before parsing, which overwrites parts of the text.
    const auto lines = std::ranges::count(text, '\n');
    text.append(3, '\0');  // a letter that breaks off at the end is read as if it went on
    rapidjson::InsituStringStream stream(text.data());
    Events events{Reader(kind, place), stream};
    rapidjson::Reader parser;
    // Iterative: a hostile text cannot exhaust the stack. In place: keys stay where they are until the end.
    auto result = parser.Parse < rapidjson::kParseInsituFlag | rapidjson::kParseIterativeFlag |
                  rapidjson::kParseValidateEncodingFlag > (stream, events);
    if (!result.IsError()) return;
    // what lies before has been changed in place
    const auto left = std::count(text.begin() + static_cast<ptrdiff_t>(result.Offset()), text.end(), '\n');
    throw DataError("line " + std::to_string(lines - left + 1) + ": " + rapidjson::GetParseError_En(result.Code()));
}
