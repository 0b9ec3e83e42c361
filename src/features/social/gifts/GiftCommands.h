#pragma once
#include "net/SocialCommand.h"

class GiftObjectModel;
class NeighbourModel;
class ObjectModel;

class SocialGiftSend : public SocialCommand {
public:
    SocialGiftSend(std::vector<Ref<NeighbourModel>> giftableFriends, int giftId);
    ~SocialGiftSend() override;

protected:
    void GetParams() override;
    void UpdateTarget(ServerResponse& response) override;
    void ProcessErrorResponse() override;

private:
    const std::vector<Ref<NeighbourModel>> giftableFriends;
    const int giftId;
};

// Accepts or declines what these followers have sent. After a refusal their gifts can be answered again.
class SocialGiftAnswer : public SocialCommand {
protected:
    SocialGiftAnswer(std::string name, std::vector<int> userIds);
    void UpdateTarget(ServerResponse& response) override;
    void ProcessErrorResponse() override;

    const std::vector<int> userIds;
};

class SocialGiftAccept : public SocialGiftAnswer {
public:
    explicit SocialGiftAccept(std::vector<int> userIds);

protected:
    void GetParams() override;
};

class SocialGiftDecline : public SocialGiftAnswer {
public:
    explicit SocialGiftDecline(int userId);

protected:
    void GetParams() override { payload["user_id"] = userIds.front(); }
};

class SocialWishlistSet : public SocialCommand {
public:
    explicit SocialWishlistSet(std::vector<int> resourceIds);  // the whole new list

protected:
    bool repeatable() const override { return true; }  // a wish that is taken back may come again
    void GetParams() override;

private:
    const std::vector<int> resourceIds;
};

// The player has seen these gift objects of one sender.
class GiftViewCommand : public BaseCommand {
public:
    GiftViewCommand(std::vector<int> userObjectIds, GiftObjectModel* processingModel);

protected:
    void GetParams() override;
    void OnHandleComplete() override;

private:
    const std::vector<int> userObjectIds;
    const Weak<GiftObjectModel> processingModel;
};

// Leaves an object on the location of the neighbour who is visited.
class SocialObjectSend : public SocialCommand {
public:
    SocialObjectSend(ObjectModel* target, bool anonymous, int wareId);
    ~SocialObjectSend() override;

protected:
    void GetParams() override;
    void UpdateResources(AppliedCostData* appliedCosts) override;
    void OnHandleComplete() override;
    void ProcessErrorResponse() override;

private:
    const Ref<ObjectModel> target;
    const bool anonymous;
    const int wareId;
};
