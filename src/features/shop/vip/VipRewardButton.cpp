/*
 * Shows how many VIP points a purchase brings, and opens the VIP tutorial on a tap.
 */
#include "features/shop/vip/VipRewardButton.h"
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "engine/scene/Parts.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/shop/vip/VipLevelHandler.h"
#include "ui/controls/TextField.h"

PARTS(VipRewardButton, BaseButtonSimple, _vipRewards)

void VipRewardButton::OnCreate() {
    BaseButtonSimple::OnCreate();
    OnButtonClickSignal.Add(this, &VipRewardButton::ShowVipLevelsTutorial);
}

void VipRewardButton::ShowPoints(int points) {
    // Hidden for zero or negative points, and also when the library defines no VIP levels for them
    // to count towards.
    SetVisible(points > 0 && !Library::Instance().vipLevels.empty());
    _vipRewards->SetText("x" + std::to_string(points));
}

void VipRewardButton::ShowVipLevelsTutorial() {
    IUserData::current->resourcesHandler()->vipLevelHandler->ShowTutorial();
}
