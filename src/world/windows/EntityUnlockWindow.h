/*
 * Declares a build window with a second step, in which the opening is paid once the object stands.
 * The overrides only change the answers that the base class gets while it draws and handles
 * clicks.
 */
#pragma once
#include "world/windows/BuildWindow.h"

class EntityUnlockModel;
class IUnlocker;

// An object that opens something: first it is built, then what it opens is paid.
class EntityUnlockWindow : public BuildWindow {
protected:
    EntityUnlockModel* opener() const;
    bool built() const;
    virtual IUnlocker* unlocker() const;

    bool IsEnableToDraw() const override;
    int GetRequiredConstructionLevel() const override;
    int GetRequiredWorkerCount() const override;
    Costs GetConstructionCosts() const override;
    bool IsEnoughResourceToConstruction() const override;
    bool IsLevelReachedToConstruction() const override;
    int GetConstructionTime() const override;
    std::string GetIconUrl() const override;
    std::string GetDescription() const override;
    std::string GetBuildButtonLabel() const override;
    int GetProgressSegmentCount() const override;
    int GetProgressIndex() const override;
    void DrawContent() override;
    void BuildButtonClickHandler() override;

private:
    void Unlock();

    // Set when the opening has been sent and cleared by DrawContent; in between IsEnableToDraw
    // answers false.
    bool unlocked = false;
    VIEW(EntityUnlockWindow)
};
