/*
 * Declares the base of all cursor modes, the main mode and a base for modes with a fixed icon.
 * Callers ask GetModeAction or GetModeCharacterAction, and these call the protected hooks that
 * derived modes override. An action that is found also sets the cursor icon through the virtual
 * SetIconTextureName, so a mode can refuse such changes by overriding that one method.
 */
#pragma once
#include <string>
#include "world/Forward.h"
#include "world/actions/IEntityAction.h"

class CharacterModelBase;
class IInteractiveEntity;
class ModeViewRenderer;

// What a tap means: a mode chooses one of an entity's actions, or none.
class AbstractCursorMode : public Object {
public:
    // These are plain character pointers. Comparing one with a mode's name compares the text,
    // because name is a std::string, but comparing two of the constants compares addresses. The
    // texts are also parts of translation keys, so changing one changes the keys looked up.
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

    virtual bool hideIconOnRollOver() const { return true; }
    virtual bool returnToMainModeOnMapClicked() const { return false; }
    virtual bool AllowEntityRollOver(IInteractiveEntity*) const { return false; }  // also without an action
    virtual bool AllowSelectCharacter(IInteractiveEntity* entity) const;
    virtual Ref<IEntityAction> GetModeAction(ObjectModel* object);
    // Not virtual: a mode changes its outcome through CheckCharacterDomainParameters and
    // GetSpecifiedCharacterAction.
    Ref<IEntityAction> GetModeCharacterAction(CharacterModelBase* character);

    const std::string& iconTextureName() const { return _iconTextureName; }
    // Judges by the current texture name, so an icon taken from an action counts as well.
    virtual bool hasStaticIcon() const { return !_iconTextureName.empty(); }
    virtual std::string iconUrl() const { return ""; }  // what is planted, spread or put back
    virtual void SetIconTextureName(const std::string& value) { _iconTextureName = value; }
    // Goes through the virtual setter, so a mode that ignores new icons keeps its own here too.
    virtual void ClearIcon() { SetIconTextureName(""); }
    virtual void ClearParams() {}  // it is left
    // Resets the icon only. ClearParams is a separate call.
    virtual void Clear() { ClearIcon(); }

    const std::string name;
    const Ref<ModeViewRenderer> modeViewRenderer;  // shows its caption, if it has one

protected:
    virtual bool CheckObjectDomainParameters(ObjectModel* object) const;
    virtual Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object);
    virtual void InternalCursorModeHandler(ObjectModel*) {}
    virtual bool CheckCharacterDomainParameters(CharacterModelBase*) const { return false; }
    virtual Ref<IEntityAction> GetSpecifiedCharacterAction(CharacterModelBase*) { return {}; }
    // Reached through Applied, which has already ruled out a null action.
    virtual void ApplyEntityActionParams(IEntityAction* action) { SetIconTextureName(action->cursorIconTextureName()); }
    Ref<IEntityAction> Applied(Ref<IEntityAction> action);

private:
    std::string _iconTextureName;
};

class CursorModeMain : public AbstractCursorMode {
public:
    // Starts with no icon and no caption; the icon follows whatever action was last applied.
    CursorModeMain() : AbstractCursorMode(MAIN) {}
    bool AllowEntityRollOver(IInteractiveEntity* entity) const override;

protected:
    bool CheckCharacterDomainParameters(CharacterModelBase* character) const override;
    Ref<IEntityAction> GetSpecifiedCharacterAction(CharacterModelBase* character) override;
};

// The icon is the mode's own.
class CursorModeStatic : public AbstractCursorMode {
public:
    // The icon is stored by the base constructor directly, so it arrives although the setter below
    // does nothing. The caption is on by default here, but off in the base class.
    explicit CursorModeStatic(std::string name, std::string icon = "", bool hasCaption = true)
        : AbstractCursorMode(std::move(name), std::move(icon), hasCaption) {}
    bool hideIconOnRollOver() const override { return false; }
    // Applied still calls this for each action found, and the empty body is what keeps the icon
    // unchanged.
    void SetIconTextureName(const std::string&) override {}
    void ClearIcon() override {}
};
