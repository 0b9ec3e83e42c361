#pragma once
#include <cstdint>
#include <string>
#include <vector>
#include "foundation/Singleton.h"

// Downloaded pictures, JSON files and sounds on the device. Version H of a file N lies at KIND/N/H/N;
// it is there exactly when its file is.
class CacheManager : public Singleton<CacheManager> {
public:
    Task<> InitFileCache();  // makes the folders and forgets what is old
    void ValidateCache(int64_t utcNow, double lifetimeDays);
    void ValidateCacheDirectory(const std::string& folder, int64_t utcNow, double lifetimeDays);
    void ClearFileCache();
    static bool CheckAvailableSpace(int64_t bytes);

    // Where a file from outside has its place: names never lead out of their folder.
    struct Place {
        std::string fileCachePath, cacheDirectoryPath, localUrl;
    };
    static Place PlaceOf(const std::string& kindFolder, const std::string& url, const std::string& hash);

    std::string imageCachePath, jsonCachePath, soundCachePath;
    std::vector<std::string> cacheDirectories;
    static constexpr int FILE_CACHE_LIFETIME_DAYS = 30;
    static constexpr int BUNDLE_CACHE_LIFETIME_DAYS = 30;

    void OnCreate() override;

private:
    VIEW(CacheManager)
};
