#pragma once
#include "game/core/FileList.h"
#include <optional>
#include <string>
#include <utility>
#include <vector>

class Zip;

// What was fetched since the app was installed: newer data files with the list that names them, and numbered
// packages that are laid over them. Whatever cuts an update off, the folder holds one whole version, the old
// or the new one: what arrives lies beside the old files until all of it is there, and only then takes
// their places, at the next start if need be.
class UpdateFolder
{
public:
    // Ends an installation that was cut off, and forgets files that nobody vouches for.
    void open(std::string publicKey);
    // Forgets all of it.
    void clear();
    // What a worn memory has damaged is unpacked or fetched anew, once the folder is opened again. True when
    // there was any. To read the pictures and sounds, too, takes some milliseconds a megabyte, so it's left
    // out where nobody has missed one.
    bool repair(const FileList &installed, bool arePicturesWhole);

    // The list that came with the newest update; nothing when there was none.
    std::optional<FileList> list() const;

    // An update in steps: its launcher archive, the files that are not there yet, and the change.
    bool begin(Zip &launcherArchive);
    // Instead of its beginning: the launcher archive of this version is there from an earlier start.
    bool resume(std::int64_t version);
    const FileList &next() const { return coming; }
    std::string nextLauncherPackage() const;
    std::vector<std::string> missingFiles(const FileList &installed);
    // Takes one of them if it is what the next list says.
    bool takeFile(const std::string &name, const std::string &content);
    bool install();
    void cancel();

    // Package by package, each after the one before it.
    bool takePackage(std::int64_t number, Zip &archive);
    // Whether what was refused last is whole, but not of the publisher whom this app trusts.
    bool isForeign() const { return foreign; }
    // The last number up to which all packages are there and in order, counted from what the files hold.
    std::int64_t lastPackage(std::int64_t inFiles) const;
    // Unpacks them, later ones over earlier ones, unless that was done before; gives the last number.
    std::int64_t layPackages(std::int64_t inFiles);

    // What there is with the unpacked packages laid over these files.
    FileList withPackages(FileList) const;

    // Whether a file couldn't be written since this was asked last.
    bool lackedRoom() { return std::exchange(isFull, false); }

    // The full path of a name in the folder.
    std::string path(const std::string &name) const;
    // Where to look for data, the newest first.
    std::vector<std::string> searchFolders(const std::string &installed) const;

private:
    bool store(const std::string &name, const std::string &content);
    std::optional<std::string> signedFile(const std::string &name, std::int64_t number,
                                          const char *ending = "") const;
    // Takes a file out of an archive if our publisher has signed it.
    bool takeSigned(Zip &archive, const std::string &name, std::int64_t number, const char *ending = "");
    // Of a file as it is now: fetched, or else installed.
    std::string codeOf(const std::string &name, const FileList &installed) const;
    bool arePackagesWhole(std::int64_t inFiles) const;
    std::optional<std::string> package(std::int64_t number) const;
    std::vector<std::string> waitingFiles() const;
    bool finishInstall();

    std::string publicKey;
    FileList coming;
    bool isFull = false, foreign = false;
};
