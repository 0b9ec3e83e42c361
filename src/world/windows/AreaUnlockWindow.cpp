/*
 * Defines the windows for opening an area and for building one in stages, together with the list
 * of new items they show. AreaUnlockWindow draws the inherited content first and then fills the
 * list from GetUnlockEntities. AreaBuildWindow reuses that drawing but answers the questions about
 * level, workers, resources, texts and progress from a UserAreaModel. It takes this model in
 * AfterModelSet and lets it go in AfterRemovedFromStage, so most of its answers hold just between
 * those two calls.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/controls/TextField.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/SimpleItemLoader.h"
#include "world/locations/UserAreaModel.h"
#include "world/objects/EntityUnlockModel.h"
#include "world/windows/EntityUnlockWindow.h"
#include "world/windows/ObjectWindowModels.h"

namespace {
// What the player can have as soon as an area is open.
class AreaUnlockNewItem : public BaseRenderableItem {
public:
    void OnCreate() override {
        BecomeChip();
        BaseRenderableItem::OnCreate();
    }
    void DrawItem() override {}  // its entity has drawn it
    VIEW(AreaUnlockNewItem)
};
PARTS(AreaUnlockNewItem, BaseRenderableItem)
TEMPLATE(AreaUnlockNewItem, "Prefabs/Items/AreaUnlockNewItem")

class AreaUnlockNewItemLoader : public SimpleItemLoader {
public:
    void OnCreate() override {
        SimpleItemLoader::OnCreate();
        ribbonTB->SetText(Translate("ui_area_new_items"));
    }
    void DrawLoader() override {
        SimpleItemLoader::DrawLoader();
        // Without new items the whole loader is hidden, its ribbon included.
        SetVisible(!data().empty());
    }

private:
    Ref<TextField> ribbonTB;
    VIEW(AreaUnlockNewItemLoader)
};
PARTS(AreaUnlockNewItemLoader, SimpleItemLoader, ribbonTB)

class AreaUnlockWindow : public EntityUnlockWindow {
public:
    void Init() override {
        EntityUnlockWindow::Init();
        newItemLoader->Init("area-unlock-new-item");
    }
    Ref<AreaUnlockNewItemLoader> newItemLoader;

protected:
    // Virtual because AreaBuildWindow takes the entities from its area instead of from opener().
    virtual std::vector<IRenderableItem*> GetUnlockEntities() const { return opener()->GetUnlockEntities(); }
    void DrawContent() override {
        EntityUnlockWindow::DrawContent();
        const auto entities = GetUnlockEntities();
        // The list takes references, so the plain pointers are converted one by one into a new
        // vector.
        newItemLoader->SetData(std::vector<Ref<IRenderableItem>>(entities.begin(), entities.end()));
        newItemLoader->DrawLoader();
    }
    VIEW(AreaUnlockWindow)
};
PARTS(AreaUnlockWindow, EntityUnlockWindow, newItemLoader)
WINDOW(AreaUnlockWindow, "area_unlock", "ObjectWindow/UpgradeWindow/AreaUnlockWindow")

// An area, built stage by stage until it is open.
class AreaBuildWindow : public AreaUnlockWindow {
protected:
    void AfterModelSet() override {
        // The area has to be set before InitParameters, since the overrides below read it.
        area = As<AreaBuildWindowModel>(model)->GetAreaModel();
        Hear(area->changeStateSignal, &AreaBuildWindow::OnObjectStateChange);
        InitParameters();
    }
    void AfterRemovedFromStage() override {
        AreaUnlockWindow::AfterRemovedFromStage();
        // Cleared after the base has run, so unlockTarget() and unlocker() still answer during its
        // cleanup.
        area = nullptr;
    }
    void DrawLifetimeView() override { RemoveLifeTimeView(); }
    // The same area serves as what is built and as what unlocks.
    IUpgradable* unlockTarget() const override { return area; }
    IUnlocker* unlocker() const override { return area; }
    // The test for null makes the window undrawable before a model is set and after it has left
    // the stage; the getters below do without such a test.
    bool IsEnableToDraw() const override { return area && !area->isConstructed(); }
    int GetRequiredConstructionLevel() const override { return area->GetRequiredLevel(); }
    int GetRequiredWorkerCount() const override { return area->GetBuildupWorkerCount(); }
    bool IsEnoughResourceToConstruction() const override { return area->IsEnoughResourcesToUnlock(); }
    bool IsLevelReachedToConstruction() const override { return area->IsLevelReachedToUnlock(); }
    std::string GetIconUrl() const override { return area->GetIconUrl(); }
    std::string GetDescription() const override { return area->GetDescription(); }
    std::string GetBuildButtonLabel() const override { return Translate(area->GetUnlockButtonAlias()); }
    std::optional<Point> GetWorkerStartPoint() const override { return area->GetRandomBottomInnerBorderPoint(); }
    int GetProgressSegmentCount() const override { return area->GetBuildupCount(); }
    std::vector<IRenderableItem*> GetUnlockEntities() const override { return area->GetUnlockEntities(); }

private:
    Ref<UserAreaModel> area;
    VIEW(AreaBuildWindow)
};
PARTS(AreaBuildWindow, AreaUnlockWindow)
WINDOW(AreaBuildWindow, "area_build", "ObjectWindow/UpgradeWindow/AreaBuildWindow")
}  // namespace
