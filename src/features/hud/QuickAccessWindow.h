/*
 * Remembers which page of the quick access window is open and steps through the handler's pages,
 * which it reads afresh at each call.
 */
#pragma once
#include "features/hud/QuickAccess.h"
#include "ui/windows/WindowBaseModel.h"

class QuickAccessWindowModel : public WindowBaseModel {
public:
    explicit QuickAccessWindowModel(QuickAccessHandler* handler);
    int PageCount() const { return _quickAccessHandler->PageCount(); }
    const QuickAccessHandler::Page& GetCategoriesForCurrentPage() const {
        return _quickAccessHandler->Pages().at(static_cast<size_t>(CurrentPageIndex));
    }
    void GoToNextPage() {
        if (CurrentPageIndex + 1 < PageCount()) ++CurrentPageIndex;
    }
    void GoToPreviousPage() {
        if (CurrentPageIndex > 0) --CurrentPageIndex;
    }
    // Counts from 0 and is not checked here; DrawContent clamps the index before it reads the
    // page.
    void ShowPage(int pageNumber) { CurrentPageIndex = pageNumber; }

    int CurrentPageIndex = 0;  // stays between openings

private:
    QuickAccessHandler* const _quickAccessHandler;
};
