/*
 * Takes path requests from characters, decides whether the target may be reached at all, and
 * answers each walker through its callbacks. Avatar requests run at once, while others wait in a
 * queue that holds one request per character and is drained by priority. Everything runs on the
 * caller's stack: a callback may request another path before the first request has ended, and
 * currentWorks counts this nesting. A long way may be handed to the teleport controller, and then
 * no path is searched.
 */
#include "world/grid/PathRequestQueue.h"
#include <fmt/format.h>
#include "foundation/Logger.h"
#include "world/entities/LocationEntityModel.h"
#include "world/grid/LocationIsometricLayout.h"

CharacterTeleportController::CharacterTeleportController(LocationIsometricLayout* isometricLayout)
    : isometricLayout(isometricLayout) {}
CharacterTeleportController::~CharacterTeleportController() = default;

bool CharacterTeleportController::TryToTeleport(LocationEntityModel* character, Point to) {
    auto* avatar = As<ITeleporting>(character);
    if (!avatar) return false;
    const Vec2 way = to - character->GetPosition();
    const float distance = way.length();
    // NaN would slip through the comparison, hence the separate test. The shortest leap is 21, so
    // the division below never meets a zero distance.
    if (!std::isfinite(distance) || distance < TeleportDistance + 1) return false;
    // The landing lies 5 short of the target on the straight line to it: from (0, 0) to (30, 0) it
    // is (25, 0), and the rest is walked. If that spot is unavailable or locked, the leap goes
    // right to the target.
    const Point landing = to - way / distance * TeleportGap;
    if (PathRequestQueueController::IsNodeInGridBoundsAndAvailable(isometricLayout, landing) &&
        isometricLayout->IsAreaUnlockedAtPoint(landing.x, landing.y))
        avatar->TeleportAndMove(landing, to);
    else avatar->TeleportImmediately(to, isometricLayout->isWaterAtCords(to.x, to.y));
    return true;
}

PathRequestQueueController::PathRequestQueueController(LocationIsometricLayout* isometricLayout,
                                                       Ref<ICharacterTeleportController> teleportController,
                                                       int workerCount)
    : isometricLayout(isometricLayout), teleportController(std::move(teleportController)), workerCount(workerCount) {}
PathRequestQueueController::~PathRequestQueueController() = default;

bool PathRequestQueueController::IsNodeInGridBoundsAndAvailable(LocationIsometricLayout* layout, Point point) {
    return layout->IsInGridBounds(point.x, point.y) && layout->IsPointAvailableToPath(point.x, point.y);
}

void PathRequestQueueController::RequestPath(LocationEntityModel* character, Point position, bool ignorePassableTile,
                                             int ignoreLockedAreaId, PathRequestPriority priority) {
    PathRequest request{priority, character, position, ignorePassableTile, ignoreLockedAreaId};
    // Skips both the queue and the workerCount limit, even from within another request's callback.
    if (priority == PathRequestPriority::Avatar) PushToWorks(request);
    else AddToQueue(std::move(request));
}

void PathRequestQueueController::AddToQueue(PathRequest request) {
    auto known = std::ranges::find(queue, request.character, &PathRequest::character);
    // A newer request takes over the old one's slot, so a character that keeps changing its target
    // does not lose its place among equals.
    if (known != queue.end()) *known = std::move(request);
    else queue.push_back(std::move(request));
    Continue();
}

void PathRequestQueueController::Continue() {
    if (currentWorks >= workerCount || queue.empty()) return;
    // Among equal priorities min_element returns the first, so the older slot wins, as between
    // Visitor and Pet.
    auto next = std::ranges::min_element(queue, {}, &PathRequest::priority);
    const PathRequest request = std::move(*next);
    // Taken out before it runs, because its callbacks may change the queue and would invalidate
    // the iterator.
    queue.erase(next);
    PushToWorks(request);
}

// With workerCount 1, a request made from OnPathFound finds currentWorks at 1 and stays queued.
// The Continue at the end picks it up once the count is back at 0, and so on until the queue is
// empty. An increment without its decrement would use up one worker for good.
void PathRequestQueueController::PushToWorks(const PathRequest& next) {
    ++currentWorks;
    Guarded([&] { HandlePathRequest(next); });
    --currentWorks;
    Continue();
}

void PathRequestQueueController::HandlePathRequest(const PathRequest& request) {
    LocationEntityModel* character = request.character;
    auto* walker = As<IPathWalker>(character);
    if (!walker) return;
    auto& layout = *isometricLayout;
    const Point from = character->GetPosition(), to = request.position;
    int lockId = request.ignoreLockedAreaId;
    if (!IsNodeInGridBoundsAndAvailable(isometricLayout, to)) return walker->OnLockedPointRequest();
    const bool toUnlocked = layout.IsAreaUnlockedAtPoint(to.x, to.y);
    // With lockId 3, a target in locked area 5 is refused here, while one in locked area 3 goes
    // on.
    if (lockId > 0 && !toUnlocked && layout.GetNodeAreaId(to.x, to.y) != lockId) return walker->OnLockedPointRequest();
    // This return calls no walker callback, so the character gets no answer.
    if (!request.ignorePassableTile && !layout.IsPointPassable(to.x, to.y)) return;
    if (!toUnlocked && lockId == 0) {
        walker->OnLockedPointRequest();
        return Logger::LogWarn(fmt::format("[characters] character {} requested area locked point (x={}, y={})",
                                           character->libraryId(), to.x, to.y));
    }
    const std::string way = fmt::format("{},{}", from.x, from.y);
    if (!layout.IsAreaUnlockedAtPoint(from.x, from.y) && lockId >= 0) {
        Logger::LogWarn(
            fmt::format("[pathfinder] character {} point is locked. From {} to {},{}. Ignoring locked areas",
                        character->libraryId(), way, to.x, to.y));
        lockId = -1;  // so it can walk out
    }
    // Comes after all target checks, so a leap obeys the same locks as a walk. The walker gets no
    // path callback from here then.
    if (teleportController && teleportController->TryToTeleport(character, to)) return;
    std::vector<Point> path;
    try {
        path = layout.GetPath(from.x, from.y, to.x, to.y, lockId);
    } catch (const std::exception& error) {
        // The path stays empty after an exception, so the walker still hears OnPathNotFound below.
        Logger::LogError(fmt::format("[characters] get path error. {} location_id = {} character_id =  {}",
                                     error.what(), character->locationId(), character->libraryId()));
    }
    if (!path.empty()) return walker->OnPathFound(path);
    Logger::LogError(fmt::format("[characters] path not found for character {}. [{} > {},{}]", character->libraryId(),
                                 way, to.x, to.y));
    walker->OnPathNotFound();
}
