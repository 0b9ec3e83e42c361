/*
 * Declares the models of floating texts, the views that show them and the controller that moves
 * them. Each kind of model overrides GetPrefabInstance, so the controller needn't know which view
 * it gets and works through the virtual Init and SetAlpha. The views build on each other, from
 * text to icon to value, and each override calls its base first.
 */
#pragma once
#include <optional>
#include <string>
#include "ui/UIComponent.h"

class RenderReady;
class TextNotification;
class Tween;

// A short text that rises from a point of the screen and fades.
class BaseTextNotificationModel : public Object {
public:
    virtual TextNotification* GetPrefabInstance();

    std::string Message;
    // Written ::Color because the member of the same name hides the type inside the class.
    std::optional<::Color> Color;        // none: black
    std::optional<Vec2> InterfacePoint;  // in pixels; none: above the finger or the mouse
    bool DirectUp = true;
};

class NotificationWithIconModel : public BaseTextNotificationModel {
public:
    TextNotification* GetPrefabInstance() override;

    std::string IconUrl;
};

class NotificationWithIconAndValueModel : public NotificationWithIconModel {
public:
    TextNotification* GetPrefabInstance() override;

    std::string ValueText;
};

class TextNotification : public Component {
public:
    void OnCreate() override;
    virtual void Init(BaseTextNotificationModel* model);
    void SetText(const std::string& message);
    void BreakLines(float width);
    virtual Color color() const;
    virtual void SetColor(const Color& value);
    float alpha() const { return color().a; }
    // Virtual because all parts have to fade together; a view with further parts must override it.
    virtual void SetAlpha(float value) { SetColor(color().WithAlpha(value)); }

    Ref<TextField> text;
    Ref<RenderReady> renderReady;

    VIEW(TextNotification)
};

class TextNotificationWithIcon : public TextNotification {
public:
    void Init(BaseTextNotificationModel* model) override;
    void SetIcon(const std::string& url);
    void SetAlpha(float value) override;

    Ref<ImageLoader> imageLoader;

    VIEW(TextNotificationWithIcon)
};

class TextNotificationWithIconAndValue : public TextNotificationWithIcon {
public:
    void Init(BaseTextNotificationModel* model) override;
    void SetValueText(const std::string& value);
    void SetAlpha(float value) override;

    Ref<TextField> valueText;

    VIEW(TextNotificationWithIconAndValue)
};

class TextNotificationViewController : public Object {
public:
    // The offset is 50 canvas units turned into pixels: a scale factor of 2 gives 100.
    TextNotificationViewController(SceneObject* targetLayer, float canvasScaleFactor)
        : targetLayer(targetLayer), touchYOffset(50 * canvasScaleFactor) {}
    void ShowTextNotification(BaseTextNotificationModel* model);
    void ClearAllNotification();
    // One opens: what has just been said may be about it, and finds its place once the window stands.
    void MakeRoomForWindow();

private:
    Vec2 GetNotificationPoint() const;
    void ShowText(BaseTextNotificationModel* model, Vec2 point);
    void Float(TextNotification* view);
    void FloatSoon(TextNotification* view);

    static constexpr float hOffset = 10, duration = 5;
    std::string lastMessage;
    // Lies further back than the 0.2 second limit on repeats, so a first text at time 0 is shown
    // even if it is empty like lastMessage.
    double lastTime = -1;
    Ref<SceneObject> targetLayer;
    float touchYOffset;
    struct Floating {
        Ref<SceneObject> node;
        std::string message;
        double since = 0;
        // The point asked for, before any shift to fit the screen. Float starts from it again, and
        // ShowText compares it to find texts from the same place.
        Vec2 start;
        bool up = true;
    };
    void Clear(const std::function<bool(const Floating&)>& isOver);
    std::vector<Floating> notifications;
};
