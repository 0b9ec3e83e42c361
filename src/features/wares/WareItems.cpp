/*
 * Builds and draws the ware cards and the scrolling row that holds them. A card without its parts
 * makes them in OnCreate; Init stores the ware, and DrawItem fills the card from LockText, where
 * an empty text means the ware is open. Stored wares and packs let the base draw first and then
 * overwrite some of it. A click goes through onClick to the row's SelectItem, which scrolls,
 * refuses or builds. Holding the card shows a hint instead, and the click that ends the hold is
 * dropped.
 */
#include "features/wares/WareItems.h"
#include "app/IUserData.h"
#include "app/Translator.h"
#include "engine/Layout.h"
#include "engine/NodeTweens.h"
#include "engine/Parts.h"
#include "engine/ScrollArea.h"
#include "engine/Templates.h"
#include "features/hud/HelperController.h"
#include "features/wares/ResourceWareModel.h"
#include "features/wares/StoredResourceWareModel.h"
#include "ui/Hints.h"
#include "ui/ImageLoader.h"
#include "ui/NotificationCircle.h"
#include "ui/TextField.h"
#include "ui/TimerViews.h"
#include "ui/UserInterfaceModel.h"

PARTS(BaseWareItem, BaseRenderableItem, OPTIONAL, buildLimit, costLoader, temporaryView)
PARTS(CustomDecorationWareItem, BaseWareItem)
PARTS(StoredResourceWareItem, BaseWareItem, OPTIONAL, notificationCircle)
PARTS(LootBoxWareItem, StoredResourceWareItem)
PARTS(ResourceWareItem, BaseWareItem)
PARTS(WaresItemLoader, SimpleItemLoader, OPTIONAL, scroll)
TEMPLATE(BaseWareItem, "Prefabs/Items/BaseWareItem")
TEMPLATE(CustomDecorationWareItem, "Prefabs/Items/CustomDecorationWareItem")
TEMPLATE(StoredResourceWareItem, "Prefabs/Items/StoredResourceWareItem")
TEMPLATE(LootBoxWareItem, "Prefabs/Items/LootBoxWareItem")
TEMPLATE(ResourceWareItem, "Prefabs/Items/ResourceWareItem")

static constexpr Vec2 cardSize{236, 304};
// Colours an amount that the player can't pay, and the line through an old price.
static constexpr uint32_t missing = 0xe1603f;

static TextField* MakeText(const char* name, SceneObject* parent, const char* style, float size, Align align = Align::Center) {
    auto* text = SceneObject::Make(name, parent)->Add<TextField>();
    TextStyle look = theme.Style(style);
    look.size = size;
    // The text may shrink to 80 percent of its size, counted from 30 at most: sizes 30 and 35 both
    // stop at 24.
    look.smallest = std::min(size, 30.f) * 0.8f;
    look.align = align;
    look.vertical = VerticalAlign::Middle;
    text->SetStyle(look);
    // Lets a press on the text reach the card behind it.
    text->textComponent()->hitTarget = false;
    return text;
}

void BaseWareItem::OnCreate() {
    // Runs only when no picture has been supplied. The parts are made before the base's OnCreate
    // and InitIcon, so both find them in place.
    if (!imageLoader) {
        node->SetSizeDelta(cardSize);
        content = SceneObject::Make("content", node);
        content->Fill();
        imageLoader = SceneObject::Make("imageLoader", content)->Add<ImageLoader>();
        imageLoader->node->Fill(28, 74, 28, 66);
        title = MakeText("title", content, "heading", 30);
        title->node->SetAnchors({0, 1}, {1, 1});
        title->node->SetPivot({0.5f, 1});
        title->node->SetSizeDelta({-24, 58});
        title->node->SetAnchoredPosition({0, -8});
        buildLimit = MakeText("buildLimit", content, "number", 31, Align::Right);
        buildLimit->node->SetAnchors({0, 0}, {1, 0});
        buildLimit->node->SetPivot({0.5f, 0});
        buildLimit->node->SetSizeDelta({-32, 40});
        buildLimit->node->SetAnchoredPosition({0, 70});
        // Description and costs share this strip at the foot, as DrawItem shows one or the other.
        // It reaches from 14 to 66 above the lower edge, just under the build limit, which starts
        // at 70.
        auto foot = [](SceneObject* part) {
            part->SetAnchors({0, 0}, {1, 0});
            part->SetPivot({0.5f, 0});
            part->SetSizeDelta({-20, 52});
            part->SetAnchoredPosition({0, 14});
        };
        description = MakeText("description", content, "small", 30);
        costLoader = SceneObject::Make("costLoader", content);
        foot(description->node);
        foot(costLoader);
        auto* row = costLoader->Add<Row>();
        row->spacing = {6, 0};
        row->align = {0.5f, 0.5f};
    }
    BaseRenderableItem::OnCreate();
    InitIcon();
}

void BaseWareItem::Init(IRenderableItem* model) {
    // Set before the base's Init, so that drawing started from there already has its ware.
    wareModel = As<WareModel>(model);
    BaseRenderableItem::Init(model);
}

void BaseWareItem::DrawItem() {
    BaseRenderableItem::DrawItem();
    // Read once and used for text, plate and costs alike, so these can't disagree within one draw.
    const std::string lock = LockText();
    const bool open = lock.empty();
    SetDescriptionText(lock);
    if (description) description->SetVisible(!open);
    if (auto* card = As<PlateView>(background)) card->SetState(open ? PlateState::Rest : PlateState::Locked);
    // Blank if there is no limit or the level is too low; otherwise built against allowed, such as
    // "2/5".
    if (buildLimit) buildLimit->SetText(wareModel->GetBuildLimit() && wareModel->isEnabledForLevel() ? std::to_string(wareModel->GetBuildObjectCount()) + "/" + std::to_string(wareModel->GetBuildLimit()) : "");
    DrawTemporaryState();
    if (!costLoader) return;
    costLoader->SetActive(open);
    if (open) DrawCosts();
}

// The timer is made when a ware first needs it and then kept. On a card that later gets a lasting
// ware it is hidden, not destroyed.
void BaseWareItem::DrawTemporaryState() {
    const bool temporary = wareModel->isTimerViewRequired();
    if (temporary && !temporaryView) {
        temporaryView = Templates::Make<LifetimeTimerView>("temporaryView", content);
        temporaryView->node->SetAnchors({0.5f, 1}, {0.5f, 1});
        temporaryView->node->SetSizeDelta({180, 44});
        temporaryView->node->SetAnchoredPosition({0, -72});
    }
    if (!temporaryView) return;
    temporaryView->SetVisible(temporary);
    if (temporary) temporaryView->SetTimer(wareModel->temporaryModel()->timer());
}

void BaseWareItem::AddIconFilters() { imageLoader->SetAlpha(LockText().empty() ? 1 : 0.55f); }

// Gives the first reason that holds the ware back, level before quest before research. DrawItem
// and AddIconFilters take an empty result as open, so a new reason must come with a text that
// isn't empty.
std::string BaseWareItem::LockText() const {
    if (!wareModel->isEnabledForLevel()) return Translate("ui_level_requirement") + " " + std::to_string(wareModel->level());
    if (wareModel->isLockedByQuest()) return wareModel->requiredQuestDescription();
    if (wareModel->isLockedByResearch()) return Translate("ui_research_not_completed");
    if (!wareModel->isEnabledToBuild()) return Translate("ui_limit_reached");
    if (!wareModel->isCanBuildHere()) return Translate("ui_notification_ware_not_available");
    return wareModel->IsLockedBySeasonStage() ? Translate("ui_ware_season_locked_stage_descr", {{"stage_index", std::to_string(wareModel->seasonStageIndex())}}) : "";
}

void BaseWareItem::DrawCosts() {
    // Walks a copy of the list, so children that leave costLoader during the loop can't upset it.
    // Hiding them first takes them out of view even if they are destroyed later.
    for (auto& old : std::vector(costLoader->children())) old->SetActive(false), old->Destroy();
    for (auto& cost : wareModel->GetBuildCostModels()) {
        auto* picture = SceneObject::Make("icon", costLoader)->Add<ImageLoader>();
        picture->node->Add<SizeHint>()->preferred = {44, 44};
        picture->LoadImage(cost->iconURL()).Forget();
        auto* amount = MakeText("amount", costLoader, "heading", 35, Align::Left);
        // The new text starts in its style's own colour, so only an amount that is lacking needs
        // one.
        if (!cost->isEnough()) amount->SetColor(Color::Hex(missing));
        amount->SetText(cost->GetAbstractDeltaWithAbbreviation());
    }
}

// Half a second after the press, the hint opens if the pointer is still within 10 units of where
// it went down. A drag of 12 units leaves wasHeld false and shows nothing.
void BaseWareItem::OnPointerDown(PointerEvent& event) {
    wasHeld = false;
    longTap = Tween::DelayedCall([this, at = event.position] {
        wasHeld = (Input::mousePosition - at).length() < 10;
        if (wasHeld) ShowHint();
    }, 0.5f)->SetTarget(this);
}

// Releasing before the half second is over cancels the hint, which makes the press a plain tap.
void BaseWareItem::OnPointerUp(PointerEvent&) { longTap->Kill(); }
void BaseWareItem::InitHint() { hintBase->Init(wareModel->GetName(), wareModel->GetDescription()); }

void BaseWareItem::OnMouseClickHandler() {
    // The release after a hint also arrives as a click; without this check it would select or
    // build the ware.
    if (wasHeld) return;
    BaseRenderableItem::OnMouseClickHandler();
    onClick.Invoke(this);
}

// Shakes the card and then leads to what locks it: the quest window, the research window or else a
// notification. A ware above the player's level goes straight to the notification, even if a quest
// or research locks it too.
void BaseWareItem::Refuse() {
    Tween::KillAll(content.get());
    // A shake cut short by a second tap may leave the content off its place, so it is put back
    // before the next one starts.
    content->SetAnchoredPosition({});
    Animate::Shake(content, {8, 0}, 0.3f, 6, 0, false);
    if (auto quest = wareModel->isEnabledForLevel() ? wareModel->GetLockedQuest() : std::nullopt) return quest->showQuestWindowCallback(quest->id);
    if (wareModel->isEnabledForLevel() && wareModel->isLockedByResearch()) return wareModel->ShowResearchWindow();
    wareModel->userData->uiModel()->ShowErrorNotification(wareModel->isEnabledForLevel() ? LockText() : Translate("ui_notification_ware_not_available"));
}

void StoredResourceWareItem::OnCreate() {
    BaseWareItem::OnCreate();
    // A badge that is already there is kept.
    if (notificationCircle) return;
    notificationCircle = Templates::Make<NotificationCircle>("notificationCircle", content);
    PlaceBadge(notificationCircle->node);
}

// The base has just written the build limit and chosen between description and costs. For a stored
// ware the limit is blanked, the costs are hidden and the description is shown again with the
// amount, so this must come after the base call.
void StoredResourceWareItem::DrawItem() {
    BaseWareItem::DrawItem();
    auto* stored = As<StorableWareModel>(wareModel);
    buildLimit->SetText("");
    costLoader->SetActive(false);
    description->SetVisible(true);
    SetDescriptionText(stored->AmountText());
    notificationCircle->SetNotificationNumber(stored->GetNotificationCount());
}

void StoredResourceWareItem::OnItemSelect() {
    As<StorableWareModel>(wareModel)->ClearNotifications();
    // Set directly, so the badge goes without a redraw of the whole card.
    notificationCircle->SetNotificationNumber(0);
}

// Packs

ResourceWareModel* ResourceWareItem::resourceWareModel() const { return As<ResourceWareModel>(wareModel); }

void ResourceWareItem::DrawItem() {
    BaseWareItem::DrawItem();
    // With no build limit the field is free, and it shows how much the pack holds. A pack of
    // several resources has no single count, so it stays blank.
    if (!resourceWareModel()->GetBuildLimit()) buildLimit->SetText(resourceWareModel()->hasMultipleResources() ? "" : resourceWareModel()->GetResourceCountText());
}

void ResourceWareItem::DrawCosts() {
    // The base empties the row first, so the old price has to be added afterwards; the next draw
    // removes it with the rest.
    BaseWareItem::DrawCosts();
    const ResourceWareLevelLimit* offer = resourceWareModel()->GetLevelLimit();
    // An old price appears only beside a single premium cost that is lower: 100 is struck out next
    // to 80, but an old price of 80 is left out.
    if (!offer || !offer->HasSinglePremiumCost() || offer->oldPrice <= offer->GetPremiumCostDelta()) return;
    auto* before = MakeText("oldPriceText", costLoader, "small", 30, Align::Left);
    before->SetText(std::to_string(offer->oldPrice));
    auto* line = SceneObject::Make("diagonalLine", before->node)->Add<Picture>();
    line->SetColor(Color::Hex(missing));
    line->hitTarget = false;
    line->node->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    line->node->SetSizeDelta({40, 4});
    line->node->SetRotation(24);
}

// Puts the list of resources on a line of its own below the description.
void ResourceWareItem::InitHint() { hintBase->Init(wareModel->GetName(), wareModel->GetDescription() + "\n" + resourceWareModel()->GetResourcesDescriptionText()); }

void ResourceWareItem::AfterAddedToStage() {
    BaseWareItem::AfterAddedToStage();
    // Listens only while on stage, so a change of count redraws the card; the removal below must
    // name the same receiver and method.
    resourceWareModel()->changeCountSignal.Add(this, &ResourceWareItem::DrawItem);
}
void ResourceWareItem::AfterRemovedFromStage() {
    BaseWareItem::AfterRemovedFromStage();
    resourceWareModel()->changeCountSignal.Remove(this, &ResourceWareItem::DrawItem);
}

// The row

void WaresItemLoader::OnCreate() {
    SimpleItemLoader::OnCreate();
    if (content) return;
    node->Need<ClipMask>();
    content = SceneObject::Make("content", node);
    // Pinned to the left edge with its pivot there, so the row grows to the right as FitToContent
    // widens it.
    content->SetAnchors({0, 0}, {0, 1});
    content->SetPivot({0, 0.5f});
    content->SetSizeDelta({});
    auto* row = content->Add<Row>();
    row->spacing = {18, 0};
    row->padding = {10, 0, 10, 0};
    row->align = {0, 0.5f};
    row->control = {0, 0};
    content->Add<FitToContent>()->width = true;
    scroll = node->Need<ScrollArea>();
    scroll->content = content;
    scroll->horizontal = true;
    scroll->vertical = false;
}

// Costs are reset before the cards are drawn, because drawing reads them. The helper comes last,
// as it searches the cards that the base has made.
void WaresItemLoader::DrawLoader() {
    for (auto& ware : data()) if (auto* model = As<WareModel>(ware)) model->ResetCosts();
    SimpleItemLoader::DrawLoader();
    // Stopped before the content goes back to the start, or a scroll still running could carry it
    // away again.
    scroll->Stop();
    content->SetAnchoredPosition({});
    TryShowLockedByQuestHelper();
}

// Once, a hand shows that a tap on such a card leads to its quest.
void WaresItemLoader::TryShowLockedByQuestHelper() {
    if (shownHelper) return;
    // Takes the first card whose level is reached but whose quest is not done. Cards below the
    // level are skipped because a tap on them doesn't open the quest.
    for (auto& item : items()) {
        auto* card = As<BaseWareItem>(item);
        if (!card || !card->wareModel->isEnabledForLevel() || !card->wareModel->isLockedByQuest()) continue;
        // Set before the delay, so a redraw within those 0.6 seconds can't start a second hand.
        shownHelper = true;
        // Held weakly, since the card may be destroyed or hidden while the call waits.
        auto show = [card = Weak<BaseWareItem>(card)] {
            if (!card || !card->node->activeInTree()) return;
            auto help = New<HelperData>(card->node);
            help->Id = "questButton";
            HelperController::ShowHelper(help);
        };
        Tween::DelayedCall(show, 0.6f)->SetTarget(this);  // the panel has come up by then
        return;
    }
}

// Anchor and pivot move together: at 0.5 the row grows evenly to both sides, at 0 it grows from
// the left.
void WaresItemLoader::SetCentered(bool value) {
    content->SetAnchors({value ? 0.5f : 0, 0}, {value ? 0.5f : 0, 1});
    content->SetPivot({value ? 0.5f : 0, 0.5f});
}

void WaresItemLoader::AddListeners(BaseRenderableItem* item) { item->onClick.Add(this, &WaresItemLoader::SelectItem); }
void WaresItemLoader::RemoveListeners(BaseRenderableItem* item) {
    SimpleItemLoader::RemoveListeners(item);
    item->onClick.Remove(this, &WaresItemLoader::SelectItem);
}

void WaresItemLoader::SelectItem(BaseRenderableItem* item) {
    const float before = content->anchoredPosition().x;
    // Relies on Show moving the content at once, as the position is compared right after it.
    scroll->Show(item->node, 10);
    // A tap that had to scroll, say from 0 to -120, only brings the card into view. The next tap
    // finds it in place and goes on; up to 1 unit of movement is let pass.
    if (std::abs(content->anchoredPosition().x - before) > 1) return;  // half of it was hidden
    auto* card = As<BaseWareItem>(item);
    if (!card->canUse()) return card->Refuse();
    // Selecting comes before building, so a stored ware's notifications are cleared before it is
    // taken out.
    card->OnItemSelect();
    card->wareModel->HandleBuild(false, false, {});
}
