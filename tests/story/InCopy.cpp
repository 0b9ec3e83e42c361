/*
 * Divides the process so that a piece of play can do anything, even crash, without touching the
 * caller, and carries its words back through a pipe.
 */
#include "tests/story/InCopy.h"
#include <cstdio>
#include <fmt/format.h>
#include <sys/time.h>
#include <sys/wait.h>
#include <unistd.h>

std::string InCopy(const std::function<std::string()>& play) {
    std::fflush(nullptr);
    int ends[2];
    if (pipe(ends) != 0) return "no pipe";
    const pid_t copy = fork();
    if (copy == 0) {
        const itimerval patience{{}, {120, 0}};  // of its own work, however busy the machine is
        setitimer(ITIMER_PROF, &patience, nullptr);
        const std::string text = play();
        std::fflush(nullptr);
        _exit(write(ends[1], text.data(), text.size()) < 0);
    }
    // While this end stays open here, the read below never meets its end.
    close(ends[1]);
    std::string text;
    char some[1024];
    // Read to the end before waiting: a copy with more text than the pipe holds would otherwise
    // block in write and never exit.
    for (ssize_t count; (count = read(ends[0], some, sizeof some)) > 0;) text.append(some, static_cast<size_t>(count));
    close(ends[0]);
    int status = 0;
    waitpid(copy, &status, 0);
    return WIFSIGNALED(status) ? fmt::format("it crashes or hangs (signal {})", WTERMSIG(status)) : text;
}
