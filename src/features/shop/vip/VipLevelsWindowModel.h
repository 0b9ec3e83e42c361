/*
 * Declares the model behind the VIP window and the model of one page in its strip. The window
 * model owns the pages, and they point back to it to learn the selection. Signals run the other
 * way: a page announces a chosen rank, and the window, which listens, passes it to TrySelectLevel.
 */
#pragma once
#include "features/shop/vip/VipLevelHandler.h"
#include "ui/windows/WindowBaseModel.h"

class VipLevelsWindowModel;

// Five ranks that the strip shows at once.
class VipLevelProgressBarItemModel : public Object, public IRenderableEnhancedModel {
public:
    VipLevelProgressBarItemModel(VipLevelsWindowModel* window, std::vector<Ref<VipLevelModel>> levels)
        : VipLevels(std::move(levels)), vipLevelsWindowModel(window) {}
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;
    bool IsLevelSelected(int level) const;
    void DispatchLevelSelectSignal(VipLevelModel* level) { LevelSelectSignal.Invoke(level); }
    void DispatchRedrawSignal() { RedrawSignal.Invoke(); }
    // The method hides the class of the same name inside this scope, so the return type needs the
    // word class.
    class VipLevelHandler* VipLevelHandler() const;

    Signal<VipLevelModel*> LevelSelectSignal;
    Signal<> RedrawSignal;
    const std::vector<Ref<VipLevelModel>> VipLevels;

private:
    // A plain pointer back to the owner, so a page must not be used after its window model is
    // gone.
    VipLevelsWindowModel* const vipLevelsWindowModel;
};

class VipLevelsWindowModel : public WindowBaseModel {
public:
    static constexpr size_t levelsPerPage = 5;
    VipLevelsWindowModel(IUserData* userData, VipLevelHandler* handler);

    // The checked at() throws if the list is empty or the index lies outside it.
    VipLevelModel* SelectedLevel() const { return AllLevels().at(static_cast<size_t>(SelectedLevelIndex)); }
    const std::vector<Ref<VipLevelModel>>& AllLevels() const { return vipLevelHandler->LevelModels; }
    VipLevelModel* NextLevel() const { return vipLevelHandler->NextVipLevel; }
    // Relies on ranks being numbered from 1 in list order: level 4 gives index 3. A level of 0
    // would give -1 and is raised to 0.
    int NewLevelIndex() const { return std::max(0, NextLevel()->Level() - 1); }
    bool IsLevelChanged() const { return LastLevelIndex != NewLevelIndex(); }  // since it was last open
    int CurrentVipResourceAmount() const;
    bool TrySetLevelIndex(int index);  // false: it is that one already, or there is none
    bool TrySelectLevel(VipLevelModel* level);
    bool IsLevelSelected(int level) const { return SelectedLevel()->Level() == level; }
    const std::vector<Ref<VipLevelProgressBarItemModel>>& GetProgressBars();
    void ShowShopWindow();

    VipLevelHandler* const vipLevelHandler;
    int LastVipResourceAmount = 0, SelectedLevelIndex, LastLevelIndex;

protected:
    void AfterWindowClosed() override;

private:
    IUserData* const userData;
    std::vector<Ref<VipLevelProgressBarItemModel>> progressBars;
};
