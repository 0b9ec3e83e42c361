/*
 * Settles once where the content folder is and reads text files in it by relative path, with ""
 * for a refused or unreadable one.
 */
#include "engine/Files.h"
#include <cstdlib>
#include <filesystem>
#include "engine/TextFile.h"

namespace fs = std::filesystem;

const std::string& Files::ContentFolder() {
    // Worked out at the first call and kept, so a later change of the environment variable or of
    // the working directory's content has no effect on the choice.
    static const std::string folder = [] {
        if (const char* given = std::getenv("LARKFIELD_CONTENT")) return std::string(given);
        std::error_code none;
        fs::path program = fs::read_symlink("/proc/self/exe", none).parent_path();
        for (fs::path place : {program / "content", program / ".." / "content", fs::path("content")})
            if (fs::is_directory(place, none)) return fs::canonical(place, none).string();
        return std::string("content");
    }();
    return folder;
}

std::string Files::Content(const std::string& path) {
    // Normalised before the check, so that dots inside the path count: "a/../b" becomes "b" and is
    // read, "a/../../b" becomes "../b" and is refused.
    fs::path inside = fs::path(path).lexically_normal();
    if (inside.is_absolute() || inside.empty() || *inside.begin() == "..") return "";
    return ReadTextFile(ContentFolder() + "/" + inside.string()).value_or("");
}
