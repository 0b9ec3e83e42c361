/*
 * Ties quest conditions to their visible items. Init binds an item to a condition and listens to
 * it; each state change then redraws the texts and lets the button container update itself. Timed
 * kinds also follow a timer, whose ticks refresh only time and price. The loader at the end
 * matches the items to the current list of conditions.
 */
#include "features/quests/book/QuestConditionItems.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/quests/conditions/ResourceConditions.h"
#include "features/quests/conditions/StateConditions.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"

PARTS(QuestConditionItemBase, BaseRenderableItem, title, description, imageLoader, questConditionButtonContainer)
PARTS(QuestConditionChooseOptionItem, QuestConditionItemBase)
PARTS(ConditionLevelGetItem, QuestConditionItemBase)
PARTS(ConditionWithImage, QuestConditionItemBase)
PARTS(ConditionResourceItem, QuestConditionItemBase)
PARTS(ConditionResourceGiveItem, ConditionResourceItem)
PARTS(ConditionTimeWaitItem, QuestConditionItemBase)
PARTS(ConditionFakeWorkItem, ConditionTimeWaitItem, OPTIONAL, timerTF)

int QuestConditionItemBase::conditionId() const { return condition->id(); }

void QuestConditionItemBase::Init(IRenderableItem* renderedModel) {
    // Runs while condition still points to the old one, so that one's buttons and listeners are
    // let go.
    Clear();
    condition = As<QuestConditionModel>(renderedModel);
    BaseRenderableItem::Init(renderedModel);
    InitButtonContainer();
    Hear(condition->changeStateSignal, &QuestConditionItemBase::OnConditionStateChange);
}
void QuestConditionItemBase::InitButtonContainer() { questConditionButtonContainer->Init(condition); }

void QuestConditionItemBase::DrawItem() {
    BaseRenderableItem::DrawItem();
    OnUpdateConditionData();
}

void QuestConditionItemBase::OnUpdateConditionData() {
    SetTitleText(GetTitle());
    title->SetVisible(!GetTitle().empty());
    SetDescriptionText(GetDescription());
    // May show or hide buttons, so it runs on each change and not only at Init.
    questConditionButtonContainer->UpdateState();
    if (condition->completed()) DrawCompleteState();
}

void QuestConditionItemBase::AfterAddedToStage() {
    BaseRenderableItem::AfterAddedToStage();
    if (!condition) return;
    Hear(condition->changeStateSignal, &QuestConditionItemBase::OnConditionStateChange);
    // The condition may have changed while the item was away.
    OnUpdateConditionData();
}

void QuestConditionItemBase::Clear() {
    // The condition itself stays set, so a return to the stage can listen and draw again.
    StopHearing();
    if (!condition) return;
    questConditionButtonContainer->RemoveButtons();
}

void QuestConditionItemBase::AnimateComplete() {
    // Jumps to 1.3 times its size, then eases back to 1.
    imageLoader->node->SetScale({1.3f, 1.3f});
    Animate::Scale(imageLoader->node, 1, 0.3f);
}

std::string QuestConditionItemBase::GetTitle() const { return condition->GetProgressText(); }
std::string QuestConditionItemBase::GetDescription() const { return condition->GetDescription(); }
std::string QuestConditionItemBase::GetIconUrl() const { return condition->iconUrl(); }

void ConditionResourceItem::Init(IRenderableItem* renderedModel) {
    QuestConditionItemBase::Init(renderedModel);
    // Must follow the base Init, whose Clear stops all listening.
    Hear(As<ConditionResourceModel>(condition)->onResourcePriceZero, &ConditionResourceItem::AnimateComplete);
}
void ConditionResourceItem::AfterAddedToStage() {
    // Before Init there is no condition to listen to.
    if (auto* resource = As<ConditionResourceModel>(condition))
        Hear(resource->onResourcePriceZero, &ConditionResourceItem::AnimateComplete);
    QuestConditionItemBase::AfterAddedToStage();
}

// Time

BaseTimer* ConditionTimeWaitItem::FindTimer() const { return As<ConditionTimeWaitModel>(condition)->GetTimer(); }

void ConditionTimeWaitItem::OnUpdateConditionData() {
    QuestConditionItemBase::OnUpdateConditionData();
    // The old handler goes before a new one is added, so repeated updates leave just one.
    if (timer) timer->tickSignal.Remove(this, &ConditionTimeWaitItem::OnTimerTick);
    timer = condition->completed() ? nullptr : FindTimer();
    if (!timer) return;
    timer->tickSignal.Add(this, &ConditionTimeWaitItem::OnTimerTick);
    // Shows the time at once instead of waiting for the first tick.
    OnTimerTick();
}
void ConditionTimeWaitItem::OnTimerTick() {
    As<QuestTimeWaitButtonContainer>(questConditionButtonContainer)->UpdateByTimer(timer, condition->skipPrice());
}
void ConditionTimeWaitItem::Clear() {
    // Empties the member and unhooks from the old timer, which would otherwise go on calling this
    // item.
    if (auto old = std::exchange(timer, nullptr)) old->tickSignal.Remove(this, &ConditionTimeWaitItem::OnTimerTick);
    QuestConditionItemBase::Clear();
}

static ConditionCharacterFakeWorkModel& Work(const Ref<QuestConditionModel>& condition) {
    // A cast to a reference throws std::bad_cast for another kind, so these items may be bound to
    // work conditions only.
    return dynamic_cast<ConditionCharacterFakeWorkModel&>(*condition);
}

BaseTimer* ConditionFakeWorkItem::FindTimer() const {
    // There is no timer before the work starts, and GetTimerText then gives the static time.
    return Work(condition).isWorking() ? Work(condition).GetFakeWorkTimer() : nullptr;
}
std::string ConditionFakeWorkItem::GetTimerText() const {
    return timer ? timer->GetTimeActiveFormat() : Work(condition).GetStaticTime();
}
std::string ConditionFakeWorkItem::GetDescription() const {
    return Work(condition).isWorking() ? Work(condition).GetBusyStateDescription() : condition->GetDescription();
}

void ConditionFakeWorkItem::OnCreate() {
    ConditionTimeWaitItem::OnCreate();
    if (timerTF) return;
    auto* line = SceneObject::Make("textContainerRoot", title->node->parent());
    // The new line takes the title's place before the title moves into it, so the order around it
    // is kept.
    line->SetIndex(title->node->index());
    auto* row = line->Add<Row>();
    row->spacing = {24, 0};
    row->align = {0, 0.5f};
    title->node->SetParent(line);
    timerTF = SceneObject::Make("timerTF", line)->Add<TextField>();
    timerTF->SetStyle(title->style());
}

void ConditionFakeWorkItem::OnUpdateConditionData() {
    // Must come before the base update, which would otherwise put the skip price on the button
    // while work runs.
    if (Work(condition).isWorking())
        As<QuestFakeWorkButtonContainer>(questConditionButtonContainer)->CreateSpeedUpButton();
    ConditionTimeWaitItem::OnUpdateConditionData();
    timerTF->SetVisible(!condition->completed());
    // Set after the base update, which chooses the timer that this text is read from.
    timerTF->SetText(GetTimerText());
}
void ConditionFakeWorkItem::OnTimerTick() {
    timerTF->SetText(GetTimerText());
    As<QuestFakeWorkButtonContainer>(questConditionButtonContainer)
        ->UpdateSpeedUpButton(timer->canSkip(), Work(condition).GetSpeedUpPrice());
}

// The list

void QuestConditionItemLoader::Draw(const std::vector<Ref<QuestConditionModel>>& models) {
    // With A and B shown and B and C listed, A is cleared and destroyed here; below, B is redrawn
    // in place and C gets a new item.
    std::erase_if(items, [&](auto& item) {
        if (std::ranges::count(models, item->condition)) return false;
        // Unhooks the item from its condition and timer before its node is destroyed.
        item->Clear();
        item->node->Destroy();
        return true;
    });
    for (auto& model : models) {
        auto shown = std::ranges::find(items, model, &QuestConditionItemBase::condition);
        if (shown != items.end()) (*shown)->DrawItem();
        else if (auto* item = GetItemInstance(model, 0)) Show(item);  // some layouts leave some kinds out
    }
}
