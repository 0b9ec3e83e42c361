/*
 * Provides the cards from which workers, recruits and pets are picked for a job, along with two
 * hints whose button leads to a remedy. GetState turns the character's condition into a view name
 * and a hint alias, testing the conditions in order of precedence. A tap on a card that can't be
 * chosen goes through OnUnselectableStateClicked, which decides whether ShowHint is called;
 * CreateHint and InitHint then supply the fitting hint and its text. Recruit cards add a countdown
 * on top of the worker card, and event recruits a background on top of that.
 */
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/characters/pets/PetModel.h"
#include "features/characters/selection/BaseCharacterItem.h"
#include "features/hud/hints/InterfaceHints.h"
#include "foundation/PrefabUtil.h"
#include "ui/controls/TextField.h"
#include "ui/hints/HelperController.h"
#include "world/characters/CharacterKinds.h"

namespace {
// Its button leads to a house with room.
class WorkerCharacterHint : public ActionSeasonPassHint {
public:
    void OnCreate() override {
        ActionSeasonPassHint::OnCreate();
        onActionButtonClick.Add(this, &WorkerCharacterHint::OnShowClick);
    }
    void SetCharacterModel(CharacterModel* value) { characterModel = value; }

private:
    void OnShowClick() {
        HelperController::HideHelper(true);
        // The hint is closed before the character looks for a dwelling, so it doesn't linger over
        // whatever that opens.
        DispatchCloseSignal(true);
        if (characterModel) characterModel->FindFreeDwelling();
    }

    // Weak, so an open hint doesn't keep the character alive; OnShowClick checks it before use.
    Weak<CharacterModel> characterModel;
    VIEW(WorkerCharacterHint)
};
PARTS(WorkerCharacterHint, ActionSeasonPassHint)
TEMPLATE(WorkerCharacterHint, "Prefabs/Hints/HintViews/WorkerCharacterHint")

// Its button leads to the pet's house.
class PetCharacterHint : public ActionSeasonPassHint {
public:
    void OnCreate() override {
        ActionSeasonPassHint::OnCreate();
        onActionButtonClick.Add(this, &PetCharacterHint::OnShowClick);
    }
    void SetPetModel(PetModel* value) { petModel = value; }

private:
    void OnShowClick() {
        HelperController::HideHelper(true);
        DispatchCloseSignal(true);
        if (petModel) petModel->ShowPetHouseWindowWithActionButtonHelper(true);
    }

    Weak<PetModel> petModel;
    VIEW(PetCharacterHint)
};
PARTS(PetCharacterHint, ActionSeasonPassHint)
TEMPLATE(PetCharacterHint, "Prefabs/Hints/HintViews/PetCharacterHint")

class WorkerCharacterItem : public BaseCharacterItem {
public:
    bool CanSelect() const override { return character()->canWork(); }

protected:
    State GetState() const override {
        if (character()->IsInactiveStatus()) return BaseCharacterItem::GetState();
        // Tested before work, so a settler without a home shows as unsettled even if he is also
        // working.
        if (isHomeless()) return {"UnsettledView", "ui_hint_character_cant_work_unsettled"};
        if (character()->isWorking()) return {"InWorkView", "ui_hint_character_cant_work_is_working"};
        return {"", "ui_hint_character_work"};
    }

    void OnUnselectableStateClicked() override {
        // Without one of these three reasons there is nothing to explain. Past this line, somebody
        // who is neither working nor inactive must be homeless, which is what needsHouse relies
        // on.
        if (!character()->isWorking() && !character()->IsInactiveStatus() && !isHomeless()) return;
        // The kept hint may be of the wrong kind for the present state. If a plain hint was made
        // while he worked and he is now idle and homeless, needsHouse is true but the cast gives
        // null, so the hint is dropped and CreateHint can build the one with the button.
        if (needsHouse() != (As<WorkerCharacterHint>(hint) != nullptr)) DropHint();
        ShowHint();
    }

    IHintView* CreateHint() override {
        if (!needsHouse()) return BaseCharacterItem::CreateHint();
        auto* view = PrefabUtil::GetPrefabInstance<WorkerCharacterHint>("Prefabs/Hints/HintViews/WorkerCharacterHint");
        view->SetCharacterModel(character());
        return view;
    }

    void InitHint() override {
        // Goes by the type of the hint at hand, since only WorkerCharacterHint takes this form of
        // Init here.
        if (auto* view = As<WorkerCharacterHint>(hint)) view->Init(hintText, "", -20, 0);
        else BaseCharacterItem::InitHint();
    }

private:
    // Only settlers can be homeless; for other kinds the lack of a home is no obstacle.
    bool isHomeless() const { return character()->isSettler() && !character()->isSettled(); }
    // Doesn't look at the home itself, so it is meaningful only after OnUnselectableStateClicked
    // has let the tap through.
    bool needsHouse() const { return !character()->isWorking() && !character()->IsInactiveStatus(); }
    VIEW(WorkerCharacterItem)
};
PARTS(WorkerCharacterItem, BaseCharacterItem)
TEMPLATE(WorkerCharacterItem, "Prefabs/Items/WorkerCharacterItem")

// While he is to be had, it shows how long he stays.
class RecruitCharacterItem : public WorkerCharacterItem {
public:
    using WorkerCharacterItem::Init;
    void Init(IRenderableItem* data) override {
        WorkerCharacterItem::Init(data);
        // The cast to a reference throws std::bad_cast for a character that is no RecruitModel, so
        // this card must be given recruits only. The timer itself may be null, and then the
        // description stays empty.
        timer = dynamic_cast<RecruitModel&>(*character()).GetTimer();
        if (timer) Hear(timer->tickSignal, &RecruitCharacterItem::DrawTime);
    }
    void Clear() override {
        // Dropped before the base clears, so GetDescription returns an empty text from here on.
        timer = nullptr;
        WorkerCharacterItem::Clear();
    }
    // The card is too small for more than one unit.
    std::string GetDescription() const override { return timer ? StringUtils::TimeInUSFormat(timer->time(), 1) : ""; }

protected:
    void DrawEnabledState() override {
        WorkerCharacterItem::DrawEnabledState();
        // Comes after the base has drawn, so that the lock has the last word on whether the time
        // is seen.
        description->SetVisible(!isLocked());
    }

private:
    void DrawTime() { SetDescriptionText(GetDescription()); }

    Ref<BaseTimer> timer;
    VIEW(RecruitCharacterItem)
};
PARTS(RecruitCharacterItem, WorkerCharacterItem)
TEMPLATE(RecruitCharacterItem, "Prefabs/Items/RecruitCharacterItem")

// He came with an event, and stands on its colour while he is to be had.
class EventRecruitCharacterItem : public RecruitCharacterItem {
public:
    void OnCreate() override {
        RecruitCharacterItem::OnCreate();
        eventBackground->ToFirst();
    }

protected:
    void DrawEnabledState() override {
        RecruitCharacterItem::DrawEnabledState();
        // The colour is shown only while the recruit is neither locked nor already chosen.
        eventBackground->SetActive(!isLocked() && !active());
    }

private:
    Ref<SceneObject> eventBackground;
    VIEW(EventRecruitCharacterItem)
};
PARTS(EventRecruitCharacterItem, RecruitCharacterItem, eventBackground)
TEMPLATE(EventRecruitCharacterItem, "Prefabs/Items/EventRecruitCharacterItem")

class PetCharacterItem : public BaseCharacterItem {
public:
    bool CanSelect() const override { return character()->canWork(); }

protected:
    // The order ranks the reasons: a pet that is both following and hungry shows as following, and
    // InitHint prefers the follower text in the same way.
    State GetState() const override {
        if (pet().isWorking()) return {"InWorkView", "ui_hint_pet_cant_work_is_working"};
        if (pet().isFollower()) return {"FollowingView", "ui_hint_pet_cant_work_is_following"};
        if (pet().isHungry()) return {"HungryView", "ui_hint_pet_cant_work_is_hungry"};
        return {"", "ui_hint_character_work"};
    }

    void OnUnselectableStateClicked() override {
        // A working pet gets no hint on a tap, as neither text in InitHint would fit it.
        if (pet().isFollower() || pet().isHungry()) ShowHint();
    }

    IHintView* CreateHint() override {
        auto* view = PrefabUtil::GetPrefabInstance<PetCharacterHint>("Prefabs/Hints/HintViews/PetCharacterHint");
        view->SetPetModel(&pet());
        // InitHint writes its text through hintBase, so it has to be set here first.
        hintBase = view;
        return view;
    }

    void InitHint() override {
        const char* alias = pet().isFollower() ? "ui_pet_exploring_follower_alias" : "ui_pet_exploring_hungry_alias";
        hintBase->Init("", Translate(alias));
    }

private:
    PetModel& pet() const { return dynamic_cast<PetModel&>(*character()); }
    VIEW(PetCharacterItem)
};
PARTS(PetCharacterItem, BaseCharacterItem)
TEMPLATE(PetCharacterItem, "Prefabs/Items/PetCharacterItem")
}  // namespace
