/*
 * Covers objects that only stand on the map, with an optional reaction to a tap. The reaction is
 * an IInteractionConfig chosen while the attributes are applied; its CreateAction later makes the
 * action for a given model and user. DecorationObjectData is also the base for group decorations,
 * which differ only in their ObjectType. "Coming soon" objects are separate and add a description
 * and an image.
 */
#pragma once
#include "data/objects/AbstractObjectData.h"
#include "data/objects/ObjectAttributes.h"
#include "data/raw/MapObjectAttributes.h"

class DecorationModel;
class IEntityAction;

// What a tap on a decoration does.
class IInteractionConfig : public Object {
public:
    // Called with the model that is tapped, so one config can serve many decorations of the same
    // type and needs no state of its own for them.
    virtual Ref<IEntityAction> CreateAction(DecorationModel* target, IUserData* userData) = 0;  // DecorationModel.cpp
};

class DecorationInteractionConfig : public IInteractionConfig {
public:
    explicit DecorationInteractionConfig(const RawInteractionConfigData& raw) : infoWindowData(raw) {}
    Ref<IEntityAction> CreateAction(DecorationModel* target, IUserData* userData) override;

    // A full copy of the raw config, so it doesn't depend on the life of the record. Holding it by
    // value is why the header needs its full definition.
    const RawInteractionConfigData infoWindowData;
};

class DecorationWithHintConfig : public IInteractionConfig {
public:
    explicit DecorationWithHintConfig(const std::string& messageAlias) : messageAlias(messageAlias) {}
    Ref<IEntityAction> CreateAction(DecorationModel* target, IUserData* userData) override;

    const std::string messageAlias;
};

class DecorationAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    static constexpr auto INTERACTION_SHOW_WINDOW = "show_info_window";

    Ref<GraphicStateData> state;  // none when the record names none
    // Null when a tap has nothing to do, so callers must check it before CreateAction.
    Ref<IInteractionConfig> interactionConfig;
    bool SupportDecorationAbove = false;
    // Set even when a window takes the place of the hint, so a text here doesn't prove that a tap
    // shows it.
    std::string HintMessageAlias;
};

// Only stands there. Objects of unknown types become decorations too.
class DecorationObjectData : public AbstractObjectData {
public:
    // Delegates to the inherited constructor that takes a type, the same one subclasses use to
    // pass theirs.
    DecorationObjectData() : DecorationObjectData(ObjectType::TYPE_DECORATION) {}
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<DecorationAttributes>(); }
    // May be null, as a decoration is allowed to have no state.
    GraphicStateData* GetDefaultConstructedState() const override;
    IInteractionConfig* getInteractionConfig() const { return AttributesAs<DecorationAttributes>().interactionConfig; }

protected:
    using AbstractObjectData::AbstractObjectData;
};

class UserGroupDecorationObjectData : public DecorationObjectData {
public:
    UserGroupDecorationObjectData() : DecorationObjectData(ObjectType::TYPE_USER_GROUP_DECORATION) {}
};

// The state comes from SingleStateAttributes, so Apply has to run that version before adding its
// own fields.
class ComingSoonAttributes : public SingleStateAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    std::string descriptionAlias;
    int imageFileId = 0;
};

// Stands where something new will come.
class ComingSoonObjectData : public AbstractObjectData {
public:
    ComingSoonObjectData() : AbstractObjectData(ObjectType::TYPE_COMING_SOON) {}
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<ComingSoonAttributes>(); }
    GraphicStateData* GetDefaultConstructedState() const override;
    const std::string& descriptionAlias() const { return AttributesAs<ComingSoonAttributes>().descriptionAlias; }
    // Looked up from the file id at each call; only the id is stored.
    std::string imageUrl() const;
};
