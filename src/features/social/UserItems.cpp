/*
 * Builds and fills the list rows that show a user: portrait with level, name, remark, and buttons
 * or a checkbox. OnCreate lays out the parts once; Init then ties the row to a model, and DrawItem
 * copies the current state into the parts. Rows can be given another model later, so Init first
 * lets go of signals from the earlier one. NeighbourRow redraws when its neighbour changes state,
 * and SelectableUserListItem passes taps to its model.
 */
#include "features/social/UserItems.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "features/social/NeighbourModel.h"
#include "features/social/PlayerModel.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/Checkboxes.h"
#include "ui/controls/UserLevelView.h"
#include "ui/lists/ItemBoard.h"

PARTS(ProfileImageLoader, ImageLoader)
PARTS(UserItemBase, BaseRenderableItem, OPTIONAL, levelView)
PARTS(UserListItem, UserItemBase)
PARTS(NeighbourRow, UserListItem, OPTIONAL, secondLine)
PARTS(SelectableUserListItem, UserListItem)
TEMPLATE(SelectableUserListItem, "Prefabs/Controls/Item/Neighbour/SelectableUserListItem")

void ProfileImageLoader::OnCreate() {
    ImageLoader::OnCreate();
    // Any failed load of a picture leads to the fallback image.
    onLoadErrorCallback.Add(this, &ProfileImageLoader::LoadFallback);
}

void ProfileImageLoader::LoadFallback() {
    const Library& library = Library::Instance();
    // if that fails too, it is not tried again
    LoadImage(library.GetFileUrl(library.config->profileImageFallbackFileId)).Forget();
}

void UserItemBase::Init(IUser* value) {
    // The old player's signal is released while user still points to him. Giving the same player
    // twice thus leaves one subscription, not two.
    if (auto* before = As<PlayerModel>(user.get()))
        before->changeAvatarIconSignal.Remove(this, &UserItemBase::OnChangePlayerAvatar);
    user = value;
    // Comes after user is set, since title, icon and level are all read from it.
    Init();
    auto* player = As<PlayerModel>(value);
    if (player) player->changeAvatarIconSignal.Add(this, &UserItemBase::OnChangePlayerAvatar);
    // Sets the local player's own row apart from the others by its plate.
    if (auto* card = As<PlateView>(background)) card->SetState(player ? PlateState::Done : PlateState::Rest);
}

std::string UserItemBase::GetTitle() const { return user->name(); }
std::string UserItemBase::GetIconUrl() const { return user->pictureUrl(); }

void UserItemBase::DrawItem() {
    BaseRenderableItem::DrawItem();
    DrawLevelView();
}

void UserItemBase::DrawLevelView() {
    if (levelView) levelView->SetLevel(std::to_string(user->level()));
}

SceneObject* UserItemBase::MakePortrait(SceneObject* parent) {
    SceneObject* portrait = SceneObject::Make("portrait", parent);
    // A loader that already exists is moved into the portrait instead of being made a second time.
    if (imageLoader) imageLoader->node->SetParent(portrait);
    else imageLoader = Templates::Make<ProfileImageLoader>("imageLoader", portrait);
    imageLoader->node->Fill();
    levelView = Templates::Make<UserLevelView>("levelView", portrait);
    levelView->node->SetAnchors({1, 0}, {1, 0});
    levelView->node->SetAnchoredPosition({0, 20});
    levelView->node->SetSizeDelta({62, 62});
    // The style is copied, changed in size alone and set again, so the template's other text
    // settings remain.
    TextStyle number = levelView->levelTB->style();
    number.size = 30;
    levelView->levelTB->SetStyle(number);
    return portrait;
}

static TextField* MakeLine(const char* name, SceneObject* parent, const char* style, float size) {
    auto* line = Templates::Make<TextField>(name, parent);
    // A copy, so the changes below don't reach the theme's shared style.
    TextStyle look = theme.Style(style);
    look.size = size;
    look.smallest = 24;
    look.align = Align::Left;
    look.wrap = false;
    line->SetStyle(look);
    return line;
}

void UserListItem::OnCreate() {
    // The layout is built by hand only if no image loader is there yet; a row that already has its
    // parts keeps them.
    if (!imageLoader) {
        auto* look = node->Need<ItemLook>();
        look->shape = ItemShape::Row;
        look->sizedByList = true;
        auto* row = node->Add<Row>();
        row->spacing = {18, 0};
        row->padding = {18, 12, 18, 12};
        row->align = {0, 0.5f};
        auto* size = MakePortrait(node)->Add<SizeHint>();
        // Least and preferred size are equal, so the portrait asks for 92 by 92 whatever the
        // length of the name.
        size->least = size->preferred = {92, 92};

        SceneObject* words = SceneObject::Make("words", node);
        auto* column = words->Add<Column>();
        column->padding = {26, 0, 0, 0};
        column->align = {0, 0.5f};
        column->expand = {1, 0};
        auto* room = words->Add<SizeHint>();
        room->least = room->preferred = {0, -1};
        // The words ask for no width of their own and take what the portrait and the controls
        // leave over.
        room->flexible = {1, -1};
        title = MakeLine("title", words, "heading", 38);
        description = MakeLine("description", words, "small", 30);
    }
    // Runs last, so that the base class finds the parts in place.
    UserItemBase::OnCreate();
}

void UserListItem::SetDescriptionText(const std::string& text) {
    UserItemBase::SetDescriptionText(text);
    // An empty remark hides its line altogether.
    if (description) description->SetVisible(!text.empty());
}

void NeighbourRow::Init(IRenderableItem* renderedModel) {
    // Drops what the row held for its previous neighbour before the new one is stored.
    Clear();
    baseModel = renderedModel;
    // Set before the other Init is called, because DrawItem reads it.
    neighbour = As<NeighbourModel>(renderedModel);
    // The cast picks the IUser overload. A UserModel is an IRenderableItem as well, so the call
    // would be ambiguous without it.
    Init(static_cast<IUser*>(neighbour->user.get()));
    Hear(neighbour->changeStateSignal, &NeighbourRow::DrawItem);
}

void NeighbourRow::DrawItem() {
    UserListItem::DrawItem();
    for (auto& [name, button] : buttons) {
        button->SetInteractable(!neighbour->isProcessing());
        // The name is put together from the one stored in AddButton, so repeated draws don't pile
        // up: "send" becomes "send Player1" each time, never "send Player1 Player1".
        button->node->name = name + " " + user->name();  // rows are told apart by their player
    }
}

void NeighbourRow::OnRectChanged() {
    UserListItem::OnRectChanged();
    // The second line is optional; a row without it keeps its controls beside the name even when
    // folded.
    SceneObject* line = secondLine && node->Need<ItemLook>()->isFolded() ? secondLine.get() : node;
    for (auto& control : controls)
        if (control->parent() != line) control->SetParent(line);
}

// Fixes the height at buttonHeight as well, so controls of different widths line up.
void NeighbourRow::SetWidth(Component* part, float width) {
    auto* size = part->node->Need<SizeHint>();
    size->least = size->preferred = {width, buttonHeight};
}

void NeighbourRow::AddControl(Component* part, float width) {
    SetWidth(part, width);
    controls.emplace_back(part->node);
}

void NeighbourRow::AddButton(BaseButtonSimple* button, Plate plate, float width) {
    button->SetPlate(plate);
    button->_isScrollable = true;
    AddControl(button, width);
    // Stores the plain name before DrawItem adds the player's to it.
    buttons.emplace_back(button->node->name, button);
}

BaseButtonSimple* NeighbourRow::AddLabelledButton(const char* name, const char* alias, Plate plate, float width) {
    auto* button = Templates::Make<ButtonSimpleWithLabel>(name, node);
    AddButton(button, plate, width);
    button->SetLabelText(Translate(alias));
    return button;
}

BaseButtonSimple* NeighbourRow::AddSymbolButton(const char* name, const char* symbol, Plate plate) {
    auto* button = Templates::Make<BaseButtonSimple>(name, node);
    // The height serves as width too, which makes the button a square of 88 by 88.
    AddButton(button, plate, buttonHeight);
    button->SetSymbol(symbol);
    return button;
}

void SelectableUserListItem::OnCreate() {
    UserListItem::OnCreate();
    selectButton = Templates::Make<CheckboxSimple>("selectButton", node);
    selectButton->node->Need<FadeGroup>()->blocksRays = false;  // the whole row takes the tap
}

void SelectableUserListItem::Init(IRenderableItem* renderedModel) {
    baseModel = renderedModel;
    // Must be set before the first draw, which reads the selection from it.
    model = As<ISelectableUser>(renderedModel);
    Init(static_cast<IUser*>(model->user.get()));
}

void SelectableUserListItem::DrawItem() {
    UserListItem::DrawItem();
    selectButton->SetSelected(model->selected);
}

void SelectableUserListItem::OnMouseClickHandler() {
    UserListItem::OnMouseClickHandler();
    model->HandleSelect();
    // The tick is read back from the model instead of being flipped here, so the box shows what
    // HandleSelect decided.
    selectButton->SetSelected(model->selected);
}
