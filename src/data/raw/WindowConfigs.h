#pragma once

struct RawWindowConfigData {
    int id = 0;
};
