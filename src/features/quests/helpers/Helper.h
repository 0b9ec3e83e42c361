#pragma once
#include <functional>
#include <string>
#include <vector>
#include "engine/Object.h"

class IAction;
class IUserData;
class QuestConditionData;

// Knows where a condition can be met, and leads there. This one knows nothing: its condition has no such button.
class Helper : public Object {
public:
    explicit Helper(IUserData* userData) : userData(userData) {}
    virtual std::string GetButtonLabel() const;
    virtual void UpdateAction() {}
    virtual const std::string& GetLabel() const { return label; }
    virtual IAction* GetAction() const;
    void UpdateAndExecute();

protected:
    void AfterNew() override { label = GetButtonLabel(); }

    // Steps that most ways are made of
    Ref<IAction> GetShowLocationsAction(const std::vector<int>& locationIds);              // the player picks one, and this helper looks again there
    Ref<IAction> GetShowFriendLocationsAction(const std::vector<int>& locationIds);        // the same at a neighbour's; from home, the way to one
    Ref<IAction> CloseWindowsAnd(Ref<IAction> first, Ref<IAction> second = {}) const;
    IAction* Ask(Ref<Helper> helper);                                                      // its way is this one's, too
    bool isVisiting() const;

    Ref<IAction> action;
    std::string label;
    IUserData* const userData;

private:
    Ref<Helper> asked;  // lives as long as its way
};

// Has one way, found anew each time.
class ActionHelper : public Helper {
public:
    using Find = std::function<Ref<IAction>(IUserData*)>;
    ActionHelper(IUserData* userData, Find find) : Helper(userData), find(std::move(find)) {}
    void UpdateAction() override;

private:
    const Find find;
};

// Which kind of condition has which helper. A table beside the helpers' classes says so:
//     const ConditionHelper kinds[] = {{"ObjectMove", ForObjects<ObjectMoveHelper>}, ...};
class ConditionHelper {
public:
    using Maker = Ref<Helper> (*)(const QuestConditionData& condition, IUserData* userData);
    ConditionHelper(const char* kind, Maker make);
};
