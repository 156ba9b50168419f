#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// A zip archive from outside. It is refused as a whole when it is damaged, too large or when a name in it
// leads out of the folder that it is unpacked into; `problem` says why.
class Zip
{
public:
    struct Entry {
        std::string name;
        std::uint64_t size = 0;
    };

    explicit Zip(std::string bytes, std::uint64_t mostUnpacked = 256 << 20);
    ~Zip();

    const std::string &problem() const { return trouble; } // empty when all is well
    const std::vector<Entry> &entries() const { return files; }
    // Nothing when there is no such file or its check sum is wrong.
    std::optional<std::string> read(std::string_view name);
    // Writes every file into the folder, and ends at the first one that fails. It is no problem of the
    // archive when the phone is full.
    bool unpack(const std::string &folder);

private:
    std::optional<std::string> read(const Entry &);
    bool refuse(std::string reason);

    std::string bytes, trouble;
    std::vector<Entry> files;
    struct Archive;
    std::unique_ptr<Archive> archive;
};

// Packs files (name and content) into an archive.
std::string makeZip(const std::vector<std::pair<std::string, std::string>> &files);
