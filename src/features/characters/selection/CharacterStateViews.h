#pragma once
#include "ui/buttons/Buttons.h"

// A small round badge over a character's portrait: what keeps it from being chosen, or what choosing it does.
class CharacterStateView : public InteractiveUIComponent {
public:
    // In place of what the layer shows; without a class it only clears that.
    static CharacterStateView* Draw(const std::string& className, SceneObject* layer);
    void Init() override;
    void Init(const std::string& htmlColor, const std::string& iconName);
    void OnCreate() override;

    Ref<Picture> iconBackground, icon;
    Ref<Graphic> border;

    VIEW(CharacterStateView)
};

#define STATE_VIEW(Name, color, sprite)               \
    class Name : public CharacterStateView {          \
    public:                                           \
        using CharacterStateView::Init;               \
        void Init() override { Init(color, sprite); } \
        VIEW(Name)                                    \
    };
STATE_VIEW(InactiveCharacterStatusView, "#e11b22", "ui_ico_inactive")
STATE_VIEW(InWorkView, "#4b2923", "ui_ico_in_work")
STATE_VIEW(HungryView, "#F6B22E", "ui_ico_pet_hungry")
STATE_VIEW(FollowingView, "#43A39B", "ui_ico_pet_following")
STATE_VIEW(UnsettledView, "#F23D30", "ui_ico_unsettled")
STATE_VIEW(SettledView, "#985D2C", "ui_ico_unsettled")
STATE_VIEW(ResettleView, "#e11b22", "ui_icon_resettle")
STATE_VIEW(ResettleSettledView, "#009704", "ui_icon_resettle")
STATE_VIEW(SelectButtonView, "#009704", "ui_ico_arrow")
STATE_VIEW(ExpiredView, "#4b2923", "ui_ico_expired")
STATE_VIEW(RemoveButtonView, "#e11b22", "ui_ico_cross")
#undef STATE_VIEW

// Chooses a character; its badge is its whole look.
class SelectButton : public LabelButton {
public:
    Ref<SelectButtonView> buttonView;

protected:
    Sprite* CreateBackground() override;

private:
    VIEW(SelectButton)
};
