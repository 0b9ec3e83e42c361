#pragma once
#include "ui/lists/BaseRenderableItem.h"

class CharacterModel;

// A character in a list: its portrait, a badge for its state, and a hint that tells what keeps it from being chosen.
class BaseCharacterItem : public BaseRenderableItem {
public:
    BaseCharacterItem();
    ~BaseCharacterItem() override;

    CharacterModel* character() const { return _character; }
    bool isLocked() const { return _isLocked || !CanSelect(); }

    using BaseRenderableItem::Init;
    void Init(IRenderableItem* data) override;
    void DrawItem() override;
    void Redraw() override;
    void Clear() override;
    std::string GetIconUrl() const override;
    bool HasEqualData(const Object* data) const override;
    Tween* Animate(float delay, int repeat) override;  // a short flash
    void AttractAttention() override;
    void StopAttractAttention() override;
    void OnLateFrame() override;

    virtual bool CanSelect() const;
    virtual void OnActionButtonClick();
    void Lock();
    void Unlock();
    void OnResettleConfirm();
    void ChangeNotificationVisibility(bool visible);

    Signal<CharacterModel*, BaseCharacterItem*> actionButtonSignal;  // it was chosen
    Signal<CharacterModel*, BaseCharacterItem*> resettleSignal;      // its move from another home was confirmed

protected:
    struct State {
        std::string view;  // the class of a CharacterStateView, or none
        std::string hintAlias;
    };

    virtual State GetState() const;
    virtual void DrawEnabledState();
    void DrawCharacterStateView();
    virtual void OnUnselectableStateClicked() {}
    void InitHint() override;
    void OnMouseClickHandler() override;
    void AddIconFilters() override { DrawEnabledState(); }
    void AfterRemovedFromStage() override { StopAttractAttention(); }  // a hidden list keeps its characters
    void DropHint();

    std::string hintText;

private:
    void OnCharacterChange() { changed = true; }
    void OnEvict(CharacterModel*, int) { changed = true; }
    void OnWorkTargetAdded(CharacterModel*, int, const std::string&) { changed = true; }
    void OnWorkComplete(CharacterModel*) { changed = true; }

    Ref<CharacterModel> _character;
    Ref<SceneObject> stateLayer;
    Ref<NotificationCircle> notificationView;
    Ref<Tween> attentionTweenSequence;
    bool _isLocked = false;
    bool changed = false;  // the signals come while its record is still being read
    bool wasSelectable = false;
    VIEW(BaseCharacterItem)
};
