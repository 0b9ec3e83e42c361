/*
 * Keeps painted pieces on disk, so that they need not be painted again. A caller tries Find,
 * paints on a miss and hands the result to Keep. The first miss opens the folder and locks it, and
 * the destructor sweeps out old files before it lets go. Without a cache folder, each Find misses
 * and Keep merely gives the hash.
 */
#include "server/paint/PaintCache.h"
#include <ctime>
#include <fcntl.h>
#include <fmt/format.h>
#include <fstream>
#include <openssl/evp.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>
#include "engine/core/Failure.h"
#include "engine/platform/Files.h"

// The 32 hex digits of an MD5 and two decimal sizes padded to 10 characters make 52; Keep writes
// this layout and Read cuts it apart.
static const size_t tailSize = 52;  // behind bytes and notes: the hash, and their two sizes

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
    // Waits while another process holds the lock, then looks again, as that process may have
    // painted this very piece meanwhile.
    return _lock >= 0 && flock(_lock, LOCK_EX) == 0 && Read(recipe, piece);
}

void PaintCache::Keep(const std::string& recipe, Piece& piece) const {
    piece.hash = Md5(piece.bytes);
    if (_folder.empty()) return;
    // Written under the thread's own name and renamed at the end, so that threads don't mix their
    // output and readers don't open a file still being written.
    const std::string path = PathOf(recipe), fresh = path + "." + std::to_string(gettid());
    const std::string tail = fmt::format("{}{:10}{:10}", piece.hash, piece.bytes.size(), piece.notes.size());
    std::ofstream(fresh, std::ios::binary) << piece.bytes << piece.notes << tail;
    std::error_code ignored;
    std::filesystem::rename(fresh, path, ignored);
}

std::filesystem::path PaintCache::PathOf(const std::string& recipe) const { return _folder / Md5(recipe + _painters); }

bool PaintCache::Read(const std::string& recipe, Piece& piece) const {
    const std::string path = PathOf(recipe);
    std::string file = Files::Read(path);
    if (file.size() < tailSize) return false;
    const std::string tail = file.substr(file.size() - tailSize);
    const size_t bytes = std::strtoul(tail.substr(32, 10).c_str(), nullptr, 10);
    const size_t notes = std::strtoul(tail.substr(42).c_str(), nullptr, 10);
    // The first test keeps a huge number from wrapping round in the sum. 100 bytes and 8 of notes
    // need a file of 160.
    if (bytes > file.size() || bytes + notes + tailSize != file.size()) return false;  // half written
    piece.notes = file.substr(bytes, notes);
    piece.hash = tail.substr(0, 32);
    file.resize(bytes);
    piece.bytes = std::move(file);
    // Sets the file's time to now; DropUnused goes by it.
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
