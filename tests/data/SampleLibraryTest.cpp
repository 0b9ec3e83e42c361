/*
 * Loads the whole sample world into the shared library and follows its references. Costs and plan
 * ingredients must name known resources, and resources need an icon and textures. The content path
 * is relative, so the outcome depends on the directory the test runs in.
 */
#include <gtest/gtest.h>
#include "data/economy/Plans.h"
#include "data/economy/Resources.h"
#include "data/economy/Wares.h"
#include "data/library/Library.h"
#include "data/quests/Quests.h"
#include "server/World.h"
#include "tests/data/SmallLibrary.h"

// The sample world's game data build without a complaint, and its village can be lived in.
TEST(SampleLibrary, BuildsWholeAndSound) {
    // Must exist before LoadBytes, as it hears only what is logged during its life.
    Complaints complaints;
    Library& library = Library::Instance();
    library.LoadBytes(ToMsgPack(LoadWorld("content/world").library));
    EXPECT_EQ(complaints.text, "");

    EXPECT_FALSE(library.wares.empty());
    for (auto& ware : library.wares) {
        for (auto& category : ware->categories) EXPECT_NO_THROW(ware->GetIndex(category)) << "ware " << ware->id;
        for (auto& cost : ware->GetCosts(1, 0))
            EXPECT_TRUE(library.GetResourceData(cost.resourceId)) << "ware " << ware->id;
    }
    for (auto& [id, plan] : library.plans)
        for (auto& ingredient : plan->ingredients)
            EXPECT_TRUE(library.GetResourceData(ingredient.resourceId)) << "plan " << id;
    for (auto& [id, resource] : library.resources)
        EXPECT_FALSE(resource->iconUrl.empty() || resource->nominalTextures().empty()) << "resource " << id;
    EXPECT_EQ(library.GetQuestChain(2).size(), 2u);
}
