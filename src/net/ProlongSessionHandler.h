#pragma once
#include <cstdint>
#include "engine/core/Task.h"
#include "net/Forward.h"

// Keeps the player's session at the server alive while the game runs.
class ProlongSessionHandler : public Object {
public:
    explicit ProlongSessionHandler(SocketConnectionFacade* socketConnection);
    ~ProlongSessionHandler() override { Clear(); }
    void Init();
    void Clear();
    static Task<bool> Prolong();  // whether the server agrees

    static constexpr float ProlongSessionTimeout = 120000;  // in milliseconds

private:
    Task<> Tick();
    Ref<SocketConnectionFacade> socketConnection;
    std::optional<uint32_t> intervalId;
};
