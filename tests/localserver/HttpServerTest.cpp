#include "localserver/web/HttpServer.h"
#include <gtest/gtest.h>
#include <httplib.h>

TEST(HttpServer, ObeysNoRequestThatBreaksOff)
{
    std::vector<std::string> obeyed;
    {
        const HttpServer server([&](const HttpServer::Request &request) {
            obeyed.push_back(request.path);
            return HttpServer::Response();
        });
        httplib::Client client(server.address());
        const auto breakOff = [](std::size_t sent, std::size_t, httplib::DataSink &sink) {
            return sent == 0 && sink.write("gold=1", 6);
        };
        EXPECT_FALSE(client.Post("/half", 1000, breakOff, "application/x-www-form-urlencoded"));
        EXPECT_TRUE(client.Post("/whole", "gold=1", "application/x-www-form-urlencoded"));
    }
    EXPECT_EQ(obeyed, std::vector<std::string>{"/whole"});
}
