/*
 * Offers what a player can do with a research centre: open its window, start a research, speed it
 * up or collect. The classes plug into their base actions through overrides, where
 * CreateWindowParameters supplies a window's model and AfterExecute sends a command. Start and
 * skip hold their research from the moment they are made, while use asks the centre for its state
 * when it runs.
 */
#pragma once
#include "features/production/research/ResearchCenterObjectModel.h"
#include "features/production/research/ResearchModel.h"
#include "world/actions/ObjectOperations.h"
#include "world/actions/WindowActions.h"

class ShowResearchWindowAction : public ShowUpgradableObjectWindowAction {
public:
    using ShowUpgradableObjectWindowAction::ShowUpgradableObjectWindowAction;

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;
};

// The centre's window, on one research.
class ShowConcreteResearchAction : public Object, public IAction {
public:
    ShowConcreteResearchAction(ResearchCenterObjectModel* centre, ResearchModel* research, bool withArrow)
        : centre(centre), research(research), withArrow(withArrow) {}
    void Execute() override;

private:
    const Ref<ResearchCenterObjectModel> centre;
    const Ref<ResearchModel> research;
    const bool withArrow;
};

class ResearchStartAction : public AbstractObjectAction {
public:
    ResearchStartAction(ObjectModel* target, IUserData* userData, ResearchModel* research, std::vector<int> workerIds);

protected:
    void AfterExecute() override;

private:
    const Ref<ResearchModel> research;
    // An own copy, so later changes to the caller's selection do not reach the command.
    const std::vector<int> workerIds;
};

class ResearchSkipAction : public AbstractObjectSkipAction {
public:
    ResearchSkipAction(ObjectModel* centre, IUserData* userData, ResearchModel* research)
        : AbstractObjectSkipAction(centre, userData), research(research) {}
    int confirmAmount() const override;
    std::vector<std::string> iconUrls() const override { return {research->iconUrl()}; }
    std::string descriptionText() const override;

protected:
    BaseTimer* wait() const override;
    // The empty body keeps any work of the base class out of this step.
    void BeforeExecute() override {}
    void AfterExecute() override;

private:
    // Gives only the title and the icon; the timer and the price come from the centre.
    const Ref<ResearchModel> research;
};

// Collects a finished stage; the last one completes the research.
class ResearchCenterUseAction : public ObjectUseAction {
public:
    using ObjectUseAction::ObjectUseAction;

protected:
    void AfterExecute() override;
};
