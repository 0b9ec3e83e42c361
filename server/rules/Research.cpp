/*
 * Runs research in stages: Start pays for the next stage, sends workers and sets a timer, EndStage
 * frees the workers, and CollectStage records the progress and frees the centre. The centre's
 * research_id and time_end together hold its state: both set means at work, research_id alone
 * means a stage to collect, neither means idle. Progress itself lies in the player's "researches",
 * apart from the centre.
 */
#include "server/Game.h"
#include "server/rules/Rules.h"

// A centre works one stage of one research at a time. A stage counts once the player has collected it.

static bool IsCompleted(const Game& game, int research) {
    // A research without a record hasn't been begun, so it isn't completed.
    auto* record = game.Look("researches", research);
    return record && Text(*record, "status") == "completed";
}

void NeedResearch(const Game& game, const Value& record) {
    const int research = Int(record, "research_id");
    // A research_id of 0 or none asks for nothing.
    game.Need(research == 0 || IsCompleted(game, research), "research",
              "research " + std::to_string(research) + " must be done before");
}

static int StagesDone(const Game& game, int research) {
    auto* record = game.Look("researches", research);
    return record ? Int(*record, "stage_index") : 0;
}

static Value& WorkOf(Game& game, int id) {
    Value& object = game.Change("objects", id);
    game.Need(Text(object, "type") == "research_center" && !NeedsBuilding(game, object), "research",
              "nobody thinks there");
    return object["research_center"];
}

static void Start(Game& game, const Value& params) {
    const int id = Int(params, "user_object_id"), researchId = Int(params, "research_id");
    Value& work = WorkOf(game, id);
    const Value& research = game.Find("research", researchId);
    // Also refuses while a finished stage waits to be collected, since research_id is still set
    // then.
    game.Need(!Int(work, "research_id"), "busy", "another research is under way");
    game.Need(Int(research, "object_id") == Int(*game.Look("objects", id), "object_id"), "research",
              "that isn't researched here");
    // Holding the resource unlocks the research; this check doesn't spend it.
    game.Need(game.Amount(Int(research, "resource_id")) > 0, "research", "that research is locked");
    auto& stages = List(research, "stages");
    // Stages are numbered from 1: with 2 done, the one with index 3 is sought. Finding none means
    // that the research is complete.
    const auto stage =
        std::ranges::find(stages, StagesDone(game, researchId) + 1, [](auto& one) { return Int(one, "index"); });
    game.Need(stage != stages.end(), "research", "that research is done");
    game.Apply("research_start", List(*stage, "costs"));
    SendWorkers(game, params, Int(*stage, "worker_count"), "work_object_id", id);
    work["research_id"] = researchId;
    game.Start(work, "time_left", std::max(1, Int(*stage, "time")));
    game.Happened("research_start", "research_id", researchId);
}

static void EndStage(Game& game, int id) {
    // research_id stays, because CollectStage needs it to know what was finished.
    Erase(WorkOf(game, id), "time_end");
    FreeWorkers(game, "work_object_id", id);
}

static void Complete(Game& game, const Value& research) {
    game.Apply("research_complete", List(research, "rewards"));
    game.Happened("research_complete", "research_id", Int(research, "id"));
    const int group = Int(research, "group_id");
    // Research of other groups passes at once, so the group's reward comes with its last completed
    // member.
    auto isDone = [&](auto& other) { return Int(other, "group_id") != group || IsCompleted(game, Int(other, "id")); };
    if (auto* whole = game.TryFind("research_group", group);
        whole && std::ranges::all_of(game.Table("research"), isDone))
        game.Apply("research_complete", List(*whole, "rewards"));
}

static void CollectStage(Game& game, int id, const Value&) {
    Value& work = WorkOf(game, id);
    const int researchId = Int(work, "research_id");
    game.Need(researchId && !work.Find("time_end"), "not_ready", "no stage is done");
    Erase(work, "research_id");
    const Value& research = game.Find("research", researchId);
    const int done = StagesDone(game, researchId) + 1;
    // With 3 stages and 2 collected before, done is 3 and this was the last.
    const bool last = done >= static_cast<int>(List(research, "stages").size());
    Value record;
    record["id"] = researchId;
    record["stage_index"] = done;
    record["status"] = last ? "completed" : "unlocked";
    // Must come before Complete, whose group check reads this research's new status from the
    // records.
    game.Add("researches", std::move(record));
    if (last) Complete(game, research);
}

static const ObjectKinds kinds{
    {.type = "research_center", .end = EndStage, .use = CollectStage, .isBusy = [](const Value& work) {
         return Int(work, "research_id") != 0;
     }}};

static const CommandTable commands{{"research/start", Start}, {"research/skip", SkipObjectTime}};
