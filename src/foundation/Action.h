/*
 * Wraps work as an object that can be stored, passed on and run later, either a single callable or
 * a list of such commands.
 */
#pragma once
#include <functional>
#include "engine/core/Object.h"

// A command that leads the player somewhere.
class IAction {
public:
    virtual void Execute() = 0;
};

class CustomAction : public Object, public IAction {
public:
    explicit CustomAction(std::function<void()> executor) : _executor(std::move(executor)) {}
    // An empty function throws std::bad_function_call here, not when the action is made.
    void Execute() override { _executor(); }

private:
    std::function<void()> _executor;
};

// Several in order; empty entries are skipped.
class ActionContainer : public Object, public IAction {
public:
    explicit ActionContainer(std::vector<Ref<IAction>> actions) : _actions(std::move(actions)) {}
    void Execute() override {
        for (auto& action : _actions)
            if (action) action->Execute();
    }
    template<class F>
    bool Any(F predicate) const {
        // Runs nothing and stops at the first match. A nested container is tested as one entry,
        // without looking inside.
        for (auto& action : _actions)
            if (action && predicate(action.get())) return true;
        return false;
    }

private:
    std::vector<Ref<IAction>> _actions;
};
