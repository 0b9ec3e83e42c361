#pragma once
#include "data/raw/Dialogs.h"
#include "engine/core/Object.h"

// The colours of an option button.
struct DialogLayerData {
    static constexpr auto LAYER_SUBTYPE_BUTTON_RED = "red", LAYER_SUBTYPE_BUTTON_GREEN = "green",
                          LAYER_SUBTYPE_BUTTON_BLUE = "blue";
};

// Hears what the player does with a dialog.
class IDialogModel {
public:
    virtual void LogDialogViewed() = 0;
    virtual void LogDialogReviewed() = 0;
    virtual void LogDialogSkip() = 0;
};

// For a dialog opened out of turn: nobody is told.
class DialogModelDummy : public Object, public IDialogModel {
public:
    void LogDialogViewed() override {}
    void LogDialogReviewed() override {}
    void LogDialogSkip() override {}
};
