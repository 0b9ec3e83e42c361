#pragma once
#include "ui/UIComponent.h"

class IQualificationEntity;
class QualificationBody;
class QuestModel;

// What the player must do before a rating or a track opens: a mark for each quest of the chain, and the conditions of
// the one at hand. A window's template only gives it a place; it brings its own contents.
class QuestQualificationLockedView : public UIContainer {
public:
    using UIContainer::Init;
    void Init(IQualificationEntity* value);
    void AfterRemovedFromStage() override;
    float wantedHeight() const;  // so that all conditions can be seen

    Signal<> lastQuestCompleteSignal;  // a moment after its bar has filled

private:
    void DrawActiveQuest();
    void ClearActiveQuest();
    void OnUpdate();
    void OnAnimationComplete();

    Ref<QualificationBody> body;
    Ref<IQualificationEntity> model;
    Ref<QuestModel> activeQuest;
    VIEW(QuestQualificationLockedView)
};
