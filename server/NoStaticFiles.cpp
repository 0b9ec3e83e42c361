#include "server/paint/StaticFiles.h"

// Gives way to the painter's own.
__attribute__((weak)) std::vector<StaticFile> MakeStaticFiles(const World&) { return {}; }
