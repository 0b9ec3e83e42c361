#pragma once
#include "features/quests/IQuestBookEntity.h"
#include "features/quests/book/QuestBookScroller.h"
#include "ui/lists/ItemContainer.h"

// An entry of the quest book, for its carousel.
class QuestBookPage : public Object, public IRenderableEnhancedModel {
public:
    explicit QuestBookPage(IQuestBookEntity* entity) : entity(entity) {}
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;
    const Ref<IQuestBookEntity> entity;
};

// What an entry brings. The rewards move together to leave room for the button that takes them.
class QuestBookWindowRewardPanel : public UIComponent {
public:
    void DrawConditions(const std::vector<Ref<CostModel>>& rewards);
    void SetState(bool canTakeReward);

    Ref<ItemContainer> _rewardContainer;

private:
    Ref<RenderableItemLoader<>> _loader;
    VIEW(QuestBookWindowRewardPanel)
};

// A card of the quest book. The one in the middle is alive; a veil lies over the others, and a tap on it brings them
// there.
class QuestBookWindowItemBase : public CarouselDrawableItem {
public:
    void Bind(Object* page) override;
    using UIContainer::Init;
    virtual void Init(IQuestBookEntity* entity);
    void DrawItem() override;
    void BlockInScroll(bool isBlocked);
    void UpdateNotificationStatus();
    void UpdateCompletedIconStatus();
    void SetActiveCompletedIcon(bool active);
    virtual void DisableNotification(float seconds);
    virtual void OnCenteringInQuestBook() {}
    virtual void DrawConditions() {}
    virtual void DrawBackground() {}
    virtual void DrawReviewDialogButton();
    virtual void CharacterDialogButtonAnimationHandler();
    void OnCreate() override;
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;

    Ref<NotificationCircle> notificationCircle, completedCircle;
    Ref<BaseButtonSimple> reviewDialogButton;  // tells its story again
    bool IsCardBlocked = true;

protected:
    void DrawActiveView() override {}
    void DrawInactiveView() override {}
    void SetDone(bool value);  // in green
    Ref<IQuestBookEntity> _questBookEntity;

private:
    void OnReviewDialogButtonClick() { _questBookEntity->ReviewDialogs(); }
    VIEW(QuestBookWindowItemBase)
};
