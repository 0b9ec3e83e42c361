#pragma once
#include "features/quests/sets/QuestSetItems.h"
#include "ui/buttons/ButtonAttention.h"
#include "ui/buttons/Buttons.h"

class BaseQuestSetObjectModel;
class GameResource;
class ObjectTimerView;

// Shows one of several views that share a place; a new one fades in.
void ShowOnly(UIContainer* active, std::initializer_list<UIContainer*> layers);

// A set between two rounds. It may show what the next bonus can hold.
class QuestSetRestView : public UIComponent {
public:
    void SetRandoms(const std::vector<Ref<GameResource>>& resources);

    Ref<TextField> randomsLabel;
    Ref<SimpleItemLoader> randomsItemLoader;
    VIEW(QuestSetRestView)
};

class QuestSetStartView : public QuestSetRestView {
public:
    void Init() override;
    void SetDescription(const std::string& text) { label->SetText(text); }
    void AfterAddedToStage() override { attention.PulseAndShine(startButton->node, 0); }
    void AfterRemovedFromStage() override { attention.Stop(); }

    Signal<> startSignal;
    Ref<TextField> label;
    Ref<ButtonSimpleWithLabel> startButton;

private:
    void OnStartClick() { startSignal.Invoke(); }

    ButtonAttention attention;
    VIEW(QuestSetStartView)
};

class QuestSetCooldownView : public QuestSetRestView {
public:
    void Init() override;
    void UpdateTimer(const BaseTimer* timer, int skipPrice);
    void SetSkipButtonEnabled(bool value) { skipButton->SetVisible(value); }

    Signal<> skipSignal;
    Ref<ObjectTimerView> timeLeftView;
    Ref<ButtonSimplePremium> skipButton;

private:
    void OnSkipClick() { skipSignal.Invoke(); }
    VIEW(QuestSetCooldownView)
};

// The quests of a set that runs.
class QuestSetActiveView : public UIComponent {
public:
    void Init() override { loader->Init(); }
    void SetModel(BaseQuestSetObjectModel* value);  // none lets go of it
    virtual void DrawView();
    void DrawListInactive() { loader->SetAlpha(0.5f); }

    Ref<QuestSetItemLoader> loader;

protected:
    virtual void AfterDrawList();

    Ref<BaseQuestSetObjectModel> _model;

private:
    void DrawQuestList();

    std::vector<Ref<QuestSetModel>> shownQuests;
    VIEW(QuestSetActiveView)
};
