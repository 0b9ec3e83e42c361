/*
 * Shows what helping at a neighbour's object may bring, as a hint beside the object and a second
 * card on the object itself. The hint creates that card on first need, hands it the same target
 * and places it anew each late frame. A tap on either ends in one helper, which runs the object's
 * social action unless the pointer has moved too far.
 */
#include "features/hud/hints/StockSocialHint.h"
#include "app/base/Translator.h"
#include "data/economy/RandomSets.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
#include "ui/controls/TextField.h"
#include "ui/lists/SimpleItemLoader.h"
#include "world/entities/ObjectModel.h"
#include "world/input/LocationInputController.h"

PARTS(CollectionResourcesSocialHint, UIComponent, title, randomsLoader)
PARTS(StockSocialHint, CostHint, rewardsField)
TEMPLATE(CollectionResourcesSocialHint, "Prefabs/Items/CollectionResourcesSocialHint")
TEMPLATE(StockSocialHint, "Prefabs/Hints/StockSocialHint")

static constexpr float resourcesBelowMiddle = 30;

// Who begins on a card to move the map doesn't help.
static void HelpByTap(ObjectModel* object, const PointerEvent& event) {
    const float moved = (event.position - event.pressPosition).length();
    if (object && moved <= LocationInputController::MoveTolerance) object->ExecuteSocialUseAction();
}

void CollectionResourcesSocialHint::OnCreate() {
    UIComponent::OnCreate();
    title->SetText(Translate("ui_chance_to_get"));
    randomsLoader->Init("user-random-reward-small");
    // The list takes no hits itself, so that a tap on an icon counts as a tap on the card.
    randomsLoader->SetHitAreaEnabled(false);
}

void CollectionResourcesSocialHint::DrawView(const std::vector<Ref<RandomSetChoice>>& randoms) {
    // The sizes go together, with icons 72 wide: three with gaps of 30 take 276 and four with gaps
    // of 10 take 318, both within 352. Five take 400, which needs the 416.
    node->Need<SizeHint>()->preferred.x = randoms.size() < 5 ? 352 : 416;
    randomsLoader->node->Need<Row>()->spacing.x = randoms.size() < 4 ? 30 : 10;
    randomsLoader->SetData({randoms.begin(), randoms.end()});
    randomsLoader->DrawLoader();
    // The items are sized after DrawLoader, for the loop goes over those the loader holds by then.
    for (int i = 0; i < randomsLoader->totalItemCount(); ++i)
        randomsLoader->GetItem(i)->node->Need<SizeHint>()->preferred = {72, 72};
}

void CollectionResourcesSocialHint::OnPointerClick(PointerEvent& event) { HelpByTap(model, event); }

void CollectionResourcesSocialHint::AfterRemovedFromStage() {
    UIComponent::AfterRemovedFromStage();
    if (randomsLoader) randomsLoader->Clear();
}

void StockSocialHint::OnCreate() {
    CostHint::OnCreate();
    rewardsField->Init("resource-reward-small-with-x");
    rewardsField->SetHitAreaEnabled(false);  // a tap on them helps, too
}

void StockSocialHint::SetRewards(const std::vector<Ref<CostModel>>& rewards) { rewardsField->SetData(rewards); }

// It stands on the object itself, below the hint.
void StockSocialHint::SetRewardResources(const std::vector<Ref<RandomSetChoice>>& randoms) {
    // The card is made once and kept; later calls only renew its target and its choices.
    if (!rewardResources) {
        const char* path = "Prefabs/Items/CollectionResourcesSocialHint";
        rewardResources = Templates::Create<CollectionResourcesSocialHint>(path, node);
        // It is a child of the hint but is placed by hand, so the hint's layout must leave it out.
        rewardResources->node->Need<SizeHint>()->ignore = true;
    }
    rewardResources->model = target;
    rewardResources->DrawView(randoms);
}

void StockSocialHint::OnLateFrame() {
    // The base goes first: it picks the side and the position that are read and corrected below.
    CostHint::OnLateFrame();
    ObjectModel* object = target;
    Camera* camera = Camera::main();
    if (!rewardResources || !object || !object->HasObjectTarget() || !camera) return;
    const Vec2 place = camera->worldToScreen(object->GetCenterObjectPoint() - Vec2{0, resourcesBelowMiddle});
    if (node->pivot().y == 1) {  // it has opened below the object: then it keeps below that card, too
        SceneObject* card = rewardResources->node;
        const float scale = node->worldMatrix().scale();
        // This is the card's lower edge less a gap of 40. At scale 1, with place.y 400, height 100
        // and pivot 0.5, foot is 310, and the hint's top may not be higher.
        const float foot = place.y - (card->size().y * card->pivot().y + 40) * scale;
        const Vec2 own = node->worldPosition();
        node->SetWorldPosition({own.x, std::min(own.y, foot)});
    }
    // The card is placed last, because moving its parent, the hint, would carry it along.
    rewardResources->node->SetWorldPosition(place);
}

void StockSocialHint::OnPointerClick(PointerEvent& event) { HelpByTap(target, event); }
