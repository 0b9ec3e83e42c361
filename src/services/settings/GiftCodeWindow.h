/*
 * Declares the gift code window's model and the status texts by which the window tells the results
 * of a code apart.
 */
#pragma once
#include "ui/windows/WindowBaseModel.h"

class PreferencesController;

namespace CodeApplyStatus {
/* Compared as text with the result of ApplyGiftCode; another value, such as its "500", leads to
   the general error message. */
inline constexpr const char *MISSING = "404", *INVALID = "400", *SUCCESS = "applied";
}

class GiftCodeWindowModel : public WindowBaseModel {
public:
    explicit GiftCodeWindowModel(PreferencesController* preferences);

    PreferencesController* const preferences;
};
