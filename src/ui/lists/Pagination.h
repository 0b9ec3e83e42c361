/*
 * Declares the page buttons, the rows that hold them and the indicator that a list talks to.
 * BasePagination keeps the current page and the count, and leaves the drawing to its subclasses:
 * one shows a window of numbers, the other a dot for each page. Pagination wraps one of them,
 * chosen by type, turns item counts into page counts and passes page requests on. Many of its
 * methods do nothing or give a default before CreatePagination, but InitPagination,
 * RefreshPagination and CheckOnBorder need it done.
 */
#pragma once
#include "engine/scene/Templates.h"
#include "ui/buttons/Buttons.h"

// A button with the number of a page. The current page's is pressed in and can't be tapped.
class PageBtn : public BaseButton {
public:
    PageBtn() { plate = Plate::QuietButton; }
    using BaseButton::Init;
    virtual void Init(const std::string& pageNumValue);
    int pageNumber() const;  // 0 if its text is none
    void OnCreate() override;
    void OnDestroy() override;

    Signal<PageBtn*> onClickSignal;
    Ref<TextField> pageNumberTB;
    Ref<TextFieldStyle> activeTextStyle, inactiveTextStyle, disableTextStyle;

protected:
    void OnStateUp() override;
    void OnStateDown() override;
    // Changes the label to dots but not _pageNumber, so pageNumber() still gives the old number.
    void DisabledParams() override;
    // Init calls this to show its text; a button without a label overrides it to do nothing.
    virtual void CreateLabelTextBox(const std::string& text) { UpdateLabel(text); }
    virtual void UpdateLabel(const std::string& text);
    void SetChosen(bool value);
    void SetSide(float side);

private:
    void ButtonClickHandler();
    std::string _pageNumber;
    VIEW(PageBtn)
};

// A dot in place of the number.
class RoundPageButton : public PageBtn {
public:
    void OnCreate() override;
    Ref<Graphic> _fill;

protected:
    void OnStateUp() override;
    void OnStateDown() override;
    void DisabledParams() override { SetInteractable(true); }
    // The number is still stored by PageBtn::Init, so a dot knows its page although it shows no
    // text.
    void CreateLabelTextBox(const std::string&) override {}
    void UpdateLabel(const std::string&) override {}

private:
    VIEW(RoundPageButton)
};

// Draws the buttons of pages; pages count from 1.
class BasePagination : public UIComponent {
public:
    using UIComponent::Init;
    virtual void Init(int pagesInRow, bool showButtons, bool looped);
    int currentPageNumber() const { return _currentPageNumber; }
    // Wraps or clamps the value by totalPageCount, so set the count first. Redraws even if the
    // page stays the same.
    void SetCurrentPageNumber(int value);
    void RedrawPaginationPage();
    virtual void RemovePages();
    void ShowFirstPage() { showPageSignal.Invoke(1); }
    // Reads the count at the moment of the tap, so the button stays right after the count has
    // changed.
    void ShowLastPage() { showPageSignal.Invoke(totalPageCount); }
    void SetPageVisibility(bool value);
    void MaxWidth(float value) { _maxWidth = value; }
    void OnCreate() override;

    bool alwaysShowButtons = false;  // of a single page, too
    Signal<int> showPageSignal;      // the player wants this one
    float pageOffsetX = 18;
    // Pagination writes this directly. A new value shows only after the next redraw.
    int totalPageCount = 0;
    // May be null, as the base makes neither; DigitalPagination makes those that its template
    // lacks.
    Ref<PageBtn> toBeginBtn, toEndBtn;
    // Only the buttons from CreateButton; toBeginBtn and toEndBtn aren't among them and outlive a
    // redraw.
    std::vector<Ref<PageBtn>> pagesArray;
    Ref<SceneObject> pageContainer;
    bool showButtons = true, looped = false;
    int pagesInRow = 9;
    Ref<PageBtn> buttonPrefab;
    bool _clickable = true;

protected:
    PageBtn* CreateButton(int pageIndex, int countPage);
    virtual PageBtn* GetNewPageBtn(int pageIndex);
    virtual PageBtn* MakeButton(const std::string& name) { return Templates::Make<PageBtn>(name, pageContainer); }
    // Called by RedrawPaginationPage when there are buttons to show, and expected to replace or
    // update the old ones itself.
    virtual void UpdatePaginationButtons() {}
    virtual void InitBoundaryButtons() {}
    void ShowPageHandler(PageBtn* targetPage);
    float _maxWidth = 0;

private:
    int _currentPageNumber = 1;
    VIEW(BasePagination)
};

// Numbers around the current page, between the first and the last one.
class DigitalPagination : public BasePagination {
public:
    using BasePagination::Init;
    void Init(int pagesInRow, bool showButtons, bool looped) override;
    void OnCreate() override;

protected:
    void UpdatePaginationButtons() override;
    void InitBoundaryButtons() override;

private:
    // Both arguments are indices from 0. Index 1 is page 2, which follows page 1 directly, so
    // there is no gap to stand for.
    bool CheckForHideFirstButton(int firstPage, int currentPage) const {
        return firstPage != 1 && firstPage == currentPage;
    }
    // lastPage is the index after the window's last button. With 20 pages and lastPage 19 the
    // window ends at page 19, right before the last page, so there is no gap. With lastPage 13 the
    // button of index 12 stands for one.
    bool CheckForHideLastButton(int lastPage, int currentPage) const {
        return lastPage == currentPage + 1 && totalPageCount != lastPage + 1 && lastPage != totalPageCount;
    }
    void DrawFullPagination(int pagesInRow);
    void DrawSimplePagination();
    VIEW(DigitalPagination)
};

class RoundPagination : public BasePagination {
public:
    using BasePagination::Init;
    void Init(int pagesInRow, bool showButtons, bool looped) override;
    // Leaves out the first and last buttons that the base hides, as dots are drawn without them.
    void RemovePages() override;

protected:
    PageBtn* MakeButton(const std::string& name) override {
        return Templates::Make<RoundPageButton>(name, pageContainer);
    }
    void UpdatePaginationButtons() override;

private:
    VIEW(RoundPagination)
};

// The page indicator of a list: with numbers or with dots.
class Pagination : public UIComponent {
public:
    static constexpr auto ROUND_TYPE = "round", DIGITAL_TYPE = "digital";

    using UIComponent::Init;
    void Init(int pagesInRow, const std::string& type, bool showButtons, bool loop) {
        CreatePagination(pagesInRow, type, showButtons, loop);
    }
    void CreatePagination(int pagesInRow, const std::string& type, bool showButtons, bool loop);
    void InitPagination(int totalItemCount, int itemCountPerPage, float width, float height, bool alwaysShowPages);
    void RefreshPagination(int totalItemCount, int itemCountPerPage);
    void ShowPage(int page) { showPageSignal.Invoke(page); }
    bool CheckOnBorder(int pageNumber) const;  // there is no such page
    int totalPageCount() const { return pagination ? pagination->totalPageCount : 0; }
    int currentPageNumber() const { return pagination ? pagination->currentPageNumber() : 1; }
    void SetCurrentPageNumber(int value) {
        if (pagination) pagination->SetCurrentPageNumber(value);
    }
    // Wraps whether or not the indicator is looped: after page 5 of 5 comes 1, and prevPage goes
    // from 1 to 5.
    int nextPage() const { return IsLastPage() ? 1 : currentPageNumber() + 1; }
    int prevPage() const { return IsFirstPage() ? totalPageCount() : currentPageNumber() - 1; }
    bool IsFirstPage() const { return currentPageNumber() == 1; }
    bool IsLastPage() const { return currentPageNumber() == totalPageCount(); }
    bool GetArrowEnable() const { return totalPageCount() > 1; }
    void SetPageVisibility(bool value) {
        if (pagination) pagination->SetPageVisibility(value);
    }
    void RemovePages() {
        if (pagination) pagination->RemovePages();
    }
    void Clear() { RemovePages(); }
    void PaginationOffsetY(float value) { _paginationOffsetY = value; }

    Signal<int> showPageSignal;
    Ref<BasePagination> pagination;
    float _paginationOffsetX = 0, _paginationOffsetY = 0;

private:
    // Rounds up: with 10 to a page, 10 items need 19 / 10 = 1 page, 11 need 20 / 10 = 2, and none
    // need 0. A page size of 0 gives 0 instead of a division by zero.
    static int PagesOf(int items, int perPage) { return perPage > 0 ? (items + perPage - 1) / perPage : 0; }
    VIEW(Pagination)
};
