#pragma once
#include <string>
#include "engine/core/Task.h"
#include "services/Kit.h"

// Asks the player for the consents that the law of the region wants.
class ICmpHandler {
public:
    static Ref<ICmpHandler> Create();  // over the device's notice; without one nothing is asked

    virtual void ForceApplyGDPR(bool value) = 0;  // whatever the region, from the next request on
    virtual Task<bool> RequestConsent() = 0;      // the start goes on whatever the answer
};

// Machines without a consent service.
class MockedCmpHandler : public Object, public ICmpHandler {
public:
    void ForceApplyGDPR(bool) override {}
    Task<bool> RequestConsent() override { co_return true; }
};

// The notice of a consent service on the device. It answers through the listener, on the main thread.
// It is opened with the app's key and with whether it is to show whatever the region.
class ICmpNotice : public Kit<ICmpNotice, const std::string&, bool> {
public:
    class Listener {
    public:
        virtual void OnReadyOnSuccess() = 0;
        virtual void OnReadyOnError(const std::string& error) = 0;
        virtual void OnConsentGiven() = 0;
        virtual void OnConsentGivenError(const std::string& error) = 0;
    };
    virtual void Initialize(Listener* listener) = 0;
    virtual bool Show() = 0;  // false: no notice is needed
    virtual bool isSubjectToGDPR() const = 0;
};

class CmpHandler : public Object, public ICmpHandler, public ICmpNotice::Listener {
public:
    explicit CmpHandler(std::string appKey) : _appKey(std::move(appKey)) {}

    void ForceApplyGDPR(bool value) override { _forceApplyGDPR = value; }
    Task<bool> RequestConsent() override;
    void OnReadyOnSuccess() override;
    void OnReadyOnError(const std::string& error) override;
    void OnConsentGiven() override;
    void OnConsentGivenError(const std::string& error) override;
    bool IsSettingsAvailable() const { return _isCmpInitialized && _bridge && _bridge->isSubjectToGDPR(); }

private:
    void Finish(bool answer) {
        if (_consentTask) _consentTask->Set(answer);
    }
    std::string _appKey;
    Ref<ICmpNotice> _bridge;
    bool _isCmpInitialized = false, _forceApplyGDPR = false;
    std::unique_ptr<Completion<bool>> _consentTask;
};

// The system's own question about tracking, which our platforms don't have.
class ATTrackingHandler : public Object {
public:
    Task<bool> RequestAuthorization(bool isPersonalizedAdsConfirmed) { co_return isPersonalizedAdsConfirmed; }
    std::optional<bool> GetIOSAttStatus() const { return {}; }
};
