#pragma once
#include <cstdint>
#include <string>

// The addresses of the game's web services. Whatever is filled in is encoded, so that no name or text can
// change what is asked. Hosts that belong to no channel or server are settings.
struct gNetAddress {
    // Links of the game's own web pages begin with it: "game:go.29".
    static constexpr const char *PageWord = "game";

    // Where a service runs: a setting of that name, or the web side of the local server.
    static std::string host(const std::string &service);
    // Over HTTPS, unless it is the local server's.
    static std::string secured(const std::string &url);
    static bool haveOneHost(const std::string &url, const std::string &other);

    // The player chose this server; the signature proves who says so.
    static std::string DEFAULTSERVER(const std::string &host, int appID, const std::string &openID,
                                     int server, const std::string &signature);
    static std::string HTTP_ANDANNOUNCEMENT(const std::string &host, const std::string &language);

    // These take a request that is enciphered already.
    static std::string REQUEST_SHARE_REWARD(const std::string &host, const std::string &data);
    static std::string REQUEST_BUNDING_EMAIL(const std::string &host, const std::string &data);
    static std::string HTTP_PACKAGECODES(const std::string &host, const std::string &data);

    static std::string HTTP_DISCUSS_ADDRESS();
    static std::string HTTP_ANNOUNCEMENT_ADDRESS(const std::string &language, int server);
    static std::string HTTP_OFFLINERECHARGE();
    static std::string SEND_ERROR_HTTP();

    // Features that are switched on and off without an update.
    enum Switch { REQUEST_RECHARGE_LINE = 1, REQUEST_OPEN_FACEBOOK = 2, REQUEST_OPEN_RAMADAN = 3 };
    static std::string HTTP_OFFLINESOMEFUN(Switch, std::int64_t player, int server);

    // A text in another language, from the translation service.
    static std::string REQUEST_GOOGLE_TRANSLATE_LINK(const std::string &text, const std::string &language,
                                                     const std::string &signature);
};
