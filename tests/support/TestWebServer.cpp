/*
 * Answers each request by its path, or with 404, and keeps all requests in order of arrival; one
 * mutex guards both, since the handler runs on the server's thread and not the test's.
 */
#include "support/TestWebServer.h"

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
