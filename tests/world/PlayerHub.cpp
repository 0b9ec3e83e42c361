/*
 * Logs a player in on a local port and builds the timers, modifiers, resources and locations
 * around that one hub. A command goes out as JSON and its answer is handled inside the same
 * SendCommand call, so its effects are in place when the call returns.
 */
#include "tests/world/PlayerHub.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "engine/records/Record.h"
#include "features/orders/OrderModel.h"
#include "net/Command.h"
#include "server/Json.h"

namespace {
struct Timers : TimerController {
    explicit Timers(PlayerHub* hub) : TimerController(nullptr), hub(hub) {}
    void SendTrigger(BaseTimer* timer) override {
        if (auto command = timer->GetTriggerCommand()) hub->SendCommand(command);
    }
    PlayerHub* hub;
};
}  // namespace

PlayerHub::PlayerHub(int port)
    : caller(Caller::LogIn(port)), state(FromJson<AuthResponse>(caller.state.At("data").ToJson())) {
    current = this;
    timers = New<Timers>(this);
    modifiers = New<ModifiersHandler>(this);
    resources = New<ResourcesHandler>(this);
    if (Library::Instance().config) resources->Init(state);
    locations = New<LocationsHandler>(this);
}

PlayerHub::~PlayerHub() {
    // A newer hub may have taken over `current`; then it stays as it is.
    if (current == this) current = nullptr;
}

Ref<IOrderController> PlayerHub::CreateOrderController() { return New<OrderController>(this); }

void PlayerHub::SendCommand(AbstractCommand* command) {
    // This reference keeps the command alive until its handler has returned.
    Ref<AbstractCommand> sending = command;
    sent.push_back(command->ToJson());
    if (isCutOff) {
        unanswered = sending;
        return;
    }
    caller.Send(sent.back());
    const Value reply = FromJson<Value>(caller.Receive());
    if (auto* error = reply.Find("error")) command->HandleError({Text(*error, "type"), Text(*error, "message")});
    else command->HandleResponse(reply.At("data").ToJson());
}

void PlayerHub::Reply(const std::string& blocks) {
    // Dropping the opening brace lets `{"objects": {}}` become `{"applied_costs": {}, "objects":
    // {}}`, so `blocks` needs at least one member.
    New<BaseCommand>("test")->HandleResponse(R"({"applied_costs": {}, )" + blocks.substr(1));
}
