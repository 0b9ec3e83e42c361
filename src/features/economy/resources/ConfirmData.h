/*
 * Carries a question's text and its one or two actions to the confirmation window, holding the
 * actions by Ref so that they last until the answer.
 */
#pragma once
#include "app/base/Translator.h"
#include "foundation/Action.h"
#include "ui/windows/WindowModels.h"

// A plain question for the confirmation window, and what follows from its answer.
class ConfirmData : public Object, public IConfirmData {
public:
    ConfirmData(std::string description, IAction* confirmAction, IAction* cancelAction = nullptr)
        : description(std::move(description)), confirmAction(confirmAction), cancelAction(cancelAction) {}

    std::string descriptionText() const override { return description; }
    std::string confirmButtonDescription() const override { return Translate("ui_btn_ok"); }
    // Called without a check, so a confirm action must be given; only the cancel action may be
    // null.
    void ConfirmAction() override { confirmAction->Execute(); }
    void CancelAction() override {
        if (cancelAction) cancelAction->Execute();
    }

    std::string description;
    Ref<IAction> confirmAction, cancelAction;
};
