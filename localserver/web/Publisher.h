#pragma once
#include "engine/files/Digest.h"
#include "game/core/FileList.h"
#include <map>
#include <string>
#include <vector>

// Publishes changes to the game's data, for launchers to fetch: as the next numbered package, or as a new
// version of all files. All that is published lies in one folder, with the key that signs it: the game server
// plays by it, and each game fetches what it has otherwise.
class Publisher
{
public:
    // What a launcher fetches first of a version.
    static std::string archive(std::int64_t version)
    {
        return "launcher_" + std::to_string(version) + ".zip";
    }

    // The public key is left with the data installed with the app.
    Publisher(std::string folder, const std::string &installed);

    // Which files of a folder of built data differ from the newest state; with parts, only those of these
    // folders.
    using Changes = std::map<std::string, std::string>;
    Changes changesIn(const std::string &data, const std::vector<std::string> &parts = {}) const;
    // With other addresses for the launcher it is a version, too, as who fetches one begins with them.
    void publishPackage(const std::string &data, const Changes &);
    void publishVersion(const std::string &data, const Changes &);
    // What a program that was built anew brings. All that is older is for another program, and what is
    // published later keeps its names: "program" beside the data says what it was.
    void publishProgram(const std::string &data, const Changes &);

    // The newest state: its numbers, and the codes of all files with the packages laid over them.
    const FileList &state() const { return latest; }

private:
    void take(const std::string &data, const Changes &);
    void beginVersion(const std::string &data);
    std::vector<std::pair<std::string, std::string>>
    withSignature(const std::string &name, std::int64_t number, std::string content) const;

    std::string folder, secretKey;
    FileList latest;
};
