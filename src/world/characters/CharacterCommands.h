/*
 * Declares the requests about characters, each with the parts of the answer that it handles
 * itself. Those for a character already put on the map build on DropLootCommand and take him away
 * after an error; the others build on BaseCommand. Where the answer concerns a certain character
 * or plan, the command keeps a reference or an id for it.
 */
#pragma once
#include "engine/core/Signal.h"
#include "foundation/Point.h"
#include "net/Command.h"

class CharacterModel;
class FakeWorkTargetModel;
class HiringPlanModel;
class ObjectModel;

// The server takes the character that the player has put down, or it goes away again.
class CharacterBuyCommand : public DropLootCommand {
public:
    explicit CharacterBuyCommand(CharacterModel* target);
    ~CharacterBuyCommand() override;

protected:
    void OnUpdateCharacters(const Records<RawCharacterLocationData>& characters) override;
    void ProcessErrorResponse() override;

    // Keeps the character alive until the answer, which may be that he has to go.
    const Ref<CharacterModel> target;
};

// Sends the same command type as CharacterHireCommand, but for a recruit who is on the map
// already, so an error has somebody to remove.
class RecruitBuyCommand : public DropLootCommand {
public:
    RecruitBuyCommand(CharacterModel* target, HiringPlanModel* plan);
    ~RecruitBuyCommand() override;

protected:
    void OnUpdateCharacters(const Records<RawCharacterLocationData>& characters) override;
    void ProcessErrorResponse() override;

private:
    const Ref<CharacterModel> target;
    const Ref<HiringPlanModel> plan;
};

class CharacterHireCommand : public BaseCommand {
public:
    CharacterHireCommand(HiringPlanModel* model, std::optional<Point> characterStartPoint);
    ~CharacterHireCommand() override;

    // The list belongs to the command and ends with the call; whoever needs it later has to copy
    // it.
    Signal<const std::vector<Ref<CharacterModel>>&> onHireComplete;

protected:
    void OnUpdateCharacters(const Records<RawCharacterLocationData>& characters) override;

private:
    const Ref<HiringPlanModel> model;
    const std::optional<Point> characterStartPoint;
};

class CharacterSettleCommand : public BaseCommand {
public:
    // The dwelling comes first and the character second. Both are plain numbers, so the compiler
    // won't notice if they are swapped.
    CharacterSettleCommand(int objectId, int characterId);
};

class CharacterResettleCommand : public BaseCommand {
public:
    CharacterResettleCommand(int objectId, CharacterModel* character);
    ~CharacterResettleCommand() override;

protected:
    void ProcessUpdate(ServerResponse& response) override;

private:
    const int objectId;
    // Held as a model and not as an id, because the answer moves him and reads his location again.
    const Ref<CharacterModel> character;
    const int locationId;  // as it was
};

class CharacterEvictCommand : public BaseCommand {
public:
    explicit CharacterEvictCommand(int characterId);
};

class CharacterNameSetCommand : public BaseCommand {
public:
    CharacterNameSetCommand(int instanceId, std::string characterName);

protected:
    void ProcessErrorResponse() override;
    void ProcessUpdate(ServerResponse& response) override;

private:
    // Finds the character again after an error; the command doesn't keep him alive.
    const int instanceId;
};

class CharacterAddQuestCommand : public BaseCommand {
public:
    explicit CharacterAddQuestCommand(CharacterModel* target);

protected:
    void OnUpdateQuests(const Records<RawUserQuestData>& quests) override;  // the new one opens in the quest book
};

// A character at work for a quest.
class FakeWorkStartCommand : public BaseCommand {
public:
    FakeWorkStartCommand(int conditionId, int characterId, FakeWorkTargetModel* target);

protected:
    void OnHandleComplete() override;

private:
    const int characterId;
};

class FakeWorkSkipCommand : public BaseCommand {
public:
    // Takes the id of the object worked at, not of the character, as user_object_id does in
    // FakeWorkStartCommand.
    explicit FakeWorkSkipCommand(int instanceId);
};
