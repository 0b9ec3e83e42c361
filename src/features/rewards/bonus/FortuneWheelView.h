#pragma once
#include <optional>
#include "engine/scene/Input.h"
#include "features/rewards/bonus/FortuneWheelModel.h"
#include "ui/UIComponent.h"

class Button;
class FortuneWheelRewardItem;
class TexturePicture;

// A wheel that turns, comes to rest exactly where it is told to, and can be flicked.
// Angles in degrees, counter-clockwise.
class WheelCore : public UIContainer, public IDrag {
public:
    void Spin(float velocity);  // clockwise, until a stop is planned
    void SmoothStop(float angle);
    void ForceStop(bool onDisable);
    Task<> LoadWheel(std::string url);
    bool isRunning() const { return velocity0 != 0; }
    float radius() const { return wheel->height() * wheel->node->scale().y / 2; }
    void SetDraggable(bool value) { isDraggable = value; }
    void OnRemovedFromStage() override;
    void OnFrame() override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

    Signal<> startSignal, startDragSignal, endDragSignal;
    Signal<bool> stopSignal;  // whether it stops because it leaves the screen
    Ref<UIContainer> wheel;
    Ref<ImageLoader> wheelBgLayer;
    Ref<SceneObject> wheelSectorsLayer;
    float maxStartVelocity = 700, minStartVelocity = 300;

private:
    float CalculateAcc(float angle) const;
    float PointerAngle(const PointerEvent& event) const;
    float rotation() const;  // 0 to 360

    bool isSpinning = false, isDraggable = false;
    float velocity0 = 0, angle0 = 0, wheelAcc = 0;
    std::optional<float> destinationAngle;
    double startTime = 0, t1 = 0, t2 = 0;
    float r1 = 0, r2 = 0, offset = 0;
    VIEW(WheelCore)
};

class WheelSector : public UIContainer {
public:
    void SetData(WheelSectorModel* model) { sectorModel = model; }
    void DrawSector();
    FortuneWheelRewardItem* GetRewardItem() const;

    Ref<ImageLoader> imageLoader;
    Ref<TextField> amountTF;
    Ref<WheelSectorModel> sectorModel;
    VIEW(WheelSector)
};

class FortuneWheel : public WheelCore {
public:
    void Init() override;
    void AfterRemovedFromStage() override;
    void DrawSectors(const std::vector<Ref<WheelSectorModel>>& models);
    void StopAt(int sectorIndex);  // of a wheel that turns
    FortuneWheelRewardItem* GetSectorCostView() const;
    void LoadCenter(const std::string& url);
    void ShapeFilter();  // like the face, once that is here
    void DarkenColor() { Darken(0.6f); }
    void NormalizeColor() { Darken(0); }

    Signal<> centerClickSignal;
    Ref<Button> centerButton;
    Ref<ImageLoader> center;
    Ref<TexturePicture> filter;
    std::vector<Ref<WheelSector>> sectors;

private:
    void OnCenterClick() { centerClickSignal.Invoke(); }
    void Darken(float alpha);
    int stopSectorIndex = 0;
    Ref<Tween> tween;
    VIEW(FortuneWheel)
};

// What was won, on its way off the wheel.
class FortuneWheelRewardItem : public UIContainer {
public:
    using UIContainer::Init;
    void Init(const ImageLoader* icon, int amount);
    Tween* Animate();

    Ref<SceneObject> resourceView;
    Ref<TextField> amountTF;

private:
    Ref<Graphic> glow;
    VIEW(FortuneWheelRewardItem)
};
