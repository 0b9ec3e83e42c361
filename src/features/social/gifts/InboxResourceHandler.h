#pragma once
#include "engine/core/Dictionary.h"
#include "engine/core/Signal.h"
#include "features/social/gifts/InboxResourceModels.h"

// Takes what waits in the inbox, one entry at a time: the reply to each brings those that are left.
class InboxResourceHandler : public Object {
public:
    using Block = Dictionary<std::string, RawUserInboxResourceData>;
    using Entries = std::vector<Ref<InboxResourceModel>>;
    using Requests = std::vector<Ref<GroupResourceInboxModel>>;

    explicit InboxResourceHandler(IUserData* userData) : userData(userData) {}

    const Entries& seasonInbox() const { return _seasonInbox; }
    const Requests& groupRequestInbox() const { return _groupRequestInbox; }
    bool HasSeasonResourceInbox(int seasonId) const;

    void Init(const Block& inboxResources);  // keeps them, and takes nothing yet
    void UpdateInboxResources(const Block& data);
    void OnAccepted(const std::string& id);
    void OnRefused();
    void ShowResourceInbox();
    void AcceptAllResourceRequestInboxes();

    Signal<> updateResourceRequestInboxSignal;

private:
    void Add(const RawUserInboxResourceData& record);
    void AddSeasonEntry(RawUserInboxResourceData record);
    void RemoveInbox(const std::string& id);
    bool IsUnderWay(const std::string& id) const;
    void ShowInbox(Entries& entries);

    IUserData* const userData;
    Entries inbox, _seasonInbox;
    Entries behind;  // the one that is being taken; its reply tells of them again
    Requests _groupRequestInbox;
    std::vector<Weak<InboxResourceModel>> underWay;  // each lives as long as its window or its command
    std::vector<std::string> accepted;               // an older block may still call them new
};
