/*
 * Builds the top bar, binds it to its model and switches it between home and a visit. OnCreate
 * gives places and styles to the parts, Init then connects bars, buttons and signals and hands out
 * the points where resources land, and AddVisitPanel, which needs the model from Init, adds the
 * friend's parts. ChangeVisitElementsVisible swaps the two sets of parts, and OnRectChanged
 * recomputes the places that depend on the width and on that swap.
 */
#include "features/hud/panels/TopPanelView.h"
#include "app/base/IUserData.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/library/Library.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/characters/DwellingWindowModel.h"
#include "features/characters/pets/PetPanelView.h"
#include "features/economy/modifiers/PerkPanelView.h"
#include "features/economy/resources/MainResourcesProvider.h"
#include "features/hud/HudRoundButton.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/hud/panels/PopulationListPanel.h"
#include "features/hud/panels/SurveyView.h"
#include "features/social/PlayerModel.h"
#include "features/social/profile/PlayerProfileHandler.h"
#include "features/social/visit/NeighbourVisitPanelView.h"
#include "foundation/AnimationUtil.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/BasePanel.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/hints/ArrowPointer.h"
#include "ui/hints/HelperController.h"
#include "ui/images/ImageLoader.h"

PARTS(TopPanelPlayerItem, UserItemBase, OPTIONAL, notificationCircle)
PARTS(TopPanelView, BasePanel, playerItemView, experienceProgressBar, placeName, _energyProgressBar, basicResourceBar,
      premiumResourceBar, features, socialResourceBar, waterResourceBar, OPTIONAL, _premiumResourceBarNotification)

static constexpr float experienceStart = 212, experienceWidth = 268;

void TopPanelPlayerItem::OnCreate() {
    if (!imageLoader) {
        imageLoader = Templates::Make<ProfileImageLoader>("imageLoader", node);
        imageLoader->node->Fill(12, 12, 12, 12);
    }
    UserItemBase::OnCreate();
    // A circle that came with the parts keeps its own place and size.
    if (notificationCircle) return;
    notificationCircle = Templates::Make<NotificationCircle>("notificationCircle", node);
    notificationCircle->node->SetAnchors({0, 1}, {0, 1});  // the level's star has the other corner
    notificationCircle->node->SetAnchoredPosition({10, -10});
    notificationCircle->node->SetSizeDelta({52, 52});
}

void TopPanelPlayerItem::Init(PlayerModel* player, PlayerProfileHandler* profileHandler) {
    // The cast selects the inherited overload that takes an IUser.
    Init(static_cast<IUser*>(player));
    handler = profileHandler;
    if (handler) handler->updateNotificationCount.Add(this, &TopPanelPlayerItem::OnUpdateNotificationCount);
    DrawItem();
    // The signal tells only of later changes, so the first state is drawn by hand. Without a
    // handler the count is 0 and there is no reward.
    OnUpdateNotificationCount();
}

int TopPanelPlayerItem::GetNotificationsCount() const { return handler ? handler->GetNotificationsCount() : 0; }
bool TopPanelPlayerItem::HasRewardToTake() const { return handler && handler->GetCompletedAchievementsCount() > 0; }

void TopPanelPlayerItem::OnUpdateNotificationCount() {
    auto& icons = AssetsBase::GetSupportedNotificationIcons();
    // A reward decides the picture but not the number: with 1 completed achievement and 3
    // notifications the badge is a tick with 3.
    notificationCircle->SetNotificationImage(HasRewardToTake() ? icons.IconCheckmarkCircle
                                                               : icons.IconExclamationCircle);
    notificationCircle->SetNotificationNumber(GetNotificationsCount());
}

void TopPanelPlayerItem::OnMouseClickHandler() {
    UserItemBase::OnMouseClickHandler();
    AnimationUtil::AnimationIncrease(node);
    OnPlayerItemClick.Invoke();
}

void TopPanelView::OnCreate() {
    BasePanel::OnCreate();
    // A node that has its place already keeps it, along with its own hidePosition. Otherwise the
    // panel stretches over the full width, since its anchors span it and its width delta is 0, and
    // hangs from the top edge.
    if (!IsPlaced(node)) {
        node->SetAnchors({0, 1}, {1, 1});
        node->SetPivot({0.5f, 1});
        node->SetSizeDelta({0, 170});
        node->SetAnchoredPosition({});
        hidePosition = 290;
    }
    const Vec2 left{0, 1}, right{1, 1};
    PlaceAt(experienceProgressBar, left, {experienceStart, -44}, {experienceWidth, 52});
    PlaceAt(placeName, left, {216, -108}, {430, 46});
    PlaceAt(playerItemView, left, {34, -30}, {128, 128});
    // OnRectChanged treats the energy's x as its right edge. Read that way, the three purses cover
    // -304 to -68, -610 to -348 and -916 to -654 from the right side, with gaps of 44. Moving or
    // widening one means shifting its neighbours, and the water's -960 too.
    PlaceAt(premiumResourceBar, right, {-68, -36}, {236, 68});
    PlaceAt(basicResourceBar, right, {-348, -36}, {262, 68});
    PlaceAt(_energyProgressBar, right, {-654, -36}, {262, 68});
    // There is no model before Init, so this call places only the water.
    OnRectChanged();
    PlaceAt(socialResourceBar, left, {54, -172}, {184, 68});  // on a visit, when no villagers are counted there
    if (!IsPlaced(features)) {
        features->SetAnchors(right, right);
        // With its pivot at the right the row keeps to the screen's edge, whatever its width.
        features->SetPivot(right);
        features->SetAnchoredPosition({0, -124});
        features->SetSizeDelta({400, 108});
        auto* row = features->Add<Row>();
        row->spacing = {14, 0};
        row->align = {1, 0.5f};
    }
    if (!_premiumResourceBarNotification) {
        _premiumResourceBarNotification =
            Templates::Make<NotificationCircle>("_premiumResourceBarNotification", premiumResourceBar->node);
        PlaceBadge(_premiumResourceBarNotification->node);
        _premiumResourceBarNotification->node->SetAnchoredPosition({22, -14});  // beside the plus
    }
    // A label that still wears the theme's plain text style counts as not styled; one with a style
    // of its own keeps it.
    if (placeName->style() == theme.Style("text")) {
        TextStyle style = theme.Style("title");
        style.size = 34;
        style.smallest = 28;
        style.wrap = false;
        style.outline = 4;
        style.align = Align::Left;
        placeName->SetStyle(style);
    }
}

// On a narrow screen the water stands beside the pet, or below what a visit shows there: the line below the purses
// belongs to the strip of buttons. The place's name and the player's level end before the energy.
void TopPanelView::OnRectChanged() {
    SceneObject* water = waterResourceBar->node;
    water->SetAnchors({1, 1}, {1, 1});
    water->SetPivot({1, 1});
    water->SetSizeDelta({236, 68});
    // The friend's face does not exist before AddVisitPanel, hence the test for null.
    const float line = visitPanelItemView && visitPanelItemView->visible() ? -256 : -196;
    // The x counts from the right edge. On a wide screen -960 leaves 44 before the energy, which
    // begins at -916. On a narrow one 760 - width puts the water's right edge 760 from the left
    // side: at a width of 1600 that is -840.
    water->SetAnchoredPosition(width() >= 1720 ? Vec2{-960, -36} : Vec2{760 - width(), line});
    if (!model) return;  // not all has its place yet
    SceneObject* energy = _energyProgressBar->node;
    // The energy's left edge, counted from the left of the panel: at a width of 1720 it is 1720 -
    // 654 - 262 = 804.
    const float energyStart = width() + energy->anchoredPosition().x - energy->sizeDelta().x;
    SceneObject* level = experienceProgressBar->node;
    // The bar keeps its 268 while there is room and gives way on a narrow screen, leaving a gap of
    // 44. At a width of 1720 there would be 804 - 212 - 44 = 548, so it stays 268; at 1400 the
    // energy starts at 484 and the bar shrinks to 228.
    level->SetSizeDelta({std::min(experienceWidth, energyStart - level->anchoredPosition().x - 44), 52});
    const float nameStart = placeName->node->anchoredPosition().x;
    // The name leaves a gap of 8 and stays between 200 and 430 wide: at a width of 1400 it gets
    // 484 - 216 - 8 = 260, at 1720 the full 430.
    placeName->node->SetSizeDelta(
        {std::clamp(energyStart - nameStart - 8, 200.f, 430.f), placeName->node->sizeDelta().y});
}

void TopPanelView::Init(TopPanelModel* value) {
    model = value;
    BasePanel::Init();
    UIResourcePoint& points = *model->animationPoints;
    // Without a current user the face is still drawn, only with no handler behind its badge.
    playerItemView->Init(model->player, IUserData::current ? IUserData::current->playerProfileHandler() : nullptr);
    playerItemView->OnPlayerItemClick.Add(this, &TopPanelView::OnPlayerClick);

    experienceProgressBar->Init(model->experience(), model->levelModel());
    experienceProgressBar->UseResourceBuyButton(false);
    points.resExpTransform = experienceProgressBar->node;
    // The energy has a bar of its own type, so it is set up here rather than through InitBar. As
    // there, a missing resource hides the bar and leaves its landing point unset.
    if (model->energy()) {
        _energyProgressBar->Init(model->energy());
        _energyProgressBar->notificationSignal.Add(this, &TopPanelView::OnBarNotification);
        UseBuyButton(_energyProgressBar, model->showBoosterWindowSignal);
        points.resEnergyTransform = _energyProgressBar->GetAnimationPoint();
    } else _energyProgressBar->SetVisible(false);
    InitBar(basicResourceBar, model->basic(), points.resBasicTransform);
    InitBar(premiumResourceBar, model->premium(), points.resPremiumTransform);
    points.resVipTransform = points.resPremiumTransform;  // its points have no purse; they come with what is bought
    for (auto& bar : {basicResourceBar, premiumResourceBar}) UseBuyButton(bar, model->showShopWindowSignal);
    InitBar(waterResourceBar, model->water(), points.resWaterTransform);
    // Has to follow InitBar, which switches the fill off.
    waterResourceBar->SetUseBarFill(true);
    if (GameResource* water = model->water()) {
        water->changeAmountSignal.Add(this, &TopPanelView::OnWaterChange);
        // The signal comes only with a change, so the first visibility is settled here. The amount
        // passed does not matter, because the handler ignores it.
        OnWaterChange(0);
    }
    waterResourceBar->resourceBuyButton->OnButtonClickSignal.Add(model.get(), &TopPanelModel::OnShowWaterResource);
    InitBar(socialResourceBar, model->social(), points.resSocialTransform);
    socialResourceBar->UseResourceBuyButton(false);

    _perkView = Templates::Make<PerkPanelView>("_perkView", features);
    _perkView->node->Need<SizeHint>()->preferred = {108, 108};
    _perkView->OnClickSignal.Add(model.get(), &TopPanelModel::OnPerkClick);
    _perkView->SetVisible(false);
    // The list is optional, and later code tests populationListPanel before using it.
    if (model->populationListModel) {
        populationListPanel = Templates::Make<PopulationListPanel>("populationListPanel", node);
        PlaceAt(populationListPanel, {0, 1}, {34, -176}, {170, 60});
        populationListPanel->Init(model->populationListModel);
        model->populationListModel->showTownHallWindowSignal.Add(this, [] {
            // There may be no dwelling action for this user; the click then does nothing.
            if (auto action = DwellingShowWindowAction::ForPopulation(IUserData::current)) action->Execute();
        });
    }
    InitPetPanel();
    InitSurvey();
    collectionsButton = AddFeature("collectionsButton", "🦋", "ui_hud_collections", model->showCollectionsWindowSignal);
    developerButton = AddFeature("developerButton", "🛠️", "", model->showDeveloperWindowSignal);
    // Both buttons are created in any case and only hidden, so OnCollectionsChange can use its
    // button without a test.
    if (Library::Instance().collections.empty()) collectionsButton->SetVisible(false);
    if (!model->developerButtonEnabled) developerButton->SetVisible(false);
    model->UpdatePremiumResourceBarNotificationSignal.Add(this, &TopPanelView::OnPremiumNotification);
    model->collectionNotificationsChangeSignal.Add(this, &TopPanelView::OnCollectionsChange);
    model->UpdatePerkButtonSignal.Add(this, [this](auto& perks) { _perkView->Init(perks); });
    // The hand waits 0.4 seconds. The delayed call has the view as its target, so it can be
    // cancelled together with the view's other tweens.
    model->showPlayerProfileHelperSignal.Add(
        this, [this] { Tween::DelayedCall([this] { ShowPlayerProfileHelper(); }, 0.4f)->SetTarget(this); });
    model->ShowExperienceBarHelperSignal.Add(this, &TopPanelView::ShowExperienceBarHelper);
    // The flag may have been raised before the view was listening, so it is read once now.
    OnPremiumNotification();
}

void TopPanelView::AddVisitPanel(PanelModelController* panels) {
    visitPanelItemView = Templates::Make<VisitPanelItem>("visitPanelItemView", node);
    // The friend's face gets exactly the place and size of the player's own, as only one of the
    // two is shown at a time. The player's face must therefore be placed before this.
    PlaceAt(visitPanelItemView, {0, 1}, playerItemView->node->anchoredPosition(), playerItemView->node->size());
    neighbourVisitPanel = Templates::Create<NeighbourVisitPanelView>("Prefabs/Panels/NeighbourVisitPanelView", node);
    neighbourVisitPanel->Init(model->mainResourcesProvider->visitSocialEnergy, panels->visitPanelModel);
    model->onSetNeighbourSignal.Add(visitPanelItemView.get(), &VisitPanelItem::SetNeighbour);
    model->onVisitPanelVisibleChangeSignal.Add(this, &TopPanelView::OnVisitPanelVisibleChange);
    // Two signals take part in a visit: this one swaps the elements of the bar, while the model's
    // onVisitPanelVisibleChangeSignal slides the visit panel in and out.
    panels->visiblePanelChangeSignal.Add(this, &TopPanelView::ChangeVisitElementsVisible);
    panels->visitCompleteSignal.Add(neighbourVisitPanel.get(), &NeighbourVisitPanelView::SetFinishedState);
    // Starts in the state for home, which also hides the social bar that Init may have left
    // visible.
    ChangeVisitElementsVisible(false);
}

void TopPanelView::ChangeVisitElementsVisible(bool visible) {
    visitPanelItemView->SetVisible(visible);
    // The resource is tested again because InitBar never initialised a bar without one, and a
    // visit must not bring it up.
    socialResourceBar->SetVisible(visible && model->social());
    playerItemView->SetVisible(!visible);
    waterResourceBar->UseResourceBuyButton(!visible);  // only at home is there a pump to build
    const float away = visible ? 48 : 0;               // the player's own level must not look like the friend's
    // On a visit the bar moves from 212 to 260.
    experienceProgressBar->node->SetAnchoredPosition({experienceStart + away, -44});
    // Comes after the changes above because it reads them: the friend's visibility picks the
    // water's line, and the bar's new x decides how wide it may be.
    OnRectChanged();
    if (populationListPanel) populationListPanel->SetVisible(!visible);
    // Coming home is not enough to show the pets; the player must have some.
    if (petPanel) petPanel->SetVisible(!visible && model->petPanelModel->hasAnyPets());
}

void TopPanelView::OnVisitPanelVisibleChange(bool visible) {
    if (!visible) {
        neighbourVisitPanel->Hide(false);
        // Checks the conditions afresh, so a player who has reached the needed level since Init
        // gets the survey now.
        InitSurvey();
        return;
    }
    // There is no survey view as long as its conditions have not been met.
    if (_surveyView) _surveyView->Hide();
    // The content is drawn before the panel is shown, so that it does not appear with what it held
    // before.
    neighbourVisitPanel->DrawContent();
    neighbourVisitPanel->Show(false);
}

void TopPanelView::InitSurvey() {
    if (!model->IsSurveyEnabled()) return;
    // The view is made once, on the first call that passes the check, and so its click is
    // connected once. Later calls just show it again.
    if (!_surveyView) {
        _surveyView = Templates::Create<SurveyView>("Prefabs/View/SurveyView", features);
        // The survey can be made after the other buttons, so it is moved to the front to have the
        // same place in the row whenever it comes.
        _surveyView->node->ToFirst();
        _surveyView->Init();
        _surveyView->OnTakeSurveyClickSignal().Add(this, [this] { OnTakeSurveyClickSignal.Invoke(); });
    }
    _surveyView->Show();
}

void TopPanelView::InitPetPanel() {
    petPanel = Templates::Create<PetPanelView>("Prefabs/View/PetPanelView", node);
    petPanel->node->SetAnchors({0, 1}, {0, 1});
    petPanel->node->SetAnchoredPosition({376, -222});  // beside the count of people
    petPanel->SetModel(model->petPanelModel);
    model->petCustomizationCountChangeSignal.Add(petPanel.get(), &PetPanelView::SetNotificationNumber);
    // Pet coins fly to a point of this panel, so it can be published only once the panel exists.
    model->animationPoints->petCoinTransform = petPanel->GetAnimationPoint();
}

HudRoundButton* TopPanelView::AddFeature(const char* name, const char* picture, const char* nameAlias,
                                         Signal<>& request) {
    // The request is the model's own signal, taken by reference, so the button works with the
    // listeners of that signal and not with a copy.
    auto* button = Templates::Make<HudRoundButton>(name, features);
    button->Dress(picture, nameAlias, 108)->OpensFor(request);
    return button;
}

// A purse has its plus while there is something to buy.
void TopPanelView::UseBuyButton(ResourceProgressBar* bar, Signal<>& request) {
    // The listeners are counted at this moment only. One that subscribes after Init does not bring
    // the plus back.
    bar->UseResourceBuyButton(request.numListeners() > 0);
    // The signal is captured by reference and has to outlive the button's listener; it belongs to
    // the model, which the view holds.
    bar->resourceBuyButton->OnButtonClickSignal.Add(this, [&request] { request.Invoke(); });
}

// Nobody asks what the drop is for before he has drawn water. Then it stays.
void TopPanelView::OnWaterChange(int) { waterResourceBar->SetVisible(model->water()->isKnown); }

void TopPanelView::OnPremiumNotification() {
    _premiumResourceBarNotification->SetNotificationImage(AssetsBase::GetSupportedNotificationIcons().IconGift);
    _premiumResourceBarNotification->SetVisible(model->HasPremiumResourceBarNotification);
}
void TopPanelView::OnCollectionsChange(int count, bool hasNew) {
    // The count is looked at first: 0 gives no badge even with hasNew set, 3 with hasNew gives the
    // gift, and 3 without it gives the mark for new.
    collectionsButton->ShowBadge(count == 0 ? HudBadge::None : hasNew ? HudBadge::Gift : HudBadge::New);
}

// The hand comes back until somebody hides it.
void TopPanelView::ShowPlayerProfileHelper() {
    auto help = New<HelperData>(playerItemView->node);
    help->Id = "showAchievementsHelper";
    // The helper can be kept after the view is gone, so it holds the view weakly and does nothing
    // then.
    help->ShowHelper = [self = Weak(this)] {
        if (self) self->ShowPlayerProfileHelper();
    };
    HelperController::ShowHelper(help);
}

void TopPanelView::ShowExperienceBarHelper() { PanelArrowPointer::ShowArrowPointerAt(experienceProgressBar, 0, 0, 6); }

void TopPanelView::InitBar(ResourceProgressBar* bar, GameResource* resource, Ref<SceneObject>& landing) {
    // Without a resource the bar is hidden and the landing point stays as it was.
    if (!resource) return bar->SetVisible(false);
    bar->Init(resource);
    // Off for a plain purse; a caller that wants the fill switches it on afterwards.
    bar->SetUseBarFill(false);
    bar->notificationSignal.Add(this, &TopPanelView::OnBarNotification);
    landing = bar->GetAnimationPoint();
}

void TopPanelView::OnPlayerClick() {
    model->MoveCameraToAvatar();
    model->ShowUserProfileWindow();
}

void TopPanelView::OnBarNotification(ResourceProgressBar* bar, const std::string& text) {
    const Rect place = bar->node->worldRect();
    // while the panel slides back in
    const float away = (node->anchoredPosition().y - showPosition) * node->worldMatrix().scale();
    // The text is aimed at where the bar will come to rest, not at where it is now. If the panel
    // is 100 above its shown position at a scale of 0.5, the point is lowered by 50.
    showNotificationTextSignal.Invoke(text, {place.center().x, place.y - place.height / 2 - away});
}
