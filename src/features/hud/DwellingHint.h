#pragma once
#include "features/hud/ObjectHints.h"

// Who lives in a building, and how much room is left.
class DwellingHint : public ObjectHintBase {
public:
    using Characters = std::vector<Ref<CharacterModel>>;
    using ObjectHintBase::SetCharacters;
    virtual void SetCharacters(const Characters& characters);
    virtual void ShowCharacters(bool value);
    void SetSlotInfo(const std::string& text);
    void OnCreate() override;

    Ref<TextField> slotField;

protected:
    void ShowLine(TextField* line, const std::string& text);

private:
    VIEW(DwellingHint)
};

// Who works in a building, and for how long.
class WorkerHint : public DwellingHint {
public:
    using DwellingHint::SetCharacters;
    void SetCharacters(const Characters& characters) override;
    void ShowCharacters(bool value) override;
    void ShowTimer(bool value);
    VIEW(WorkerHint)
};

// What waits in a queue, what is ready, and how many slots are free.
class QueueFactoryHint : public WorkerHint {
public:
    void SetInQueueProperties(int value, const std::string& iconUrl);
    void SetResultProperties(int value, const std::string& iconUrl);
    void SetInQueueVisibility(bool value) { ShowRow(inQueueField, value); }
    void SetResultVisibility(bool value) { ShowRow(resultField, value); }
    void SetFreeSlotAmount(const std::string& text) { ShowLine(freeSlotField, text); }
    void ShowCharacters(bool value) override { DwellingHint::ShowCharacters(value); }
    void Clear();
    void ShowEmpty();
    void OnCreate() override;

    Ref<HintIcons> inQueueField;
    Ref<TextField> freeSlotField;

private:
    void ShowRow(HintIcons* row, bool value);
    VIEW(QueueFactoryHint)
};
