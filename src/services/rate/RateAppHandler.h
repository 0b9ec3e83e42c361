#pragma once
#include "engine/Object.h"

// Asks the store for a rating. Without a store there is nothing to rate.
class RateAppHandler : public Object {
public:
    virtual void ShowRateApp() {}
    virtual void CloseRateApp() {}
};
