#pragma once
#include "engine/base/Subscription.h"
#include "engine/net/Url.h"
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

// What is asked of a web server.
struct HttpRequest {
    struct Upload {
        std::string field, fileName, bytes;
    };

    std::string url;
    bool post = false;
    UrlFields form;              // a POST's fields; none is a POST without a body
    std::vector<Upload> uploads; // these make it a multipart POST
    std::string saveTo;          // a full path: the answer becomes this file, once it is there whole

    double timeout = 0;                 // seconds for all of it; 0 is as long as bytes arrive
    double patience = 30;               // seconds without a byte
    std::uint64_t mostBytes = 64 << 20; // a longer answer is refused
    std::function<void(std::uint64_t received, std::uint64_t total)> progress; // total is 0 while unknown
};

struct HttpResponse {
    int status = 0; // 0 when no whole answer came; `error` then says why
    std::string body, error;

    bool ok() const { return status == 200; }
};

// Starts a request and returns at once; the answer is called on the game thread, from a frame. The request
// ends with its Subscription, without a call; detach() it to let it run unheld.
using HttpAnswer = std::function<void(const HttpResponse &)>;
[[nodiscard]] Subscription httpSend(HttpRequest, HttpAnswer);
[[nodiscard]] Subscription httpPost(std::string url, UrlFields form, HttpAnswer);
