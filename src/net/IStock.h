#pragma once

// Coins, energy, room in a barn: what a command uses of it isn't there for the next one until it is answered.
class IStock {
public:
    virtual bool Take(int amount) = 0;  // false: there would be enough if others hadn't taken it
    virtual void GiveBack(int amount) = 0;
    virtual int resourceId() const { return 0; }
};
