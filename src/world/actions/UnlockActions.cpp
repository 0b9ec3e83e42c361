#include "world/actions/UnlockActions.h"
#include "app/IUserData.h"
#include "app/Translator.h"
#include "net/Command.h"
#include "net/CommandTypes.h"
#include "net/ServerResponse.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/CharacterModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/AreaObjects.h"
#include "world/windows/ObjectWindowModels.h"

namespace {
class AreaUnlockCommand : public BaseCommand {
public:
    explicit AreaUnlockCommand(AreaUnlockModel* model) : BaseCommand(CommonCommandTypes::AREA_UNLOCK), model(model) {}

protected:
    void GetParams() override { payload["user_object_id"] = model->instanceId(); }
    void ProcessUpdate(ServerResponse& response) override {
        BaseCommand::ProcessUpdate(response);
        updatedObjects = std::move(response.objects);
    }
    void ProcessErrorResponse() override {
        model->SetProcessing(false);
        model->changeStateSignal.Invoke();
    }
    void OnHandleComplete() override {
        model->SetProcessing(false);
        userData->uiModel()->ShowWindow(New<EntityUnlockRewardWindowModel>(model->GetUnlockRewardData()));
        Analytics().UnlockArea(model->GetUnlockAreaId());
        if (model->needShowMapWindowAfterUnlock()) model->ShowMapHelperArrow();
        userData->locationHandler()->HandleObjectsAfterAreaUnlock(updatedObjects);
    }

private:
    const Ref<AreaUnlockModel> model;
    UserObjects updatedObjects;
};

class CharacterUnlockCommand : public BaseCommand {
public:
    CharacterUnlockCommand(CharacterUnlockModel* model, Point startPoint) : BaseCommand(CommonCommandTypes::CHARACTER_UNLOCK), model(model), startPoint(startPoint) {}
    void HandleError(const SocketCommandError& error) override {
        if (error.message.find("limit") != std::string::npos) userData->uiModel()->ShowErrorNotification(Translate("ui_notification_error_recruit_limit_reached"));
        BaseCommand::HandleError(error);
    }

protected:
    void GetParams() override { payload["user_object_id"] = model->instanceId(); }
    void ProcessErrorResponse() override { model->changeStateSignal.Invoke(); }
    void OnUpdateCharacters(const Records<RawCharacterLocationData>& characters) override {
        for (auto& character : userData->locationHandler()->AddNewCharacters(characters, startPoint)) {
            Analytics().UnlockCharacter(character->libraryId());
            EntityUnlockRewardData data{Translate("ui_share_character_unlock_header"),
                Translate("ui_share_character_unlock_description", {{"character_name", character->GetName()}}), model->GetLocationContextImageUrl(), model->GetIconUrl()};
            userData->uiModel()->ShowWindow(New<EntityUnlockRewardWindowModel>(std::move(data)));
            const Vec2 avatar = userData->locationHandler()->GetAvatarPosition();
            character->MoveToPosition(avatar.x, avatar.y, false);
        }
    }

private:
    const Ref<CharacterUnlockModel> model;
    const Point startPoint;
};
}

AreaUnlockAction::AreaUnlockAction(AreaUnlockModel* target, IUserData* userData) : AbstractObjectAction(target, userData) { soundType = "unlock"; }
void AreaUnlockAction::AfterExecute() { Send(New<AreaUnlockCommand>(As<AreaUnlockModel>(target))); }

CharacterUnlockAction::CharacterUnlockAction(CharacterUnlockModel* target, IUserData* userData, Point characterStartPoint)
    : AbstractObjectAction(target, userData), characterStartPoint(characterStartPoint) { soundType = "unlock"; }
void CharacterUnlockAction::Execute() { Send(New<CharacterUnlockCommand>(As<CharacterUnlockModel>(target), characterStartPoint)); }
