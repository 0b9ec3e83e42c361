#pragma once

struct RawPlanData {
    int id = 0;
};
