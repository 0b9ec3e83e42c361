/*
 * Lists the fields of the dialog records and looks up emotion images.
 */
#include "data/raw/Dialogs.h"
#include "engine/records/Record.h"

RECORD(ChooseOptionData, button_alias, type)
RECORD(SlotData, slot_id, actor_id, emotion)
RECORD(SlideData, id, text_alias, active_slot, slots, choose_options)
RECORD(DialogData, id, quest_id, object_id, on_event, slides)
RECORD(DialogActorData, id, name_alias, emotions_file_ids)

int DialogActorData::GetEmotionFileId(const std::string& emotion) const {
    auto* fileId = emotions_file_ids.Find(emotion);
    // An emotion without an entry gives 0, like one mapped to 0.
    return fileId ? *fileId : 0;
}
