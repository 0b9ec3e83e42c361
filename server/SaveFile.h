#pragma once
#include <string>
#include "engine/records/Value.h"

// The player's farm on the disk, for one server at a time. Beside FILE lie FILE.before, the state before the last
// change, and FILE.lock. What can't be read is never written over.
class SaveFile {
public:
    explicit SaveFile(std::string path);  // none: nothing is kept. Throws when another server has the file.
    SaveFile(const SaveFile&) = delete;
    ~SaveFile();

    // None: there is no farm yet. A damaged one gives way to the state before it; throws when there is no sound one.
    Value Read();
    bool Write(const std::string& text);  // false: errno tells why

    const std::string path;
    std::string notice;  // what the player must be told about the reading

private:
    Value Recover(const std::string& damaged, const std::string& fault);

    int _lock = -1;
};
