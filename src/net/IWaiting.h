#pragma once

// Something that is marked while a command about it is on its way.
class IWaiting {
public:
    virtual void StopWaiting() = 0;  // takes the mark off, unless a record has done so, and tells its views
};
