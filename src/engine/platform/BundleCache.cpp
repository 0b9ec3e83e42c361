/*
 * Holds arrived bundles and keeps their files on disk. Get answers from a stored file if its sum
 * fits, and otherwise fetches, checks and stores the bundle with a fresh sum behind it. PathOf
 * gives the place of each version as Bundles, then the address's last part, then version and a
 * number made from the path; Drop and ClearOtherCachedVersions rely on this form to pick files by
 * their ending or beginning.
 */
#include "engine/platform/BundleCache.h"
#include <chrono>
#include <filesystem>
#include "engine/graphics/Graphics.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"

namespace fs = std::filesystem;

// _file must be declared before _bundle: the entries are views into the member, so it has to hold
// the bytes before ReadBundle runs.
AssetBundle::AssetBundle(std::string file) : _file(std::move(file)), _bundle(ReadBundle(_file)) {}

std::vector<std::string> AssetBundle::GetAllAssetNames() const {
    std::vector<std::string> names;
    for (auto& entry : _bundle.entries) names.push_back(entry.name);
    return names;
}

void AssetBundle::Unload() {
    // The entries go first because they point into _file. Afterwards LoadAsset finds nothing and
    // gives none.
    _bundle.entries.clear();
    // A swap gives the memory back, while clear() could keep the capacity.
    std::string().swap(_file);
}

template<>
Task<Ref<TextAsset>> AssetBundle::LoadAsset<TextAsset>(std::string name) {
    auto* entry = _bundle.Find(name, BundleData);
    co_return entry ? New<TextAsset>(entry->bytes) : nullptr;
}

template<>
Task<Ref<Texture>> AssetBundle::LoadAsset<Texture>(std::string name) {
    std::vector<std::string> slices;
    // Slices are gathered in stored order, from the top of the picture down. They are copied, so
    // decoding doesn't depend on _file while the coroutine waits.
    for (auto& entry : _bundle.entries)
        if (entry.kind == BundlePicture && entry.name == name) slices.emplace_back(entry.bytes);
    if (slices.empty()) co_return nullptr;
    Ref<Texture> texture = co_await Texture::Load(std::move(slices));
    if (!texture) throw DataError("bundle " + _bundle.name + ": no picture can be read from " + name);
    co_return texture;
}

// Names from outside become names of files.
static std::string Plain(std::string_view name) {
    std::string plain;
    for (char c : name) plain += std::isalnum(static_cast<unsigned char>(c)) || c == '_' || c == '-' ? c : '.';
    // "../a b" becomes "...a.b". A name that is empty or only dots would mean the folder itself or
    // its parent, so it becomes "bundle".
    return plain.find_first_not_of('.') == plain.npos ? "bundle" : plain.substr(0, 100);
}

static fs::path Folder(std::string_view name) { return fs::path(Device::persistentFolder()) / "Bundles" / Plain(name); }

// One name may stand in several folders; which server sends it doesn't matter.
static fs::path PathOf(const std::string& url, const std::string& hash) {
    // The search for '/' starts behind "://", so the host is left out and only the rest of the
    // address counts. An address without such a slash gives an empty rest, since min keeps substr
    // within the text.
    uint64_t place = 14695981039346656037u;
    for (unsigned char c : url.substr(std::min(url.find('/', url.find("://") + 3), url.size())))
        place = (place ^ c) * 1099511628211u;
    // The number has digits only, so the last '-' always parts it from the version, even if the
    // version contains dashes itself.
    return Folder(std::string_view(url).substr(url.rfind('/') + 1)) / (Plain(hash) + "-" + std::to_string(place));
}

static bool IsWhole(const std::string& file) {
    try {
        ReadBundle(file);
        return true;
    } catch (const DataError&) {
        return false;
    }
}

// A kept file ends with the sum of what stands before it: its frame alone doesn't show damage inside an asset.
static std::string SumOf(std::string_view bundle) {
    // The value of std::hash may differ between standard libraries. A file stored under another
    // one then merely counts as damaged and is fetched again.
    const size_t sum = std::hash<std::string_view>()(bundle);
    return {reinterpret_cast<const char*>(&sum), sizeof sum};
}

static bool TakeOffSum(std::string& file) {
    if (file.size() < sizeof(size_t)) return false;
    const std::string sum = file.substr(file.size() - sizeof(size_t));
    // The sum is cut off even if it turns out wrong, so the caller may use `file` only after true.
    file.resize(file.size() - sum.size());
    return sum == SumOf(file);
}

void BundleCache::Drop(const std::string& url) {
    const fs::path anyVersion = PathOf(url, "");
    const std::string name = anyVersion.filename().string(), ending = name.substr(name.rfind('-'));
    std::error_code error;
    // Paths are collected before removal, since it is unspecified whether a directory iterator
    // notices changes made during its walk.
    std::vector<fs::path> kept;
    for (auto& file : fs::directory_iterator(anyVersion.parent_path(), error))
        if (file.path().string().ends_with(ending)) kept.push_back(file.path());
    for (auto& path : kept) fs::remove(path, error);
}

bool BundleCache::IsVersionCached(const std::string& url, const std::string& hash) {
    std::error_code error;
    // Tells only that the file exists. Get may still find it damaged and go to the web.
    return fs::exists(PathOf(url, hash), error);
}

Task<WebResult> BundleCache::Get(std::string url, std::string hash) {
    const fs::path path = PathOf(url, hash);
    std::error_code error;
    if (fs::exists(path, error)) {
        WebResult kept;
        kept.body = Files::Read(path.string());
        if (TakeOffSum(kept.body)) {
            // The time of writing serves as the time of last use, from which SetExpiration counts.
            fs::last_write_time(path, fs::file_time_type::clock::now(), error);
            co_return kept;
        }
        Log(LogKind::Warning, "[bundles] the stored " + url + " is damaged and comes anew");
        fs::remove(path, error);
    }
    WebResult result = co_await Web::Get(url);
    if (!result.ok()) co_return result;
    if (!IsWhole(result.body)) {
        result.failure = WebFailure::Data;
        result.error = "The bundle is damaged";
        co_return result;
    }
    fs::create_directories(path.parent_path(), error);
    // The sum goes only into the stored copy; the caller gets the plain bundle, even if storing
    // fails.
    if (!Files::Write(path.string(), result.body + SumOf(result.body)))
        Log(LogKind::Warning, "[bundles] " + url + " could not be stored");
    co_return result;
}

void BundleCache::ClearOtherCachedVersions(const std::string& name, const std::string& hash) {
    std::error_code error;
    std::vector<fs::path> old;
    // The version stands at the start of the file name, so files of this version stay whatever
    // path number follows.
    for (auto& file : fs::directory_iterator(Folder(name), error))
        if (!file.path().filename().string().starts_with(Plain(hash))) old.push_back(file.path());
    for (auto& path : old) fs::remove(path, error);
}

void BundleCache::SetExpiration(int64_t seconds) {
    const auto oldest = fs::file_time_type::clock::now() - std::chrono::seconds(seconds);
    std::error_code error;
    std::vector<fs::path> old;
    // Recursive, because the files lie one level down in a folder per bundle name.
    for (auto& file : fs::recursive_directory_iterator(fs::path(Device::persistentFolder()) / "Bundles", error))
        if (file.is_regular_file(error) && file.last_write_time(error) < oldest) old.push_back(file.path());
    for (auto& path : old) fs::remove(path, error);
}
