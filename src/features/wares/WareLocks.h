#pragma once

// What keeps a ware from the player beside his level and quests. The features that know answer these; until one does, nothing is locked.

// The researches' handler: an idea comes first.
class IResearchLocks {
public:
    virtual bool IsResearchCompleted(int researchId) const = 0;
    virtual bool IsResearchKnown(int researchId) const = 0;  // the player has begun with it: what it opens is in the store already
    virtual void ShowResearchWindow(int researchId) = 0;
};

// A season: what comes with its later stages.
class ISeasonStages {
public:
    virtual int activeStageIndex() const = 0;
};
