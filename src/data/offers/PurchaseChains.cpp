/*
 * Builds purchase chains and their window settings from raw records. Texts and the button colour
 * are copied as they are, while picture ids become URLs through the library, so the library must
 * be able to resolve files before a chain is built.
 */
#include "data/offers/PurchaseChains.h"
#include "data/library/Library.h"

PurchaseChainUIConfig::PurchaseChainUIConfig(const RawPurchaseChainUIConfig& raw)
    : windowHeaderTextAlias(raw.window_header_alias),
      windowDescriptionAlias(raw.window_description_alias),
      windowTimerTextAlias(raw.window_timer_text_alias),
      finalMessageHeaderAlias(raw.final_message_header_alias),
      finalMessageDescriptionAlias(raw.final_message_description_alias),
      quickAccessButtonBackgroundColor(raw.quick_access_button_background_color) {
    Library& library = Library::Instance();
    cardGiftBackgroundImageURL = library.GetFileUrl(raw.mobile_card_gift_background_image_id);
    cardPurchaseBackgroundImageURL = library.GetFileUrl(raw.mobile_card_purchase_background_image_id);
    pathToCardImageURL = library.GetFileUrl(raw.path_to_card_image_id);
    finalMessageImageURL = library.GetFileUrl(raw.final_message_image_id);
    quickAccessButtonImageURL = library.GetFileUrl(raw.quick_access_button_image_id);
}

// The settings are demanded through Need, not replaced by defaults, and the items are copied in
// the order in which they were read.
PurchaseChainData::PurchaseChainData(const RawPurchaseChainData& raw)
    : id(raw.id), alias(raw.alias), items(raw.items), uiConfig(Need(raw.ui_config, "ui_config")) {}
