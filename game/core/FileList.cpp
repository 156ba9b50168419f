/*
 * Writes, reads and compares the lists of the game's files, and makes the digests that go into
 * them. text() and parse() belong together and must keep the same key names, while summary() is a
 * short form without the single files that parse() turns down.
 */
#include "game/core/FileList.h"
#include "engine/files/Digest.h"
#include "engine/files/Files.h"
#include "engine/files/Json.h"
#include <nlohmann/json.hpp>

using nlohmann::json;

namespace
{
// The same pictures and sounds come out a little different on each machine.
bool isDrawnOrPlayed(const std::string &name)
{
    return name.ends_with(".png") || name.ends_with(".atlas") || name.ends_with(".mp3");
}
}

// The map is sorted by name, so equal files give equal text in whatever order they were added. A
// list with nothing but pictures and sounds counts as empty.
std::string FileList::filesCode() const
{
    std::string files;
    for (const auto &[name, code] : fileInfoList)
        if (!isDrawnOrPlayed(name))
            files += name + "\n" + code + "\n";
    return files.empty() ? "" : md5(files);
}

std::string FileList::summary() const
{
    return json{{"version", version},     {"bgk_version", bgkVersion}, {"config_value", 1},
                {"publisher", publisher}, {"program", program},        {"files", filesCode()}}
        .dump();
}

std::string FileList::text() const
{
    json files = json::array();
    for (const auto &[name, code] : fileInfoList)
        files.push_back({{"name", name}, {"code", code}});
    return json{{"version", version},
                {"bgkVersion", bgkVersion},
                {"publisher", publisher},
                {"program", program},
                {"fileInfoList", std::move(files)}}
        .dump();
}

std::optional<FileList> FileList::parse(std::string_view text)
{
    const auto value = parseJson(text);
    if (!value || !value->is_object() || !value->contains("fileInfoList"))
        return std::nullopt;
    // The default of -1 makes a missing number fail the check below, just like a negative one.
    FileList list{jsonInteger(*value, "version", -1),
                  jsonInteger(*value, "bgkVersion", -1),
                  {},
                  jsonText(*value, "publisher"),
                  jsonText(*value, "program")};
    if (list.version < 0 || list.bgkVersion < 0)
        return std::nullopt;
    for (const json &file : (*value)["fileInfoList"]) {
        const std::string name = jsonText(file, "name");
        // A single bad name rejects the whole list, not just its entry.
        if (!isPlainRelativeName(name))
            return std::nullopt;
        list.fileInfoList[name] = jsonText(file, "code");
    }
    return list;
}

// The digest is taken of the content's hex text in capitals, not of its bytes: a byte 0xAF goes in
// as "AF". Any change here makes the codes in existing lists differ.
std::string fileCode(std::string_view content)
{
    std::string text = hex(content);
    for (char &digit : text) // by hand: a start looks at all that was fetched
        digit = digit >= 'a' ? char(digit - 'a' + 'A') : digit;
    return md5(text);
}

// The content enters as its digest, after name and number on lines of their own.
std::string signedStatement(std::string_view name, std::int64_t number, std::string_view content)
{
    return std::string(name) + "\n" + std::to_string(number) + "\n" + sha256(content);
}
