/*
 * Arranges windows, alerts, panels and items whose templates leave parts without a place. Arrange
 * picks the way by the class of the root's components; PiecesOf then collects the unplaced parts
 * and KindOf sorts them into kinds. From the kinds and their number a window or an item gets its
 * shape, and the matching Arrange function moves the nodes into rows and columns through the Put
 * helpers. What a template has placed itself is left as it is. The scene is the only result:
 * pieces are short-lived lists of pointers into it.
 */
#include "ui/DefaultLayout.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/lists/ItemBoard.h"
#include "ui/windows/BaseWindow.h"
#include "ui/windows/WindowShape.h"

namespace {
// A kind decides who places a piece. Over is left where it is by every arranger. Place gets room
// only in a full window. Arrow never comes from KindOf: ArrangeForm uses it for buttons without a
// text.
enum class Kind {
    Over,
    Place,
    Badge,
    Title,
    Head,
    Close,
    Arrow,
    Tabs,
    Text,
    Picture,
    Bar,
    Purse,
    Timer,
    Check,
    Input,
    Button,
    Price,
    Short,
    List,
    Panel,
    Cast
};

// Describes a node without owning it. Copies, such as those that Of makes, point to the same node,
// so moving it through one copy moves it for all.
struct Piece {
    std::string name;
    SceneObject* node;
    Component* component;  // none: a plain holder
    Kind kind;
    std::vector<Piece> inner;
    bool minor = false;  // a button that isn't the main one
    bool ready = false;  // a panel whose template has arranged its own parts
    bool tall() const;
};
using Pieces = std::vector<Piece>;

Pieces PiecesOf(Component& component);

// What a part is by its class or a base of it: the first that fits.
constexpr std::pair<const char*, Kind> classKinds[] = {
    {"ButtonSimplePremium", Kind::Price},
    {"ButtonWithCosts", Kind::Price},
    {"PremiumButtonExtraSmall", Kind::Price},
    {"CategoryButton", Kind::Tabs},
    {"CategoryLoader", Kind::Tabs},
    {"UpgradeButton", Kind::Head},
    {"Checkbox", Kind::Check},
    {"CheckboxSimple", Kind::Check},
    {"RadioButtonGroup", Kind::Check},
    {"BaseButtonSimple", Kind::Button},
    {"BaseButton", Kind::Button},
    {"Button", Kind::Button},
    {"TextInput", Kind::Input},
    {"CharacterNameEditor", Kind::Input},
    {"TextField", Kind::Text},
    {"RichLabel", Kind::Text},
    {"LockedRequirementView", Kind::Text},
    {"ImageLoader", Kind::Picture},
    {"InteractiveImageLoader", Kind::Picture},
    {"ContextImagePreview", Kind::Picture},
    {"AvatarIconPreview", Kind::Picture},
    {"Icon", Kind::Picture},
    {"Picture", Kind::Picture},
    {"TexturePicture", Kind::Picture},
    {"LifetimeTimerView", Kind::Timer},
    {"ObjectTimerView", Kind::Timer},
    {"SimpleTimerView", Kind::Timer},
    {"ResourceProgressBar", Kind::Purse},
    {"BaseProgressBar", Kind::Bar},
    {"ProgressBarFill", Kind::Bar},
    {"NotificationCircle", Kind::Badge},
    {"CommentatorViewController", Kind::Cast},
    {"BaseItemLoader", Kind::List},
    {"MaskedItemLoader", Kind::List},
    {"ScrollableItemLoader", Kind::List},
    {"AbstractItemLoader", Kind::Short},
    {"ItemLoader::AbstractItemLoader", Kind::List},
    {"RenderableScrollerDelegate", Kind::List},
    {"ItemContainer", Kind::List},
    {"CategoryListView", Kind::List},
    {"QuestButtonContainer", Kind::List},
    {"IconLoader", Kind::List},
    {"HintDecoratorBase", Kind::Over},
    {"ParticleImageAnimationControllerBase", Kind::Over},
};

// A role given to the part wins over its class; Minor and None say nothing of the kind, so the
// class decides. A view of no known class is a panel if it has unplaced parts of its own, and
// otherwise is left alone.
Kind KindOf(const Part& part, const ViewClass* type, const Pieces& inner) {
    switch (part.role) {
        case PartRole::Aside: return Kind::Over;
        case PartRole::Title: return Kind::Title;
        case PartRole::Close: return Kind::Close;
        case PartRole::Head: return Kind::Head;
        case PartRole::Short: return Kind::Short;
        case PartRole::List: return Kind::List;
        case PartRole::Minor:
        case PartRole::None: break;
    }
    if (!type) return Kind::Place;
    // Is also accepts base classes and the upper row wins, so a new row for a derived class must
    // stand above the row of its base.
    for (auto& [name, kind] : classKinds)
        if (type->Is(name)) return kind;
    if (part.list) return Kind::List;
    return inner.empty() ? Kind::Over : Kind::Panel;
}

// The parts of a view that its template leaves unplaced: those that were made for it, or stand in it without a place.
Pieces PiecesOf(Component& component) {
    // Calls itself for each view, so a panel's piece carries the pieces of its own parts. The
    // order of the parts is kept, and ArrangeForm depends on it.
    Pieces pieces;
    for (const Part& part : component.viewClass().parts(component)) {
        if (!part.get) continue;
        const bool holder = part.wanted() == "SceneObject";
        void* place = part.of(component);
        Object* first = part.get(place, 0);
        // A part that was never filled has nothing to place.
        if (!first) continue;
        auto* view = holder ? nullptr : static_cast<Component*>(first);
        SceneObject* node = holder ? static_cast<SceneObject*>(first) : view->node;
        // A node counts only if it lies directly in this view and still has the default place.
        // Anything else was arranged by the template and must not be moved.
        if (node->parent() != component.node || node->place() != SceneObject::Place()) continue;
        // asked for by a subclass, too
        if (std::ranges::any_of(pieces, [=](const Piece& other) { return other.node == node; })) continue;
        // The comparison gives 0 or 1, which cuts off one leading underscore: "_buyButton" becomes
        // "buyButton", and "title" stays whole. Over only fills the field until KindOf is asked.
        Piece piece{std::string(part.name.substr(part.name.starts_with('_'))), node, view, Kind::Over, {}};
        // The inner pieces come before the kind, because KindOf tells a panel by their presence.
        if (view) piece.inner = PiecesOf(*view);
        piece.kind = KindOf(part, view ? &view->viewClass() : nullptr, piece.inner);
        piece.minor = part.role == PartRole::Minor;
        // A view with a layout group of its own has arranged its parts already. It is kept as one
        // ready panel and its inner pieces are dropped, or they would be pulled out of that
        // layout. An ItemBoard is excepted.
        if (view && node->Get<LayoutGroup>() && !node->Get<ItemBoard>() &&
            (piece.kind == Kind::Over || piece.kind == Kind::Panel || piece.kind == Kind::Bar ||
             piece.kind == Kind::Cast)) {
            piece.kind = Kind::Panel;
            piece.ready = true;
            piece.inner.clear();
        }
        if (part.list) {  // several views become one list
            // The views move into a new board named after the part, so "_slot" gives "slots". Only
            // the first view was tested above; the others follow it. From here the piece's node is
            // the board, while its component is still the first view.
            SceneObject* board = component.node->AddChild(New<SceneObject>(piece.name + "s"));
            // The end of the list is the first index that yields null.
            for (size_t i = 0; Object* one = part.get(place, i); ++i)
                board->AddChild(Ref(static_cast<Component*>(one)->node));
            piece.node = board;
        }
        pieces.push_back(std::move(piece));
    }
    return pieces;
}

// Rather a column of the window than a part of a row.
bool Piece::tall() const {
    // Only a ready panel can be tall, and only with a size hint that prefers more than 110: at
    // exactly 110 it still counts as part of a row.
    auto* size = node->Get<SizeHint>();
    return ready && size && size->preferred.y > 110;
}

// Looks into panels, and the panels inside them, but not into any other kind. A ready panel has no
// inner pieces, so a list inside one isn't seen here.
bool HasList(const Pieces& pieces) {
    return std::ranges::any_of(pieces, [](const Piece& piece) {
        return piece.kind == Kind::List || piece.kind == Kind::Short ||
               (piece.kind == Kind::Panel && HasList(piece.inner));
    });
}
// The result keeps the order of the pieces, not the order in which the kinds are named.
Pieces Of(const Pieces& pieces, std::initializer_list<Kind> kinds) {
    Pieces some;
    for (const Piece& piece : pieces)
        if (std::ranges::find(kinds, piece.kind) != kinds.end()) some.push_back(piece);
    return some;
}

// Building blocks

SceneObject* Box(SceneObject* parent, const char* name) { return parent->AddChild(New<SceneObject>(name)); }

// Gives a node its row or column. The group is returned so that the caller can set what differs,
// such as breaks or expand.
template<class Group>
Group* Line(SceneObject* node, float spacing, Vec2 align, Rect padding = {}) {
    auto* line = node->Add<Group>();
    line->spacing = {spacing, spacing};
    line->align = align;
    line->padding = padding;
    return line;
}

// Uses the hint a node already has, but overwrites all three sizes, the defaults of -1 included.
// So the last call wins, and several arrangers use that to correct what a Put helper has just set.
SizeHint* Hint(SceneObject* node, Vec2 preferred, Vec2 flexible = {-1, -1}, Vec2 least = {-1, -1}) {
    auto* hint = node->Need<SizeHint>();
    hint->preferred = preferred;
    hint->flexible = flexible;
    hint->least = least;
    return hint;
}

void Plated(SceneObject* node, Plate plate) {
    auto* view = node->Need<PlateView>();
    view->plate = plate;
}

// Styles the first text field below the node, or a rich label if there is no field. A node with
// neither is left as it is.
void Styled(SceneObject* node, const TextStyle& style) {
    if (auto* field = node->GetBelow<TextField>()) field->SetStyle(style);
    else if (auto* label = node->GetBelow<RichLabel>()) label->SetStyle(style);
}

TextStyle Style(const char* name, Align align = Align::Center, float smallest = 0) {
    TextStyle style = theme.Style(name);
    style.align = align;
    style.vertical = VerticalAlign::Middle;
    // Unless told otherwise, a text may shrink to 80 percent of its size: from 40 to 32.
    style.smallest = smallest ? smallest : style.size * 0.8f;
    return style;
}

// The parts themselves

void PutText(const Piece& piece, SceneObject* parent, const char* style = "text", Align align = Align::Center) {
    parent->AddChild(piece.node);
    Styled(piece.node, Style(style, align));
}

void PutPicture(const Piece& piece, SceneObject* parent, float size) {
    parent->AddChild(piece.node);
    Hint(piece.node, {size, size});
}

// The two button classes each have their own plate field. A node with neither class is passed
// over.
void SetPlate(SceneObject* node, Plate plate) {
    if (auto* button = node->Get<BaseButtonSimple>()) button->plate = plate;
    else if (auto* button = node->Get<BaseButton>()) button->plate = plate;
}

void PutButton(const Piece& piece, SceneObject* parent, Plate plate, float height, bool small = false) {
    parent->AddChild(piece.node);
    // A button with a price keeps the premium plate, whatever the caller asks for.
    SetPlate(piece.node, piece.kind == Kind::Price ? Plate::PremiumButton : plate);
    const bool worded = piece.node->GetBelow<TextField>();
    // The least width depends on the text. A button without one may be as narrow as it is high,
    // 108 by 108 for example; with a text it needs 280, or 140 when small.
    Hint(piece.node, {-1, height}, {-1, -1}, {!worded ? height : small ? 140.f : 280.f, height});
}

void PutBar(const Piece& piece, SceneObject* parent) {
    parent->AddChild(piece.node);
    Hint(piece.node, {300, 46}, {1, -1}, {160, 46});
}

// A chip size above 0 makes a strip of small items and stops before the plate and the size. With 0
// the list gets an inset, asks for 400 by 300 and takes the room that is left.
void PutList(const Piece& piece, SceneObject* parent, float chip = 0) {
    parent->AddChild(piece.node);
    if (auto* list = piece.node->Get<IItemList>()) list->SetChips(chip);
    else {
        // A node that isn't a list yet gets an ItemBoard to lay out its children, with air around
        // them only in the large form.
        auto* board = piece.node->Need<ItemBoard>();
        board->chipSize = chip;
        if (chip <= 0) board->padding = {26, 26, 26, 26};
    }
    if (chip > 0) return;
    Plated(piece.node, Plate::Inset);
    Hint(piece.node, {400, 300}, {1, 1});
}

void PutPanel(const Piece& piece, SceneObject* parent);

// The rims of buttons stand out from them, and need air too.
void PutSmall(const Piece& piece, SceneObject* parent) {
    switch (piece.kind) {
        case Kind::Text: PutText(piece, parent, "text", Align::Left); break;
        case Kind::Picture: PutPicture(piece, parent, 84); break;
        case Kind::Bar: PutBar(piece, parent); break;
        case Kind::Button:
        case Kind::Price:
            PutButton(piece, parent, piece.minor ? Plate::PlainButton : Plate::MainButton, 76, true);
            break;
        case Kind::Short:
        case Kind::List: PutList(piece, parent, 92); break;
        case Kind::Panel: PutPanel(piece, parent); break;
        // These stay where they are: the frame, the head row or the arranger of a window places
        // some of them, and the rest need no place here. Kinds not named in the switch are moved
        // without a new size.
        case Kind::Over:
        case Kind::Cast:
        case Kind::Title:
        case Kind::Close:
        case Kind::Head:
        case Kind::Place: break;
        default: parent->AddChild(piece.node);
    }
}

// A panel without a list is a row on an inset; with one, or with many parts, a column.
void PutPanel(const Piece& piece, SceneObject* parent) {
    // Node and parent are the same when Arrange calls this for the root of a template. The node
    // must not be added to itself then.
    if (piece.node == parent) {  // a template of its own; hints and bars dress themselves
        const ViewClass& type = piece.component->viewClass();
        if (type.Is("HintBaseView") || type.Is("BaseProgressBar")) return;
    } else parent->AddChild(piece.node);
    // A plate that the template has chosen stays.
    if (!piece.node->Get<PlateView>()) Plated(piece.node, Plate::Inset);
    // Its parts are arranged already, so the plate was all it needed.
    if (piece.ready) return;
    const bool big = HasList(piece.inner);
    // Five parts without a list still make a row; a sixth, or any list, makes a column.
    if (!big && piece.inner.size() < 6) {
        Line<Row>(piece.node, 20, {0.5f, 0.5f}, {22, 10, 22, 10});
        Hint(piece.node, {-1, 104}, {1, -1});
        for (const Piece& inner : piece.inner) PutSmall(inner, piece.node);
        return;
    }
    Line<Column>(piece.node, 18, {0.5f, 0.5f}, {24, 24, 24, 24});
    bool first = true;
    for (const Piece& text : Of(piece.inner, {Kind::Text}))
        PutText(text, piece.node, std::exchange(first, false) ? "heading" : "text");
    for (const Piece& list : Of(piece.inner, {Kind::List})) PutList(list, piece.node);
    for (const Piece& list : Of(piece.inner, {Kind::Short})) PutList(list, piece.node, 136);
    // What is neither text, list nor button shares one row, made only if there is something to put
    // in it.
    Pieces rest = Of(piece.inner, {Kind::Picture, Kind::Bar, Kind::Purse, Kind::Timer, Kind::Check, Kind::Input,
                                   Kind::Panel, Kind::Badge});
    if (!rest.empty()) {
        SceneObject* row = Box(piece.node, "row");
        Line<Row>(row, 20, {0.5f, 0.5f})->breaks = true;
        for (const Piece& one : rest) PutSmall(one, row);
    }
    Pieces buttons = Of(piece.inner, {Kind::Button, Kind::Price});
    if (buttons.empty()) return;
    // False sorts before true, so minor buttons come first and the main one ends up last, where it
    // gets the main plate. "Buy, Cancel" with a minor Cancel becomes "Cancel, Buy". The sort is
    // stable, so equals keep their order.
    std::ranges::stable_sort(buttons, {}, [](const Piece& button) { return !button.minor; });
    SceneObject* row = Box(piece.node, "buttons");
    Line<Row>(row, 20, {0.5f, 0.5f})->breaks = true;
    for (const Piece& button : buttons)
        PutButton(button, row, &button == &buttons.back() ? Plate::MainButton : Plate::PlainButton, 96);
}

// The buttons come by value because they are sorted here. With neither buttons nor panels no row
// is made, for an empty one would still take up spacing.
void PutButtons(Pieces buttons, const Pieces& panels, SceneObject* parent) {
    if (buttons.empty() && panels.empty()) return;
    std::ranges::stable_sort(buttons, {}, [](const Piece& button) { return !button.minor; });
    SceneObject* row = Box(parent, "buttons");
    Line<Row>(row, 32, {0.5f, 0.5f}, {0, 6, 0, 0})->breaks = true;
    for (const Piece& panel : panels) PutPanel(panel, row);
    for (const Piece& button : buttons)
        PutButton(button, row, &button == &buttons.back() ? Plate::MainButton : Plate::PlainButton, 108);
}

// Windows

void ArrangeDialog(const Pieces& pieces, SceneObject* paper) {
    // The calls below set the order from top to bottom: pictures, main texts, lists, minor texts,
    // the small parts and last the buttons.
    for (const Piece& picture : Of(pieces, {Kind::Picture})) {
        paper->AddChild(picture.node);
        Plated(picture.node, Plate::Hero);
        Hint(picture.node, {-1, 330}, {1, -1}, {-1, 150});
    }
    const Pieces texts = Of(pieces, {Kind::Text});
    for (const Piece& text : texts)
        if (!text.minor) PutText(text, paper);
    const Pieces lists = Of(pieces, {Kind::Short});
    SceneObject* shelf = paper;
    // A single list stands right on the paper.
    if (lists.size() > 1) {  // they share a row
        shelf = Box(paper, "lists");
        Line<Row>(shelf, 24, {0.5f, 0.5f});
    }
    for (const Piece& list : lists) {
        PutList(list, shelf, 176);
        // PutList gives neither padding nor a plate to a list of chips, so both are added here.
        if (auto* board = list.node->Get<ItemBoard>()) board->padding = {26, 26, 26, 26};
        Plated(list.node, Plate::Inset);
        if (shelf != paper) Hint(list.node, {-1, -1}, {1, -1});
    }
    for (const Piece& text : texts)
        if (text.minor) PutText(text, paper, "small");
    Pieces small =
        Of(pieces, {Kind::Bar, Kind::Purse, Kind::Timer, Kind::Check, Kind::Input, Kind::Panel, Kind::Badge});
    if (!small.empty()) {
        SceneObject* row = Box(paper, "row");
        Line<Row>(row, 24, {0.5f, 0.5f})->breaks = true;
        for (const Piece& one : small) PutSmall(one, row);
    }
    PutButtons(Of(pieces, {Kind::Button, Kind::Price}), {}, paper);
}

void ArrangeForm(const Pieces& pieces, SceneObject* paper) {
    // Gives the kind by which neighbours are grouped: a price counts as a button, and a button
    // without a text as an Arrow.
    auto kindOf = [](const Piece& piece) {
        if (piece.kind == Kind::Price) return Kind::Button;
        // a button that is a picture
        return piece.kind == Kind::Button && !piece.node->GetBelow<TextField>() ? Kind::Arrow : piece.kind;
    };
    // Goes through the pieces in runs of the same kind. Each branch moves i past what it has
    // placed; one that didn't would loop forever.
    for (size_t i = 0; i < pieces.size();) {
        const Kind kind = kindOf(pieces[i]);
        size_t end = i;
        while (end < pieces.size() && kindOf(pieces[end]) == kind) ++end;
        const size_t count = end - i;
        // Holds for texts followed by exactly one button. In "text, button, text" the first two
        // share a row; in "text, button, button" the text stands alone and the buttons form a
        // grid.
        if (kind == Kind::Text && end < pieces.size() && kindOf(pieces[end]) == Kind::Button &&
            (end + 1 == pieces.size() || kindOf(pieces[end + 1]) != Kind::Button)) {
            SceneObject* row = Box(paper, "row");  // a text and its button share a row
            Plated(row, Plate::Inset);
            Line<Row>(row, 20, {0, 0.5f}, {28, 10, 14, 10});
            for (; i < end; ++i) {
                PutText(pieces[i], row, "text", Align::Left);
                Hint(pieces[i].node, {-1, -1}, {1, -1});
            }
            // The button lies just past the run of texts, so i has to step over it as well.
            PutButton(pieces[i++], row, Plate::QuietButton, 84, true);
            continue;
        }
        if (kind == Kind::Button) {
            // Up to three buttons share one row, four make two rows of two, five or six go three
            // to a row, and more go four to a row. So 5 become 3 and 2, and 10 become 4, 4 and 2.
            const size_t columns = count < 4 ? count : count == 4 ? 2 : count < 7 ? 3 : 4;
            SceneObject* rows = Box(paper, "buttons");
            Line<Column>(rows, 22, {0.5f, 0.5f});
            while (i < end) {
                SceneObject* row = Box(rows, "row");
                Line<Row>(row, 22, {0.5f, 0.5f})->expand = {1, 0};
                for (size_t k = 0; k < columns && i < end; ++k, ++i) PutButton(pieces[i], row, Plate::QuietButton, 98);
            }
            continue;
        }
        if (kind == Kind::Arrow || kind == Kind::Check) {
            SceneObject* row = Box(paper, "row");
            Line<Row>(row, kind == Kind::Arrow ? 32 : 48, {0.5f, 0.5f})->breaks = true;
            for (; i < end; ++i)
                kind == Kind::Arrow ? PutButton(pieces[i], row, Plate::QuietButton, 108) : PutSmall(pieces[i], row);
            continue;
        }
        // Everything else goes straight onto the paper, one below the other.
        for (; i < end; ++i) {
            if (kind == Kind::Text) PutText(pieces[i], paper);
            else if (kind == Kind::Picture) PutPicture(pieces[i], paper, 180);
            else PutSmall(pieces[i], paper);
        }
    }
}

// Tabs, texts and bars, above everything else.
void PutStrip(const Pieces& pieces, const Pieces& texts, const Pieces& panels, SceneObject* paper) {
    SceneObject* strip = Box(paper, "strip");
    Line<Row>(strip, 26, {0.5f, 0.5f}, {10, 0, 10, 0});
    for (const Piece& tabs : Of(pieces, {Kind::Tabs})) {
        strip->AddChild(tabs.node);
        Hint(tabs.node, {-1, 100});
    }
    for (const Piece& text : texts) {
        // The count is taken before the text is moved in, so only a text that is first in the
        // strip is centered; after tabs or another text it stands left.
        PutText(text, strip, "text", strip->childCount() ? Align::Left : Align::Center);
        Hint(text.node, {-1, -1}, {1, -1});
    }
    for (const Piece& panel : panels) PutPanel(panel, strip);
    for (const Piece& one : Of(pieces, {Kind::Bar, Kind::Purse, Kind::Check, Kind::Timer, Kind::Badge, Kind::Input}))
        PutSmall(one, strip);
    // An empty strip is switched off, so that it takes no room above the content.
    if (!strip->childCount()) strip->SetActive(false);
}

// Pictures, with the texts below them.
void PutPictures(const Pieces& pictures, const Pieces& texts, const Pieces& chips, SceneObject* middle) {
    SceneObject* side = Box(middle, "side");
    Line<Column>(side, 18, {0.5f, 0.5f});
    // Texts need a width to wrap in, so the column asks for 400 with them and sets none without.
    Hint(side, {texts.empty() ? -1.f : 400.f, -1}, {0, 1});
    for (const Piece& picture : pictures) {
        side->AddChild(picture.node);
        Plated(picture.node, Plate::Hero);
        Hint(picture.node, {400, 340});
    }
    for (const Piece& text : texts) PutText(text, side);
    for (const Piece& list : chips) PutList(list, side, 124);
}

// The first list takes the room, the others share a row of small items below it.
void PutLists(const Pieces& lists, const Pieces& captions, const Pieces& chips, SceneObject* middle) {
    SceneObject* center = Box(middle, "center");
    Line<Column>(center, 16, {0.5f, 1});
    Hint(center, {-1, -1}, {1, 1});
    // The caller must have made sure that there is at least one list.
    PutList(lists[0], center);
    for (const Piece& caption : captions) PutText(caption, center);
    // Given three lists and one row of chips, the first list is large, and the other two share the
    // lower row with the chips.
    Pieces more(lists.begin() + 1, lists.end());
    more.insert(more.end(), chips.begin(), chips.end());
    if (more.empty()) return;
    SceneObject* row = Box(center, "more");
    Line<Row>(row, 20, {0.5f, 0.5f});
    for (const Piece& list : more) PutList(list, row, 124);
}

// Without a list, the first panel takes the room.
void PutPanels(const Pieces& panels, bool mainPanel, SceneObject* middle) {
    // mainPanel also serves as a number: true is 1, so the side column starts with the second
    // panel, and false starts it with the first. When it is true there must be a panel.
    if (mainPanel) {
        PutPanel(panels[0], middle);
        Hint(panels[0].node, {600, -1}, {1, 1});
    }
    if (panels.size() <= mainPanel) return;
    SceneObject* side = Box(middle, "panels");
    Line<Column>(side, 20, {0.5f, 0.5f});
    Hint(side, {480, -1}, {0, 1});
    for (size_t i = mainPanel; i < panels.size(); ++i) {
        PutPanel(panels[i], side);
        Hint(panels[i].node, {480, -1}, {1, 1});
    }
}

void ArrangeFull(const Pieces& pieces, SceneObject* paper) {
    const Pieces lists = Of(pieces, {Kind::List}), chips = Of(pieces, {Kind::Short}),
                 pictures = Of(pieces, {Kind::Picture});
    Pieces panels, strips, acts;
    // Panels go three ways: those with a list, or tall ones, into the middle; those without
    // buttons into the strip above; those with buttons down to the buttons. A ready panel has no
    // inner pieces, so only its height can bring it to the middle.
    for (const Piece& panel : Of(pieces, {Kind::Panel})) {
        if (HasList(panel.inner) || panel.tall()) panels.push_back(panel);
        else (Of(panel.inner, {Kind::Button, Kind::Price}).empty() ? strips : acts).push_back(panel);
    }
    Pieces texts = Of(pieces, {Kind::Text}), captions;  // the text next to a further list belongs to it
    // A text right before any list but the first is its caption. In "text, list, text, list" the
    // first text stays with the texts, and the second goes below the main list.
    for (size_t i = 0; i + 1 < pieces.size(); ++i)
        if (pieces[i].kind == Kind::Text && pieces[i + 1].kind == Kind::List && pieces[i + 1].node != lists[0].node) {
            captions.push_back(pieces[i]);
            // Taken out of the texts, or it would be moved twice and end up in the wrong place.
            std::erase_if(texts, [&](const Piece& text) { return text.node == pieces[i].node; });
        }

    // Each text is placed once: below the pictures if there are any, otherwise in the strip.
    PutStrip(pieces, pictures.empty() ? texts : Pieces(), strips, paper);
    SceneObject* middle = Box(paper, "middle");
    Line<Row>(middle, 24, {0.5f, 1});
    Hint(middle, {-1, -1}, {1, 1});
    // Chips go beside the pictures only when there is no list, since PutLists takes them
    // otherwise.
    if (!pictures.empty()) PutPictures(pictures, texts, lists.empty() ? chips : Pieces(), middle);
    if (!lists.empty()) PutLists(lists, captions, chips, middle);
    for (const Piece& place : Of(pieces, {Kind::Place})) {
        middle->AddChild(place.node);
        Plated(place.node, Plate::Inset);
        // A holder that brings its own size keeps it.
        if (!place.node->Get<SizeHint>()) Hint(place.node, {400, 300}, {1, 1});
    }
    // The first panel becomes the main one only when no list takes the room.
    PutPanels(panels, lists.empty() && !panels.empty(), middle);
    PutButtons(Of(pieces, {Kind::Button, Kind::Price}), acts, paper);
}

// The title and the close button of a window's content.
void PutTitle(SceneObject* title, SceneObject* content) {
    content->AddChild(title);
    title->SetAnchors({0, 1}, {1, 1});
    title->SetPivot({0.5f, 1});
    // Stretched across the content but 300 narrower, which leaves 150 free at each side; the close
    // button stands in the right one.
    title->SetSizeDelta({-300, 100});
    TextStyle style = Style("title", Align::Center, 34);
    style.wrap = true;
    Styled(title, style);
}

void PutClose(SceneObject* close, SceneObject* content) {
    content->AddChild(close);
    close->SetAnchors({1, 1}, {1, 1});
    close->SetAnchoredPosition({-42, -30});
    close->SetSizeDelta({108, 108});
    SetPlate(close, Plate::CloseButton);
    if (auto* button = close->Get<BaseButtonSimple>()) button->symbol = "Cross";
}

// Those that its template leaves to the house.
void PutTitleAndClose(const WindowFrame& frame) {
    // Each is tested by itself, so a template may place one and leave the other.
    if (frame.textField && !IsPlaced(frame.textField->node)) PutTitle(frame.textField->node, frame.transformContent);
    if (frame.buttonClose && !IsPlaced(frame.buttonClose->node))
        PutClose(frame.buttonClose->node, frame.transformContent);
}

// The frame goes on the content and the paper inside it. Arrangers stack their rows on the
// returned paper, while title, close button, head and cast are added to the content, outside that
// column.
SceneObject* MakePaper(SceneObject* content) {
    Plated(content, Plate::Frame);
    SceneObject* paper = Box(content, "paper");
    constexpr float edge = WindowShape::paperEdge;
    paper->Fill(edge, edge, edge, 100);
    Plated(paper, Plate::Paper);
    Line<Column>(paper, 22, {0.5f, 0.5f}, {28, 28, 28, 28})->expand = {1, 0};
    return paper;
}

// An alert has its title among its parts.
void ArrangeAlert(Component& alert) {
    Pieces pieces = PiecesOf(alert);
    // With nothing unplaced, the template has arranged the alert, and a second frame must not be
    // made.
    if (pieces.empty()) return;
    alert.node->Fill();
    SceneObject* content = Box(alert.node, "content");
    content->Add<WindowShape>();
    SceneObject* paper = MakePaper(content);
    // The test does the work as well: it places the title and the close button in the frame and
    // drops them from the list, so ArrangeDialog doesn't meet them.
    std::erase_if(pieces, [&](const Piece& piece) {
        if (piece.kind == Kind::Title) PutTitle(piece.node, content);
        else if (piece.kind == Kind::Close) PutClose(piece.node, content);
        else return false;
        return true;
    });
    ArrangeDialog(pieces, paper);
}

void ArrangeWindow(BaseWindow& window) {
    WindowFrame* frame = window.frame;
    if (!frame || !frame->transformContent) return;
    // The template has arranged its content, so at most the title and the close button are still
    // missing.
    if (IsPlaced(frame->transformContent)) {
        PutTitleAndClose(*frame);
        return;
    }
    SceneObject* root = window.node;
    root->Fill();
    frame->node->Fill();
    frame->node->ToFirst();
    Pieces pieces;
    for (const Piece& piece : PiecesOf(window))
        if (piece.node != frame->node) pieces.push_back(piece);

    SceneObject* content = frame->transformContent;
    auto* shape = content->Add<WindowShape>();
    const size_t buttons = Of(pieces, {Kind::Button, Kind::Price}).size();
    const bool list = std::ranges::any_of(pieces, [](const Piece& piece) {
        return piece.kind == Kind::List || piece.kind == Kind::Place ||
               (piece.kind == Kind::Panel && (HasList(piece.inner) || piece.tall()));
    });
    // A list, a holder or a tall panel makes the window full, however many buttons it has.
    // Otherwise the window's own buttons decide, without those inside panels: 3 make a dialog, 4 a
    // form.
    shape->kind = list ? WindowKind::Full : buttons > 3 ? WindowKind::Form : WindowKind::Dialog;

    for (const Piece& cast : Of(pieces, {Kind::Cast})) {  // beside the window if there is room
        shape->cast = cast.node;
        content->AddChild(cast.node);
        cast.node->SetAnchors({0, 0}, {0, 0});
        cast.node->SetPivot({0, 0});
        cast.node->SetSizeDelta({270, 330});
    }

    SceneObject* paper = MakePaper(content);
    PutTitleAndClose(*frame);
    SceneObject* head = nullptr;
    for (const Piece& piece : Of(pieces, {Kind::Head})) {
        // The row for the head is made with its first piece, so a window without one gets no empty
        // box.
        if (!head) {
            head = Box(content, "head");
            head->SetAnchors({0, 1}, {0, 1});
            head->SetPivot({0, 1});
            head->SetAnchoredPosition({28, -10});
            head->SetSizeDelta({80, 80});
            Line<Row>(head, 16, {0, 0.5f});
            head->Add<FitToContent>()->width = true;
        }
        PutButton(piece, head, Plate::PlainButton, 80, true);
        // A simple button gets a symbol and keeps the size from PutButton; anything else in the
        // head is held at 190 by 80.
        if (auto* tutorial = piece.node->Get<BaseButtonSimple>()) {
            tutorial->symbol = "💡";
            continue;
        }
        Hint(piece.node, {190, 80}, {-1, -1}, {190, 80});
    }
    if (shape->cast) shape->cast->ToLast();  // what he says lies over the window
    switch (shape->kind) {
        case WindowKind::Dialog: ArrangeDialog(pieces, paper); break;
        case WindowKind::Form: ArrangeForm(pieces, paper); break;
        case WindowKind::Full: ArrangeFull(pieces, paper); break;
    }
}

// Items

// A picture, with its amount in the corner.
void ArrangeChip(const Pieces& pictures, const Pieces& texts) {
    for (const Piece& picture : pictures) {
        // The picture fills the middle 72 percent, from 14 to 86, both across and up, whatever the
        // size of the item.
        picture.node->SetAnchors({0.14f, 0.14f}, {0.86f, 0.86f});
        picture.node->SetSizeDelta({});
    }
    for (const Piece& text : texts) {
        PutAmount(text.node);
        TextStyle style = theme.Style("number");
        style.align = Align::Right;
        style.vertical = VerticalAlign::Bottom;
        style.wrap = false;
        Styled(text.node, style);
    }
}

void ArrangeRow(const Pieces& pieces, SceneObject* root) {
    // From left to right: pictures, then a column of words that takes the free width, then the
    // controls. Badges are left out because ArrangeItem has put them in the corner.
    auto* row = Line<Row>(root, 22, {0, 0.5f}, {18, 12, 24, 12});
    row->expand = {0, 0};
    for (const Piece& picture : Of(pieces, {Kind::Picture})) PutPicture(picture, root, 92);
    SceneObject* words = Box(root, "words");
    Line<Column>(words, 4, {0, 0.5f})->expand = {1, 0};
    Hint(words, {-1, -1}, {1, -1});
    bool first = true;
    for (const Piece& text : Of(pieces, {Kind::Text}))
        PutText(text, words, std::exchange(first, false) ? "heading" : "small", Align::Left);
    for (const Piece& one : pieces)
        if (one.kind != Kind::Text && one.kind != Kind::Picture && one.kind != Kind::Badge) PutSmall(one, root);
}

void ArrangeCard(const Pieces& pieces, bool page, SceneObject* root) {
    auto* column = Line<Column>(root, page ? 18 : 10, {0.5f, 0.5f}, page ? Rect{26, 26, 26, 26} : Rect{18, 20, 18, 18});
    column->expand = {1, 0};
    const Pieces texts = Of(pieces, {Kind::Text});
    // The first text is the heading above the picture; the others follow below it.
    if (!texts.empty()) PutText(texts[0], root, "heading");
    for (const Piece& picture : Of(pieces, {Kind::Picture})) {
        PutPicture(picture, root, page ? 128 : 110);
        // Replaces the square size that PutPicture has just set. On a card the picture may grow in
        // height and shrink to 40; on a page it doesn't grow.
        Hint(picture.node, {page ? 128.f : 110.f, 110}, {-1, page ? -1.f : 1.f}, {40, 40});
    }
    for (size_t i = 1; i < texts.size(); ++i) PutText(texts[i], root, "small");
    for (const Piece& list : Of(pieces, {Kind::List, Kind::Short})) PutList(list, root, page ? 112 : 92);
    for (const Piece& one : Of(pieces, {Kind::Bar, Kind::Timer, Kind::Check, Kind::Panel})) PutSmall(one, root);
    for (const Piece& button : Of(pieces, {Kind::Button, Kind::Price})) {
        PutButton(button, root, Plate::MainButton, 84, true);
        // Again a correction: the button may be 180 wide, more than PutButton's least width, and
        // it grows across the card.
        Hint(button.node, {180, 84}, {1, -1});
    }
}

// The tests go from the fullest shape to the barest. Two lists make a page; three texts, or two
// text fields with a control, make a row. A picture with only a minor text, such as an amount, is
// a chip; with a main text it is a card.
ItemShape ShapeOf(const Pieces& pieces) {
    const size_t lists = Of(pieces, {Kind::List, Kind::Short}).size();
    if (lists > 1) return ItemShape::Page;
    const Pieces texts = Of(pieces, {Kind::Text});
    // Counts plain text fields only, so two rich labels beside a button don't make a row.
    const auto words = std::ranges::count_if(texts, [](const Piece& text) { return As<TextField>(text.component); });
    const bool controls = !Of(pieces, {Kind::Button, Kind::Price, Kind::Check}).empty();
    if (texts.size() >= 3 || (words >= 2 && controls)) return ItemShape::Row;
    const bool titled = std::ranges::any_of(texts, [](const Piece& text) { return !text.minor; });
    const bool plain = !lists && Of(pieces, {Kind::Button, Kind::Price, Kind::Bar, Kind::Timer}).empty();
    return plain && !titled ? ItemShape::Chip : ItemShape::Card;
}

void ArrangeItem(Component& item) {
    const Pieces pieces = PiecesOf(item);
    SceneObject* root = item.node;
    // An item with a layout group of its own arranges itself, and a second group would fight over
    // the same children.
    if (pieces.empty() || root->Get<LayoutGroup>()) return;
    auto* look = root->Need<ItemLook>();
    look->hasButton = !Of(pieces, {Kind::Button, Kind::Price}).empty();
    look->shape = ShapeOf(pieces);
    Plated(root, Plate::Card);
    for (const Piece& badge : Of(pieces, {Kind::Badge})) {
        badge.node->SetAnchors({1, 1}, {1, 1});
        badge.node->SetAnchoredPosition({-14, -10});
        badge.node->SetSizeDelta({52, 52});
        // The badge stays a child of the root, which may become a row or column below; the hint
        // keeps it out of that layout and in its corner.
        badge.node->Need<SizeHint>()->ignore = true;
    }
    switch (look->shape) {
        case ItemShape::Chip: ArrangeChip(Of(pieces, {Kind::Picture}), Of(pieces, {Kind::Text})); break;
        case ItemShape::Row: ArrangeRow(pieces, root); break;
        case ItemShape::Card: ArrangeCard(pieces, false, root); break;
        case ItemShape::Page: ArrangeCard(pieces, true, root); break;
    }
}

void Arrange(SceneObject& root) {
    // A window is looked for first; otherwise the first component that fits decides, and the rest
    // aren't looked at. A root with none of these classes stays as it is.
    if (auto* window = root.Get<BaseWindow>()) return ArrangeWindow(*window);
    for (auto& component : root.components()) {
        if (component->viewClass().Is("BaseRenderableItem") || component->viewClass().Is("RenderableCellView"))
            return ArrangeItem(*component);
        if (component->viewClass().Is("AlertWindow")) return ArrangeAlert(*component);
        if (component->viewClass().Is("BasePanel") || component->viewClass().Is("HintBaseView")) {
            Pieces pieces = PiecesOf(*component);
            if (pieces.empty() || root.Get<LayoutGroup>()) return;
            // The root is wrapped as a panel whose node is also its parent, the case that PutPanel
            // tests first.
            PutPanel({root.name, &root, component.get(), Kind::Panel, std::move(pieces)}, &root);
        }
    }
}
}  // namespace

// There is one hook, so this replaces an arranger set before.
void InstallDefaultLayout() { Templates::arrange = Arrange; }

void PutAmount(SceneObject* text) {
    text->Fill(2, 2, 0, 4);
    // Set after Fill, so that the text ends at 94 percent of the width and a right-aligned amount
    // keeps clear of the edge.
    text->SetAnchors({0, 0}, {0.94f, 1});
}
