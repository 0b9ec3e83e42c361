/*
 * Keeps the farm as JSON text in one file, guarded by a lock that is held as long as the object
 * lives. Read parses the file and turns to Recover when the text is damaged, which puts back the
 * ".before" copy. Write stores the current state quickly, while ReachDisk renews ".before" and
 * leaves any error in _fault for the next Write to report.
 */
#include "server/SaveFile.h"
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <sys/file.h>
#include <unistd.h>
#include "engine/platform/Files.h"
#include "engine/records/Record.h"
#include "server/Json.h"

namespace {
// Valid JSON isn't enough: "{}" parses, but lacks the blocks and throws the same DataError as
// broken text, so both lead to Recover.
Value FarmOf(const std::string& text) {
    Value farm = FromJson<Value>(text);
    for (const char* block : {"user", "resources", "objects", "own"})
        if (!farm.At(block).As<Value::Map>()) throw DataError(std::string("it has no \"") + block + '"');
    return farm;
}
}  // namespace

SaveFile::SaveFile(std::string file) : path(std::move(file)) {
    if (path.empty()) return;
    // An error here is dropped, because opening the lock file in the same directory then fails and
    // gives the reason.
    std::error_code toldByOpen;
    std::filesystem::create_directories(std::filesystem::absolute(path).parent_path(), toldByOpen);
    // O_CLOEXEC keeps the descriptor out of programs started from here; one that inherited it
    // would hold the lock after this process has ended.
    _lock = open((path + ".lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (_lock < 0) throw std::runtime_error("No farm can be kept in " + path + ": " + std::strerror(errno));
    if (flock(_lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
        // The destructor doesn't run when a constructor throws, so the descriptor is closed by
        // hand.
        close(_lock);
        throw std::runtime_error("The game is running already, with the farm in " + path);
    }
}

SaveFile::~SaveFile() {
    if (_lock >= 0) close(_lock);
}

Value SaveFile::Read() {
    // A link that leads nowhere is a farm on a disk that isn't there.
    if (path.empty() || !std::filesystem::exists(std::filesystem::symlink_status(path))) return {};
    std::ifstream file(path, std::ios::binary);
    // Opening a directory as a stream can succeed, hence the second test.
    if (!file || !std::filesystem::is_regular_file(path)) {
        const std::string reason = file ? "it is no file" : std::strerror(errno);
        throw std::runtime_error("The farm in " + path + " can't be read (" + reason + "). It stays as it is.");
    }
    const std::string text(std::istreambuf_iterator<char>(file), {});
    try {
        return FarmOf(text);
    } catch (const DataError& fault) {
        return Recover(text, fault.what());
    }
}

Value SaveFile::Recover(const std::string& damaged, const std::string& fault) {
    const std::string trouble = "The farm in " + path + " is damaged (" + fault + ").\n";
    const std::string before = Files::Read(path + ".before");
    Value farm;
    try {
        farm = FarmOf(before);
    } catch (const DataError&) {
        throw std::runtime_error(trouble + "It stays as it is: mend it, or move it away to begin a new one.");
    }
    std::string copy = path + ".broken";
    // Earlier damaged copies are kept: after ".broken" come ".broken-2", ".broken-3" and so on.
    for (int number = 2; std::filesystem::exists(copy); ++number) copy = path + ".broken-" + std::to_string(number);
    // The damaged text is copied first; if that fails, the farm's own file isn't touched.
    if (!Files::Write(copy, damaged) || !Files::Write(path, before))
        throw std::runtime_error(trouble + "Its last sound state is in " + path + ".before, but can't be put back.");
    notice = trouble + "The game goes on from its last sound state; the damaged file is now " + copy;
    return farm;
}

bool SaveFile::Write(const std::string& text) {
    if (path.empty()) return true;
    // Taking and clearing the error is one atomic step, as ReachDisk may run on another thread.
    // The error is reported once, and this text isn't written.
    if (const int fault = _fault.exchange(0)) {
        errno = fault;
        return false;
    }
    // What lies beside a new farm was another's.
    std::error_code none;
    // ".before" comes first: if it fails, the farm's file still doesn't exist and the next Write
    // tries both again.
    if (!std::filesystem::exists(path, none) && !Files::Write(path + ".before", text)) return false;
    return Files::WriteQuickly(path, text);
}

void SaveFile::ReachDisk(const std::string& text) {
    if (!path.empty() && !Files::Write(path + ".before", text)) _fault = errno;
}
