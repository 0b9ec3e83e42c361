/*
 * Turns the handlers' gift and request data into rows for the tabs, and keeps the state of the
 * gift windows. The tabs store no rows: each call asks the handler again, so a page that redraws
 * on its refresh signal shows the current data. The detailed window keeps a copy of its group's
 * rows, collects the ids of those shown, and reports the new ones once when it closes. Its
 * SetGiftObjectModel has to come first, since the title and the closing step use the group without
 * a check.
 */
#include "features/social/gifts/GiftWindowModels.h"
#include "app/base/Translator.h"
#include "features/social/NeighbourModel.h"
#include "features/social/PlayerModel.h"
#include "features/social/gifts/InboxResourceHandler.h"
#include "world/entities/ObjectModel.h"

using Entries = GiftResourceNotifiableCategory::Entries;

void GiftResourceNotifiableCategory::SetNotificationCount(int amount) {
    // std::exchange stores the new amount and returns the old, so listeners already read the new
    // one. Setting 3 over 3 raises no signal.
    if (std::exchange(notificationCount, amount) != amount) notificationCountChangeSignal.Invoke();
}

Entries GiftAcceptCategory::GetItemModels() const {
    // The copy makes sure that begin and end come from one container.
    const auto senders = handler->GetInboxGifts();
    return {senders.begin(), senders.end()};
}

bool GiftAcceptCategory::HasUnanswered() const {
    // The same test as in GiftAcceptAll, so the button is enabled just when there is something to
    // accept.
    return std::ranges::any_of(handler->GetInboxGifts(), [](auto& sender) { return !sender->isProcessing(); });
}

void GiftAcceptCategory::GiftAcceptAll() {
    // The ids are gathered first and accepted in one call. If every sender is being processed, the
    // handler gets an empty list.
    std::vector<int> userIds;
    for (auto& sender : handler->GetInboxGifts())
        if (!sender->isProcessing()) userIds.push_back(sender->id);
    handler->HandleGiftAccept(userIds);
}

Entries GiftObjectsCategory::GetItemModels() const {
    const auto groups = handler->giftObjectsHandler->GetGiftObjectData();
    return {groups.begin(), groups.end()};
}

int GiftObjectsCategory::GetNumberGifts() const {
    int count = 0;
    // Adds up gifts, not rows: groups of 2 and 3 gifts make 5.
    for (auto& group : handler->giftObjectsHandler->GetGiftObjectData()) count += group->GetNumberGifts();
    return count;
}

GroupRequestItemModel::GroupRequestItemModel(GroupResourceInboxModel* request) : request(request) {}
// Defined here because the header only declares GroupResourceInboxModel, and releasing the Ref
// needs the whole type.
GroupRequestItemModel::~GroupRequestItemModel() = default;

void GiftResourceRequestCategory::AcceptAll() { handler->inboxHandler()->AcceptAllResourceRequestInboxes(); }
bool GiftResourceRequestCategory::HasUnanswered() const {
    // Requests in use don't count here, though GetItemModels still lists them.
    return std::ranges::any_of(handler->inboxHandler()->groupRequestInbox(),
                               [](auto& request) { return !IsInUse(request); });
}

Entries GiftResourceRequestCategory::GetItemModels() const {
    Entries rows;
    // Each call wraps the requests in new row models, so rows of two calls differ as objects even
    // when they hold the same request.
    for (auto& request : handler->inboxHandler()->groupRequestInbox())
        rows.emplace_back(New<GroupRequestItemModel>(request).get());
    return rows;
}

Signal<>& GiftResourceRequestCategory::refreshInboxSignal() const {
    return handler->inboxHandler()->updateResourceRequestInboxSignal;
}

GiftsWindowModel::GiftsWindowModel(Categories categories) : WindowBaseModel("gift"), categories(std::move(categories)) {
    _headerText = Translate("ui_window_header_gifts");
}

void GiftsWindowModel::AddCategory(GiftResourceCategory* category) {
    // A tab already present isn't added twice, yet the update signal is raised all the same.
    // AddCategoryByIndex stays silent in that case.
    if (!std::ranges::count(categories, Ref(category))) categories.emplace_back(category);
    updateCategorySignal.Invoke();
}

void GiftsWindowModel::AddCategoryByIndex(GiftResourceCategory* category, size_t index) {
    if (std::ranges::count(categories, Ref(category))) return;
    // An index past the end is cut to the size: 9 with three tabs appends the new one, where an
    // iterator beyond the end would be undefined behaviour.
    categories.emplace(categories.begin() + static_cast<ptrdiff_t>(std::min(index, categories.size())), category);
    updateCategorySignal.Invoke();
}

GiftSendWindowModel::GiftSendWindowModel(GiftResourcesHandler* handler)
    : WindowBaseModel("gift_send"), handler(handler) {
    _headerText = Translate("ui_window_header_gifts_send");
}

GiftObjectsDetailedWindowModel::GiftObjectsDetailedWindowModel() : WindowBaseModel("gift_objects_detailed") {
    _headerText = Translate("ui_window_header_gift_objects_detailed");
}

void GiftObjectsDetailedWindowModel::SetGiftObjectModel(GiftObjectModel* group) {
    giftObjectModel = group;
    renderableGiftObjects = group->GetRenderableGiftObjects();
    // Removed again in AfterWindowClosed, so the group doesn't call a closed window.
    group->updateItemSignal.Add(this, &GiftObjectsDetailedWindowModel::HandleUpdateWindow);
}

std::string GiftObjectsDetailedWindowModel::title() const {
    // A group without a user and a user without a name both get the anonymous title.
    const std::string name = giftObjectModel->user ? giftObjectModel->user->name() : "";
    return name.empty() ? Translate("ui_gift_objects_popup_title_anonymous")
                        : Translate("ui_gift_objects_popup_title", {{"name", name}});
}

void GiftObjectsDetailedWindowModel::HandleUpdateWindow() {
    renderableGiftObjects = giftObjectModel->GetRenderableGiftObjects();
    // With no gifts left there is nothing to draw, so the window closes instead of updating.
    if (renderableGiftObjects.empty()) CloseWindow();
    else updateWindowSignal.Invoke();
}

void GiftObjectsDetailedWindowModel::HandlePageChange(int first, int count) {
    // Cuts the page to the rows there are. With 10 rows, first 8 and count 4 mark rows 8 and 9; a
    // negative first starts at row 0.
    const int end = std::min(first + count, static_cast<int>(renderableGiftObjects.size()));
    for (int i = std::max(0, first); i < end; ++i)
        viewedGiftIds.push_back(renderableGiftObjects[static_cast<size_t>(i)]->giftObject->instanceId());
}

void GiftObjectsDetailedWindowModel::AfterWindowClosed() {
    std::vector<int> seen;
    // Goes through the rows, not the viewed ids, so an id noted on several page changes isn't sent
    // again for each, and gifts that have left the rows are skipped.
    for (auto& row : std::exchange(renderableGiftObjects, {})) {
        const ObjectModel& gift = *row->giftObject;
        if (gift.isNew() && std::ranges::count(viewedGiftIds, gift.instanceId()) > 0) seen.push_back(gift.instanceId());
    }
    viewedGiftIds.clear();
    // The listener goes before the command is sent, so an update that the command causes can't
    // reach this closed window.
    giftObjectModel->updateItemSignal.Remove(this, &GiftObjectsDetailedWindowModel::HandleUpdateWindow);
    if (!seen.empty()) giftObjectModel->handler->SendCommandViewed(std::move(seen), giftObjectModel);
}
