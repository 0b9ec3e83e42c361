#pragma once
#include "data/quests/Dialogs.h"

// A story that an object tells once by itself, and again when the player asks for it.
class IObjectDialog : public IDialogModel {
public:
    void ShowViewDialog();
    void ReviewDialogs();
    virtual const DialogData* dialogData() const { return nullptr; }
    void LogDialogViewed() override;
    void LogDialogReviewed() override;
    void LogDialogSkip() override;

    bool isDialogViewed = false;  // as the server has it

private:
    void OpenDialog();
};
