/*
 * Prepares a loader for rewards during Init and later fills it with the items that DrawRewards
 * receives.
 */
#include "ui/windows/UnlockedItemWindow.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "ui/images/ImageLoader.h"

PARTS(UnlockedItemWindow, BaseWindow, contextImage, rewardLoader)

void UnlockedItemWindow::Init() {
    BaseWindow::Init();
    InitRewardLoader();
}

void UnlockedItemWindow::InitRewardLoader() {
    rewardLoader->Init(itemTypeValue);
    rewardLoader->SetTitleText(Translate("ui_window_reward") + ":");
    // The title gets its text but starts hidden, so showing it later takes only the visibility.
    rewardLoader->SetTitleVisibility(false);
}

void UnlockedItemWindow::DrawRewards(const std::vector<Ref<IRenderableItem>>& items) {
    // The data goes in first, since drawing takes no items itself.
    rewardLoader->SetData(items);
    rewardLoader->DrawLoader();
}
