/*
 * Turns raw layer records into typed layers and files them by state id for the states to pick up.
 * GraphicLayerHelper passes each record to LayerFactory, which chooses the class; the constructor
 * then sets the drawing type, the flags and a behavior object that holds the atlas and attributes.
 * The behavior decides whether the picture is fixed from the start or supplied for each drawing.
 * Layers are shared by reference, so what is set on one is seen by all its holders.
 */
#include "data/graphics/Layers.h"
#include "data/graphics/Particles.h"
#include "data/raw/Layers.h"
#include "foundation/Logger.h"

LayerAttributes::LayerAttributes(const RawAttributesObjectLayer& raw)
    : type(raw.type),
      glowOffsetX(raw.glowOffsetX),
      glowOffsetY(raw.glowOffsetY),
      orderIndex(raw.orderIndex),
      useGlow(raw.useGlow),
      scaleX(raw.scaleX),
      scaleY(raw.scaleY) {}

AbstractLayerData::AbstractLayerData(const RawObjectLayer& raw, Ref<BaseLayerBehavior> behavior)
    : id(raw.id),
      offsetX(raw.offset_x),
      offsetY(raw.offset_y),
      depth(raw.depth),
      flip(raw.flip),
      stateId(raw.state_id.value_or(0)),
      behavior(behavior) {
    if (raw.attributes) behavior->attributes = LayerAttributes(*raw.attributes);
}

// Static because it runs before the base class is constructed. A result layer gets no atlas from
// its record, since its picture depends on what was made.
Ref<BaseLayerBehavior> AbstractLayerData::CreateBehavior(const RawObjectLayer& raw) {
    if (raw.attributes && raw.attributes->type == LayerType::SPECIFIED_TYPE_RESULT) return New<DynamicLayerBehavior>();
    auto behavior = New<BaseLayerBehavior>();
    behavior->atlasParams = {raw.atlas_id, raw.texture};
    return behavior;
}

// With no params at all, atlasId() gives 0 and SetTexture does nothing.
static Ref<BaseLayerBehavior> WithoutAtlas() {
    auto behavior = New<BaseLayerBehavior>();
    behavior->atlasParams.reset();
    return behavior;
}

TextureLayer::TextureLayer(const RawObjectLayer& raw) : AbstractLayerData(raw, CreateBehavior(raw)) {
    type = LayerType::TYPE_TEXTURE;
    canUseFilter = canBeFlatten = true;
}

OrderLayer::OrderLayer(const RawObjectLayer& raw) : AbstractLayerData(raw, CreateBehavior(raw)) {
    type = LayerType::SPECIFIED_TYPE_ORDERBOARD;
    canUseFilter = true;
}

ParticleLayer::ParticleLayer(const RawObjectLayer& raw)
    : AbstractLayerData(raw, WithoutAtlas()), particleData(New<ParticleData>(raw.particle_id.value_or(0))) {
    type = LayerType::TYPE_PARTICLE;
}

EmblemLayer::EmblemLayer(const RawObjectLayer& raw) : AbstractLayerData(raw, New<BaseLayerBehavior>()) {
    type = LayerType::SPECIFIED_TYPE_USER_GROUP_EMBLEM;
    canUseFilter = canBeFlatten = true;
}

// Leaves canUseFilter and canBeFlatten false, so a state with such a layer can be neither filtered
// nor flattened as a whole.
CharacterPlaceLayer::CharacterPlaceLayer(const RawObjectLayer& raw)
    : AbstractLayerData(raw, New<EmptyContainerLayerBehavior>()) {}

EmptyLayerData::EmptyLayerData() { behavior->atlasParams.reset(); }

MovieClipLayer::MovieClipLayer(const RawObjectLayer& raw)
    : AbstractLayerData(raw, CreateBehavior(raw)), fps(raw.animated), randomStartFrame(raw.random_start_frame == 1) {
    type = LayerType::TYPE_MOVIE_CLIP;
    canUseFilter = true;
    for (auto& [frame, settings] : raw.frame_animation) {
        // Despite its name, delay is kept as a rate in frames per second, which GetFrameTime
        // divides into 1.
        if (settings.delay) frameAnimation[frame] = *settings.delay;
        if (settings.sound_file_id) {
            soundList[frame] = *settings.sound_file_id;
            hasSound = true;
        }
    }
}

// The frame's own rate wins over fps: at fps 10 a frame lasts 0.1 s, but one with a rate of 5
// lasts 0.2 s.
float MovieClipLayer::GetFrameTime(int frame) const {
    auto* rate = frameAnimation.Find(std::to_string(frame));
    return 1 / (rate ? *rate : static_cast<float>(fps));
}

// The special types come first, so they need no texture or particle id. Types not tested here,
// such as work_place, are chosen by their ids, and a texture goes before a particle.
Ref<AbstractLayerData> LayerFactory::Create(const RawObjectLayer& raw) {
    const std::string kind = raw.attributes ? raw.attributes->type : "";
    if (kind == LayerType::SPECIFIED_TYPE_ORDERBOARD) return New<OrderLayer>(raw);
    if (kind == LayerType::SPECIFIED_TYPE_CHARACTER_PLACE) return New<CharacterPlaceLayer>(raw);
    if (kind == LayerType::SPECIFIED_TYPE_RESULT) return New<ResultTextureLayer>(raw);
    if (kind == LayerType::SPECIFIED_TYPE_USER_GROUP_EMBLEM) return New<EmblemLayer>(raw);
    if (kind == LayerType::SPECIFIED_TYPE_TRIGGER_EFFECT) return New<TriggerMovieClipLayer>(raw);
    if (raw.texture_id.value_or(0) > 0) {
        if (raw.animated) return New<MovieClipLayer>(raw);
        return New<TextureLayer>(raw);
    }
    if (raw.particle_id.value_or(0) > 0) return New<ParticleLayer>(raw);
    return {};
}

GraphicLayerHelper::GraphicLayerHelper(const std::vector<RawObjectLayer>& raw) {
    for (const RawObjectLayer& record : raw) {
        try {
            // An empty result is skipped without a log entry. A constructor that throws, as for an
            // unknown particle, costs only its own layer.
            if (auto layer = LayerFactory::Create(record)) layers[layer->stateId].push_back(layer);
        } catch (const std::exception& error) {
            Logger::LogWarn("Create layer error. Layer id " + std::to_string(record.id) + ". " + error.what());
        }
    }
}

// The pointer is borrowed from this helper, which keeps the layer. Null when no custom layer has
// the id.
AbstractLayerData* GraphicLayerHelper::GetCustomLayer(int layerId) const {
    if (auto* custom = GetStateLayers(0))
        for (auto& layer : *custom)
            if (layer->id == layerId) return layer;
    return nullptr;
}
