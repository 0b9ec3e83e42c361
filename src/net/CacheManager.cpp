/*
 * Keeps downloaded files in one folder for each kind and removes what has grown too old. OnCreate
 * sets the paths; InitFileCache has to follow before ValidateCache or ClearFileCache, since it
 * fills the list of folders that they go through. Age belongs to a file's whole folder, so all its
 * versions go together. PlaceOf only computes paths and touches no disk.
 */
#include "net/CacheManager.h"
#include <fcntl.h>
#include <filesystem>
#include <sys/stat.h>
#include "engine/core/Time.h"
#include "engine/platform/BundleCache.h"
#include "engine/platform/Device.h"
#include "engine/scene/Parts.h"
#include "foundation/Logger.h"

namespace fs = std::filesystem;

PARTS(CacheManager, Component)

// Not the time of its last change: that moves with every new version inside.
static int64_t CreationTime(const std::string& folder) {
#ifdef STATX_BTIME
    struct statx file{};
    // The mask tells whether the file system gave a creation time; without one, the time of the
    // last change has to do.
    if (statx(AT_FDCWD, folder.c_str(), 0, STATX_BTIME, &file) == 0 && file.stx_mask & STATX_BTIME)
        return file.stx_btime.tv_sec;
#endif
    struct stat known{};
    // A failed call gives 0, the start of 1970, so the entry counts as very old.
    return stat(folder.c_str(), &known) == 0 ? known.st_mtime : 0;
}

void CacheManager::OnCreate() {
    Singleton::OnCreate();
    const std::string root = Device::persistentFolder() + "/Cache";
    imageCachePath = root + "/Images";
    jsonCachePath = root + "/Json";
    soundCachePath = root + "/Sounds";
}

Task<> CacheManager::InitFileCache() {
    // Days become seconds: 30 * 86400 = 2592000.
    BundleCache::SetExpiration(int64_t{BUNDLE_CACHE_LIFETIME_DAYS} * 86400);
    cacheDirectories = {imageCachePath, soundCachePath, jsonCachePath};
    const int64_t now = Time::utcMilliseconds() / 1000;
    for (auto& folder : cacheDirectories) {
        if (fs::exists(folder)) ValidateCacheDirectory(folder, now, FILE_CACHE_LIFETIME_DAYS);
        else fs::create_directories(folder);
    }
    co_return;
}

void CacheManager::ValidateCache(int64_t utcNow, double lifetimeDays) {
    for (auto& folder : cacheDirectories)
        if (fs::exists(folder)) ValidateCacheDirectory(folder, utcNow, lifetimeDays);
}

void CacheManager::ValidateCacheDirectory(const std::string& folder, int64_t utcNow, double lifetimeDays) {
    try {
        // Collected first, because it is unspecified whether a running directory iterator notices
        // removals.
        std::vector<fs::path> old;
        for (auto& file : fs::directory_iterator(folder)) {
            double age = static_cast<double>(utcNow - CreationTime(file.path())) / 86400;
            // Exactly 30 days is not yet too old for a lifetime of 30. A lifetime of 0 takes each
            // folder whatever its age, even one dated ahead of the clock. Loose files stay.
            if (file.is_directory() && (lifetimeDays == 0 || age > lifetimeDays)) old.push_back(file.path());
        }
        for (auto& path : old) fs::remove_all(path);
    } catch (const fs::filesystem_error& failure) {
        // These failures end the clean-up of this folder only, and what is left waits for the next
        // one. Others go to the caller.
        if (failure.code() == std::errc::permission_denied || failure.code() == std::errc::operation_not_permitted)
            Logger::LogError(std::string("[cache] unable validate cache. Unauthorized error. ") + failure.what());
        else if (failure.code() == std::errc::filename_too_long)
            Logger::LogError(std::string("[cache] unable validate cache. Path too long. ") + failure.what());
        else throw;
    }
}

void CacheManager::ClearFileCache() {
    Logger::LogInfo("[cache] clear all file cache");
    ValidateCache(Time::utcMilliseconds() / 1000, 0);
}

bool CacheManager::CheckAvailableSpace(int64_t bytes) {
    float megabytes = static_cast<float>(bytes) / 1024 / 1024;
    // Rounded to hundredths, so 1572864 bytes count as 1.5 megabytes. The free space has to be
    // greater, not just equal.
    return std::nearbyint(double{megabytes} * 100) / 100 < Device::freeDiskMegabytes();
}

// One folder or file: no way up or down, and no longer than a disk takes.
static std::string SafeName(std::string name) {
    for (char& c : name)
        if (static_cast<unsigned char>(c) < ' ' || std::string_view("/\\:*?\"<>|").find(c) != std::string_view::npos)
            c = '_';
    // Dots alone would mean this folder or the one above: ".." becomes ".._", and an empty name
    // "_".
    if (name.find_first_not_of('.') == std::string::npos) name += "_";
    // Keeps the end, where the extension is.
    return name.size() > 200 ? name.substr(name.size() - 200) : name;
}

CacheManager::Place CacheManager::PlaceOf(const std::string& kindFolder, const std::string& url,
                                          const std::string& hash) {
    // Without a slash, rfind gives npos, and npos + 1 is 0, so the whole address is the name.
    const std::string name = SafeName(url.substr(url.rfind('/') + 1));
    // Files of one name in different folders are no versions of each other.
    const std::string rooted = "/" + url, hashFolder = "/" + hash + "/";
    // For "a/H/b/c.png" with hash "H", what follows "/H/" is "b/c.png", so the file lies at
    // KIND/b_c.png/H/c.png. If the hash isn't a folder of the address, the name alone is used.
    const size_t at = hash.empty() ? std::string::npos : rooted.find(hashFolder);
    const std::string folder = at == std::string::npos ? name : SafeName(rooted.substr(at + hashFolder.size()));
    const std::string file = kindFolder + "/" + folder;
    const std::string version = file + "/" + SafeName(hash);
    return {file, version, version + "/" + name};
}
