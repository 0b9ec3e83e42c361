/*
 * Models rewards that drop by chance, in two layers. RandomCostData and its subclasses hold the
 * fixed definition, while RandomCostModel holds what varies on screen: the multiplier and, for
 * explorations, whether the reward is the chosen target. A definition makes its own model through
 * CreateModel, and the model calls back into the definition for chance, amount and drawing.
 * Subclasses change the numbers by overriding GetProbability and GetDelta, on which the model's
 * calculations rest.
 */
#pragma once
#include <string>
#include <vector>
#include "data/economy/Cost.h"
#include "engine/core/Object.h"
#include "foundation/IRenderableItem.h"

class AbstractResourceData;
class RandomCostModel;
class ResourceDataHelper;
class UserInterfaceModel;
struct RawPetLevel;
struct Vec2;

// What the item views of random rewards have in common. A fraction item shows the part that may drop, the others what
// is certain.
class IRandomRewardView {
public:
    // The flag tells the view which of the two parts of the chance it has to show.
    virtual void Init(AbstractResourceData* resource, RandomCostModel* cost, bool isFractionProbability) = 0;
};

// A reward that drops by chance.
class RandomCostData : public Object {
public:
    // throws for an unknown resource
    RandomCostData(const RawRandomCostData& raw, const ResourceDataHelper* resources);

    // Entries that take something away or give nothing are dropped, and so are those with an
    // unknown resource, so the result can be shorter than the data. It makes plain rewards even
    // from exploring records; CreateTargetExploringRewards keeps their target values.
    template<class R>
    static std::vector<Ref<RandomCostData>> CreateRewards(const std::vector<R>& data,
                                                          const ResourceDataHelper* resources) {
        std::vector<Ref<RandomCostData>> rewards;
        for (const R& raw : data)
            if (raw.delta > 0 && IsKnown(raw, resources)) rewards.push_back(New<RandomCostData>(raw, resources));
        return rewards;
    }

    static bool IsKnown(const RawRandomCostData& raw, const ResourceDataHelper* resources);  // else it says so

    virtual Ref<RandomCostModel> CreateModel(UserInterfaceModel* uiModel);
    // The base class ignores the flag; TargetExploringCostData switches to its second set of
    // numbers on it.
    virtual float GetProbability(bool targeted) const;
    virtual int GetDelta(bool targeted) const;
    // Uses the basic amount, even for a reward that is the chosen target.
    int GetAbsoluteDelta() const { return _delta < 0 ? -_delta : _delta; }
    std::string GetName() const;
    BaseRenderableItem* Render(const std::string& itemType, RandomCostModel* model);  // none for other item types
    // Subclasses override this to use another prefab for the same role.
    virtual BaseRenderableItem* GetRandomRewardItem(RandomCostModel* model) {
        return CreateView("Prefabs/Items/RandomRewardItem", model, false);
    }

    // Null when built without a helper, as for pet coins; GetName and RandomCostModel::resourceId
    // need it set.
    const Ref<AbstractResourceData> resourceData;

protected:
    BaseRenderableItem* CreateView(const char* path, RandomCostModel* model, bool fraction);

private:
    int _delta;
    float _probability;  // for each unit of the multiplier; 1 is certain
};

// What a pet gains with its level; it has no resource.
class PetCoinCostData : public RandomCostData {
public:
    // The null helper skips the resource lookup, which would throw if resource 0 were unknown.
    explicit PetCoinCostData(const RawPetLevel& raw) : RandomCostData(GetData(raw), nullptr) {}
    static RawRandomCostData GetData(const RawPetLevel& raw);
    BaseRenderableItem* GetRandomRewardItem(RandomCostModel* model) override {
        return CreateView("Prefabs/Controls/Item/PetcoinRewardItem", model, false);
    }
};

// A reward that the player may choose as the target of an exploration.
class TargetExploringCostData : public RandomCostData {
public:
    TargetExploringCostData(const RawExploringRandomCost& raw, const ResourceDataHelper* resources);
    static std::vector<Ref<TargetExploringCostData>> CreateTargetExploringRewards(
        const std::vector<RawExploringRandomCost>& data, const ResourceDataHelper* resources);
    Ref<RandomCostModel> CreateModel(UserInterfaceModel* uiModel) override;
    // The target chance replaces the basic one and is not added to it.
    float GetProbability(bool targeted) const override {
        return targeted ? _targetProbability : RandomCostData::GetProbability(false);
    }
    int GetDelta(bool targeted) const override { return targeted ? target_delta : RandomCostData::GetDelta(false); }
    int GetTargetDelta() const { return target_delta; }
    BaseRenderableItem* GetRandomRewardItem(RandomCostModel* model) override {
        return CreateView("Prefabs/Items/TargetExploringRewardItem", model, false);
    }

    const int target_delta;
    const bool targetable;

private:
    float _targetProbability;
};

// How the player sees a random reward: its chance counts once for each worker.
class RandomCostModel : public Object, public IRenderableItem {
public:
    // The multiplier starts at 0, so the chance is 0 until the owner of the model sets it.
    RandomCostModel(RandomCostData* data, UserInterfaceModel* uiModel) : staticModel(data), uiModel(uiModel) {}
    BaseRenderableItem* Render(const std::string& itemType) override { return staticModel->Render(itemType, this); }
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override;
    void ShowTextNotification(const std::string& text, const std::string& color, Vec2 point);

    // May exceed 1: a chance of 0.75 for 4 workers makes 3, meaning three certain portions.
    virtual float GetMultipliedProbability() const {
        return GetProbability() * static_cast<float>(probabilityMultiplier);
    }
    virtual float GetProbability() const { return staticModel->GetProbability(false); }
    virtual int GetDelta() const { return staticModel->GetDelta(false); }
    float GetProbabilityFraction() const;
    bool hasProbabilityFraction() const { return GetProbabilityFraction() > 0; }
    bool hasGuaranteedReward() const { return GetMultipliedProbability() >= 1; }
    int GetMultipliedDelta() const;  // what is certain to drop
    int GetAbsoluteDelta() const { return staticModel->GetAbsoluteDelta(); }
    std::string GetName() const { return staticModel->GetName(); }
    int resourceId() const;

    // Keeps the definition alive for as long as a model uses it.
    const Ref<RandomCostData> staticModel;
    // Weak, so a reward doesn't keep the interface model alive.
    const Weak<UserInterfaceModel> uiModel;
    int probabilityMultiplier = 0;
};

// Only the two overrides depend on the choice, yet the inherited calculations follow it, since
// they call these virtual methods. With a target chance of 0.5, a target delta of 4 and 3 workers,
// the product is 1.5: 4 are certain and 0.5 is left as a fraction.
class TargetRandomCostModel : public RandomCostModel {
public:
    TargetRandomCostModel(TargetExploringCostData* data, UserInterfaceModel* uiModel)
        : RandomCostModel(data, uiModel), _data(data) {}
    float GetProbability() const override { return _data->GetProbability(targetMultiplier); }
    int GetDelta() const override { return _data->GetDelta(targetMultiplier); }
    int GetTargetDelta() const { return _data->target_delta; }
    bool isTargetable() const { return _data->targetable; }

    // Changing it takes effect at the next call, as nothing is cached.
    bool targetMultiplier = false;  // it is the chosen target

private:
    // The same object as staticModel, kept under its own type to spare casts; that Ref is what
    // keeps it alive.
    TargetExploringCostData* _data;
};
