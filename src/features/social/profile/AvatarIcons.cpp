/*
 * Works out which avatar icons the player can choose from, and marks, activates and unlocks them.
 * InitIcons builds a model for each enabled library entry and subscribes to the player, whose
 * later changes are copied into the models, which then fire their own signals. The ids of new
 * icons already looked at are kept in the preferences as text with commas. Unlocking goes through
 * an action that asks for confirmation, checks the costs unless there is a token, and sends one
 * command.
 */
#include "features/social/profile/AvatarIcons.h"
#include <charconv>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/AvatarIcons.h"
#include "data/library/Library.h"
#include "engine/platform/Preferences.h"
#include "features/economy/resources/GameResource.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/social/PlayerModel.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "net/commands/ProfileCommands.h"
#include "services/analytics/AnalyticsHandler.h"
#include "world/locations/UserLocationModel.h"

// An icon

AvatarIconModel::AvatarIconModel(AvatarIconData* staticData, AvatarIconHandler* handler, IUserData* userData)
    : staticData(staticData),
      handler(handler),
      userData(userData),
      _isUnlocked(staticData->costs.empty() && !staticData->requiredResourceId) {}
AvatarIconModel::~AvatarIconModel() = default;

int AvatarIconModel::id() const { return staticData->id; }
int AvatarIconModel::index() const { return staticData->index; }
std::string AvatarIconModel::iconUrl() const { return staticData->iconUrl(); }
bool AvatarIconModel::visible() const { return staticData->visible; }
bool AvatarIconModel::isPaid() const { return !staticData->costs.empty(); }
int AvatarIconModel::eventId() const { return staticData->eventId; }
int AvatarIconModel::episodeId() const { return staticData->episodeId; }
int AvatarIconModel::seasonId() const { return staticData->seasonId; }
std::string AvatarIconModel::GetDescription() const {
    return staticData->descriptionAlias.empty() ? "" : Translate(staticData->descriptionAlias);
}

// An id of 0 means that the icon asks for no resource, and the caller gets nullptr.
GameResource* AvatarIconModel::requiredResource() const {
    return staticData->requiredResourceId ? userData->resourcesHandler()->GetResource(staticData->requiredResourceId)
                                          : nullptr;
}
// One unit is enough. The answer is also false when no resource is asked for, so false alone does
// not mean that the player lacks something.
bool AvatarIconModel::HasRequiredResource() const {
    auto* resource = requiredResource();
    return resource && resource->amount() > 0;
}

// The models are made at the first call and kept. A free icon returns its empty list each time.
// The reference points into the icon and must not outlive it.
const std::vector<Ref<CostModel>>& AvatarIconModel::GetCosts() {
    if (costs.empty() && isPaid())
        costs = userData->resourcesHandler()->CreateCostModels(CostData::CreateCosts(staticData->costs), "");
    return costs;
}
// Adds up sizes regardless of sign: premium deltas of -30 and -20 give 50. Costs in other
// resources are left out.
int AvatarIconModel::GetPremiumCostAmount() {
    int sum = 0;
    for (auto& cost : GetCosts())
        if (cost->IsPremium()) sum += std::abs(cost->delta());
    return sum;
}

// Setting the same value again is silent, so changeLockSignal stands for a real change.
void AvatarIconModel::SetUnlocked(bool value) {
    if (value == _isUnlocked) return;
    _isUnlocked = value;
    changeLockSignal.Invoke();
}

bool AvatarIconModel::IsNew() const { return staticData->canBeNew && !handler->WasIconViewed(id()); }
// Saves before it redraws, so that the redraw already finds IsNew false. An icon that is not new
// causes neither.
void AvatarIconModel::UpdateStateNew(const std::function<void()>& redraw) {
    if (!IsNew()) return;
    handler->SaveIconAsViewed(id());
    redraw();
}

EnhancedScrollerCellView* AvatarIconModel::GetItemPrefab(const std::string& itemType) {
    return itemType == "default"
               ? PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Controls/Item/User/AvatarIconItem")
               : nullptr;
}

// All of them

static std::vector<int> ReadIds(const std::string& text) {
    std::vector<int> ids;
    for (const char *at = text.data(), *end = at + text.size(); at < end; ++at) {
        // Extra commas are passed over: "4,,7" gives 4 and 7, and an empty text gives no ids.
        if (*at == ',') continue;
        int id = 0;
        const auto [next, fault] = std::from_chars(at, end, id);
        // A number must end at a comma or at the end of the text, so "12x" throws, as does a
        // number too large for an int. The ids read before it are lost with the exception.
        if (fault != std::errc() || (next < end && *next != ','))
            throw std::invalid_argument("no list of ids: " + text);
        ids.push_back(id);
        at = next;
    }
    return ids;
}

AvatarIconHandler::AvatarIconHandler(IUserData* userData) : userData(userData) {
    // An unreadable list does not stop the handler from being built. The fault is logged, the list
    // stays empty, and icons that can be new count as new again.
    try {
        viewedNewIconIds = ReadIds(Preferences::GetText(viewedNewIconIdsKey));
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("MessageReadStatusChecker create error. ") + fault.what());
    }
}
AvatarIconHandler::~AvatarIconHandler() = default;

// Appends without looking for duplicates; UpdateStateNew calls it only for an icon not yet viewed.
// The whole text is written anew, so "4,7" becomes "4,7,9".
void AvatarIconHandler::SaveIconAsViewed(int id) {
    viewedNewIconIds.push_back(id);
    std::string text;
    for (int one : viewedNewIconIds) text += (text.empty() ? "" : ",") + std::to_string(one);
    Preferences::SetText(viewedNewIconIdsKey, text);
    // Comes after the list has grown, so listeners that count again no longer find this icon new.
    updateNewAvatarIconSignal.Invoke();
}

void AvatarIconHandler::InitIcons() {
    icons.clear();
    for (auto& [id, data] : Library::Instance().avatarIcons)
        if (data->enabled) icons.push_back(CreateAvatarModel(data));
    std::ranges::sort(icons, {}, [](auto& icon) { return icon->index(); });
    userData->player()->changeAvatarIconSignal.Add(this, &AvatarIconHandler::OnAvatarIconChange);
    userData->player()->changeAvatarLockIconSignal.Add(this, &AvatarIconHandler::UpdateUnlockedAvatarIcons);
    // The models start out inactive, so this first call marks the icon that the player has now.
    OnAvatarIconChange();
}

// Connects only what can still matter. An icon already unlocked needs no listeners, and its
// resource is watched only if the player has none of it at this moment.
Ref<AvatarIconModel> AvatarIconHandler::CreateAvatarModel(AvatarIconData* data) {
    auto icon = New<AvatarIconModel>(data, this, userData);
    UpdateUnlockState(*icon);
    if (icon->isUnlocked()) return icon;
    if (auto* resource = icon->requiredResource(); resource && !icon->HasRequiredResource())
        resource->changeAmountSignal.Add(this, &AvatarIconHandler::OnRequiredResourceChange);
    // Added after the first UpdateUnlockState, so icons owned from the start do not announce
    // themselves as just unlocked.
    icon->changeLockSignal.AddOnce(this, &AvatarIconHandler::OnUnlock);
    return icon;
}

// What is unlocked stays so.
void AvatarIconHandler::UpdateUnlockState(AvatarIconModel& icon) const {
    if (!icon.isUnlocked())
        icon.SetUnlocked(std::ranges::count(userData->player()->unlockedAvatarIconIds, icon.id()) > 0);
}
void AvatarIconHandler::UpdateUnlockedAvatarIcons() {
    // Walks a copy of the list, so the loop holds even if a listener of the lock signal causes
    // icons to be rebuilt.
    for (auto& icon : Icons(icons)) UpdateUnlockState(*icon);
}

// The new state is stored while it is compared with the old one, so only icons that changed fire.
// Going from icon 3 to icon 5 signals those two and leaves the others silent.
void AvatarIconHandler::OnAvatarIconChange() {
    for (auto& icon : Icons(icons))
        if (const bool active = icon->id() == userData->player()->avatarIconId();
            active != std::exchange(icon->isActive, active))
            icon->changeActiveSignal.Invoke();
}

// An icon that is unlocked, or can be had with a token, is listed even when its time is over. Any
// other must be alive, and a hidden one that asks for a resource stays out until the player has
// that resource.
AvatarIconHandler::Icons AvatarIconHandler::GetIcons() const {
    Icons listed;
    std::ranges::copy_if(icons, std::back_inserter(listed), [](auto& icon) {
        return icon->isUnlocked() || icon->HasRequiredResource() ||
               (icon->alive() && (icon->visible() || !icon->requiredResource()));
    });
    return listed;
}

// Starts from the listed icons, so one that the player cannot see does not raise the badge. Those
// kept in the list after their time do not count either.
int AvatarIconHandler::CountNotifiedAvatarIcons() const {
    return static_cast<int>(
        std::ranges::count_if(GetIcons(), [](auto& icon) { return icon->alive() && icon->isMustBeNotify(); }));
}

// Changes nothing in the models. Their isActive follows when the player reports the new icon
// through changeAvatarIconSignal.
void AvatarIconHandler::SetActiveIcon(int avatarIconId, std::function<void()> onSet) {
    userData->SendCommand(New<SetAvatarIconCommand>(avatarIconId, std::move(onSet), [](const std::exception& fault) {
        Logger::LogError(std::string("[profile] ") + fault.what());
    }));
}
void AvatarIconHandler::UnlockIcon(AvatarIconModel* icon) { New<UnlockAvatarIconAction>(icon, userData)->Execute(); }

// Taking one

void UnlockAvatarIconAction::Execute() { userData->resourcesHandler()->ConfirmSpendPremiumResource(this); }

// Runs after the confirmation and again after a purchase, so the costs are checked each time, and
// if they are still not met the purchase window opens again. A token skips the check.
void UnlockAvatarIconAction::ConfirmAction() {
    if (!iconModel->HasRequiredResource() && !userData->resourcesHandler()->CheckCostModels(iconModel->GetCosts()))
        return userData->resourcesHandler()->OpenPurchaseWindow(this);
    SendCommand();
}

void UnlockAvatarIconAction::SendCommand() {
    // A token goes before the price: its instance id is sent and confirmCosts is empty, so Pay is
    // given nothing to charge. Without a token the id is 0 and the costs are passed on.
    GameResource* token = iconModel->HasRequiredResource() ? iconModel->requiredResource() : nullptr;
    auto command = New<UnlockAvatarIconCommand>(iconModel->id(), token ? token->instanceId() : 0);
    command->Use(iconModel);
    userData->SendCommand(ResourcesHandler::Pay(command, confirmCosts()));
    Analytics().UnlockAvatarIcon(iconModel->id());
}

std::string UnlockAvatarIconAction::descriptionText() const {
    return Translate("ui_window_confirm_unlock_avatar_icon");
}
std::string UnlockAvatarIconAction::purchaseButtonText() const { return Translate("ui_buy_avatar_icon_button"); }
std::string UnlockAvatarIconAction::purchaseDescription() const { return Translate("ui_buy_avatar_icon_description"); }
