#pragma once
#include "data/quests/QuestConditions.h"
#include "features/economy/wares/IEntityWaresHandler.h"
#include "features/quests/helpers/Helper.h"
#include "world/locations/ILocationHandler.h"

class AbstractObjectData;

// Is about some kinds of objects: named, or by their tags.
class ObjectHelper : public Helper {
public:
    ObjectHelper(std::vector<int> objectIds, const Tags& objectTags, IUserData* userData);
    virtual std::vector<int> GetObjectIds() { return objectIds; }
    static std::vector<int> GetIdsFromTags(const std::vector<int>& objectTags);

protected:
    using Definitions = std::vector<AbstractObjectData*>;
    Definitions GetLibraryObjects();
    std::vector<int> GetRestorativeResourceIds(const Definitions& definitions,
                                               bool withEmpty) const;  // what stands for them in the storage
    std::vector<int> GetRestorativeLocations(const Definitions& definitions,
                                             bool withEmpty) const;  // where these belong
    Ref<IAction> GetShowStoredObjectsAction(Definitions definitions);

    std::vector<int> objectIds;
};

// Leads to the best object of these kinds: one that the player has, else one that lies in the storage, else one that
// can be built, else one that stands behind a fence. Kinds of helpers change single steps of the search.
class FindObjectHelper : public ObjectHelper {
public:
    using Objects = ILocationHandler::Objects;
    using Wares = IEntityWaresHandler::Wares;
    using Merits = std::vector<int>;
    using ObjectHelper::ObjectHelper;
    void UpdateAction() override;

    // Above 0: the first one is preferred. It stands here, or has the greater merits; the first that differ decide.
    virtual int PriorityFunction(ObjectModel* object1, ObjectModel* object2) const;

protected:
    virtual Merits GetMerits(ObjectModel*) const { return {}; }
    virtual Ref<IAction> GetVisitedWorldHelpAction(const std::vector<int>&) { return {}; }
    // What only a neighbour can have is of no use to some kinds.
    virtual Ref<IAction> GetShowSocialLocationWaresAction(const Wares& wares);
    virtual Ref<IAction> UpdateShowReadyObjectAction(ObjectModel* object);
    virtual bool GetShowPointerArrowFlag(IAction* showAction) const;
    virtual Ref<IAction> GetShowObjectAction(ObjectModel* object);
    virtual Ref<IAction> GetConstructedObjectAction(ObjectModel* object);
    virtual ObjectModel* SelectOptimalObject(const Objects& objects) const;
    virtual Objects GetObjects(const std::vector<int>& ids) const;
    virtual bool FilterObjects(ObjectModel* object) const;
    virtual Ref<IAction> UpdateShowLocationPopupAction(const Objects& objects);

    Ref<IAction> GetUserWorldHelpAction(const std::vector<int>& ids);
    Ref<IAction> GetShowBuiltObjectAction(const std::vector<int>& ids);
    Ref<IAction> GetShowStorageAction(const std::vector<int>& ids);
    Ref<IAction> GetShowWaresAction(const std::vector<int>& ids);
    Ref<IAction> GetShowThisLocationWaresAction(const Wares& wares);
    Ref<IAction> GetShowCropWaresAction(const std::vector<int>& cropIds);
    Ref<IAction> GetShowOtherLocationWaresAction(const Wares& wares);
    Ref<IAction> GetShowDefaultObjectAction(const std::vector<int>& ids);
    Ref<IAction> GetShowOnMapAction(ObjectModel* object, bool showPointerArrow = true, IAction* after = nullptr) const;
};

// A bed for these crops.
Ref<IAction> GetLockedCropAction(const IUserData* userData, int crop);  // none: it can be sown

class CropPlantHelper : public ObjectHelper {
public:
    using ObjectHelper::ObjectHelper;
    void UpdateAction() override;

private:
    Ref<IAction> GetActionForActiveLocation(int crop);
    Ref<IAction> GetBuyPlotAction() const;
};

Ref<Helper> CreatePlanStartHelper(IUserData* userData, int planId);  // where a plan is worked

// For tables of kinds: a helper that needs nothing but the condition's objects.
template<class H>
Ref<Helper> ForObjects(const QuestConditionData& condition, IUserData* userData) {
    return New<H>(condition.objectIds(), condition.tags, userData);
}
