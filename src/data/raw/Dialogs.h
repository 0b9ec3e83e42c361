/*
 * Models a dialog as a list of slides, each with its slots and options; actors stand apart and map
 * emotions to files. The camel-case methods read the snake-case members, some with a default.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "engine/core/Dictionary.h"

// A dialog is used as it is read: it has no definition of its own.
struct ChooseOptionData {
    std::string button_alias, type;
};

struct SlotData {
    int slotId() const { return slot_id; }
    int actorId() const { return actor_id; }

    int slot_id = 0, actor_id = 0;
    std::string emotion;
};

struct SlideData {
    int activeSlot() const { return active_slot; }
    const std::string& textAlias() const { return text_alias; }
    const std::vector<ChooseOptionData>& chooseOptions() const { return choose_options; }

    int id = 0;
    std::string text_alias;
    int active_slot = 0;
    std::vector<SlotData> slots;
    std::vector<ChooseOptionData> choose_options;
};

struct DialogData {
    // A missing id reads as 0; look at quest_id itself to tell the two apart.
    int questId() const { return quest_id.value_or(0); }
    int objectId() const { return object_id.value_or(0); }
    const std::string& onEvent() const { return on_event; }

    int id = 0;
    std::optional<int> quest_id, object_id;
    // QuestData::SetDialogs compares this with the QuestEvent strings to choose the dialog's place
    // in the quest.
    std::string on_event;
    std::vector<SlideData> slides;
};

struct DialogActorData {
    const std::string& nameAlias() const { return name_alias; }
    int GetEmotionFileId(const std::string& emotion) const;

    int id = 0;
    std::string name_alias;
    Dictionary<std::string, int> emotions_file_ids;
};
