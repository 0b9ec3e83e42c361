/*
 * Shows a reward of points as a label such as x50, and a click on it opens the VIP levels'
 * tutorial.
 */
#include "features/shop/VipRewardButton.h"
#include "app/IUserData.h"
#include "data/Library.h"
#include "engine/Parts.h"
#include "features/resources/ResourcesHandler.h"
#include "features/shop/VipLevelHandler.h"
#include "ui/TextField.h"

PARTS(VipRewardButton, BaseButtonSimple, _vipRewards)

void VipRewardButton::OnCreate() {
    BaseButtonSimple::OnCreate();
    OnButtonClickSignal.Add(this, &VipRewardButton::ShowVipLevelsTutorial);
}

// Zero or fewer points hide the button, and so does a library without VIP levels.
void VipRewardButton::ShowPoints(int points) {
    SetVisible(points > 0 && !Library::Instance().vipLevels.empty());
    _vipRewards->SetText("x" + std::to_string(points));
}

void VipRewardButton::ShowVipLevelsTutorial() {
    IUserData::current->resourcesHandler()->vipLevelHandler->ShowTutorial();
}
