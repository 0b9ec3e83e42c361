#pragma once
#include <string>
#include "engine/core/Signal.h"
#include "engine/records/Value.h"
#include "services/Kit.h"

// The device's customer-support service, with its own screens.
class SupportKit : public Object, public Kit<SupportKit> {
public:
    virtual void Install(const std::string& applicationId, const std::string& domainName) = 0;
    virtual void RequestUnreadMessageCount(bool shouldFetchFromServer) = 0;  // an event brings the answer
    virtual void ShowConversation() = 0;
    virtual void ShowFaqs() = 0;

    Signal<const std::string&, const Value&> eventSignal;  // its name and its data
};
