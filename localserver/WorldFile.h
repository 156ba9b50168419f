#pragma once
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

struct sqlite3;

// Says which file, what is wrong with it and what to do.
struct WorldFileError : std::runtime_error {
    using runtime_error::runtime_error;
};

// The SQLite file in which the world lies: one row for each message of each owner. It is this server's alone
// for as long as it is open.
class WorldFile
{
public:
    static constexpr const char *InMemory = ":memory:";
    struct Row {
        std::int64_t owner;
        std::string name, bytes;
    };

    // Throws WorldFileError for a file that is damaged, of a newer build or in use, and leaves it as it is.
    explicit WorldFile(std::string path);
    // Makes room for a new world; the old one stays as "<path>.old", or ".old2" and so on. Not while a server
    // uses it.
    static void putAside(const std::string &path);

    std::vector<Row> read();
    // All of them or none.
    void write(const std::vector<Row> &);
    // As it does from the start. Otherwise a machine that goes off may take the latest along, and no more.
    void waitForDisk(bool);

private:
    class Statement;
    struct Close {
        void operator()(sqlite3 *) const;
    };

    void run(const std::string &sql);
    std::string ask(const char *sql);
    void check(int result) const;
    WorldFileError damaged(const std::string &how) const;

    const std::string path;
    std::unique_ptr<sqlite3, Close> database;
};
