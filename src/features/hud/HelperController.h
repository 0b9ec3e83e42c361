#pragma once

// The hand that shows where to tap. None is drawn yet, so there is nothing to hide.
class HelperController {
public:
    static void HideHelper(bool /*stopShowingLoop*/) {}
};
