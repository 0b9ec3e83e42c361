/*
 * Holds the views that a quest set's window and list entry share for waiting to start, cooling
 * down and running, and the helper that switches between them. The start and cooldown views turn
 * button clicks into signals and leave the action to their owner. The active view follows the
 * model bound by SetModel and refills its list when the quests change.
 */
#include "features/quests/sets/QuestSetViews.h"
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostModel.h"
#include "features/quests/sets/QuestSetObjectModel.h"
#include "foundation/Ticker.h"
#include "ui/controls/TimerViews.h"
#include "ui/lists/SimpleItemLoader.h"

PARTS(QuestSetRestView, UIComponent, OPTIONAL, randomsLabel, randomsItemLoader)
PARTS(QuestSetStartView, QuestSetRestView, label, startButton)
PARTS(QuestSetCooldownView, QuestSetRestView, timeLeftView, skipButton)
PARTS(QuestSetActiveView, UIComponent, loader)

void ShowOnly(UIContainer* active, std::initializer_list<UIContainer*> layers) {
    // The other layers vanish at once, and a null active layer hides them all.
    for (UIContainer* layer : layers)
        if (layer != active) layer->SetVisible(false);
    // A layer already on show is left alone, so redrawing the same state doesn't make it fade in
    // again.
    if (!active || active->visible()) return;
    active->SetVisible(true);
    active->SetAlpha(0);
    Animate::Fade(active, 1, 0.25f);
}

void QuestSetRestView::SetRandoms(const std::vector<Ref<GameResource>>& resources) {
    // Either part may be absent from a prefab, and then no bonus preview is drawn.
    if (!randomsLabel || !randomsItemLoader) return;
    std::vector<Ref<CostModel>> costs;
    for (auto& resource : resources) costs.push_back(CostModel::Create(resource, resource->price()));
    randomsLabel->SetText(Translate("ui_chance_to_get"));
    randomsLabel->SetVisible(!costs.empty());
    randomsItemLoader->Fill("resource-reward-big-without-text", costs);
}

void QuestSetStartView::Init() {
    startButton->SetLabelText(Translate("ui_button_start"));
    startButton->OnButtonClickSignal.Add(this, &QuestSetStartView::OnStartClick);
}

void QuestSetCooldownView::Init() {
    timeLeftView->DrawDescription(Translate("ui_quets_set_time_left"));
    skipButton->labelRepeatableText = Translate("ui_button_skip");
    skipButton->OnButtonClickSignal.Add(this, &QuestSetCooldownView::OnSkipClick);
}

void QuestSetCooldownView::UpdateTimer(const BaseTimer* timer, int skipPrice) {
    SetSkipButtonEnabled(timer->canSkip());
    timeLeftView->UpdateTime(timer->GetTimeActiveFormat());
    skipButton->SetPrice(skipPrice);
}

void QuestSetActiveView::SetModel(BaseQuestSetObjectModel* value) {
    // The old set must be let go before _model is replaced, or its signal would still reach this
    // view.
    if (_model) _model->questInitializedSignal().Remove(this, &QuestSetActiveView::DrawQuestList);
    _model = value;
    if (_model) _model->questInitializedSignal().Add(this, &QuestSetActiveView::DrawQuestList);
    loader->hasGridLayout = _model && As<const QuestSetGridLayoutConfig>(&_model->layoutConfig());
    // Has to be emptied along with the loader: a remembered list equal to the new one would make
    // DrawQuestList return early and leave the rows blank.
    shownQuests.clear();
    loader->SetData(RenderableScrollerDelegate::Data());
}

void QuestSetActiveView::DrawView() { DrawQuestList(); }

// The same quests keep their rows, which follow them by themselves.
void QuestSetActiveView::DrawQuestList() {
    loader->SetAlpha(_model->canFinish() ? 0.5f : 1);
    if (std::ranges::equal(shownQuests, _model->quests())) return;
    shownQuests = _model->quests();
    loader->Fill("quest-set-item", QuestCellModel::Of(shownQuests));
    Ticker::SetTimeout(
        this,
        [this] {
            // The set may have been released during the delay.
            if (_model) AfterDrawList();
        },
        100);
}

void QuestSetActiveView::AfterDrawList() {
    auto* set = As<QuestSetObjectModel>(_model);
    // The target is taken out of the set as it is read, so it is scrolled to once and later
    // refills go to the active quest.
    if (QuestModel* target = set ? std::exchange(set->targetQuestModel, nullptr) : nullptr)
        loader->ShowTargetQuestSetModel(target);
    else loader->ScrollToActiveQuest();
}
