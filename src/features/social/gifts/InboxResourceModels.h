#pragma once
#include <string>
#include <vector>
#include "data/economy/CostData.h"
#include "engine/core/Object.h"

class IUserData;
class UserModel;
struct RawUserInboxResourceData;

// The kinds of entries that aren't simply taken. All others are.
namespace InboxResourceType {
inline constexpr const char* GROUP_CHAT_INBOX = "group_chat_inbox";
inline constexpr const char* GROUP_REQUEST_RESOURCE = "group_request_resource";
inline constexpr const char* SEASON = "season";
}  // namespace InboxResourceType

// Something that the server has set aside for the player.
class BaseResourceInboxModel : public Object {
public:
    BaseResourceInboxModel(const RawUserInboxResourceData& data, IUserData* userData);

    std::string headerText() const;
    std::string message() const;
    bool canBePaid() const;
    void Accept();  // unless the player can't pay what it costs

    const std::string id;
    std::vector<CostData> resources;  // gains first, then costs

protected:
    IUserData* const userData;

private:
    const std::string headerAlias, messageAlias;
};

class InboxResourceModel : public BaseResourceInboxModel {
public:
    InboxResourceModel(const RawUserInboxResourceData& data, IUserData* userData);

    bool hasCustomWindow() const { return eventFinishReward || (seasonId > 0 && !takenResourceIds.empty()); }
    void ShowCustomInboxWindow();  // the end of an event or a season; the entry is accepted when it closes

    const int eventId, seasonId;
    const bool eventFinishReward;
    const std::vector<int> takenResourceIds;  // what was left over, and has been exchanged for this
};

// What a member of the player's group asks for.
class GroupResourceInboxModel : public BaseResourceInboxModel {
public:
    GroupResourceInboxModel(const RawUserInboxResourceData& data, IUserData* userData);
    ~GroupResourceInboxModel() override;

    const int groupId, senderUserId;
    UserModel* sender();  // whoever has become known since, too
    Ref<UserModel> user;  // none: not known here
};
