#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/assets/AtlasParams.h"
#include "engine/core/Dictionary.h"
#include "engine/core/Object.h"

class ParticleData;
struct RawAttributesObjectLayer;
struct RawFrameAnimation;
struct RawObjectLayer;

struct LayerType {
    static constexpr auto TYPE_TEXTURE = "texture", TYPE_MOVIE_CLIP = "movie_clip", TYPE_PARTICLE = "particle",
                          SPECIFIED_TYPE_USER_GROUP_EMBLEM = "group_emblem",
                          SPECIFIED_TYPE_TRIGGER_EFFECT = "trigger_effect", SPECIFIED_TYPE_RESULT = "result",
                          SPECIFIED_TYPE_WORK_PLACE = "work_place",
                          SPECIFIED_TYPE_CHARACTER_PLACE = "character_workplace",
                          SPECIFIED_TYPE_ORDERBOARD = "orderboard";
};

// How a layer is shown. A scale of 0 means 1.
struct LayerAttributes {
    LayerAttributes() = default;
    explicit LayerAttributes(const RawAttributesObjectLayer& raw);

    std::string type;
    std::optional<int> glowOffsetX, glowOffsetY, orderIndex, useGlow;
    float alpha = 0, scaleX = 0, scaleY = 0;
    int blendMode = 0, rotation = 0;
};

// Where a layer's picture comes from.
class BaseLayerBehavior : public Object {
public:
    virtual bool isDynamic() const { return false; }
    virtual void Clear() {}

    std::optional<AtlasParams> atlasParams = AtlasParams();
    std::optional<LayerAttributes> attributes;
};

// The picture is given only when the layer is drawn, and dropped after it.
class DynamicLayerBehavior : public BaseLayerBehavior {
public:
    bool isDynamic() const override { return true; }
    void Clear() override { atlasParams.reset(); }
};

class EmptyContainerLayerBehavior : public BaseLayerBehavior {};

// One layer of a graphic state. All objects of a kind share it, and with it what is set for the drawing.
class AbstractLayerData : public Object {
public:
    int atlasId() const { return behavior->atlasParams ? behavior->atlasParams->atlasId : 0; }
    const std::optional<AtlasParams>& atlasParams() const { return behavior->atlasParams; }
    std::string texture() const { return behavior->atlasParams ? behavior->atlasParams->texture : ""; }
    void SetTexture(const std::string& value) {
        if (behavior->atlasParams) behavior->atlasParams->texture = value;
    }
    virtual bool isAtlasValid() const { return atlasId() != 0; }
    bool isDynamic() const { return behavior->isDynamic(); }
    bool isFlipped() const { return flip == 1; }
    void SetIsFlipped(bool value) { flip = value; }
    const std::optional<LayerAttributes>& attributes() const { return behavior->attributes; }
    std::string specifiedType() const { return behavior->attributes ? behavior->attributes->type : ""; }

    void SetAtlasParams(const AtlasParams& value) { behavior->atlasParams = value; }
    void Clear() { behavior->Clear(); }

    int id = 0, offsetX = 0, offsetY = 0;  // offsetY counts downwards
    int depth = 0, flip = 0;
    int stateId = 0;   // 0: a custom layer, picked by its id
    std::string type;  // how it is drawn
    bool canUseFilter = false, canBeFlatten = false, hasSound = false;
    float volume = 0;
    Ref<BaseLayerBehavior> behavior;

protected:
    AbstractLayerData(const RawObjectLayer& raw, Ref<BaseLayerBehavior> behavior);
    AbstractLayerData() : behavior(New<BaseLayerBehavior>()) {}
    static Ref<BaseLayerBehavior> CreateBehavior(const RawObjectLayer& raw);
};

class TextureLayer : public AbstractLayerData {
public:
    explicit TextureLayer(const RawObjectLayer& raw);
};

// Shows what an object has made.
class ResultTextureLayer : public TextureLayer {
public:
    using TextureLayer::TextureLayer;
};

class OrderLayer : public AbstractLayerData {
public:
    explicit OrderLayer(const RawObjectLayer& raw);
};

class ParticleLayer : public AbstractLayerData {
public:
    explicit ParticleLayer(const RawObjectLayer& raw);
    bool isAtlasValid() const override { return true; }

    Ref<ParticleData> particleData;
};

class EmblemLayer : public AbstractLayerData {
public:
    explicit EmblemLayer(const RawObjectLayer& raw);
    bool isAtlasValid() const override { return true; }
};

// A place for a character.
class CharacterPlaceLayer : public AbstractLayerData {
public:
    explicit CharacterPlaceLayer(const RawObjectLayer& raw);
    bool isAtlasValid() const override { return true; }
};

// Stands for what is missing.
class EmptyLayerData : public AbstractLayerData {
public:
    EmptyLayerData();
};

class MovieClipLayer : public AbstractLayerData {
public:
    explicit MovieClipLayer(const RawObjectLayer& raw);
    float GetFrameTime(int frame) const;  // in seconds

    int fps = 0;
    bool loop = true, randomStartFrame = false;
    Dictionary<std::string, float> frameAnimation;  // a rate of its own by the frame's number
    Dictionary<std::string, int> soundList;
};

class TriggerMovieClipLayer : public MovieClipLayer {
public:
    explicit TriggerMovieClipLayer(const RawObjectLayer& raw) : MovieClipLayer(raw) { loop = false; }
};

struct LayerFactory {
    static Ref<AbstractLayerData> Create(const RawObjectLayer& raw);  // none for a record without picture or particle
};

// All layers of one table, filed by state.
class GraphicLayerHelper : public Object {
public:
    explicit GraphicLayerHelper(const std::vector<RawObjectLayer>& raw);
    const std::vector<Ref<AbstractLayerData>>* GetStateLayers(int stateId) const { return layers.Find(stateId); }
    AbstractLayerData* GetCustomLayer(int layerId) const;

    Dictionary<int, std::vector<Ref<AbstractLayerData>>> layers;
};
