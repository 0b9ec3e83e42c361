#pragma once

struct DialogData {
    int id = 0;
};

struct DialogActorData {
    int id = 0;
};
