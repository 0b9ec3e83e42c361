/*
 * Holds what a window is opened, refreshed and closed with, and tells listeners of each change by
 * signals.
 */
#include "ui/windows/WindowBaseModel.h"
#include <stdexcept>
#include <typeinfo>

WindowBaseModel::WindowBaseModel(std::string type) : type(std::move(type)) {
    if (this->type.empty()) throw std::invalid_argument("Window type must be not null");
}

void WindowBaseModel::UpdateBy(WindowBaseModel* baseModel) {
    type = baseModel->type;
    about = baseModel->about;
    canClose = baseModel->canClose;
    canCloseByParent = baseModel->canCloseByParent;
    // Raised last, so that listeners read the new values.
    updateViewSignal.Invoke();
}

bool WindowBaseModel::ShowsSame(const WindowBaseModel* other) const { return typeid(*this) == typeid(*other); }

void WindowBaseModel::OnWidowOpen() {
    isOpenWindow = true;
    AfterWindowOpened();
}

void WindowBaseModel::OnWindowClose() {
    // Listeners still find isOpenWindow true here; the subclass hook runs after it is cleared.
    closeSignal.Invoke();
    isOpenWindow = false;
    AfterWindowClosed();
}
