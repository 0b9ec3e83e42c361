#pragma once
#include <array>
#include "data/characters/AbstractCharacterData.h"
#include "ui/UIComponent.h"

class CharacterView;
class CursorModeController;
class MoveBehavior;
class TextField;

// Chooses what a character says: by chance, and never one of the last two.
class PhrasesBehavior : public Object {
public:
    explicit PhrasesBehavior(AbstractCharacterData* character) : character(character) {}
    const CharacterPhrase* GetRandomIntervalPhrase() {
        return Select(character->RandomIntervalPhrases, previousInterval);
    }
    const CharacterPhrase* GetRandomOnTapPhrase() { return Select(character->RandomOnTapPhrases, previousOnTap); }

private:
    using History = std::array<const CharacterPhrase*, 2>;
    static const CharacterPhrase* Select(const std::vector<CharacterPhrase>& phrases, History& previous);
    const Ref<AbstractCharacterData> character;
    History previousInterval{}, previousOnTap{};
};

// What somebody says. It goes along over the head, in front of all that stands on the map.
class PhraseBubble : public UIComponent {
public:
    using UIComponent::Init;
    void Init(const std::string& phrase);
    void Follow(CharacterView* view);
    void OnCreate() override;
    void OnFrame() override;

private:
    Vec2 Head() const;
    Vec2 WayFromButtons(Vec2 head) const;
    void GiveWay();

    Weak<CharacterView> speaker;
    Vec2 way, beside;   // from over the head: where it should stand, and where it does
    Vec2 headOnScreen;  // when that was looked for
    double lookedAt = 0;
    Ref<TextField> _phraseField;
    Ref<SceneObject> _root;
    VIEW(PhraseBubble)
};

// One bubble goes from character to character: now and then by itself, and to whom the player taps.
class PhrasesBubbleHandler : public Object {
public:
    explicit PhrasesBubbleHandler(CursorModeController* modes) : modes(modes) {}
    void AddCharactersForIntervalPhrases(CharacterView* view);
    void RemoveCharacter(CharacterView* view);  // it leaves the map; the others talk on
    void StartIntervalPhrasesGeneration();
    void ShowPhraseBubbleOnTap(const CharacterPhrase* phrase, CharacterView* view);
    void ShowPhraseBubble(const CharacterPhrase* phrase, CharacterView* view);

    static constexpr auto BubblePath = "Prefabs/Isometric/Bubble/PhraseBubble";

private:
    void StopIntervalPhrases();
    void ShowNext();
    void Hide();

    CursorModeController* const modes;
    Weak<CharacterView> currentCharacterView;
    Weak<PhraseBubble> phraseBubbleInstance;
    std::vector<Weak<CharacterView>> intervalPhrasesCharacters;
    uint32_t hideTimer = 0, intervalTimer = 0;
};
