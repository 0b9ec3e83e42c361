#include "server/SaveFile.h"
#include <fcntl.h>
#include <unistd.h>
#include <cerrno>
#include <cstring>
#include <filesystem>
#include "engine/Failure.h"

void ReplaceFile(const std::string& path, const std::string& text) {
    const std::string next = path + ".next";
    auto fail = [&] { throw DataError("cannot write " + path + ": " + std::strerror(errno)); };
    const auto folder = std::filesystem::absolute(path).parent_path();
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    const int file = open(next.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (file < 0) fail();
    size_t done = 0;
    bool good = true;
    while (good && done < text.size()) {
        const ssize_t count = write(file, text.data() + done, text.size() - done);
        if (count >= 0) done += static_cast<size_t>(count);
        else good = errno == EINTR;
    }
    good = good && fsync(file) == 0;
    const int error = errno;
    close(file);
    errno = error;
    if (!good || rename(next.c_str(), path.c_str()) != 0) fail();
    if (const int parent = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC); parent >= 0) {
        fsync(parent);  // makes the new name last
        close(parent);
    }
}
