/*
 * Declares the map views of characters, recruits and pets, together with the renderers that
 * produce them. A view renderer keeps its model and hands out a LocationEntityView; the view adds
 * listeners to the model and renders again when its state changes. State renderers handle the
 * layers of the picture and hold the indicator bubbles, which they align once the layers are
 * complete. Bubbles, views and renderers refer to each other weakly where shown, so an indicator
 * can outlive or lose its partner.
 */
#pragma once
#include "world/renderers/LocationEntityView.h"
#include "world/renderers/ObjectBubbles.h"
#include "world/renderers/StateRenderer.h"

class CharacterModel;
class CharacterModelBase;
class PhrasesBubbleHandler;
struct CharacterPhrase;

// The view of a character; it turns with its model.
class CharacterBaseView : public LocationEntityView {
public:
    CharacterModelBase* characterModelBase() const;
    void RenderState(bool forceRender) override;

protected:
    void AddSpecifiedModelListeners() override;
    void RemoveSpecifiedModelListeners() override;
    // Empty here, so that a view with nothing to add, such as PetIsoView, need not override it.
    virtual void AfterRender() {}

private:
    // Passes false, so a change of state asks for an ordinary render and not a forced one.
    void OnStateChange() { RenderState(false); }
    void ApplyScaleX();
    VIEW(CharacterBaseView)
};

// Somebody has a quest for the player, or a reward. The tap on it is a tap on them.
class CharacterIndicator : public ObjectBubbleWithIcon {
public:
    void Init(LocationEntityView* view, Sprite* icon);
    // Stays one above the view it belongs to: with the view at 40 the bubble sorts at 41. Once the
    // view is gone the weak pointer is empty and the order falls back to 0.
    int SortingOrder() const override { return isoObjectView ? isoObjectView->sortingOrder() + 1 : 0; }

private:
    Weak<LocationEntityView> isoObjectView;
    VIEW(CharacterIndicator)
};
class CharacterQuestIndicator : public CharacterIndicator {
    VIEW(CharacterQuestIndicator)
};
class PetRewardIndicator : public CharacterIndicator {
    VIEW(PetRewardIndicator)
};

class CharacterStateRenderer : public StateRenderer {
public:
    void ShowIndicator();
    void HideIndicator();
    void AlignWishIndicator();
    // Turns false by itself when the bubble is destroyed, since the pointer behind it is weak.
    bool HasQuestIndicatorInstance() const { return indicatorInstance; }

protected:
    void OnRenderLayersComplete() override { AlignWishIndicator(); }

private:
    Weak<CharacterQuestIndicator> indicatorInstance;
};

// A character of the player: it takes taps, speaks, and shows that it has a quest.
class CharacterView : public CharacterBaseView {
public:
    void SetHitPolygon(const std::vector<Vec2>& points) override;
    void Init() override;
    void OnCreate() override;
    float headHeight() const;  // that of its tallest picture so far
    bool HasQuestIndicator() const;

    Ref<PolygonCollider> collider;

protected:
    void AddSpecifiedModelListeners() override;
    void RemoveSpecifiedModelListeners() override;
    void AfterAddedToStage() override;
    void AfterRender() override;

private:
    CharacterModel* character() const;
    void IndicatorHandler();
    void RunTeleportAnimation();
    void SetTeleportAlpha(float value);
    float teleportAlpha = 1;
    void ShowPhraseBubble(const CharacterPhrase* phrase);
    Ref<PhrasesBubbleHandler> phrasesBubbleHandler;
    VIEW(CharacterView)
};

class RecruitView : public CharacterView {
    VIEW(RecruitView)
};

// A pet that has a reward for the player; its model tells it.
class IRewardingPet {
public:
    virtual bool isRewardState() const = 0;
    virtual Signal<bool>& rewardStateChangeSignal() = 0;
};

class PetStateRenderer : public CharacterStateRenderer {
public:
    void ShowRewardIndicator();
    void HideRewardIndicator();
    void AlignPetRewardIndicator();

protected:
    // Replaces the inherited step, so for a pet the reward bubble is aligned here and
    // AlignWishIndicator is not called.
    void OnRenderLayersComplete() override { AlignPetRewardIndicator(); }

private:
    Weak<PetRewardIndicator> rewardIndicator;
};

// Derives from the base view and not from CharacterView, so it has no collider, phrase bubble or
// teleport fade of that class.
class PetIsoView : public CharacterBaseView {
public:
    void UpdateRewardState(bool isRequireRewardState);

protected:
    void AddSpecifiedModelListeners() override;
    void RemoveSpecifiedModelListeners() override;
    void AfterAddedToStage() override;
    VIEW(PetIsoView)
};

class CharacterBaseViewRenderer : public ViewRenderer {
public:
    explicit CharacterBaseViewRenderer(CharacterModelBase* model);
    ~CharacterBaseViewRenderer() override;
    LocationEntityView* Render() override;

protected:
    // A strong reference: the model lives at least as long as its renderer.
    Ref<CharacterModelBase> model;
};

class CharacterViewRenderer : public CharacterBaseViewRenderer {
public:
    using CharacterBaseViewRenderer::CharacterBaseViewRenderer;
    LocationEntityView* Render() override;

protected:
    // The one step RecruitRenderer replaces; it inherits Render unchanged.
    virtual LocationEntityView* CreateView();
};

class RecruitRenderer : public CharacterViewRenderer {
public:
    using CharacterViewRenderer::CharacterViewRenderer;

protected:
    LocationEntityView* CreateView() override;
};

class PetViewRenderer : public CharacterBaseViewRenderer {
public:
    using CharacterBaseViewRenderer::CharacterBaseViewRenderer;
    LocationEntityView* Render() override;
};
