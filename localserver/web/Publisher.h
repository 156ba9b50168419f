#pragma once
#include "engine/files/Digest.h"
#include "game/core/FileList.h"
#include <string>
#include <vector>

// Publishes changes to the game's data, for launchers to fetch: as the next numbered package, or as a new
// version of all files. All that is published lies in one folder, with the key that signs it.
class Publisher
{
public:
    // What a launcher fetches first of a new version, and where that of a former one is kept.
    static constexpr const char *Archive = "launcher_new.zip";
    static std::string formerArchive(std::int64_t version)
    {
        return "launcher_" + std::to_string(version) + ".zip";
    }

    // The first update is compared with the data installed with the app; the public key is left there.
    Publisher(std::string folder, std::string installed);

    // Publish what differs in a folder of built data, which may hold just a part of them. They give the
    // newest number; without a difference there is no new package.
    std::int64_t publishPackage(const std::string &data);
    std::int64_t publishVersion(const std::string &data);

    // What the latest of them has changed.
    const std::vector<std::string> &changed() const { return names; }

    // The newest state: its numbers, and the codes of all files with the packages laid over them.
    const FileList &state() const { return latest; }

private:
    void take(const std::string &data);
    std::vector<std::pair<std::string, std::string>>
    withSignature(const std::string &name, std::int64_t number, std::string content) const;
    void save();

    std::string folder, installed, secretKey;
    FileList latest;
    std::vector<std::string> names;
};
