/*
 * Links the game to whichever network AdNetwork::Create gives. The adapter passes the network's
 * signals on as its own, and the handler turns them into analytics events, signals for the game
 * and muting. An opening stores the sound and music states before silencing both; a close or a
 * failure writes them back. Init has to run before listeners are added or removed.
 */
#include "services/ads/AdsHandler.h"
#include "app/base/PlayerPreferences.h"
#include "services/analytics/AnalyticsHandler.h"

void AdsAdapter::Init(bool isPersonalizedAdsRequested) {
    _adsManager = AdNetwork::Create();
    _adsManager->Start(isPersonalizedAdsRequested);
}

// _adsManager is used unchecked, so Init comes first. What a network reports inside Start, before
// this call, reaches no one.
void AdsAdapter::AddListeners() {
    _adsManager->loaded.Add(this, &AdsAdapter::OnLoaded);
    _adsManager->opening.Add(this, &AdsAdapter::OnOpening);
    _adsManager->impression.Add(this, &AdsAdapter::OnImpression);
    _adsManager->completed.Add(this, &AdsAdapter::OnCompleted);
    _adsManager->closed.Add(this, &AdsAdapter::OnClosed);
    _adsManager->failed.Add(this, &AdsAdapter::OnFailed);
}

void AdsAdapter::RemoveListeners() {
    _adsManager->loaded.Remove(this, &AdsAdapter::OnLoaded);
    _adsManager->opening.Remove(this, &AdsAdapter::OnOpening);
    _adsManager->impression.Remove(this, &AdsAdapter::OnImpression);
    _adsManager->completed.Remove(this, &AdsAdapter::OnCompleted);
    _adsManager->closed.Remove(this, &AdsAdapter::OnClosed);
    _adsManager->failed.Remove(this, &AdsAdapter::OnFailed);
}

void AdsHandler::Init(bool isPersonalizedAdsRequested) {
    _adsAdapter = New<AdsAdapter>();
    _adsAdapter->Init(isPersonalizedAdsRequested);
    _adsAdapter->AddListeners();
    _adsAdapter->RewardAvailableSignal.Add(this, &AdsHandler::OnAvailable);
    _adsAdapter->RewardShowSignal.Add(this, &AdsHandler::OnShow);
    _adsAdapter->RewardVideoCompletedSignal.Add(this, &AdsHandler::OnCompleted);
    _adsAdapter->RewardVideoClosedSignal.Add(this, &AdsHandler::OnClosed);
    _adsAdapter->RewardFailedSignal.Add(this, &AdsHandler::OnFailed);
    // Impressions go straight to analytics; the game gets no signal for them.
    _adsAdapter->RewardVideoImpressionSignal.Add(
        this, [](const AdImpression& ad) { Analytics().AdImpression("mediation", ad.network, ad.unit, ad.revenue); });
}

// Caches at once, because a failure can come without an opening and writes the cached states back:
// with music off, the default true would switch it on.
void AdsHandler::SetPreferences(PlayerPreferences* preferences) {
    _preferences = preferences;
    CacheSound();
}

void AdsHandler::Clear() {
    _preferences = nullptr;
    // There is no adapter if Init never ran.
    if (!_adsAdapter) return;
    _adsAdapter->RemoveListeners();
    for (SignalBase* signal :
         {&_adsAdapter->RewardAvailableSignal, &_adsAdapter->RewardShowSignal, &_adsAdapter->RewardVideoCompletedSignal,
          &_adsAdapter->RewardVideoClosedSignal, &_adsAdapter->RewardFailedSignal})
        signal->RemoveAll();
    // Apart from the loop because its type differs, and the braced list there needs elements of
    // one type.
    _adsAdapter->RewardVideoImpressionSignal.RemoveAll();
}

void AdsHandler::OnAvailable() {
    IsRewardVideoLoaded = true;
    RewardAvailableSignal.Invoke();
}

void AdsHandler::OnShow() {
    Analytics().AdShow();
    // Cache before muting, or both would be stored as off and stay off after the video.
    CacheSound();
    SetSound(false, false);
}

void AdsHandler::OnCompleted() {
    RewardVideoCompletedSignal.Invoke();
    Analytics().AdCompleted();
}

void AdsHandler::OnClosed() {
    Analytics().AdClosed();
    // Listeners run while the game is still muted; the sound comes back after them.
    RewardCloseSignal.Invoke();
    SetSound(_cachedSoundVolume, _cachedMusicVolume);
}

void AdsHandler::OnFailed() {
    RewardFailedSignal.Invoke();
    Analytics().AdLoadFailed();
    SetSound(_cachedSoundVolume, _cachedMusicVolume);
}

void AdsHandler::CacheSound() {
    if (!_preferences) return;
    _cachedSoundVolume = _preferences->soundEnabled();
    _cachedMusicVolume = _preferences->musicEnabled();
}

void AdsHandler::SetSound(bool sound, bool music) {
    if (!_preferences) return;
    _preferences->SetSoundEnableNoSave(sound);
    _preferences->SetMusicEnableNoSave(music);
}
