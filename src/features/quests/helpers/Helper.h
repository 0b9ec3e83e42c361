#pragma once
#include <functional>
#include <string>
#include <vector>
#include "engine/core/Object.h"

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
    void LeadOnce();  // for a helper that nobody keeps: its way holds it while the player travels

protected:
    void AfterNew() override { label = GetButtonLabel(); }

    // Steps that most ways are made of
    Ref<IAction> GetShowLocationsAction(const std::vector<int>& locationIds);        // it looks again at the one picked
    Ref<IAction> GetShowFriendLocationsAction(const std::vector<int>& locationIds);  // from home: to a neighbour
    Ref<IAction> CloseWindowsAnd(Ref<IAction> first, Ref<IAction> second = {}) const;
    Ref<IAction> Ask(Ref<Helper> helper);  // its way is this one's, too
    std::function<void()> LookAgain();
    bool isVisiting() const;

    Ref<IAction> action;
    std::string label;
    IUserData* const userData;

private:
    Helper* asker = nullptr;      // looks again itself: nobody keeps the one that it asked
    bool isHeldByItsWay = false;  // then it must not keep that way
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

// For such tables: a helper that reads what it needs from the condition itself.
template<class H>
Ref<Helper> ForCondition(const QuestConditionData& condition, IUserData* userData) {
    return New<H>(condition, userData);
}
