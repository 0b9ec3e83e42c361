/*
 * Defines ware items that differ from the base card in their hint, badge or picture. The
 * decoration and present items replace CreateHint and leave the new view in hintBase, where later
 * hint code finds it. The stored item lets the base draw and then sets its badge, and the loot box
 * item builds on that in turn, so each DrawItem has to call its parent first and change the result
 * afterwards.
 */
#include "app/Translator.h"
#include "data/AssetsBase.h"
#include "data/SpriteSets.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/hud/HintExtraInfo.h"
#include "features/hud/InterfaceHints.h"
#include "features/wares/BaseWareItem.h"
#include "features/wares/StoredResourceWareModel.h"
#include "features/wares/WareCard.h"
#include "foundation/PrefabUtil.h"
#include "ui/Buttons.h"
#include "ui/NotificationCircle.h"
#include "ui/SkeletalAnimation.h"

namespace {
class CustomDecorationWareItem : public BaseWareItem {
protected:
    IHintView* CreateHint() override {
        auto* info = PrefabUtil::GetPrefabInstance<HintExtraInfo>("Prefabs/Hints/HintExtraInfo");
        info->SetIcon(AssetsBase::commonSprites().CustomDecorationIcon);
        info->SetIconLabel(Translate("custom_decoration_hint"));
        // Kept as well as returned, because hintBase is what the other hint methods work on.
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

    // Needs the hint that CreateHint left in hintBase; the cast result is used unchecked. The
    // contents are read from the current ware at each call, so the same hint can serve another
    // ware.
    void UpdateHintParams() override {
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
        // Cleared before the badge is updated, since UpdateNotification reads the count back from
        // the model.
        stored()->ClearNotifications();
        UpdateNotification();
    }

    Ref<NotificationCircle> notificationCircle;

protected:
    // Callers use the result without a check, so this item must be given a ware of that type.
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
        // The model is looked up at the click, not when the button is made, so a card that was
        // given another ware opens the current one.
        _openButton->OnButtonClickSignal.Add(this, [this] { lootBoxWareModel()->Open(); });
    }

    void DrawItem() override {
        // The parent draws first; the lines below then overwrite the description and limit that it
        // has set.
        StoredResourceWareItem::DrawItem();
        card->description->SetVisible(false);  // the button has its place
        // The build limit field is reused for the number of boxes held: 3 boxes read "3", not a
        // pair like "3/5".
        card->buildLimit->SetText(stored()->AmountText());
        const bool animated = lootBoxWareModel()->NeedAnimation();
        // Picture and animation share the place, so exactly one is shown. Both are set at each
        // draw, because the card may have shown the other kind before.
        imageLoader->SetVisible(!animated);
        animationComponent->node->SetActive(animated);
        // The path is asked for only when there is an animation to play.
        if (animated) animationComponent->Load(lootBoxWareModel()->AnimationPath());
    }

    Ref<ButtonSimpleWithLabel> _openButton;
    Ref<UISpineAnimationComponent> animationComponent;

protected:
    // Together with the empty ShowHelper, this turns off what the base does for wares that are
    // placed in the world.
    bool isPlaced() const override { return false; }
    void ShowHelper() override {}

private:
    LootBoxWareModel* lootBoxWareModel() const { return As<LootBoxWareModel>(wareModel); }
    VIEW(LootBoxWareItem)
};
PARTS(LootBoxWareItem, StoredResourceWareItem, _openButton, animationComponent)
TEMPLATE(LootBoxWareItem, "Prefabs/Items/LootBoxWareItem")
}
