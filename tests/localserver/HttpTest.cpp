/*
 * Sends requests with httpSend() to a web server inside the test and compares what arrived there,
 * what came back and what was saved. send() wraps the callback into a plain call that waits for
 * the answer. A request lives as long as its Subscription, which the last test checks directly.
 */
#include "engine/net/Http.h"
#include "engine/files/Files.h"
#include "phone/waitUntil.h"
#include "support/TestWebServer.h"
#include <chrono>
#include <cstdlib>
#include <gtest/gtest.h>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

namespace
{
class HttpTest : public testing::Test
{
protected:
    // Nothing listens on that port, so a request that heeded the proxy would fail.
    HttpTest() { setenv("all_proxy", "http://127.0.0.1:1", 1); } // as at work; nothing may go there

    HttpResponse send(HttpRequest request)
    {
        // Declared before the Subscription and so destroyed after it; the callback writes to it by
        // reference.
        std::optional<HttpResponse> answer;
        Subscription running = httpSend(std::move(request), [&](const HttpResponse &r) { answer = r; });
        constexpr Pace RealTime{.nap = std::chrono::milliseconds(15)}; // in which silence is measured
        EXPECT_TRUE(waitUntil([&] { return answer.has_value(); }, 30, RealTime));
        EXPECT_FALSE(running.active());
        // Without an answer in time the caller gets an empty response, and the EXPECT above has
        // reported it.
        return answer.value_or(HttpResponse{});
    }
    HttpRequest to(const std::string &path) const
    {
        HttpRequest request;
        request.url = web.url(path);
        return request;
    }

    TestWebServer web;
};
}

TEST_F(HttpTest, SendsFieldsAsTheyAre)
{
    web.answer("/say", {200, "hello"});
    // The text holds a separator, a blank, a slash and a letter beyond ASCII; each of them would
    // arrive changed or cut if it were not escaped.
    EXPECT_EQ(send(to("/say?text=" + urlEncode("a&b=c d/\xd9\x85"))).body, "hello");
    EXPECT_EQ(web.requests().back().query.at("text"), "a&b=c d/\xd9\x85");

    HttpRequest post = to("/say");
    // Having a form is enough to make it a POST. A plus sign sent bare would be read as a blank.
    post.form = {{"p", "123,abc+=&"}, {"empty", ""}};
    EXPECT_TRUE(send(post).ok());
    EXPECT_EQ(web.requests().back().method, "POST");
    EXPECT_EQ(web.requests().back().form.at("p"), "123,abc+=&");

    HttpRequest empty = to("/say");
    // Without fields only this flag tells a POST from a GET.
    empty.post = true;
    EXPECT_TRUE(send(empty).ok());
    EXPECT_EQ(web.requests().back().method, "POST");
    EXPECT_TRUE(web.requests().back().form.empty());

    HttpRequest upload = to("/say");
    // Two mebibytes.
    upload.uploads = {{"voice", "a.ogg", std::string(2 << 20, 'v')}}; // so long that the client asks first
    EXPECT_TRUE(send(upload).ok());
    EXPECT_EQ(web.requests().back().uploads.at("voice").fileName, "a.ogg");
    EXPECT_EQ(web.requests().back().uploads.at("voice").bytes, upload.uploads[0].bytes);
}

TEST_F(HttpTest, SavesAFileWholeOrNotAtAll)
{
    const std::string content(3 << 20, 'x');
    web.answer("/file", {200, content});
    HttpRequest download = to("/file");
    download.saveTo = files().writable("voice/a.ogg");
    std::uint64_t received = 0, total = 0;
    download.progress = [&](std::uint64_t now, std::uint64_t all) { received = now, total = all; };
    EXPECT_TRUE(send(download).ok());
    EXPECT_EQ(readFile(download.saveTo), content);
    EXPECT_GT(received, 0u);
    EXPECT_EQ(total, content.size());

    // The connection ends after one of three mebibytes. Status 0 stands for an answer that did not
    // come whole.
    web.answer("/file", {200, content, "", 1 << 20}); // hangs up in the middle
    download.saveTo = files().writable("voice/b.ogg");
    const HttpResponse cut = send(download);
    EXPECT_EQ(cut.status, 0);
    EXPECT_NE(cut.error, "");
    download.url = web.url("/none");
    EXPECT_EQ(send(download).status, 404);
    // Neither the broken download nor the 404 may leave a b.ogg or any other remainder in the
    // folder.
    EXPECT_EQ(files().list(files().writable("voice")), std::vector<std::string>{"a.ogg"});
}

TEST_F(HttpTest, GivesUpOnSilenceAndOnEndlessAnswers)
{
    // One byte comes, then silence on an open line, so only the request's patience can end it.
    web.answer("/stall", {200, "abc", "", 1, true});
    HttpRequest request = to("/stall");
    request.patience = 1;
    EXPECT_EQ(send(request).status, 0);

    web.answer("/long", {200, std::string(100000, 'x')});
    HttpRequest longer = to("/long");
    // The answer is a hundred times as long as allowed.
    longer.mostBytes = 1000;
    EXPECT_EQ(send(longer).error, "the answer is too long");

    HttpRequest nobody;
    nobody.url = "http://127.0.0.1:1/";
    EXPECT_NE(send(nobody).error, "");
    HttpRequest local;
    // Only the web is to be reached, not files of this machine.
    local.url = "file:///etc/hostname";
    EXPECT_NE(send(local).error, "");
}

TEST_F(HttpTest, ARequestEndsWithItsHolder)
{
    web.answer("/a", {200, "a"});
    int answers = 0;
    {
        // Its Subscription is gone at the end of the block, before an answer is handled, so its
        // callback must never run.
        Subscription dropped = httpSend({.url = web.url("/a")}, [&](const HttpResponse &) { ++answers; });
    }
    Subscription first, second;
    first = httpSend({.url = web.url("/a")}, [&](const HttpResponse &) {
        ++answers;
        // A callback may start the next request, and the exception after it must not stop that
        // one.
        second = httpSend({.url = web.url("/a")}, [&](const HttpResponse &) { answers += 10; });
        throw std::runtime_error("on purpose");
    });
    EXPECT_TRUE(waitUntil([&] { return answers > 10; }));
    // One from the first and ten from the second; the dropped request would make it 12.
    EXPECT_EQ(answers, 11);
}
