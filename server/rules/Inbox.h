#pragma once
#include <string>
#include "engine/records/Value.h"

class Game;

// What waits for the player: letters with resources in the block "inbox_resources", and objects in "inbox_objects".

// A letter has "resources", and may have "type", "caption" and "message". The game reads it in the answers that it
// looks into for letters, and otherwise at its next start.
void LeaveLetter(Game& game, Value letter);
void LeaveLetter(Game& game, const char* type, const std::string& caption, const std::string& message,
                 Value::List resources);
// "object_id", "location_id", "x", "y", "from_user_id"; pushed, so last in a command
void SendParcel(Game& game, Value parcel);

void SendNewsGift(Game& game, const std::string& postId, Value::List resources);  // pushed as a letter

enum class CodeResult { Applied, Unknown, Spent };
CodeResult ApplyGiftCode(Game& game, const std::string& code);  // what it brings is pushed as a letter
