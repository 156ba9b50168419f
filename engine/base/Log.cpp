#include "engine/base/Log.h"
#include "engine/base/className.h"
#include <algorithm>
#include <ctime>
#include <cxxabi.h>
#include <dlfcn.h>
#include <exception>
#include <execinfo.h>
#include <filesystem>
#include <iostream>
#include <set>
#include <span>
#include <sstream>

namespace
{
std::function<void(const CaughtError &)> errorHook;

// The calls that led to the latest throw; by the time it is caught they are gone from the stack.
thread_local void *calls[32];
thread_local std::span<void *> thrownAt;

std::string traceOfThrow()
{
    std::ostringstream result;
    for (void *const call : thrownAt) {
        // Each would go on behind its call. Where that was a throw, the next function may begin there.
        char *const at = static_cast<char *>(call) - 1;
        Dl_info info{};
        if (!dladdr(at, &info))
            continue;
        result << "  ";
        if (info.dli_sname)
            result << readable(info.dli_sname) << "\n";
        else // a lambda, say, which only its file knows: addr2line -fCie names it
            result << std::filesystem::path(info.dli_fname).filename().string() << " 0x" << std::hex
                   << at - static_cast<char *>(info.dli_fbase) << "\n";
    }
    return result.str();
}

// A server runs for weeks, and players tell when something went wrong.
std::string now()
{
    const std::time_t time = std::time(nullptr);
    std::tm local{};
    char text[32];
    return {text, std::strftime(text, sizeof text, "%F %T ", localtime_r(&time, &local))};
}
}

// Stands in front of the runtime's own throw, only to note where it happened.
void abi::__cxa_throw(void *object, std::type_info *type, void (*destroy)(void *))
{
    static const auto original =
        reinterpret_cast<decltype(&abi::__cxa_throw)>(dlsym(RTLD_NEXT, "__cxa_throw"));
    // Without the calls from here on, of which a sanitizer has one more.
    void **const end = calls + backtrace(calls, 32);
    thrownAt = {std::find(calls, end, __builtin_return_address(0)), end};
    original(object, type, destroy);
    std::terminate();
}

void logLine(std::string_view text)
{
    std::clog << now() + std::string(text) + '\n'; // each piece would be a call of the system
}

void logError(std::string_view text)
{
    std::cerr << now() + "error: " + std::string(text) + '\n';
}

void logOnce(std::string_view text)
{
    static std::set<std::string, std::less<>> said;
    if (said.emplace(text).second)
        logError(text);
}

void tellCaughtError()
{
    CaughtError error;
    try {
        throw;
    } catch (const std::exception &e) {
        error = {e.what(), traceOfThrow()};
    } catch (...) {
        error = {"unknown error", traceOfThrow()};
    }
    logError(error.message + "\n" + error.trace);
    if (errorHook)
        errorHook(error);
}

void onCaughtError(std::function<void(const CaughtError &)> hook)
{
    errorHook = std::move(hook);
}
