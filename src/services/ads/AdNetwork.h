#pragma once
#include <string>
#include "engine/core/Signal.h"
#include "services/Kit.h"

// Who paid for a showing, and how much.
struct AdImpression {
    std::string network, unit;
    double revenue = 0;
};

// Where rewarded videos come from. This one is a device's without an ad network: it never has one.
class AdNetwork : public Object, public Kit<AdNetwork> {
public:
    static Ref<AdNetwork> Create();  // this device's
    virtual void Start(bool /*personalized*/) {}
    virtual bool IsReady() const { return false; }
    virtual void Show() { failed.Invoke("there is no ad network"); }

    Signal<> loaded, opening, completed, closed;
    Signal<const AdImpression&> impression;
    Signal<const std::string&> failed;  // and why
};
