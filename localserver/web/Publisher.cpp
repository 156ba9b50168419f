#include "localserver/web/Publisher.h"
#include "engine/files/Files.h"
#include "engine/files/Zip.h"
#include <algorithm>
#include <stdexcept>
#include <sys/stat.h>

namespace
{
// The channel table, which the launcher needs before the other files are there.
constexpr const char *launcherFiles = "tables/L_ChannelUrl";

void write(const std::string &path, const std::string &content)
{
    if (!files().write(path, content))
        throw std::runtime_error("cannot publish: no room for " + path);
}
}

Publisher::Publisher(std::string folderPath, std::string installedPath)
    : folder(std::move(folderPath)), installed(std::move(installedPath))
{
    const std::string keyFile = folder + "key";
    if (const auto saved = readFile(keyFile))
        secretKey = *saved;
    else {
        secretKey = SigningKeys::create().secret;
        const mode_t others = umask(S_IRWXG | S_IRWXO); // the key is nobody else's business
        write(keyFile, secretKey);
        umask(others);
    }
    // The second half of a secret key is the public one.
    if (const std::string open = secretKey.substr(secretKey.size() / 2);
        readFile(installed + "update.pub") != open)
        write(installed + "update.pub", open);

    auto saved = FileList::parse(readFile(folder + "state.json").value_or(""));
    if (!saved)
        saved = FileList::parse(readFile(installed + "flist").value_or(""));
    latest = saved.value_or(FileList{1, 1, {}});
}

void Publisher::take(const std::string &data)
{
    names.clear();
    for (const std::string &name : files().list(data)) {
        if (name.starts_with('.') || name == "flist" || name == "update.pub" || name == "missing.txt")
            continue;
        const std::string content = readFile(data + name).value_or(""), code = fileCode(content);
        auto known = std::find_if(latest.fileInfoList.begin(), latest.fileInfoList.end(),
                                  [&](const FileList::File &file) { return file.name == name; });
        if (known != latest.fileInfoList.end() && known->code == code)
            continue;
        if (known == latest.fileInfoList.end())
            latest.fileInfoList.push_back({name, code});
        else
            known->code = code;
        write(folder + "data/" + code, content);
        names.push_back(name);
    }
}

std::vector<std::pair<std::string, std::string>>
Publisher::withSignature(const std::string &name, std::int64_t number, std::string content) const
{
    std::string signature = sign(signedStatement(name, number, content), secretKey);
    return {{name, std::move(content)}, {name + ".sig", std::move(signature)}};
}

std::int64_t Publisher::publishPackage(const std::string &data)
{
    take(data);
    if (names.empty())
        return latest.bgkVersion;
    std::vector<std::pair<std::string, std::string>> content;
    for (const std::string &name : names)
        content.emplace_back(name, readFile(data + name).value_or(""));

    const std::int64_t number = ++latest.bgkVersion;
    write(folder + "BGK_" + std::to_string(number) + ".zip",
          makeZip(withSignature("game" + std::to_string(number) + ".zip", number, makeZip(content))));
    save();
    return number;
}

std::int64_t Publisher::publishVersion(const std::string &data)
{
    take(data);
    // From now on a launcher may ask for any file of the list.
    std::erase_if(latest.fileInfoList, [this](FileList::File &file) {
        if (readFile(folder + "data/" + file.code))
            return false;
        const auto content = readFile(installed + file.name);
        if (!content)
            return true; // it is no longer part of the game
        file.code = fileCode(*content);
        write(folder + "data/" + file.code, *content);
        return false;
    });

    const std::int64_t number = ++latest.version;
    std::vector<std::pair<std::string, std::string>> launcher;
    for (const FileList::File &file : latest.fileInfoList)
        if (file.name.starts_with(launcherFiles))
            launcher.emplace_back(file.name.substr(file.name.rfind('/') + 1),
                                  readFile(folder + "data/" + file.code).value_or(""));
    auto archive = withSignature("launcher.zip", number, makeZip(launcher));
    for (auto &file : withSignature("launcher_new/flist", number, latest.text()))
        archive.push_back(std::move(file));
    if (const auto former = readFile(folder + Archive))
        write(folder + formerArchive(number - 1), *former);
    write(folder + Archive, makeZip(archive));
    save();
    return number;
}

void Publisher::save()
{
    write(folder + "state.json", latest.text());
}
