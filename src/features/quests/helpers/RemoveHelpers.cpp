/*
 * Answers the "ObjectRemove" condition by finding an object and deciding which of several
 * candidates to prefer. The helper chooses one behavior when it is set up, by the library kinds it
 * searches for; afterwards the inherited ranking decides first and the behavior only breaks its
 * ties. The behaviors for things that wear out share one comparison and differ just in the list of
 * merits they supply.
 */
#include "app/base/Timers.h"
#include "data/objects/Farms.h"
#include "data/objects/Generators.h"
#include "data/objects/SingleStateObjects.h"
#include "data/objects/Stocks.h"
#include "features/objects/stocks/StockModel.h"
#include "features/production/FarmModel.h"
#include "features/production/generators/GeneratorModel.h"
#include "features/quests/helpers/FindObjectHelper.h"

// Conditions about getting rid of an object. Some kinds vanish with their last use: there the one nearest to it counts.
namespace {
class ObjectRemoveHelperBehavior : public Object {
public:
    // Above 0: the first one is preferred.
    virtual int Prioritize(ObjectModel*, ObjectModel*) const { return 0; }
    virtual bool HasShowObjectAction() const { return true; }
};

// Those that are built come first; of these the one with the greater merits.
class WornOutRemoveHelperBehavior : public ObjectRemoveHelperBehavior {
public:
    int Prioritize(ObjectModel* object1, ObjectModel* object2) const override {
        // The flags subtract as integers: built against unbuilt gives 1, the reverse gives -1, and
        // two alike give 0 and go on.
        if (const int built = object1->isConstructed() - object2->isConstructed()) return built;
        if (!object1->isConstructed()) return 0;
        // Lists compare element by element, so a later merit counts only when all earlier ones are
        // equal. Where less is better the value is negated.
        const auto merits1 = GetMerits(object1), merits2 = GetMerits(object2);
        return merits1 > merits2 ? 1 : merits1 < merits2 ? -1 : 0;
    }

protected:
    virtual std::vector<int> GetMerits(ObjectModel* object) const = 0;
    static int SecondsLeft(const BaseTimer* timer) { return timer ? timer->secondsLeft : 0; }
};

class StockRemoveHelperBehavior : public WornOutRemoveHelperBehavior {
protected:
    // Amounts of 2 and 5 become -2 and -5, so the stock with 2 left wins.
    std::vector<int> GetMerits(ObjectModel* object) const override {
        auto* stock = As<StockModel>(object);
        return {stock ? -stock->amount : 0};
    }
};

class FarmRemoveHelperBehavior : public WornOutRemoveHelperBehavior {
protected:
    std::vector<int> GetMerits(ObjectModel* object) const override {
        auto* farm = As<FarmModel>(object);
        // An empty list is smaller than a filled one, so what is not a farm ranks behind every
        // built farm.
        if (!farm) return {};
        // Fewest cycles first, then one that is not full, then the shorter timer: {-1, 1, -30}
        // beats {-1, 0, -5}, because the second element decides before the time is looked at.
        return {-farm->cyclesLeft, !farm->isFull(), -SecondsLeft(farm->GetTimer())};
    }
};

class GeneratorRemoveHelperBehavior : public WornOutRemoveHelperBehavior {
protected:
    std::vector<int> GetMerits(ObjectModel* object) const override {
        auto* generator = As<GeneratorModel>(object);
        if (!generator) return {};
        return {-generator->generatorBehavior->cyclesLeft, !generator->isFull(), -generator->timeLeft()};
    }
};

// A bed's own window would only sow it.
class PlotRemoveHelperBehavior : public ObjectRemoveHelperBehavior {
public:
    bool HasShowObjectAction() const override { return false; }
};

class ObjectRemoveHelper : public FindObjectHelper {
public:
    using FindObjectHelper::FindObjectHelper;
    int PriorityFunction(ObjectModel* object1, ObjectModel* object2) const override {
        // A result other than 0 from the base is final; the behavior can't overrule it.
        const int here = FindObjectHelper::PriorityFunction(object1, object2);
        return here ? here : behavior->Prioritize(object1, object2);
    }

protected:
    void AfterNew() override {
        FindObjectHelper::AfterNew();
        // Must be set before objects are ranked or shown, since both methods use the behavior
        // without a check.
        behavior = CreateRemoveHelperBehavior();
    }
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override {
        return behavior->HasShowObjectAction() ? FindObjectHelper::GetShowObjectAction(object) : Ref<IAction>();
    }
    Ref<IAction> GetShowSocialLocationWaresAction(const Wares&) override { return {}; }

private:
    // Objects of different kinds can't be compared.
    Ref<ObjectRemoveHelperBehavior> CreateRemoveHelperBehavior() {
        if (AreAll<StockObjectData>()) return New<StockRemoveHelperBehavior>();
        if (AreAll<FarmObjectData>()) return New<FarmRemoveHelperBehavior>();
        if (AreAll<GeneratorObjectData>()) return New<GeneratorRemoveHelperBehavior>();
        if (AreAll<PlotObjectData>()) return New<PlotRemoveHelperBehavior>();
        return New<ObjectRemoveHelperBehavior>();
    }

    template<class T>
    bool AreAll() {
        // This also holds for an empty list, so without library objects the first test in
        // CreateRemoveHelperBehavior succeeds. A mixed list fails them all and gets the neutral
        // base.
        return std::ranges::all_of(GetLibraryObjects(), [](auto* definition) { return As<T>(definition); });
    }

    Ref<ObjectRemoveHelperBehavior> behavior;
};

const ConditionHelper objectRemove("ObjectRemove", ForObjects<ObjectRemoveHelper>);
}  // namespace
