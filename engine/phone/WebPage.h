#pragma once
#include <string>
#include <string_view>
#include <vector>

// What the game shows of a web page: headings, paragraphs, links and pictures, in their order.
struct WebPagePart {
    enum Kind { Heading, Text, Link, Picture } kind = Text;
    std::string text, link; // a picture has no text, and its address for a link

    bool operator==(const WebPagePart &) const = default;
};
std::vector<WebPagePart> readWebPage(std::string_view html);
