/*
 * Offers one season's premium pass or says that it is bought. SetSeason moves the subscription
 * from the old season to the new one, and each change of state then runs UpdatePassStatus, which
 * works out afresh what to show. The season is held weakly, so this view does not keep it alive.
 */
#include "features/seasons/pass/SeasonPassBuyView.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/seasons/SeasonModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/ButtonSimpleWithIcon.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"

PARTS(SeasonPassBuyView, UIComponent, _seasonIcon, _offerTextField, _boughtTextField, _buyButton)
TEMPLATE(SeasonPassBuyView, "Prefabs/Controls/Item/Season/SeasonPassBuyView")

SeasonPassBuyView* SeasonPassBuyView::Create(SceneObject* parent) {
    return PrefabUtil::GetPrefabInstance<SeasonPassBuyView>("Prefabs/Controls/Item/Season/SeasonPassBuyView", parent);
}

void SeasonPassBuyView::OnCreate() {
    UIComponent::OnCreate();
    _offerTextField->SetText(Translate("ui_season_premium_pass"));
    _boughtTextField->SetText(Translate("ui_season_pass_bought_alias"));
    _buyButton->SetLabelText(Translate("ui_season_premium_pass_buy"));
    _buyButton->OnButtonClickSignal.Add(this, &SeasonPassBuyView::OnBuyButtonClick);
}

void SeasonPassBuyView::SetSeason(SeasonModel* value) {
    // Removing comes first, so setting the same season again, as the pass window does whenever it
    // draws its content, leaves one subscription and not two.
    if (season) season->changeStateSignal.Remove(this, &SeasonPassBuyView::UpdatePassStatus);
    season = value;
    if (season) season->changeStateSignal.Add(this, &SeasonPassBuyView::UpdatePassStatus);
    UpdatePassStatus();
    // Without a season the view has just been hidden, so this return also guards the reads of
    // season below.
    if (!visible()) return;
    _seasonIcon->LoadImage(season->ui().iconUrl()).Forget();
    _buyButton->DrawIcon(season->ui().premiumPassImageUrl());
}

void SeasonPassBuyView::UpdatePassStatus() {
    SetVisible(season && season->isLevelReached() && season->enableEntities());
    if (!visible()) return;
    // One flag drives both, so either the text or the button shows, not both.
    _boughtTextField->SetVisible(season->isPremiumPassActivated);
    _buyButton->SetVisible(!season->isPremiumPassActivated);
}

void SeasonPassBuyView::OnBuyButtonClick() { season->ShowPremiumPassProductWindow(); }
