/*
 * Pays for opening an area or recruiting a character by sending a server command together with its
 * costs. What the server returns is stored or turned into characters as the update arrives, while
 * the visible results, such as the reward window or the newcomers' walk to the avatar, wait for
 * OnHandleComplete. The commands hold a Ref to their model, so it outlives the wait for the
 * answer. Both actions need a target of their own model type, since they use the cast result
 * directly.
 */
#include "world/actions/UnlockActions.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "foundation/Logger.h"
#include "net/Command.h"
#include "net/CommandTypes.h"
#include "net/ServerResponse.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/AvatarModel.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/work/WorkersController.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/AreaUnlockModel.h"
#include "world/objects/CharacterUnlockModel.h"
#include "world/windows/ObjectWindowModels.h"

namespace {
class AreaUnlockCommand : public BaseCommand {
public:
    explicit AreaUnlockCommand(AreaUnlockModel* model)
        : BaseCommand(CommonCommandTypes::AREA_UNLOCK, {{"user_object_id", model->instanceId()}}), model(model) {}

protected:
    void ProcessUpdate(ServerResponse& response) override {
        BaseCommand::ProcessUpdate(response);
        // The objects are moved out after the base class has handled the response, because the
        // move leaves nothing in response.objects to rely on. OnHandleComplete passes them on.
        updatedObjects = std::move(response.objects);
    }
    void OnHandleComplete() override {
        auto news = New<EntityUnlockRewardWindowModel>(model->GetUnlockRewardData());
        // The map arrow waits until the reward window closes. The handler is added before
        // ShowWindow, so it is in place whenever the window goes away.
        if (model->needShowMapWindowAfterUnlock())
            news->closeSignal.Add(model.get(), [model = model.get()] { model->ShowMapHelperArrow(); }, 0, true);
        userData->uiModel()->ShowWindow(news);
        model->UpdateBubble();  // there is nothing left to pay
        Analytics().UnlockArea(model->GetUnlockAreaId());
        userData->locationHandler()->HandleObjectsAfterAreaUnlock(updatedObjects);
    }

private:
    const Ref<AreaUnlockModel> model;
    UserObjects updatedObjects;
};

class CharacterUnlockCommand : public BaseCommand {
public:
    CharacterUnlockCommand(CharacterUnlockModel* model, Point startPoint)
        : BaseCommand(CommonCommandTypes::CHARACTER_UNLOCK, {{"user_object_id", model->instanceId()}}),
          model(model),
          startPoint(startPoint) {
        once = true;
    }
    void HandleError(const SocketCommandError& error) override {
        // The match is a case-sensitive search within the message: "recruit_limit" would count,
        // "Limit" would not. Other errors show no notification here but still go through the two
        // calls below.
        if (error.message.find("limit") != std::string::npos)
            userData->uiModel()->ShowErrorNotification(Translate("ui_notification_error_recruit_limit_reached"));
        GiveBack();
        ProcessErrorResponse();
    }

protected:
    void ProcessErrorResponse() override { model->changeStateSignal.Invoke(); }
    void OnUpdateCharacters(const Records<RawCharacterLocationData>& characters) override {
        // An empty update leaves newCharacters as it was, so after a lone empty update
        // OnHandleComplete has no one to announce.
        if (characters.empty()) {
            Logger::LogWarn("CharacterUnlockCommand. Update characters data is null. " + ToString());
            return;
        }
        newCharacters = userData->locationHandler()->AddNewCharacters(characters, startPoint);
    }
    void OnHandleComplete() override {
        for (auto& character : newCharacters) {
            character->AnnounceUnlock();
            AvatarModel* avatar = userData->locationHandler()->GetAvatar();
            character->MoveToPosition(avatar->isoX(), avatar->isoY(), true);
            character->SetMovementArea(avatar->bounds, 2, true);
        }
    }

private:
    const Ref<CharacterUnlockModel> model;
    const Point startPoint;
    std::vector<Ref<CharacterModel>> newCharacters;
};
}  // namespace

AreaUnlockAction::AreaUnlockAction(AreaUnlockModel* target, IUserData* userData)
    : AbstractObjectAction(target, userData) {
    soundType = "unlock";
}
void AreaUnlockAction::AfterExecute() {
    auto* area = As<AreaUnlockModel>(target);
    Send(New<AreaUnlockCommand>(area), area->GetUnlockCosts());
}

CharacterUnlockAction::CharacterUnlockAction(CharacterUnlockModel* target, IUserData* userData,
                                             Point characterStartPoint)
    : AbstractObjectAction(target, userData), characterStartPoint(characterStartPoint) {
    soundType = "unlock";
}
void CharacterUnlockAction::Execute() {
    auto* stranger = As<CharacterUnlockModel>(target);
    auto command = New<CharacterUnlockCommand>(stranger, characterStartPoint);
    // The worker controller gets the command before it is sent, so it already knows of it when the
    // answer comes.
    userData->locationHandler()->workerController()->KeepPlace(command, stranger->GetCharacter());
    Send(command, stranger->GetUnlockCosts());
}
