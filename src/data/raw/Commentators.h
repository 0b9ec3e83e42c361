#pragma once
#include <string>
#include <vector>
#include "engine/core/Dictionary.h"

struct RawCommentsData {
    int duration = 0;
    std::string text_alias;
};

// A character that comments in a window; the comments stand under the names of the window's actions.
struct IRawCommentatorData {
    Dictionary<std::string, std::vector<RawCommentsData>> comments;
    int image_file_id = 0;
    std::string name_alias;
};
