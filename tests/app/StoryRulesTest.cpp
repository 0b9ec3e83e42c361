/*
 * Plays story steps against a freshly opened game and checks that the rules watching it report
 * what goes wrong. A step or the end check returns a fault text, empty when all is well, and the
 * tests provoke one trouble at a time and look for a part of that text. The rules exist before the
 * game and watch it before it opens, and they are destroyed after it, since the game's server
 * reports to them.
 */
#include <algorithm>
#include <gtest/gtest.h>
#include "app/shell/ApplicationBase.h"
#include "app/shell/UserData.h"
#include "engine/scene/Canvas.h"
#include "features/economy/resources/GameResource.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "foundation/Logger.h"
#include "tests/story/StoryGame.h"
#include "tests/story/StoryRules.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/WindowBaseModel.h"
#include "world/characters/CharacterModel.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"

namespace {
class StoryRulesTest : public testing::Test {
protected:
    void SetUp() override {
        logHook = [](LogKind, const std::string&) {};
        rules.emplace();
        StoryGame::Setting setting;
        // The callback looks up the rules when the server speaks, so they must be in place before
        // the game is made and stay until it is gone.
        setting.server.log = [this](const std::string& text) { rules->HearServer(text); };
        game.emplace(world, setting);
        rules->Watch(*game);
        game->Open();
        ASSERT_EQ(rules->Play("ready"), "");
    }
    void TearDown() override {
        game.reset();
        rules.reset();
        logHook = nullptr;
    }

    static UserData* Hub() { return ApplicationBase::GetUserData(); }
    static void ExpectFault(const std::string& fault, const std::string& part) {
        EXPECT_NE(fault.find(part), fault.npos) << "\"" << fault << "\" lacks \"" << part << "\"";
    }

    // The game is built from this world, and members are destroyed in reverse order, so the world
    // outlives it.
    const World world = LoadWorld("content/world", StoryGame::firstMorning, {});
    std::optional<StoryRules> rules;
    std::optional<StoryGame> game;
};
}  // namespace

TEST_F(StoryRulesTest, AStepFailsByWhatGoesWrongOnItsWay) {
    // Trouble between two steps is reported by the next one, so a wait of no length is enough to
    // fetch the fault.
    Guarded([] { throw std::runtime_error("out of hay"); });
    ExpectFault(rules->Play("wait 0"), "an exception was caught: out of hay");
    Logger::LogError("no such hen");
    ExpectFault(rules->Play("wait 0"), "an error was logged: no such hen");
    ExpectFault(rules->Play("send hen/sing"), "hen/sing");
    ExpectFault(rules->Play(R"(send developer/pass-time {"seconds": -1})"), "refused developer/pass-time");
    ExpectFault(rules->Play(R"(send trigger {"id": 1, "type": "character"})"), "no time has run out here");

    Hub()->uiModel()->ShowWindow(New<WindowBaseModel>("hen_house"), true);
    ExpectFault(rules->Play("wait 1"), "unable to create hen_house");

    // Three shapes of unfilled text: an alias without translation, a numbered place and a named
    // place. The labels found below the root get the text, so it does not matter which one the
    // rules look at first.
    for (const char* text : {"[ui_hen]", "Feed {0} hens", "Feed [amount] hens"}) {
        for (auto* each : Scene::root()->GetAllBelow<RichLabel>()) each->SetText(text);
        ExpectFault(rules->Play("wait 0"), std::string("placeholder: ") + text);
    }
}

TEST_F(StoryRulesTest, TheScreenMustBeReadable) {
    auto caption = [](const std::string& text) {
        const auto labels = Scene::root()->GetAllBelow<RichLabel>(false);
        return *std::ranges::find(labels, text, [](RichLabel* label) { return label->text(); });
    };
    RichLabel* map = caption("Map");
    const TextStyle usual = map->style();
    TextStyle tiny = usual;
    // Both sizes become 12, so the text is small whichever of them applies.
    tiny.size = tiny.smallest = 12;
    map->SetStyle(tiny);
    ExpectFault(rules->Play("wait 2"), "too small");
    map->SetStyle(usual);
    // The result is dropped here; that the restored screen is fault-free is checked once, at the
    // end of the test.
    rules->Play("wait 2");

    const Vec2 place = map->node->worldPosition();
    // Two captions at one position overlap, which the rules report as covered.
    map->node->SetWorldPosition(caption("Friends")->node->worldPosition());
    ExpectFault(rules->Play("wait 2"), "covered");
    map->node->SetWorldPosition(place);
    rules->Play("wait 2");
    EXPECT_EQ(rules->Play("wait 2"), "");
}

TEST_F(StoryRulesTest, WhatIsAnnouncedMustCome) {
    rules->Play("expect \"no such hen\"");
    ExpectFault(rules->End(), "never came");
    // The announced error now arrives, so the same end check that failed before passes.
    Logger::LogError("no such hen");
    EXPECT_EQ(rules->End(), "");
    rules->Play("refuse hen/");
    ExpectFault(rules->End(), "never came");
}

TEST_F(StoryRulesTest, TheEndIsComparedWithTheServer) {
    GameResource* coins = Hub()->resourcesHandler()->basicResource();
    // The client gets a coin the server knows nothing of. It is taken back afterwards, so that the
    // later checks meet their own faults.
    coins->UpdateAmount(1);
    ExpectFault(rules->End(), "of resource 1, the server");
    coins->UpdateAmount(-1);

    auto ask = New<BaseCommand>("ask");
    ask->Use(Hub()->locationHandler()->GetCharacter(1));
    ExpectFault(rules->End(), "character 1 still waits");
    ask->Use(Hub()->locationHandler()->GetObjectInstance(8));
    ExpectFault(rules->End(), "object 8 still waits");
    // Released before the game ends, because the last check looks at objects that are still alive
    // after it.
    ask = nullptr;

    // This reference is held across the reset, which makes the window model the survivor that the
    // rules must name.
    const Ref<Object> kept = New<WindowBaseModel>("kept");
    game.reset();
    ExpectFault(rules->AfterTheGame(), "outlives the game, still alive: 1 WindowBaseModel");
}
