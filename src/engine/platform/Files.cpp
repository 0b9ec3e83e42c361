/*
 * Finds the game's content folder and reads and replaces whole files. Content narrows a path to
 * that folder and hands it to Read, which answers every failure with an empty string. Both writing
 * functions go through Replace, which fills a new file beside the target and then renames it over
 * the old one, so a reader sees either the old bytes or the new.
 */
#include "engine/platform/Files.h"
#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <unistd.h>

namespace fs = std::filesystem;

const std::string& Files::ContentFolder() {
    static const std::string folder = [] {
        // A folder given here is taken without checking that it exists.
        if (const char* given = std::getenv("LARKFIELD_CONTENT")) return std::string(given);
        std::error_code none;
        // If the link can't be read, `program` is empty and the places below are relative to the
        // working directory.
        fs::path program = fs::read_symlink("/proc/self/exe", none).parent_path();
        // installed, built in build/ and in build/sanitized/
        for (fs::path place :
             {program / "content", program / "../content", program / "../../content", fs::path("content")})
            if (fs::is_directory(place, none)) return fs::canonical(place, none).string();
        return std::string("content");
    }();
    return folder;
}

std::string Files::Content(const std::string& path) {
    // Normalizing moves any remaining ".." to the front: "a/../../b" becomes "../b" and is
    // refused, while "a/../b" becomes "b" and is read.
    fs::path inside = fs::path(path).lexically_normal();
    if (inside.is_absolute() || inside.empty() || *inside.begin() == "..") return "";
    return Read(ContentFolder() + "/" + inside.string());
}

std::string Files::Read(const std::string& path) {
    std::string bytes;
    std::error_code none;
    if (!fs::is_regular_file(path, none)) return bytes;
    if (FILE* file = std::fopen(path.c_str(), "rb")) {
        bytes.resize(static_cast<size_t>(fs::file_size(path, none)));
        // The size is only an upper bound here. System files may report a full page and hold a few
        // bytes, so the string is cut to what was read.
        bytes.resize(std::fread(bytes.data(), 1, bytes.size(), file));
        std::fclose(file);
    }
    return bytes;
}

static bool Replace(const std::string& path, std::string_view bytes, bool reachesDisk) {
    std::error_code none;
    if (fs::path(path).has_parent_path()) fs::create_directories(fs::path(path).parent_path(), none);
    // In the same folder, and so on the same file system, which rename needs to replace the target
    // in one step.
    const std::string fresh = path + ".new";
    int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (file < 0) return false;
    bool good = true;
    // write may take only part of the bytes, or be interrupted by a signal; both continue from
    // `done`.
    for (size_t done = 0; good && done < bytes.size();) {
        ssize_t wrote = write(file, bytes.data() + done, bytes.size() - done);
        if (wrote >= 0) done += static_cast<size_t>(wrote);
        else good = errno == EINTR;
    }
    // The bytes must reach the disk before the rename, or a power cut could leave the new name on
    // an incomplete file.
    good = good && (!reachesDisk || fsync(file) == 0);
    // close stands first so that the file is closed even after an earlier error.
    good = close(file) == 0 && good;
    good = good && std::rename(fresh.c_str(), path.c_str()) == 0;
    if (!good) {
        // Removing the new file may change errno, so the first reason is put back for the caller.
        const int reason = errno;
        std::remove(fresh.c_str());
        errno = reason;
        return false;
    }
    if (!reachesDisk) return true;
    if (const int folder = open(fs::absolute(path, none).parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
        folder >= 0) {
        fsync(folder);  // makes the new name last
        close(folder);
    }
    return true;
}

bool Files::Write(const std::string& path, std::string_view bytes) { return Replace(path, bytes, true); }
bool Files::WriteQuickly(const std::string& path, std::string_view bytes) { return Replace(path, bytes, false); }
