#pragma once
#include "net/Command.h"
#include "net/commands/WindowCollectLootCommand.h"

class EpisodeModel;

// Its episode takes no other request until the answer is there.
class EpisodeCommand : public BaseCommand {
public:
    EpisodeCommand(std::string name, EpisodeModel* episode);

protected:
    const Ref<EpisodeModel> episode;
};

class EpisodeStart : public EpisodeCommand {
public:
    explicit EpisodeStart(EpisodeModel* episode);

protected:
    void OnHandleComplete() override;
};

class EpisodeProlong : public EpisodeCommand {
public:
    EpisodeProlong(EpisodeModel* episode, int time);

protected:
    void OnHandleComplete() override;
};

class EpisodeComplete : public EpisodeCommand {
public:
    explicit EpisodeComplete(EpisodeModel* episode);

protected:
    void OnHandleComplete() override;
};

// Its time is up.
class EpisodeTrigger : public EpisodeCommand {
public:
    explicit EpisodeTrigger(EpisodeModel* episode);

protected:
    void ProcessUpdate(ServerResponse& response) override;
};

class EpisodeGeneratorUser : public WindowCollectLootCommand {
public:
    explicit EpisodeGeneratorUser(EpisodeModel* episode);
};

// The player leaves a completed episode before its time is over, for the next one.
class EpisodeAfterCompleteCooldownSkipCommand : public BaseCommand {
public:
    EpisodeAfterCompleteCooldownSkipCommand(const EpisodeModel* episode, const EpisodeModel* next);

protected:
    void OnHandleComplete() override;

private:
    const int next;
};
