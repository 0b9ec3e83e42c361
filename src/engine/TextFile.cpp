/*
 * Reads a file whole and replaces a file whole. Writing goes to a part file beside the target,
 * which takes the target's name only after its contents are complete; a failure on the way removes
 * the part file and leaves the old target as it was.
 */
#include "engine/TextFile.h"
#include <atomic>
#include <cstdio>
#include <filesystem>
#ifndef _WIN32
#include <unistd.h>
#endif

namespace fs = std::filesystem;

std::optional<std::string> ReadTextFile(const std::string& path) {
    std::error_code error;
    // On Linux fopen can open a folder for reading, so this is asked first.
    if (fs::is_directory(path, error)) return {};
    std::FILE* file = std::fopen(path.c_str(), "rb");
    if (!file) return {};
    std::string contents;
    char part[65536];
    while (size_t size = std::fread(part, 1, sizeof part, file)) contents.append(part, size);
    // fread returns 0 both at the end and on an error; only ferror tells a complete file from a
    // broken read.
    bool whole = !std::ferror(file);
    std::fclose(file);
    if (!whole) return {};
    return contents;
}

bool WriteTextFile(const std::string& path, std::string_view contents) {
    // Atomic, so that two threads writing the same path get different part files; the process id
    // below does the same for two processes.
    static std::atomic<unsigned> count = 0;
    std::error_code error;
    if (auto folder = fs::path(path).parent_path(); !folder.empty()) fs::create_directories(folder, error);
#ifdef _WIN32
    std::string part = path + ".part" + std::to_string(++count);
#else
    std::string part = path + ".part" + std::to_string(getpid()) + "-" + std::to_string(++count);
#endif
    std::FILE* file = std::fopen(part.c_str(), "wb");
    if (!file) return false;
    bool written = std::fwrite(contents.data(), 1, contents.size(), file) == contents.size() && std::fflush(file) == 0;
#ifndef _WIN32
    // The data must reach the disk before the rename, or a power cut could leave the new name on
    // missing contents.
    written = written && fsync(fileno(file)) == 0;
#endif
    // fclose stands first so that the file is closed even after a failed write; its own failure
    // counts too.
    written = std::fclose(file) == 0 && written;
    if (written) fs::rename(part, path, error);
    if (written && !error) return true;
    fs::remove(part, error);
    return false;
}
