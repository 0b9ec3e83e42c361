#pragma once
#include <string>
#include <vector>
#include "server/World.h"

struct StaticFile {
    std::string path;  // below /static/
    std::string bytes;
};

// Everything the client fetches: the library, the texts, the atlases and the particles as bundles, each with its
// manifest; icons and sounds. Painting takes a second or so; each piece is kept in the user's cache folder until its
// recipe or the painter changes.
//
// An atlas is a bundle with a picture and a JSON text of one name. The picture may be denser than the world:
// "pixels_per_unit":2 says that two of its pixels make one unit. All other numbers, the frames' included, are units.
std::vector<StaticFile> MakeStaticFiles(const World& world);
