/*
 * Keeps fetched files in one folder, where a plain name is in use and a name with the ending
 * ".upd" waits. An update goes through begin or resume, then missingFiles and takeFile, and last
 * install, which renames the waiting files to their plain names. Numbered packages take another
 * way: takePackage stores them at once, and layPackages unpacks them into a folder of their own.
 * Lists, launcher archives and packages are checked against the key given to open, so open comes
 * first; other files are checked by the codes in the list.
 */
#include "game/app/launcher/UpdateFolder.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "engine/files/Digest.h"
#include "engine/files/Files.h"
#include "engine/files/Zip.h"
#include <algorithm>
#include <map>
#include <set>

namespace
{
constexpr const char *launcherFile = "launcher.zip", *listFile = "launcher_new/flist", *signature = ".sig";
constexpr const char *waiting = ".upd";          // a file that has come and waits for the others
constexpr const char *installing = "installing"; // there while the waiting files take their places
constexpr const char *laid = "laid";             // among the unpacked files, once they are all there

std::string packageName(std::int64_t number)
{
    return "game" + std::to_string(number) + ".zip";
}

std::string laidFolder()
{
    return files().writable("packages/");
}
}

std::string UpdateFolder::path(const std::string &name) const
{
    return files().writable("upd/" + name);
}

bool UpdateFolder::store(const std::string &name, const std::string &content)
{
    const bool stored = files().write(path(name), content);
    // Stays set through later writes that succeed, until lackedRoom is asked.
    isFull |= !stored;
    return stored;
}

void UpdateFolder::open(std::string key)
{
    publicKey = std::move(key);
    files().remove(files().writable("upd.old"));
    // install writes this marker before the first rename, so finding it means that the renaming
    // was cut off. It can simply go on: files already renamed have lost the ending and are passed
    // over.
    if (readFile(path(installing)))
        finishInstall();
    // With a damaged list, or one of another publisher, nobody knows which version the files are of.
    if (files().exists(path(listFile)) && !list())
        clear();
}

void UpdateFolder::clear()
{
    // At one stroke: half a folder must never count as one.
    const std::string old = files().writable("upd.old");
    // A leftover could stand in the way of the rename. open removes one too, in case clear was cut
    // off after renaming.
    files().remove(old);
    files().rename(path(""), old);
    files().remove(old);
    files().remove(laidFolder());
}

std::optional<std::string> UpdateFolder::signedFile(const std::string &name, std::int64_t number,
                                                    const char *ending) const
{
    auto content = readFile(path(name + ending));
    const auto sign = readFile(path(name + signature + ending));
    // Name and number go into the signed statement with the content, so a package stored under
    // another number doesn't pass.
    if (!content || !sign || !isSignedBy(publicKey, signedStatement(name, number, *content), *sign))
        return std::nullopt;
    return content;
}

bool UpdateFolder::takeSigned(Zip &archive, const std::string &name, std::int64_t number, const char *ending)
{
    const auto content = archive.read(name), sign = archive.read(name + signature);
    // Set anew by each call. A missing file or signature leaves it false, so isForeign tells a
    // wrong signature from an incomplete archive.
    foreign = content && sign && !isSignedBy(publicKey, signedStatement(name, number, *content), *sign);
    return content && sign && !foreign && store(name + ending, *content) &&
           store(name + signature + ending, *sign);
}

std::optional<FileList> UpdateFolder::list() const
{
    const auto list = FileList::parse(readFile(path(listFile)).value_or(""));
    // The list itself says for which version its signature is checked, so the caller needn't know
    // it.
    return list && signedFile(listFile, list->version) ? list : std::nullopt;
}

bool UpdateFolder::begin(Zip &archive)
{
    auto next = FileList::parse(archive.read(listFile).value_or(""));
    if (!next)
        return false;
    // Set before the signatures are checked, so next() counts only once begin has returned true.
    coming = std::move(*next);
    return takeSigned(archive, launcherFile, coming.version, waiting) &&
           takeSigned(archive, listFile, coming.version, waiting);
}

bool UpdateFolder::resume(std::int64_t version)
{
    auto next = FileList::parse(signedFile(listFile, version, waiting).value_or(""));
    if (!next || !signedFile(launcherFile, version, waiting))
        return false;
    coming = std::move(*next);
    return true;
}

std::string UpdateFolder::nextLauncherPackage() const
{
    return readFile(path(std::string(launcherFile) + waiting)).value_or("");
}

std::string UpdateFolder::codeOf(const std::string &name, const FileList &installed) const
{
    const auto fetched = readFile(path(name));
    // A fetched file is read and its code worked out; for one that came with the app the installed
    // list's word is enough.
    return fetched ? fileCode(*fetched) : valueIn(installed.fileInfoList, name);
}

std::vector<std::string> UpdateFolder::missingFiles(const FileList &installed)
{
    std::map<std::string, std::string> changed = coming.fileInfoList;
    // Starts with all that the new list names and strikes out what is there. If it names a, b and
    // c, a is in use with the right code and b waits with the right code, only c is returned.
    std::erase_if(changed, [&](const auto &file) { return codeOf(file.first, installed) == file.second; });

    // What an earlier try brought counts if it is still wanted; the rest must not take anybody's place.
    for (const std::string &file : waitingFiles()) {
        // begin stored these two with their signatures, whose names start alike. Without this line
        // they could be removed below as files that nobody wants.
        if (file.starts_with(launcherFile) || file.starts_with(listFile))
            continue;
        if (valueIn(changed, file) == fileCode(readFile(path(file + waiting)).value_or("")))
            changed.erase(file);
        else
            files().remove(path(file + waiting));
    }

    std::vector<std::string> missing;
    for (const auto &[name, code] : changed)
        missing.push_back(name);
    return missing;
}

bool UpdateFolder::takeFile(const std::string &name, const std::string &content)
{
    // The code is compared before anything is written. False can also mean that the write failed,
    // and only that sets isFull.
    return valueIn(coming.fileInfoList, name) == fileCode(content) && store(name + waiting, content);
}

bool UpdateFolder::install()
{
    // The marker comes before the first rename, because from then on old and new files are mixed
    // and only the marker tells open to finish.
    return store(installing, "") && finishInstall();
}

bool UpdateFolder::finishInstall()
{
    for (const std::string &name : waitingFiles())
        if (!files().rename(path(name + waiting), path(name))) {
            logError("cannot put " + name + " in its place");
            // Some files may be new by now and others old, so no list fits them all. Without the
            // folder the installed data count again.
            clear();
            return false;
        }
    return files().remove(path(installing));
}

void UpdateFolder::cancel()
{
    // Packages are stored without the ending, so they stay, as do the files in use.
    for (const std::string &name : waitingFiles())
        files().remove(path(name + waiting));
}

std::vector<std::string> UpdateFolder::waitingFiles() const
{
    // Signatures wait as well: "launcher.zip.sig.upd" gives "launcher.zip.sig", and so they move
    // together with their files.
    std::vector<std::string> names;
    for (const std::string &name : files().list(path("")))
        if (name.ends_with(waiting))
            names.push_back(name.substr(0, name.size() - std::string_view(waiting).size()));
    return names;
}

std::optional<std::string> UpdateFolder::package(std::int64_t number) const
{
    return signedFile(packageName(number), number);
}

bool UpdateFolder::takePackage(std::int64_t number, Zip &archive)
{
    return takeSigned(archive, packageName(number), number);
}

std::int64_t UpdateFolder::lastPackage(std::int64_t inFiles) const
{
    // Ends at the first gap or bad signature: with 5 in the files and good packages 6, 7 and 9,
    // the result is 7.
    while (package(inFiles + 1))
        ++inFiles;
    return inFiles;
}

std::int64_t UpdateFolder::layPackages(std::int64_t inFiles)
{
    // The files already hold what these packages brought. The match rests on the number, so
    // "game3.zip.sig" goes together with "game3.zip".
    for (const std::string &name : files().list(path("")))
        if (long long old; std::sscanf(name.c_str(), "game%lld.zip", &old) == 1 && old <= inFiles)
            files().remove(path(name));
    const std::int64_t last = lastPackage(inFiles);
    std::string packages = "packages"; // the signatures tell one set of packages from any other
    for (std::int64_t number = inFiles + 1; number <= last; ++number)
        packages += "\n" + readFile(path(packageName(number) + signature)).value_or("");
    if (readFile(laidFolder() + laid) == packages)
        return last;

    files().remove(laidFolder() + laid); // first: a folder that is half removed must not count
    files().remove(laidFolder());
    for (std::int64_t number = inFiles + 1; number <= last; ++number) {
        Zip zip(package(number).value_or(""));
        if (!zip.unpack(laidFolder())) {
            // A failure for which the archive names no problem is taken for a lack of room.
            isFull |= zip.problem().empty();
            logError(packageName(number) + ": " + zip.problem());
            files().remove(laidFolder()); // better without packages than with half of one
            return inFiles;
        }
    }
    // Written last, so a folder whose unpacking was cut off has no such mark and is unpacked
    // again.
    files().write(laidFolder() + laid, packages);
    return last;
}

bool UpdateFolder::repair(const FileList &installed, bool arePicturesWhole)
{
    const auto newest = list();
    const bool hasWholePackages = arePackagesWhole((newest ? *newest : installed).bgkVersion);
    // Without its mark the folder is unpacked anew by the next layPackages.
    if (!hasWholePackages)
        files().remove(laidFolder() + laid);
    const auto isWhole = [&](const auto &file) {
        const auto &[name, code] = file;
        const bool isLarge = name.ends_with(".png") || name.ends_with(".mp3");
        // With arePicturesWhole a large file need only exist in the folder; one that isn't there
        // is judged by the installed list's code.
        return (isLarge && arePicturesWhole && files().exists(path(name))) || codeOf(name, installed) == code;
    };
    if (!newest || std::ranges::all_of(newest->fileInfoList, isWhole))
        return !hasWholePackages;
    // One file of the update is damaged, so all of it is taken back: its files wait again, and without its
    // list the phone has the version before. Offered the update once more, it finds all others here and
    // fetches this one. The list goes last: a start that is cut off before that begins again here.
    for (const auto &[name, code] : newest->fileInfoList)
        if (readFile(path(name)))
            files().rename(path(name), path(name + waiting));
    files().remove(path(listFile));
    return true;
}

bool UpdateFolder::arePackagesWhole(std::int64_t inFiles) const
{
    std::set<std::string> newer; // hide those of the same name
    // Goes from the last package down, since later ones lie over earlier ones: if 6 and 7 both
    // bring a.png, only that of 7 is compared with the unpacked file.
    for (std::int64_t number = lastPackage(inFiles); number > inFiles; --number) {
        Zip zip(package(number).value_or(""));
        for (const Zip::Entry &file : zip.entries())
            if (newer.insert(file.name).second && zip.read(file.name) != readFile(laidFolder() + file.name))
                return false;
    }
    return true;
}

FileList UpdateFolder::withPackages(FileList list) const
{
    // A file from a package replaces the code of the same name or adds a new one; the mark is no
    // data and is left out.
    for (const std::string &name : files().list(laidFolder()))
        if (name != laid)
            list.fileInfoList[name] = fileCode(readFile(laidFolder() + name).value_or(""));
    return list;
}

std::vector<std::string> UpdateFolder::searchFolders(const std::string &installed) const
{
    return {laidFolder(), path(""), installed};
}
