#pragma once
#include <string_view>

// Walks over JSON text and builds nothing: to find a part before it is read. Throws DataError where it cannot go on;
// whether the parts are sound JSON is for their reader to say.
class JsonScan {
public:
    explicit JsonScan(const char* text) : _at(text) {}  // ends with a 0, as a std::string does

    void Enter();                      // into an object
    bool Next(std::string_view& key);  // to its next member; the key as written
    std::string_view Value();          // passes the value at hand
    void Expect(char c);
    void End();  // nothing follows

private:
    void Space() {
        while (*_at == ' ' || *_at == '\n' || *_at == '\r' || *_at == '\t') ++_at;
    }
    std::string_view String();
    const char* _at;
    bool _first = false;
};
