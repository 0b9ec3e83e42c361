#pragma once
#include "engine/core/Signal.h"
#include "ui/UIComponent.h"

class ButtonSimpleWithLabel;
class CharacterModel;
class CharacterSlotItem;
class ContextImagePreview;
class LocalWorkerObjectModel;
class WorkerSlot;

// The one character who works at a workshop, over his place. A tap on the place puts him to work, another takes him
// out.
class LocalWorkerSelector : public UIComponent {
public:
    LocalWorkerSelector();
    ~LocalWorkerSelector() override;

    void OnCreate() override;
    void DrawView(LocalWorkerObjectModel* model);
    void SetWorkCycleTime(int seconds) { workCycleTime = seconds; }
    void AfterRemovedFromStage() override;

    Signal<> slotEngageSignal, slotReleaseSignal;  // when the animation has ended
    int workCycleTime = 0;

private:
    CharacterModel* worker() const;
    void Redraw();
    void DrawStateBorder(const char* alias, bool visible);
    void OnWorkComplete(CharacterModel*);
    void OnEmptySlotClick();
    void OnShowButtonClick();
    void RemoveCharacterFromSlot(CharacterSlotItem* slot, bool animate);
    void CreateSmallPreview(const SceneObject* at, float alpha);
    void StartEngageAnimation();
    void StartReleaseAnimation();
    void EndFlight();
    void StopAnimation();

    Ref<ContextImagePreview> backgroundImage;
    Ref<ImageLoader> characterPreview, stateBoardImage;
    Ref<WorkerSlot> slotItem, smallPreview;
    Ref<UIContainer> stateBoardContainer;
    Ref<TextField> stateTB, titleTB;
    Ref<ButtonSimpleWithLabel> showButton;
    Ref<LocalWorkerObjectModel> objectModel;
    Ref<Tween> animation;
    VIEW(LocalWorkerSelector)
};
