/*
 * Reads the text styles from text.styles when one is first asked for, and keeps them while the
 * program runs. Each line holds a name and then pairs of key and value, parted by blanks. What
 * named() returns refers into this table, which nothing changes later.
 */
#include "engine/text/TextStyle.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include <map>
#include <sstream>
#include <string>

namespace
{

using Styles = std::map<std::string, TextStyle, std::less<>>;

// Puts in "label" before reading, so that named() has its fallback even without the file.
Styles readAll()
{
    Styles styles{{"label", {}}};
    std::istringstream all(files().read("text.styles").value_or(""));
    std::string line;
    for (int number = 1; std::getline(all, line); ++number) {
        std::istringstream words(line);
        std::string name, key, value;
        if (!(words >> name))
            continue;
        // Starts from the defaults: a second line of the same name replaces the first one whole,
        // not key by key.
        TextStyle &style = styles[name] = {};
        // Both tables point into this line's style, so they are built anew for each line.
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
        // The line "title size 40 bold 0" gives size 40 and thin letters, and leaves all else at
        // the defaults.
        while (words >> key >> value) {
            if (const auto measure = measures.find(key); measure != measures.end())
                *measure->second = std::atof(value.c_str());
            else if (const auto color = colors.find(key); color != colors.end())
                *color->second = Color::parse(value.c_str());
            else if (key == "bold")
                style.bold = value != "0";
            else
                logError("text.styles:" + std::to_string(number) + ": a text has no \"" + key + "\"");
        }
    }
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

// Colours and boldness stay. A factor of 2 turns size 22 into 44 and a shadow at -2 into -4, while
// a line height of 0 stays 0 and keeps its special meaning.
TextStyle TextStyle::scaled(double factor) const
{
    TextStyle result = *this;
    for (double *measure : {&result.size, &result.outlineWidth, &result.shadowOffset.x,
                            &result.shadowOffset.y, &result.letterSpacing, &result.lineHeight})
        *measure *= factor;
    return result;
}
