#include "engine/net/Url.h"
#include <charconv>
#include <curl/curl.h>

std::string urlEncode(std::string_view value)
{
    static constexpr std::string_view plain =
        "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
    static constexpr char digits[] = "0123456789ABCDEF";
    std::string text;
    for (const char c : value) {
        const auto byte = static_cast<unsigned char>(c);
        if (plain.find(c) != std::string_view::npos)
            text += c;
        else
            text += {'%', digits[byte >> 4], digits[byte & 15]};
    }
    return text;
}

std::string urlDecode(std::string_view text)
{
    std::string value;
    for (std::size_t i = 0; i < text.size(); ++i) {
        unsigned char byte = 0;
        if (text[i] == '%' && i + 2 < text.size() &&
            std::from_chars(&text[i + 1], &text[i + 1] + 2, byte, 16).ptr == &text[i + 1] + 2) {
            value += char(byte);
            i += 2;
        } else
            value += text[i] == '+' ? ' ' : text[i];
    }
    return value;
}

std::string urlQuery(const UrlFields &fields)
{
    std::string query;
    for (const auto &[name, value] : fields)
        query += (query.empty() ? "" : "&") + urlEncode(name) + "=" + urlEncode(value);
    return query;
}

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

std::string urlOfLink(const std::string &page, const std::string &link)
{
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), &curl_url_cleanup);
    char *whole = nullptr;
    if (curl_url_set(url.get(), CURLUPART_URL, page.c_str(), 0) != CURLUE_OK ||
        curl_url_set(url.get(), CURLUPART_URL, link.c_str(), 0) != CURLUE_OK ||
        curl_url_get(url.get(), CURLUPART_URL, &whole, 0) != CURLUE_OK)
        return "";
    const std::string result = whole;
    curl_free(whole);
    return result;
}
