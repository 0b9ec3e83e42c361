#pragma once
#include <functional>
#include "engine/core/Task.h"
#include "services/Kit.h"

class LevelData;
class PlayerModel;
class WindowObjectService;

// The store's own card for a review. This one is a device's without a store: it never has one.
class StoreReview : public Object, public Kit<StoreReview> {
public:
    virtual Task<bool> Request() { co_return false; }
    virtual Task<bool> Launch() { co_return false; }
};

// Asks for a rating at the levels that the library marks, until the server counts the game as rated.
class RateAppHandler : public Object {
public:
    explicit RateAppHandler(WindowObjectService* windowObjectService = nullptr);
    ~RateAppHandler() override;

    void Init(PlayerModel* player);
    void OnLevelChanged(const LevelData* levelData);
    virtual void ShowRateApp();   // the player has accepted
    virtual void CloseRateApp();  // or declined

    static constexpr char GoodRate[] = "good", CloseRate[] = "close";

private:
    Task<> RequestReviewFlow();
    Task<> SendAPIRequest(std::string rate);
    static std::string GetAdditionalData();

    Weak<WindowObjectService> _windowObjectService;
    Ref<StoreReview> _reviewManager;
    Ref<PlayerModel> _player;
};
