/*
 * Keeps rows of bytes in one SQLite table and hands them back only while their checksums match.
 * The constructor locks the database, fills an empty one and tests mark, version and structure,
 * all in a single transaction that is committed at the end. Preparing, stepping and running SQL
 * goes through check(), which turns a failure into a WorldFileError. The lock taken at the start
 * is held until the connection closes.
 */
#include "localserver/WorldFile.h"
#include <filesystem>
#include <sqlite3.h>

namespace
{
constexpr int Mark = 0x4b474457; // tells a world from other databases
constexpr int Version = 1;       // rises when an older build could no longer play what this one stores

// A type of its own, so that putAside() can pass it on while it swallows the other errors.
struct InUse : WorldFileError {
    using WorldFileError::WorldFileError;
};

// SQLite notices damage to its own structure, but not to what the rows hold.
std::int64_t checksum(std::string_view bytes)
{
    // FNV-1a in 64 bits: the multiplication after each byte makes the order of the bytes count,
    // not only their values.
    std::uint64_t sum = 14695981039346656037u;
    // Unsigned, because a negative char would spread its sign over the upper bits of the sum.
    for (const unsigned char byte : bytes)
        sum = (sum ^ byte) * 1099511628211u;
    return std::int64_t(sum);
}
}

// Lives no longer than the method that uses it: sqlite3_close() refuses to close while a statement
// is left.
class WorldFile::Statement
{
public:
    Statement(WorldFile &file, const char *sql) : file(file)
    {
        // When this throws, the destructor doesn't run, but SQLite has left the handle null, so
        // nothing leaks.
        file.check(sqlite3_prepare_v2(file.database.get(), sql, -1, &handle, nullptr));
    }
    Statement(const Statement &) = delete;
    ~Statement() { sqlite3_finalize(handle); }

    // False after the last row.
    bool step()
    {
        const int result = sqlite3_step(handle);
        // Neither of the two is SQLITE_OK, so check() would take them for failures.
        if (result != SQLITE_ROW && result != SQLITE_DONE)
            file.check(result);
        return result == SQLITE_ROW;
    }
    std::int64_t number(int column) const { return sqlite3_column_int64(handle, column); }
    std::string bytes(int column) const
    {
        const auto *begin = static_cast<const char *>(sqlite3_column_blob(handle, column));
        return {begin, begin + sqlite3_column_bytes(handle, column)};
    }
    void store(const Row &row)
    {
        // A statement that has been stepped takes no new values until it is reset.
        sqlite3_reset(handle);
        sqlite3_bind_int64(handle, 1, row.owner);
        // SQLITE_STATIC makes no copy: the row must stay unchanged until step() is through.
        sqlite3_bind_text(handle, 2, row.name.data(), int(row.name.size()), SQLITE_STATIC);
        sqlite3_bind_blob(handle, 3, row.bytes.data(), int(row.bytes.size()), SQLITE_STATIC);
        sqlite3_bind_int64(handle, 4, checksum(row.bytes));
        step();
    }

private:
    WorldFile &file;
    sqlite3_stmt *handle = nullptr;
};

WorldFile::WorldFile(std::string name) : path(std::move(name))
{
    sqlite3 *opened = nullptr;
    const int result = sqlite3_open(path.c_str(), &opened);
    // Owned before the check, since SQLite usually hands out a handle even when opening fails, and
    // check() may read its message.
    database.reset(opened);
    check(result);
    // BEGIN EXCLUSIVE takes the lock at once, so a second server fails here and not at its first
    // write; the locking mode keeps it after the COMMIT.
    run("PRAGMA locking_mode = EXCLUSIVE; PRAGMA synchronous = FULL; BEGIN EXCLUSIVE");
    if (ask("SELECT count(*) FROM sqlite_schema") == "0")
        run("CREATE TABLE state (owner INTEGER, name TEXT, bytes BLOB, checksum INTEGER, PRIMARY KEY (owner, "
            "name));"
            "PRAGMA application_id = " +
            std::to_string(Mark) + "; PRAGMA user_version = " + std::to_string(Version));
    if (ask("PRAGMA application_id") != std::to_string(Mark))
        throw damaged("it holds no world");
    if (std::stoi(ask("PRAGMA user_version")) > Version)
        throw WorldFileError(path +
                             " was written by a newer build of the game. Play it with that build, or begin "
                             "anew with ./play --new-world.");
    if (const std::string verdict = ask("PRAGMA quick_check(1)"); verdict != "ok")
        throw damaged(verdict);
    // The journal mode can't change inside a transaction, so the COMMIT comes first.
    run("COMMIT; PRAGMA journal_mode = WAL"); // a commit waits for the disk once, not three times
}

void WorldFile::putAside(const std::string &path)
{
    if (!std::filesystem::exists(path))
        return;
    try {
        // Opened only to learn whether a server holds it; it is closed again before the renaming.
        const WorldFile unused(path);
    } catch (const InUse &) {
        throw;
    } catch (const WorldFileError &) {
        // One that can't be played is the best reason for a new one.
    }
    std::string old = path + ".old";
    for (int number = 2; std::filesystem::exists(old); ++number)
        old = path + ".old" + std::to_string(number);
    std::filesystem::rename(path, old);
    // SQLite finds the log by the database's name, so both have to be renamed alike.
    if (const std::string log = path + "-wal";
        std::filesystem::exists(log)) // after a crash it holds the latest
        std::filesystem::rename(log, old + "-wal");
}

std::vector<WorldFile::Row> WorldFile::read()
{
    std::vector<Row> rows;
    for (Statement all(*this, "SELECT owner, name, bytes, checksum FROM state"); all.step();) {
        const Row &row = rows.emplace_back(Row{all.number(0), all.bytes(1), all.bytes(2)});
        // One bad row fails the whole reading, so no caller gets part of a world.
        if (checksum(row.bytes) != all.number(3))
            throw damaged(row.name + " isn't what was stored");
    }
    return rows;
}

void WorldFile::write(const std::vector<Row> &rows)
{
    if (rows.empty())
        return;
    try {
        run("BEGIN");
        // The key is owner and name: a row with the same pair is overwritten, and those not named
        // here stay.
        Statement replace(*this, "REPLACE INTO state VALUES (?, ?, ?, ?)");
        for (const Row &row : rows)
            replace.store(row);
        run("COMMIT");
    } catch (...) {
        // Its result is ignored, because SQLite may have rolled back already and the first error
        // is the one to report.
        sqlite3_exec(database.get(), "ROLLBACK", nullptr, nullptr, nullptr);
        throw;
    }
}

void WorldFile::waitForDisk(bool waits)
{
    run(waits ? "PRAGMA synchronous = FULL" : "PRAGMA synchronous = NORMAL");
}

void WorldFile::run(const std::string &sql)
{
    check(sqlite3_exec(database.get(), sql.c_str(), nullptr, nullptr, nullptr));
}

std::string WorldFile::ask(const char *sql)
{
    Statement question(*this, sql);
    return question.step() ? question.bytes(0) : "";
}

void WorldFile::check(int result) const
{
    if (result == SQLITE_BUSY)
        throw InUse(path +
                    " is in use by another server. End that one, or name another file with world=FILE.");
    // SQLITE_ERROR counts as damage too: it is what a missing table or column gives.
    if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB || result == SQLITE_ERROR)
        throw damaged(sqlite3_errmsg(database.get()));
    if (result != SQLITE_OK)
        throw WorldFileError(path + ": " + sqlite3_errstr(result) +
                             ". See that it may be written and that the disk has room.");
}

WorldFileError WorldFile::damaged(const std::string &how) const
{
    return WorldFileError(path + " is damaged (" + how + "). Put a copy in its place and delete " + path +
                          "-wal, or begin anew with ./play --new-world.");
}

void WorldFile::Close::operator()(sqlite3 *database) const
{
    sqlite3_close(database);
}
