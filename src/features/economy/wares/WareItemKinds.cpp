/*
 * Defines the build menu cards that differ from the plain BaseWareItem: a custom decoration, a
 * present, a stored resource and a lootbox. The first two only replace the hint, which CreateHint
 * both stores in hintBase and returns. The stored resource card adds a badge that is refreshed on
 * each draw and cleared on selection, and the lootbox card builds on that with an open button and
 * an optional animation.
 */
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/wares/BaseWareItem.h"
#include "features/economy/wares/StoredResourceWareModel.h"
#include "features/economy/wares/WareCard.h"
#include "features/hud/hints/HintExtraInfo.h"
#include "features/hud/hints/InterfaceHints.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/images/SkeletalAnimation.h"

namespace {
class CustomDecorationWareItem : public BaseWareItem {
protected:
    IHintView* CreateHint() override {
        auto* info = PrefabUtil::GetPrefabInstance<HintExtraInfo>("Prefabs/Hints/HintExtraInfo");
        info->SetIcon(AssetsBase::commonSprites().CustomDecorationIcon);
        info->SetIconLabel(Translate("custom_decoration_hint"));
        // Stored as well as returned, because the hint is reached through hintBase afterwards.
        hintBase = info;
        return info;
    }

private:
    VIEW(CustomDecorationWareItem)
};
PARTS(CustomDecorationWareItem, BaseWareItem)
TEMPLATE(CustomDecorationWareItem, "Prefabs/Items/CustomDecorationWareItem")

// What a present brings.
class WareSocialItemHint : public WareHint {
public:
    Ref<HintIcons> rewardsLoader, randomsLoader;

private:
    VIEW(WareSocialItemHint)
};
PARTS(WareSocialItemHint, WareHint, rewardsLoader, randomsLoader)
TEMPLATE(WareSocialItemHint, "Prefabs/Hints/WareSocialItemHint")

class WareSocialItem : public BaseWareItem {
protected:
    IHintView* CreateHint() override {
        hintBase = PrefabUtil::GetPrefabInstance<WareSocialItemHint>("Prefabs/Hints/WareSocialItemHint");
        return hintBase;
    }

    void UpdateHintParams() override {
        // Relies on CreateHint having put a WareSocialItemHint into hintBase. The rewards and
        // random choices are read from the model on each update, so the hint follows the ware's
        // current level.
        auto* present = As<WareSocialItemHint>(hintBase);
        present->rewardsLoader->ShowCosts("", wareModel->GetSocialRewards());
        present->randomsLoader->ShowRandoms(wareModel->GetRandomChoices());
    }

private:
    VIEW(WareSocialItem)
};
PARTS(WareSocialItem, BaseWareItem)
TEMPLATE(WareSocialItem, "Prefabs/Items/WareSocialItem")

// Wears a badge until the player has looked at what is new.
class StoredResourceWareItem : public BaseWareItem {
public:
    void DrawItem() override {
        BaseWareItem::DrawItem();
        UpdateNotification();
    }

    void OnItemSelect() override {
        BaseWareItem::OnItemSelect();
        // The count is cleared in the model before the badge is drawn again; the other way round
        // the old number would stay on the card until the next draw.
        stored()->ClearNotifications();
        UpdateNotification();
    }

    Ref<NotificationCircle> notificationCircle;

protected:
    // Cards of this kind need a StorableWareModel behind them, and the result is used without a
    // check.
    StorableWareModel* stored() const { return As<StorableWareModel>(wareModel); }

private:
    void UpdateNotification() { notificationCircle->SetNotificationNumber(stored()->GetNotificationCount()); }
    VIEW(StoredResourceWareItem)
};
PARTS(StoredResourceWareItem, BaseWareItem, notificationCircle)
TEMPLATE(StoredResourceWareItem, "Prefabs/Items/StoredResourceWareItem")

class LootBoxWareItem : public StoredResourceWareItem {
public:
    void OnCreate() override {
        StoredResourceWareItem::OnCreate();
        _openButton->SetLabelText(Translate("open_lootbox"));
        // The model is looked up at the click and not captured, so the button opens whichever
        // lootbox the card holds by then.
        _openButton->OnButtonClickSignal.Add(this, [this] { lootBoxWareModel()->Open(); });
    }

    void DrawItem() override {
        // The inherited drawing goes first, so that the texts and visibility set below are what
        // remains.
        StoredResourceWareItem::DrawItem();
        card->description->SetVisible(false);  // the button has its place
        card->buildLimit->SetText(stored()->AmountText());
        const bool animated = lootBoxWareModel()->NeedAnimation();
        // Picture and animation exclude each other, and both are set on every draw, so a card that
        // goes from an animated box to a still one shows no leftover animation.
        imageLoader->SetVisible(!animated);
        animationComponent->node->SetActive(animated);
        if (animated) animationComponent->Load(lootBoxWareModel()->AnimationPath());
    }

    Ref<ButtonSimpleWithLabel> _openButton;
    Ref<UISpineAnimationComponent> animationComponent;

protected:
    // A lootbox is opened from its card by the button, so it doesn't count as placed and shows no
    // helper.
    bool isPlaced() const override { return false; }
    void ShowHelper() override {}

private:
    LootBoxWareModel* lootBoxWareModel() const { return As<LootBoxWareModel>(wareModel); }
    VIEW(LootBoxWareItem)
};
PARTS(LootBoxWareItem, StoredResourceWareItem, _openButton, animationComponent)
TEMPLATE(LootBoxWareItem, "Prefabs/Items/LootBoxWareItem")
}  // namespace
