/*
 * Draws the buttons of a list's pages and reports which page the player taps. Pagination makes or
 * adopts a BasePagination, which redraws its buttons whenever the current page is set. A tap goes
 * from PageBtn to BasePagination::ShowPageHandler, then through its showPageSignal to the signal
 * of Pagination. A tap alone doesn't move the current page: whoever listens has to answer with
 * SetCurrentPageNumber. CreatePagination must come first, then the page count, then the current
 * page, since the buttons are built from both.
 */
#include "ui/lists/Pagination.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/TextField.h"

PARTS(PageBtn, BaseButton, pageNumberTB, OPTIONAL, activeTextStyle, inactiveTextStyle, disableTextStyle)
PARTS(RoundPageButton, PageBtn, OPTIONAL, _fill)
PARTS(BasePagination, UIComponent, alwaysShowButtons, pageOffsetX, showButtons, pagesInRow, _clickable, OPTIONAL,
      toBeginBtn, toEndBtn, pageContainer, buttonPrefab)
PARTS(DigitalPagination, BasePagination)
PARTS(RoundPagination, BasePagination)
PARTS(Pagination, UIComponent, OPTIONAL, pagination)

void PageBtn::OnCreate() {
    BaseButton::OnCreate();
    SetSide(76);
}

void PageBtn::SetSide(float side) {
    auto* hint = node->Need<SizeHint>();
    hint->least = hint->preferred = {side, side};
}

// The text is kept in _pageNumber apart from the label, so pageNumber() still works where a button
// shows no number or other text.
void PageBtn::Init(const std::string& pageNumValue) {
    Init();
    _pageNumber = pageNumValue;
    onClick().Add(this, &PageBtn::ButtonClickHandler);
    CreateLabelTextBox(pageNumValue);
}

// The number is turned back into text and compared, so only plain numbers count: "12" gives 12,
// while "..." and "007" give 0.
int PageBtn::pageNumber() const {
    const int number = std::atoi(_pageNumber.c_str());
    return std::to_string(number) == _pageNumber ? number : 0;
}

// A text that is no number sends nothing. "0" has to be let through by name, as pageNumber() gives
// 0 for it as well as for such texts.
void PageBtn::ButtonClickHandler() {
    if (pageNumber() || _pageNumber == "0") onClickSignal.Invoke(this);
}

void PageBtn::OnDestroy() {
    onClickSignal.Dispose();
    BaseButton::OnDestroy();
}

void PageBtn::UpdateLabel(const std::string& text) {
    if (pageNumberTB) pageNumberTB->SetText(text);
}

// The face of a button that can't be tapped is grey; the current page's is honey.
void PageBtn::SetChosen(bool value) {
    plate = value ? Plate::PlainButton : Plate::QuietButton;
    SetInteractable(!value);
    if (auto* face = node->Get<ButtonFace>()) {
        face->plate = plate;
        // Has to follow SetInteractable: the chosen button can't be tapped, yet must not get the
        // grey face that goes with that.
        face->SetDisabled(false);
    }
    if (pageNumberTB) pageNumberTB->SetDefaultTextStyle(value ? activeTextStyle : inactiveTextStyle);
}

void PageBtn::OnStateUp() {
    BaseButton::OnStateUp();
    SetChosen(false);
}
void PageBtn::OnStateDown() {
    BaseButton::OnStateDown();
    SetChosen(true);
}
void PageBtn::DisabledParams() {
    SetInteractable(false);
    if (pageNumberTB) pageNumberTB->SetDefaultTextStyle(disableTextStyle);
    UpdateLabel("...");
}

// Dots

void RoundPageButton::OnCreate() {
    // The base gives the button the side of a number, 76, so the smaller side has to be set after
    // it.
    PageBtn::OnCreate();
    SetSide(40);
    if (pageNumberTB) pageNumberTB->SetVisible(false);
    // A template may bring its own dot; one is made only where it is lacking, as both state
    // methods use _fill without a check.
    if (_fill) return;
    auto* dot = SceneObject::Make("fill", node)->Add<PlateView>();
    dot->plate = Plate::GoodBadge;
    dot->hitTarget = false;
    dot->node->SetSizeDelta({20, 20});
    dot->node->SetAnchoredPosition({0, 3});
    dot->node->Add<SizeHint>()->ignore = true;
    _fill = dot;
}
// Doesn't call the base: a dot shows its state by _fill alone, and its plate stays the same.
void RoundPageButton::OnStateUp() {
    SetInteractable(true);
    _fill->SetEnabled(false);
}
void RoundPageButton::OnStateDown() {
    SetInteractable(false);
    if (auto* face = node->Get<ButtonFace>()) face->SetDisabled(false);
    _fill->SetEnabled(true);
}

// The buttons

void BasePagination::OnCreate() {
    UIComponent::OnCreate();
    // A template's own container keeps its layout. It may have no Row, which is why the Init
    // methods of the subclasses check for one.
    if (pageContainer) return;
    pageContainer = SceneObject::Make("pages", node);
    pageContainer->Fill();
    auto* row = pageContainer->Add<Row>();
    row->align = {0.5f, 0.5f};
    row->spacing = {pageOffsetX, 0};
}

// Goes back to page 1 but draws nothing and leaves totalPageCount alone; buttons appear with the
// next SetCurrentPageNumber or RedrawPaginationPage. Subclasses set their own spacing after this
// call, since it resets pageOffsetX to 18.
void BasePagination::Init(int pages, bool show, bool loop) {
    pagesInRow = pages;
    showButtons = show;
    looped = loop;
    _currentPageNumber = 1;
    pageOffsetX = 18;
    InitBoundaryButtons();
}

void BasePagination::SetCurrentPageNumber(int value) {
    // Looped numbers wrap at both ends: of 5 pages, 0 becomes 5 and 6 becomes 1. The total is
    // added before the second remainder because % keeps the sign of a negative number. Without a
    // loop the value is clamped, and with no pages at all it is 1.
    if (looped && totalPageCount > 0)
        _currentPageNumber = ((value - 1) % totalPageCount + totalPageCount) % totalPageCount + 1;
    else _currentPageNumber = std::max(1, std::min(value, totalPageCount));
    RedrawPaginationPage();
}

void BasePagination::RedrawPaginationPage() {
    totalPageCount > 1 || alwaysShowButtons ? UpdatePaginationButtons() : RemovePages();
}

void BasePagination::RemovePages() {
    // The array is emptied before its buttons are destroyed, so it holds none of them during the
    // loop.
    for (auto& button : std::exchange(pagesArray, {})) {
        if (!button) continue;
        button->node->SetActive(false);
        button->node->Destroy();
    }
    if (!showButtons) return;
    if (toBeginBtn) toBeginBtn->SetVisible(false);
    if (toEndBtn) toEndBtn->SetVisible(false);
}

void BasePagination::SetPageVisibility(bool value) {
    if (pageContainer) pageContainer->SetActive(value);
}

// Takes an index from 0, while the button carries the page number, one higher. The state is
// compared with the current page, so that must be set before the buttons are drawn.
PageBtn* BasePagination::CreateButton(int pageIndex, int) {
    PageBtn* button = GetNewPageBtn(pageIndex);
    pageIndex + 1 == _currentPageNumber ? button->SetStateDown() : button->SetStateUp();
    button->node->SetParent(pageContainer);
    button->node->SetScale(1);
    pagesArray.emplace_back(button);
    if (_clickable) button->onClickSignal.Add(this, &BasePagination::ShowPageHandler);
    return button;
}

PageBtn* BasePagination::GetNewPageBtn(int pageIndex) {
    const std::string number = std::to_string(pageIndex + 1);
    PageBtn* button = buttonPrefab ? Templates::Copy(buttonPrefab.get(), pageContainer) : MakeButton("page" + number);
    button->Init(number);
    return button;
}

// Only asks for the page; _currentPageNumber stays as it is until SetCurrentPageNumber is called.
void BasePagination::ShowPageHandler(PageBtn* targetPage) {
    if (targetPage->pageNumber() != _currentPageNumber) showPageSignal.Invoke(targetPage->pageNumber());
}

// Numbers

void DigitalPagination::OnCreate() {
    BasePagination::OnCreate();
    if (!toBeginBtn) toBeginBtn = Templates::Make<PageBtn>("toBegin", pageContainer);
    if (!toEndBtn) toEndBtn = Templates::Make<PageBtn>("toEnd", pageContainer);
}

void DigitalPagination::Init(int pages, bool show, bool loop) {
    BasePagination::Init(pages, show, loop);
    pageOffsetX = 12;
    if (auto* row = pageContainer->Get<Row>()) row->spacing = {pageOffsetX, 0};
}

// The last button gets no number here, because the total may not be known yet; DrawFullPagination
// gives it one. Both stay hidden until then.
void DigitalPagination::InitBoundaryButtons() {
    if (toBeginBtn) toBeginBtn->SetVisible(false);
    if (toEndBtn) toEndBtn->SetVisible(false);
    if (!showButtons) return;
    toBeginBtn->Init("1");
    toBeginBtn->SetStateUp();
    toBeginBtn->onClick().Add(this, &BasePagination::ShowFirstPage);
    toEndBtn->SetStateUp();
    toEndBtn->onClick().Add(this, &BasePagination::ShowLastPage);
}

void DigitalPagination::UpdatePaginationButtons() {
    if (!showButtons) return;
    // Hides the first and last buttons too. DrawFullPagination shows them again, while
    // DrawSimplePagination leaves them hidden, as its own buttons already include those pages.
    RemovePages();
    pagesInRow < totalPageCount ? DrawFullPagination(pagesInRow) : DrawSimplePagination();
}

// Two of the places go to the first and last page, the rest to a window around the current one.
// With 9 places, 20 pages and page 10 current, inner is 7 and half is 3, so first is 6 and last is
// 13: pages 7 to 13 stand between 1 and 20.
void DigitalPagination::DrawFullPagination(int pages) {
    const int total = totalPageCount, current = currentPageNumber(), inner = pages - 2, half = inner / 2;
    current == 1 ? toBeginBtn->SetStateDown() : toBeginBtn->SetStateUp();
    current == total ? toEndBtn->SetStateDown() : toEndBtn->SetStateUp();
    toEndBtn->Init(std::to_string(total));
    int first = 1, last = inner + 1;  // indices, the last one not included
    if ((inner + 1) / 2 < current) {
        if (total - half <= current) {
            first = total - inner;
            last = total;
        } else {
            first = current - half - 1;
            last = first + inner;
        }
        // Index 0 is page 1, which has its own button. This happens with an even inner: with 8
        // places and page 4 current, first would be 4 - 3 - 1 = 0, so the window moves to indices
        // 1 to 6.
        if (first == 0) {
            ++first;
            ++last;
        }
    }
    // The last page has its own button as well. Of 20 pages with 18 current, the window 13 to 20
    // becomes 12 to 19, which is pages 13 to 19.
    if (last == total) {
        --first;
        --last;
    }
    for (int i = first, at = 0; i < last; ++i, ++at) {
        PageBtn* button = CreateButton(i, at);
        button->onClickSignal.Add(this, &DigitalPagination::ShowPageHandler);
        // The outermost stand for the gaps
        if (CheckForHideFirstButton(first, i) || CheckForHideLastButton(last, i)) button->SetInteractable(false);
        else if (i + 1 != current) button->SetInteractable(true);
    }
    toBeginBtn->SetVisible(true);
    // The buttons of the window were added to the same container after these two, so the ends have
    // to be put in their places on every draw.
    toBeginBtn->node->ToFirst();
    toEndBtn->SetVisible(true);
    toEndBtn->node->ToLast();
}

void DigitalPagination::DrawSimplePagination() {
    for (int i = 0; i < totalPageCount; ++i)
        CreateButton(i, i)->onClickSignal.Add(this, &DigitalPagination::ShowPageHandler);
}

void RoundPagination::Init(int pages, bool show, bool loop) {
    BasePagination::Init(pages, show, loop);
    pageOffsetX = 8;
    if (auto* row = pageContainer->Get<Row>()) row->spacing = {pageOffsetX + 10, 0};  // their rims stand out
}

void RoundPagination::RemovePages() {
    for (auto& button : std::exchange(pagesArray, {})) {
        if (!button) continue;
        button->node->SetActive(false);
        button->node->Destroy();
    }
}

void RoundPagination::UpdatePaginationButtons() {
    if (!showButtons) return;
    // With an unchanged count the dots are kept and only their states change; a new count rebuilds
    // them.
    if (static_cast<int>(pagesArray.size()) == totalPageCount) {
        for (auto& button : pagesArray)
            button->pageNumber() == currentPageNumber() ? button->SetStateDown() : button->SetStateUp();
        return;
    }
    RemovePages();
    for (int i = 0; i < totalPageCount; ++i) CreateButton(i, i);
}

// The indicator

void Pagination::CreatePagination(int pagesInRow, const std::string& type, bool showButtons, bool loop) {
    const bool round = type == ROUND_TYPE;
    if (!round && type != DIGITAL_TYPE)
        throw std::invalid_argument("Create pagination error. Type " + type + " is not supported");
    if (!pagination) {
        pagination = round ? static_cast<BasePagination*>(Templates::Make<RoundPagination>("buttons", node))
                           : Templates::Make<DigitalPagination>("buttons", node);
        pagination->node->Fill();
    }
    if (round ? As<RoundPagination>(pagination) != nullptr : As<DigitalPagination>(pagination) != nullptr)
        pagination->Init(pagesInRow, showButtons, loop);
    pagination->showPageSignal.Add(this, &Pagination::ShowPage);
}

// Needs CreatePagination first, as pagination is used unchecked. It removes the buttons of a lone
// page but draws none; that is left to SetCurrentPageNumber.
void Pagination::InitPagination(int totalItemCount, int itemCountPerPage, float width, float, bool alwaysShowPages) {
    pagination->MaxWidth(width);
    pagination->alwaysShowButtons = alwaysShowPages;
    pagination->totalPageCount = PagesOf(totalItemCount, itemCountPerPage);
    if (pagination->totalPageCount <= 1 && !alwaysShowPages) RemovePages();
}

void Pagination::RefreshPagination(int totalItemCount, int itemCountPerPage) {
    pagination->totalPageCount = PagesOf(totalItemCount, itemCountPerPage);
    pagination->SetCurrentPageNumber(1);
}

// With 3 pages, 0 and 4 are over the border. A loop that has pages has no border, and without
// pages only 0 counts as one.
bool Pagination::CheckOnBorder(int pageNumber) const {
    if (pagination->looped && totalPageCount() > 0) return false;
    return pageNumber == 0 || (totalPageCount() > 0 && pageNumber > totalPageCount());
}
