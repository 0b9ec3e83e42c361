/*
 * Asks the server at a fixed interval to prolong the session, and closes the socket the first time
 * it doesn't agree.
 */
#include "net/ProlongSessionHandler.h"
#include "foundation/Ticker.h"
#include "net/Api.h"
#include "net/SocketConnectionFacade.h"

ProlongSessionHandler::ProlongSessionHandler(SocketConnectionFacade* socketConnection)
    : socketConnection(socketConnection) {}

void ProlongSessionHandler::Init() {
    // A second Init replaces the timer; otherwise two would run and only the later could be
    // stopped.
    Clear();
    intervalId = Ticker::SetInterval(this, [this] { Tick().Forget(); }, ProlongSessionTimeout);
}

void ProlongSessionHandler::Clear() {
    if (intervalId) Ticker::ClearInterval(*intervalId);
    intervalId.reset();
}

Task<bool> ProlongSessionHandler::Prolong() {
    try {
        auto reply = co_await Api::Post<Value>("prolong");
        co_return !reply.error;
    } catch (const std::exception&) {
        // A failed request counts as a refusal, so one lost call ends the connection too.
        co_return false;
    }
}

Task<> ProlongSessionHandler::Tick() {
    if (co_await Prolong()) co_return;
    socketConnection->GiveUp();
    Clear();
}
