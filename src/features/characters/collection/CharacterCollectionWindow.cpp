/*
 * Draws the album window: one tab for each of the player's locations that has heroes, a grid of
 * the heroes there, and a detailed view of the chosen one. DrawContent makes the tabs anew, and
 * RenderCategory puts the view of the active tab on the stage. A tap goes from the grid through
 * the tab's view to CharacterDetailedView, which the window connects and disconnects as tabs
 * change. Cards and the detailed view listen to their entry, so their buttons only call the model
 * and the redraw follows from its signal.
 */
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/characters/AbstractCharacterData.h"
#include "engine/scene/Parts.h"
#include "features/characters/collection/CharacterCollectionHandler.h"
#include "features/characters/selection/CharacterNotificationItem.h"
#include "features/economy/costs/CostModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/buttons/CategoryButton.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/CategoryLoader.h"
#include "ui/lists/CategoryModel.h"
#include "ui/lists/SimpleItemLoader.h"
#include "ui/windows/BaseWindow.h"
#include "world/locations/ILocationHandler.h"
#include "world/locations/UserLocationModel.h"

namespace {
// Serves both as the category that the loader lists and as the item that makes the view of its own
// content.
class CharacterCollectionCategoryModel : public CategoryModelBase, public IRenderableItem {
public:
    using Entries = CharacterCollectionHandler::Entries;
    // The name is built from the location's id, so a remembered tab is found again even if its
    // index has moved.
    CharacterCollectionCategoryModel(int locationId, size_t categoryIndex, Entries characters)
        : CategoryModelBase("CharacterCollectionLocation_" + std::to_string(locationId), "character_collection"),
          characters(std::move(characters)),
          categoryIndex(categoryIndex) {}

    std::string GetButtonName() override { return ""; }
    CategoryButton* GetButton() override {
        CategoryButton* button = CategoryModelBase::GetButton();
        const auto& icons = AssetsBase::GetUiLocationIcons().Locations;
        // The index counts the tabs, not the location ids, and wraps round: with three icons,
        // index 4 takes icon 1. The list of icons must not be empty.
        button->imageLoader->SetImage(icons[categoryIndex % icons.size()]);
        return button;
    }
    // The view is made at the first call and given out again while it lives. The reference is
    // weak, so once the view is destroyed the next call makes another.
    BaseRenderableItem* Render(const std::string&) override {
        if (!renderableItem) {
            renderableItem = PrefabUtil::CreateItem<BaseRenderableItem>(
                static_cast<IRenderableItem*>(this),
                "Prefabs/Windows/CharacterCollection/CharacterCollectionCategoryItem");
        }
        return renderableItem;
    }
    BaseRenderableItem* ReRender(const std::string&, BaseRenderableItem*) override { return nullptr; }
    std::string GetViewType(const std::string&) override { return ""; }

    const CharacterCollectionHandler::Entries characters;

private:
    const size_t categoryIndex;
    Weak<BaseRenderableItem> renderableItem;
};

class CharacterCollectionItem : public CharacterNotificationItem<CharacterCollectionItemModel> {
public:
    using CharacterNotificationItem::Init;
    void Init(CharacterCollectionItemModel* value) override {
        CharacterNotificationItem::Init(value);
        // The node carries the library id, so the card for id 12 is called "hero 12" in the scene.
        node->name = "hero " + std::to_string(value->staticData->id);
        Hear(value->OnStateUpdateSignal, &CharacterCollectionItem::DrawItem);
    }
    void DrawItem() override {
        CharacterNotificationItem::DrawItem();
        // A hero not met shows the lock on a half transparent plate in place of his icon.
        icon->SetVisible(model->IsUnlocked());
        node->Get<PlateView>()->SetAlpha(model->IsUnlocked() ? 1 : 0.5f);
        lockedIcon->SetActive(!model->IsUnlocked());
        // The bonus is shown only for a settled hero, though its text is written in every case.
        energyBonusContainer->SetActive(model->IsSettled());
        energyBonus->SetText("+" + std::to_string(model->EnergyBonus()));
        // The flag becomes 1 or 0, so the mark never gives a real count.
        SetNotificationNumber(model->HasNotification());
    }

    Ref<SceneObject> lockedIcon, energyBonusContainer;
    Ref<TextField> energyBonus;

protected:
    std::string GetIconUrl() const override { return model->IconUrl(); }
    // The load is not awaited; the card goes on drawing while the picture comes in.
    void LoadIcon(const std::string& url) override { icon->LoadImage(url).Forget(); }

private:
    VIEW(CharacterCollectionItem)
};
PARTS(CharacterCollectionItem, CharacterNotificationCell, lockedIcon, energyBonusContainer, energyBonus)
TEMPLATE(CharacterCollectionItem, "Prefabs/Items/CharacterCollectionItem")

class CharacterCollectionsLoader : public CharacterItemGrid {
public:
    void Init() override {
        CharacterItemGrid::Init();
        // One value does for the whole grid, because the entries ignore the type when asked for
        // their prefab.
        itemType = "default";
    }
    VIEW(CharacterCollectionsLoader)
};
PARTS(CharacterCollectionsLoader, CharacterItemGrid)

// The heroes of one place.
class CharacterCollectionCategoryItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* category) override {
        model = As<CharacterCollectionCategoryModel>(category);
        characterLoader->Init();
        // Connected here and not in DrawItem, which runs each time the tab is shown.
        characterLoader->changeSignal.Add(this, &CharacterCollectionCategoryItem::OnCharacterClick);
    }
    void DrawItem() override {
        // Set before the data, so the grid is filled with the right width: four heroes make two
        // rows of two, five make a row of three and one of two.
        characterLoader->cellsPerRow = model->characters.size() > 4 ? 3 : 2;
        characterLoader->SetData(model->characters);
        characterLoader->SelectConcreteItem(nullptr);
    }
    void Clear() override { characterLoader->Clear(); }

    // Hands on the chosen entry, so the window can connect it straight to the detailed view and
    // this class need not know that view.
    Signal<CharacterCollectionItemModel*> OnCharacterSelectSignal;

private:
    void OnCharacterClick() {
        OnCharacterSelectSignal.Invoke(As<CharacterCollectionItemModel>(characterLoader->selected()));
    }

    Ref<CharacterCollectionsLoader> characterLoader;
    Ref<CharacterCollectionCategoryModel> model;
    VIEW(CharacterCollectionCategoryItem)
};
PARTS(CharacterCollectionCategoryItem, BaseRenderableItem, characterLoader)

// The chosen hero; one whom the player has not met is only a shadow.
class CharacterDetailedView : public UIComponent {
public:
    // Null is a valid choice: it hides the view and leaves it listening to no entry.
    void SelectCharacter(CharacterCollectionItemModel* character) {
        // Must come before the field is overwritten, or the former hero's changes would go on
        // redrawing this view.
        if (selected) selected->OnStateUpdateSignal.Remove(this, &CharacterDetailedView::DrawCharacter);
        selected = character;
        SetVisible(character != nullptr);
        if (!selected) return;
        selected->OnStateUpdateSignal.Add(this, &CharacterDetailedView::DrawCharacter);
        skinButton->OnButtonClickSignal.Add(this, &CharacterDetailedView::OnSkinClick);
        homeButton->OnButtonClickSignal.Add(this, &CharacterDetailedView::OnHomeClick);
        rewardButton->OnButtonClickSignal.Add(this, &CharacterDetailedView::OnRewardClick);
        // The signal only tells of later changes, so the first drawing is done by hand.
        DrawCharacter();
    }

    Ref<ImageLoader> portrait;
    Ref<TextField> caption, description, rewardText;
    Ref<SceneObject> rewardContainer;
    Ref<SimpleItemLoader> rewardCost;
    Ref<ButtonSimpleWithLabel> skinButton, homeButton, rewardButton;
    Ref<NotificationCircle> skinNotification, homeNotification;

private:
    // Needs a chosen entry. It is called after the null test in SelectCharacter, or by the signal
    // of the entry that is selected.
    void DrawCharacter() {
        const bool known = selected->IsUnlocked();
        // A completed quest does not show its reward here while the hero himself is still locked.
        const bool rewarded = known && selected->RewardAvailable();
        portrait->LoadImage(selected->IconUrl()).Forget();
        // The picture is loaded in both cases; the black tint is what turns it into a shadow.
        portrait->SetColor(known ? Color{1, 1, 1, 1} : Color{0, 0, 0, 0.55f});
        caption->SetText(known ? selected->Name() : Translate("ui_not_unlocked_character"));
        // The description gives up its place to the reward. It gets its text all the same, and
        // reappears when the reward is gone.
        description->SetVisible(!rewarded);
        description->SetText(known ? selected->Description() : Translate("ui_not_unlocked_character_description"));
        DrawButton(*skinButton, "ui_window_header_character_customization", known);
        DrawButton(*homeButton, "ui_button_show", known);
        skinNotification->SetNotificationNumber(known && selected->HasNewSkin());
        // No test of known is needed here, as IsHomeless is false without a character.
        homeNotification->SetNotificationNumber(selected->IsHomeless());
        rewardContainer->SetActive(rewarded);
        if (rewarded) DrawReward();
    }
    void DrawReward() {
        auto first = selected->Rewards();
        // Only the first reward is drawn: three become one, and none stays none. Without the
        // minimum, resize would add a null entry to an empty list. This cuts a copy, so the
        // quest's own rewards are untouched.
        first.resize(std::min<size_t>(first.size(), 1));
        rewardText->SetText(Translate("ui_character_unlock_reward"));
        rewardCost->Fill("resource-reward-with-x", first);
        DrawButton(*rewardButton, "ui_button_get_reward", true);
    }
    static void DrawButton(ButtonSimpleWithLabel& button, const char* alias, bool visible) {
        button.SetLabelText(Translate(alias));
        button.SetVisible(visible);
    }
    void OnSkinClick() { selected->ShowCustomizationWindow(); }
    void OnHomeClick() { selected->ShowDwellingWindow(); }
    // Nothing is redrawn here; the view waits for the entry to report the quest's new state.
    void OnRewardClick() { selected->GetReward(); }

    Ref<CharacterCollectionItemModel> selected;
    VIEW(CharacterDetailedView)
};
PARTS(CharacterDetailedView, UIComponent, portrait, caption, description, skinButton, homeButton, rewardButton,
      skinNotification, homeNotification, rewardContainer, rewardText, rewardCost)

class CharacterCollectionWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        categoryLoader->changeCategorySignal.Add(this, &CharacterCollectionWindow::OnCategoryChange);
    }

    Ref<CategoryLoader> categoryLoader;
    Ref<SceneObject> categoriesContainer;
    Ref<CharacterDetailedView> characterDetailedView;

protected:
    void DrawContent() override {
        RemoveCategories();
        const auto categories = GetCategories();
        // With no heroes to show, the detailed view is hidden, and the loader is not asked for an
        // active category.
        if (categories.empty()) return characterDetailedView->SelectCharacter(nullptr);
        categoryLoader->SetItems(categories);
        // A single location needs no choice, so its tab is hidden while its heroes are still
        // drawn.
        categoryLoader->SetVisible(categories.size() > 1);
        // Before the first pick the name is empty, and the loader keeps its own active category.
        if (!album()->activeCategory.empty()) categoryLoader->SetActiveItem(album()->activeCategory);
        // Drawn by hand, so the content appears even if setting the items or the active one raises
        // no change signal.
        RenderCategory(categoryLoader->GetActiveCategory());
    }

    void AfterRemovedFromStage() override {
        RemoveCategories();
        // Stops listening to the entry, so its later changes do not draw a view that has left the
        // stage.
        characterDetailedView->SelectCharacter(nullptr);
    }

private:
    CharacterCollectionWindowModel* album() const { return As<CharacterCollectionWindowModel>(model); }

    std::vector<Ref<CharacterCollectionCategoryModel>> GetCategories() const {
        std::vector<Ref<CharacterCollectionCategoryModel>> categories;
        ILocationHandler* locations = album()->userData->locationHandler();
        for (auto& location : locations->Locations()) {
            // The false return is tested before any entries are built, so a location the player
            // does not have gets no tab.
            if (!locations->GetUserLocation(location->id(), false)) continue;
            auto characters = album()->handler->GetEntries(*location);
            if (characters.empty()) continue;
            // The size before the insertion is the index of the new tab. Skipped locations leave
            // no gap: if only the first and third have heroes, they get 0 and 1.
            categories.push_back(New<CharacterCollectionCategoryModel>(location->id(), categories.size(), characters));
        }
        return categories;
    }

    void OnCategoryChange(CategoryModelBase* category) {
        // Kept in the window's model, which the handler holds on to, so the next opening returns
        // to this tab.
        album()->activeCategory = category->name();
        RenderCategory(category);
    }

    void RenderCategory(CategoryModelBase* category) {
        RemoveActiveCategoryView();
        auto* tab = As<CharacterCollectionCategoryModel>(category);
        // Without a tab to show, the former view is already gone and the container shows none.
        if (!tab) return;
        activeCategoryView = As<CharacterCollectionCategoryItem>(tab->Render(""));
        activeCategoryView->node->SetParent(categoriesContainer);
        activeCategoryView->node->Fill();
        activeCategoryView->SetVisible(true);
        // Connected before DrawItem, so a change of selection raised during the drawing already
        // reaches the detailed view.
        activeCategoryView->OnCharacterSelectSignal.Add(characterDetailedView.get(),
                                                        &CharacterDetailedView::SelectCharacter);
        activeCategoryView->DrawItem();
    }

    void RemoveActiveCategoryView() {
        // The field is emptied first, so a call that arrives during the steps below finds no
        // active view. With nothing shown, it does nothing.
        const auto shown = std::exchange(activeCategoryView, nullptr);
        if (!shown) return;
        // Clears while the signal is still connected, so a change of selection raised here reaches
        // the detailed view. The disconnection after it matters because Render may give out the
        // same view again.
        shown->Clear();
        shown->OnCharacterSelectSignal.Remove(characterDetailedView.get(), &CharacterDetailedView::SelectCharacter);
        shown->SetVisible(false);
    }

    // The tabs are made anew each time.
    void RemoveCategories() {
        // The active view is cleared and disconnected before its node is destroyed. Views of tabs
        // left earlier were only hidden, and go with the container's children.
        RemoveActiveCategoryView();
        categoriesContainer->DestroyChildren();
    }

    Ref<CharacterCollectionCategoryItem> activeCategoryView;
    VIEW(CharacterCollectionWindow)
};
PARTS(CharacterCollectionWindow, BaseWindow, categoryLoader, categoriesContainer, characterDetailedView)
WINDOW(CharacterCollectionWindow, "character_collection", "CharacterCollection/CharacterCollectionWindow")
}  // namespace
