/*
 * Looks up pictures by name and keeps what it finds in two maps, textures by path and sprites
 * built on those textures. A name that starts with a byte of 0x80 or above is taken for an emoji
 * and goes to EmojiSprite instead. The ReadSetting functions run the same lookups for a JSON value
 * and turn a miss into a DataError, or into a mere warning for an emoji.
 */
#include "engine/platform/Assets.h"
#include <map>
#include "engine/graphics/Theme.h"
#include "engine/platform/Files.h"
#include "engine/scene/Parts.h"

static auto& textures = *new std::map<std::string, Ref<Texture>>;
static auto& sprites = *new std::map<std::string, Ref<Sprite>>;

Texture* Assets::GetTexture(const std::string& path) {
    auto [found, isNew] = textures.try_emplace(path);
    // A miss stays in the map as an empty Ref, so the files are not searched again until Forget.
    if (isNew)
        for (const char* ending : {".png", ".jpg"})
            if (std::string bytes = Files::Content(path + ending); !bytes.empty())
                found->second = Texture::Decode(bytes);
    return found->second.get();
}

Sprite* Assets::GetSprite(const std::string& name) {
    if (name.empty()) return nullptr;
    if (static_cast<unsigned char>(name[0]) >= 0x80) return EmojiSprite(name);
    auto [found, isNew] = sprites.try_emplace(name);
    if (Texture* texture = isNew ? GetTexture(name) : nullptr) found->second = New<Sprite>(texture);
    return found->second.get();
}

void Assets::Forget() {
    sprites.clear();
    textures.clear();
}

static const std::string& Name(const Value& value) {
    if (auto* name = value.As<std::string>()) return *name;
    throw DataError("want a picture's name, got " + value.ToJson());
}

void ReadSetting(Ref<Sprite>& place, const Value& value) {
    const std::string& name = Name(value);
    place = Assets::GetSprite(name);
    if (place) return;
    // An empty name comes here too, and the first test keeps name[0] from being consulted for it.
    if (name.empty() || static_cast<unsigned char>(name[0]) < 0x80) throw DataError("no picture " + name);
    Log(LogKind::Warning, "no picture for " + name + ": is the emoji font missing?");  // the view does without
}

void ReadSetting(Ref<Texture>& place, const Value& value) {
    place = Assets::GetTexture(Name(value));
    if (!place) throw DataError("no picture " + Name(value));
}
