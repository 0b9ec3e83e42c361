#pragma once
#include "features/events/episodes/EpisodeCategoryModel.h"
#include "ui/controls/TimerViews.h"
#include "ui/lists/BaseRenderableItem.h"

class EpisodeItemPopupView;
class EpisodeItemSticker;
class EpisodeModel;
class Sequence;

Sprite* StickerSprite(EpisodeCategoryModel::CategorySticker sticker);

// The time that an episode has left, or how it has ended.
class EpisodeTimerView : public LifetimeTimerView {
public:
    void SetEpisode(EpisodeModel* value);
    void StartUpdatingTimer();
    void StopUpdatingTimer();
    void DrawStaticText() override;
    bool EnableTimerUpdate() const override { return timer && timer->running(); }

private:
    Ref<EpisodeModel> model;
    VIEW(EpisodeTimerView)
};

// An episode on its map. A tap raises onClick, unless there is nothing to tell but why not.
class EpisodeItem : public BaseRenderableItem {
public:
    static constexpr float DropSeconds = 0.5f;

    using BaseRenderableItem::Init;
    void OnCreate() override;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    std::string GetTitle() const override;
    std::string GetIconUrl() const override;
    bool HasEqualData(const Object* data) const override;
    void PlayAnimation(float delay);  // it drops onto the map, then its marks appear
    void SetPopupContainer(SceneObject* container) { popupContainer = container; }
    void ShowPopup();
    void HidePopup();
    bool IsPopupShown() const;
    void Clear() override;
    void OnDestroy() override;

    Ref<EpisodeModel> model;
    Ref<EpisodeItemPopupView> popupView;  // made when it is first shown

protected:
    void OnMouseClickHandler() override;

private:
    void DrawState();
    void DrawRibbon(bool counting);
    void DrawAvailability();
    void DrawStickers();
    void PlayFinalBookmarkAnimation();
    void SetGrey(float value);
    void StopAnimations();
    void OnLevelChange(const std::vector<Cost>&) { DrawItem(); }

    Ref<UIContainer> indicators;
    Ref<EpisodeTimerView> timerRibbon;
    Ref<ImageLoader> lockIcon, finishIcon, bookmarkIcon, failedIcon;
    Ref<TextField> availabilityDateText;
    Ref<EpisodeItemSticker> stickerNew, stickerRecommended, stickerBestChoice;
    Ref<SceneObject> popupContainer;
    Ref<Sequence> drop, pulse;
    VIEW(EpisodeItem)
};
