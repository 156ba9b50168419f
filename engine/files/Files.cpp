/*
 * Finds files by name in the search folders and writes files so that a power cut leaves no half of
 * one. find() goes through the folders in order, each with an index that look() builds when first
 * needed. write(), remove() and rename() end in changed(), which marks the indexes that the path
 * touches as outdated. The mutex guards the folders and the writable root; it is recursive because
 * setWritableFolder() calls remove(), which locks it again in changed(). read() and write() handle
 * the bytes outside the lock.
 */
#include "engine/files/Files.h"
#include "engine/base/Log.h"
#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <sys/stat.h>
#include <system_error>
#include <unistd.h>

namespace fs = std::filesystem;

namespace
{
std::string withSlash(std::string folder)
{
    // An empty name stays empty; with a slash it would mean the root of the disk.
    if (!folder.empty() && folder.back() != '/')
        folder += '/';
    return folder;
}

// What was written is on the disk before the next step: a phone may lose its power at any moment.
bool writeThrough(const std::string &path, std::string_view bytes)
{
    const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (file < 0)
        return false;
    // write() may take a part of the bytes or be interrupted by a signal; the loop goes on with
    // the rest.
    while (!bytes.empty()) {
        const ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR)
            continue;
        if (written <= 0)
            break;
        bytes.remove_prefix(std::size_t(written));
    }
    const bool synced = bytes.empty() && fsync(file) == 0;
    // close() stands first so that the file is closed even when the sync failed.
    return close(file) == 0 && synced;
}

// A new name is on the disk only when its folder is.
bool syncFolder(const fs::path &folder)
{
    // A path without folders has an empty parent, which stands for the current folder.
    const int opened = open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    const bool synced = opened >= 0 && fsync(opened) == 0;
    if (opened >= 0)
        close(opened);
    return synced;
}
}

Files &files()
{
    static Files instance;
    return instance;
}

Files::~Files()
{
    // Only a folder that writableFolder() made itself is deleted, not one that was set.
    if (temporary)
        remove(writableRoot);
}

void Files::setSearchFolders(std::vector<std::string> paths)
{
    std::lock_guard lock(mutex);
    folders.clear();
    for (std::string &path : paths)
        folders.push_back({withSlash(std::move(path))});
}

void Files::setFiles(std::string folder, std::vector<std::pair<std::string, std::string>> places)
{
    std::lock_guard lock(mutex);
    // The new entry is not yet known, so the next find() has look() build its index from these
    // places. With an empty list look() would list the folder on the disk instead.
    folders = {{.path = withSlash(std::move(folder)), .places = std::move(places)}};
}

void Files::refresh()
{
    std::lock_guard lock(mutex);
    for (Folder &folder : folders)
        folder.known = false;
}

// Builds the index of one folder; find() calls it with the mutex held.
void Files::look(Folder &folder)
{
    folder.known = true;
    folder.files.clear();
    auto names = folder.places;
    if (names.empty())
        for (const std::string &name : list(folder.path))
            names.emplace_back(name, name);
    const auto depth = [](const auto &file) { return std::ranges::count(file.first, '/'); };
    // emplace() below keeps the first file of a name, so "icon.png" wins over "old/icon.png". At
    // equal depth the earlier order stays, which for a listed folder is that of the sorted names.
    std::ranges::stable_sort(names, {}, depth);
    for (const auto &[name, place] : names) {
        // "a/b/c.png" is entered as itself, as "b/c.png" and as "c.png". Past the last slash
        // find() gives npos, and adding 1 wraps it to 0, which ends the loop.
        std::size_t from = 0;
        do
            folder.files.emplace(name.substr(from), place);
        while ((from = name.find('/', from) + 1) != 0);
    }
}

std::optional<std::string> Files::find(std::string_view name)
{
    if (name.empty())
        return std::nullopt;
    std::string wanted(name);
    // A full path skips the search folders and their indexes.
    if (wanted.front() == '/') {
        std::error_code error;
        return fs::is_regular_file(wanted, error) ? std::optional(wanted) : std::nullopt;
    }
    std::lock_guard lock(mutex);
    for (Folder &folder : folders) {
        if (!folder.known)
            look(folder);
        if (const auto found = folder.files.find(wanted); found != folder.files.end())
            return folder.path + found->second;
    }
    return std::nullopt;
}

std::optional<std::string> Files::read(std::string_view name)
{
    const auto path = find(name);
    return path ? readFile(*path) : std::nullopt;
}

void Files::setWritableFolder(std::string folder)
{
    std::lock_guard lock(mutex);
    if (temporary)
        remove(writableRoot);
    // Without this the destructor would delete the folder that is being set here.
    temporary = false;
    writableRoot = withSlash(std::move(folder));
    std::error_code error;
    fs::create_directories(writableRoot, error);
    if (!error) // what lies here is enough to log in as the player
        fs::permissions(writableRoot, fs::perms::owner_all, error);
    if (error)
        logError("cannot make " + writableRoot + ": " + error.message());
}

std::string Files::writableFolder()
{
    std::lock_guard lock(mutex);
    if (writableRoot.empty()) {
        std::error_code error;
        std::string name = (fs::temp_directory_path(error) / "game-XXXXXX").string();
        // mkdtemp() puts the real letters into `name` itself. If it fails, the root stays empty
        // and the next call tries again.
        if (mkdtemp(name.data())) {
            writableRoot = withSlash(name);
            temporary = true;
        } else
            logOnce("no folder to write to: " + std::string(std::strerror(errno)));
    }
    return writableRoot;
}

bool Files::write(const std::string &path, std::string_view bytes)
{
    // The new bytes go beside the old file, so that the rename stays within one file system and
    // swaps them in one step. The order matters: first the bytes reach the disk, then the name
    // changes, then the folder is synced. Renamed too early, the name could stand for an
    // unfinished file after a power cut.
    const std::string fresh = path + ".part";
    std::error_code error;
    const fs::path folder = fs::path(path).parent_path();
    fs::create_directories(folder, error);
    if (!writeThrough(fresh, bytes) || ::rename(fresh.c_str(), path.c_str()) != 0 || !syncFolder(folder)) {
        logError("cannot write " + path + ": " + std::strerror(errno));
        unlink(fresh.c_str());
        return false;
    }
    changed(path);
    return true;
}

bool Files::makeFolder(const std::string &folder)
{
    std::error_code error;
    fs::create_directories(folder, error);
    return !error;
}

bool Files::remove(const std::string &path)
{
    std::error_code error;
    fs::remove_all(path, error);
    changed(path);
    return !error;
}

bool Files::rename(const std::string &from, const std::string &to)
{
    std::error_code error;
    // Adding the slash and going up twice gives the same parent for "a/b" and "a/b/", namely "a".
    // If it can't be made, the rename fails and sets the error anew.
    fs::create_directories(fs::path(withSlash(to)).parent_path().parent_path(), error);
    fs::rename(from, to, error);
    changed(from);
    changed(to);
    return !error;
}

std::vector<std::string> Files::list(const std::string &folder) const
{
    std::vector<std::string> names;
    std::error_code error;
    const std::string root = withSlash(folder);
    fs::recursive_directory_iterator place(root, error), end;
    for (; !error && place != end; place.increment(error)) {
        std::error_code unreadable;
        if (place->is_regular_file(unreadable))
            names.push_back(place->path().string().substr(root.size()));
    }
    // The disk gives names in no certain order; sorting makes the choice among equal names in
    // look() repeatable.
    std::sort(names.begin(), names.end());
    return names;
}

void Files::changed(const std::string &path)
{
    std::lock_guard lock(mutex);
    // Both directions count: a file inside a search folder, and a folder that holds one. The
    // slashes keep "data2" from passing for a part of "data".
    for (Folder &folder : folders)
        if (withSlash(path).starts_with(folder.path) || folder.path.starts_with(withSlash(path)))
            folder.known = false;
}

std::optional<std::string> readFile(const std::string &path)
{
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0)
        return std::nullopt;
    std::optional<std::string> bytes;
    struct stat about {
    };
    // A folder can be opened for reading too, so the kind is checked.
    if (fstat(file, &about) == 0 && S_ISREG(about.st_mode)) {
        bytes.emplace(std::size_t(about.st_size), '\0');
        std::size_t got = 0;
        while (got < bytes->size()) {
            const ssize_t more = read(file, bytes->data() + got, bytes->size() - got);
            if (more < 0 && errno == EINTR)
                continue;
            if (more <= 0)
                break;
            got += std::size_t(more);
        }
        // A file that shrank meanwhile counts as unreadable rather than coming back cut short.
        if (got != bytes->size())
            bytes.reset();
    }
    close(file);
    return bytes;
}

bool isPlainRelativeName(std::string_view name)
{
    if (name.empty() || name.size() > 200 || name.front() == '/' || name.back() == '/')
        return false;
    // The cast keeps bytes from 128 up, as in UTF-8 names, from counting as negative and so as
    // control characters.
    for (const char c : name)
        if (static_cast<unsigned char>(c) < ' ' || std::strchr("\\:*?\"<>|\x7f", c))
            return false;
    // Goes part by part between slashes: "a/../b" and "a//b" are refused, "a..b" passes. The last
    // part sets `from` past the size, which ends the loop.
    for (std::size_t from = 0; from <= name.size();) {
        const std::size_t end = std::min(name.find('/', from), name.size());
        const std::string_view part = name.substr(from, end - from);
        if (part.empty() || part == "." || part == "..")
            return false;
        from = end + 1;
    }
    return true;
}

std::string userDataFolder(const std::string &program)
{
    const char *data = std::getenv("XDG_DATA_HOME"), *home = std::getenv("HOME");
    // With HOME as "/home/me" and no XDG_DATA_HOME, "game" gives "/home/me/.local/share/game".
    return (data ? std::string(data) : std::string(home ? home : ".") + "/.local/share") + "/" + program;
}
