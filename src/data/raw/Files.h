/*
 * Two small records: a numbered file path and a language's forbidden word.
 */
#pragma once
#include <string>

struct RawFileData {
    int id = 0;
    std::string path;
};

struct RawForbiddenWord {
    int id = 0, language_id = 0;
    std::string title;
};
