#pragma once
#include <string>

// Files that come with the game, and small file helpers.
namespace Files {
const std::string& ContentFolder();            // LARKFIELD_CONTENT, or content/ beside the program or here
std::string Content(const std::string& path);  // "" if there is none; a path never leaves the folder
std::string Read(const std::string& path);     // "" if it can't be read
bool Write(const std::string& path, std::string_view bytes);         // whole or not at all, also over a power cut
bool WriteQuickly(const std::string& path, std::string_view bytes);  // the same, but only over a crash of the game
}  // namespace Files
