#pragma once
#include "net/SocialCommand.h"

class GiftObjectModel;
class NeighbourModel;
class ObjectModel;

class SocialGiftSend : public SocialCommand {
public:
    SocialGiftSend(const std::vector<Ref<NeighbourModel>>& giftableFriends, int giftId);

protected:
    void UpdateTarget(ServerResponse& response) override;
    void ProcessErrorResponse() override;
};

// Accepts or declines what these followers have sent. After a refusal their gifts can be answered again.
class SocialGiftAnswer : public SocialCommand {
protected:
    SocialGiftAnswer(std::string name, const std::vector<int>& userIds, Value::Map params);
    void UpdateTarget(ServerResponse& response) override;
    void ProcessErrorResponse() override;
};

class SocialGiftAccept : public SocialGiftAnswer {
public:
    explicit SocialGiftAccept(const std::vector<int>& userIds);
};

class SocialGiftDecline : public SocialGiftAnswer {
public:
    explicit SocialGiftDecline(int userId);
};

class SocialWishlistSet : public SocialCommand {
public:
    explicit SocialWishlistSet(const std::vector<int>& resourceIds);  // the whole new list

protected:
    bool repeatable() const override { return true; }  // a wish that is taken back may come again
};

// The player has seen these gift objects of one sender.
class GiftViewCommand : public BaseCommand {
public:
    GiftViewCommand(const std::vector<int>& userObjectIds, GiftObjectModel* processingModel);

protected:
    void OnHandleComplete() override;

private:
    const Weak<GiftObjectModel> processingModel;
};

// Leaves an object on the location of the neighbour who is visited.
class SocialObjectSend : public SocialCommand {
public:
    SocialObjectSend(ObjectModel* target, bool anonymous, int wareId);
    ~SocialObjectSend() override;

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override;
    void OnHandleComplete() override;
    void ProcessErrorResponse() override;

private:
    const Ref<ObjectModel> target;
};
