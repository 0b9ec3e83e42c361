/*
 * Shows a season's perks as a scrolling row of cards inside a category item. The category item
 * fills the scroller from the season's perk entries, and each card draws its own state and redraws
 * it when its modifier changes. A tap on a card climbs by signals, from the card to the scroller
 * delegate and from there straight to SeasonModel::OnPerkClicked.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/economy/resources/PerkGameResource.h"
#include "features/seasons/SeasonCategories.h"
#include "foundation/PrefabUtil.h"
#include "ui/controls/Arrows.h"
#include "ui/controls/TextField.h"
#include "ui/hints/Hints.h"
#include "ui/images/DecorationOrnamentView.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/UIEffect.h"
#include "ui/scrollers/HintCell.h"

namespace {
// A perk's picture and name; a tap tells what it does.
class SeasonPerkSimpleItem : public DrawableCellViewWithHint<SeasonPerkEntry> {
public:
    void DrawItem() override {
        DrawableCellViewWithHint::DrawItem();
        resourceIcon->LoadImage(perk()->iconUrl()).Forget();
    }

    Ref<ImageLoader> resourceIcon;

protected:
    PerkGameResource* perk() const { return model->perk; }
    std::string GetTitle() const override { return perk()->name(); }
    std::string GetDescription() const override { return perk()->GetDescription(); }
    std::string GetIconUrl() const override { return perk()->BackgroundLargeIconUrl(); }
    IHintView* CreateHint() override {
        return PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView");
    }
    // The cast relies on CreateHint returning a HintBaseView, so a subclass that changes one of
    // the two must change the other.
    void InitHint() override { As<HintBaseView>(hint)->Init(GetTitle(), GetDescription()); }

private:
    VIEW(SeasonPerkSimpleItem)
};
PARTS(SeasonPerkSimpleItem, DrawableCellView, title, icon, resourceIcon)
TEMPLATE(SeasonPerkSimpleItem, "Prefabs/Controls/Item/Season/Perks/SeasonPerkSimpleItem")

// Grey and locked until it helps.
class SeasonPerkItem : public SeasonPerkSimpleItem {
public:
    void DrawItem() override {
        SeasonPerkSimpleItem::DrawItem();
        // The signal reports later changes, so the first state is drawn by the direct call below.
        Hear(perk()->ModifierChangeSignal, &SeasonPerkItem::UpdateState);
        UpdateState();
    }

    Signal<PerkGameResource*> OnPerkItemClicked;
    Ref<SceneObject> _simpleLocker;
    Ref<UIEffect> pictures;

protected:
    // Passes the perk on as a signal, so the card needs no link to the season.
    void OnClick() override { OnPerkItemClicked.Invoke(perk()); }

private:
    void UpdateState() {
        // The first test guards the pointer that the last one follows. A perk with no
        // ActiveModifier therefore counts as inactive: locker on, pictures grey, plate at Rest.
        const bool active =
            perk()->ActiveModifier && (perk()->IsModifierActive() || perk()->ActiveModifier->IsActive());
        _simpleLocker->SetActive(!active);
        pictures->SetGreyscale(!active);
        node->Get<PlateView>()->SetState(active ? PlateState::Done : PlateState::Rest);
    }
    VIEW(SeasonPerkItem)
};
PARTS(SeasonPerkItem, SeasonPerkSimpleItem, description, _simpleLocker, pictures)
TEMPLATE(SeasonPerkItem, "Prefabs/Controls/Item/Season/Perks/SeasonPerkItem")

class SeasonPerkLoader : public RenderableScrollerDelegate {
public:
    void Init() override {
        RenderableScrollerDelegate::Init();
        scroll->arrows->node->ToLast();  // over the cards
        scroll->SetCountItemsToScrollByArrows(1);
        // The ornament depends on the number and size of the cells, so it is measured after the
        // scroller has drawn them.
        scroll->OnDrawCompleted.Add(this, &SeasonPerkLoader::DrawDecoration);
    }

    Signal<PerkGameResource*> OnPerkItemClickedSignal;

protected:
    void AddListeners(EnhancedScrollerCellView* cell) override {
        // Needs cells that are SeasonPerkItem, which is why DrawItem of the category fills this
        // scroller with SEASON_PERK_ITEM.
        As<SeasonPerkItem>(cell)->OnPerkItemClicked.Add(this, &SeasonPerkLoader::OnClick);
    }

private:
    void DrawDecoration() {
        const int count = scroll->NumberOfCells();
        _decor->SetVisible(count == 1 || count == 2);
        // The width is that of the cards plus the gaps between them: two cards of 300 with a
        // spacing of 20 give 300 * 2 + 20 * 1 = 620. With no cells there is no cell 0 to measure.
        if (count > 0)
            _decor->node->SetSizeDelta({GetCellViewSize(scroll, 0) * count + scroll->spacing * (count - 1), 21});
    }
    void OnClick(PerkGameResource* perk) { OnPerkItemClickedSignal.Invoke(perk); }

    Ref<DecorationOrnamentView> _decor;
    VIEW(SeasonPerkLoader)
};
PARTS(SeasonPerkLoader, RenderableScrollerDelegate, _decor)

class SeasonPerksCategoryItem : public SeasonCategoryBaseItem {
public:
    void DrawItem() override {
        SeasonCategoryBaseItem::DrawItem();
        // The season model is itself the listener, connected before the cards are filled in.
        perkLoader->OnPerkItemClickedSignal.Add(season.get(), &SeasonModel::OnPerkClicked);
        perkLoader->Fill(SeasonItemType::SEASON_PERK_ITEM, SeasonPerkEntry::AllOf(season));
    }
    std::string GetTitle() const override { return Translate("ui_season_pass_perk_category_title"); }
    std::string GetDescription() const override { return Translate("ui_season_pass_perk_category_description"); }

    Ref<SeasonPerkLoader> perkLoader;

private:
    VIEW(SeasonPerksCategoryItem)
};
PARTS(SeasonPerksCategoryItem, SeasonCategoryBaseItem, perkLoader)
TEMPLATE(SeasonPerksCategoryItem, "Prefabs/Controls/Item/Season/Perks/SeasonPerksCategoryItem")
}  // namespace
