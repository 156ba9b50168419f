#pragma once
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// A value as it stands in an address: everything but letters, digits and "-._~" becomes %XX.
std::string urlEncode(std::string_view value);
std::string urlDecode(std::string_view text);

// "name=value&..." in both directions.
using UrlFields = std::vector<std::pair<std::string, std::string>>;
std::string urlQuery(const UrlFields &fields);
std::map<std::string, std::string> parseUrlQuery(std::string_view query);

// "game.test" and "https://game.test:443" of an address; empty for a text that is none.
std::string urlHost(const std::string &url);
std::string urlOrigin(const std::string &url);

// Where a link on a page leads: a whole address, or one that begins at the page's own place.
std::string urlOfLink(const std::string &page, const std::string &link);
