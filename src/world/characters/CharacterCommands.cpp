/*
 * Tells the server what is done with characters and brings its answers into the world. The
 * constructors fill in the fields of the request, and the overrides take the part of the answer
 * that concerns them: characters, quests, the whole response or an error. Somebody bought stands
 * on the map before the server is asked, so an answer updates him and an error removes him.
 * Somebody hired is first added when the answer comes. Until then a command holds the model it
 * needs, or an id to look it up by.
 */
#include "world/characters/CharacterCommands.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/quests/Quests.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/quests/QuestModel.h"
#include "features/quests/QuestsHandler.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"
#include "net/CommandTypes.h"
#include "net/ServerResponse.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/AvatarModel.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/work/HiringPlanModel.h"
#include "world/characters/work/SendHelpers.h"
#include "world/locations/LocationsHandler.h"
#include "world/objects/FakeWorkTargetModel.h"

// May give null, so the result has to be tested before use.
static LocationsHandler* Locations(IUserData* userData) { return As<LocationsHandler>(userData->locationHandler()); }
// By the time of the answer the player may do something else.
static void CloseMovePanel(IUserData* userData) {
    // CloseAllPanels doesn't choose, hence the test: without it, a window that the player has
    // opened since would be shut too. The interface itself may be missing.
    if (auto* ui = userData->uiModel(); ui && ui->panelModel->isMovePanelOpen()) ui->CloseAllPanels();
}
// He isn't coming, and there is nothing left to put down.
static void SendAway(CharacterModel* character, IUserData* userData) {
    character->Remove(true);
    CloseMovePanel(userData);
}
static void NoCharacters(const std::string& name, const AbstractCommand& command) {
    Logger::LogWarn(name + ". Update characters data is null. " + command.ToString());
}

// Buying

CharacterBuyCommand::CharacterBuyCommand(CharacterModel* target)
    : DropLootCommand(CommonCommandTypes::CHARACTER_BUY, {{"character_id", target->libraryId()}}), target(target) {}
CharacterBuyCommand::~CharacterBuyCommand() = default;
// The character was put down before the server was asked, so a refusal has to take it off the map
// again.
void CharacterBuyCommand::ProcessErrorResponse() { SendAway(target, userData); }

void CharacterBuyCommand::OnUpdateCharacters(const Records<RawCharacterLocationData>& characters) {
    // An answer without characters is logged and goes no further: the character isn't updated and
    // the panel isn't closed from here.
    if (characters.empty()) return Logger::LogWarn("CharacterBuyCommand. Update characters data is null");
    // Passes the character that the player has put down along with the records, as it is on the
    // map already. Hiring calls AddNewCharacters instead.
    userData->locationHandler()->UpdatePlacedCharacter(target, characters);
    CloseMovePanel(userData);
}

RecruitBuyCommand::RecruitBuyCommand(CharacterModel* target, HiringPlanModel* plan)
    : DropLootCommand(CommonCommandTypes::CHARACTER_HIRE,
                      {{"character_id", target->libraryId()}, {"hiring_time", plan->time()}}),
      target(target),
      plan(plan) {}
RecruitBuyCommand::~RecruitBuyCommand() = default;
void RecruitBuyCommand::ProcessErrorResponse() { SendAway(target, userData); }

static void ReportHire(HiringPlanModel* plan, const std::string& place) {
    // Hires that cost no premium are not reported: an amount of 0 ends here, 5 goes to analytics
    // with the time and the place.
    if (const int premium = plan->GetPremiumCostAmount(); premium > 0)
        Analytics().HireCharacter(plan->characterId(), premium, plan->time(), place);
}

void RecruitBuyCommand::OnUpdateCharacters(const Records<RawCharacterLocationData>& characters) {
    if (characters.empty()) return NoCharacters("RecruitBuyCommand", *this);
    ReportHire(plan, "build_menu");
    userData->locationHandler()->UpdatePlacedCharacter(target, characters);
    CloseMovePanel(userData);
}

CharacterHireCommand::CharacterHireCommand(HiringPlanModel* model, std::optional<Point> characterStartPoint)
    : BaseCommand(CommonCommandTypes::CHARACTER_HIRE,
                  {{"character_id", model->characterId()}, {"hiring_time", model->time()}}),
      model(model),
      characterStartPoint(characterStartPoint) {}
CharacterHireCommand::~CharacterHireCommand() = default;

void CharacterHireCommand::OnUpdateCharacters(const Records<RawCharacterLocationData>& characters) {
    if (characters.empty()) return NoCharacters("CharacterHireCommand", *this);
    // Comes before onHireComplete, so the price is read before the plan hears of the hire.
    ReportHire(model, "recruit_window");
    auto hired = userData->locationHandler()->AddNewCharacters(characters, characterStartPoint);
    // The answer may bring others along. They are added to the location like the rest, but
    // listeners don't hear of them: if the plan is for 7 and the answer brings 7, 7 and 12, the
    // signal passes two. Striking one out of this list doesn't take him off the map.
    std::erase_if(hired, [this](auto& one) { return one->libraryId() != model->characterId(); });  // a quest's guest
    // Fires even if the filter has left nobody, so a listener must be ready for an empty list.
    onHireComplete.Invoke(hired);
}

// Houses

CharacterSettleCommand::CharacterSettleCommand(int objectId, int characterId)
    : BaseCommand(CommonCommandTypes::CHARACTER_SETTLE, {{"object_id", objectId}, {"character_id", characterId}}) {}

// The location is noted here, when the command is made, because ProcessUpdate moves the character
// before it compares. Make the command while he is still in his old place.
CharacterResettleCommand::CharacterResettleCommand(int objectId, CharacterModel* character)
    : BaseCommand(CommonCommandTypes::CHARACTER_RESETTLE,
                  {{"object_id", objectId}, {"character_id", character->instanceId()}}),
      objectId(objectId),
      character(character),
      locationId(character->locationId()) {}
CharacterResettleCommand::~CharacterResettleCommand() = default;

void CharacterResettleCommand::ProcessUpdate(ServerResponse& response) {
    // Goes before the base step, so the rest of the answer meets a character who has already
    // moved.
    character->ChangeCharacterLocation(objectId);
    BaseCommand::ProcessUpdate(response);
    // From location 2 to 2 there is nothing left to do; from 2 to 5 the counts are renewed and the
    // character gets a view. The avatar stops here in both cases.
    if (character->locationId() == locationId || As<AvatarModel>(character)) return;
    if (auto* locations = Locations(userData)) locations->UpdateLocationCharacterCount();
    character->AddCharacterView(false);
}

CharacterEvictCommand::CharacterEvictCommand(int characterId)
    : BaseCommand(CommonCommandTypes::CHARACTER_EVICT, {{"character_id", characterId}}) {}

// Names and quests

CharacterNameSetCommand::CharacterNameSetCommand(int instanceId, std::string characterName)
    : BaseCommand(CommonCommandTypes::CHARACTER_NAME_SET,
                  {{"user_character_id", instanceId}, {"name", std::move(characterName)}}),
      instanceId(instanceId) {}

void CharacterNameSetCommand::ProcessUpdate(ServerResponse& response) {
    // The answer is applied first, so that the texts refreshed below can take up what it has
    // changed.
    BaseCommand::ProcessUpdate(response);
    Library::Instance().UpdateLanguages();  // names of quests may speak of him
}

// Whoever shows the new name already takes it back.
void CharacterNameSetCommand::ProcessErrorResponse() {
    // Sending didn't touch the name in the model, so the signal is enough to make listeners read
    // the old one again. The character is looked up by id because he may be gone by now.
    if (auto* character = userData->locationHandler()->GetCharacter(instanceId)) character->nameChangedSignal.Invoke();
}

CharacterAddQuestCommand::CharacterAddQuestCommand(CharacterModel* target)
    : BaseCommand(CommonCommandTypes::CHARACTER_ADD_QUEST, {{"user_character_id", target->instanceId()}}) {}

void CharacterAddQuestCommand::OnUpdateQuests(const Records<RawUserQuestData>& quests) {
    // Has to come first: the loop below asks the handler for models of the quests that this answer
    // brings.
    BaseCommand::OnUpdateQuests(quests);
    auto* handler = As<QuestsHandler>(userData->questsHandler());
    if (!handler) return;
    for (auto& [id, record] : quests) {
        Ref<QuestModel> quest = handler->GetQuestModel(id);
        // Passing over a quest doesn't end the search: if the first has a start dialog and the
        // second has none, the second one opens.
        if (!quest || !quest->IsCharacterQuest() || quest->staticModel->startDialog || quest->staticModel->viewDialog)
            continue;  // who has something to say shows it himself
        Ticker::SetTimeout(
            [handler = Weak(handler), quest] {
                // The handler is held weakly and may be gone when the time is up, hence the test.
                // The quest is held by the closure, so it is still there.
                if (handler) handler->ShowQuestBookWindow(quest);
            },
            600);
        // One answer opens one book at most: of three quests that fit, the first in the records is
        // taken.
        return;
    }
}

// Work for quests

FakeWorkStartCommand::FakeWorkStartCommand(int conditionId, int characterId, FakeWorkTargetModel* target)
    : BaseCommand(CommonCommandTypes::FAKE_WORK_START,
                  {{"condition_id", conditionId}, {"bot_id", characterId}, {"user_object_id", target->instanceId()}}),
      characterId(characterId) {
    SendHelpers(this, {characterId});
}

void FakeWorkStartCommand::OnHandleComplete() {
    // Looked up again on completion, because he may have gone meanwhile. If he has, or if he is
    // not on the active location, nothing is shown.
    auto* character = userData->locationHandler()->GetCharacter(characterId);
    if (character && character->IsOnActiveLocation()) character->ShowOnMap({}, false, true);
}

FakeWorkSkipCommand::FakeWorkSkipCommand(int instanceId)
    : BaseCommand(CommonCommandTypes::FAKE_WORK_SKIP, {{"user_object_id", instanceId}}) {}
