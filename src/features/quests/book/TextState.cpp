/*
 * Sets up the text boxes of a story and places their tails. CreateSnippet waits until the node is
 * ready to render, then shows the tail, lets the subclass place it and last fires onCreateSnippet,
 * so listeners find it in position.
 */
#include "features/quests/book/TextState.h"
#include "engine/scene/Parts.h"
#include "ui/RenderReady.h"
#include "ui/controls/TextField.h"

PARTS(TextState, UIComponent, wrapper, content)
PARTS(AuthorState, TextState)
PARTS(TextStateWithSnippet, TextState, snippet)
PARTS(SpeechState, TextStateWithSnippet)
PARTS(ThinkState, TextStateWithSnippet)

static void Mirror(SceneObject* view) { view->SetScale({-view->scale().x, view->scale().y}); }

void TextState::Init(bool isFlipped) {
    indentLeft = 28;
    indentTop = 40;
    flip = isFlipped;
}

void TextStateWithSnippet::CreateSnippet() {
    node->Need<RenderReady>()->Then([this] {
        snippet->SetVisible(true);
        PlaceSnippet();
        onCreateSnippet.Invoke();
    });
}

void SpeechState::PlaceSnippet() {
    if (flip) Mirror(wrapper->node);
}

void ThinkState::PlaceSnippet() {
    if (flip) Mirror(snippet->node);
    // With a wrapper of 200 by 80 the tail goes to (220, 86) when flipped, else to (-19, 86).
    snippet->node->SetPosition({flip ? wrapper->width() + 20 : -19, wrapper->height() + 6});
}
