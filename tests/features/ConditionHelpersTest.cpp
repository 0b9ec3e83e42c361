/*
 * Checks that a quest condition leads the player to where it can be met. GuidedHub sets up the
 * player's models and listens to the signals that would point at an object, open a window or offer
 * a journey; each adds a word to the string seen. Lead builds a condition from JSON, has its
 * helper find and run an action, and returns those words. One test compares them with a table, the
 * other only asks whether the tasks of the sample world find an action at all. A Settlement
 * supplies the server, and the hub has to be let go before it.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <unistd.h>
#include "app/base/PreloaderModel.h"
#include "data/library/Library.h"
#include "data/objects/AbstractObjectData.h"
#include "data/quests/QuestConditions.h"
#include "data/quests/Quests.h"
#include "engine/records/Record.h"
#include "features/economy/costs/FindResourceHelper.h"
#include "features/economy/wares/EntityWaresHandler.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/hud/tutorial/TutorialService.h"
#include "features/quests/QuestsHandler.h"
#include "features/quests/helpers/Helper.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourPanelModel.h"
#include "foundation/Action.h"
#include "services/settings/PreferencesController.h"
#include "tests/world/PlayerHub.h"
#include "tests/world/Settlement.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/NotificationService.h"
#include "ui/windows/SystemAlerts.h"
#include "ui/windows/WindowQueues.h"
#include "world/actions/ObjectActions.h"
#include "world/entities/ObjectModel.h"
#include "world/input/CursorModeController.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/UserLocationModel.h"
#include "world/objects/ObjectsHandler.h"

namespace {
// Where the player is led to, in words.
struct GuidedHub : PlayerHub {
    struct Wares : EntityWaresHandler {
        Wares(IUserData* userData, std::string& seen) : EntityWaresHandler(userData), seen(seen) {}
        // Writes the offered wares down instead of showing them. A ware that stands for an object
        // gives the object's id, so the table can say "build 209".
        void ShowWaresStaticCategories(const std::vector<int>&, const EntityWaresHandler::Wares& wares, bool) override {
            seen += " build";
            for (auto& ware : wares)
                seen += " " + std::to_string(As<ObjectWareModel>(ware) ? As<ObjectWareModel>(ware)->objectId()
                                                                       : ware->libraryId());
        }
        std::string& seen;
    };

    // The parts are made in the order in which they need one another: modes takes the panel and
    // hints out of ui, and the wares and quests are set up for a location only once it has loaded.
    explicit GuidedHub(Settlement* stage) : PlayerHub(stage->server->port()) {
        auto preferences = New<PreferencesController>();
        auto preloader = New<PreloaderModel>("en", nullptr);
        ui = New<UserInterfaceModel>(nullptr, preferences, preloader, New<NotificationService>(), queues,
                                     New<SystemAlertController>(preloader, nullptr),
                                     New<TutorialService>(queues, preferences), New<PanelModelController>(),
                                     New<HintService>());
        ui->OnLocationInitialized();
        modes = New<CursorModeController>(ui->panelModel.get(), queues.get(), ui->hintService.get());
        finder = New<FindResourceHelper>(this);
        wares = New<Wares>(this, seen);
        wares->Init();
        quests = New<QuestsHandler>(this);
        locations->Init(state);
        bool ready = false;
        // Connected before SetLocation, so that the stage hears of the very first location too.
        locations->locationChangedSignal.Add(
            this, [this, stage] { stage->controller->OnLocationChanged(locations->GetActiveLocationModel()); });
        locations->SetLocation(locations->GetEntryLocation(1), [&] { ready = true; }, false);
        // Loading needs frames to go on, so they are run by hand with a millisecond between them.
        // After 20000 rounds, at least 20 seconds, the loop gives up.
        for (int i = 0; i < 20000 && !ready; ++i) {
            Settlement::Frames(1);
            usleep(1000);
        }
        wares->SetLocationId(1);
        wares->UpdateWaresByLevel(resources->GetLevel());
        quests->Init(state.quests, state.completed_quests);
        quests->OnLocationHandlerInit();

        // The listeners come after the start-up, so nothing that happens during it is taken for
        // guidance.
        for (DialogService* queue :
             {queues->dialogService.get(), static_cast<DialogService*>(queues->windowService.get())}) {
            // No window is really closed here, but what was to follow the closing must still run,
            // or an action that clears the screen first would stop there.
            queue->closeAllWindowSignal.Add(this, [](const std::function<void()>& then) {
                if (then) then();
            });
            queue->openWindowSignal.Add(this, [this](WindowBaseModel*) { seen += " window"; });
        }
        // Only objects already in the location get a listener; one added later would be shown
        // without leaving a word.
        for (auto& object : locations->GetLocationModel()->objectsHandler->GetLocationObjects())
            object->showObjectSignal.Add(this, [this](ObjectModel* shown, Vec2, bool arrow, IAction* then) {
                seen += (arrow ? " point " : " show ") + std::to_string(shown->staticModel->id);
                // Showing an object may carry a next step. Only the opening of a window is carried
                // out, which gives "show 202 window"; other steps are left alone.
                if (As<ShowWindowAction>(then)) then->Execute();
            });
        locations->GetLocationModel()->moveCameraToPointSignal.Add(this, [this](Point, bool) { seen += " place"; });
        ui->panelModel->RightBottomPanel->highlightButtonSignal.Add(
            this, [this](const std::string& name, const std::function<void()>& tapped) {
                seen += " button " + name;
                // Plays the player's tap on the highlighted button, so the way goes on to the
                // window, as in "button storage window".
                if (tapped) tapped();
            });
        ui->panelModel->topPanelModel->ShowExperienceBarHelperSignal.Add(this, [this] { seen += " experience"; });
        neighbours = New<NeighbourHandler>(this, nullptr);
        auto host = New<NeighbourModel>(7, neighbours.get());
        // The condition that asks for a visit to a friend finds its way only if the panel has one.
        host->SetFriendBehavior();
        neighbours->neighbourPanel->SetNeighbours({host});
        ui->panelModel->openNeighboursSignal.Add(this, [this](bool) { seen += " neighbours"; });
        // The offered locations are written by their ids, as in "travel 1 3".
        ui->changeLocationPopupService->showLocationListSignal.Add(
            this, [this](const UserInterfaceModel::Locations& list, const std::function<void()>&, bool) {
                seen += " travel";
                for (auto& one : list) seen += " " + std::to_string(As<UserLocationModel>(one)->id());
            });
    }
    // These getters are how helpers reach the parts. Each gives an empty reference until the
    // constructor has filled its member, so a part must not be asked for earlier.
    UserInterfaceModel* uiModel() const override { return ui; }
    CursorModeController* cursorModesController() const override { return modes; }
    IEntityWaresHandler* entityWaresHandler() const override { return wares; }
    IFindResourceHelper* resourceHelper() const override { return finder; }
    IQuestsHandler* questsHandler() const override { return quests; }
    NeighbourHandler* neighboursHandler() const override { return neighbours; }

    // Returns "nowhere" if the helper finds no action, and an empty string if it finds one that
    // leaves no trace. The attributes are put inside the braces, while more comes after them and
    // has to begin with a comma: crop_plant with the tag 35001 becomes
    // {"type":"crop_plant","capacity":1,"attributes":{},"tags":[35001]}.
    std::string Lead(const std::string& type, const std::string& attributes, const std::string& more) {
        auto condition = QuestConditionData::Create(FromJson<RawQuestCondition>(
            R"({"type":")" + type + R"(","capacity":1,"attributes":{)" + attributes + "}" + more + "}"));
        Ref helper = condition->CreateHelper(this);
        // One hub serves the whole table, so the words and messages of the last condition have to
        // go first.
        seen.clear();
        sent.clear();
        // A window left from the last condition would still count as open and could hold back the
        // next one.
        queues->windowService->anyWindowOpen = false;  // nobody closes them here
        queues->windowService->topOpenedWindowModels.clear();
        queues->windowService->currentWindowBaseModel = nullptr;
        helper->UpdateAction();
        if (!helper->GetAction()) return "nowhere";
        if (type == "object_move") return "edit";  // the map's input, which isn't there, would take the object up
        helper->UpdateAndExecute();
        // A clicked link raises none of the signals above; it shows only in the messages sent to
        // the server.
        for (auto& frame : sent)
            if (frame.find("link-click") != frame.npos) seen += " link";
        // Each word was added with a space in front, so the first character is cut off.
        return seen.empty() ? "" : seen.substr(1);
    }

    // Wares holds a reference to this string. Declared earlier, it is destroyed after the hub's
    // own reference to the wares.
    std::string seen;
    // Made before the constructor's body runs, since the user interface and tutorial are handed it
    // there.
    Ref<WindowObjectService> queues = New<WindowObjectService>();
    Ref<UserInterfaceModel> ui;
    Ref<CursorModeController> modes;
    Ref<FindResourceHelper> finder;
    Ref<Wares> wares;
    Ref<QuestsHandler> quests;
    Ref<NeighbourHandler> neighbours;
};
}  // namespace

TEST(ConditionHelpersTest, EveryKindOfConditionLeadsToWhereItCanBeMet) {
    auto stage = New<Settlement>(nullptr);
    auto hub = New<GuidedHub>(stage.get());
    struct {
        // The last column is what Lead must return word for word. Where a kind appears with and
        // without attributes, the second row shows what happens when nothing says which object or
        // plan is meant: "nowhere" for object_place and plan_start, but still "edit" for
        // object_move.
        const char *type, *attributes, *more, *way;
    } cases[] = {
        {"object_get_result", R"("object_ids":[216])", "", "point 216"},
        {"object_get_result", R"("object_ids":[206])", "", "point 206"},
        {"object_have_placed", R"("object_ids":[209])", "", "build 209"},
        {"object_place", R"("object_ids":[209])", "", "build 209"},
        {"object_place", "", "", "nowhere"},
        {"object_move", R"("object_ids":[205])", "", "edit"},
        {"object_move", "", "", "edit"},
        {"object_store", R"("object_ids":[209])", "", "point 209 point 209"},
        {"object_start_work", R"("object_ids":[202])", "", "show 202 window"},
        {"open_object_window", R"("object_ids":[204])", "", "point 204"},
        {"order_complete", R"("object_ids":[205])", "", "show 205 window"},
        {"crop_plant", R"("crop_object_id":207)", "", "point 206"},
        {"crop_plant", "", R"(,"tags":[35001])", "point 206"},
        {"plan_start", R"("plan_id":501)", "", "show 202 window"},
        {"plan_start", "", "", "nowhere"},
        {"area_unlock", R"("area_ids":[2])", "", "place"},
        {"area_unlock", R"("area_ids":[2,16002])", "", "travel 1 3"},
        {"resource_get", R"("resource_id":23)", "", "point 203"},
        {"resource_have", R"("resource_id":22)", "", "show 202 window"},
        {"resource_spend", "", "", "nowhere"},
        {"storage_upgrade", "", "", "button storage window"},
        {"storage_resource_sell", "", "", "button storage window"},
        {"level_get", "", "", "experience"},
        {"link_click", R"("type":"news")", "", "link"},
        {"link_click", R"("type":"letter")", "", "nowhere"},
        {"quest_complete", R"("target_quest_id":1)", "", "window"},
        {"quest_complete", R"("target_quest_id":99999)", "", "nowhere"},
        {"social_visit", R"("target":"friend")", "", "neighbours"},
        {"social_visit", R"("target":"artificial")", "", "nowhere"},
        {"social_visit", R"("target":"self")", "", "nowhere"},
        {"character_settle", R"("character_ids":[2])", "", "nowhere"},
        {"character_start_work", R"("character_ids":[2],"object_ids":[212])", "", "show 212 window"},
        {"time_wait", "", "", "nowhere"},
    };
    for (auto& one : cases)
        EXPECT_EQ(hub->Lead(one.type, one.attributes, one.more), one.way) << one.type << " " << one.attributes;
    // The location is left while hub and stage both still exist. The hub goes before the stage,
    // because its listener for a changed location holds a plain pointer to the stage.
    hub->locations->ClearActiveLocation();
    hub = nullptr;
    stage = nullptr;
    Object::Sweep();
}

// Nobody is left alone with a task of the village.
TEST(ConditionHelpersTest, EveryTaskOfTheSampleWorldHasItsWay) {
    auto stage = New<Settlement>(nullptr);
    auto hub = New<GuidedHub>(stage.get());
    hub->resources->GetLevelModel()->OnLevelUp(12, {});  // whoever has a task can build what it asks for
    // The wares were set to the old level in the hub's constructor and are brought up to 12 here
    // as well.
    hub->wares->UpdateWaresByLevel(12);
    std::string lost;
    for (auto& [questId, conditions] : Library::Instance().questConditions) {
        auto* quest = Library::Instance().GetQuest(questId);
        // Conditions whose quest is unknown, or is neither a quest nor a daily task, are passed
        // over.
        if (!quest || (quest->questType != QuestType::QUEST && quest->questType != QuestType::DAILY_TASK)) continue;
        if (quest->eventId || quest->episodeId) continue;  // their things are not there yet
        for (auto& condition : conditions) {
            // done where they are shown, or with any other
            if (condition->type == "time_wait" || condition->type == "quest_choose_option" ||
                condition->type == "quest_count_complete")
                continue;
            Ref helper = condition->CreateHelper(hub.get());
            // The action is only looked for, not run, so one task can't change the world for the
            // next.
            helper->UpdateAction();
            // Collects each failure as quest and kind, so a single run names all the tasks without
            // a way instead of stopping at the first.
            if (!helper->GetAction()) lost += fmt::format(" {}:{}", questId, condition->type);
        }
    }
    EXPECT_EQ(lost, "");
    hub->locations->ClearActiveLocation();
    hub = nullptr;
    stage = nullptr;
    Object::Sweep();
}
