#pragma once

struct RawQuestChainOfferData {
    int id = 0;
};
