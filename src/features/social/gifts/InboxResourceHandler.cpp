/*
 * Records from the server are sorted into lists of plain, season and group request entries, and
 * then taken step by step. ShowResourceInbox starts one entry from the plain list and one from the
 * season list; the accept command then answers through OnAccepted or OnRefused, and its reply's
 * block returns through UpdateInboxResources. Entries being taken are in none of the lists, so
 * weak references and the accepted ids keep a repeated record from being taken twice.
 */
#include "features/social/gifts/InboxResourceHandler.h"
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "data/seasons/Seasons.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/social/gifts/InboxCommands.h"
#include "foundation/Logger.h"
#include "net/AppliedCostData.h"
#include "net/UserRecords.h"

// An entry that is being taken has already left the list and no longer counts here.
bool InboxResourceHandler::HasSeasonResourceInbox(int seasonId) const {
    return std::ranges::any_of(_seasonInbox, [seasonId](auto& entry) { return entry->seasonId == seasonId; });
}

// A block may tell of an entry again: it is still one entry, to be taken once.
void InboxResourceHandler::Init(const Block& inboxResources) {
    // The copy is compared at the end, so a block raises the signal once at most, however many
    // requests it holds.
    const Requests requestsBefore = _groupRequestInbox;
    // An entry whose window and command are gone is no longer under way, and a block may bring it
    // back.
    std::erase_if(underWay, [](auto& entry) { return !entry; });
    for (auto& [key, record] : inboxResources) {
        if (record.id.empty()) {
            Logger::LogError(fmt::format("[inbox resources] create model error. Id must be not null {}", key));
            continue;
        }
        // The old model goes first, so a repeated record replaces it with the newer data. Entries
        // that the block doesn't mention stay as they are.
        RemoveInbox(record.id);
        const bool taken = record.state == "accepted" || std::ranges::count(accepted, record.id);
        if (!taken && !IsUnderWay(record.id)) Add(record);
    }
    if (_groupRequestInbox != requestsBefore) updateResourceRequestInboxSignal.Invoke();
}

void InboxResourceHandler::Add(const RawUserInboxResourceData& record) {
    using namespace InboxResourceType;
    // Group chat entries match no branch and are dropped; a type that isn't named here ends up in
    // the plain list.
    if (record.type == GROUP_REQUEST_RESOURCE)
        _groupRequestInbox.push_back(New<GroupResourceInboxModel>(record, userData));
    else if (record.type == SEASON) AddSeasonEntry(record);
    else if (record.type != GROUP_CHAT_INBOX) inbox.push_back(New<InboxResourceModel>(record, userData));
}

// The season lends its texts where the server has sent none.
void InboxResourceHandler::AddSeasonEntry(RawUserInboxResourceData record) {
    // An entry without a known season is dropped. The record comes in by value because its texts
    // may be filled in below.
    const SeasonData* season = Library::Instance().GetSeason(record.season_id.value_or(0));
    if (!season) return;
    // Taken resources mean an exchange; without them, resources alone mean forgotten rewards. With
    // neither, the texts stay as they were sent.
    const bool exchanged = !record.taken_resources.empty();
    if (exchanged || !record.resources.empty()) {
        const auto& ui = season->ui;
        if (record.caption.empty()) record.caption = exchanged ? ui.resourceInboxTitle : ui.forgottenRewardsInboxTitle;
        if (record.message.empty())
            record.message = exchanged ? ui.resourceInboxMessage : ui.forgottenRewardsInboxMessage;
    }
    _seasonInbox.push_back(New<InboxResourceModel>(record, userData));
}

void InboxResourceHandler::RemoveInbox(const std::string& id) {
    auto hasId = [&id](auto& entry) { return entry->id == id; };
    std::erase_if(inbox, hasId);
    std::erase_if(behind, hasId);
    std::erase_if(_seasonInbox, hasId);
    std::erase_if(_groupRequestInbox, hasId);
}

bool InboxResourceHandler::IsUnderWay(const std::string& id) const {
    return std::ranges::any_of(underWay, [&id](auto& entry) { return entry && entry->id == id; });
}

void InboxResourceHandler::UpdateInboxResources(const Block& data) {
    Init(data);
    ShowResourceInbox();
    userData->UpdateInboxNotifications();
}

// A request that was met leaves its list at once: the reward window may wait behind the gifts window.
void InboxResourceHandler::OnAccepted(const std::string& id) {
    accepted.push_back(id);
    // If nothing was erased, the id was no group request, and no listener has to hear of it.
    if (std::erase_if(_groupRequestInbox, [&id](auto& entry) { return entry->id == id; }) == 0) return;
    updateResourceRequestInboxSignal.Invoke();
    userData->UpdateInboxNotifications();
}

// No reply tells of those behind it, and they must not wait for a letter that can't be had.
void InboxResourceHandler::OnRefused() {
    // The refused entry isn't among these, since ShowInbox took it out of its list, so it isn't
    // tried again until a block brings it.
    std::ranges::move(std::exchange(behind, {}), std::back_inserter(inbox));
    ShowResourceInbox();
    updateResourceRequestInboxSignal.Invoke();  // requests can be met again
}

// With plain entries A, B and C that can all be paid and have no window of their own, A is
// accepted while B and C move to the list behind it. Entries with a custom window don't wait: each
// is shown at once.
void InboxResourceHandler::ShowResourceInbox() {
    ShowInbox(inbox);
    ShowInbox(_seasonInbox);
    for (auto& entry : std::exchange(inbox, {})) {
        if (!entry->hasCustomWindow()) {
            behind.push_back(entry);
            continue;
        }
        underWay.emplace_back(entry);
        entry->ShowCustomInboxWindow();
    }
}

void InboxResourceHandler::ShowInbox(Entries& entries) {
    if (entries.empty()) return;
    // An entry that can be paid goes ahead of earlier ones that can't, so these don't hold it up.
    auto next = std::ranges::find_if(entries, [](auto& entry) { return entry->canBePaid(); });
    if (next == entries.end()) next = entries.begin();  // the player hears what is missing
    // This reference must be taken before the erase, which ends the iterator and the list's hold
    // on the entry; the list of those under way holds it only weakly.
    const Ref<InboxResourceModel> first = *next;
    entries.erase(next);
    underWay.emplace_back(first);
    if (first->hasCustomWindow()) first->ShowCustomInboxWindow();
    else first->Accept();
}

// Those that the player can meet; he hears what the others want.
void InboxResourceHandler::AcceptAllResourceRequestInboxes() {
    InboxResourceAcceptCommand::Models met;
    std::vector<Cost> spent;
    for (auto& request : _groupRequestInbox) {
        if (IsInUse(request)) continue;
        // Costs add up over the requests. With 10 of a resource and requests for 6, 5 and 3, the
        // first passes, the second would make 11 and is left out, and the third makes 9 and
        // passes. Only a request that passes changes what counts as spent.
        std::vector<Cost> costs = spent;
        for (auto& cost : request->resources)
            if (cost.delta < 0) AppliedCostData::ResourceMerge(costs, {cost.resourceId, cost.delta});
        if (!userData->resourcesHandler()->CheckCostsAndNotify(CostData::CreateCosts(costs))) continue;
        spent = std::move(costs);
        met.emplace_back(request);
    }
    // Without a command neither OnAccepted nor OnRefused will follow, so the listeners are told
    // here.
    if (met.empty()) updateResourceRequestInboxSignal.Invoke();
    else userData->SendCommand(New<InboxResourceAcceptCommand>(std::move(met)));
}
