#pragma once
#include "engine/core/Signal.h"

class IUserData;

class IGroupHandler {
public:
    virtual Signal<>& groupHallConstructSignal() = 0;  // the hall's last stage is built
};

class GroupHandler : public Object, public IGroupHandler {
public:
    explicit GroupHandler(IUserData* userData) : userData(userData) {}
    bool hasGroupHall() const;  // a finished one, on any location
    Signal<>& groupHallConstructSignal() override { return _groupHallConstructSignal; }

private:
    IUserData* const userData;
    Signal<> _groupHallConstructSignal;
};
