#pragma once
#include "data/raw/Dialogs.h"
#include "ui/UIComponent.h"

class ConditionQuestChooseOptionModel;

// Walks through the slides of a story: who stands where, who speaks, and what is said.
class DialogLoader : public UIComponent {
public:
    static constexpr float ActiveSlotScale = 1.1f, FlipperGap = 230;

    using UIComponent::Init;
    void Init(ConditionQuestChooseOptionModel* condition);
    void InitSlides(std::vector<SlideData> slides);
    void DrawLoader();
    void ShowPage(int index);
    void ShowNextSlide();  // not past a question that is still open
    void NextSlide();
    bool IsLastPage() const { return pageIndex == static_cast<int>(questSlides.size()) - 1; }
    void OnReviewButtonClick();
    void OnSkipButtonClick();
    bool CanAnswer() const;  // one of the answers can be paid
    void Clear();
    void ClearLargeSlide();

    Signal<> closeSignal;
    Signal<> reviewSignal;
    Signal<bool> chooseSignal;  // answers are shown
    Ref<FadeGroup> chooseOptionsCanvasGroup;
    std::vector<Ref<ImageLoader>> dialogSlots;  // four places: two look to the right, two to the left
    Ref<SceneObject> chooseOptionsTransform, characterNameTransform, dialogFlipperTransform;
    Ref<SceneObject> nextSign;  // a tap goes on
    Ref<TextField> characterNameText, dialogText;
    Ref<BaseButtonSimple> dialogBubble;
    Ref<ImageLoader> largeSlideBackground;
    Ref<FadeGroup> transitionBackground;
    Ref<ConditionQuestChooseOptionModel> condition;
    int pageIndex = 0;
    std::vector<SlideData> questSlides;

private:
    static float GetDirectionByIndex(int index) { return index < 2 ? 1.f : -1.f; }
    bool HasOpenQuestion() const;
    bool Asks() const;  // on this slide
    void OnAmountChange(int);
    void RenderItems();
    void RenderOptions();
    void RenderLargeSlide(int fileId);
    VIEW(DialogLoader)
};
