/*
 * Draws the icon of a season pass from two image addresses, and the premium forms built around it.
 * The premium icon shows its lock and shine together, while the buy button hands both addresses to
 * its inner icon and then switches its own shine and button.
 */
#include "features/seasons/SeasonPassIconView.h"
#include "app/Translator.h"
#include "engine/Parts.h"
#include "ui/Buttons.h"
#include "ui/ImageLoader.h"

PARTS(SeasonPassIconView, UIComponent, backgroundIcon, resourceIcon)
PARTS(SeasonPremiumPassIconView, SeasonPassIconView, lockedView, shine)
PARTS(SeasonPremiumPassBuyButton, UIComponent, shine, seasonIcon, buyButton)

void SeasonPassIconView::DrawView(const std::string& bgrIconUrl, const std::string& resourceIconUrl) {
    // Neither load is awaited, so the method returns without waiting for the pictures.
    backgroundIcon->LoadImage(bgrIconUrl).Forget();
    resourceIcon->LoadImage(resourceIconUrl).Forget();
}

void SeasonPremiumPassIconView::SetLocked(bool locked) {
    lockedView->SetActive(locked);
    shine->SetActive(locked);
}

void SeasonPremiumPassBuyButton::OnCreate() {
    UIComponent::OnCreate();
    buyButton->SetLabelText(Translate("ui_season_premium_pass_buy"));
    // Clicks are passed on through onClick, so the owner needn't know the inner button.
    buyButton->OnButtonClickSignal.Add(this, [this] { onClick.Invoke(); });
}

void SeasonPremiumPassBuyButton::DrawView(const std::string& bgrIconUrl, const std::string& resourceIconUrl) {
    seasonIcon->DrawView(bgrIconUrl, resourceIconUrl);
    SetOffered(true);
}

void SeasonPremiumPassBuyButton::DrawInactiveView(const std::string& bgrIconUrl, const std::string& resourceIconUrl) {
    seasonIcon->DrawView(bgrIconUrl, resourceIconUrl);
    SetOffered(false);
}

// Both ways of drawing end here, which keeps the shine and the button in step.
void SeasonPremiumPassBuyButton::SetOffered(bool offered) {
    shine->SetActive(offered);
    buyButton->SetVisible(offered);
}
