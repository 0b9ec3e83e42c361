#pragma once
#include "engine/core/Dictionary.h"
#include "features/social/gifts/InboxCommands.h"
#include "foundation/Point.h"

class BaseLocationModel;

struct InboxObjectModel {
    bool needToRandomizePosition() const { return x == -1 && y == -1; }

    std::string id;
    int locationId = 0, objectId = 0;
    float x = -1, y = -1;  // where the sender would have it
    bool flipped = false;
};

// Objects that were sent to a player wait here until their location is drawn and has room for them.
class InboxObjectsHandler : public Object {
public:
    using Block = Dictionary<std::string, RawInboxObject>;
    using Placed = SocialObjectsPlaceCommand::Placed;

    InboxObjectsHandler(BaseLocationModel* locationModel, IUserData* userData);
    ~InboxObjectsHandler() override;

    void Init(const Block& data);  // adds to those that wait
    void PlaceObjects();           // those of the location that is drawn
    void Clear() { models.clear(); }

protected:
    virtual void SendPlaceCommand(std::vector<Placed> placed);

private:
    Ref<ObjectModel> Place(const InboxObjectModel& model);
    static void OnPlaceObjectError(const InboxObjectModel& model, const char* message);

    const Ref<BaseLocationModel> locationModel;
    IUserData* const userData;
    std::vector<InboxObjectModel> models;
};

// A guest sees what waits for the host, but the places are the host's to choose.
class VisitedInboxObjectsHandler : public InboxObjectsHandler {
public:
    using InboxObjectsHandler::InboxObjectsHandler;

protected:
    void SendPlaceCommand(std::vector<Placed>) override {}
};
