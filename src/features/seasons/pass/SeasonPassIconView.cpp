/*
 * Draws the picture of a pass in three settings: plain, under a lock, and beside a buy button. The
 * pictures are loaded without waiting, and the shine marks a pass that is still to be bought. The
 * buy button's view holds a plain icon view and passes the addresses on to it.
 */
#include "features/seasons/pass/SeasonPassIconView.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/ActionButton.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"

PARTS(SeasonPassIconView, UIComponent, backgroundIcon, resourceIcon)
PARTS(SeasonPremiumPassIconView, SeasonPassIconView, lockedView, shine)
PARTS(SeasonPremiumPassBuyButton, UIComponent, shine, seasonIcon, buyButton)

void SeasonPassIconView::DrawView(const std::string& bgrIconUrl, const std::string& resourceIconUrl) {
    backgroundIcon->LoadImage(bgrIconUrl).Forget();
    resourceIcon->LoadImage(resourceIconUrl).Forget();
}

// The lock and the shine switch together, so an unlocked pass has neither.
void SeasonPremiumPassIconView::SetLocked(bool locked) {
    lockedView->SetActive(locked);
    shine->SetVisible(locked);
}

void SeasonPremiumPassBuyButton::OnCreate() {
    UIComponent::OnCreate();
    buyButton->SetLabel(Translate("ui_season_premium_pass_buy"));
    // The click is passed on as this view's own signal, so owners can listen without reaching the
    // private button.
    buyButton->onClick().Add(this, [this] { onClick.Invoke(); });
}

void SeasonPremiumPassBuyButton::DrawView(const std::string& bgrIconUrl, const std::string& resourceIconUrl) {
    seasonIcon->DrawView(bgrIconUrl, resourceIconUrl);
    SetOffered(true);
}

// Same picture as in DrawView, but with nothing on offer: the shine and the button are hidden.
void SeasonPremiumPassBuyButton::DrawInactiveView(const std::string& bgrIconUrl, const std::string& resourceIconUrl) {
    seasonIcon->DrawView(bgrIconUrl, resourceIconUrl);
    SetOffered(false);
}

void SeasonPremiumPassBuyButton::SetOffered(bool offered) {
    shine->SetVisible(offered);
    buyButton->SetVisible(offered);
}
