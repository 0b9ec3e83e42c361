/*
 * Draws one view with two models in turn and compares it with a new view that got just the second.
 * ExpectLikeNew does this for single controls, and the last test does it for each price type it
 * finds in the text of CostModel.cpp. Both turn their views into strings with Seen, so a leftover
 * text, picture or plate state shows up as a difference. CostOf builds the prices and leaves their
 * resources with the fixture until the test clears them.
 */
#include <fmt/format.h>
#include <functional>
#include "data/library/Library.h"
#include "engine/platform/Files.h"
#include "features/economy/costs/CostItems.h"
#include "features/economy/costs/CostModel.h"
#include "features/economy/resources/GameResource.h"
#include "features/hud/QuestChainOfferButton.h"
#include "net/UserRecords.h"
#include "tests/ui/ControlsFixture.h"
#include "ui/buttons/ChooseOptionButton.h"
#include "ui/hints/Hints.h"

// Lists and windows keep their views for the next model. Each must then look as if it had shown nothing before.
namespace {
struct ReusedViewsTest : ControlsTest {
    // The texts and pictures of its active parts, and how its plates stand.
    static std::string Seen(const SceneObject* view) {
        // Parts are joined in the order GetAllBelow gives them, so two views match when the same
        // parts come in the same order. Positions, sizes and colours are not compared.
        std::string seen;
        for (Graphic* graphic : view->GetAllBelow<Graphic>(false)) {
            if (!graphic->enabled() || graphic->node->doomed()) continue;
            if (auto* text = As<RichLabel>(graphic); text && !text->text().empty()) seen += text->text() + "|";
            // Notes that a sprite is set and on which node, not which sprite it is.
            if (auto* picture = As<Picture>(graphic); picture && picture->sprite())
                seen += picture->node->name + " picture|";
            if (auto* plate = As<PlateView>(graphic))
                seen += fmt::format("plate {} {}|", int(plate->plate), int(plate->state));
        }
        return seen;
    }

    template<class T>
    void ExpectLikeNew(const char* what, std::function<void(T*)> first, std::function<void(T*)> second) {
        T* used = Make<T>(what, {100, 100}, {300, 200});
        first(used);
        Frames(0.1f);
        const std::string before = Seen(used->node);
        second(used);
        // Made after the used view has its second model, so both get the same 0.1 seconds with it
        // before they are compared.
        T* fresh = Make<T>(what, {100, 100}, {300, 200});
        second(fresh);
        Frames(0.1f);
        // If both models looked alike, the comparison after this would pass without proving
        // anything.
        EXPECT_NE(Seen(used->node), before) << what << " has shown nothing to be forgotten";
        EXPECT_EQ(Seen(used->node), Seen(fresh->node)) << what;
        used->node->DestroyNow();
        fresh->node->DestroyNow();
    }

    Ref<CostModel> CostOf(int resourceId, int amount, int delta) {
        Ref<GameResource> owned =
            Library::Instance().GetResourceData(resourceId)->CreateUserModel({resourceId, amount, {}, {}}, nullptr);
        auto cost = CostModel::Create(owned, delta);
        // Moving the Ref into the fixture keeps the resource alive after this call returns.
        resources.push_back(std::move(owned));
        return cost;
    }
    std::vector<Ref<GameResource>> resources;
};
}  // namespace

TEST_F(ReusedViewsTest, ControlsForgetTheirLastModel) {
    auto shows = [](const HudButtonState& state) {
        return [state](QuestChainOfferButton* button) {
            auto model = New<HudButtonModel>();
            button->Bind(model);
            model->Show(state);
        };
    };
    // The first state sets five fields that the second leaves at their defaults.
    ExpectLikeNew<QuestChainOfferButton>(
        "chain offer",
        shows({.badge = HudBadge::Gift, .note = "40%", .multiplier = "x2", .count = "3", .label = "Take it"}),
        shows({}));
    ExpectLikeNew<HintBaseView>(
        "hint", [](HintBaseView* hint) { hint->Init("Flour", "From the mill"); },
        [](HintBaseView* hint) { hint->Init("Wheat", ""); });
    ExpectLikeNew<ChooseOptionButton>(
        "answer", [](ChooseOptionButton* answer) { answer->Init("No", "red"); },
        [](ChooseOptionButton* answer) { answer->Init("Later", ""); });
    ExpectLikeNew<CostItemBig>(
        "price",
        [this](CostItemBig* price) {
            // A stock of 3 can't cover a change of -10. The 80 in the second model can, so the
            // view has to switch between the two cases.
            price->Init(CostOf(4, 3, -10));
            price->DrawItem();
        },
        [this](CostItemBig* price) {
            price->Init(CostOf(1, 80, -10));
            price->DrawItem();
        });
    resources.clear();
}

// The types stand in texts, here and in the lists that ask for them.
TEST_F(ReusedViewsTest, EveryKindOfPriceHasItsView) {
    const std::string code = Files::Read("src/features/economy/costs/CostModel.cpp");
    int kinds = 0;
    // Relies on the layout of the table: a line break, four spaces, a brace and a quotation mark.
    // An entry indented in another way is not found.
    for (size_t at = 0; (at = code.find("\n    {\"", at)) != std::string::npos; ++kinds) {
        // Steps past the match, to where the type's name begins. Without this, find would return
        // the same place forever.
        at += std::string_view("\n    {\"").size();
        const std::string type = code.substr(at, code.find('"', at) - at);
        const Ref<CostModel> wheat = CostOf(1, 80, -10), gems = CostOf(2, 3, -25);
        BaseRenderableItem* used = wheat->Render(type);
        ASSERT_TRUE(used) << type;
        used->node->SetParent(canvas);
        used->DrawItem();
        used->Clear();
        used->Init(gems);
        used->DrawItem();
        BaseRenderableItem* fresh = gems->Render(type);
        fresh->node->SetParent(canvas);
        fresh->DrawItem();
        Frames(0.5f);
        EXPECT_EQ(Seen(used->node), Seen(fresh->node)) << type;
        used->node->DestroyNow();
        fresh->node->DestroyNow();
    }
    // Guards the search itself: with no matches the loop would never run and the test would pass.
    EXPECT_GT(kinds, 20);
    resources.clear();
}
