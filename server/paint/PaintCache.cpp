#include "server/paint/PaintCache.h"
#include <fcntl.h>
#include <openssl/evp.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>
#include <ctime>
#include <fstream>
#include "engine/Bundle.h"
#include "engine/Failure.h"
#include "engine/Files.h"

std::string Md5(std::string_view bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    if (!EVP_Digest(bytes.data(), bytes.size(), digest, &size, EVP_md5(), nullptr)) {
        throw DataError("no MD5 on this machine");
    }
    std::string text;
    for (unsigned i = 0; i < size; ++i) {
        text += "0123456789abcdef"[digest[i] >> 4];
        text += "0123456789abcdef"[digest[i] & 15];
    }
    return text;
}

PaintCache::PaintCache(std::string painters) : _painters(std::move(painters)) {
    const char *cache = std::getenv("XDG_CACHE_HOME"), *home = std::getenv("HOME");
    if (cache && *cache) _folder = std::filesystem::path(cache) / "larkfield/painted";
    else if (home && *home) _folder = std::filesystem::path(home) / ".cache/larkfield/painted";
}

PaintCache::~PaintCache() {
    if (_lock < 0) return;
    DropUnused();
    close(_lock);
}

bool PaintCache::Find(const std::string& recipe, Piece& piece) {
    if (_folder.empty()) return false;
    if (Read(recipe, piece)) return true;
    if (_lock >= 0) return false;
    std::error_code ignored;
    std::filesystem::create_directories(_folder, ignored);
    _lock = open(_folder.c_str(), O_RDONLY | O_CLOEXEC);
    return _lock >= 0 && flock(_lock, LOCK_EX) == 0 && Read(recipe, piece);
}

void PaintCache::Keep(const std::string& recipe, Piece& piece) const {
    piece.hash = Md5(piece.bytes);
    if (_folder.empty()) return;
    const std::string path = PathOf(recipe), fresh = path + "." + std::to_string(gettid());
    std::ofstream(fresh, std::ios::binary) << WriteBundle("piece",
        {{"bytes", BundleData, piece.bytes}, {"notes", BundleData, piece.notes}, {"hash", BundleData, piece.hash}});
    std::error_code ignored;
    std::filesystem::rename(fresh, path, ignored);
}

std::filesystem::path PaintCache::PathOf(const std::string& recipe) const { return _folder / Md5(_painters + recipe); }

bool PaintCache::Read(const std::string& recipe, Piece& piece) const {
    const std::string path = PathOf(recipe), file = Files::Read(path);
    try {
        const auto entries = ReadBundle(file).entries;
        if (entries.size() != 3) return false;
        piece = {std::string(entries[0].bytes), std::string(entries[1].bytes), std::string(entries[2].bytes)};
    } catch (const DataError&) {
        return false;  // a half-written one is painted anew
    }
    utimensat(AT_FDCWD, path.c_str(), nullptr, 0);
    return true;
}

void PaintCache::DropUnused() const {
    const std::time_t monthAgo = std::time(nullptr) - 30 * 86400;
    std::error_code ignored;
    for (auto& entry : std::filesystem::directory_iterator(_folder, ignored))
        if (struct stat file; stat(entry.path().c_str(), &file) == 0 && file.st_mtime < monthAgo) {
            std::filesystem::remove(entry.path(), ignored);
        }
}
