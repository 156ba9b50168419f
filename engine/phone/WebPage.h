#pragma once
#include <string>
#include <string_view>
#include <vector>

// What the game shows of a web page: headings, paragraphs and links, in their order.
struct WebPagePart {
    enum Kind { Heading, Text, Link } kind = Text;
    std::string text, link;

    bool operator==(const WebPagePart &) const = default;
};
std::vector<WebPagePart> readWebPage(std::string_view html);
