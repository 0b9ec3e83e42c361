/*
 * Answers questions about the machine and passes requests on to SDL or the system. Functions
 * stored in the static members, such as urlOpener and reachabilitySource, take precedence where
 * they are set. The persistent folder is worked out at its first use, and the device id and the
 * free space depend on it. Model, system, platform and language are found once and then kept for
 * the whole run.
 */
#include "engine/platform/Device.h"
#include <SDL.h>
#include <chrono>
#include <filesystem>
#include <random>
#include "engine/core/Failure.h"
#include "engine/platform/Files.h"
#ifndef _WIN32
#include <ifaddrs.h>
#include <net/if.h>
#include <sys/socket.h>
#include <sys/utsname.h>
#endif

namespace fs = std::filesystem;

Vec2 Device::screenSize{1280, 720};
Rect Device::safeArea{0, 0, 1280, 720};
std::function<Rect(Vec2)> Device::safeAreaSource;
bool Device::serverIsHere = false;
std::function<bool(const std::string&)> Device::urlOpener;
std::function<void(Vibration)> Device::vibrator;
std::function<Reachability()> Device::reachabilitySource;
std::function<int64_t()> Device::freeDiskSource;

static std::string folder, deviceId;

static std::string NewId() {
    std::random_device random;
    std::string id;
    // Each digit takes four random bits, so the id carries 128 bits.
    for (int i = 0; i < 32; ++i) id += "0123456789abcdef"[random() & 15];
    return id;
}

const std::string& Device::id() {
    if (!deviceId.empty()) return deviceId;
    std::string path = persistentFolder() + "/device-id";
    std::string stored = Files::Read(path);
    // Only 32 small hex digits count as an id. A missing, cut or altered file leads to a new one.
    if (stored.size() == 32 && stored.find_first_not_of("0123456789abcdef") == stored.npos) return deviceId = stored;
    deviceId = NewId();
    // If storing fails, the new id still holds for this run, but the next start will make another.
    if (!Files::Write(path, deviceId)) Log(LogKind::Warning, "The device id could not be stored in " + path);
    return deviceId;
}

const std::string& Device::model() {
    static const std::string text = [] {
        // The first path names the product on PCs, the second the board on device-tree systems.
        // Such texts can end with a line break or a zero byte, hence the trimming below.
        for (const char* path : {"/sys/devices/virtual/dmi/id/product_name", "/proc/device-tree/model"}) {
            std::string name = Files::Read(path);
            while (!name.empty() && static_cast<unsigned char>(name.back()) <= ' ') name.pop_back();
            if (!name.empty()) return name;
        }
        return platformName() + " device";
    }();
    return text;
}

const std::string& Device::operatingSystem() {
    static const std::string text = [] {
#ifndef _WIN32
        utsname names;
        if (uname(&names) == 0) return std::string(names.sysname) + " " + names.release;
#endif
        return platformName();
    }();
    return text;
}

const std::string& Device::platformName() {
    static const std::string text = SDL_GetPlatform();
    return text;
}

const std::string& Device::systemLanguage() {
    static const std::string text = [] {
        std::string language;
        // SDL lists the locales by preference, so the first one is enough. The list is a single
        // block and needs only one SDL_free.
        if (SDL_Locale* locales = SDL_GetPreferredLocales()) {
            if (locales->language) language = locales->language;
            if (locales->language && locales->country) language += std::string("-") + locales->country;
            SDL_free(locales);
        }
        return language;
    }();
    return text;
}

// Earlier versions kept the device's files in a folder of their own beside the farm's.
static void TakeOverFiles(const fs::path& old, const fs::path& now) {
    std::error_code error;
    // Where the file system ignores case, "Larkfield" and "larkfield" are one folder. Without the
    // second test its files would be treated as old ones.
    if (!fs::is_directory(old, error) || fs::equivalent(old, now, error)) return;
    std::vector<fs::path> files;
    // The list is complete before anything is renamed, so the moves don't disturb the walk.
    for (auto& file : fs::directory_iterator(old, error)) files.push_back(file.path());
    for (auto& file : files) {
        const fs::path target = now / file.filename();
        // A file that already exists in the new folder wins; its older namesake stays where it is.
        if (!fs::exists(target, error)) fs::rename(file, target, error);
    }
    fs::remove(old, error);  // unless something is left in it
}

const std::string& Device::persistentFolder() {
    if (folder.empty()) {
        const char* given = std::getenv("LARKFIELD_FOLDER");
        if (given && *given) {
            // A folder given from outside is used as it is, and no older files are moved into it.
            SetPersistentFolder(given);
        } else {
            char* path = SDL_GetPrefPath(nullptr, "larkfield");
            // SDL's path ends with a separator, and SetPersistentFolder strips a slash there. The
            // parent_path below needs that: for "a/larkfield/" it would give "a/larkfield" instead
            // of "a".
            SetPersistentFolder(path ? path : "larkfield-data");
            SDL_free(path);
            TakeOverFiles(fs::path(folder).parent_path() / "Larkfield", folder);
        }
    }
    return folder;
}

void Device::SetPersistentFolder(const std::string& path) {
    folder = path;
    while (folder.size() > 1 && folder.ends_with('/')) folder.pop_back();
    // The id belongs to the folder, so the next call of id() reads it from the new one.
    deviceId.clear();
    // An empty path resets the choice, and persistentFolder works it out again when next asked.
    if (folder.empty()) return;
    std::error_code error;
    fs::create_directories(folder, error);
    if (error) Log(LogKind::Warning, "The folder " + folder + " could not be made: " + error.message());
}

int64_t Device::freeDiskSpace() {
    if (freeDiskSource) return freeDiskSource();
    std::error_code error;
    auto space = fs::space(persistentFolder(), error);
    return error ? 0 : static_cast<int64_t>(space.available);
}

// The shift by 20 divides by 1048576, so 3 GiB give 3072. The limit applies before the cast, so a
// huge disk cannot overflow the int.
int Device::freeDiskMegabytes() { return static_cast<int>(std::min<int64_t>(freeDiskSpace() >> 20, INT32_MAX)); }

static Reachability AskSystem() {
#ifndef _WIN32
    ifaddrs* all = nullptr;
    // If the system can't be asked, a network is assumed rather than none.
    if (getifaddrs(&all) != 0) return Reachability::LocalNetwork;
    auto found = Reachability::None;
    for (ifaddrs* one = all; one; one = one->ifa_next) {
        // An interface can have no address at all, and others carry entries of different families,
        // such as link-layer ones. Only IPv4 and IPv6 entries count.
        if (!one->ifa_addr || (one->ifa_addr->sa_family != AF_INET && one->ifa_addr->sa_family != AF_INET6)) continue;
        if ((one->ifa_flags & IFF_LOOPBACK) || !(one->ifa_flags & IFF_UP) || !(one->ifa_flags & IFF_RUNNING)) continue;
        std::string name = one->ifa_name;
        bool carrier = name.starts_with("rmnet") || name.starts_with("wwan") || name.starts_with("pdp_ip") ||
                       name.starts_with("ppp");
        // A local network wins in whatever order the interfaces come: "rmnet0" then "wlan0" gives
        // Carrier first and then LocalNetwork, while the other order never goes back to Carrier.
        if (!carrier) found = Reachability::LocalNetwork;
        else if (found == Reachability::None) found = Reachability::Carrier;
    }
    freeifaddrs(all);
    return found;
#else
    return Reachability::LocalNetwork;
#endif
}

Reachability Device::reachability() {
    if (reachabilitySource) return reachabilitySource();
    if (serverIsHere) return Reachability::LocalNetwork;
    using Clock = std::chrono::steady_clock;
    static Clock::time_point next;
    static Reachability last = Reachability::None;
    // The system is asked at most once a second, and calls in between get the last answer. A
    // change can therefore show up to a second late.
    if (auto now = Clock::now(); now >= next) {
        last = AskSystem();
        next = now + std::chrono::seconds(1);
    }
    return last;
}

static std::string copied;  // where there is no window, there is no system clipboard

std::string Device::clipboard() {
    // SDL's clipboard needs its video part, so without it the text last given to SetClipboard is
    // returned.
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return copied;
    char* text = SDL_GetClipboardText();
    std::string result = text ? text : "";
    SDL_free(text);
    return result;
}

void Device::SetClipboard(const std::string& text) {
    copied = text;
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}

void Device::SetTyping(bool value) {
    if (SDL_WasInit(SDL_INIT_VIDEO)) value ? SDL_StartTextInput() : SDL_StopTextInput();
}

bool Device::OpenUrl(const std::string& url) {
    std::string start;
    for (char c : url.substr(0, 8)) start += static_cast<char>(c >= 'A' && c <= 'Z' ? c + 32 : c);
    bool known = start.starts_with("https://") || start.starts_with("http://") || start.starts_with("mailto:");
    // Spaces, control characters, quotes and backslashes are refused anywhere in the address,
    // before urlOpener or SDL sees it.
    bool clean = std::ranges::none_of(
        url, [](char c) { return static_cast<unsigned char>(c) <= ' ' || c == 127 || c == '"' || c == '\\'; });
    if (!known || !clean) {
        Log(LogKind::Warning, "This link is not opened: " + url);
        return false;
    }
    return urlOpener ? urlOpener(url) : SDL_OpenURL(url.c_str()) == 0;
}

void Device::Vibrate(Vibration pattern) {
    if (vibrator) vibrator(pattern);
}
