#pragma once
#include "engine/Signal.h"
#include "engine/Task.h"
#include "net/Forward.h"

// The link to the game server as the game sees it.
class IDataAccessLayer {
public:
    virtual void InitSocketClient() = 0;
    virtual Task<> Connect() = 0;
    virtual bool connected() const = 0;
    virtual bool initialized() const = 0;
    virtual void Initialize() = 0;                          // from now on pushes are handled
    virtual void SendCommand(AbstractCommand* command) = 0;  // none is ignored
    virtual void Disconnect() = 0;
    virtual bool CheckInternetReachability() const = 0;
    virtual Signal<>& disconnectSignal() = 0;
};
