#pragma once
#include "net/Command.h"

class EventModel;

// Its event is free for the next request once the answer is there, whatever that says.
class EventCommand : public BaseCommand {
public:
    EventCommand(std::string name, EventModel* event);
};

// The event starts when the answer names it in the player's record.
class EventStartCommand : public EventCommand {
public:
    explicit EventStartCommand(EventModel* event);
};

// What the player has won goes to the inbox; who stays with him is presented.
class EventStopCommand : public EventCommand {
public:
    explicit EventStopCommand(EventModel* event);

protected:
    void ProcessUpdate(ServerResponse& response) override;
    void OnUpdateCharacters(const Records<RawCharacterLocationData>& characters) override;
    void OnHandleComplete() override;

private:
    std::vector<int> newCharacterIds;
};
