#pragma once
#include <optional>
#include <string>
#include <vector>

struct RawTutorialDecorationData {
    int x = 0, y = 0;
    std::string type;
    std::optional<int> file_id;
};

struct RawTutorialSlideData {
    int id = 0, image_file_id = 0;
    std::vector<RawTutorialDecorationData> decoration;
    std::string top_description, bottom_description;
    std::vector<std::string> tags;
};
