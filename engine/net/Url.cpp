/*
 * Converts values, queries and whole addresses with libcurl. Text that libcurl allocates is copied
 * and freed in taken(), except in urlDecode(), which needs its length as well. The address
 * functions build a short-lived Address and get empty text for a part that can't be read, so a
 * caller sees "" and no error code.
 */
#include "engine/net/Url.h"
#include <algorithm>
#include <curl/curl.h>

namespace
{
std::string taken(char *text)
{
    std::string result = text ? text : "";
    curl_free(text);
    return result;
}

// An address taken apart; one that is none has only empty parts.
struct Address {
    explicit Address(const std::string &url) { curl_url_set(handle, CURLUPART_URL, url.c_str(), 0); }
    // Two copies would clean up the same handle twice.
    Address(const Address &) = delete;
    ~Address() { curl_url_cleanup(handle); }

    std::string part(CURLUPart which, unsigned how = 0) const
    {
        char *text = nullptr;
        curl_url_get(handle, which, &text, how);
        return taken(text);
    }

    CURLU *handle = curl_url();
};
}

std::string urlEncode(std::string_view value)
{
    // Length 0 would make libcurl call strlen() on data that need not end in a zero byte.
    return value.empty() ? "" : taken(curl_easy_escape(nullptr, value.data(), int(value.size())));
}

std::string urlDecode(std::string_view text)
{
    std::string spaced(text);
    // Done before the unescaping, so that an encoded plus survives: "a+b%2Bc" becomes "a b+c".
    std::ranges::replace(spaced, '+', ' ');
    int size = 0;
    char *value = curl_easy_unescape(nullptr, spaced.c_str(), int(spaced.size()), &size);
    const std::string result(value, std::size_t(size));
    curl_free(value);
    return result;
}

std::string urlQuery(const UrlFields &fields)
{
    std::string query;
    for (const auto &[name, value] : fields)
        query += (query.empty() ? "" : "&") + urlEncode(name) + "=" + urlEncode(value);
    return query;
}

// "a=1&b&=x&a=2" gives a as "1" and b as "": a field without a name is skipped, and emplace()
// keeps the first of two equal names.
std::map<std::string, std::string> parseUrlQuery(std::string_view query)
{
    std::map<std::string, std::string> fields;
    while (!query.empty()) {
        const std::size_t end = std::min(query.find('&'), query.size());
        const std::string_view field = query.substr(0, end);
        const std::size_t equals = std::size_t(std::ranges::find(field, '=') - field.begin());
        if (equals > 0)
            fields.emplace(urlDecode(field.substr(0, equals)),
                           equals < field.size() ? urlDecode(field.substr(equals + 1)) : "");
        query.remove_prefix(std::min(end + 1, query.size()));
    }
    return fields;
}

std::string urlHost(const std::string &url)
{
    return Address(url).part(CURLUPART_HOST);
}

std::string urlOrigin(const std::string &url)
{
    const Address address(url);
    const std::string host = address.part(CURLUPART_HOST);
    return host.empty() ? ""
                        : address.part(CURLUPART_SCHEME) + "://" + host + ":" +
                              address.part(CURLUPART_PORT, CURLU_DEFAULT_PORT);
}

std::string urlOfLink(const std::string &page, const std::string &link)
{
    const Address address(page);
    // On a handle that already holds the page, libcurl resolves a relative link: from /a/b, the
    // link "c" leads to /a/c.
    const bool leads = curl_url_set(address.handle, CURLUPART_URL, link.c_str(), 0) == CURLUE_OK;
    return leads ? address.part(CURLUPART_URL) : "";
}
