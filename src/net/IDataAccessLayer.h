#pragma once
#include "engine/core/Signal.h"
#include "engine/core/Task.h"

class AbstractCommand;

// The line to the game server, as the rest of the game sees it.
class IDataAccessLayer {
public:
    virtual bool CheckInternetReachability() const = 0;
    virtual void InitSocketClient() = 0;
    virtual Task<> Connect() = 0;
    virtual void Disconnect() = 0;
    virtual bool connected() const = 0;
    virtual bool initialized() const = 0;
    virtual void SendCommand(AbstractCommand* command) = 0;  // none is ignored
    virtual Signal<>& disconnectSignal() = 0;
    virtual void Initialize() = 0;  // from now on pushes are handled as they come
};
