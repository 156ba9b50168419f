#pragma once
#include <cstdint>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

// The files that the game was installed with and those it writes. The game asks for plain names, such as
// "icon.png": each search folder is searched with all its sub-folders, and a file in an earlier one hides
// those of the same name in the later ones.
class Files
{
public:
    void setSearchFolders(std::vector<std::string> folders);
    // Instead of them: files that lie under other names in one folder, each by its name and that other one.
    void setFiles(std::string folder, std::vector<std::pair<std::string, std::string>> places);
    // Looks at the folders again, after files came or went in another way than through this class.
    void refresh();

    // The full path of a file, or nothing. A name may begin with sub-folders ("map/ground.png").
    std::optional<std::string> find(std::string_view name);
    bool exists(std::string_view name) { return find(name).has_value(); }
    std::optional<std::string> read(std::string_view name);

    // The folder that the game may write to. Until one is set it is a temporary one that ends with the run.
    void setWritableFolder(std::string folder);
    std::string writableFolder();
    // The full path of a name in it.
    std::string writable(std::string_view name) { return writableFolder() + std::string(name); }

    // These take full paths. A file is written whole or not at all, for its owner's eyes only, and its
    // folders are made as needed.
    bool write(const std::string &path, std::string_view bytes);
    bool makeFolder(const std::string &folder);
    bool remove(const std::string &path); // a folder goes with all that is in it
    bool rename(const std::string &from, const std::string &to);
    // The files in a folder and its sub-folders, sorted, named from the folder on.
    std::vector<std::string> list(const std::string &folder) const;

    ~Files();

private:
    struct Folder {
        std::string path;
        std::unordered_map<std::string, std::string> files; // by name, with and without sub-folders
        bool known = false;
        std::vector<std::pair<std::string, std::string>> places;
    };
    void look(Folder &);
    void changed(const std::string &path);

    std::recursive_mutex mutex; // pictures and sounds are also loaded in the background
    std::vector<Folder> folders;
    std::string writableRoot;
    bool temporary = false;
};

Files &files();

// A whole file by its full path; nothing when it can't be read.
std::optional<std::string> readFile(const std::string &path);

// Whether a name from outside stays inside the folder that it is put in: relative, with no ".." and no
// character that means something to a file system.
bool isPlainRelativeName(std::string_view name);

// Where a program of this name keeps what belongs to the machine's user.
std::string userDataFolder(const std::string &program);
