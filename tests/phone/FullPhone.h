#pragma once
#include <csignal>
#include <sys/resource.h>

// As long as it lives, no file takes more than so many bytes.
class FullPhone
{
public:
    explicit FullPhone(rlim_t bytes = 0)
    {
        std::signal(SIGXFSZ, SIG_IGN); // a write fails then, and doesn't end the program
        leave(bytes);
    }
    FullPhone(const FullPhone &) = delete;
    ~FullPhone() { leave(RLIM_INFINITY); }

private:
    static void leave(rlim_t bytes)
    {
        const rlimit room{bytes, RLIM_INFINITY};
        setrlimit(RLIMIT_FSIZE, &room);
    }
};
