/*
 * Converts the raw record of a merge board into attributes ready for use. Apply copies the chip
 * sets, keeps one reward and has CreateLayout turn file ids into URLs through the Library.
 */
#include "data/objects/MergeGames.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"

static MergeMiniGameLayoutConfig CreateLayout(const RawMergeMiniGameLayoutConfig& raw) {
    auto url = [](int fileId) { return Library::Instance().GetFileUrl(fileId); };
    return {
        .openDeckImageUrl = url(raw.open_deck_image_file_id),
        .closeDeckImageUrl = url(raw.close_deck_image_file_id),
        .mainRewardImageUrl = url(raw.main_reward_image_file_id),
        .deckAnimationUrl = url(raw.deck_animation_file_id),
        .bubbleReadyImageUrl = url(raw.bubble_ready_image_file_id),
        .bubbleWaitImageUrl = url(raw.bubble_wait_image_file_id),
        .bubbleReadyImageName = raw.bubble_ready_image_name,
        .bubbleWaitImageName = raw.bubble_wait_image_name,
    };
}

void MergeMiniGameAttributes::Apply(const RawObjectAttributes& raw) {
    SingleStateAttributes::Apply(raw);
    auto& record = dynamic_cast<const RawMergeMiniGameAttributes&>(raw);
    chipSets = record.chip_sets;
    // Only the first reward is kept; with an empty list there is no front to read, and mainReward
    // stays at its default.
    if (!record.rewards.empty()) mainReward = CostData(record.rewards.front());
    // Without a layout its URLs and names stay empty.
    if (record.layout_config) layoutConfig = CreateLayout(*record.layout_config);
}
