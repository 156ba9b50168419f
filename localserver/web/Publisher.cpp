#include "localserver/web/Publisher.h"
#include "engine/base/find.h"
#include "engine/files/Files.h"
#include "engine/files/Zip.h"
#include <algorithm>
#include <filesystem>
#include <stdexcept>
#include <system_error>

namespace fs = std::filesystem;

namespace
{
constexpr const char *channels = "tables/L_ChannelUrl.csv";

void write(const std::string &path, const std::string &content)
{
    if (!files().write(path, content))
        throw std::runtime_error("cannot publish: no room for " + path);
}

FileList listOf(const std::string &data)
{
    auto list = FileList::parse(readFile(data + "flist").value_or(""));
    if (!list)
        throw std::runtime_error(data + " has no list of its files");
    return std::move(*list);
}
}

Publisher::Publisher(std::string folderPath, const std::string &installed) : folder(std::move(folderPath))
{
    const std::string keyFile = folder + "key";
    if (const auto saved = readFile(keyFile))
        secretKey = *saved;
    else {
        secretKey = SigningKeys::create().secret;
        write(keyFile, secretKey);
    }
    // The second half of a secret key is the public one.
    const std::string open = secretKey.substr(secretKey.size() / 2);
    if (readFile(installed + "update.pub") != open)
        write(installed + "update.pub", open);
    std::error_code unchanged; // a friend with an account of his own on this machine names it
    fs::permissions(installed + "update.pub", fs::perms::group_read | fs::perms::others_read,
                    fs::perm_options::add, unchanged);

    // What is installed with an app is version 1, whatever it is. So each game asks what the first that is
    // published has otherwise.
    latest = FileList::parse(readFile(folder + "state.json").value_or("")).value_or(FileList{1, 1, {}});
    if (!files().exists(folder + archive(latest.version)))
        latest.fileInfoList.clear(); // an older build has kept only what was changed
    latest.publisher = open;
}

Publisher::Changes Publisher::changesIn(const std::string &data, const std::vector<std::string> &parts) const
{
    Changes changes = listOf(data).fileInfoList;
    std::erase_if(changes, [&](const auto &file) {
        const auto &[name, code] = file;
        return (!parts.empty() && !std::ranges::count(parts, name.substr(0, name.find('/')))) ||
               valueIn(latest.fileInfoList, name) == code;
    });
    return changes;
}

// Each content has a file of its own: what a running server plays by stays as it is.
void Publisher::take(const std::string &data, const Changes &changes)
{
    for (const auto &[name, code] : changes) {
        const std::string place = folder + "data/" + code, coming = place + ".new";
        fs::create_directories(folder + "data");
        fs::copy_file(data + name, coming, fs::copy_options::overwrite_existing);
        if (fileCode(readFile(coming).value_or("")) != code)
            throw std::runtime_error("cannot publish: " + name + " has changed since it was built");
        fs::rename(coming, place);
        latest.fileInfoList[name] = code;
    }
}

std::vector<std::pair<std::string, std::string>>
Publisher::withSignature(const std::string &name, std::int64_t number, std::string content) const
{
    std::string signature = sign(signedStatement(name, number, content), secretKey);
    return {{name, std::move(content)}, {name + ".sig", std::move(signature)}};
}

void Publisher::publishPackage(const std::string &data, const Changes &changes)
{
    take(data, changes);
    if (changes.contains(channels))
        return beginVersion(data);
    std::vector<std::pair<std::string, std::string>> content;
    for (const auto &[name, code] : changes)
        content.emplace_back(name, readFile(data + name).value_or(""));
    const std::int64_t number = ++latest.bgkVersion;
    write(folder + "BGK_" + std::to_string(number) + ".zip",
          makeZip(withSignature("game" + std::to_string(number) + ".zip", number, makeZip(content))));
    write(folder + "state.json", latest.text());
}

void Publisher::publishVersion(const std::string &data, const Changes &changes)
{
    take(data, changes);
    latest.fileInfoList = listOf(data).fileInfoList; // without what is gone by now
    beginVersion(data);
}

void Publisher::beginVersion(const std::string &data)
{
    const std::int64_t number = ++latest.version;
    // The launcher needs the channel table before the other files are there.
    auto content = withSignature("launcher.zip", number,
                                 makeZip({{"L_ChannelUrl.csv", readFile(data + channels).value_or("")}}));
    for (auto &file : withSignature("launcher_new/flist", number, latest.text()))
        content.push_back(std::move(file));
    write(folder + archive(number), makeZip(content));
    write(folder + "state.json", latest.text());
}

void Publisher::publishProgram(const std::string &data, const Changes &changes)
{
    const FileList built = listOf(data);
    if (latest.program != built.program || latest.fileInfoList != built.fileInfoList) {
        latest.program = built.program;
        publishVersion(data, changes);
    }
    write(data + "program", latest.text());
}
