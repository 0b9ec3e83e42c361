/*
 * Draws one rung of the reward ladder: a free card, a premium card and a piece of the progress
 * bar. The item model works out from the set what is reached, locked, taken and ready, and the
 * cell view turns that into card parameters on each draw. Taps on the cards go back to the set as
 * commands. When the pass has just been bought, the model's flag keeps the premium card locked
 * while the cell plays the opening of the lock; the end of that animation clears the flag, redraws
 * the cell and tells the listeners.
 */
#include "features/quests/wavesets/QuestWaveSetRewardItem.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/ButtonAttention.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/buttons/Buttons.h"
#include "ui/images/ImageLoader.h"

static constexpr auto itemPath = "Prefabs/Windows/ObjectWindow/QuestWaveSet/QuestWaveSetRewards/QuestWaveSetRewardItem";

// Only the first reward of a milestone is shown. An empty list, a first delta of 0 or a resource
// that isn't found gives none, which leaves the card empty.
static Ref<CostModel> FirstOf(const std::vector<Cost>& rewards, IUserData* userData) {
    GameResource* resource = rewards.empty() || rewards[0].delta == 0
                                 ? nullptr
                                 : userData->resourcesHandler()->GetResource(rewards[0].resource_id);
    return resource ? CostModel::Create(resource, rewards[0].delta) : nullptr;
}

// An index outside the milestones throws here. The milestone is kept as a reference into the set's
// static data, not as a copy, so it relies on the set that this model holds.
QuestWaveSetRewardItemModel::QuestWaveSetRewardItemModel(QuestWaveSetModel* set, int index, IUserData* userData)
    : ActiveQuestWaveSet(set), Index(index), milestone(set->StaticData->Milestones.at(static_cast<size_t>(index))) {
    Reward = FirstOf(milestone.rewards, userData);
    PremiumReward = FirstOf(milestone.premium_rewards, userData);
}

QuestWaveSetRewardItemModel::~QuestWaveSetRewardItemModel() = default;

bool QuestWaveSetRewardItemModel::IsRewardTaken() const {
    // No record for the index means that the milestone isn't reached, which counts as not taken.
    auto* achieved = ActiveQuestWaveSet->GetAchievedMilestoneData(Index);
    return achieved && achieved->taken_reward == 1;
}

bool QuestWaveSetRewardItemModel::IsPremiumRewardTaken() const {
    auto* achieved = ActiveQuestWaveSet->GetAchievedMilestoneData(Index);
    return achieved && achieved->taken_premium_reward == 1;
}

bool QuestWaveSetRewardItemModel::CanTakeReward() const {
    // The points alone don't suffice: the server's record must also list the milestone as
    // achieved, so a rung may look complete a little before it counts here.
    if (!IsCompleted() || !ActiveQuestWaveSet->GetAchievedMilestoneData(Index)) return false;
    // Either reward is enough. The premium one also needs its lock open, so it doesn't count while
    // the unlock animation is still due.
    return (Reward && !IsRewardTaken()) || (PremiumReward && !IsLocked() && !IsPremiumRewardTaken());
}

// The share is taken between the points of the milestone before and this one's. With milestones at
// 100 and 250 and 160 points, the second rung has gained 60 of 150, so 0.4. The first rung counts
// from 0.
float QuestWaveSetRewardItemModel::Progress() const {
    if (IsCompleted()) return 1;
    const int before =
        Index > 0 ? ActiveQuestWaveSet->StaticData->Milestones[static_cast<size_t>(Index - 1)].points : 0;
    const int gained = ActiveQuestWaveSet->PointsAmount() - before;
    // At this point the milestone isn't passed, so a gain above 0 means that its points lie above
    // those before, and the divisor is positive. Without a gain the bar is empty and nothing is
    // divided.
    return gained > 0 ? static_cast<float>(gained) / static_cast<float>(milestone.points - before) : 0;
}

EnhancedScrollerCellView* QuestWaveSetRewardItemModel::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>(itemPath);
}

namespace {
struct CardParams {
    CostModel* reward = nullptr;  // none: the card is empty
    bool IsLocked = false, IsBlocked = false, IsCollected = false, IsFrameNeeded = false;
};

class QuestWaveSetRewardCard : public UIComponent {
public:
    // Sets the whole card anew from its parameters, since a cell may be redrawn in any state. A
    // card with a reward is ready, collected, locked or blocked, and a lock outranks the rest: a
    // collected reward under a lock shows no checkmark. Without a reward just the flower is shown.
    void DrawState(const CardParams& card) {
        const bool ready = card.reward && !card.IsLocked && !card.IsBlocked && !card.IsCollected;
        const bool collected = card.reward && !card.IsLocked && !card.IsBlocked && card.IsCollected;
        auto* plate = node->Need<PlateView>();
        plate->SetEnabled(card.reward);
        // Collected wins over the frame, so a unique premium reward loses its highlight once it is
        // taken.
        plate->SetState(collected ? PlateState::Done : card.IsFrameNeeded ? PlateState::Chosen : PlateState::Rest);
        _flower->SetActive(!card.reward);
        _checkmark->SetActive(collected);
        _locker->SetVisible(card.reward && card.IsLocked);
        // The unlock animation changes this alpha, the button's scale and the amount's alpha. They
        // are put back here, or a cell redrawn after it would keep a faded lock or amount.
        _locker->SetAlpha(1);
        _takeButton->SetVisible(ready);
        _takeButton->SetInteractable(ready);
        _takeButton->SetLabelText(Translate("ui_stock_tap"));
        _takeButton->node->SetScale(1);
        _resourceImage->SetVisible(card.reward);
        // The button takes the place of the amount, so the two aren't both shown at rest.
        _resourceAmount->SetVisible(card.reward && !ready);
        _resourceAmount->SetAlpha(1);
        if (!card.reward) return;
        _resourceImage->LoadImage(card.reward->iconURL()).Forget();
        _resourceImage->canvasGroup()->SetAlpha(card.IsLocked || collected ? 0.5f : 1);
        _resourceAmount->SetText("x" + std::to_string(card.reward->delta()));
    }

    // The lock goes; where the milestone is reached, the button comes in place of the amount.
    void AppendUnlock(Sequence* steps, bool isReached) {
        steps->Append(Animate::Fade(_locker.get(), 0, 0.4f))
            ->Join(Animate::Fade(_resourceImage->canvasGroup(), 1, 0.4f));
        if (!isReached) {
            // This pause makes both ways equally long: 0.4 + 1.4 here, and 0.4 + 1 + 0.4 with the
            // button, both 1.8. Rungs that start together thus reach their shine together; change
            // the times in pairs.
            steps->AppendPause(1.4f);
            return;
        }
        _takeButton->SetVisible(true);
        // Starts from nothing and grows a little past full size before it settles at 1.
        _takeButton->node->SetScale(0);
        DrawFace(_takeButton->node, _takeButton->plate, true);  // it can be tapped once the shine is over
        steps->Append(Animate::Scale(_takeButton->node, 1.05f, 1))->Join(Animate::Fade(_resourceAmount.get(), 0, 0.4f));
        steps->Append(Animate::Scale(_takeButton->node, 1, 0.4f));
    }
    Tween* PlayShineAnimation() { return ButtonAttention::Shine(node, 1); }

    Ref<ImageLoader> _resourceImage;
    Ref<TextField> _resourceAmount;
    Ref<ButtonSimpleWithLabel> _takeButton;
    Ref<UIContainer> _locker;
    Ref<SceneObject> _checkmark, _flower;
    VIEW(QuestWaveSetRewardCard)
};
PARTS(QuestWaveSetRewardCard, UIComponent, _resourceImage, _resourceAmount, _takeButton, _locker, _checkmark, _flower)

// The piece of the bar that leads from the milestone before to this one's node.
class QuestWaveSetRewardProgressBar : public UIComponent {
public:
    // The level is the index plus one. The first segment begins at the left edge of its parent;
    // later ones begin at 30 - 114 = -84, reaching back towards the node before. All end 30 short
    // of the right edge, where the node's half begins.
    void Initialize(bool isCompleted, int level, float progress) {
        constexpr float halfNode = 30, toNodeBefore = 114;
        _segment->SetOffsets({level == 1 ? 0 : halfNode - toNodeBefore, 0}, {-halfNode, 0});
        _fill->SetActive(progress > 0);
        // The right anchor is the progress itself, so 0.4 fills two fifths of the parent's width.
        _fill->SetAnchors({0, 0}, {progress, 1});
        _checkmark->SetActive(isCompleted);
        _level->SetVisible(!isCompleted);
        _level->SetText(std::to_string(level));
    }

    Ref<SceneObject> _segment, _fill, _checkmark;
    Ref<TextField> _level;
    VIEW(QuestWaveSetRewardProgressBar)
};
PARTS(QuestWaveSetRewardProgressBar, UIComponent, _segment, _fill, _checkmark, _level)

class QuestWaveSetRewardItem : public DrawableCellView<QuestWaveSetRewardItemModel> {
public:
    void OnCreate() override {
        DrawableCellView::OnCreate();
        // Added once for the life of the cell. The handlers read the model at the moment of the
        // tap, so a cell that now shows another rung sends that rung's index.
        _freeCard->_takeButton->OnButtonClickSignal.Add(
            this, [this] { model->ActiveQuestWaveSet->SendGetRewardCommand(model->Index); });
        _premiumCard->_takeButton->OnButtonClickSignal.Add(
            this, [this] { model->ActiveQuestWaveSet->SendGetPremiumRewardCommand(model->Index); });
    }
    void DrawItem() override {
        // Clearing first lets this run again for the same model without subscribing twice or
        // leaving an earlier sequence running.
        Clear();
        model->PlayHighlightPremiumAnimationSignal.Add(this, &QuestWaveSetRewardItem::PlayHighlightPremiumAnimation);
        const bool blocked = !model->IsCompleted();
        // The free card is never locked or framed, so those fields keep their defaults.
        _freeCard->DrawState({.reward = model->Reward, .IsBlocked = blocked, .IsCollected = model->IsRewardTaken()});
        _premiumCard->DrawState({model->PremiumReward, model->IsLocked(), blocked, model->IsPremiumRewardTaken(),
                                 model->IsPremiumRewardUnique()});
        _progressBar->Initialize(model->IsCompleted(), model->Index + 1, model->Progress());
        // Comes after the cards are drawn: the flag makes IsLocked true, so the premium card
        // starts from its locked look. A redraw while the flag is still set begins the animation
        // anew.
        if (model->IsPassBoughtAnimationNeeded) PlayUnlockAnimation();
    }
    void RefreshCellView() override { DrawItem(); }
    void Clear() override {
        if (model)
            model->PlayHighlightPremiumAnimationSignal.Remove(this,
                                                              &QuestWaveSetRewardItem::PlayHighlightPremiumAnimation);
        if (auto running = std::exchange(_unlockSequence, nullptr)) running->Kill();
    }

    Ref<QuestWaveSetRewardCard> _premiumCard, _freeCard;
    Ref<QuestWaveSetRewardProgressBar> _progressBar;

private:
    void PlayHighlightPremiumAnimation() {
        if (model->PremiumReward) _premiumCard->PlayShineAnimation();
    }
    void PlayUnlockAnimation() {
        _unlockSequence = New<Sequence>();
        // An empty premium card counts as not reached, so no button grows on it and it just waits
        // out the same time.
        _premiumCard->AppendUnlock(_unlockSequence, model->IsCompleted() && model->PremiumReward);
        _unlockSequence->Append(_premiumCard->PlayShineAnimation())->Join(_freeCard->PlayShineAnimation());
        _unlockSequence->SetTarget(this)->OnComplete([this] { ResetStateAfterUnlockAnimation(); });
    }
    // The order matters. The sequence is let go first, so that the Clear inside DrawItem doesn't
    // kill the one that is just completing. The flag drops before the redraw, or the animation
    // would start again. Listeners hear of it last, when the cell already shows its final state.
    void ResetStateAfterUnlockAnimation() {
        _unlockSequence = nullptr;
        model->IsPassBoughtAnimationNeeded = false;
        DrawItem();
        model->UnlockAnimationFinishedSignal.Invoke();
    }

    Ref<Sequence> _unlockSequence;
    VIEW(QuestWaveSetRewardItem)
};
PARTS(QuestWaveSetRewardItem, DrawableCellView, _premiumCard, _freeCard, _progressBar)
TEMPLATE(QuestWaveSetRewardItem, itemPath)
}  // namespace
