/*
 * Works out where a quest condition's button leads and takes the player there. UpdateAction leaves
 * the way in action, null if there is none, and the execute methods run it. Location popups carry
 * LookAgain, so that the search can start anew afterwards. Tables fill a map of makers at startup,
 * from which CreateHelper builds the helper by kind.
 */
#include "features/quests/helpers/Helper.h"
#include <map>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/quests/QuestConditions.h"
#include "engine/core/AddOnce.h"
#include "features/hud/actions/GoToActions.h"
#include "features/social/visit/VisitActions.h"
#include "world/actions/LocationActions.h"
#include "world/locations/ILocationHandler.h"

std::string Helper::GetButtonLabel() const { return Translate("ui_button_show"); }
IAction* Helper::GetAction() const { return action; }

void Helper::UpdateAndExecute() {
    UpdateAction();
    if (Ref<IAction> next = GetAction()) next->Execute();
}

// Its callback may hold this helper, so the way is moved out of action first; keeping both would
// form a cycle that never gets freed.
void Helper::LeadOnce() {
    isHeldByItsWay = true;
    UpdateAction();
    if (Ref<IAction> next = std::exchange(action, nullptr)) next->Execute();
}

// An asked helper defers to its asker, since nobody keeps it. A held one is captured strongly, the
// rest weakly, so their callback does nothing once they are gone.
std::function<void()> Helper::LookAgain() {
    if (asker) return asker->LookAgain();
    if (isHeldByItsWay) return [helper = Ref(this)] { helper->LeadOnce(); };
    return [helper = Weak(this)] {
        if (helper) helper->UpdateAndExecute();
    };
}

bool Helper::isVisiting() const { return userData->locationHandler()->isVisiting(); }

Ref<IAction> Helper::GetShowLocationsAction(const std::vector<int>& locationIds) {
    std::vector<int> once;
    for (int id : locationIds)
        if (!std::ranges::count(once, id)) once.push_back(id);
    auto popup = New<ShowUserLocationPopupAction>(once, userData, LookAgain());
    return popup->canExecute() ? Ref<IAction>(popup.get()) : nullptr;
}

Ref<IAction> Helper::GetShowFriendLocationsAction(const std::vector<int>& locationIds) {
    if (locationIds.empty()) return {};
    if (!isVisiting()) return New<ShowFriendPanelAction>(userData);
    auto popup = New<ShowFriendLocationPopupAction>(locationIds, userData, LookAgain());
    return popup->canExecute() ? popup : nullptr;
}

Ref<IAction> Helper::CloseWindowsAnd(Ref<IAction> first, Ref<IAction> second) const {
    return New<LeaveWindowsAction>(userData->uiModel(), std::vector<Ref<IAction>>{std::move(first), std::move(second)});
}

Ref<IAction> Helper::Ask(Ref<Helper> helper) {
    helper->asker = this;
    helper->UpdateAction();
    return helper->action;
}

void ActionHelper::UpdateAction() { action = find(userData); }

// A local static exists before the first table registers, whatever order the files are initialised
// in.
static std::map<std::string, ConditionHelper::Maker>& Makers() {
    static std::map<std::string, ConditionHelper::Maker> makers;
    return makers;
}

ConditionHelper::ConditionHelper(const char* kind, Maker make) { AddOnce(Makers(), kind, make); }

Ref<Helper> QuestConditionData::CreateHelper(IUserData* userData) {
    auto maker = Makers().find(kind);
    return maker == Makers().end() ? New<Helper>(userData) : maker->second(*this, userData);
}
