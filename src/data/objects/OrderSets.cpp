/*
 * Fills the attributes of an order set and supplies its texts and image URLs on demand. Apply
 * resolves states and wraps raw parts in small objects; those translate an alias or look up a URL
 * at the first request and keep the result for later ones. An empty commentator list or a missing
 * ui block only causes a warning, but a ui block without images is an error.
 */
#include "data/objects/OrderSets.h"
#include "app/base/Translator.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "foundation/Logger.h"
#include "net/UserObjectData.h"

std::string OrderCommentatorData::iconUrl() {
    // An empty string marks a URL that has not been looked up yet.
    if (_iconUrl.empty()) _iconUrl = Library::Instance().GetFileUrl(iconFileId);
    return _iconUrl;
}

std::string OrderSetAliasData::Text(const std::string& alias) {
    std::string* known = texts.Find(alias);
    // An unknown alias is stored and returned in one expression. An empty alias yields an empty
    // text without a call to Translate, and that too is remembered.
    return known ? *known : texts[alias] = alias.empty() ? "" : Translate(alias);
}
std::string OrderSetAliasData::GetShareDescription(const Dictionary<std::string, std::string>& replacements) const {
    // Not kept in texts, since the result depends on the replacements.
    return Translate(aliases.share_description, replacements);
}

std::string OrderSetImagesData::ChestUrl() {
    if (_chestUrl.empty()) _chestUrl = Library::Instance().GetFileUrl(images.chest_file_id);
    return _chestUrl;
}

void OrderSetAttributes::Apply(const RawObjectAttributes& raw) {
    AbstractObjectAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawOrderSetAttributes&>(raw);
    stateActive = GetState(record.active_state_id);
    stateWait = GetState(record.wait_state_id);
    stateFull = GetState(record.full_state_id);
    commentators = record.commentators;
    nextOrdersAmount = record.next_orders;
    maxOrdersAmount = record.max_orders;
    randomResourceIds = record.random_resource_ids;
    // Emptied first, so a second Apply replaces the list and does not add to it.
    orderCommentators.clear();
    for (auto& commentator : record.order_commentators)
        orderCommentators.push_back(New<OrderCommentatorData>(commentator));
    if (orderCommentators.empty()) Logger::LogWarn("[object attributes] OrderSetAttributes. empty order commentators");
    if (record.ui) {
        uiAliases = New<OrderSetAliasData>(record.ui->aliases);
        if (!record.ui->images) throw DataError("[object attributes] Order Set ui images must be not null");
        uiImages = New<OrderSetImagesData>(*record.ui->images);
    } else Logger::LogWarn("[object attributes] OrderSetAttributes. empty ui attributes");
    // Assigned on both paths, so null means that the record has no fake goals.
    fakeGoalsConfig =
        record.fake_character_goals ? New<FakeCharacterGoalsConfig>(*record.fake_character_goals) : nullptr;
}

std::unique_ptr<RawUserObjectData> OrderSetObjectData::GetDefaultUserObjectData(bool flipped) const {
    // The member pointer names the part of the user record that belongs to order sets.
    return CreateUserObjectData(&RawOrderSetUserObjectData::order_set, flipped);
}
GraphicStateData* OrderSetObjectData::GetDefaultConstructedState() const {
    return AttributesAs<OrderSetAttributes>().stateActive;
}
