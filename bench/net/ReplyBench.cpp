/*
 * Measures what a large server reply costs on its way from text to the command's handler. Reply
 * writes a thousand object records, and the benchmarks use that same text. PlainEvents lets
 * RapidJSON read it with a handler that ignores everything, as the yardstick. ApplyReply reads the
 * frame around it and gives the data to a command, while ReadFrame stops after the first of these
 * steps.
 */
#include <benchmark/benchmark.h>
#include <rapidjson/reader.h>
#include "app/base/IUserData.h"
#include "foundation/Logger.h"
#include "net/ServerResponse.h"
#include "net/SocketConnectionFacade.h"

// A reply with the records of a thousand objects, of the kinds that a farm has most.
static std::string Reply() {
    std::string objects;
    for (int i = 1; i <= 1000; ++i) {
        const std::string id = std::to_string(i);
        // The fields that all objects have, without braces: each case below adds its own part and
        // the closing brace. Object 100 gets object_id 201, x 10 and y 8, and as 100 % 4 is 0 it
        // is a farm.
        const std::string common = R"("id":)" + id + R"(,"object_id":)" + std::to_string(200 + i % 9) +
                                   R"(,"location_id":1,"x":)" + std::to_string(i % 90) + R"(,"y":)" +
                                   std::to_string(i / 12) +
                                   R"(,"flipped":0,"movable":1,"removable":1,"upgrade_index":1,"upgrade_ready":0)";
        if (i > 1) objects += ",";
        objects += "\"" + id + "\":{";
        switch (i % 4) {
            case 0:
                objects += R"("type":"farm",)" + common +
                           R"(,"farm":{"cycles_left":1,"plan_id":501,"resource_amount":0,"time_left":45}})";
                break;
            case 1:
                objects += R"("type":"plot",)" + common +
                           R"(,"crop":{"object_id":207,"amount":0,"fertilized":0,"cycles_left":0,"time_left":25}})";
                break;
            case 2:
                objects +=
                    R"("type":"orderboard",)" + common +
                    R"(,"orderboard":{"bonus_orders_amount":0,"slots":[{"index":0,"difficulty":1,"costs":[{"resource_id":20,"delta":-3}],"rewards":[{"resource_id":1,"delta":12}]},{"index":1,"time_left":60}]}})";
                break;
            // A quarter of the objects have neither a type nor a part of their own.
            default: objects += common + "}";
        }
    }
    return R"({"applied_costs":{"order_complete":[{"resource_id":1,"delta":12}]},"objects":{)" + objects + "}}";
}

namespace {
struct Hub : Object, IUserData {};

struct CountObjects : BaseCommand {
    using BaseCommand::BaseCommand;
    void OnUpdateObjects(const UserObjects& objects) override { count += objects.size(); }
    // Static, because each round makes a new command and the sum has to outlast it.
    static inline size_t count = 0;
};
}  // namespace

static void PlainEvents(benchmark::State& state) {
    const std::string text = Reply();
    struct Nothing : rapidjson::BaseReaderHandler<rapidjson::UTF8<>, Nothing> {
    } nothing;
    for (auto _ : state) {
        // Parsing in place writes into the text, so each pass needs a fresh copy. The copying is
        // part of the measured time.
        std::string copy = text;
        rapidjson::InsituStringStream stream(copy.data());
        rapidjson::Reader reader;
        benchmark::DoNotOptimize(reader.Parse < rapidjson::kParseInsituFlag | rapidjson::kParseIterativeFlag |
                                 rapidjson::kParseValidateEncodingFlag > (stream, nothing).IsError());
    }
    state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * text.size()));
}
BENCHMARK(PlainEvents);

// From the frame to the models: at most three times the plain pass.
static void ApplyReply(benchmark::State& state) {
    auto hub = New<Hub>();
    IUserData::current = hub;
    Logger::enabled = false;
    // The benchmark library may call this function several times with other iteration counts, so
    // the sum of an earlier call must not remain.
    CountObjects::count = 0;
    const std::string frame = R"({"token":"abcdefghijklmnopqrstuvwxy","data":)" + Reply() + "}";
    for (auto _ : state) {
        auto command = New<CountObjects>("object/build");
        command->HandleResponse(SocketMessageData::Read(frame).data);
        command = nullptr;
        // Sweeping is inside the timed loop, so clearing up after a reply counts as part of its
        // cost.
        Object::Sweep();
    }
    // Each round must bring all 1,000 objects to the handler; otherwise a fast time would only
    // mean that work was skipped.
    if (CountObjects::count != static_cast<size_t>(state.iterations()) * 1000)
        state.SkipWithError("objects are missing");
    state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * frame.size()));
    IUserData::current = nullptr;
}
BENCHMARK(ApplyReply);

static void ReadFrame(benchmark::State& state) {
    const std::string frame = R"({"token":"abcdefghijklmnopqrstuvwxy","data":)" + Reply() + "}";
    for (auto _ : state) benchmark::DoNotOptimize(SocketMessageData::Read(frame).data.size());
}
BENCHMARK(ReadFrame);
