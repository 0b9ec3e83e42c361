/*
 * Plays a story dialog slide by slide, with portraits, a speaker's name, an optional large
 * background and, where a question is open, answer buttons. InitSlides supplies the pages, and
 * ShowPage clears the last one and renders the next. A tap on the bubble moves on except at the
 * slide that awaits an answer; there an accepted answer does it. chooseSignal tells the owner
 * whether answers are on show, and closeSignal that the dialog is over.
 */
#include "features/quests/story/DialogLoader.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/quests/QuestConditions.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostButtons.h"
#include "features/economy/costs/CostModel.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/quests/conditions/StateConditions.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/buttons/ChooseOptionButton.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/SimpleItemLoader.h"

PARTS(DialogLoader, UIComponent, chooseOptionsCanvasGroup, dialogSlots, chooseOptionsTransform, characterNameTransform,
      dialogFlipperTransform, characterNameText, dialogText, dialogBubble, largeSlideBackground, transitionBackground,
      nextSign)

namespace {
// An answer, with its price and what it brings.
class DialogItemButton : public UIComponent {
public:
    using UIComponent::Init;
    void Init(const ChooseOptionData& slideOptionData, int index, ConditionQuestChooseOptionModel* value) {
        Init();
        condition = value;
        const QuestChooseOption* option = condition->GetOption(index);
        // The position must exist in the condition's options as well as in the slide's, or the
        // button can't be built. From here on the option is addressed by its own index, not by the
        // position passed in.
        if (!option) throw std::invalid_argument("Can't draw dialog slides without option");
        optionIndex = option->index;
        const std::string label = Translate(slideOptionData.button_alias);
        if (option->IsFree()) {
            button = PrefabUtil::GetPrefabInstance<ChooseOptionButton>("Prefabs/Buttons/ChooseOptionButton", node);
            button->Init(label, slideOptionData.type);
        } else {
            // Filled for a priced answer alone. The first cost goes into Init and the rest are
            // added: of three costs, the second and third come through AddCost. For a free answer
            // the list stays empty.
            costs = condition->CreateCostModels(option->costs);
            auto* priced = PrefabUtil::GetPrefabInstance<ChooseOptionButtonWithCost>(
                "Prefabs/Buttons/ChooseOptionButtonWithCost", node);
            priced->Init(costs.front(), label, slideOptionData.type);
            for (size_t i = 1; i < costs.size(); ++i) priced->AddCost(costs[i]);
            button = priced;
        }
        button->node->Fill();
        button->node->ToFirst();
        button->SetRewards(condition->CreateCostModels(option->rewards));
        gift->SetActive(!button->rewards.empty());
        rewardLoader->Fill("resource-reward-with-x", button->rewards);
        button->OnButtonClickSignal.Add(this, &DialogItemButton::ButtonClickHandler);
        // A click on an inactive button goes to the same handler, so an answer that can't be paid
        // leads to ProcessNotEnoughResource instead of being ignored.
        button->onNonActiveButtonClick.Add(this, &DialogItemButton::ButtonClickHandler);
        condition->changeStateSignal.Add(this, &DialogItemButton::OnConditionChange);
    }

    Signal<> afterChooseOptionSignal;  // the server has accepted it
    Ref<SceneObject> gift;
    Ref<SimpleItemLoader> rewardLoader;
    ConditionQuestChooseOptionModel::Costs costs;

private:
    // The answer may come to a dialog that was closed and opened again.
    void OnConditionChange() {
        if (condition->completed()) Accept();
    }
    void Accept() {
        // Acceptance can arrive twice, through the reply to ChooseOption and through the
        // condition's change signal. The flag lets the first one through; a second would make the
        // loader jump over a slide.
        if (!std::exchange(isAccepted, true)) afterChooseOptionSignal.Invoke();
    }
    void ButtonClickHandler() {
        if (!condition->CheckCosts(costs)) return condition->ProcessNotEnoughResource(optionIndex);
        // The reply may come after the button has been destroyed, hence the weak reference.
        condition->ChooseOption(optionIndex, [view = Weak<DialogItemButton>(this)] {
            if (view) view->Accept();
        });
    }

    Ref<ChooseOptionButton> button;
    Ref<ConditionQuestChooseOptionModel> condition;
    int optionIndex = 0;
    bool isAccepted = false;
    VIEW(DialogItemButton)
};
PARTS(DialogItemButton, UIComponent, gift, rewardLoader)
TEMPLATE(DialogItemButton, "Prefabs/Items/Dialog/DialogItemButton")
TEMPLATE(ChooseOptionButton, "Prefabs/Buttons/ChooseOptionButton")
TEMPLATE(ChooseOptionButtonWithCost, "Prefabs/Buttons/ChooseOptionButtonWithCost")
}  // namespace

// Who listens stands in the shade.
static Task<> ShowPortrait(Ref<ImageLoader> portrait, std::string url, Color light) {
    // The portrait and the address are taken by value because the coroutine goes on after its
    // caller has returned; its frame must own them. The tint is applied both for the wait and for
    // the loaded image.
    portrait->SetColor(light);
    co_await portrait->LoadImage(std::move(url));
    portrait->SetColor(light);
}

// Binds the question, which may be null for a dialog without one. The old slides are dropped, so
// InitSlides must follow before anything is drawn.
void DialogLoader::Init(ConditionQuestChooseOptionModel* value) {
    Init();
    condition = value;
    questSlides.clear();
    dialogBubble->OnButtonClickSignal.Add(this, &DialogLoader::ShowNextSlide);
}

void DialogLoader::InitSlides(std::vector<SlideData> slides) {
    questSlides = std::move(slides);
    pageIndex = 0;
}

void DialogLoader::DrawLoader() {
    if (questSlides.empty()) throw std::invalid_argument("Can't draw dialog slides without data.");
    Clear();
    RenderItems();
}

void DialogLoader::ShowPage(int index) {
    pageIndex = index;
    DrawLoader();
}

void DialogLoader::ShowNextSlide() {
    // While the question is open, the bubble doesn't lead past its slide. Answer buttons call
    // NextSlide directly and so aren't held back.
    if (!HasOpenQuestion() || questSlides.at(static_cast<size_t>(pageIndex)).id != condition->optionSlideId())
        NextSlide();
}

bool DialogLoader::HasOpenQuestion() const { return condition && !condition->completed(); }
bool DialogLoader::Asks() const {
    // False once the question is answered, so a review shows the same slide without its answers.
    return HasOpenQuestion() && !questSlides.at(static_cast<size_t>(pageIndex)).choose_options.empty();
}

// True as soon as one answer of this slide can be paid; positions the condition has no option for
// are passed over. A slide with answers needs a condition here, as it isn't tested.
bool DialogLoader::CanAnswer() const {
    const int count = static_cast<int>(questSlides.at(static_cast<size_t>(pageIndex)).choose_options.size());
    for (int i = 0; i < count; ++i)
        if (auto* option = condition->GetOption(i);
            option && condition->CheckCosts(condition->CreateCostModels(option->costs)))
            return true;
    return false;
}

void DialogLoader::OnAmountChange(int) {
    // Repeats the signal when an amount changes, so its listener can check again whether an answer
    // is affordable. The new amount itself isn't used.
    if (Asks()) chooseSignal.Invoke(true);
}

void DialogLoader::NextSlide() {
    if (!IsLastPage()) return ShowPage(pageIndex + 1);
    ClearLargeSlide();
    closeSignal.Invoke();
}

void DialogLoader::OnReviewButtonClick() {
    ClearLargeSlide();
    ShowPage(0);
    reviewSignal.Invoke();
}

void DialogLoader::OnSkipButtonClick() {
    if (Asks()) return closeSignal.Invoke();
    // Skipping stops at the next slide with answers. From page 1, with answers on page 3, it
    // passes 1 and 2 and shows 3; a second skip there closes the dialog. With no open question the
    // loop doesn't run and the dialog closes at once.
    for (int i = pageIndex; HasOpenQuestion() && i < static_cast<int>(questSlides.size()); ++i)
        if (!questSlides[static_cast<size_t>(i)].choose_options.empty()) return ShowPage(i);
    closeSignal.Invoke();
}

void DialogLoader::Clear() {
    for (size_t i = 0; i < dialogSlots.size(); ++i) {
        dialogSlots[i]->ClearImage();
        // Resets the scale as well as the image: RenderItems multiplies the speaker's scale, which
        // would otherwise grow from page to page. The large background is left alone, so it stays
        // behind slides that name none of their own.
        dialogSlots[i]->node->SetScale({GetDirectionByIndex(static_cast<int>(i)), 1});
    }
    dialogText->SetText("");
    chooseOptionsCanvasGroup->SetAlpha(0);
    chooseSignal.Invoke(false);
    chooseOptionsTransform->DestroyChildren();
}

void DialogLoader::ClearLargeSlide() {
    largeSlideBackground->ClearImage();
    // A fade still running would overwrite the alpha set next.
    Tween::KillAll(transitionBackground);
    transitionBackground->SetAlpha(0);
}

void DialogLoader::RenderItems() {
    const Library& library = Library::Instance();
    const SlideData& slide = questSlides.at(static_cast<size_t>(pageIndex));
    dialogText->SetText(Translate(slide.text_alias));
    if (library.config) {
        auto& backgrounds = library.config->dialogSlideBackgrounds;
        auto found = std::ranges::find(backgrounds, slide.id, [](auto& one) { return one.slide_id; });
        if (found != backgrounds.end()) RenderLargeSlide(found->background_file_id);
    }
    dialogFlipperTransform->SetActive(!slide.slots.empty());
    characterNameTransform->SetActive(!slide.slots.empty());
    for (const SlotData& slot : slide.slots) {
        // Slot ids come from data. With two slots, 0 and 1 are drawn, while -1 and 2 are skipped.
        if (slot.slot_id < 0 || slot.slot_id >= static_cast<int>(dialogSlots.size())) continue;
        ImageLoader* portrait = dialogSlots[static_cast<size_t>(slot.slot_id)];
        const DialogActorData* actor = library.GetDialogActorById(slot.actor_id);
        // An unknown actor is logged and leaves the slot empty; the other slots are still drawn.
        if (!actor) {
            Logger::LogErrorOnce("[dialog] there is no actor " + std::to_string(slot.actor_id));
            continue;
        }
        const bool speaks = slot.slot_id == slide.active_slot;
        ShowPortrait(portrait, library.GetFileUrl(actor->GetEmotionFileId(slot.emotion)),
                     speaks ? Color::Hex(0xFFFFFF) : Color::Hex(0xAAAAAA))
            .Forget();
        if (!speaks) continue;
        // The gap is in canvas units but the position in world units, so it is multiplied by the
        // canvas scale: at a factor of 2 the flipper stands twice as far off in world units.
        const float direction = GetDirectionByIndex(slot.slot_id), x = portrait->node->worldPosition().x,
                    scale = Canvas::Of(node)->scaleFactor();
        characterNameText->SetText(Translate(actor->name_alias));
        // Multiplied, not set, to keep the direction that Clear has put into the horizontal scale.
        portrait->node->SetScale(portrait->node->scale() * ActiveSlotScale);
        characterNameTransform->SetWorldPosition({x, characterNameTransform->worldPosition().y});
        Layout::Now(characterNameTransform);
        dialogFlipperTransform->SetWorldPosition(
            {x + direction * FlipperGap * scale, dialogFlipperTransform->worldPosition().y});
        dialogFlipperTransform->SetScale({direction, 1});
    }
    nextSign->SetActive(!Asks());
    if (Asks()) RenderOptions();
}

void DialogLoader::RenderOptions() {
    int index = 0;
    for (const ChooseOptionData& option : questSlides.at(static_cast<size_t>(pageIndex)).choose_options) {
        auto* answer = PrefabUtil::GetPrefabInstance<DialogItemButton>("Prefabs/Items/Dialog/DialogItemButton",
                                                                       chooseOptionsTransform);
        // The index counts positions on the slide, which the button looks up in the condition. The
        // costs can be listened to only after Init has created them.
        answer->Init(option, index++, condition);
        answer->afterChooseOptionSignal.Add(this, &DialogLoader::NextSlide);
        for (auto& cost : answer->costs) Hear(cost->changeAmountSignal(), &DialogLoader::OnAmountChange);
    }
    chooseSignal.Invoke(true);
}

// Behind a cover that fades in and out, but for the first slide.
void DialogLoader::RenderLargeSlide(int fileId) {
    // The address is captured by value, as the load may run after this function has returned.
    auto load = [this, url = Library::Instance().GetFileUrl(fileId)] {
        largeSlideBackground->ClearImage();
        largeSlideBackground->LoadImage(url).Forget();
    };
    // The first slide has nothing to cover, so its background loads at once.
    if (pageIndex == 0) return load();
    auto uncover = [this] { Animate::Fade(static_cast<FadeGroup*>(transitionBackground), 0.f, 0.5f); };
    // Ends a fade left by a quickly passed slide before a new one takes hold of the cover.
    Tween::KillAll(transitionBackground);
    Animate::Fade(static_cast<FadeGroup*>(transitionBackground), 1.f, 0.5f)->OnComplete([this, load, uncover] {
        // The old image is replaced only once the cover is opaque. The listener is added before
        // the load starts, so even a load that completes at once lifts the cover again.
        largeSlideBackground->onLoadComplete.Add(this, uncover, 0, true);
        load();
    });
}
