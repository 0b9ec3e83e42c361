#pragma once
#include <filesystem>
#include <optional>
#include <string>

std::string Md5(std::string_view bytes);

// What was painted before, in the user's cache folder: a file for each piece, named after all that went into it.
class PaintCache {
public:
    struct Piece {
        std::string bytes;
        std::string notes;  // what else the painter has found out
        std::string hash;   // of the bytes
    };

    explicit PaintCache(std::string painters);  // another text for another version of them
    PaintCache(const PaintCache&) = delete;
    ~PaintCache();

    // After a first miss, this process alone paints; others that miss something wait for what it brings.
    bool Find(const std::string& recipe, Piece& piece);
    void Keep(const std::string& recipe, Piece& piece) const;  // from any thread; gives it its hash

private:
    std::filesystem::path PathOf(const std::string& recipe) const;
    bool Read(const std::string& recipe, Piece& piece) const;
    void DropUnused() const;

    std::string _painters;
    std::filesystem::path _folder;
    int _lock = -1;
};
