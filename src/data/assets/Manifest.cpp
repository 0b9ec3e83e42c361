/*
 * Takes a bundle's version out of its text manifest by position: five lines are skipped, and what
 * stands between the first and second colon of the next one is checked before it is handed out.
 */
#include "data/assets/Manifest.h"
#include "engine/core/Failure.h"

std::string ReadManifestHash(std::string_view line) {
    for (int i = 0; i < 5; ++i) {
        const size_t end = line.find('\n');
        if (end == line.npos) throw DataError("Manifest file is not valid");
        line.remove_prefix(end + 1);
    }
    line = line.substr(0, line.find('\n'));
    const size_t colon = line.find(':');
    if (colon == line.npos) throw DataError("Manifest file is not valid");
    line = line.substr(colon + 1);
    line = line.substr(0, line.find(':'));
    const char* blanks = " \t\r";
    // A value of blanks only gives npos here, so the minimum cuts all of it and the size check
    // below refuses the empty rest.
    line.remove_prefix(std::min(line.find_first_not_of(blanks), line.size()));
    line = line.substr(0, line.find_last_not_of(blanks) + 1);
    if (line.size() != 32 || line.find_first_not_of("0123456789abcdefABCDEF") != line.npos ||
        line.find_first_not_of('0') == line.npos)
        throw DataError("Manifest hash is not valid");
    return std::string(line);
}
