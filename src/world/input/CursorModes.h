/*
 * Declares the cursor modes, each of which answers what a tap on an entity would do. The base
 * class fixes the order of the query in GetModeAction, and the derived modes fill in the check,
 * the choice of action and the icon. Intermediate classes add a fixed icon or the following of an
 * object that is being moved. Parameters such as a crop or a resource are stored in the mode
 * before it is made current, and actions for special kinds of objects are reached through small
 * interfaces.
 */
#pragma once
#include <string>
#include "engine/core/Signal.h"
#include "world/Forward.h"
#include "world/actions/IEntityAction.h"

class CharacterModelBase;
class CropWareModel;
class FertilizerResource;
class GameResource;
class IInteractiveEntity;
class ModeViewRenderer;
class PlanModelBase;
class StoredObjectResource;

// What a tap means: a mode chooses one of an entity's actions, or none.
class AbstractCursorMode : public Object {
public:
    // These names go into the translation keys, and some serve as icon names too, so changing one
    // means changing the texts and textures that go by it.
    static constexpr auto MAIN = "main", SOCIAL_USE = "social_use", VISIT = "visit", MOVE = "move", REMOVE = "remove",
                          FLIP = "flip", STORE = "store", BUILD = "build", EXTRACT = "extract", PLANT = "plant",
                          RESTORE = "restore", FERTILIZE = "fertilize", COLLECT = "collect",
                          SHOW_WINDOW = "show_window", FARM = "farm", GENERATOR_RECYCLE = "generator_recycle";

    explicit AbstractCursorMode(std::string name = "", std::string icon = "", bool hasCaption = false);
    ~AbstractCursorMode() override;

    std::string ToString() const { return "mode " + name; }
    std::string getButtonName() const;
    std::string getHintText() const;
    virtual std::string GetModeViewCaptionText() const;

    // Read when the pointer leaves an entity. False keeps the icon visible between entities.
    virtual bool hideIconOnRollOver() const { return true; }
    virtual bool returnToMainModeOnMapClicked() const { return false; }
    virtual bool AllowEntityRollOver(IInteractiveEntity*) const { return false; }  // also without an action
    virtual bool AllowSelectCharacter(IInteractiveEntity* entity) const;
    // Override this only to skip or replace the general checks; for a different action
    // GetSpecifiedAction is enough.
    virtual Ref<IEntityAction> GetModeAction(ObjectModel* object);
    // Not virtual: a mode takes part by overriding the character check and the character action
    // below.
    Ref<IEntityAction> GetModeCharacterAction(CharacterModelBase* character);

    const std::string& iconTextureName() const { return _iconTextureName; }
    // For a mode that takes its icon from actions the answer varies: it becomes true with an
    // action's icon name and false again after ClearIcon.
    virtual bool hasStaticIcon() const { return !_iconTextureName.empty(); }
    virtual std::string iconUrl() const { return ""; }  // what is planted, spread or put back
    // Changes after construction go through here, so a mode that overrides it with an empty body
    // keeps the icon it was built with.
    virtual void SetIconTextureName(const std::string& value) { _iconTextureName = value; }
    virtual void ClearIcon() { SetIconTextureName(""); }
    // Called by the controller before another mode takes over. A mode that has subscribed to an
    // object must let go of it here.
    virtual void ClearParams() {}  // it is left
    virtual void Clear() { ClearIcon(); }

    const std::string name;
    // Null for a mode built without hasCaption, so test it unless the class always asks for one.
    const Ref<ModeViewRenderer> modeViewRenderer;  // shows its caption, if it has one

protected:
    // By default the object has to be selectable. An override replaces that rule and does not add
    // to it.
    virtual bool CheckObjectDomainParameters(ObjectModel* object) const;
    virtual Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object);
    // Runs once an action has been found and before its icon is applied, which lets a mode
    // remember the object.
    virtual void InternalCursorModeHandler(ObjectModel*) {}
    // False by default, so a mode that overrides only the action below would never have it called.
    virtual bool CheckCharacterDomainParameters(CharacterModelBase*) const { return false; }
    virtual Ref<IEntityAction> GetSpecifiedCharacterAction(CharacterModelBase*) { return {}; }
    // Expects an action; Applied does the test for null.
    virtual void ApplyEntityActionParams(IEntityAction* action) { SetIconTextureName(action->cursorIconTextureName()); }
    Ref<IEntityAction> Applied(Ref<IEntityAction> action);

private:
    std::string _iconTextureName;
};

// Leaves objects to the base class, so a tap opens a build window or runs the main action, and
// adds the main action of characters.
class CursorModeMain : public AbstractCursorMode {
public:
    CursorModeMain() : AbstractCursorMode(MAIN) {}
    bool AllowEntityRollOver(IInteractiveEntity* entity) const override;

protected:
    bool CheckCharacterDomainParameters(CharacterModelBase* character) const override;
    Ref<IEntityAction> GetSpecifiedCharacterAction(CharacterModelBase* character) override;
};

// The icon is the mode's own.
class CursorModeStatic : public AbstractCursorMode {
public:
    // The icon given here is final, as the setter below does nothing. A caption is on unless the
    // caller turns it off.
    explicit CursorModeStatic(std::string name, std::string icon = "", bool hasCaption = true)
        : AbstractCursorMode(std::move(name), std::move(icon), hasCaption) {}
    bool hideIconOnRollOver() const override { return false; }
    // Empty on purpose of the fixed icon: Applied still runs for these modes, and an action's icon
    // must not replace theirs.
    void SetIconTextureName(const std::string&) override {}
    void ClearIcon() override {}
};

class CursorModeRemove : public CursorModeStatic {
public:
    CursorModeRemove() : CursorModeStatic(REMOVE, REMOVE) {}

protected:
    bool CheckObjectDomainParameters(ObjectModel* object) const override;
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
};

class CursorModeStore : public CursorModeStatic {
public:
    CursorModeStore() : CursorModeStatic(STORE, STORE) {}

protected:
    bool CheckObjectDomainParameters(ObjectModel* object) const override;
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
};

// Puts stored objects back.
class CursorModeRestore : public CursorModeStatic {
public:
    // Has no icon name of its own; the picture comes from iconUrl, that is from the resource being
    // restored.
    CursorModeRestore() : CursorModeStatic(RESTORE) {}
    ~CursorModeRestore() override;
    // May be called again with another resource or with null; the subscription moves along.
    void SetRestoreParams(StoredObjectResource* resource);
    std::string GetModeViewCaptionText() const override;
    Ref<IEntityAction> GetModeAction(ObjectModel* object) override;
    bool hasStaticIcon() const override { return false; }
    std::string iconUrl() const override;

private:
    // Bound to the resource's amount signal, so the caption follows each change while the resource
    // is set.
    void OnResourceAmountChange(int);
    Ref<StoredObjectResource> resource;
    Ref<GameResource> amount;  // the same
};

// Follows an object that is on its way.
class CursorModeFlippableObject : public CursorModeStatic {
public:
    using CursorModeStatic::CursorModeStatic;
    ~CursorModeFlippableObject() override;
    std::string GetModeViewCaptionText() const override;
    // Used when the mode is left, when another object takes over and when the object's movable
    // view ends. A second call does no harm, as the pointer is null by then.
    void ClearParams() override;
    // ClearIcon has an empty body in this line of classes, so the real work here is letting go of
    // the object.
    void Clear() override {
        ClearIcon();
        ClearParams();
    }

protected:
    void InternalCursorModeHandler(ObjectModel* object) override;

private:
    void OnSetMovableView();
    void OnUnsetMovableView();
    // Weak, so following an object does not keep it alive after it is removed.
    Weak<ObjectModel> objectModel;
    // True from the object's set signal to its unset signal; it chooses the caption.
    bool objectModeStarted = false;
};

class CursorModeMove : public CursorModeFlippableObject {
public:
    CursorModeMove() : CursorModeFlippableObject(MOVE) {}

protected:
    bool CheckObjectDomainParameters(ObjectModel* object) const override;
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
};

class CursorModeFlip : public CursorModeFlippableObject {
public:
    CursorModeFlip() : CursorModeFlippableObject(FLIP, FLIP) {}

protected:
    bool CheckObjectDomainParameters(ObjectModel* object) const override;
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
};

class CursorModeBuild : public CursorModeFlippableObject {
public:
    CursorModeBuild() : CursorModeFlippableObject(BUILD) {}
    Ref<IEntityAction> GetModeAction(ObjectModel* object) override;

protected:
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
};

// Takes name, caption and following from the single build and differs just in the action, so both
// share the same texts.
class CursorModeMultiBuild : public CursorModeBuild {
protected:
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
};

// On a neighbour's location.
class CursorModeSocialBuild : public AbstractCursorMode {
public:
    // Not a static mode: it keeps the icon name that SetBuildMode gives it until an action's icon
    // replaces it. It has no caption.
    CursorModeSocialBuild() : AbstractCursorMode(BUILD) {}
    // Asks the object without the base checks. Unlike CursorModeBuild it does not follow the
    // object.
    Ref<IEntityAction> GetModeAction(ObjectModel* object) override { return Applied(GetSpecifiedAction(object)); }

protected:
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
};

class CursorModeSocialMultiBuild : public CursorModeSocialBuild {
protected:
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
};

class CursorModeSocialUse : public AbstractCursorMode {
public:
    CursorModeSocialUse() : AbstractCursorMode(SOCIAL_USE) {}
    bool AllowEntityRollOver(IInteractiveEntity* entity) const override;
    // Needed because the base version would let a selectable character through, as roll-over is
    // allowed in this mode.
    bool AllowSelectCharacter(IInteractiveEntity*) const override { return false; }
    Ref<IEntityAction> GetModeAction(ObjectModel* object) override;

protected:
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
    bool CheckCharacterDomainParameters(CharacterModelBase* character) const override;
    Ref<IEntityAction> GetSpecifiedCharacterAction(CharacterModelBase* character) override;
};

class CursorModeVisit : public AbstractCursorMode {
public:
    CursorModeVisit() : AbstractCursorMode(VISIT) {}
    // Lets a visitor point at selectable entities even where no visit action is offered.
    bool AllowEntityRollOver(IInteractiveEntity* entity) const override;
    bool AllowSelectCharacter(IInteractiveEntity*) const override { return false; }

protected:
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
};

struct FertilizeCursorParams {
    Ref<FertilizerResource> fertilizer;
};

// What only some kinds of objects can do; they tell it by these interfaces.
class IFertilizableObject {
public:
    // Takes the instance id and not the resource, so the implementer has to look the fertilizer
    // up.
    virtual Ref<IEntityAction> GetFertilizeAction(int fertilizerInstanceId) = 0;
};
class IPlantableObject {
public:
    virtual Ref<IEntityAction> GetPlantAction(CropWareModel* plantWare) = 0;
};
class IFeedableObject {
public:
    virtual Ref<IEntityAction> GetFarmFeedAction(PlanModelBase* plan) = 0;
};
class IRecyclingObject {
public:
    // Has to be asked before GetRecycleAction; the mode does this in its check.
    virtual bool isReadyToStartCycle() const = 0;
    virtual Ref<IEntityAction> GetRecycleAction() = 0;
};

// Behaves much like a static mode but derives from the base directly: the icon is given once, and
// the empty setter keeps it through ClearIcon too.
class CursorModeFertilize : public AbstractCursorMode {
public:
    CursorModeFertilize() : AbstractCursorMode(FERTILIZE, FERTILIZE, true) {}
    ~CursorModeFertilize() override;
    void SetFertilizeParams(const FertilizeCursorParams& params);
    std::string GetModeViewCaptionText() const override;
    bool hideIconOnRollOver() const override { return false; }
    // A click that reaches OnMapClicked ends fertilizing and returns to the fallback mode.
    bool returnToMainModeOnMapClicked() const override { return true; }
    std::string iconUrl() const override;
    void SetIconTextureName(const std::string&) override {}

protected:
    bool CheckObjectDomainParameters(ObjectModel* object) const override;
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;

private:
    // Stays set after the mode is left, until the next SetFertilizeParams.
    Ref<FertilizerResource> fertilizer;
};

// The crop that was chosen, and a plant action that has already begun.
class PlantCursorParams : public Object {
public:
    PlantCursorParams(CropWareModel* plantWare, IEntityAction* action);
    ~PlantCursorParams() override;
    // This and the action may each be null, and users test them apart: a crop without an action
    // sets the mode but starts no drag.
    const Ref<CropWareModel> plantWare;
    const Ref<IEntityAction> action;
};

class CursorModePlant : public AbstractCursorMode {
public:
    CursorModePlant() : AbstractCursorMode(PLANT) {}
    std::string iconUrl() const override;
    // Written by SetModePlant before the change of mode. It may be null, and it is not cleared
    // when the mode is left.
    Ref<PlantCursorParams> parameters;

protected:
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
};

// Has no name, icon or caption of its own and changes no rule, so objects answer as the base class
// asks: build window first, then main action.
class CursorModeCollect : public AbstractCursorMode {};

class CursorModeFarmFeed : public AbstractCursorMode {
public:
    ~CursorModeFarmFeed() override;
    // Replaced at each SetModeFarmFeed and kept afterwards, as this mode does not override
    // ClearParams.
    Ref<PlanModelBase> plan;

protected:
    bool CheckObjectDomainParameters(ObjectModel* object) const override;
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
};

// Needs no parameters: the object alone tells whether it recycles and whether a cycle can start.
class CursorModeGeneratorRecycle : public AbstractCursorMode {
protected:
    bool CheckObjectDomainParameters(ObjectModel* object) const override;
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
};
