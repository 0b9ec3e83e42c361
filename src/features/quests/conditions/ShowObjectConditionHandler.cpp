/*
 * Keeps a list of conditions without duplicates and, when an object's window opens, sends one
 * command for each that fits the object and isn't being processed.
 */
#include "features/quests/conditions/ShowObjectConditionHandler.h"
#include "app/base/IUserData.h"
#include "features/quests/QuestCommands.h"
#include "features/quests/conditions/InteractionConditions.h"

ShowObjectConditionHandler::~ShowObjectConditionHandler() = default;

void ShowObjectConditionHandler::Register(ConditionOpenObjectWindowModel* condition) {
    if (!std::ranges::count(conditions, condition, &Ref<ConditionOpenObjectWindowModel>::get))
        conditions.emplace_back(condition);
}

void ShowObjectConditionHandler::UnRegister(ConditionOpenObjectWindowModel* condition) {
    std::erase_if(conditions, [=](auto& one) { return one == condition; });
}

void ShowObjectConditionHandler::TriggerAction(int objectId) {
    // Filtering must not unregister the others, and a command that led to UnRegister() would
    // otherwise change the list during the loop.
    auto selected = conditions;
    std::erase_if(selected,
                  [=](auto& condition) { return !condition->IsForObject(objectId) || condition->isProcessing(); });
    for (auto& condition : selected) userData->SendCommand(New<OpenObjectWindowCommand>(condition, objectId));
}
