/*
 * Turns HTML into a flat list of parts without building a tree: libxml2 reports tags and text as
 * it meets them, and a Reader collects them. Text gathers in one buffer until a tag begins a new
 * part, which first finishes the one before. So the last part is only stored by one more begin()
 * after the parser has ended.
 */
#include "engine/phone/WebPage.h"
#include "engine/text/Utf8.h"
#include <algorithm>
#include <libxml/HTMLparser.h>

namespace
{
constexpr std::size_t mostParts = 500, longestText = 20000; // a page that is longer ends there
// Every other tag begins a line of its own.
constexpr std::string_view tagsWithinWords[] = {
    "abbr",   "acronym", "applet", "b",     "basefont", "bdo",  "big",    "button", "cite",  "code",
    "del",    "dfn",     "em",     "embed", "font",     "i",    "iframe", "input",  "ins",   "kbd",
    "label",  "map",     "object", "q",     "s",        "samp", "script", "select", "small", "span",
    "strike", "strong",  "sub",    "sup",   "textarea", "tt",   "u",      "var"};

std::string_view bytes(const xmlChar *text)
{
    return text ? reinterpret_cast<const char *>(text) : std::string_view();
}

std::string valueOf(const xmlChar **attributes, std::string_view name)
{
    // Names and values take turns up to a null; a tag without attributes has no list at all.
    for (; attributes && *attributes; attributes += 2)
        if (bytes(attributes[0]) == name)
            return std::string(bytes(attributes[1]));
    return "";
}

// Words with single blanks between them, as a browser shows them.
std::string shownText(std::string_view words)
{
    // Blanks at the start are dropped, and of those at the end at most one is left to remove: "  a
    // \n b " becomes "a b".
    std::string text;
    for (const char c : writable(words))
        if (c != ' ' && c != '\n')
            text += c;
        else if (!text.empty() && text.back() != ' ')
            text += ' ';
    if (text.ends_with(' '))
        text.pop_back();
    return text;
}

// Hears the page from its beginning to its end.
struct Reader {
    std::vector<WebPagePart> parts;
    WebPagePart part;
    std::string words;
    int hidden = 0;

    void begin(WebPagePart::Kind next, std::string link = "")
    {
        // The words collected so far belong to the part that ends here. Without any it is dropped,
        // unless it is a picture, so tags may call this as often as they like.
        part.text = shownText(words);
        words.clear();
        if ((!part.text.empty() || part.kind == WebPagePart::Picture) && parts.size() < mostParts)
            parts.push_back(part);
        part = {next, "", std::move(link)};
    }

    void opened(const xmlChar *tag, const xmlChar **attributes)
    {
        const std::string_view name = bytes(tag);
        // A count and not a flag, because hidden tags nest: a script in the head makes it 2, and
        // its end leaves 1, still hidden.
        hidden += isHidden(name);
        if (name == "a") {
            begin(WebPagePart::Link, valueOf(attributes, "href"));
        } else if (name == "img") {
            begin(WebPagePart::Picture, valueOf(attributes, "src"));
            begin(WebPagePart::Text);
        } else if (!isWithinWords(name))
            begin(name.size() == 2 && name[0] == 'h' && name != "hr" ? WebPagePart::Heading
                                                                     : WebPagePart::Text);
    }

    void closed(const xmlChar *tag)
    {
        hidden -= isHidden(bytes(tag));
        // A link ends here, too, as "a" isn't among the tags within words.
        if (!isWithinWords(bytes(tag)))
            begin(WebPagePart::Text);
    }

    void wrote(std::string_view more)
    {
        // Checked before adding, so the last piece may go beyond the limit.
        if (hidden == 0 && words.size() < longestText)
            words += more;
    }

    static bool isHidden(std::string_view name)
    {
        return name == "head" || name == "script" || name == "style";
    }
    static bool isWithinWords(std::string_view name)
    {
        return std::ranges::find(tagsWithinWords, name) != std::end(tagsWithinWords);
    }
};
}

std::vector<WebPagePart> readWebPage(std::string_view html)
{
    // Captures nothing, as libxml2 takes plain function pointers; the reader comes back as their
    // first argument.
    const auto wrote = [](void *reader, const xmlChar *text, int size) {
        static_cast<Reader *>(reader)->wrote({reinterpret_cast<const char *>(text), std::size_t(size)});
    };
    htmlSAXHandler hears{};
    hears.startElement = [](void *reader, const xmlChar *tag, const xmlChar **attributes) {
        static_cast<Reader *>(reader)->opened(tag, attributes);
    };
    hears.endElement = [](void *reader, const xmlChar *tag) { static_cast<Reader *>(reader)->closed(tag); };
    hears.characters = hears.ignorableWhitespace = hears.cdataBlock = wrote;
    Reader reader;
    if (htmlParserCtxt *parser =
            htmlCreatePushParserCtxt(&hears, &reader, nullptr, 0, nullptr, XML_CHAR_ENCODING_UTF8)) {
        htmlParseChunk(parser, html.data(), int(html.size()), false);
        // The empty last piece tells the parser that the page is over, so that it hands on what it
        // still holds.
        htmlParseChunk(parser, "", 0, true);
        htmlFreeParserCtxt(parser);
    }
    reader.begin(WebPagePart::Text);
    return std::move(reader.parts);
}
