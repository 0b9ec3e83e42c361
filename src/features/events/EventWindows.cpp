/*
 * Draws the window that offers an event and the one that closes it. The start window asks the
 * event model what to show, redraws its parts when the player's level or a cost's amount changes,
 * and passes the click back to the model. The end window draws from a conversion model and reports
 * to it when it leaves the stage, which sets off the collecting.
 */
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/economy/Resources.h"
#include "data/seasons/Events.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostModel.h"
#include "features/economy/resources/GameResource.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/events/EventModel.h"
#include "features/events/EventWindowModels.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/Arrows.h"
#include "ui/controls/LockedRequirementView.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/DecorationOrnamentView.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/MaskedItemLoader.h"
#include "ui/lists/SimpleItemLoader.h"
#include "ui/windows/BaseWindow.h"

namespace {
class EventStartWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        startButton->OnButtonClickSignal.Add(this, &EventStartWindow::OnStartButtonClick);
    }

protected:
    void DrawContent() override {
        backgroundImage->SetContextImage(event()->ui().eventBackgroundFileUrl);
        timerView->SetTimer(event()->timer());
        description->SetText(Translate(event()->ui().descriptionAlias));
        DrawRequirements();
        startButton->SetLabelText(Translate(event()->IsFree() ? "ui_button_got_it" : "ui_button_start_event"));
        DrawStartButton();
        // An amount can change whether the event can be started but not what it requires, so it
        // redraws the button alone. A new level may also swap the level notice for the costs, so
        // it redraws both.
        for (auto& cost : event()->GetStartCostModels())
            Hear(cost->changeAmountSignal(), &EventStartWindow::OnAmountChange);
        Hear(IUserData::current->resourcesHandler()->onLvLChangeSignal(), &EventStartWindow::OnLevelChange);
    }

private:
    // The cast isn't checked. It rests on the name "event_start", which EventStartWindowModel
    // passes to its base and under which this window is registered.
    EventModel* event() const { return static_cast<EventStartWindowModel*>(model.get())->eventModel; }

    void DrawRequirements() {
        // Below the level the player sees just the level notice. From there on a free event shows
        // its text and a paid one its costs. The decoration fills the room that is left: with one
        // cost it is visible beside it, with two it is hidden.
        const bool levelReached = event()->IsLevelReachedToStart();
        levelRequirementView->SetVisible(!levelReached);
        levelRequirementView->DrawView(event()->minLevel());
        startTextField->SetVisible(levelReached && event()->IsFree());
        startTextField->SetText(Translate("ui_event_start_for_free_alias"));
        decorationView->SetVisible(levelReached && (event()->IsFree() || event()->GetStartCostModels().size() < 2));
        costsLoader->SetVisible(levelReached && !event()->IsFree());
        // Read back from the loader, so it has to come after the loader's own visibility is set.
        // The same holds for filling the loader below.
        costsCaption->SetVisible(costsLoader->visible());
        costsCaption->SetText(Translate("ui_window_required") + ":");
        if (costsLoader->visible()) costsLoader->Fill("cost-item", event()->GetStartCostModels());
    }

    void DrawStartButton() { startButton->SetVisible(event()->canStart()); }
    void OnAmountChange(int) { DrawStartButton(); }
    void OnLevelChange(const std::vector<Cost>&) {
        DrawRequirements();
        DrawStartButton();
    }
    // After the start the button merely closes the window. Before that it asks the model to start
    // the event, and the window doesn't close itself here.
    void OnStartButtonClick() { event()->started() ? Close() : event()->HandleStartEvent(); }

    Ref<ContextImagePreview> backgroundImage;
    Ref<RibbonBigTimerView> timerView;
    Ref<TextField> description, startTextField;
    Ref<DecorationOrnamentView> decorationView;
    Ref<LevelRequirementView> levelRequirementView;
    Ref<TextField> costsCaption;
    Ref<SimpleItemLoader> costsLoader;
    Ref<ButtonSimpleWithLabel> startButton;
    VIEW(EventStartWindow)
};
PARTS(EventStartWindow, BaseWindow, backgroundImage, timerView, description, startTextField, decorationView,
      levelRequirementView, costsCaption, costsLoader, startButton)
WINDOW(EventStartWindow, "event_start", "Events/EventStartWindow")

// The end of an event or a season. However it is closed, the reward is collected.
class EventEndWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        claimButton->SetLabelText(Translate("ui_btn_get_reward"));
        claimButton->OnButtonClickSignal.Add(this, &EventEndWindow::Close);
    }
    // The claim button does no more than close, and the collecting hangs on the removal from the
    // stage. The model drops its action after the first call, so a further removal collects
    // nothing twice. The check lets a window without a conversion model go.
    void AfterRemovedFromStage() override {
        if (conversion()) conversion()->HandleEndEventWindowClose();
        BaseWindow::AfterRemovedFromStage();
    }

protected:
    void DrawContent() override {
        // With nothing taken the title speaks of a plain reward and the frame is switched off. One
        // taken resource is enough to turn it into an exchange.
        const bool exchanged = conversion()->hasTakenResources();
        backgroundImage->SetContextImage(conversion()->backgroundImageFileUrl());
        endDescription->SetText(conversion()->description());
        rewardTitle->SetText(Translate(exchanged ? "ui_event_replace_reward_title" : "ui_event_get_reward_title"));
        rewardImage->LoadImage(conversion()->rewardImageUrl()).Forget();
        takenResourcesFrame->SetActive(exchanged);
        takenTitle->SetText(Translate("ui_event_taken_resources_title"));
        resourceLoader->Fill("resource_taken", conversion()->takenResources);
    }

private:
    // Casts to the base class, not to EventEndWindowModel, so that any conversion model can be
    // shown here.
    ResourceConversionWindowModel* conversion() const { return As<ResourceConversionWindowModel>(model); }

    Ref<ContextImagePreview> backgroundImage;
    Ref<TextField> endDescription, rewardTitle, takenTitle;
    Ref<ImageLoader> rewardImage;
    Ref<SceneObject> takenResourcesFrame;
    Ref<MaskedItemLoader> resourceLoader;
    Ref<ButtonSimpleWithLabel> claimButton;
    VIEW(EventEndWindow)
};
PARTS(EventEndWindow, BaseWindow, backgroundImage, endDescription, rewardTitle, rewardImage, takenResourcesFrame,
      takenTitle, resourceLoader, claimButton)
WINDOW(EventEndWindow, "event_end", "Events/EventEndWindow")
}  // namespace
