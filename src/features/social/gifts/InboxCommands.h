#pragma once
#include "net/SocialCommand.h"

class BaseResourceInboxModel;
class ObjectModel;
class WindowBaseModel;

// The gains are shown in a window; the inbox goes on with its next entry when that has closed.
class InboxResourceAcceptCommand : public DropLootCommand {
public:
    using Models = std::vector<Ref<BaseResourceInboxModel>>;
    explicit InboxResourceAcceptCommand(Models resourceInboxModels);  // at least one
    ~InboxResourceAcceptCommand() override;

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override;
    void ProcessUpdate(ServerResponse& response) override;
    void ProcessErrorResponse() override;

private:
    const Models resourceInboxModels;
    Ref<WindowBaseModel> rewardWindow;
};

// Tells where the objects of the inbox have found their places.
class SocialObjectsPlaceCommand : public SocialCommand {
public:
    struct Placed {
        std::string inboxId;
        Ref<ObjectModel> object;
    };
    explicit SocialObjectsPlaceCommand(std::vector<Placed> readyToPlace);
    ~SocialObjectsPlaceCommand() override;

protected:
    void OnUpdateObjects(const UserObjects& objects) override;
    void OnHandleComplete() override;
    void ProcessErrorResponse() override;

private:
    const std::vector<Placed> readyToPlace;
};
