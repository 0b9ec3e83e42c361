/*
 * Puts an ornament under the complete icon of six kinds of quest buttons. One template derives
 * from whichever button container it is given, makes the ornament once on creation and then shows
 * or hides it together with the icon. The classes below only choose the container to wrap, so a
 * change to the ornament belongs in the template.
 */
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/quests/book/QuestButtons.h"
#include "ui/images/DecorationOrnamentView.h"

// The buttons of a festive unlocker's conditions. They are made by name alone, in ConditionLayouts.cpp.
namespace {
// A small flourish underlines the tick.
template<class Buttons>
class WithDecoration : public Buttons {
public:
    void OnCreate() override {
        // The ornament becomes a child of completeIcon, so the base goes first and that icon must
        // be there once it returns.
        Buttons::OnCreate();
        // The members of a base that depends on a template parameter are found only through
        // this->.
        decoration = Templates::Make<DecorationOrnamentView>("decoration", this->completeIcon->node);
        decoration->node->SetAnchors({0.5f, 0}, {0.5f, 0});
        // Hangs 10 units below the middle of the icon's lower edge.
        decoration->node->SetAnchoredPosition({0, -10});
        decoration->node->SetSizeDelta({90, 10});
    }
    // Relies on OnCreate having run, since decoration is used without a check.
    void ShowCompleteIcon(bool show) override {
        Buttons::ShowCompleteIcon(show);
        decoration->SetVisible(show);
        decoration->ColorizeToGreen();  // it wakes in its own colour
    }

private:
    Ref<DecorationOrnamentView> decoration;
};

class QuestUnlockerButtonContainer : public WithDecoration<QuestButtonContainer> {
    VIEW(QuestUnlockerButtonContainer)
};
PARTS(QuestUnlockerButtonContainer, QuestButtonContainer)

class QuestUnlockerResourceButtonContainer : public WithDecoration<QuestResourceButtonContainer> {
    VIEW(QuestUnlockerResourceButtonContainer)
};
PARTS(QuestUnlockerResourceButtonContainer, QuestResourceButtonContainer)

class QuestUnlockerResourceGiveButtonContainer : public WithDecoration<QuestGiveButtonContainer> {
    VIEW(QuestUnlockerResourceGiveButtonContainer)
};
PARTS(QuestUnlockerResourceGiveButtonContainer, QuestGiveButtonContainer)

class QuestUnlockerChooseOptionButtonContainer : public WithDecoration<QuestChooseOptionButtonContainer> {
    VIEW(QuestUnlockerChooseOptionButtonContainer)
};
PARTS(QuestUnlockerChooseOptionButtonContainer, QuestChooseOptionButtonContainer)

class QuestUnlockerFakeWorkButtonContainer : public WithDecoration<QuestFakeWorkButtonContainer> {
    VIEW(QuestUnlockerFakeWorkButtonContainer)
};
PARTS(QuestUnlockerFakeWorkButtonContainer, QuestFakeWorkButtonContainer)

class QuestUnlockerTimeWaitButtonContainer : public WithDecoration<QuestTimeWaitButtonContainer> {
    VIEW(QuestUnlockerTimeWaitButtonContainer)
};
PARTS(QuestUnlockerTimeWaitButtonContainer, QuestTimeWaitButtonContainer)
}  // namespace
