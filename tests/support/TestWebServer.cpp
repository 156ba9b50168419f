#include "support/TestWebServer.h"
#include "engine/time/Scheduler.h"
#include <chrono>

TestWebServer::TestWebServer()
    : server([this](const HttpServer::Request &request) {
          std::lock_guard lock(mutex);
          seen.push_back(request);
          const auto found = answers.find(request.path);
          return found == answers.end() ? HttpServer::Response{404} : found->second;
      })
{
}

void TestWebServer::answer(const std::string &path, HttpServer::Response response)
{
    std::lock_guard lock(mutex);
    answers.insert_or_assign(path, std::move(response));
}

std::vector<HttpServer::Request> TestWebServer::requests() const
{
    std::lock_guard lock(mutex);
    return seen;
}

bool waitUntil(const std::function<bool()> &condition, double seconds, double frame)
{
    using namespace std::chrono;
    const auto end = steady_clock::now() + duration<double>(seconds);
    while (!condition()) {
        if (steady_clock::now() > end)
            return false;
        std::this_thread::sleep_for(milliseconds(1));
        scheduler().advance(frame);
    }
    return true;
}
