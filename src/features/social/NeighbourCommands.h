/*
 * Declares the requests about a single neighbour, one class per action, which differ in the
 * command type they send and in what they do with the answer. A command is made with its target,
 * sent, and handed the answer in UpdateTarget; SocialFollow also overrides ProcessErrorResponse to
 * tell its target of a failure. Target and handler sit in the base and are const, so a command
 * can't be turned to another neighbour later.
 */
#pragma once
#include "net/CommandTypes.h"
#include "net/SocialCommand.h"

class NeighbourHandler;
class NeighbourModel;

// About one neighbour, who waits for the answer, whatever it is.
class SocialSingleTargetCommand : public SocialCommand {
public:
    SocialSingleTargetCommand(std::string name, NeighbourModel* target);

protected:
    // Null means that the failure has been logged and passed to ProcessErrorResponse already, so
    // UpdateTarget just returns.
    const RawUserFollowerData* FindTarget(const Records<RawUserFollowerData>& records, const char* whenMissing);

    const Ref<NeighbourModel> target;
    // Taken from the target and not owned: the handler must outlive the command.
    NeighbourHandler* const neighboursHandler;
};

class SocialFollow : public SocialSingleTargetCommand {
public:
    explicit SocialFollow(NeighbourModel* target) : SocialSingleTargetCommand(SocialCommandType::FOLLOW, target) {}

protected:
    void UpdateTarget(ServerResponse& response) override;
    void ProcessErrorResponse() override;
};

class SocialUnfollow : public SocialSingleTargetCommand {
public:
    explicit SocialUnfollow(NeighbourModel* target) : SocialSingleTargetCommand(SocialCommandType::UNFOLLOW, target) {}

protected:
    void UpdateTarget(ServerResponse& response) override;
};

class SocialFollowerDecline : public SocialSingleTargetCommand {
public:
    explicit SocialFollowerDecline(NeighbourModel* target)
        : SocialSingleTargetCommand(SocialCommandType::FOLLOWER_DECLINE, target) {}

protected:
    void UpdateTarget(ServerResponse& response) override;
};

class SocialFavouriteAdd : public SocialSingleTargetCommand {
public:
    explicit SocialFavouriteAdd(NeighbourModel* target)
        : SocialSingleTargetCommand(SocialCommandType::FAVOURITE_ADD, target) {}

protected:
    void UpdateTarget(ServerResponse& response) override;
};

class SocialFavouriteRemove : public SocialSingleTargetCommand {
public:
    explicit SocialFavouriteRemove(NeighbourModel* target)
        : SocialSingleTargetCommand(SocialCommandType::FAVOURITE_REMOVE, target) {}

protected:
    void UpdateTarget(ServerResponse& response) override;
};

class SocialBlacklistAdd : public SocialSingleTargetCommand {
public:
    explicit SocialBlacklistAdd(NeighbourModel* target)
        : SocialSingleTargetCommand(SocialCommandType::BLACKLIST_ADD, target) {}

protected:
    void UpdateTarget(ServerResponse& response) override;
};

class SocialBlacklistRemove : public SocialSingleTargetCommand {
public:
    explicit SocialBlacklistRemove(NeighbourModel* target)
        : SocialSingleTargetCommand(SocialCommandType::BLACKLIST_REMOVE, target) {}

    // Set it before the command is sent. Left empty, nothing is called after the unblocking.
    std::function<void()> onUnblocked;

protected:
    void UpdateTarget(ServerResponse& response) override;
};
