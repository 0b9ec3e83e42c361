#pragma once
#include "features/hud/HudButtonModel.h"
#include "ui/buttons/NotificationButtons.h"

class AnimatedImageLoader;
class HudTimerView;

// A round picture with its name on the lower edge, and below it the time that is left.
class HudRoundButton : public NotificationButton {
public:
    static constexpr float Size = 124, TimerWidth = 166;
    HudRoundButton() { plate = Plate::QuietButton; }
    static void AddName(SceneObject* button, const std::string& alias);  // to a button of another kind
    void OnCreate() override;
    HudRoundButton* Dress(const std::string& picture, const std::string& nameAlias, float size = Size);
    void ShowBadge(HudBadge badge);
    void SetIconUrl(const std::string& url);  // in place of its own picture
    void SetName(const std::string& alias);
    void SetTimer(BaseTimer* value, const std::string& otherwise = "");  // the word stands there while no time runs
    void SetNote(const std::string& value);                              // on its upper edge
    void SetCount(const std::string& value);                             // under its badge
    Task<> PlayOnce(std::string animationUrl);                           // in place of its picture
    void Bind(HudButtonModel* value);                                    // follows its feature
    // shows while somebody answers the request, and raises it
    void OpensFor(Signal<>& request);

    Ref<TextField> caption;
    Ref<ImageLoader> picture;

protected:
    virtual void OnModelChange();
    void DrawMark(Ref<TextField>& mark, const std::string& text, Vec2 anchor);

    Ref<HudButtonModel> model;

private:
    void StopAnimate();
    void DrawPicture();

    Ref<AnimatedImageLoader> animation;
    Ref<HudTimerView> _timerView;
    Ref<TextField> note, countMark;
    std::string ownSymbol, iconUrl;
    VIEW(HudRoundButton)
};
