/*
 * Declares a character that works through goals, can have a pet and can be teleported. The Create
 * methods supply its behaviors, and goals() gives typed access to the work behavior made there.
 * Movement and path events come in through the overrides, which extend the base handling or, when
 * a path fails, drop the goals and tell the player.
 */
#pragma once
#include "world/characters/CharacterModel.h"
#include "world/grid/PathRequestQueue.h"

class AppearanceBehavior;
class AvatarPetBehavior;
class AvatarWorkBehavior;
class CharacterAppearanceHandler;
class MoveBehavior;
class PetModel;
class SettlerBehavior;
class VirtualGoal;
class WorkerBehaviorBase;
struct RawCharacterLocationData;

// The player's own figure.
class AvatarModel : public CharacterModel, public ITeleporting {
public:
    using CharacterModel::CharacterModel;
    void Update(const RawCharacterLocationData& record) override;
    AvatarWorkBehavior& goals() const;
    std::string possessiveDeterminer() const;  // in the player's language
    std::string groupName() const override { return "avatar"; }
    bool requiredDefaultArea() const override { return false; }
    // False while another location is being visited, and also when there is no user data or
    // location handler.
    bool IsSettledOnActiveLocation() const override;
    // A query with a side effect: a refusal also shows the player an error, so it suits a real
    // attempt to evict and not a silent check.
    bool CanEvict() const override;
    void OnUserNameUpdate(const std::string& value);
    bool HasGoal() const;
    void ClearGoals();          // it stops whatever it does
    void OnCancelAvatarGoal();  // the player's wish
    void MoveToDwelling() override {}
    // The goal is ignored, and its pointer is neither kept nor freed.
    void AddVirtualGoal(VirtualGoal*) override {}
    void OnPreferencesChange() override;
    void OnPathFound(const std::vector<Point>& path) override;
    void OnPathNotFound() override;
    void OnLockedPointRequest() override;
    void TeleportAndMove(Point teleport, Point moveTo) override;
    void TeleportImmediately(Point to, bool isWaterUnderCharacter) override;
    void InitVisitPortal();
    void AttachPet(PetModel* pet);
    PetModel* GetPet() const;  // the one at its heels

    bool RequireVisitPortal = true;

protected:
    Ref<MoveBehavior> CreateMoveBehavior(float speed) override;
    Ref<AppearanceBehavior> CreateAppearanceBehavior(CharacterAppearanceHandler* appearance) override;
    Ref<SettlerBehavior> CreateSettlerBehavior() override;
    Ref<WorkerBehaviorBase> CreateWorkerBehavior() override;
    void OnMoveRequest(Vec2 position, bool ignorePassableTile, PathRequestPriority priority,
                       int ignoreLockedAreaId) override;
    void OnMoveComplete() override;
    void OnWorkComplete(bool isTrueWork) override;

private:
    Ref<AvatarPetBehavior> petBehavior;  // from its first pet on
};
