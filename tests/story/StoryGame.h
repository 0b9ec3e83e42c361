#pragma once
#include <string>
#include "tests/story/DirectServer.h"

// The whole game and its server by the manual clock, without a screen. One at a time.
class StoryGame {
public:
    static constexpr int64_t firstMorning = 1749031200;  // a Wednesday in June, at ten

    struct Setting {
        int width = 1280;
        int height = 720;
        int64_t start = firstMorning;
        unsigned luck = 1;
        LocalServer::Settings server;
    };

    StoryGame(const World& world, const Setting& setting);
    ~StoryGame();

    void Open();                                            // the game starts
    bool Run(const std::string& line, std::string& fault);  // a step of Script, or one for the server

    DirectServer server;
    std::function<void()> afterFrame;
};
