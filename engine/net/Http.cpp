/*
 * Runs web requests through libcurl's multi interface, driven from the scheduler's frames.
 * httpSend() hands a request to the one Transfers, which wraps it in a Transfer and keeps it in
 * `running`. Once a frame look() throws out what is no longer wanted, lets libcurl move bytes,
 * tells progress and then gives out answers. The `wanted` flag, shared with the caller's
 * Subscription, links the two sides: while it is true, the callbacks may still be called.
 */
#include "engine/net/Http.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/time/Scheduler.h"
#include <algorithm>
#include <cstdio>
#include <curl/curl.h>

namespace
{
// One request on its way.
struct Transfer {
    HttpRequest request;
    HttpAnswer answer;
    // look() ends a transfer whose flag is false, and sets it to false itself just before the
    // answer is called.
    std::shared_ptr<bool> wanted = std::make_shared<bool>(true);
    HttpResponse response;
    CURL *handle = curl_easy_init();
    curl_mime *parts = nullptr;
    std::string fields;
    std::FILE *file = nullptr;
    // `told` is the value of `received` at the last progress call, so a frame without new bytes
    // tells nothing.
    std::uint64_t received = 0, total = 0, told = 0;
    bool tooLong = false;

    ~Transfer()
    {
        // The handle goes first, since it still refers to the parts. `file` is open here only if
        // take() never ran, as when a request is let go of; its half-written file is then removed.
        curl_easy_cleanup(handle);
        curl_mime_free(parts);
        if (file) {
            std::fclose(file);
            std::remove(partFile().c_str());
        }
    }

    std::string partFile() const { return request.saveTo + ".download"; }
    void prepare();
    void take(CURLcode result);
    static std::size_t receive(char *bytes, std::size_t size, std::size_t count, void *transfer);
};

// Called by libcurl from within curl_multi_perform, with the Transfer that prepare() set as its
// data. Returning another number than `length` makes libcurl break off the transfer, which is how
// a refusal or a full disk is reported.
std::size_t Transfer::receive(char *bytes, std::size_t size, std::size_t count, void *transfer)
{
    auto &self = *static_cast<Transfer *>(transfer);
    const std::size_t length = size * count;
    self.received += length;
    // Checked before the bytes are kept, so an answer of exactly mostBytes still passes.
    if (self.received > self.request.mostBytes) {
        self.tooLong = true;
        return 0;
    }
    if (!self.request.saveTo.empty())
        return self.file ? std::fwrite(bytes, 1, length, self.file) : 0;
    self.response.body.append(bytes, length);
    return length;
}

// Needs `request` in its final place, and this object must not move afterwards, because libcurl is
// given its address. A request that began with https can't be led on to plain http. A patience of
// 30 allows 30000 ms to connect, and later 30 seconds at less than a byte per second.
void Transfer::prepare()
{
    const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(handle, option, value); };
    set(CURLOPT_URL, request.url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, request.url.starts_with("https:") ? "https" : "http,https");
    set(CURLOPT_PROXY, ""); // one that is set, as at work, doesn't find the game server on this machine
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 5L);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L); // a request that is let go of doesn't wait for its name look-up
    set(CURLOPT_ACCEPT_ENCODING, request.saveTo.empty() ? "" : nullptr);
    set(CURLOPT_TIMEOUT_MS, long(request.timeout * 1000));
    set(CURLOPT_CONNECTTIMEOUT_MS, long(request.patience * 1000));
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, long(request.patience));
    set(CURLOPT_WRITEFUNCTION, &Transfer::receive);
    set(CURLOPT_WRITEDATA, static_cast<void *>(this));
    set(CURLOPT_PRIVATE, static_cast<void *>(this));

    // Uploads decide the form of the body: with any of them the form's fields become parts beside
    // the files, whatever `post` says.
    if (!request.uploads.empty()) {
        parts = curl_mime_init(handle);
        for (const auto &[name, value] : request.form) {
            curl_mimepart *part = curl_mime_addpart(parts);
            curl_mime_name(part, name.c_str());
            curl_mime_data(part, value.data(), value.size());
        }
        for (const HttpRequest::Upload &upload : request.uploads) {
            curl_mimepart *part = curl_mime_addpart(parts);
            curl_mime_name(part, upload.field.c_str());
            curl_mime_filename(part, upload.fileName.c_str());
            curl_mime_data(part, upload.bytes.data(), upload.bytes.size());
        }
        set(CURLOPT_MIMEPOST, parts);
    } else if (request.post || !request.form.empty()) {
        // libcurl doesn't copy POSTFIELDS, so the text is a member that lives as long as the
        // handle.
        fields = urlQuery(request.form);
        set(CURLOPT_POST, 1L);
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(fields.size()));
        set(CURLOPT_POSTFIELDS, fields.c_str());
    }
}

void Transfer::take(CURLcode result)
{
    long status = 0;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
    // The status is kept only for a transfer that ended well: an answer with status 200 that
    // breaks off halfway leaves 0 and an error.
    if (result != CURLE_OK)
        response.error = tooLong ? "the answer is too long" : curl_easy_strerror(result);
    else
        response.status = int(status);

    if (request.saveTo.empty())
        return;
    // Buffered bytes may reach the disk only in fclose, so its result counts too. The exchange
    // keeps the destructor from closing the file again.
    const bool written = file && std::fclose(std::exchange(file, nullptr)) == 0;
    // The rename is tried only for a 200 whose file was closed without error, so saveTo never
    // names a partial download. A file that couldn't be opened ends up here as well if the answer
    // had no body.
    if (response.ok() && !(written && files().rename(partFile(), request.saveTo))) {
        response.status = 0;
        response.error = "cannot write " + request.saveTo;
    }
    // The body of a 404, for instance, was written to the part file too, and goes with it.
    if (!response.ok())
        std::remove(partFile().c_str());
}

// All requests on their way. It looks at them once a frame, and only while there are some.
class Transfers
{
public:
    static Transfers &instance()
    {
        static Transfers transfers;
        return transfers;
    }

    Subscription start(HttpRequest request, HttpAnswer answer)
    {
        // Held by pointer, so that its address stays the same while `running` grows and shrinks.
        auto transfer = std::make_unique<Transfer>();
        transfer->request = std::move(request);
        transfer->answer = std::move(answer);
        transfer->prepare();
        if (const std::string &saveTo = transfer->request.saveTo; !saveTo.empty()) {
            // For "/a/b/c.png" this is "/a/b".
            files().makeFolder(saveTo.substr(0, saveTo.rfind('/')));
            transfer->file = std::fopen(transfer->partFile().c_str(), "wb");
        }
        curl_multi_add_handle(multi, transfer->handle);
        Subscription subscription(transfer->wanted);
        running.push_back(std::move(transfer));
        if (!frames.active())
            frames = scheduler().everyFrame([this](double) { look(); });
        return subscription;
    }

private:
    Transfers()
    {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi = curl_multi_init();
        scheduler(); // outlives this
    }
    ~Transfers()
    {
        // libcurl wants the handles out of the multi handle before they are cleaned up, and the
        // multi handle cleaned up last.
        for (const auto &transfer : running)
            curl_multi_remove_handle(multi, transfer->handle);
        running.clear();
        curl_multi_cleanup(multi);
    }

    // Takes a transfer out of `running` and out of libcurl, and passes on its ownership; if the
    // caller ignores the result, the transfer is destroyed at once. The handle must belong to a
    // transfer in `running`.
    std::unique_ptr<Transfer> end(CURL *handle)
    {
        const auto found =
            std::find_if(running.begin(), running.end(), [&](const auto &t) { return t->handle == handle; });
        auto transfer = std::move(*found);
        running.erase(found);
        curl_multi_remove_handle(multi, handle);
        return transfer;
    }

    void look()
    {
        // Backwards, as end() erases and moves up only those already looked at.
        for (std::size_t i = running.size(); i-- > 0;)
            if (!*running[i]->wanted)
                end(running[i]->handle);

        int count = 0;
        curl_multi_perform(multi, &count);
        tellProgress();

        // Answers wait until all messages are read, because an answer may start requests and so
        // change `running` and the multi handle.
        std::vector<std::unique_ptr<Transfer>> done;
        while (const CURLMsg *message = curl_multi_info_read(multi, &count)) {
            if (message->msg != CURLMSG_DONE)
                continue;
            // Copied first: the message is no longer valid once end() has removed its handle.
            const CURLcode result = message->data.result;
            done.push_back(end(message->easy_handle));
            done.back()->take(result);
        }
        // The flag is tested right before each call, since one answer may let go of another
        // request that finished in the same frame.
        for (const auto &transfer : done)
            if (std::exchange(*transfer->wanted, false) && transfer->answer)
                guarded([&] { transfer->answer(transfer->response); });
        // Comes after the answers: if one of them started a request, the frames have to go on.
        if (running.empty())
            frames.end();
    }

    void tellProgress()
    {
        struct Step {
            std::shared_ptr<bool> wanted;
            std::function<void(std::uint64_t, std::uint64_t)> tell;
            std::uint64_t received, total;
        };
        std::vector<Step> steps; // a listener may start and end requests
        for (const auto &transfer : running) {
            if (!transfer->request.progress || transfer->told == transfer->received)
                continue;
            curl_off_t total = 0;
            // libcurl gives -1 for an unknown length, which becomes 0 below.
            curl_easy_getinfo(transfer->handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &total);
            transfer->told = transfer->received;
            steps.push_back({transfer->wanted, transfer->request.progress, transfer->received,
                             std::uint64_t(std::max<curl_off_t>(total, 0))});
        }
        // A listener called earlier in this loop may have ended a later step's request.
        for (const Step &step : steps)
            if (*step.wanted)
                guarded([&] { step.tell(step.received, step.total); });
    }

    CURLM *multi;
    std::vector<std::unique_ptr<Transfer>> running;
    Subscription frames;
};
}

Subscription httpSend(HttpRequest request, HttpAnswer answer)
{
    return Transfers::instance().start(std::move(request), std::move(answer));
}

Subscription httpPost(std::string url, UrlFields form, HttpAnswer answer)
{
    HttpRequest request;
    request.url = std::move(url);
    // Makes it a POST even when the form is empty.
    request.post = true;
    request.form = std::move(form);
    return httpSend(std::move(request), std::move(answer));
}
