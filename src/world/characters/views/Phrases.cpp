/*
 * Chooses what characters say and shows it in one shared bubble. The handler picks a speaker by
 * timer or is told of a tap, fills the bubble, and lets it follow that speaker until a second
 * timer hides it. Hiding also restarts the interval phrases, which a tap stops. The bubble moves
 * every frame but looks for a place clear of the buttons less often.
 */
#include "world/characters/views/Phrases.h"
#include "app/base/Translator.h"
#include "engine/core/Time.h"
#include "engine/platform/Device.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/MathUtils.h"
#include "foundation/Ticker.h"
#include "ui/controls/TextField.h"
#include "ui/hints/FreePlace.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/views/CharacterView.h"
#include "world/input/CursorModeController.h"
#include "world/view/CameraController.h"
#include "world/view/LocationViewController.h"

PARTS(PhraseBubble, UIComponent, OPTIONAL, _phraseField, _root)
TEMPLATE(PhraseBubble, "Prefabs/Isometric/Bubble/PhraseBubble")

const CharacterPhrase* PhrasesBehavior::Select(const std::vector<CharacterPhrase>& phrases, History& previous) {
    // Draws by weight among phrases not in the history. With new phrases of chance 1 and 3 the
    // total is 4; a draw of 2 leaves 1 after the first and -2 after the second, so the second is
    // chosen.
    float total = 0;
    auto isNew = [&](const CharacterPhrase& phrase) { return !std::ranges::count(previous, &phrase); };
    for (auto& phrase : phrases)
        if (isNew(phrase)) total += phrase.PhraseChance;
    float drawn = static_cast<float>(MathUtils::Random.NextDouble()) * total;
    const CharacterPhrase* chosen = nullptr;
    for (auto& phrase : phrases) {
        if (!isNew(phrase)) continue;
        // Set before the test, so if rounding leaves a small rest after the loop, the last new
        // phrase still stands.
        chosen = &phrase;
        if ((drawn -= phrase.PhraseChance) <= 0) break;
    }
    // The older entry drops out even when nothing was chosen. A lone phrase is thus said once,
    // followed by two null results, and then said again.
    previous = {previous[1], chosen};
    return chosen;
}

// The bubble

static constexpr float textSize = 15, widest = 170;

void PhraseBubble::OnCreate() {
    UIComponent::OnCreate();
    node->Need<Canvas>()->order = 1 << 20;
    // The pivot is the middle of the bottom edge, so the node's position is the point just over
    // the head. WayFromButtons builds its rectangle on the same rule.
    node->SetPivot({0.5f, 0});
    if (!_root) {
        _root = SceneObject::Make("_root", node);
        _root->Fill();
        auto* plate = _root->Add<PlateView>();
        plate->plate = Plate::Paper;
        plate->hitTarget = false;  // the tap is for whom is below
    }
    if (!_phraseField) {
        _phraseField = Templates::Make<TextField>("_phraseField", _root);
        TextStyle style = theme.Style("text");
        style.size = textSize;
        style.align = Align::Center;
        style.vertical = VerticalAlign::Middle;
        _phraseField->SetStyle(style);
    }
    _phraseField->textComponent()->hitTarget = false;
}

void PhraseBubble::Init(const std::string& phrase) {
    _phraseField->SetText(phrase);
    const Vec2 text = _phraseField->textComponent()->PreferredSize(widest);
    // Text measured at 200 by 30 is held to 170 wide, which gives a plate of 192 by 46 and a text
    // field of 176 by 38.
    const Vec2 size{std::min(text.x, widest) + 22, text.y + 16};
    node->SetSizeDelta(size);
    _phraseField->node->SetSizeDelta({size.x - 16, size.y - 8});
}

void PhraseBubble::Follow(CharacterView* view) {
    speaker = view;
    GiveWay();
    // A new speaker's bubble starts at its final offset instead of gliding there from the last
    // one's.
    beside = way;
    OnFrame();
}

Vec2 PhraseBubble::Head() const { return speaker->node->worldPosition() + Vec2{0, speaker->headHeight() + 6}; }

// Over the head the buttons may cover what is said.
Vec2 PhraseBubble::WayFromButtons(Vec2 head) const {
    const Vec2 screen = Device::screenSize, at = CameraController::WorldToScreenPoint(head);
    // With the head off the screen there is no shift, so the bubble leaves the screen together
    // with its speaker.
    if (!Rect{0, 0, screen.x, screen.y}.Contains(at)) return {};
    // Screen pixels per world unit: sizes are multiplied by it for the screen, and the resulting
    // shift is divided by it to return to world units.
    const float pixels = 1 / CameraController::GetInversedOrthographicScale();
    const Vec2 size = node->size() * pixels;
    // On a screen 800 wide, a bubble of 200 keeps its middle between 100 and 700, so a head at 30
    // shifts it by 70. The inner max keeps the upper bound from falling below the lower one, which
    // std::clamp forbids, when the bubble is wider than the screen.
    const Vec2 inside{std::clamp(at.x, size.x / 2, std::max(size.x / 2, screen.x - size.x / 2)),
                      std::min(at.y, screen.y - size.y)};
    const Rect bubble{inside.x - size.x / 2, inside.y, size.x, size.y};
    return (inside - at + FreePlace(nullptr).WayToFreePlace(bubble, 0)) / pixels;
}

void PhraseBubble::GiveWay() {
    headOnScreen = CameraController::WorldToScreenPoint(Head());
    lookedAt = Time::realTime;
    way = WayFromButtons(Head());
}

void PhraseBubble::OnFrame() {
    if (!speaker || !speaker->entity()->visible) return SetVisible(false);
    // The search is repeated once the head has moved more than a hundredth of the screen height,
    // such as 10.8 on a height of 1080, or once the last one is too old.
    const Vec2 moved = CameraController::WorldToScreenPoint(Head()) - headOnScreen;
    // The display may have come back since.
    if (moved.length() > Device::screenSize.y / 100 || Time::realTime - lookedAt > 0.5) GiveWay();
    // Each frame covers a fifth of what is left: an offset 10 away is 8 away after one frame and
    // 6.4 after two.
    beside = Lerp(beside, way, 0.2f);
    node->SetWorldPosition(Head() + beside);
}

// Who speaks, and when

void PhrasesBubbleHandler::AddCharactersForIntervalPhrases(CharacterView* view) {
    if (view->characterModelBase()->staticModel->RandomIntervalPhrases.empty()) return;
    // A second entry for the same view would double its chance of being drawn in ShowNext.
    if (std::ranges::none_of(intervalPhrasesCharacters,
                             [=](auto& known) { return static_cast<CharacterView*>(known) == view; }))
        intervalPhrasesCharacters.emplace_back(view);
}

void PhrasesBubbleHandler::RemoveCharacter(CharacterView* view) {
    // Entries whose view has been destroyed are dropped in the same pass, so the emptiness test
    // below counts only live speakers.
    std::erase_if(intervalPhrasesCharacters, [=](auto& known) { return !known || known == view; });
    if (intervalPhrasesCharacters.empty()) StopIntervalPhrases();
    if (currentCharacterView == view && phraseBubbleInstance) phraseBubbleInstance->SetVisible(false);
}

void PhrasesBubbleHandler::StartIntervalPhrasesGeneration() {
    // A nonzero intervalTimer means a phrase is already due, so repeated calls don't start a
    // second chain.
    if (intervalPhrasesCharacters.empty() || intervalTimer || modes->isVisiting()) return;
    intervalTimer = Ticker::SetTimeout(this, [this] { ShowNext(); }, 5000);
}

void PhrasesBubbleHandler::ShowNext() {
    // This timer has fired. Were its number kept, the early return below would leave
    // StartIntervalPhrasesGeneration believing that one is still pending.
    intervalTimer = 0;
    std::erase_if(intervalPhrasesCharacters, [](auto& view) { return !static_cast<CharacterView*>(view); });
    if (intervalPhrasesCharacters.empty() || modes->isVisiting()) return;
    CharacterView* view = intervalPhrasesCharacters[static_cast<size_t>(
        MathUtils::Random.Next(static_cast<int>(intervalPhrasesCharacters.size())))];
    auto* character = As<CharacterModel>(view->model);
    // The next turn is set before the phrase is shown, so the chain goes on even when this
    // character has nothing new to say.
    intervalTimer = Ticker::SetTimeout(
        this, [this] { ShowNext(); }, view->characterModelBase()->staticModel->SecsBetweenPhrases * 1000);
    if (character) ShowPhraseBubble(character->phrases->GetRandomIntervalPhrase(), view);
}

void PhrasesBubbleHandler::StopIntervalPhrases() { Ticker::ClearTimeout(std::exchange(intervalTimer, 0)); }

void PhrasesBubbleHandler::ShowPhraseBubbleOnTap(const CharacterPhrase* phrase, CharacterView* view) {
    if (!phrase) return;
    StopIntervalPhrases();  // until the bubble hides
    ShowPhraseBubble(phrase, view);
}

void PhrasesBubbleHandler::ShowPhraseBubble(const CharacterPhrase* phrase, CharacterView* view) {
    if (!phrase) return;
    PhraseBubble* bubble = phraseBubbleInstance;
    const bool isSilent = view->HasQuestIndicator();  // else it would say what somebody else has said
    // Read before currentCharacterView changes below. Another phrase for the character whose
    // bubble is showing closes the bubble.
    const bool isSecondTap = currentCharacterView == view && bubble && bubble->visible();
    if (bubble) bubble->SetVisible(!isSilent && !isSecondTap);
    currentCharacterView = view;
    if (!isSilent) {
        if (!bubble)
            phraseBubbleInstance = bubble =
                Templates::Create<PhraseBubble>(BubblePath, LocationViewController::worldView->aboveObjectsLayer);
        // Init sets the bubble's size, which Follow needs to find a free place, so it must come
        // first.
        bubble->Init(Translator::Translate(phrase->PhraseAlias));
        bubble->Follow(view);
    }
    // This runs for a silent character and a closed bubble too, because after a tap it is Hide
    // that sets the interval phrases going again.
    Ticker::ClearTimeout(hideTimer);
    hideTimer = Ticker::SetTimeout(this, [this] { Hide(); }, phrase->PhraseHangsSeconds * 1000);
}

void PhrasesBubbleHandler::Hide() {
    hideTimer = 0;
    if (phraseBubbleInstance) phraseBubbleInstance->SetVisible(false);
    StartIntervalPhrasesGeneration();
}
