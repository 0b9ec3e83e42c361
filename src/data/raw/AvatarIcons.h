#pragma once

struct RawAvatarIconData {
    int id = 0;
};
