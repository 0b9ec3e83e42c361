#pragma once

struct IRawLocationEntourageData {
    int id = 0;
};
