/*
 * Lets the player pick a booster by category and use or buy it. Show chooses the tabs and hands a
 * model to the interface; the window then fills its tabs and list from that model. Clicks come
 * back from the list as signals: using goes to the model, buying is checked there first and then
 * carried out by the list entry, and placing a stock destroyer goes through a location popup. A
 * target held by the model decides whether a fertiliser is of use and where its use continues.
 */
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/BoosterItems.h"
#include "features/economy/resources/BoosterWindowModel.h"
#include "features/economy/resources/ResourceKinds.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/production/generators/GeneratorModel.h"
#include "ui/UserInterfaceModel.h"
#include "ui/controls/TextField.h"
#include "ui/lists/CategoryLoader.h"
#include "ui/windows/BaseWindow.h"
#include "world/actions/LocationActions.h"

// A target that is null or cannot be fertilised leaves fertilizerTarget empty, and then no booster
// is refused as useless. userData is kept as a plain pointer and must outlive the model.
BoosterWindowModel::BoosterWindowModel(IUserData* userData, ObjectModel* target,
                                       std::vector<Ref<BoosterCategoryModel>> categories, std::vector<int> resourceIds,
                                       bool needResetTab)
    : WindowBaseModel("booster"),
      categories(std::move(categories)),
      resourceIds(std::move(resourceIds)),
      needResetTab(needResetTab),
      userData(userData),
      fertilizerTarget(As<FertilizableObjectModel>(target)) {
    _headerText = Translate("ui_window_header_booster");
}

std::vector<Ref<GameResource>> BoosterWindowModel::GetResources(const BoosterCategoryModel* category) const {
    if (!category) return {};
    ResourcesHandler* resources = userData->resourcesHandler();
    return resourceIds.empty() ? resources->GetResourcesByParams(*category->resourceStrategy())
                               : resources->GetSpecifiedResourcesByParams(*category->resourceStrategy(), resourceIds);
}

// A refusal shows the notification at once, so ask only in answer to the player, not while
// drawing.
bool BoosterWindowModel::IsOfUse(GameResource* booster) const {
    if (!fertilizerTarget || !As<FertilizerResource>(booster) ||
        fertilizerTarget->CanUseFertilize(booster->instanceId()))
        return true;
    userData->uiModel()->ShowErrorNotification(Translate("ui_notification_fertilizer_useless"));
    return false;
}

void BoosterWindowModel::OnUseBoosterHandler(GameResource* resource) {
    auto* fertilizer = As<FertilizerResource>(resource);
    // Boosters other than fertilisers end here without IsOfUse being asked.
    if (!fertilizer || !IsOfUse(fertilizer)) return;
    // What has ripened meanwhile needs none any more, but others may.
    if (!fertilizerTarget || !fertilizerTarget->GetFertilizeAction(fertilizer->instanceId()))
        return fertilizer->HandleStartFertilize();
    CloseWindow();
    fertilizerTarget->RestoreFertilizerMenu();  // it is dragged from there, also to others
}

Ref<BoosterWindowModel> BoosterWindowModel::Show(IUserData* userData, const std::vector<std::string>& boosterTypes,
                                                 const std::vector<int>& resourceIds) {
    const Library& library = Library::Instance();
    // tabs is a copy, so erasing from it leaves the library's list whole. A lone tab stays even
    // when empty.
    auto tabs = boosterTypes.empty() ? library.boosterCategories : library.GetBoosterCategory(boosterTypes);
    // the library has none
    if (tabs.size() > 1)
        std::erase_if(tabs, [&](auto& tab) {
            return userData->resourcesHandler()->GetResourcesByParams(*tab->resourceStrategy()).empty();
        });
    // Without a target, a fertiliser used from this window goes to HandleStartFertilize.
    auto window = New<BoosterWindowModel>(userData, nullptr, tabs, resourceIds);
    userData->uiModel()->ShowWindow(window, true);
    return window;
}

namespace {
class BoosterWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        categoryLoader->changeCategorySignal.Add(this, &BoosterWindow::OnTypeChange);
        boosterLoader->refreshSignal.Add(this, &BoosterWindow::ReloadLoaderData);
        boosterLoader->closeSignal.Add(this, &BoosterWindow::Close);
        boosterLoader->onUseBoosterSignal.Add(this, &BoosterWindow::OnUseBooster);
        boosterLoader->onBuyBoosterSignal.Add(this, &BoosterWindow::OnBuyBooster);
        boosterLoader->changeLocationSignal.Add(this, &BoosterWindow::OnChangeLocation);
    }

    Ref<CategoryLoader> categoryLoader;
    Ref<TextField> titleText;
    Ref<BoosterItemLoader> boosterLoader;

protected:
    void DrawContent() override {
        // Reset before the reload below, which reads the active category to choose title and list.
        if (boosters()->needResetTab) categoryLoader->ResetCurrentCategory();
        categoryLoader->SetItems(boosters()->categories);
        ReloadLoaderData();
    }

private:
    BoosterWindowModel* boosters() const { return As<BoosterWindowModel>(model); }
    // The new category is read from the loader instead of the argument. Only a change of tab
    // resets the scroll position here; refreshSignal leads straight to ReloadLoaderData.
    void OnTypeChange(CategoryModelBase*) {
        ReloadLoaderData();
        boosterLoader->ResetScrollPosition();
    }
    void OnUseBooster(BoosterItem* item) { boosters()->OnUseBoosterHandler(item->resourceModel); }
    void OnBuyBooster(BoosterItem* item) {
        GameResource* booster = item->resourceModel;
        // IsOfUse comes first: when it refuses, the place is not checked and nothing is bought.
        if (boosters()->IsOfUse(booster) && booster->handler->HasOpenPlaceFor(booster)) item->BuyResources();
    }

    // Where nobody can travel, the resource says why it is of no use here.
    void OnChangeLocation(const std::vector<int>& locationIds, IRenderableItem* item) {
        Ref<StockDestroyerResource> destroyer = As<StockDestroyerResource>(item);
        // The capture holds its own Ref, so the resource lives until the popup runs or drops this
        // function.
        auto place = [destroyer] { destroyer->ShowStoredResourceWares(); };
        auto popup = New<ShowUserLocationPopupAction>(locationIds, IUserData::current, place);
        if (popup->canExecute() && destroyer->handler->useStorableResourceEnabled) popup->Execute();
        else destroyer->IsAvailableOnLocation(true);
    }

    // Without an active category the title is cleared, and GetResources answers null with an empty
    // list.
    void ReloadLoaderData() {
        auto* category = As<BoosterCategoryModel>(categoryLoader->GetActiveCategory());
        titleText->SetText(category ? Translate(boosters()->GetTitleAliasForCategory(category->name())) : "");
        boosterLoader->Init("booster-window-item");
        boosterLoader->SetData(boosters()->GetResources(category));
        boosterLoader->Redraw();
    }
    VIEW(BoosterWindow)
};
// The name "booster" below is also what the model's constructor gives its base; change them
// together.
PARTS(BoosterWindow, BaseWindow, categoryLoader, titleText, boosterLoader)
WINDOW(BoosterWindow, "booster", "BoosterWindow")
}  // namespace
