#pragma once
#include "ui/controls/ProgressBars.h"

class ImageLoader;
class IQualificationEntity;
class QuestModel;

// A mark between two steps of a qualification: its number, or a tick once it is passed.
class QualificationProgressDelimiter : public UIContainer {
public:
    void DrawDefault(const std::string& imageURL) { DrawView(imageURL, false); }
    void DrawComplete(const std::string& imageURL) { DrawView(imageURL, true); }

    int index = 0;

private:
    void DrawView(const std::string& imageURL, bool complete);

    Ref<ImageLoader> icon;
    Ref<TextField> label;
    Ref<SceneObject> tick;
    VIEW(QualificationProgressDelimiter)
};

// The conditions of a qualifying quest as one plain bar, without a number.
class LocalRatingQualificationProgressBar : public ProgressBarLoadable {
public:
    using ProgressBarLoadable::Init;
    void Init(const std::string& fillUrl, IQualificationEntity* qualificationEntity);
    Task<> SetProgressData();

protected:
    void AfterValueUpdated() override { SetRequireAnimateProgress(true); }
    void DrawText(std::optional<int>) override {}

private:
    Ref<QuestModel> activeQuest;
    std::string progressBarFillFileUrl;
    int conditionsCount = 0;
    VIEW(LocalRatingQualificationProgressBar)
};
