#pragma once
#include "engine/core/Signal.h"
#include "ui/UIComponent.h"

// A box for a line of a story.
class TextState : public UIComponent {
public:
    virtual bool HasBackground() const { return true; }
    virtual bool HasSnippet() const { return true; }

    using UIComponent::Init;
    virtual void Init(bool isFlipped);
    virtual void CreateSnippet() {}

    Signal<> onCreateSnippet;
    Ref<TextField> content;
    Ref<UIContainer> wrapper;
    int indentLeft = 0, indentTop = 0;
    bool flip = false;

private:
    VIEW(TextState)
};

// What the narrator says stands by itself.
class AuthorState : public TextState {
public:
    bool HasBackground() const override { return false; }
    bool HasSnippet() const override { return false; }
    VIEW(AuthorState)
};

// With a tail, which is placed once the box has its size.
class TextStateWithSnippet : public TextState {
public:
    void CreateSnippet() override;

    Ref<UIContainer> snippet;

protected:
    virtual void PlaceSnippet() {}

private:
    VIEW(TextStateWithSnippet)
};

class SpeechState : public TextStateWithSnippet {
protected:
    void PlaceSnippet() override;
    VIEW(SpeechState)
};

class ThinkState : public TextStateWithSnippet {
protected:
    void PlaceSnippet() override;
    VIEW(ThinkState)
};
