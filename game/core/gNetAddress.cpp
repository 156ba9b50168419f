/*
 * Builds the addresses of the web services as strings and sends nothing itself. Each service's
 * function hands its host, path and fields to address(), which joins them with an encoded query
 * and passes the result through secured(), where the host decides between http and https. The host
 * comes from the caller, or from host(), which looks in the settings.
 */
#include "game/core/gNetAddress.h"
#include "engine/files/Settings.h"
#include "engine/net/Url.h"

namespace
{
std::string address(const std::string &host, const char *path, const UrlFields &fields = {})
{
    // The https here is provisional, as secured() turns it into http for this machine. Without
    // fields the question mark is left off too, so the address ends with the path.
    return gNetAddress::secured("https://" + host + path + (fields.empty() ? "" : "?" + urlQuery(fields)));
}
}

std::string gNetAddress::secured(const std::string &url)
{
    // A link of another kind, such as one that begins with "game:", comes back unchanged.
    if (!url.starts_with("http://") && !url.starts_with("https://"))
        return url;
    const std::string host = urlHost(url);
    const bool isThisMachine = host == "127.0.0.1" || host == "localhost";
    // Only the scheme is replaced; from "://" on, port, path and query stay as they were.
    return (isThisMachine ? "http" : "https") + url.substr(url.find("://"));
}

bool gNetAddress::haveOneHost(const std::string &url, const std::string &other)
{
    return urlOrigin(url) == urlOrigin(other);
}

std::string gNetAddress::host(const std::string &service)
{
    // The service's own setting wins, then web_host, then the local server. Changing web_host
    // therefore moves every service that has no setting of its own.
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
    // The enum's number is what goes out, REQUEST_OPEN_RAMADAN as id=3, so renumbering Switch
    // changes which feature is asked about.
    return address(
        host("web_host"), "/qelphp/ControlSwitch.php",
        {{"id", std::to_string(feature)}, {"uid", std::to_string(player)}, {"sid", std::to_string(server)}});
}

std::string gNetAddress::REQUEST_GOOGLE_TRANSLATE_LINK(const std::string &text, const std::string &language,
                                                       const std::string &signature)
{
    // The signature comes ready-made, while app and salt are read here; a signature that covers
    // them must be made from the same settings.
    return address(host("translation_host"), "/api/trans/vip/translate",
                   {{"q", text},
                    {"from", "auto"},
                    {"to", language},
                    {"appid", settings().text("translation_app")},
                    {"salt", settings().text("translation_salt")},
                    {"sign", signature}});
}
