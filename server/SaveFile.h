#pragma once
#include <atomic>
#include <string>
#include "engine/records/Value.h"

// The player's farm on the disk, for one server at a time. What can't be read is never written over. Beside FILE lie
// FILE.lock and FILE.before, the last state that is safe from a power cut: FILE itself may still be on its way.
class SaveFile {
public:
    explicit SaveFile(std::string path);  // none: nothing is kept. Throws when another server has the file.
    SaveFile(const SaveFile&) = delete;
    ~SaveFile();

    // None: there is no farm yet. A damaged one gives way to the state before it; throws when there is no sound one.
    Value Read();
    bool Write(const std::string& text);      // doesn't wait for the disk; false: errno tells why
    void ReachDisk(const std::string& text);  // waits, on any thread; the next Write tells if it fails

    const std::string path;
    std::string notice;  // what the player must be told about the reading

private:
    Value Recover(const std::string& damaged, const std::string& fault);

    int _lock = -1;
    std::atomic<int> _fault = 0;
};
