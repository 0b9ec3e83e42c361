#pragma once
#include <string>

// Files that come with the game: templates, texts, styles.
namespace Files {
const std::string& ContentFolder();            // $LARKFIELD_CONTENT, else content/ beside the program or here
std::string Content(const std::string& path);  // "" if there is none; a path never leaves the folder
}
