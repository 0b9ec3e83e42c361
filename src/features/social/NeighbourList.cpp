/*
 * Shows neighbours as rows that can be narrowed by a search, under a title with their number.
 * ShowNeighbours gives the players to the search field, not to the rows; what the field finds
 * comes back through findSignal to OnFoundNeighbour, which fills the loader. Init connects the two
 * and has to come before the first ShowNeighbours.
 */
#include "features/social/NeighbourList.h"
#include "engine/scene/Parts.h"
#include "features/social/PlayerModel.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/TextField.h"
#include "ui/lists/ItemLoader.h"

PARTS(NeighbourSearchField, SearchTextInput)
PARTS(NeighbourList, UIComponent, titleTB, searchField, loader)

void NeighbourSearchField::Init() {
    SearchCore::Init();
    SetMaxLength(MAX_LENGTH);
    SetPatterns({DEFAULT_PATTERN});
}

// Only the name is lowered here, so a query with capitals wouldn't match it. Levels are compared
// as text: "2" finds levels 2, 12 and 20. An empty query, or one of spaces alone, fits everybody,
// as find returns 0 for it.
bool NeighbourSearchField::Matches(const NeighbourModel& neighbour, std::string_view query) {
    while (query.starts_with(' ')) query.remove_prefix(1);
    while (query.ends_with(' ')) query.remove_suffix(1);
    return Letters::Lower(neighbour.user->name()).find(query) != std::string::npos ||
           std::to_string(neighbour.level()).find(query) != std::string::npos;
}

void NeighbourList::OnCreate() {
    UIComponent::OnCreate();
    // A loader that has its place already keeps it, and the whole default layout below is skipped,
    // title style included.
    if (IsPlaced(loader->node)) return;
    constexpr float head = 84, edge = 24, split = 0.6f;
    titleTB->node->SetAnchors({0, 1}, {split, 1});
    titleTB->node->SetOffsets({edge + 8, -edge - head}, {-12, -edge});
    TextStyle style = theme.Style("heading");
    style.size = 38;
    style.smallest = 28;
    style.align = Align::Left;
    style.vertical = VerticalAlign::Middle;
    titleTB->SetStyle(style);
    searchField->node->SetAnchors({split, 1}, {1, 1});
    searchField->node->SetOffsets({0, -edge - head}, {-edge, -edge});
    // The head ends 24 + 84 = 108 below the top, and the rows begin at 112, which leaves a gap of
    // 4.
    loader->node->Fill(0, 4, 0, head + edge + 4);
}

void NeighbourList::Init(const std::string& itemType) {
    loader->Init(itemType);
    searchField->Init();
    searchField->findSignal.Add(this, &NeighbourList::OnFoundNeighbour);
}

void NeighbourList::ShowNeighbours(const Neighbours& neighbours) {
    searchField->EnabledInput(true);
    searchField->SetData(neighbours);
    // Searching again keeps a typed query in force when the players change. The title still counts
    // all of them, not just those found.
    searchField->SearchByCurrentQuery();
    DrawTitle(neighbours.size());
}

void NeighbourList::DrawDisableState() {
    searchField->EnabledInput(false);
    titleTB->SetText(titleText + " 0");
}

void NeighbourList::OnFoundNeighbour(const Neighbours& found) {
    loader->SetData(found);
    loader->DrawLoader();
}

// With the text "Friends", 12 players and a limit of 50 it reads "Friends 12/50"; with a limit of
// 0, "Friends 12".
void NeighbourList::DrawTitle(size_t count) {
    std::string text = titleText;
    if (listLengthVisible) text += " " + std::to_string(count);
    if (limit > 0) text += "/" + std::to_string(limit);
    titleTB->SetText(text);
}
