/*
 * Collects the sprites the interface asks for by role or by name and checks that each one exists.
 * If an environment variable names a file, the same sprites are also painted on one sheet and
 * saved there for a person to look at.
 */
#include <gtest/gtest.h>
#include "data/assets/AssetsBase.h"
#include "data/assets/UIAssets.h"

TEST(InterfaceSprites, HaveAPictureForEveryRole) {
    std::vector<Sprite*> all;
    // Reads the set as an array of Ref<Sprite>, so a new role is covered without a change here.
    // This needs a struct that has members of that type and nothing else.
    auto add = [&](const auto& set) {
        auto* first = reinterpret_cast<const Ref<Sprite>*>(&set);
        for (size_t i = 0; i < sizeof set / sizeof(Ref<Sprite>); ++i) all.push_back(first[i]);
    };
    add(AssetsBase::commonSprites());
    add(AssetsBase::ResourceSprites());
    add(AssetsBase::GetSupportedBubbleIcons());
    add(AssetsBase::GetSupportedNotificationIcons());
    add(AssetsBase::GetCardsSprites());
    add(AssetsBase::GetSubstratesSprites());
    add(AssetsBase::GetWindowSprites());
    for (auto name : {"icon-map", "ui_btn_upgrade", "ui_ico_cross", "ui_ico_unsettled", "ui_icon_rank1",
                      "ui_achievement_frame1", "ui_ico_ctg_all", "ui_ico_ctg_trees", "ui_btn_exit_red"}) {
        all.push_back(UIAssets::GetFrame(name));
        // GetFrame answers an unknown name with a substitute picture and not with null, so a
        // missing sprite shows only in this comparison.
        EXPECT_NE(all.back(), UIAssets::GetUnknownBitmapTexture()) << name;
    }
    EXPECT_EQ(UIAssets::GetFrame("no such sprite"), UIAssets::GetUnknownBitmapTexture());
    for (auto name : {"activeTopTexture", "activeRightTexture", "activeBottomTexture", "activeLeftTexture",
                      "inactiveTopTexture", "inactiveLeftTexture"})
        all.push_back(AssetsBase::GetIsoCursorTextures(name));
    EXPECT_EQ(AssetsBase::GetIsoCursorTextures("cursor"), nullptr);
    all.insert(all.end(), {AssetsBase::GetEnabledIsoTileTexture(), AssetsBase::GetDisabledIsoTileTexture(),
                           AssetsBase::GetIsoTileWhiteTexture()});
    // Stops the test at a gap, since the drawing below reads the size of each sprite.
    for (size_t i = 0; i < all.size(); ++i) ASSERT_TRUE(all[i]) << i;

    if (const char* file = std::getenv("LARKFIELD_LOOK")) {  // not a test but a look
        auto screen = Screen::InMemory(1500, 900);
        Painter& painter = screen->BeginFrame(Color::Hex(0x8fc257));
        for (size_t i = 0; i < all.size(); ++i) {
            // Fits a sprite into 84 by 84 and keeps its shape: 168 x 42 is scaled by min(0.5, 2)
            // to 84 x 21. With 15 cells of 100 in a row, the sheet has room for 135 sprites.
            const Vec2 size = all[i]->size() * std::min(84 / all[i]->size().x, 84 / all[i]->size().y);
            painter.DrawSprite(all[i], Rect{i % 15 * 100.f + 8, 800 - i / 15 * 100.f, size.x, size.y});
        }
        screen->EndFrame();
        screen->SavePng(file);
    }
}
