#pragma once
#include <string>
#include <vector>
#include "engine/Object.h"

class PerkGameResource;

// Where perks come from. The features that sell or give them answer these; until one does, nothing is advertised.

// The shop's: offers that contain a perk.
class IPerkOffers {
public:
    virtual std::vector<int> GetPerkOfferResourceIds() const = 0;   // the perks on offer, in the shop's order
    virtual void ShowPerkOffer(int perkResourceId) = 0;
};

// The seasons': their pass has perks.
class IPerkSeasons {
public:
    virtual void ShowPremiumPassProductWindow() = 0;
    virtual std::vector<Ref<PerkGameResource>> GetPerksForReminding() const = 0;  // that the player could have
    virtual std::string GetPerkReminder(const std::vector<int>& seasonIds) const = 0;  // the first running one's text; empty: none runs
};
