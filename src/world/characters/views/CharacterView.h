#pragma once
#include "world/characters/views/CharacterBaseView.h"

class CharacterModel;
class PhrasesBubbleHandler;
struct CharacterPhrase;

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
