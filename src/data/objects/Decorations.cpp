/*
 * Fills decorations and "coming soon" objects from their records. A decoration accepts records of
 * other types and takes just the state from them, while a "coming soon" object insists on its own
 * type. For a decoration's own record, Apply also decides what a tap does.
 */
#include "data/objects/Decorations.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"

void DecorationAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    // Read by field name and before the cast, so that a record of another type still gives its
    // picture. If the value is missing or not an int, state stays null.
    if (Value id = raw.Get("state_id"); auto* stateId = id.As<int>()) state = GetState(*stateId);
    auto* record = dynamic_cast<const RawDecorationAttributes*>(&raw);
    if (!record) return;  // of a type without a definition of its own
    // A window wins over a hint when the record has both. An interaction of another type falls
    // through to the hint, and with neither the config stays null.
    if (record->interaction && record->interaction->type == INTERACTION_SHOW_WINDOW)
        interactionConfig = New<DecorationInteractionConfig>(*record->interaction);
    else if (!record->hint_message_alias.empty())
        interactionConfig = New<DecorationWithHintConfig>(record->hint_message_alias);
    // A missing value counts as 0 and means no support; anything above 0 means support.
    SupportDecorationAbove = record->support_decorations_above.value_or(0) > 0;
    HintMessageAlias = record->hint_message_alias;
}

GraphicStateData* DecorationObjectData::GetDefaultConstructedState() const {
    return AttributesAs<DecorationAttributes>().state;
}

void ComingSoonAttributes::Apply(const RawObjectAttributes& raw) {
    SingleStateAttributes::Apply(raw);
    // Throws std::bad_cast for a record of another type, unlike the decoration above.
    auto& record = dynamic_cast<const RawComingSoonAttributes&>(raw);
    descriptionAlias = record.description_alias;
    imageFileId = Need(record.image_file_id, "image_file_id");
}

GraphicStateData* ComingSoonObjectData::GetDefaultConstructedState() const {
    return AttributesAs<ComingSoonAttributes>().state;
}
std::string ComingSoonObjectData::imageUrl() const {
    return Library::Instance().GetFileUrl(AttributesAs<ComingSoonAttributes>().imageFileId);
}
