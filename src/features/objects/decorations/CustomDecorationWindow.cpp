/*
 * Lets the player look through the states and layers of one decoration and buy or choose them. The
 * window has two category buttons; Show fills the loader with the looks of the chosen one, and
 * every look is drawn by a GraphicDecoratorItem. Clicks go to the look's model, and the card
 * redraws itself when the model or the handler signals a change. Drawing a card also marks its
 * look as viewed, which comes back to the window as a signal and updates the marks on the category
 * buttons.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostButtons.h"
#include "features/objects/decorations/CustomDecorationHandler.h"
#include "features/objects/decorations/CustomDecorationModel.h"
#include "ui/buttons/CategoryButton.h"
#include "ui/controls/LockedRequirementView.h"
#include "ui/controls/TextField.h"
#include "ui/hints/Hints.h"
#include "ui/images/Icon.h"
#include "ui/lists/ItemLoader.h"
#include "world/windows/ObjectWindow.h"

namespace {
// One look: to buy, to choose, or the one that is shown.
class GraphicDecoratorItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        // Cleared before the model is replaced, so that what belongs to the old look goes first.
        Clear();
        // Set before the base Init, because the title, the icon and DrawItem all read it. The item
        // must be a GraphicDecoratorModel.
        model = As<GraphicDecoratorModel>(renderedModel);
        BaseRenderableItem::Init(renderedModel);
        unlockButton->Init();
        changeButton->SetLabelText(model->GetChangeButtonLabel());
        // Being put on a card is enough to count as seen; no click is needed. The first time, this
        // saves the id and signals the window.
        model->OnDecoratorViewed();
        Hear(model->changeSignal, &GraphicDecoratorItem::DrawItem);
        Hear(model->target->handler()->unlockSignal, &GraphicDecoratorItem::DrawItem);  // at another one of the kind
    }
    void OnCreate() override {
        BaseRenderableItem::OnCreate();
        // Connected once for the life of the card. The lambda reads model at the click, so it
        // follows when the card gets another look.
        unlockButton->OnButtonClickSignal.Add(this, [this] { model->OnUnlockButtonClick(); });
        changeButton->OnButtonClickSignal.Add(this, [this] { model->OnChangeButtonClick(); });
    }
    std::string GetTitle() const override { return model->name(); }
    std::string GetIconUrl() const override { return model->iconUrl(); }

    // One of four things is shown, and the level comes first. If it is not reached, the
    // requirement appears even for an unlocked look. After that a locked look has the button with
    // costs, an unlocked one the choose button, and the one in use the tick.
    void DrawItem() override {
        BaseRenderableItem::DrawItem();
        const bool reached = model->IsLevelReachedToUse(), unlocked = model->IsUnlocked(),
                   shown = reached && unlocked && model->IsActive();
        levelView->SetVisible(!reached);
        if (!reached) levelView->DrawView(model->GetRequiredLevel());
        iconTick->node->SetActive(shown);
        SetActive(shown);
        changeButton->SetVisible(reached && unlocked && !shown);
        unlockButton->SetVisible(reached && !unlocked);
        // The costs are asked for and drawn when the button can be seen.
        if (!unlockButton->visible()) return;
        unlockButton->DrawCosts(model->costs());
    }

    Ref<Graphic> iconTick;
    Ref<LevelRequirementView> levelView;
    Ref<ButtonWithCosts> unlockButton;
    Ref<ButtonSimpleWithLabel> changeButton;

protected:
    void InitHint() override {
        if (hintBase) hintBase->Init(model->descriptionText(), "", -5, 0);
    }
    void OnMouseClickHandler() override {
        BaseRenderableItem::OnMouseClickHandler();
        ShowHint();
    }

private:
    Ref<GraphicDecoratorModel> model;
    VIEW(GraphicDecoratorItem)
};
PARTS(GraphicDecoratorItem, BaseRenderableItem, title, imageLoader, iconTick, levelView, unlockButton, changeButton)

class CustomDecorationWindow : public ObjectWindow {
public:
    void Init() override {
        ObjectWindow::Init();
        stateCategory->OnButtonClickSignal.Add(this, [this] { Show(stateCategory); });
        layerCategory->OnButtonClickSignal.Add(this, [this] { Show(layerCategory); });
        // The window starts with the states; DrawContent needs a category to be set by then.
        activeCategory = stateCategory;
        descriptionTF->SetText(Translate("ui_window_custom_decoration_description"));
    }

    Ref<ItemLoader::ScrollableItemLoader> decoratorLoader;
    Ref<CategoryButton> stateCategory, layerCategory;
    Ref<TextField> descriptionTF;

protected:
    void AfterModelSet() override {
        ObjectWindow::AfterModelSet();
        // The handler is not the window's own, so this must be paired with the Remove in
        // AfterRemovedFromStage.
        decoration()->handler()->updateDecoratorsNotificationSignal.Add(
            this, &CustomDecorationWindow::UpdateButtonNotifications);
        // The signal reports later changes, so the marks are drawn once here for the present
        // state.
        UpdateButtonNotifications();
    }
    void AfterRemovedFromStage() override {
        // Done before the base method, while target can still be read.
        decoration()->handler()->updateDecoratorsNotificationSignal.Remove(
            this, &CustomDecorationWindow::UpdateButtonNotifications);
        ObjectWindow::AfterRemovedFromStage();
    }
    void DrawHeader() override { SetHeaderText(Translate("ui_window_header_custom_decoration")); }
    void DrawContent() override {
        layerCategory->SetVisible(decoration()->hasCustomLayers());
        // A redraw keeps the category the player is in. Without a choice of layers the layer
        // button is hidden, so the states are shown whatever was active.
        Show(decoration()->hasCustomLayers() ? activeCategory : stateCategory);
    }
    void OnObjectStateChange() override {}  // the cards follow their looks themselves

private:
    // The cast is unchecked, so this window must be opened for a CustomDecorationModel, as
    // CustomDecorationShowWindowAction does.
    CustomDecorationModel* decoration() const { return static_cast<CustomDecorationModel*>(target.get()); }

    // Keeps one button down and the other up, and remembers the choice for the next DrawContent.
    void Show(CategoryButton* category) {
        activeCategory = category;
        (category == stateCategory ? layerCategory : stateCategory)->SetStateUp();
        category->SetStateDown();
        decoratorLoader->Fill("custom-decoration-item",
                              category == stateCategory ? decoration()->stateModels : decoration()->layerModels);
    }

    // A category keeps its mark until all its looks have been on a card: with three states and two
    // of them seen, the mark stays.
    void UpdateButtonNotifications() {
        auto draw = [this](CategoryButton* category, const CustomDecorationModel::Decorators& decorators) {
            if (decoration()->AllDecoratorsViewed(decorators)) category->HideNotification();
            else category->ShowNotification();
        };
        draw(stateCategory, decoration()->stateModels);
        draw(layerCategory, decoration()->layerModels);
    }

    Ref<CategoryButton> activeCategory;
    VIEW(CustomDecorationWindow)
};
PARTS(CustomDecorationWindow, ObjectWindow, stateCategory, layerCategory, descriptionTF, decoratorLoader)
WINDOW(CustomDecorationWindow, "custom_decoration", "ObjectWindow/CustomDecorationWindow")
}  // namespace
