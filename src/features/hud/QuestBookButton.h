#pragma once
#include "features/hud/HudRoundButton.h"
#include "features/hud/panels/LeftPanelModel.h"
#include "ui/hints/ArrowPointer.h"

class CustomAnimation;

// The book stands still, and rocks while something waits in it.
class QuestBookButton : public HudRoundButton {
public:
    void Init(LeftPanelModel* value);
    void OnCreate() override;

private:
    void DrawNotification();
    void ShowHelperArrow();
    void OnButtonClick();

    Ref<LeftPanelModel> panel;
    Ref<CustomAnimation> attentionAnimation;
    Ref<ArrowTipPointer> arrowPointer = New<ArrowTipPointer>();
    VIEW(QuestBookButton)
};
