#pragma once

class Object;

// What a command uses isn't there for others until it is answered.
bool IsInUse(const Object* thing);

// Something that looks different meanwhile.
class IWaiting {
public:
    virtual void UpdateWaiting() = 0;
};

// Coins, energy, room in a barn: a command uses so much of it.
class IStock {
public:
    virtual bool Take(int amount) = 0;  // false: there would be enough if others hadn't taken it
    virtual void GiveBack(int amount) = 0;
    virtual int resourceId() const { return 0; }
};
