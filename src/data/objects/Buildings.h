/*
 * Pairs each building type with the attributes that its records fill. The data object passes its
 * ObjectType to the base class, creates matching attributes on request, and names the picture for
 * a newly built object. That picture is read from the attributes, so they have to be applied
 * before it is asked for. The states are held by Ref in the attributes and handed out as plain
 * pointers.
 */
#pragma once
#include "data/objects/AbstractObjectData.h"
#include "data/objects/ObjectAttributes.h"
#include "data/objects/WorkersConfigData.h"
#include "data/raw/Commentators.h"

class DwellingAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    // Zero until Apply runs, and also afterwards when the record leaves them out, so 0 doesn't
    // tell whether the record had a value.
    int capacity = 0, bonus = 0;
    Ref<GraphicStateData> stateInhabited, stateUninhabited;
};

// A house for settlers.
class DwellingObjectData : public AbstractObjectData {
public:
    DwellingObjectData() : AbstractObjectData(ObjectType::TYPE_DWELLING) {}
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<DwellingAttributes>(); }
    GraphicStateData* GetDefaultConstructedState() const override {
        // A new dwelling starts with the uninhabited picture; the inhabited one has to be chosen
        // elsewhere, by whoever knows about the settlers.
        return AttributesAs<DwellingAttributes>().stateUninhabited;
    }
};

class GroupHallAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    // Stays null when the record isn't one of a group hall, so the default state of a hall can be
    // null too.
    Ref<GraphicStateData> idleState;
};

class GroupHallObjectData : public AbstractObjectData {
public:
    GroupHallObjectData() : AbstractObjectData(ObjectType::TYPE_GROUP_HALL) {}
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<GroupHallAttributes>(); }
    GraphicStateData* GetDefaultConstructedState() const override {
        return AttributesAs<GroupHallAttributes>().idleState;
    }
};

class PetHouseObjectAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    Ref<GraphicStateData> idleState, hungryState;
    int characterId = 0;
    std::string descriptionAlias;
};

class PetHouseObjectData : public AbstractObjectData {
public:
    PetHouseObjectData() : AbstractObjectData(ObjectType::TYPE_PET_HOUSE) {}
    // Must create the same class that the getters below name in AttributesAs. Changing one without
    // the other would make them read the wrong type.
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<PetHouseObjectAttributes>(); }
    GraphicStateData* GetDefaultConstructedState() const override {
        // The hungry picture is never the default: a new pet house begins idle.
        return AttributesAs<PetHouseObjectAttributes>().idleState;
    }
    int characterId() const { return AttributesAs<PetHouseObjectAttributes>().characterId; }
};

class ResearchCenterObjectAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    Ref<GraphicStateData> busyState, idleState, fullStageState, fullCompleteState;
    std::string useStateAlias, actionAlias;
    std::vector<IRawCommentatorData> commentators;
    // Empty only before Apply has finished. After that it can be read even if the record had no
    // workers, in which case it holds the defaults.
    std::optional<WorkersConfigData> workersConfigData;
};

class ResearchCenterObjectData : public AbstractObjectData {
public:
    ResearchCenterObjectData() : AbstractObjectData(ObjectType::TYPE_RESEARCH_CENTER) {}
    // Overridden because a research center keeps a part of its own in the user data. The caller
    // owns the returned record.
    std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped) const override;
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override {
        return New<ResearchCenterObjectAttributes>();
    }
    GraphicStateData* GetDefaultConstructedState() const override {
        // Of the four states only the idle one is used for a fresh object; the busy and the two
        // full ones depend on progress that isn't kept here.
        return AttributesAs<ResearchCenterObjectAttributes>().idleState;
    }
};
