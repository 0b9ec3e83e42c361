/*
 * Builds and fills the tiles that show gained resources, and ties their classes to prefab paths.
 * The OnCreate methods give a tile a default look where its prefab has brought no parts, and Init
 * binds it to a model. ResourceRewardBig listens to its cost from Init until Clear and shows the
 * cost's delta less a held-back share, which the count-up animation releases bit by bit.
 * FakeResourceRewardSmall needs no resource: it draws the sprite and number of a FakeResource,
 * which names the prefab path itself.
 */
#include "features/rewards/RewardItems.h"
#include <stdexcept>
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/LootModel.h"
#include "foundation/AnimationUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/images/Effects.h"
#include "ui/images/Icon.h"
#include "ui/images/ImageLoader.h"

// ResourceRewardWithoutText and ResourceRewardSmall are each registered for two paths, so a change
// to either class affects both of its prefabs.
PARTS(ResourceRewardBig, ResourceItem)
PARTS(ResourceRewardWithoutText, ResourceRewardBig)
PARTS(ResourceRewardSmall, CostItemBase)
PARTS(ResourceRewardSmallWithX, ResourceRewardSmall)
PARTS(ResourceRewardWithX, CostItemBase)
TEMPLATE(ResourceRewardBig, "Prefabs/Items/Resource/ResourceRewardBig")
TEMPLATE(ResourceRewardWithoutText, "Prefabs/Items/Resource/ResourceRewardWithoutText")
TEMPLATE(ResourceRewardWithoutText, "Prefabs/Items/Resource/ResourceRewardBigWithoutText")
TEMPLATE(ResourceRewardWithX, "Prefabs/Items/Resource/ResourceRewardWithX")
TEMPLATE(ResourceRewardSmall, "Prefabs/Items/Resource/Cost/ResourceRewardSmall")
TEMPLATE(ResourceRewardSmall, "Prefabs/Items/Resource/Cost/ResourceRewardSmallReversed")
TEMPLATE(ResourceRewardSmallWithX, "Prefabs/Items/Resource/Cost/ResourceRewardSmallWithX")

void ResourceRewardBig::OnCreate() {
    // Only a tile with neither picture nor text gets this default size; one that has parts keeps
    // the size it came with.
    if (!imageLoader && !description) node->SetSize({110, 110});
    BecomeAmountChip();
    ResourceItem::OnCreate();
}

void ResourceRewardBig::Init(IRenderableItem* renderedModel) {
    baseModel = renderedModel;
    // Must come before cost is replaced: a reused tile would otherwise go on hearing changes of
    // its former cost.
    if (cost) cost->changeDeltaSignal.Remove(this, &ResourceRewardBig::OnChangeDeltaSignal);
    auto* loot = As<LootModel>(renderedModel);
    // The model is either loot that carries a cost or the cost itself; both end up as the same
    // CostModel here.
    cost = loot ? static_cast<CostModel*>(loot->cost) : As<CostModel>(renderedModel);
    ResourceItem::Init(cost ? static_cast<GameResource*>(cost->resource) : nullptr);
    cost->changeDeltaSignal.Add(this, &ResourceRewardBig::OnChangeDeltaSignal);
    // A reused tile forgets what was held back for its former cost, so the number starts at the
    // full delta.
    heldBack = 0;
    delta = cost->GetDelta();
}

void ResourceRewardBig::Init(IRenderableItem* renderedModel, float size) {
    node->SetSize({size, size});
    Init(renderedModel);
}

// Ends the listening but leaves cost set, so ChangeAmount still reaches the cost while this tile
// no longer follows it.
void ResourceRewardBig::Clear() {
    ResourceItem::Clear();
    if (cost) cost->changeDeltaSignal.Remove(this, &ResourceRewardBig::OnChangeDeltaSignal);
}

Texture* ResourceRewardBig::texture() const { return imageLoader ? imageLoader->texture() : nullptr; }

// The number is worked out afresh from the cost each time: with a delta of 50 and 20 held back it
// shows 30.
void ResourceRewardBig::OnChangeDeltaSignal() {
    delta = cost->GetDelta() - heldBack;
    RefreshAmount();
}

// Amounts add up instead of replacing each other, so what was held has to be released by the same
// total. Holding 20 and then passing -5 leaves 15 out of the number.
void ResourceRewardBig::HoldBack(int amount) {
    heldBack += amount;
    OnChangeDeltaSignal();
}

// The count ends at its full amount, seen or not.
void ResourceRewardBig::AfterRemovedFromStage() {
    if (doubleAmountAnimation) doubleAmountAnimation->Kill(true);
    ResourceItem::AfterRemovedFromStage();
}

// Call it after the cost has grown. Finishing a running count first releases the rest of its
// held-back amount; otherwise that rest would stay out of the number for good.
void ResourceRewardBig::RunChangeAmountAnimation(int more) {
    if (doubleAmountAnimation) doubleAmountAnimation->Kill(true);
    HoldBack(more);
    // Each step releases only what is new since the last one. If the cost went from 50 to 70,
    // holding back 20 shows 50; a step to 5 passes 0 - 5 and shows 55, a step to 12 passes 5 - 12
    // and shows 62, and the step to 20 shows 70. The last value is shared by pointer so that
    // copies of the lambda go on from the same count.
    auto count = [this, shown = std::make_shared<int>(0)](int value) {
        HoldBack(std::exchange(*shown, value) - value);
    };
    doubleAmountAnimation = Tween::To([] { return 0; }, count, more, 0.5f)->SetTarget(this);
    doubleAmountAnimation->OnComplete([this] {
        if (description) AnimationUtil::Pulse(description->node, 1.3f, 0.2f, 3);
    });
}

void ResourceRewardWithoutText::OnCreate() {
    if (!imageLoader) {
        BecomeChip();
        // Set here because the base method sets its size only when picture and text are both
        // absent.
        node->SetSize({110, 110});
    }
    ResourceRewardBig::OnCreate();
}

void ResourceRewardSmall::OnCreate() {
    if (!imageLoader && !description) {
        // The picture takes a square of 40 at the left and the text starts at 45, after the same
        // gap of 5 that SetDescriptionText adds to the width.
        constexpr float side = 40;
        node->SetSize({side * 2, side});
        imageLoader = SceneObject::Make("imageLoader", node)->Add<ImageLoader>();
        imageLoader->node->SetAnchors({0, 0.5f}, {0, 0.5f});
        imageLoader->node->SetPivot({0, 0.5f});
        imageLoader->node->SetAnchoredPosition({0, 0});
        imageLoader->node->SetSize({side, side});
        description = SceneObject::Make("description", node)->Add<TextField>();
        description->node->Fill(side + 5, 0, 0, 0);
        TextStyle style = theme.Style("number");
        style.align = Align::Left;
        // Goes with the 0.2 in SetDescriptionText: text that may shrink to 0.8 of its size can
        // give up a fifth of its width. Change both together.
        style.smallest = 0.8f * style.size;
        description->SetStyle(style);
        auto* area = node->Add<Picture>();  // can be pressed, isn't seen
        area->SetColor({1, 1, 1, 0});
        background = area;
    }
    CostItemBase::OnCreate();
}

void ResourceRewardSmall::SetDescriptionText(const std::string& text) {
    CostItemBase::SetDescriptionText(text);
    if (!description || !imageLoader) return;
    // Measured after the base call has set the new text. A text 30 wide beside a picture of 40
    // gives 75, and the least width is 75 - 6 = 69.
    const float width = description->preferredWidth() + imageLoader->maxWidth() + 5;
    node->SetSize({width, node->size().y});
    auto* hint = node->Need<SizeHint>();
    hint->preferred = {width, node->size().y};
    hint->least = {width - 0.2f * description->preferredWidth(), node->size().y};
}

void ResourceRewardWithX::OnCreate() {
    if (!imageLoader) node->SetSize({110, 110});
    CostItemBase::OnCreate();
}

void ResourceRewardWithX::HideDescription() {
    if (description) description->SetVisible(false);
}

// Ignores the repeat count: a pause of 5.5 and one pulse alternate until the tween is killed. The
// duration applies to the pulse alone, and imageLoader must exist.
Tween* ResourceRewardWithX::Animate(float duration, int) {
    return New<Sequence>()
        ->AppendPause(5.5f)
        ->Append(AnimationUtil::Pulse(imageLoader->node, 1.2f, duration, 1))
        ->SetLoops(-1);
}

namespace {
// A resource to be collected: it shines as soon as it can be seen.
class CollectResourceItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        // Set before the base Init because GetIconUrl reads the address from it.
        resource = As<AbstractResourceData>(renderedModel);
        BaseRenderableItem::Init(renderedModel);
        shineEffect->SetActive(false);
    }
    void OnCreate() override {
        BecomeChip();
        // As first child the glow is drawn behind the rest, and the negative insets let it reach
        // 40 beyond each edge.
        shineEffect->ToFirst();
        shineEffect->Fill(-40, -40, -40, -40);
        shineEffect->Need<GlowView>();
        BaseRenderableItem::OnCreate();
    }
    std::string GetIconUrl() const override { return resource->iconUrl; }

protected:
    void OnIconLoadComplete() override { shineEffect->SetActive(true); }

private:
    Ref<SceneObject> shineEffect;
    Ref<AbstractResourceData> resource;
    VIEW(CollectResourceItem)
};
PARTS(CollectResourceItem, BaseRenderableItem, shineEffect)
TEMPLATE(CollectResourceItem, "Prefabs/Items/CollectResourceItem")

// ---- without a resource ----

class FakeResourceRewardSmall : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        model = As<FakeResource>(renderedModel);
        // As gives null for another kind of model, and DrawItem uses the model unchecked, so a
        // wrong one is stopped before the base Init.
        if (!model) throw std::invalid_argument("FakeResourceRewardSmall shows a FakeResource only");
        BaseRenderableItem::Init(renderedModel);
    }
    void DrawItem() override {
        picture->SetSprite(model->Icon);
        SetDescriptionText(std::to_string(model->Amount));
    }

private:
    Ref<Picture> picture;
    Ref<FakeResource> model;
    VIEW(FakeResourceRewardSmall)
};
PARTS(FakeResourceRewardSmall, BaseRenderableItem, picture)
TEMPLATE(FakeResourceRewardSmall, "Prefabs/Items/Resource/Cost/FakeResourceRewardSmall")
}  // namespace

// The returned path must stay equal to the one registered for FakeResourceRewardSmall above. Any
// other item type throws.
std::string FakeResource::ItemTemplate(const std::string& itemType) {
    if (itemType != "resource_reward_small_reversed")
        throw std::invalid_argument("FakeResource. Item renderer type " + itemType + " is not supported");
    return "Prefabs/Items/Resource/Cost/FakeResourceRewardSmall";
}
