/*
 * Declares the cursor modes for editing objects on the map. Each supplies its own action through
 * GetSpecifiedAction or GetModeAction, and some add a test of the object. The modes for moving,
 * flipping and building share a base that follows the object and picks the caption.
 */
#pragma once
#include <string>
#include "world/Forward.h"
#include "world/actions/IEntityAction.h"
#include "world/input/AbstractCursorMode.h"

class GameResource;
class StoredObjectResource;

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
    CursorModeRestore() : CursorModeStatic(RESTORE) {}
    // Defined in the .cpp file, since the resource types held by the Ref members are only
    // forward-declared here.
    ~CursorModeRestore() override;
    void SetRestoreParams(StoredObjectResource* resource);
    std::string GetModeViewCaptionText() const override;
    Ref<IEntityAction> GetModeAction(ObjectModel* object) override;
    // The icon belongs to the resource being restored, so iconUrl supplies it and it is empty
    // while no resource is set.
    bool hasStaticIcon() const override { return false; }
    std::string iconUrl() const override;

private:
    void OnResourceAmountChange(int);
    Ref<StoredObjectResource> resource;
    // Holds the resource under the type that has the amount, its change signal and the icon. It
    // changes only together with resource and is null when there is none.
    Ref<GameResource> amount;  // the same
};

// Follows an object that is on its way.
class CursorModeFlippableObject : public CursorModeStatic {
public:
    using CursorModeStatic::CursorModeStatic;
    ~CursorModeFlippableObject() override;
    std::string GetModeViewCaptionText() const override;
    void ClearParams() override;
    // Dropping the icon alone would leave the mode subscribed to the object's signals, so the
    // parameters go too.
    void Clear() override {
        ClearIcon();
        ClearParams();
    }

protected:
    void InternalCursorModeHandler(ObjectModel* object) override;

private:
    void OnSetMovableView();
    void OnUnsetMovableView();
    // Weak, so following an object does not keep it alive.
    Weak<ObjectModel> objectModel;
    // True between the set and unset signals of the followed object; it selects the flippable
    // caption.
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

// Differs from the single build only in the action it asks for; following the object and the
// caption are inherited.
class CursorModeMultiBuild : public CursorModeBuild {
protected:
    Ref<IEntityAction> GetSpecifiedAction(ObjectModel* object) override;
};
