#include "game/core/gNetAddress.h"
#include "engine/files/Settings.h"
#include "engine/net/Url.h"

namespace
{
std::string address(const std::string &host, const char *path, const UrlFields &fields = {})
{
    return gNetAddress::secured("https://" + host + path + (fields.empty() ? "" : "?" + urlQuery(fields)));
}

// "https://host:port" of an address, and what follows it.
std::pair<std::string, std::string> splitAfterHost(const std::string &url)
{
    const std::size_t begin = url.find("://"),
                      end = begin == std::string::npos
                                ? 0
                                : std::min(url.find_first_of("/?#", begin + 3), url.size());
    return {url.substr(0, end), url.substr(end)};
}

bool isThisMachine(std::string_view host)
{
    const std::size_t colon = std::min(host.find(':'), host.size());
    const bool onlyPortFollows = host.find_first_not_of("0123456789", colon + 1) == std::string_view::npos;
    return onlyPortFollows && (host.substr(0, colon) == "127.0.0.1" || host.substr(0, colon) == "localhost");
}
}

std::string gNetAddress::secured(const std::string &url)
{
    if (!url.starts_with("http://") && !url.starts_with("https://"))
        return url;
    const auto [origin, rest] = splitAfterHost(url);
    const std::string host = origin.substr(origin.find("://") + 3);
    return (isThisMachine(host) ? "http://" : "https://") + host + rest;
}

bool gNetAddress::haveOneHost(const std::string &url, const std::string &other)
{
    return splitAfterHost(url).first == splitAfterHost(other).first;
}

std::string gNetAddress::host(const std::string &service)
{
    return settings().text(service, settings().text("web_host", "127.0.0.1:8090"));
}

std::string gNetAddress::DEFAULTSERVER(const std::string &host, int appID, const std::string &openID,
                                       int server, const std::string &signature)
{
    return address(host, "/ServerList",
                   {{"cmd", "0x1001"},
                    {"action", "0x03"},
                    {"appID", std::to_string(appID)},
                    {"openID", openID},
                    {"szID", std::to_string(server)},
                    {"nss", signature}});
}

std::string gNetAddress::HTTP_ANDANNOUNCEMENT(const std::string &host, const std::string &language)
{
    return address(host, "/qelphp/GetAnnouncement.php", {{"lang", language}});
}

std::string gNetAddress::REQUEST_SHARE_REWARD(const std::string &host, const std::string &data)
{
    return address(host, "/qelphp/getcode.php", {{"data", data}});
}

std::string gNetAddress::REQUEST_BUNDING_EMAIL(const std::string &host, const std::string &data)
{
    return address(host, "/qelphp/getbind.php", {{"data", data}});
}

std::string gNetAddress::HTTP_PACKAGECODES(const std::string &host, const std::string &data)
{
    return address(host, "/qelphp/PackageCode.php", {{"data", data}});
}

std::string gNetAddress::HTTP_DISCUSS_ADDRESS()
{
    return address(host("forum_host"), "/index.php", {{"act", "regorlog"}, {"mobile", "2"}});
}

std::string gNetAddress::HTTP_ANNOUNCEMENT_ADDRESS(const std::string &language, int server)
{
    return address(host("web_host"), "/qelphp/GetNotice.php",
                   {{"lang", language}, {"sid", std::to_string(server)}});
}

std::string gNetAddress::HTTP_OFFLINERECHARGE()
{
    return address(host("recharge_host"), "/mobile_index.html");
}

std::string gNetAddress::SEND_ERROR_HTTP()
{
    return address(host("error_host"), "/osticket/upload/getbug_vrex.php");
}

std::string gNetAddress::HTTP_OFFLINESOMEFUN(Switch feature, std::int64_t player, int server)
{
    return address(
        host("web_host"), "/qelphp/ControlSwitch.php",
        {{"id", std::to_string(feature)}, {"uid", std::to_string(player)}, {"sid", std::to_string(server)}});
}

std::string gNetAddress::REQUEST_GOOGLE_TRANSLATE_LINK(const std::string &text, const std::string &language,
                                                       const std::string &signature)
{
    return address(host("translation_host"), "/api/trans/vip/translate",
                   {{"q", text},
                    {"from", "auto"},
                    {"to", language},
                    {"appid", settings().text("translation_app")},
                    {"salt", settings().text("translation_salt")},
                    {"sign", signature}});
}
