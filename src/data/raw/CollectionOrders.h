#pragma once

struct COClientLevelData {
    int id = 0;
};

struct COGuestBoosterData {
    int id = 0;
};
