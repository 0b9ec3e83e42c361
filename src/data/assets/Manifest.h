#pragma once
#include <string>

// The version of a bundle, as the text beside it tells: 32 hex digits on its sixth line. Throws DataError.
std::string ReadManifestHash(std::string_view manifest);
