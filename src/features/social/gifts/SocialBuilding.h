#pragma once
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "features/social/gifts/GiftCommands.h"
#include "world/actions/ObjectOperations.h"

// Builds at a neighbour's, as a gift. No reply tells of the object: it is the neighbour's, so it is not marked as
// waiting.
template<class BuildAction>
class SocialBuilding : public BuildAction {
public:
    using BuildAction::BuildAction;

protected:
    void BeforeExecute() override {}

    void SendBuildCommand() override {
        const int wareId = this->ware ? this->ware->wareId() : 0;
        const bool anonymous = this->userData->userPreferences()->anonymousGifts();
        this->Send(New<SocialObjectSend>(this->target, anonymous, wareId), this->wareCosts());
    }
};

using ObjectSocialBuildAction = SocialBuilding<ObjectBuildAction>;
using ObjectSocialMultiBuildAction = SocialBuilding<ObjectMultiBuildAction>;
