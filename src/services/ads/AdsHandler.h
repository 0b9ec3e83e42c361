#pragma once
#include "services/ads/AdNetwork.h"

class PlayerPreferences;

// Speaks with the ad network; nobody else does.
class AdsAdapter : public Object {
public:
    void Init(bool isPersonalizedAdsRequested);
    void AddListeners();
    void RemoveListeners();
    bool IsReady() const { return _adsManager && _adsManager->IsReady(); }
    void ShowRewardedVideo() { _adsManager->Show(); }

    Signal<> RewardVideoClosedSignal, RewardVideoCompletedSignal, RewardShowSignal, RewardFailedSignal,
        RewardAvailableSignal;
    Signal<const AdImpression&> RewardVideoImpressionSignal;

private:
    void OnClosed() { RewardVideoClosedSignal.Invoke(); }
    void OnCompleted() { RewardVideoCompletedSignal.Invoke(); }
    void OnOpening() { RewardShowSignal.Invoke(); }
    void OnFailed(const std::string&) { RewardFailedSignal.Invoke(); }
    void OnLoaded() { RewardAvailableSignal.Invoke(); }
    void OnImpression(const AdImpression& record) { RewardVideoImpressionSignal.Invoke(record); }
    Ref<AdNetwork> _adsManager;
};

// Rewarded videos for the rest of the game. Who shows one asks first whether it is ready; the reward is the asker's.
// The game is silent while a video plays.
class AdsHandler : public Object {
public:
    void Init(bool isPersonalizedAdsRequested);
    void SetPreferences(PlayerPreferences* preferences);
    bool IsRewardedVideoReady() const { return _adsAdapter && _adsAdapter->IsReady(); }
    void ShowRewardedVideo() {
        if (_adsAdapter) _adsAdapter->ShowRewardedVideo();
    }
    void Clear();

    Signal<> RewardVideoCompletedSignal;  // watched to the end
    Signal<> RewardFailedSignal;
    Signal<> RewardAvailableSignal;
    Signal<> RewardCloseSignal;        // watched or not
    bool IsRewardVideoLoaded = false;  // once one was
    static constexpr bool IsAdsAvailablePlatform = true;

private:
    void OnAvailable();
    void OnShow();
    void OnCompleted();
    void OnClosed();
    void OnFailed();
    void CacheSound();
    void SetSound(bool sound, bool music);

    Ref<AdsAdapter> _adsAdapter;
    Ref<PlayerPreferences> _preferences;
    bool _cachedSoundVolume = true, _cachedMusicVolume = true;  // whether they were on
};
