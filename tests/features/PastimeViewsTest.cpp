/*
 * Tries two small controls on their own in a scene: a customer's comment that disappears by
 * itself, and a counter that explains its number when it is clicked.
 */
#include "data/objects/OrderSets.h"
#include "features/orders/OrderCommentatorView.h"
#include "features/pastimes/collections/CollectionControls.h"
#include "tests/ui/ControlsFixture.h"
#include "ui/controls/TextField.h"
#include "ui/hints/Hints.h"

using PastimeViewsTest = ControlsTest;

TEST_F(PastimeViewsTest, ACustomerSpeaksForThreeSeconds) {
    auto* view = Make<OrderCommentatorView>("customer", {100, 100}, {500, 300});
    RawOrderCommentatorData raw;
    raw.comments = {"only_line"};
    view->Init(New<OrderCommentatorData>(raw));
    int hidden = 0;
    view->hideCommentSignal.Add(view, [&] { ++hidden; });
    view->ShowComment();
    // The two waits enclose the three seconds: at 2.9 the comment still stands, at 3.5 it is gone
    // and the signal has fired once.
    Frames(2.9f);
    EXPECT_TRUE(view->comment->activeSelf());
    EXPECT_EQ(hidden, 0);
    Frames(0.6f);
    EXPECT_FALSE(view->comment->activeSelf());
    EXPECT_EQ(hidden, 1);
}

TEST_F(PastimeViewsTest, TheCountOfCompleteCollectionsExplainsItself) {
    auto* item = Make<CollectionExchangeIndicatorItem>("indicator", {600, 400}, {200, 200});
    item->SetAmount(3);
    Frames(0.1f);
    item->button->OnButtonClickSignal.Invoke();
    Frames(0.5f);
    const auto texts = Scene::root()->GetAllBelow<TextField>();
    // Just the ending is compared, so the words before the number may change.
    EXPECT_TRUE(std::ranges::any_of(texts, [](TextField* one) { return one->text().ends_with(": 3"); }));
    EXPECT_EQ(item->indicatorLabel->text(), "3");
}
