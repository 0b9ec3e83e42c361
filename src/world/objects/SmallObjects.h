/*
 * Declares object kinds that differ from the common model in a few overrides, or in nothing but
 * their type. Some replace the click action, some switch off the build window, and the visit start
 * point adds a stored position.
 */
#pragma once
#include "world/objects/FakeWorkTargetModel.h"

class DecorationAttributes;

// Kinds of objects that add little to what all have.

class DecorationModel : public FakeWorkTargetModel {
public:
    using FakeWorkTargetModel::FakeWorkTargetModel;
    bool SupportDecorationAbove() const override;
    Ref<IEntityAction> GetMainAction() override;
    void ShowHintMessage(const std::string& message) const;
};

class ComingSoonModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
    std::string description() const;
    std::string imageUrl() const;
    Ref<IEntityAction> GetMainAction() override;
    // The empty action keeps the build window from being offered; this kind answers through its
    // main action instead.
    Ref<IEntityAction> GetShowBuildWindowAction() override { return {}; }

protected:
    float socialUseAlphaValue() const override { return 1; }
};

class CustomizationObjectModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
    Ref<IEntityAction> GetMainAction() override;
    Ref<IEntityAction> GetShowBuildWindowAction() override { return {}; }

protected:
    float socialUseAlphaValue() const override { return 1; }
};

// Adds no behaviour; the separate type lets code tell these objects apart.
class COBungalowObjectModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
};
class COReceptionObjectModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
};
class UserGroupDecorationModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
};

// Where visitors arrive.
class VisitPortalModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
    // Replaces the location id that the object holds; no check is made on the value.
    void SetLocationId(int id) { _locationId = id; }
};

class GroupHallModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
    Ref<IEntityAction> GetMainAction() override;

protected:
    void InitRenderer() override;
    void AfterLastBuildup() override;
};

class VisitStartPointModel : public ObjectModel {
public:
    using ObjectModel::ObjectModel;
    Point GetCharacterStartPoint();  // the same on every call

private:
    // Empty until the first GetCharacterStartPoint call, which fills it for good. It is optional
    // because 0, 0 could be a real point.
    std::optional<Point> characterStartPoint;
};
