#pragma once
#include <string>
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

    Ref<IAction> action;
    std::string label;
    IUserData* const userData;
};

// Which kind of condition has which helper. One line beside the helper's class:
//     static const ConditionHelper areaUnlock("AreaUnlock", [](auto& condition, auto* userData) -> Ref<Helper> { return New<AreaUnlockHelper>(...); });
class ConditionHelper {
public:
    using Maker = Ref<Helper> (*)(const QuestConditionData& condition, IUserData* userData);
    ConditionHelper(const char* kind, Maker make);
};
