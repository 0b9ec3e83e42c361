#pragma once
#include <functional>
#include <string>
#include <vector>
#include "engine/core/Matrix.h"
#include "engine/core/Object.h"
#include "engine/core/Signal.h"
#include "engine/records/Value.h"
#include "net/Forward.h"
#include "net/InUse.h"

class AppliedCostData;
class IUserData;
struct UserObjects;

struct SocketCommandError {
    std::string ToString() const { return "Socket command error. Type: " + type + ". Message: " + message; }
    std::string type, message;
    static constexpr const char* inUse = "in use";  // never sent: others use up what it needs
};

// One operation of the player, sent as {"cmd", "token", "params"}.
class AbstractCommand : public Object {
public:
    explicit AbstractCommand(std::string name, Value::Map params = {});  // what is known when it is made
    ~AbstractCommand() override;

    const Value& GetPayload();
    void SaveCommandSentTime();
    int GetResponseTime() const;  // in whole seconds
    bool IsTooLong() const { return GetResponseTime() >= GetSlowResponseTimeThreshold(); }
    Dictionary<std::string, std::string> GetSlowResponseParams() const;
    std::string ToJson();

    // What a command uses isn't there for others until it is answered, refused or given up: a thing as a whole from now
    // on, so much of a stock from the moment when the command is sent. Call these before.
    void Use(Object* thing, bool shows = true);  // or it looks as before meanwhile
    void Use(IStock* stock, int amount);
    bool TakeStocks();  // all of them, or nothing
    void GiveBack();    // it won't be answered any more, or has been

    // Its record has come with the answer, and it tells its views of both.
    static void Settle(const Object* thing);
    // So much of what the answer takes of a stock has been in use by its command.
    static int Settle(const IStock* stock, int amount);

    bool Repeats(AbstractCommand* other);  // it asks the same of the same thing, and once is enough

    virtual std::string ToString() const { return "Command: " + name + " token " + token; }
    virtual void HandleResponse(const std::string& data);  // the reply's "data", as JSON
    virtual void HandleError(const SocketCommandError&) {}

    const std::string token;  // finds the reply
    const std::string name;
    int commandSentTime = 0;  // in Unix seconds
    bool once = false;        // it isn't sent while its like is on its way; using a thing sets this

protected:
    virtual bool repeatable() const { return false; }  // several of it may be meant, whatever it uses
    virtual void GetParams() {}                        // adds what is known only when the command is sent
    virtual Dictionary<std::string, std::string> GetAdditionalSlowResponseLogParams() const { return {}; }
    virtual int GetSlowResponseTimeThreshold() const { return 7; }

    Value payload;

private:
    struct StockUse {
        Weak<Object> owner;
        IStock* stock;
        int amount;
        bool taken = false;
    };
    bool Uses(const Object* thing) const;
    friend bool ::IsInUse(const Object* thing);
    void GiveStocksBack();

    std::vector<Weak<Object>> things;
    std::vector<StockUse> stocks;
    friend class BaseCommand;
};

// A command whose reply changes the player's models, block by block in a fixed order (app/shell/Replies.cpp).
class BaseCommand : public AbstractCommand {
public:
    explicit BaseCommand(std::string name, Value::Map params = {});
    void HandleResponse(const std::string& data) override;
    void HandleError(const SocketCommandError& error) override;

    Signal<> errorSignal;  // it was refused, never sent, or its reply can't be read

protected:
    virtual void ProcessErrorResponse() {}  // undoes what the command had changed already
    virtual void ProcessUpdate(ServerResponse& response);
    virtual void OnUpdateLocalRatings(const Records<RawUserLocalRatingData>& ratings);
    virtual void OnUpdateOrders(const Records<RawUserOrder>& orders);
    virtual void OnUpdateDailyBonuses(RawDailyBonusUserData* dailyBonus, AppliedCostData* appliedCosts);
    virtual void OnUpdateCharacters(const Records<RawCharacterLocationData>& characters);
    virtual void OnUpdateQuests(const Records<RawUserQuestData>& quests);
    virtual void OnUpdateAppearance(const Records<RawAppearancesLocationData>& appearances);
    virtual void OnUpdateObjects(const UserObjects& objects);
    virtual void OnUpdateResources(AppliedCostData* appliedCosts);
    virtual void UpdateResources(AppliedCostData* appliedCosts);
    virtual void OnHandleComplete() {}  // also after a reply that could not be applied
    virtual void OnUpdatePurchaseChain(const Records<RawUserPurchaseChainData>& chains, AppliedCostData* appliedCosts);

    IUserData* userData;

private:
    void CompareCosts(const ServerResponse& response) const;
};

// Its gains fly to the panel from a place on the map.
class DropLootCommand : public BaseCommand {
public:
    using BaseCommand::BaseCommand;

protected:
    void UpdateResources(AppliedCostData* appliedCosts) override;
    virtual bool CollectWindowRequired() const { return true; }
    virtual std::string GetDropLootPosition() const { return "world-center"; }
    virtual std::optional<Vec2> GetDropLootPoint() const;
};

namespace KeyGenUtil {
std::string GenerateToken(int length);
}
