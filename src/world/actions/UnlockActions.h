#pragma once
#include "foundation/Point.h"
#include "world/actions/ObjectActions.h"

class AreaUnlockModel;
class CharacterUnlockModel;

// The player pays for what an object opens.

class AreaUnlockAction : public AbstractObjectAction {
public:
    AreaUnlockAction(AreaUnlockModel* target, IUserData* userData);

protected:
    void AfterExecute() override;
};

class CharacterUnlockAction : public AbstractObjectAction {
public:
    CharacterUnlockAction(CharacterUnlockModel* target, IUserData* userData, Point characterStartPoint);
    void Execute() override;  // the object goes on as it is

private:
    const Point characterStartPoint;  // where the new character appears
};
