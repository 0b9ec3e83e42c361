#include "net/DataAccessLayer.h"
#include <filesystem>
#include "app/base/LocalSetting.h"
#include "engine/graphics/Graphics.h"
#include "engine/platform/Sound.h"
#include "engine/platform/Web.h"
#include "engine/records/Record.h"
#include "foundation/Logger.h"
#include "foundation/PerformanceReporter.h"
#include "net/Api.h"
#include "net/CacheManager.h"
#include "net/ExternalLogger.h"
#include "net/Network.h"
#include "net/SocketConnectionFacade.h"

namespace fs = std::filesystem;

DataAccessLayer::DataAccessLayer(SocketConnectionFacade* socketConnectionFacade)
    : _socketConnectionFacade(socketConnectionFacade) {
    _socketConnectionFacade->slowResponseSignal.Add(this, &DataAccessLayer::OnSocketSlowResponse);
    Api::Init(LocalSetting::link_api());
}

bool DataAccessLayer::CheckInternetReachability() const { return Network::CheckInternetReachability(); }
void DataAccessLayer::InitSocketClient() { _socketConnectionFacade->InitSocketClient(); }
Task<> DataAccessLayer::Connect() { return _socketConnectionFacade->Connect(); }
void DataAccessLayer::Disconnect() { _socketConnectionFacade->Disconnect(); }
bool DataAccessLayer::connected() const { return _socketConnectionFacade->connected(); }
size_t DataAccessLayer::unansweredCount() const { return _socketConnectionFacade->unansweredCount(); }
void DataAccessLayer::SendCommand(AbstractCommand* command) { _socketConnectionFacade->SendCommand(command); }
Signal<>& DataAccessLayer::disconnectSignal() { return _socketConnectionFacade->disconnectSignal; }
void DataAccessLayer::Initialize() { _socketConnectionFacade->Initialize(); }
bool DataAccessLayer::initialized() const { return _socketConnectionFacade->initialized(); }
// The task is let go, so the caller neither waits for the cache nor learns when it is ready.
void DataAccessLayer::InitFileCache() { CacheManager::Instance()->InitFileCache().Forget(); }

void DataAccessLayer::OnSocketSlowResponse(const Dictionary<std::string, std::string>& data) {
    auto* seconds = data.Find("seconds");
    // A report without "seconds" is still sent, with an empty text in its place.
    ExternalReportService().Send(PerformanceReportFactory().CreateSlowResponseReport(seconds ? *seconds : "", data));
}

namespace {
struct FetchedFile {
    std::string address;
    WebResult result;
    std::string path;      // in the cache; empty: it isn't kept
    bool wasKept = false;  // since an earlier download

    // For one that can't be read. True: it was an old one, so a new download may be better.
    bool Drop() const {
        std::error_code stays;
        // Removing comes first, so a bad file goes even when the answer is false. With an empty
        // path nothing is removed, so a file that bypassed the cache is never asked for again.
        // After a true answer the next Fetch normally finds no file, which ends the repetition.
        return fs::remove(path, stays) && wasKept;
    }
};

// The parameters are copies because the coroutine is suspended at each download while its caller
// may have moved on.
Task<FetchedFile> Fetch(std::string cachePath, std::string key, std::string url, std::string hash) {
    const auto place = CacheManager::PlaceOf(cachePath, key, hash);
    FetchedFile file{"file://" + place.localUrl, {}, place.localUrl};
    std::error_code unknown;
    // Has to be asked before the download, after which old and new files look the same.
    file.wasKept = fs::exists(file.path, unknown);
    co_await DataAccessLayer::DownloadFileCached(place.fileCachePath, place.cacheDirectoryPath, file.path, url, hash);
    file.result = co_await Web::Get(file.address);
    co_return file;
}

bool IsJsonText(const std::string& text) {
    try {
        // Parsed only to see whether it can be; the value is thrown away. Exceptions other than
        // DataError pass through.
        FromJson<Value>(text);
        return true;
    } catch (const DataError&) {
        return false;
    }
}
}  // namespace

Task<Ref<Texture>> DataAccessLayer::GetTexture(std::string url, std::string hash) {
    FetchedFile file{url};
    // Without a hash there is no version to file it under, so it comes straight from the address
    // and `path` stays empty.
    if (hash.empty()) file.result = co_await Web::Get(url);
    else file = co_await Fetch(CacheManager::Instance()->imageCachePath, url, url, hash);
    if (!file.result.ok())
        throw std::runtime_error("Download texture error. " + file.result.error + ". Url: " + file.address);
    // Noted now, because the body is moved away on the next step.
    const bool isEmpty = file.result.body.empty();
    Ref<Texture> texture;
    if (!isEmpty) texture = co_await Texture::Load({std::move(file.result.body)});
    if (texture) co_return texture;
    if (file.Drop()) co_return co_await GetTexture(url, hash);
    // An empty file gives no texture, but content that isn't a picture throws, so callers must
    // expect both.
    if (isEmpty) {
        Logger::LogWarn("[network] unable to download texture. Empty content. Url " + file.address);
        co_return nullptr;
    }
    const std::string fault = "no picture";
    Logger::LogWarn("[network] unable to download texture. Url " + file.address + ". Error: " + fault);
    throw std::runtime_error(fault);
}

Task<std::string> DataAccessLayer::GetFileJson(std::string url, std::string hash) {
    // Without a hash nothing is fetched and the call ends in the throw below.
    if (!hash.empty()) {
        const FetchedFile file = co_await Fetch(CacheManager::Instance()->jsonCachePath, url, url, hash);
        if (file.result.ok() && !IsJsonText(file.result.body) && file.Drop()) co_return co_await GetFileJson(url, hash);
        if (file.result.ok()) co_return file.result.body;
    }
    throw std::runtime_error("Download JSON error. Url: " + url);
}

Task<Ref<SoundClip>> DataAccessLayer::GetAudioClip(std::string filePath) {
    if (filePath.empty()) co_return nullptr;
    const std::string url = LocalSetting::link_static() + filePath;
    // The first folder of the path serves as the hash: "v2/click.mp3" is filed under "v2". A path
    // without a slash is its own hash, as find() then gives npos and substr() takes it all.
    FetchedFile file =
        co_await Fetch(CacheManager::Instance()->soundCachePath, filePath, url, filePath.substr(0, filePath.find('/')));
    if (!file.result.ok()) throw std::runtime_error("Download audio error. " + file.result.error + ". URL: " + url);
    Ref<SoundClip> clip = co_await SoundClip::Load(std::move(file.result.body));
    if (!clip && file.Drop()) co_return co_await GetAudioClip(filePath);
    if (!clip) throw std::runtime_error("Download audio error. No sound. URL: " + url);
    co_return clip;
}

Task<> DataAccessLayer::DownloadFileCached(std::string fileCachePath, std::string cacheDirectoryPath,
                                           std::string localUrl, std::string url, std::string hash) {
    std::error_code fault;
    fs::create_directories(cacheDirectoryPath, fault);
    // A file that is present counts as current, since the hash is part of its place. Older
    // versions are cleared here, on a later request, and not right after the download.
    if (fs::exists(localUrl, fault)) {
        ClearOtherCachedVersions(fileCachePath, hash);
        co_return;
    }
    const int64_t size = Network::ContentLength(co_await Web::Head(url));
    // Only a warning: the download is tried all the same. The size is 0 when the server doesn't
    // tell it.
    if (!CacheManager::CheckAvailableSpace(size))
        Logger::LogWarn("[network] not enough space to cache " + std::to_string(size) + " bytes. URL:" + url);
    WebResult result = co_await Web::Download(url, localUrl);
    // Failures end in the log and not in an exception; Fetch's callers notice them when they read
    // the file.
    if (result.failure == WebFailure::Data)
        Logger::LogWarn("[network] unable to create download handler for " + url + ". Error: " + result.error);
    else if (!result.ok()) Logger::LogWarn("[network] unable to download file at " + url);
}

void DataAccessLayer::ClearOtherCachedVersions(const std::string& path, const std::string& hash) {
    std::error_code fault;
    // PlaceOf turns the hash into its directory name, so both sides of the comparison below have
    // the same form.
    const fs::path kept = CacheManager::PlaceOf("", "", hash).cacheDirectoryPath;
    // Listed first and removed later, as deleting entries during the iteration could upset the
    // iterator. A path that can't be opened gives an empty list.
    std::vector<fs::path> versions;
    for (auto& version : fs::directory_iterator(path, fault))
        if (version.is_directory()) versions.push_back(version.path());
    // A single version is left alone, whichever it is.
    if (versions.size() < 2) return;
    for (auto& version : versions)
        if (version.filename() != kept.filename()) fs::remove_all(version, fault);
}
