/*
 * Draws the wardrobe's cells and runs the two lists that hold them. Init binds a cell to its
 * model's signals, and a change signal leads to UpdateItemStatus, which works out locks and prices
 * anew from the model. Taps go the other way: the cell raises onClick, the loader passes the model
 * to its selector, and the cell switches its highlight when the model signals that it was selected
 * or deselected. Purchases go from the cell straight to the model. A loader's Init makes the
 * selector, so it must come before the loader's other calls.
 */
#include "features/characters/customization/OutfitItems.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/library/Library.h"
#include "data/quests/Quests.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Tween.h"
#include "features/characters/customization/AppearanceModel.h"
#include "features/characters/pets/PetAppearance.h"
#include "features/economy/costs/CostButtons.h"
#include "features/hud/hints/HintExtraInfo.h"
#include "features/production/research/LockedResearchView.h"
#include "features/quests/book/LockedQuestView.h"
#include "foundation/AnimationUtil.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "ui/controls/TimerViews.h"
#include "ui/hints/Hints.h"
#include "ui/images/ImageLoader.h"
#include "world/locations/UserLocationModel.h"

PARTS(LockedLevelView, UIComponent, labelTF)
PARTS(SkinItem, CharacterNotificationCell, buyButton, unlockButton, questView, researchView, levelView, iconTick,
      researchNotificationIcon, temporaryView, ownedTB)
PARTS(SkinItemLoader, GridItemLoader)
PARTS(AppearanceItemLoader, RenderableScrollerDelegate)
TEMPLATE(SkinItem, "Prefabs/Items/SkinItem")

void LockedLevelView::SetLabelAlias(const std::string& alias) { label = Translate(alias); }
// The label must have been set before, since the text is built from both: "Level" and 5 give
// "Level 5".
void LockedLevelView::SetLevel(int level) { labelTF->SetText(label + " " + std::to_string(level)); }

// An outfit

void SkinItem::OnCreate() {
    CharacterNotificationItem::OnCreate();
    buyButton->Init();
    buyButton->OnButtonClickSignal.Add(this, &SkinItem::OnBuyButtonClick);
    unlockButton->OnButtonClickSignal.Add(this, [this] { model->UnlockHandler(); });
    researchView->onClickSignal.Add(this, [this] { model->ShowResearchWindow(); });
}

void SkinItem::Init(SkinModel* skin) {
    CharacterNotificationItem::Init(skin);
    node->name = "outfit " + std::to_string(skin->outfitId());
    unlockButton->SetLabelText(Translate("ui_button_unlock"));
    ownedTB->SetText(Translate("ui_outfit_owned"));
    Hear(skin->changeSignal, &SkinItem::UpdateItemStatus);
    Hear(skin->OnOutfitViewedSignal, &SkinItem::UpdateItemStatus);
    Hear(skin->onSelectSkinSignal, &SkinItem::OnSelectSkin);
    Hear(skin->onDeselectSkinSignal, &SkinItem::OnDeselectSkin);
    // A newly bound cell starts unselected, whatever it showed before;
    // SkinItemLoader::AfterDrawRow then reports its outfit to the selector.
    SetActive(false);
}

void SkinItem::Clear() {
    StopHearing();
    // The field is emptied before the shake is killed, so that AttractAttention can start a new
    // one. The rotation is reset afterwards because a shake stopped halfway can leave the icon
    // tilted.
    if (auto shake = std::exchange(animationShake, nullptr)) shake->Kill();
    icon->node->SetRotation(0);
}

void SkinItem::DrawItem() {
    CharacterNotificationItem::DrawItem();
    researchNotificationIcon->SetActive(model->IsResearchRequire());
    UpdateItemStatus();
}

void SkinItem::UpdateItemStatus() {
    // All five are hidden first, so the drawing methods below only have to show what applies and
    // nothing remains from an earlier state.
    for (auto* part :
         std::initializer_list<UIElementSimple*>{buyButton, unlockButton, questView, researchView, levelView})
        part->SetVisible(false);
    const bool enabled = model->enabledForAppearance();
    // The tick and the owned label exclude each other: an unlocked outfit has the tick if it is
    // applied and the label if it isn't, and a locked one has neither.
    iconTick->SetActive(enabled && model->unlocked() && model->applied());
    ownedTB->SetVisible(enabled && model->unlocked() && !model->applied());
    SetNotificationNumber(enabled && model->HasNotification());
    DrawTemporaryState();
    if (enabled && !model->unlocked()) DrawLockedView();
}

void SkinItem::DrawLockedView() {
    // A missing level and an open quest are shown together, while research, token and price wait
    // until the level is reached. An outfit for level 8 with an open quest shows both locks at
    // level 5 and the quest alone at level 8. Once the quest is done, the first that applies is
    // shown: research, the unlock button, or the costs.
    if (!model->isEnableForLevel()) DrawLockedForLevelView(model->GetLockedLevelAlias(), model->outfitLevel());
    if (model->IsLockedByQuest()) return DrawLockedQuestView(model->isEnableForLevel());
    if (!model->isEnableForLevel()) return;
    if (model->IsLockedByResearch()) DrawLockedResearchView();
    else if (model->isEnabledForUnlockByResource()) unlockButton->SetVisible(true);
    else DrawCosts();
}

void SkinItem::DrawLockedForLevelView(const std::string& alias, int level) {
    levelView->SetVisible(true);
    levelView->SetLabelAlias(alias);
    levelView->SetLevel(level);
}

void SkinItem::DrawLockedQuestView(bool withDescription) {
    const auto locker = model->GetLockedQuest();
    // Without the quest's data the card shows no quest, but a level lock that is already drawn
    // stays.
    if (!locker) {
        Logger::LogWarn("[outfit] SkinItem. Can't draw unlocking quest. Quest data not found. Outfit id " +
                        std::to_string(model->outfitId()));
        return;
    }
    const QuestData* quest = Library::Instance().GetQuest(locker->id);
    questView->SetVisible(true);
    questView->SetQuest(locker);
    // The library may not know the quest; the view is still shown, with an empty description.
    questView->DrawDescription(quest ? quest->name : "");
    questView->questButton->SetLabelText(Translate("ui_button_show"));  // the card is too narrow for the quest's name
    // DrawLockedView passes false while the level is missing, so the requirement text doesn't
    // compete with the level lock on the same card.
    questView->requirementTextField->SetVisible(withDescription);
}

void SkinItem::DrawLockedResearchView() {
    researchView->SetVisible(true);
    researchView->DrawDescription();
}

void SkinItem::DrawCosts() {
    // An outfit without costs gets no buy button, rather than one without a price.
    if (model->GetCosts().empty()) return;
    buyButton->SetVisible(true);
    buyButton->DrawCosts(model->GetCosts());
}

void SkinItem::DrawTemporaryState() {
    // A timer is shown only for an outfit that is still locked and whose model asks for one. In
    // the other cases host is null, which hides the view and clears what it showed last.
    const ILocationHost* host = model->isTimerViewRequired() && !model->unlocked() ? model->temporaryModel() : nullptr;
    temporaryView->SetVisible(host);
    if (host) temporaryView->SetTimer(host->timer());
    else temporaryView->Clear();
}

void SkinItem::OnItemButtonClick() {
    // This Ref keeps the tapped outfit even if a listener of onClick gives the cell another model,
    // so the one marked as viewed is the one that was tapped.
    const Ref<SkinModel> skin = model;
    ShowHint();
    onClick.Invoke(this);
    skin->OnOutfitViewed();
}

void SkinItem::OnBuyButtonClick() {
    const Ref<SkinModel> skin = model;
    // The click is raised first, so that the loader selects the outfit before its purchase begins.
    onClick.Invoke(this);
    skin->BuyHandler();
}

void SkinItem::AttractAttention() {
    // A call during a shake is ignored; completion empties the field and so allows the next one.
    if (animationShake) return;
    animationShake = AnimationUtil::AnimationShake(icon->node);
    animationShake->OnComplete([this] { animationShake = nullptr; });
}

IHintView* SkinItem::GetHintInstance() {
    // This asks whether the outfit needs research at all, not whether it is still missing, so the
    // research hint stays after completion. Either hint is made on first use, kept, and filled
    // again for the current model on each call.
    if (model->IsResearchRequire()) {
        if (!hintExtraInfo)
            hintExtraInfo = PrefabUtil::GetPrefabInstance<HintExtraInfo>("Prefabs/Hints/HintExtraInfo", node);
        hintExtraInfo->SetVisible(false);
        hintExtraInfo->Init(model->GetName(), "");
        hintExtraInfo->ChangeExtraInfoContainerVisibility(true);
        hintExtraInfo->SetIcon(AssetsBase::commonSprites().ResearchCenterIcon);
        hintExtraInfo->SetIconLabel(Translate("research_center"));
        return hintExtraInfo;
    }
    if (!hintBase) hintBase = PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView", node);
    hintBase->SetVisible(false);
    hintBase->Init(model->GetName(), "", -11, 0);
    return hintBase;
}

namespace {
// Adds the pet's own level to the locks. When the outfit's level is reached but the pet's isn't,
// that lock is shown alone, without quest, research or price; in all other cases the usual locks
// are drawn.
class PetSkinItem : public SkinItem {
protected:
    void DrawLockedView() override {
        auto* skin = As<PetSkinModel>(model);
        if (!skin || !skin->isEnableForLevel() || skin->isEnableForPetLevel()) return SkinItem::DrawLockedView();
        DrawLockedForLevelView(skin->GetLockedPetLevelAlias(), skin->outfitUnlockLevel);
    }
    VIEW(PetSkinItem)
};
PARTS(PetSkinItem, SkinItem)
TEMPLATE(PetSkinItem, "Prefabs/Items/PetSkinItem")

// A tap chooses an appearance that the player has, and buys one that he hasn't.
class AppearanceItem : public CharacterNotificationItem<AppearanceModel> {
public:
    using CharacterNotificationItem::Init;
    void Init(AppearanceModel* appearance) override {
        // The steps below read the model at once, so null is refused before anything is bound.
        if (!appearance) throw std::invalid_argument("AppearanceItem. Data must be not null");
        CharacterNotificationItem::Init(appearance);
        node->name = "appearance " + std::to_string(appearance->id());
        Hear(appearance->changeSignal, &AppearanceItem::UpdateItemStatus);
        Hear(appearance->onSelectAppearanceSignal, &AppearanceItem::OnSelectAppearance);
        Hear(appearance->onDeselectAppearanceSignal, &AppearanceItem::OnDeselectAppearance);
        SetActive(false);
    }
    void DrawItem() override {
        CharacterNotificationItem::DrawItem();
        UpdateItemStatus();
    }
    void OnCreate() override {
        CharacterNotificationItem::OnCreate();
        priceLocker->Init();
        priceLocker->OnButtonClickSignal.Add(this, [this] { model->BuyHandler(); });
    }

protected:
    std::string GetTitle() const override { return model->GetTitle(); }
    std::string GetIconUrl() const override { return model->iconUrl(); }
    void OnItemButtonClick() override {
        // Only an unlocked appearance passes the tap on to the list. One whose level isn't reached
        // ignores it.
        if (model->unlocked()) CharacterNotificationItem::OnItemButtonClick();
        else if (model->isEnableForLevel()) model->BuyHandler();
    }

private:
    void OnSelectAppearance() { SetActive(true); }
    void OnDeselectAppearance() { SetActive(false); }
    void Redraw() override {
        CharacterNotificationItem::Redraw();
        // The mark is set from active() on each redraw, so it can't differ from the state that the
        // select and deselect signals set.
        selectedIcon->SetActive(active());
    }
    void UpdateItemStatus() {
        selectIconContainer->SetActive(model->unlocked());
        // Exactly one of three parts is shown: the selection mark if it is unlocked, the price if
        // only the purchase is missing, and the plain lock if the level is missing too.
        const bool forSale = !model->unlocked() && model->isEnableForLevel();
        simpleLocker->SetActive(!model->unlocked() && !forSale);
        priceLocker->SetVisible(forSale);
        if (!forSale) return;
        priceLocker->DrawCosts(model->GetCosts());
    }

    Ref<ButtonWithCosts> priceLocker;
    Ref<SceneObject> simpleLocker, selectIconContainer, selectedIcon;
    VIEW(AppearanceItem)
};
PARTS(AppearanceItem, CharacterNotificationCell, priceLocker, simpleLocker, selectIconContainer, selectedIcon)
TEMPLATE(AppearanceItem, "Prefabs/Items/AppearanceItem")
}  // namespace

// Their lists

void SkinItemLoader::Init() {
    GridItemLoader::Init();
    itemType = "skin-item";
    itemSelector = New<EnhanceGridItemSelector>(this);
}

void SkinItemLoader::AfterDrawRow(const std::vector<Ref<DrawableCell>>& items) {
    GridItemLoader::AfterDrawRow(items);
    for (auto& cell : items) {
        // PetSkinItem derives from SkinItem, so the cast serves rows of either kind.
        auto* item = As<SkinItem>(cell);
        item->onClick.Add(this, &SkinItemLoader::SelectSkin);
        itemSelector->AfterShowItem(item->model);
    }
}

void SkinItemLoader::SelectSkin(CharacterNotificationCell* item) {
    itemSelector->SelectItem(As<SkinItem>(item)->model, true);
}

// What was tried on is taken off with it.
void SkinItemLoader::DropEnded() {
    GridItemLoader::DropEnded();
    // The base class drops ended outfits first; a selection that is over is then replaced, as it
    // would otherwise point to an outfit that is no longer listed.
    if (selectedSkin() && selectedSkin()->isOver()) itemSelector->SelectConcreteItem(nullptr);
}

void SkinItemLoader::SelectConcreteItem(SkinModel* skin) {
    // An empty list has nothing to select or jump to, so the request is dropped and not kept for
    // later data.
    if (!data().empty()) itemSelector->SelectConcreteItemWithJump(skin);
}

void SkinItemLoader::Clear() {
    // The selection goes before the data, so the selector doesn't hold on to an outfit that the
    // list has lost.
    itemSelector->Clear();
    SetData(Data());
}

void SkinItemLoader::AlertSkins(const std::vector<int>& outfitIds) {
    // The ids are captured by value because shake holds a copy of this lambda and runs after the
    // jump, when the caller's list may be gone.
    const auto isOffered = [outfitIds](const SkinModel* skin) {
        return std::ranges::count(outfitIds, skin->outfitId());
    };
    const auto first = std::ranges::find_if(data(), [&](auto& skin) { return isOffered(As<SkinModel>(skin)); });
    // If none of the outfits is listed, the list neither moves nor shakes.
    if (first == data().end()) return;
    const auto shake = [this, isOffered] {
        for (auto* item : scroll->node->GetAllBelow<SkinItem>(false))
            if (isOffered(item->model)) item->AttractAttention();
    };
    // The scroller moves by rows, so the outfit's index is turned into that of its row. Shaking
    // waits for the end of the jump, because the search finds only cells that are in the scene,
    // and those of a distant row may not be there earlier.
    const int row = GetRowByCellIndex(static_cast<int>(first - data().begin()));
    JumpToDataIndex(row, 0.2f, 0.2f, true, TweenType::spring, 1, shake);
}

void AppearanceItemLoader::Init() {
    RenderableScrollerDelegate::Init();
    SetDirection(ScrollDirection::Vertical);
    itemType = "appearance-item";
    itemSelector = New<EnhancedItemSelector>(this);
}

void AppearanceItemLoader::DrawCellView(IDrawableCell* cell, Object* model) {
    RenderableScrollerDelegate::DrawCellView(cell, model);
    // The cast is to a reference, so a cell of another kind throws std::bad_cast here instead of
    // going on without a click handler.
    dynamic_cast<CharacterNotificationCell&>(*cell).onClick.Add(this, &AppearanceItemLoader::SelectAppearance);
    itemSelector->AfterShowItem(model);
}

void AppearanceItemLoader::SelectAppearance(CharacterNotificationCell* item) {
    itemSelector->SelectItem(As<AppearanceItem>(item)->model, true);
}

AppearanceModel* AppearanceItemLoader::selectedAppearance() const {
    return As<AppearanceModel>(itemSelector->selectedItem);
}

void AppearanceItemLoader::SelectConcreteItem(AppearanceModel* appearance) {
    // As with outfits, a request made before there is data has no effect.
    if (!data().empty()) itemSelector->SelectConcreteItem(appearance);
}

void AppearanceItemLoader::Clear() {
    itemSelector->Clear();
    SetData(Data());
}
