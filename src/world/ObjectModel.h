#pragma once
#include "world/LocationEntityModel.h"

class BaseTimer;

// A placed object of the map. So far: what its windows need of it.
class ObjectModel : public LocationEntityModel {
public:
    using LocationEntityModel::LocationEntityModel;
    virtual std::string GetName() const { return ""; }
    virtual bool isLifetimeLimited() const { return false; }  // its life timer runs
    virtual BaseTimer* lifeTimer() const { return nullptr; }

    Signal<> closeSignal;  // its window has nothing to show any more
};
