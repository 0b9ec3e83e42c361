/*
 * Declares the hints for buildings with people in them: a base with pictures, names and a slot
 * text, and kinds that add a timer or the rows of a queue. Filling and showing are mostly separate
 * calls, but setting the characters also updates their visibility, through a virtual method that
 * derived hints change.
 */
#pragma once
#include "features/hud/hints/ObjectHints.h"

// Who lives in a building, and how much room is left.
class DwellingHint : public ObjectHintBase {
public:
    using Characters = std::vector<Ref<CharacterModel>>;
    virtual void SetCharacters(const Characters& characters);
    // DrawCharacters ends in this call, so an override also runs whenever characters are set.
    virtual void ShowCharacters(bool value);
    void SetSlotInfo(const std::string& text);

    Ref<CharacterIconHintDecorator> characterIcons;
    Ref<CharacterHintDecorator> charactersField;
    Ref<TextHintDecorator> slotField;

protected:
    // The first alias is for a single character, the second for two or more.
    void DrawCharacters(const Characters& characters, const std::string& singleAlias, const std::string& pluralAlias);

private:
    VIEW(DwellingHint)
};

// Who builds, and how long that takes.
class UnderConstructionHint : public DwellingHint {
public:
    // A null timer is refused with a logged error, and the one before it goes on.
    void SetTimer(BaseTimer* timer) { timerField->SetTimer(timer); }
    void SetLabel(const std::string& text);
    void SetCharacters(const Characters& characters) override;
    void ShowFields(bool value);

    Ref<TextTimerHintDecorator> timerField;

private:
    VIEW(UnderConstructionHint)
};

// Who works in a building, and for how long.
class WorkerHint : public DwellingHint {
public:
    // Null is allowed here: the line stops counting and hides.
    void SetTimer(BaseTimer* timer) { timerField->SetTimer(timer); }
    void SetCharacters(const Characters& characters) override;
    void ShowCharacters(bool value) override;
    void ShowTimer(bool value) { timerField->SetVisible(CheckShowAccess(value)); }

    Ref<TimerHintDecorator> timerField;

private:
    VIEW(WorkerHint)
};

// What waits in a queue, what is ready, and how many slots are free.
class QueueFactoryHint : public WorkerHint {
public:
    void SetInQueueProperties(int value, const std::string& iconUrl);
    void SetResultProperties(int value, const std::string& iconUrl);
    // False also clears the row, not just hides it.
    void SetInQueueVisibility(bool value) { ShowRow(inQueueField, value); }
    void SetResultVisibility(bool value) { ShowRow(resultField, value); }
    void SetFreeSlotAmount(const std::string& text);
    // Goes past WorkerHint's version, which would switch the timer as well; here the timer has to
    // be shown through ShowTimer.
    void ShowCharacters(bool value) override { DwellingHint::ShowCharacters(value); }
    void Clear();
    void ShowEmpty();
    void OnCreate() override;

    Ref<QueueFactoryResultHintDecorator> inQueueField, resultField;
    Ref<TextHintDecorator> freeSlotField;

private:
    void ShowRow(QueueFactoryResultHintDecorator* row, bool value);
    VIEW(QueueFactoryHint)
};
