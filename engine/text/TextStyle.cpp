#include "engine/text/TextStyle.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include <map>
#include <sstream>
#include <string>

namespace
{

// The styles of the game. A file "text.styles" may change them and add others.
constexpr const char *sheet = R"(
title      size 30  color #fff4d6  outline #0b1622  outlineWidth 1.7
festive    size 38  color #ffedb8  shade #efb05c  outline #0b1622  outlineWidth 2.2  shadow #0b1622
heading    size 20  color #ffd97a  outline #0b1622  outlineWidth 1.1
label      size 18  color #fff4d6  outline #0b1622  outlineWidth 1
number     size 18  color #fff4d6  outline #0b1622  outlineWidth 1.2
button     size 24  color #fff4d6  outline #0b1622  outlineWidth 1.4
text       size 17  color #fff4d6

# on parchment
parchmentTitle  size 24  color #3a2a16
parchment       size 17  color #3a2a16

# for labels that choose their size with a scale
bigOutline  size 34  color #ffffff  lineHeight 45  outline #0b1622  outlineWidth 2
bigPlain    size 34  color #ffffff  lineHeight 40
bigNumber   size 34  color #ffffff  lineHeight 45  outline #0b1622  outlineWidth 2.4
)";

using Styles = std::map<std::string, TextStyle, std::less<>>;

void read(Styles &styles, const std::string &source, const std::string &lines)
{
    std::istringstream all(lines);
    std::string line;
    for (int number = 1; std::getline(all, line); ++number) {
        std::istringstream words(line);
        std::string name, key, value;
        if (!(words >> name) || name[0] == '#')
            continue;
        TextStyle &style = styles[name] = {};
        const std::map<std::string_view, double *> measures{
            {"size", &style.size},
            {"outlineWidth", &style.outlineWidth},
            {"letterSpacing", &style.letterSpacing},
            {"lineHeight", &style.lineHeight},
            {"shadowX", &style.shadowOffset.x},
            {"shadowY", &style.shadowOffset.y},
        };
        const std::map<std::string_view, Color *> colors{{"color", &style.color},
                                                         {"shade", &style.shade},
                                                         {"outline", &style.outline},
                                                         {"shadow", &style.shadow}};
        while (words >> key >> value) {
            if (const auto measure = measures.find(key); measure != measures.end())
                *measure->second = std::atof(value.c_str());
            else if (const auto color = colors.find(key); color != colors.end())
                *color->second = Color::parse(value.c_str());
            else if (key == "bold")
                style.bold = value != "0";
            else
                logError(source + ":" + std::to_string(number) + ": a text has no \"" + key + "\"");
        }
    }
}

Styles readAll()
{
    Styles styles;
    read(styles, "text styles", sheet);
    if (const auto own = files().read("text.styles"))
        read(styles, "text.styles", *own);
    return styles;
}

}

const TextStyle &TextStyle::named(std::string_view name)
{
    static const Styles styles = readAll();
    if (const auto found = styles.find(name); found != styles.end())
        return found->second;
    logOnce("there is no text style \"" + std::string(name) + "\"");
    return styles.find("label")->second;
}

TextStyle TextStyle::scaled(double factor) const
{
    TextStyle result = *this;
    for (double *measure : {&result.size, &result.outlineWidth, &result.shadowOffset.x,
                            &result.shadowOffset.y, &result.letterSpacing, &result.lineHeight})
        *measure *= factor;
    return result;
}
