/*
 * Keeps settings as a map of JSON values in one file in the persistent folder. Reads go through
 * Values, which loads the file when its path is new and otherwise answers from memory. Set and
 * Remove change the map and then write the whole file again through Save.
 */
#include "engine/platform/Preferences.h"
#include <filesystem>
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "engine/records/Record.h"

namespace {
struct Stored {
    std::string path;
    Dictionary<std::string, Value> values;
};
}  // namespace

static std::string Path() { return Device::persistentFolder() + "/preferences.json"; }

static Dictionary<std::string, Value>& Values() {
    static Stored stored;
    // The path is compared at each call, so a change of the persistent folder loads that folder's
    // preferences. The first call loads too, as the stored path is still empty.
    if (std::string path = Path(); stored.path != path) {
        stored = {path, {}};
        if (std::string text = Files::Read(path); !text.empty()) {
            try {
                stored.values = FromJson<Dictionary<std::string, Value>>(text);
            } catch (const DataError& error) {
                // The unreadable file itself stays on disk until the next Save replaces it.
                Log(LogKind::Warning, "The preferences are unreadable and start anew: " + std::string(error.what()));
                stored.values.clear();
            }
        }
    }
    return stored.values;
}

static void Save() {
    Value all;
    all.MakeMap().assign(Values().begin(), Values().end());
    if (!Files::Write(Path(), all.ToJson())) Log(LogKind::Error, "The preferences could not be stored in " + Path());
}

template<class T>
static T Get(const std::string& key, const T& fallback) {
    const Value* value = Values().Find(key);
    // A value of another type counts as missing: GetInt on a stored text gives the fallback.
    const T* found = value ? value->As<T>() : nullptr;
    return found ? *found : fallback;
}

template<class T>
static void Set(const std::string& key, const T& value) {
    Values()[key] = value;
    Save();
}

int Preferences::GetInt(const std::string& key, int fallback) { return Get(key, fallback); }
std::string Preferences::GetText(const std::string& key, const std::string& fallback) { return Get(key, fallback); }
void Preferences::SetInt(const std::string& key, int value) { Set(key, value); }
void Preferences::SetText(const std::string& key, const std::string& value) { Set(key, value); }
bool Preferences::Has(const std::string& key) { return Values().contains(key); }

void Preferences::Remove(const std::string& key) {
    Values().Remove(key);
    Save();
}

void Preferences::DeleteAll() {
    // Values() also notes the current path, so the emptied map stays in use and the file is not
    // read again.
    Values().clear();
    std::error_code error;
    std::filesystem::remove(Path(), error);
}
