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
void DataAccessLayer::SendCommand(AbstractCommand* command) { _socketConnectionFacade->SendCommand(command); }
Signal<>& DataAccessLayer::disconnectSignal() { return _socketConnectionFacade->disconnectSignal; }
void DataAccessLayer::Initialize() { _socketConnectionFacade->Initialize(); }
bool DataAccessLayer::initialized() const { return _socketConnectionFacade->initialized(); }
void DataAccessLayer::InitFileCache() { CacheManager::Instance()->InitFileCache().Forget(); }

void DataAccessLayer::OnSocketSlowResponse(const Dictionary<std::string, std::string>& data) {
    auto* seconds = data.Find("seconds");
    ExternalReportService().Send(PerformanceReportFactory().CreateSlowResponseReport(seconds ? *seconds : "", data));
}

namespace {
// A file of the cache. Made before the download, it knows whether the file was there already.
class CachedFile {
public:
    explicit CachedFile(std::string path) : _path(std::move(path)) {
        std::error_code unknown;
        _wasKept = fs::exists(_path, unknown);
    }

    // For one that can't be read. True: it was an old one, so a new download may be better.
    bool Drop() const {
        std::error_code stays;
        return fs::remove(_path, stays) && _wasKept;
    }

private:
    std::string _path;
    bool _wasKept = false;
};

bool IsJsonText(const std::string& text) {
    try {
        FromJson<Value>(text);
        return true;
    } catch (const DataError&) {
        return false;
    }
}
}  // namespace

Task<Ref<Texture>> DataAccessLayer::GetTexture(std::string url, std::string hash) {
    std::string address = url;
    std::optional<CachedFile> file;
    if (!hash.empty()) {
        auto place = CacheManager::PlaceOf(CacheManager::Instance()->imageCachePath, url, hash);
        file.emplace(place.localUrl);
        co_await DownloadFileCached(place.fileCachePath, place.cacheDirectoryPath, place.localUrl, url, hash);
        address = "file://" + place.localUrl;
    }
    WebResult result = co_await Web::Get(address);
    if (!result.ok()) throw std::runtime_error("Download texture error. " + result.error + ". Url: " + address);
    if (result.body.empty()) {
        if (file && file->Drop()) co_return co_await GetTexture(url, hash);
        Logger::LogWarn("[network] unable to download texture. Empty content. Url " + address);
        co_return nullptr;
    }
    Ref<Texture> texture = co_await Texture::Load({std::move(result.body)});
    if (!texture) {
        if (file && file->Drop()) co_return co_await GetTexture(url, hash);
        const std::string fault = "no picture";
        Logger::LogWarn("[network] unable to download texture. Url " + address + ". Error: " + fault);
        throw std::runtime_error(fault);
    }
    co_return texture;
}

Task<std::string> DataAccessLayer::GetFileJson(std::string url, std::string hash) {
    if (!hash.empty()) {
        auto place = CacheManager::PlaceOf(CacheManager::Instance()->jsonCachePath, url, hash);
        const CachedFile file(place.localUrl);
        co_await DownloadFileCached(place.fileCachePath, place.cacheDirectoryPath, place.localUrl, url, hash);
        WebResult result = co_await Web::Get("file://" + place.localUrl);
        if (result.ok() && !IsJsonText(result.body) && file.Drop()) co_return co_await GetFileJson(url, hash);
        if (result.ok()) co_return result.body;
    }
    throw std::runtime_error("Download JSON error. Url: " + url);
}

Task<Ref<SoundClip>> DataAccessLayer::GetAudioClip(std::string filePath) {
    if (filePath.empty()) co_return nullptr;
    const std::string url = LocalSetting::link_static() + filePath;
    const std::string hash = filePath.substr(0, filePath.find('/'));
    auto place = CacheManager::PlaceOf(CacheManager::Instance()->soundCachePath, filePath, hash);
    const CachedFile file(place.localUrl);
    co_await DownloadFileCached(place.fileCachePath, place.cacheDirectoryPath, place.localUrl, url, hash);
    WebResult result = co_await Web::Get("file://" + place.localUrl);
    if (!result.ok()) throw std::runtime_error("Download audio error. " + result.error + ". URL: " + url);
    Ref<SoundClip> clip = co_await SoundClip::Load(std::move(result.body));
    if (!clip) {
        if (file.Drop()) co_return co_await GetAudioClip(filePath);
        throw std::runtime_error("Download audio error. No sound. URL: " + url);
    }
    co_return clip;
}

Task<> DataAccessLayer::DownloadFileCached(std::string fileCachePath, std::string cacheDirectoryPath,
                                           std::string localUrl, std::string url, std::string hash) {
    std::error_code fault;
    fs::create_directories(cacheDirectoryPath, fault);
    if (fs::exists(localUrl, fault)) {
        ClearOtherCachedVersions(fileCachePath, hash);
        co_return;
    }
    const int64_t size = Network::ContentLength(co_await Web::Head(url));
    if (!CacheManager::CheckAvailableSpace(size))
        Logger::LogWarn("[network] not enough space to cache " + std::to_string(size) + " bytes. URL:" + url);
    WebResult result = co_await Web::Download(url, localUrl);
    if (result.failure == WebFailure::Data)
        Logger::LogWarn("[network] unable to create download handler for " + url + ". Error: " + result.error);
    else if (!result.ok()) Logger::LogWarn("[network] unable to download file at " + url);
}

void DataAccessLayer::ClearOtherCachedVersions(const std::string& path, const std::string& hash) {
    std::error_code fault;
    const fs::path kept = CacheManager::PlaceOf("", "", hash).cacheDirectoryPath;
    std::vector<fs::path> versions;
    for (auto& version : fs::directory_iterator(path, fault))
        if (version.is_directory()) versions.push_back(version.path());
    if (versions.size() < 2) return;
    for (auto& version : versions)
        if (version.filename() != kept.filename()) fs::remove_all(version, fault);
}
