/*
 * Loads texts, the library, atlases and pictures from a local server over real connections and
 * checks what is fetched, what is kept on disk and in memory, and how failures are told. A test
 * fills the file list, calls Serve to offer it, and waits for a task while the engine is stepped
 * by hand. A bundle goes with a manifest whose hash marks its version. Clearing the scene drops
 * what memory holds, so a later load has to turn to the disk or the server. The last test cuts
 * sprites from an atlas without a server.
 */
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include "app/base/LocalSetting.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/TranslationLoadManager.h"
#include "data/assets/UIAssets.h"
#include "data/library/Library.h"
#include "engine/Engine.h"
#include "engine/core/Time.h"
#include "engine/platform/Files.h"
#include "server/LocalServer.h"
#include "tests/data/SmallLibrary.h"

namespace {
// The local server with files of the test's choice; it counts what is fetched.
class Downloads : public testing::Test {
protected:
    void SetUp() override {
        Engine::Start(nullptr);
        // A folder of its own that TearDown removes: downloads last through several servers of one
        // test but do not reach the next test.
        Device::SetPersistentFolder(testing::TempDir() + "/larkfield-downloads-" + std::to_string(getpid()));
        Serve();
    }
    void TearDown() override {
        server.reset();
        Engine::Stop();
        Device::reachabilitySource = nullptr;
        std::filesystem::remove_all(Device::persistentFolder());
    }

    // Starts a new server for the present list of files, or for the whole sample world if the list
    // is empty. Call it after changing the list. What was downloaded stays on disk, so this also
    // plays a later start of the game.
    void Serve() {
        server.reset();
        LocalServer::Settings settings;
        if (!files.empty()) settings.files = [this](const World&) { return files; };
        server =
            std::make_unique<LocalServer>(LoadWorld(files.empty() ? "content/world" : "tests/server/world"), settings);
        server->Start();
        // A new server may have another address, so the settings must take it over before links
        // are built from them.
        LocalSetting::server = server->address();
        LocalSetting::ApplyEnvironment(LocalSetting::GetDefaultEnvironment());
    }

    void AddBundle(const std::string& path, std::string bundle, const std::string& hash) {
        // The manifest ends with a carriage return and a line feed, so the reader must not take
        // the former for a part of the hash.
        const std::string manifest = "bundle: x\nformat: 1\nsize: 1\nassets: 1\nhash-kind: md5\nhash: " + hash + "\r\n";
        for (auto& [name, bytes] : {std::pair{path, bundle}, {path + ".manifest", manifest}}) {
            // A file of the same path is replaced, so adding a bundle twice offers the later one.
            std::erase_if(files, [&](const StaticFile& file) { return file.path == name; });
            files.push_back({name, bytes});
        }
    }

    // Steps the engine until the task is done, then returns its result or throws its failure. The
    // short sleep gives the network real time, as a step does not wait for it. With 300,000 rounds
    // of a millisecond or more, it gives up after five minutes at the earliest.
    template<class T>
    T Wait(Task<T> task) {
        for (int i = 0; i < 300'000 && !task.done(); ++i) {
            Engine::Step(1 / 60.f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        if (!task.done()) throw std::runtime_error("it takes for ever");
        return task.await_resume();
    }
    // Returns the message of the failure, or an empty text if the task succeeds, so tests can ask
    // for either.
    template<class T>
    std::string FaultOf(Task<T> task) {
        try {
            Wait(task);
        } catch (const std::exception& fault) {
            return fault.what();
        }
        return "";
    }

    // Clears a 4 by 4 screen to red and saves it, which gives the bytes of a real PNG without a
    // file in the repository.
    static std::string RedPicture() {
        auto screen = Screen::InMemory(4, 4);
        screen->BeginFrame({1, 0, 0, 1});
        screen->EndFrame();
        const std::string path = Device::persistentFolder() + "/red.png";
        EXPECT_TRUE(screen->SavePng(path));
        return Files::Read(path);
    }

    std::unique_ptr<LocalServer> server;
    std::vector<StaticFile> files;
};

using Names = std::vector<std::string>;
// These have the length of an md5 but are not computed from the contents; the loads succeed all
// the same, since the hash serves to tell versions apart.
const std::string hashA(32, 'a'), hashB(32, 'b');
}  // namespace

TEST_F(Downloads, BringTheSampleWorldAndKeepIt) {
    // The first round downloads; the second has a new server and an empty memory but the same
    // disk.
    for (int start = 0; start < 2; ++start) {
        auto texts = Wait(TranslationLoadManager::Load(LocalSetting::GetTranslationAssetUrl("de")));
        EXPECT_TRUE(texts.contains("ui_button_confirm"));
        Wait(Library::Load());

        std::vector<int> percentages;
        const auto basic = Library::Instance().GetBasicAtlases();
        ASSERT_GT(basic.size(), 1u);
        Wait(AssetsBase::LoadAtlases(basic, [&](int percentage) { percentages.push_back(percentage); }));
        EXPECT_EQ(percentages.size(), basic.size());
        EXPECT_EQ(percentages.back(), 100);
        // This atlas is already loaded, so it adds nothing to the counts below.
        auto known = Wait(AssetsBase::LoadTextureAtlas(basic[0].id));
        ASSERT_FALSE(known->framesConfig.empty());
        for (auto& [name, frame] : known->framesConfig) EXPECT_TRUE(known->GetSprite(name)) << name;

        int downloads = 0, manifests = 0;
        for (auto& line : server->Fetched()) line.ends_with(".manifest") ? ++manifests : ++downloads;
        // One for the texts, one for the library and one for each basic atlas. Manifests are
        // fetched in the second round too, since they tell whether the kept files are still
        // current.
        EXPECT_EQ(manifests, 2 + static_cast<int>(basic.size()));
        EXPECT_EQ(downloads, start ? 0 : 2 * manifests) << "a size and a file for each, but only once";
        Serve();
        Scene::Clear();
    }
}

TEST_F(Downloads, ReplaceWhatHasANewVersion) {
    auto text = [this] {
        return Wait(LoadManager::Instance()->Get<TextAsset>(LocalSetting::link_static() + "news/page_android", "page"))
            ->text;
    };
    for (auto [hash, content] : {std::pair{hashA, "old"}, {hashB, "new"}}) {
        AddBundle("news/page_android", WriteBundle("page", {{"page", BundleData, content}}), hash);
        Serve();
        EXPECT_EQ(text(), content);
        EXPECT_EQ(text(), content) << "from memory";
        // Without this, the second round would get the old text from memory and not notice the new
        // hash.
        Scene::Clear();
    }
    int kept = 0;
    for (auto& file : std::filesystem::recursive_directory_iterator(Device::persistentFolder() + "/Bundles"))
        kept += file.is_regular_file();
    // The new version has replaced the old one on disk instead of lying beside it.
    EXPECT_EQ(kept, 1);

    for (auto& file : std::filesystem::recursive_directory_iterator(Device::persistentFolder() + "/Bundles"))
        if (file.is_regular_file()) std::filesystem::resize_file(file.path(), 20);
    EXPECT_EQ(text(), "new") << "a damaged file comes anew";

    Scene::Clear();
    for (auto& file : std::filesystem::recursive_directory_iterator(Device::persistentFolder() + "/Bundles")) {
        std::string bytes = Files::Read(file.path());
        // The replacement is as long as the original, so the bundle keeps its structure and just
        // the content of the asset is wrong.
        if (file.is_regular_file()) std::ofstream(file.path()) << bytes.replace(bytes.rfind("new"), 3, "now");
    }
    EXPECT_EQ(text(), "new") << "also when only an asset is damaged";
}

TEST_F(Downloads, TellWhyTheyFail) {
    const std::string good = WriteBundle("x", {{"x", BundleData, "{}"}});
    AddBundle("cut_android", good.substr(0, good.size() - 1), hashA);
    AddBundle("zero_android", good, std::string(32, '0'));
    AddBundle("short_android", good, hashA);
    for (auto& file : files)
        if (file.path == "short_android.manifest") file.bytes.resize(30);
    AddBundle("empty_android", WriteBundle("empty", {}), hashA);
    Serve();
    auto fault = [this](const std::string& name) {
        return FaultOf(TranslationLoadManager::Load(LocalSetting::link_static() + name));
    };
    EXPECT_EQ(fault("cut_android"), "The bundle is damaged");
    EXPECT_EQ(fault("zero_android"), "Manifest hash is not valid");
    EXPECT_EQ(fault("short_android"), "Manifest file is not valid");
    EXPECT_EQ(fault("empty_android"), "Asset is empty");
    EXPECT_NE(fault("nowhere_android").find("404"), std::string::npos);
    EXPECT_EQ(FaultOf(TranslationLoadManager::Load("")), "url");
    // The empty address was tried in between, yet this is still the last request, so that load
    // failed without asking the server.
    EXPECT_EQ(server->Fetched().back(), "GET nowhere_android.manifest") << "an error status is not tried again";

    // The hashes stay as they were, so anything damaged that had been kept under them would be
    // found again and fail here.
    AddBundle("cut_android", good, hashA);
    AddBundle("empty_android", good, hashA);
    Serve();
    EXPECT_EQ(fault("empty_android"), "") << "what could not be read was dropped";
    EXPECT_EQ(fault("cut_android"), "") << "nothing damaged was kept, and a failed load is tried again";

    const std::string url = LocalSetting::link_static() + "short_android";
    // A server that does not answer is tried again, unlike one that answers with an error status.
    server->Stop();
    const double before = Time::realTime;
    EXPECT_NE(FaultOf(TranslationLoadManager::Load(url)), "");
    EXPECT_GE(Time::realTime - before, 1) << "three tries with half a second between them";
    Device::reachabilitySource = [] { return Reachability::None; };
    EXPECT_EQ(FaultOf(TranslationLoadManager::Load(url)), "No network access");
}

TEST_F(Downloads, LeaveOutAtlasesThatDoNotCome) {
    LoadSmallLibrary(
        R"({"files":[{"id":1,"path":"good_android"},{"id":2,"path":"gone_android"},{"id":3,"path":"bad_android"}],
        "atlases":[{"id":1,"android_bundle_file_id":1,"basic":1},{"id":2,"android_bundle_file_id":2,"basic":1},{"id":3,"android_bundle_file_id":3,"basic":0}]})");
    const std::string picture = RedPicture(), frames = R"({"frames":{"red":{"frame":{"x":0,"y":0,"w":4,"h":4}}}})";
    AddBundle("good_android", WriteBundle("good", {{"good", BundlePicture, picture}, {"good", BundleData, frames}}),
              hashA);
    AddBundle("bad_android", WriteBundle("bad", {{"bad", BundleData, frames}}), hashA);
    Serve();

    int reports = 0;
    Wait(AssetsBase::LoadAtlases(Library::Instance().GetBasicAtlases(), [&](int percentage) {
        ++reports;
        // One of the two basic atlases arrives, hence a single report of 50; the one that fails
        // reports nothing and does not end the load.
        EXPECT_EQ(percentage, 50);
    }));
    EXPECT_EQ(reports, 1);
    EXPECT_TRUE(Wait(AssetsBase::GetAtlasTexture(1, "red")));
    // An atlas that is there but lacks the frame gives nothing, whereas an atlas that did not
    // come, or that the library does not know, gives the unknown texture.
    EXPECT_FALSE(Wait(AssetsBase::GetAtlasTexture(1, "blue")));
    EXPECT_EQ(Wait(AssetsBase::GetAtlasTexture(2, "red")), AssetsBase::GetUnknownTexture());
    EXPECT_EQ(Wait(AssetsBase::GetAtlasTexture(3, "red")), AssetsBase::GetUnknownTexture())
        << "a bundle without its picture";
    EXPECT_EQ(Wait(AssetsBase::GetAtlasTexture(4, "red")), AssetsBase::GetUnknownTexture());

    LoadManager::Instance()->UnloadAtlas(1);
    EXPECT_TRUE(Wait(AssetsBase::GetAtlasTexture(1, "red"))) << "an unloaded atlas comes again";

    AddBundle("gone_android", WriteBundle("gone", {{"gone", BundlePicture, picture}, {"gone", BundleData, frames}}),
              hashA);
    server->Stop();
    // The same port keeps the address in the settings valid.
    server->Start(server->port());
    Device::freeDiskSource = [] { return 0; };
    // Missing disk space fails the whole load, unlike a single atlas that does not come.
    EXPECT_EQ(FaultOf(AssetsBase::LoadAtlases(Library::Instance().GetBasicAtlases(), {})), "No enough free space");
    Device::freeDiskSource = nullptr;
    EXPECT_NE(Wait(AssetsBase::GetAtlasTexture(2, "red")), AssetsBase::GetUnknownTexture()) << "it is asked for again";

    AssetsBase::ClearCachedTextures();
    // The result keeps the order asked for, with an empty place for the unknown atlas 4.
    const auto atlases = Wait(AssetsBase::LoadAtlases(std::vector<int>{4, 1}));
    ASSERT_EQ(atlases.size(), 2u);
    EXPECT_FALSE(atlases[0]);
    EXPECT_TRUE(atlases[1]->GetSprite("red"));

    Device::reachabilitySource = [] { return Reachability::None; };
    EXPECT_EQ(FaultOf(AssetsBase::LoadAtlases(Library::Instance().GetBasicAtlases(), {})), "No network access");
}

TEST_F(Downloads, BringEachPictureOnce) {
    const std::string path = "ab12/icons/coin.png";
    // A file of no interest keeps the list from being empty, so the server offers this list, in
    // which the picture is still missing.
    files = {{"other", "x"}};
    Serve();
    EXPECT_NE(FaultOf(UIAssets::LoadImagePromise(path)), "");
    files.push_back({path, RedPicture()});
    files.push_back({"cd34/moves.json",
                     R"({"images":[7],"framerate":12,"frames":[[0,0,4,4]],"animations":{"wave":{"frames":[0]}}})"});
    Serve();
    // Both are started before either is waited for, so the second meets a running download.
    auto first = UIAssets::LoadImagePromise(path), second = UIAssets::LoadImagePromise(path);
    Ref<Texture> texture = Wait(first);
    EXPECT_TRUE(texture && texture == Wait(second)) << "a failed download is tried again, a running one is shared";
    EXPECT_EQ(Wait(UIAssets::LoadJsonPromise("cd34/moves.json")).animations.at("wave").frames, std::vector<int>{0});
    Scene::Clear();
    // Together with the scene this empties the memory, so the next load can be served from disk.
    UIAssets::Forget();
    EXPECT_TRUE(Wait(UIAssets::LoadImage(path)));
    EXPECT_EQ(std::ranges::count(server->Fetched(), "GET " + path), 1) << "later starts read the disk";
    // The first folder of the path moves behind the rest, whose slash becomes an underscore:
    // ab12/icons/coin.png lies in icons_coin.png/ab12.
    EXPECT_TRUE(std::filesystem::exists(Device::persistentFolder() + "/Cache/Images/icons_coin.png/ab12/coin.png"));
}

TEST_F(Downloads, OpenNoFileOfTheDevice) {
    files = {{"other", "x"}};
    Serve();
    const std::string path = Device::persistentFolder() + "/http-picture.png";
    // The file exists, is a proper picture and has "http" in its name, so the load has to fail
    // because of the scheme alone.
    Files::Write(path, RedPicture());
    EXPECT_NE(FaultOf(UIAssets::LoadImage("file://" + path)), "");
}

TEST(TextureAtlas, CutsSpritesFromItsPicture) {
    auto texture = New<Texture>(512, 512, std::vector<uint8_t>(512 * 512 * 4));
    auto atlas = New<TextureAtlas>(
        3,
        R"({"frames":{"a0000":{"frame":{"x":10,"y":20,"w":30,"h":40},"spriteSourceSize":{"x":3,"y":4,"w":9}},"a0001":{"frame":{"x":0,"y":0,"w":8,"h":8}}},"meta":{"scale":"3"},"pixels_per_unit":2})",
        texture);
    Sprite* sprite = atlas->GetSprite("a0000");
    ASSERT_TRUE(sprite);
    // With 2 pixels per unit, x 10 becomes 20 and the size 30 by 40 becomes 60 by 80. The frame
    // counts from the top and the texture from the bottom, so y is 512 - 2 * 20 = 472 and the
    // height is negative. The scale in "meta" has no influence.
    EXPECT_EQ(sprite->rect, (Rect{20, 472, 60, -80})) << "frames are measured in units";
    EXPECT_EQ(sprite->size(), (Vec2{30, 40}));
    // The trimmed offset moves the pivot outside the sprite: -3 / 30 and -4 / 40.
    EXPECT_NEAR(sprite->pivot.x, -0.1f, 1e-6f);
    EXPECT_NEAR(sprite->pivot.y, -0.1f, 1e-6f);
    EXPECT_EQ(atlas->GetSprite("a0000"), sprite);
    // Holds the first sprite, so that the next one cannot be made at the same address and pass for
    // it.
    Ref<Sprite> kept = sprite;
    EXPECT_NE(atlas->GetSprite("a0000", Vec2{0.5f, 0.5f}), sprite);
    EXPECT_EQ(atlas->GetSprites("a").size(), 2u);
    EXPECT_EQ(atlas->GetSprite("b"), nullptr);
    EXPECT_EQ(TextureAtlas::CreateNameTexture(12345), "12345");
    // Frames that are missing and JSON that breaks off are both data errors.
    EXPECT_THROW(auto atlas = New<TextureAtlas>(3, "{}", texture), DataError);
    EXPECT_THROW(auto atlas = New<TextureAtlas>(3, "{\"frames\":", texture), DataError);
}
