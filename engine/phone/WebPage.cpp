#include "engine/phone/WebPage.h"
#include <algorithm>
#include <cctype>

namespace
{
constexpr std::pair<std::string_view, std::string_view> entities[] = {
    {"&lt;", "<"}, {"&gt;", ">"}, {"&quot;", "\""}, {"&#39;", "'"}, {"&nbsp;", " "}, {"&amp;", "&"},
};

constexpr std::size_t mostParts = 500, longestText = 20000; // a page that is longer ends there

// Words with single blanks between them, as a browser shows them.
std::string shownText(std::string_view html)
{
    std::string text;
    while (!html.empty() && text.size() < longestText) {
        const auto entity =
            std::ranges::find_if(entities, [html](const auto &each) { return html.starts_with(each.first); });
        const bool blank = std::isspace(static_cast<unsigned char>(html.front()));
        if (entity != std::end(entities))
            text += entity->second;
        else if (!blank)
            text += html.front();
        else if (!text.empty() && text.back() != ' ')
            text += ' ';
        html.remove_prefix(entity != std::end(entities) ? entity->first.size() : 1);
    }
    if (!text.empty() && text.back() == ' ')
        text.pop_back();
    return text;
}

std::string attribute(std::string_view tag, std::string_view name)
{
    std::size_t at = tag.find(name);
    if (at == std::string_view::npos)
        return "";
    tag.remove_prefix(at + name.size());
    const char quote = tag.empty() ? '"' : tag.front();
    tag.remove_prefix(std::min<std::size_t>(1, tag.size()));
    return shownText(tag.substr(0, tag.find(quote)));
}
}

std::vector<WebPagePart> readWebPage(std::string_view html)
{
    std::vector<WebPagePart> parts;
    WebPagePart part;
    std::string words;
    const auto end = [&](WebPagePart::Kind next, std::string link = "") {
        part.text = shownText(words);
        words.clear();
        if (!part.text.empty())
            parts.push_back(part);
        part = {next, "", std::move(link)};
    };
    while (!html.empty() && parts.size() < mostParts) {
        const std::size_t open = std::min(html.find('<'), html.size());
        words += html.substr(0, open);
        html.remove_prefix(open);
        if (html.empty())
            break;
        const std::size_t close = std::min(html.find('>'), html.size() - 1);
        const std::string_view tag = html.substr(1, close - 1);
        html.remove_prefix(close + 1);

        std::string name(tag.substr(0, tag.find_first_of(" \t\r\n/", 1)));
        std::transform(name.begin(), name.end(), name.begin(),
                       [](unsigned char c) { return std::tolower(c); });
        if (name == "script" || name == "style" || name == "head") {
            html.remove_prefix(std::min(html.find("</" + name), html.size()));
        } else if (name == "a")
            end(WebPagePart::Link, attribute(tag, "href="));
        else if (name.size() == 2 && name[0] == 'h' && std::isdigit(static_cast<unsigned char>(name[1])))
            end(WebPagePart::Heading);
        else if (name != "b" && name != "/b" && name != "i" && name != "/i" && name != "span" &&
                 name != "/span")
            end(WebPagePart::Text);
    }
    end(WebPagePart::Text);
    return parts;
}
