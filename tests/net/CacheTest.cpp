/*
 * Downloads pictures, JSON and sounds through DataAccessLayer from an HTTP server inside the test
 * and checks what CacheManager keeps on disk. The server answers with whatever content holds at
 * that moment and counts the bodies asked for in fetched, so a cache hit shows as a count that
 * stands still. Picture and Fault run a task to its end and turn the outcome into text. SetUp
 * moves the persistent folder to a temporary one, which TearDown deletes.
 */
#include <csignal>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include "../engine/Peer.h"
#include "app/base/LocalSetting.h"
#include "engine/core/MainThreadExecutor.h"
#include "engine/graphics/Graphics.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "engine/platform/Sound.h"
#include "engine/platform/Web.h"
#include "net/CacheManager.h"
#include "net/DataAccessLayer.h"
#include "server/LocalServer.h"

namespace fs = std::filesystem;

namespace {
// One red pixel.
const std::string png(
    "\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\0\1\0\0\0\1\x08\2\0\0\0\x90wS\xde\0\0\0\x0cIDATx\x9c"
    "c\xf8\xcf\xc0\0\0\3\1\1\0\xc9\xfe\x92\xef\0\0\0\0IEND\xae"
    "B`\x82",
    69);

struct CacheTest : testing::Test {
    // Counted before a test creates anything of its own, so TearDown compares against what earlier
    // tests left.
    const int alive = Object::ReportAlive();
    std::string folder = fs::temp_directory_path() / ("larkfield-cache-" + std::to_string(getpid()));
    std::string before = Device::persistentFolder();
    std::string log;
    std::atomic<int> fetched = 0;  // without questions for the size
    std::string content = png;
    std::unique_ptr<Peer> peer = std::make_unique<Peer>([this](Peer::Socket& socket) {
        for (std::string request; !(request = Peer::Read(socket)).empty();) {
            // A HEAD request gets the length of the body without the body, and isn't counted. A
            // path with /missing gets a 404 whose body is still content.
            const bool head = request.starts_with("HEAD"), missing = request.find("/missing") != std::string::npos;
            if (!head) ++fetched;
            Peer::Write(socket, (missing ? "HTTP/1.1 404 Not Found" : "HTTP/1.1 200 OK") +
                                    ("\r\nContent-Length: " + std::to_string(content.size())) + "\r\n\r\n" +
                                    (head ? "" : content));
        }
    });
    void SetUp() override {
        Engine::Start(nullptr);
        // The tests look for kept files under folder/Cache, so the folder has to change before
        // InitFileCache runs below.
        Device::SetPersistentFolder(folder);
        LocalSetting::server = "127.0.0.1:" + std::to_string(peer->port());
        LocalSetting::ApplyEnvironment(LocalSetting::GetDefaultEnvironment());
        logHook = [this](LogKind, const std::string& text) { log += text; };
        CacheManager::Instance()->InitFileCache().Forget();
    }
    void TearDown() override {
        Engine::Stop();
        Web::Shutdown();
        MainThreadExecutor::RunFrame();
        logHook = nullptr;
        Device::SetPersistentFolder(before);
        fs::remove_all(folder);
        EXPECT_EQ(Object::ReportAlive(), alive);
    }
    // Reduces a task to a text: the exception's message if it failed, "none" for a null result.
    // EXPECT stands here because gtest's ASSERT macros need a function that returns void.
    template<class T>
    std::string Fault(Task<T> task) {
        EXPECT_TRUE(Until([&] { return task.done(); }));
        try {
            if (!task.await_resume()) return "none";
        } catch (const std::exception& failure) {
            return failure.what();
        }
        return "";
    }
    std::string Picture(const std::string& path, const std::string& hash) {
        return Fault(DataAccessLayer::GetTexture(peer->url("http") + "/" + path, hash));
    }
    std::string Versions(const std::string& file) {
        std::string names;
        for (auto& version : fs::directory_iterator(CacheManager::Instance()->imageCachePath + "/" + file))
            names += version.path().filename().string();
        std::ranges::sort(names);
        return names;
    }
};

TEST_F(CacheTest, EachVersionIsFetchedOnce) {
    EXPECT_EQ(Picture("icons/a.png", "1"), "");
    EXPECT_TRUE(fs::exists(folder + "/Cache/Images/a.png/1/a.png"));
    EXPECT_EQ(Picture("icons/a.png", "1"), "");
    EXPECT_EQ(fetched, 1);
    EXPECT_EQ(Picture("icons/a.png", "2"), "");
    // Fetching version 2 leaves version 1 in place; it goes when version 2 is next read from the
    // cache, as the check below shows.
    EXPECT_EQ(Versions("a.png"), "12");
    EXPECT_EQ(Picture("icons/a.png", "2"), "");
    EXPECT_EQ(Versions("a.png"), "2");
    EXPECT_EQ(fetched, 2);
    EXPECT_EQ(Picture("icons/a.png", ""), "");  // straight from the web
    EXPECT_EQ(fetched, 3);
    EXPECT_TRUE(
        Picture("missing.png", "1").starts_with("Download texture error. HTTP/1.1 404 Not Found. Url: file://"));
    EXPECT_TRUE(log.find("[network] unable to download file at " + peer->url("http") + "/missing.png") !=
                std::string::npos);
    content = "no picture";
    EXPECT_EQ(Picture("b.png", "1"), "no picture");
    content = png;
    EXPECT_EQ(Picture("b.png", "1"), "");  // the broken one was not kept
    content.clear();
    EXPECT_EQ(Picture("c.png", "1"), "none");
    content = "[1]";
    EXPECT_EQ(DataAccessLayer::GetFileJson(peer->url("http") + "/a.json", "").done(), true);
    auto json = DataAccessLayer::GetFileJson(peer->url("http") + "/a.json", "x");
    EXPECT_TRUE(Until([&] { return json.done(); }));
    EXPECT_EQ(json.await_resume(), "[1]");
    EXPECT_EQ(Fault(DataAccessLayer::GetAudioClip("")), "none");
    EXPECT_TRUE(Fault(DataAccessLayer::GetAudioClip("abc/sounds/click.mp3")).starts_with("Download audio error. "));
    // The first part of the path becomes the version and the rest the name, its slash turned into
    // an underscore. The folder is there although the load failed.
    EXPECT_TRUE(fs::exists(folder + "/Cache/Sounds/sounds_click.mp3/abc"));
}

// Both paths end in woman.png. If they shared a folder, reading version 2 would throw out version
// 1 and later rounds would fetch again, giving more than two downloads.
TEST_F(CacheTest, FilesOfOneNameAreNoVersionsOfEachOther) {
    for (int round = 0; round < 3; ++round) {
        EXPECT_EQ(Picture("1/faces/woman.png", "1"), "");
        EXPECT_EQ(Picture("2/outfits/woman.png", "2"), "");
    }
    EXPECT_EQ(fetched, 2);
}

TEST_F(CacheTest, AKeptFileThatCannotBeReadComesAnewAtOnce) {
    for (const char* damage : {"", "[1,"}) {
        content = png;
        // Puts a damaged file where the cache expects version 1: first an empty one, then one cut
        // off in the middle. The same call must still deliver the server's content.
        Files::Write(folder + "/Cache/Images/a.png/1/a.png", damage);
        EXPECT_EQ(Picture("a.png", "1"), "");
        content = "[1]";
        Files::Write(folder + "/Cache/Json/a.json/1/a.json", damage);
        auto json = DataAccessLayer::GetFileJson(peer->url("http") + "/a.json", "1");
        ASSERT_TRUE(Until([&] { return json.done(); }));
        EXPECT_EQ(json.await_resume(), "[1]");
    }
}

TEST_F(CacheTest, NamesFromOutsideStayInside) {
    for (auto [url, hash] : std::initializer_list<std::pair<const char*, const char*>>{{"a/..", ".."},
                                                                                       {"a/..\\..\\x", "../../../../x"},
                                                                                       {"x.png", "/etc"},
                                                                                       {"x.png?a=/../../b", "."},
                                                                                       {"", ""},
                                                                                       {"\n", "a\nb"}}) {
        auto place = CacheManager::PlaceOf("/cache/Images", std::string("http://h/") + url, hash);
        EXPECT_EQ(fs::path(place.localUrl).lexically_normal(), place.localUrl);
        // Five slashes lead to /cache, /Images, the name, the version and the file; one let
        // through from the address or the hash would raise the count.
        EXPECT_EQ(std::ranges::count(place.localUrl, '/'), 5) << place.localUrl;
    }
    EXPECT_EQ(Picture(std::string(5000, 'a') + ".png", std::string(300, 'b')), "");
}

TEST_F(CacheTest, OldFilesGoWhenTheGameStarts) {
    auto* cache = CacheManager::Instance();
    EXPECT_EQ(Picture("old.png", "1"), "");
    const int64_t now = std::time(nullptr);
    // The time is passed in, so nothing has to wait: a file is kept 29 days on and gone 31 days
    // on.
    cache->ValidateCache(now + 29 * 86400, CacheManager::FILE_CACHE_LIFETIME_DAYS);
    EXPECT_TRUE(fs::exists(cache->imageCachePath + "/old.png"));
    cache->ValidateCache(now + 31 * 86400, CacheManager::FILE_CACHE_LIFETIME_DAYS);
    EXPECT_FALSE(fs::exists(cache->imageCachePath + "/old.png"));
    EXPECT_EQ(Picture("old.png", "1"), "");
    cache->ClearFileCache();
    EXPECT_TRUE(fs::is_empty(cache->imageCachePath) && fs::exists(cache->soundCachePath));
    EXPECT_TRUE(CacheManager::CheckAvailableSpace(0));
    EXPECT_FALSE(CacheManager::CheckAvailableSpace(int64_t{1} << 60));
}

TEST_F(CacheTest, AFullDiskLeavesNothingHalf) {
    // Writing past the file size limit raises this signal, which by default ends the process.
    // Ignored, it lets the write fail with an error instead.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit size{}, none{};
    getrlimit(RLIMIT_FSIZE, &size);
    // Only the soft limit is zero. An ordinary process can't raise the hard limit again once it is
    // lowered, so that one is carried over.
    none.rlim_max = size.rlim_max;
    setrlimit(RLIMIT_FSIZE, &none);
    const std::string fault = Picture("a.png", "1");
    // Set back before anything is checked, because the limit holds for the whole process and the
    // last download has to write.
    setrlimit(RLIMIT_FSIZE, &size);
    EXPECT_TRUE(fault.starts_with("Download texture error. ")) << fault;
    EXPECT_TRUE(log.find("[network] unable to create download handler for ") != std::string::npos) << log;
    EXPECT_EQ(Picture("a.png", "1"), "");
}
}  // namespace
