#pragma once

// What keeps a ware from the player beside his level and quests. The features that know answer these; until one does,
// nothing is locked.

// A season: what comes with its later stages.
class ISeasonStages {
public:
    virtual int activeStageIndex() const = 0;
};
