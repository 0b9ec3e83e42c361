#pragma once

struct IRawEventMilestoneData {
    int id = 0;
};
