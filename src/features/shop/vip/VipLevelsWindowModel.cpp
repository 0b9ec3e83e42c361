/*
 * Keeps which rank is selected and which one was current when the window last closed, and cuts the
 * ranks into pages for the strip. The pages ask back here whether a rank is selected. Closing the
 * window moves both indices to the current rank, which is the baseline for noticing the next rise.
 */
#include "features/shop/vip/VipLevelsWindowModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/shop/ProductsHandler.h"
#include "foundation/PrefabUtil.h"

EnhancedScrollerCellView* VipLevelProgressBarItemModel::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Items/VipLevelProgressBarItem");
}
bool VipLevelProgressBarItemModel::IsLevelSelected(int level) const {
    return vipLevelsWindowModel->IsLevelSelected(level);
}
class VipLevelHandler* VipLevelProgressBarItemModel::VipLevelHandler() const {
    return vipLevelsWindowModel->vipLevelHandler;
}

VipLevelsWindowModel::VipLevelsWindowModel(IUserData* userData, VipLevelHandler* handler)
    : WindowBaseModel("vip_levels"), vipLevelHandler(handler), userData(userData) {
    _headerText = Translate("ui_vip_levels_window_header");
    // Both indices start equal, so a newly made model reports no change of rank.
    SelectedLevelIndex = LastLevelIndex = NewLevelIndex();
}
int VipLevelsWindowModel::CurrentVipResourceAmount() const { return vipLevelHandler->VipResource->amount(); }

bool VipLevelsWindowModel::TrySetLevelIndex(int index) {
    if (index < 0 || index >= static_cast<int>(AllLevels().size()) || index == SelectedLevelIndex) return false;
    SelectedLevelIndex = index;
    return true;
}
bool VipLevelsWindowModel::TrySelectLevel(VipLevelModel* level) {
    // For a level that isn't in the list, find gives the end, so the index equals the size (10 for
    // 10 ranks) and TrySetLevelIndex refuses it.
    return TrySetLevelIndex(
        static_cast<int>(std::ranges::find(AllLevels(), level, &Ref<VipLevelModel>::get) - AllLevels().begin()));
}

const std::vector<Ref<VipLevelProgressBarItemModel>>& VipLevelsWindowModel::GetProgressBars() {
    auto& all = AllLevels();
    // Built on first use and then kept, so that listeners on the pages' signals stay attached to
    // the pages on show. Twelve ranks give pages of 5, 5 and 2, the min cutting the last one
    // short.
    if (progressBars.empty())
        for (size_t i = 0; i < all.size(); i += levelsPerPage)
            progressBars.push_back(New<VipLevelProgressBarItemModel>(
                this, std::vector(all.begin() + static_cast<std::ptrdiff_t>(i),
                                  all.begin() + static_cast<std::ptrdiff_t>(std::min(all.size(), i + levelsPerPage)))));
    return progressBars;
}

void VipLevelsWindowModel::ShowShopWindow() {
    if (auto* products = userData->productsController()) products->ShowShopWindow();
}
void VipLevelsWindowModel::AfterWindowClosed() {
    // Drops whatever rank was being browsed: the next opening starts at the current one.
    SelectedLevelIndex = LastLevelIndex = NewLevelIndex();
    LastVipResourceAmount = CurrentVipResourceAmount();
}
