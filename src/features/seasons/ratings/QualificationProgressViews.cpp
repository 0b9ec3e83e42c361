/*
 * Draws a qualification's progress as numbered marks and as a bar of met conditions. For the bar,
 * Init must run before SetProgressData, which relies on its image address, quest and count.
 */
#include "features/seasons/ratings/QualificationProgressViews.h"
#include "engine/scene/Parts.h"
#include "features/events/IQualificationEntity.h"
#include "features/quests/QuestModel.h"
#include "ui/images/ImageLoader.h"

PARTS(QualificationProgressDelimiter, UIContainer, icon, label, tick)
PARTS(LocalRatingQualificationProgressBar, ProgressBarLoadable)

void QualificationProgressDelimiter::DrawView(const std::string& imageURL, bool complete) {
    tick->SetActive(complete);
    label->SetVisible(!complete);
    // The index counts from 0, so index 2 reads "3".
    label->SetText(std::to_string(index + 1));
    icon->LoadImage(imageURL).Forget();
}

void LocalRatingQualificationProgressBar::Init(const std::string& fillUrl, IQualificationEntity* qualificationEntity) {
    Init();
    progressBarFillFileUrl = fillUrl;
    clickEventEnabled = false;
    QuestModel* quest = qualificationEntity->unlockQuest();
    if (!activeQuest) activeQuest = quest;
    if (quest) conditionsCount = quest->GetConditionsCount();
}

Task<> LocalRatingQualificationProgressBar::SetProgressData() {
    co_await LoadProgressBar(progressBarFillFileUrl);
    // Without a quest the bar's image is loaded but no progress is set.
    if (!activeQuest) co_return;
    SetRequireAnimateProgress(true);
    // The maximum is set before the value that is measured against it.
    SetMaximum(conditionsCount);
    SetValue(activeQuest->GetCompletedConditionsCount());
    Redraw();
}
