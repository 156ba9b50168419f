#pragma once
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>

// What a state of the game's data consists of: the list "flist" that is installed with the app, and the one
// that comes with each update.
struct FileList {
    std::int64_t version = 0;
    std::int64_t bgkVersion = 0; // packages up to this number are part of the files
    // What fileCode() gives for each file's content, by its path from the data folder on.
    std::map<std::string, std::string> fileInfoList;
    std::string publisher, program; // by whose key it was signed, and the code that it was built with

    // By which two can tell that their files are the same; empty where there are none.
    std::string filesCode() const;
    // What a server says of the state by which it plays.
    std::string summary() const;
    std::string text() const;
    // Nothing when it is damaged or names a file outside of the data folder.
    static std::optional<FileList> parse(std::string_view text);
};

// The digest by which a file's content is known in the lists.
std::string fileCode(std::string_view content);

// What the publisher signs of a file: name, number and content together, so that nothing old can pass for
// something new.
std::string signedStatement(std::string_view name, std::int64_t number, std::string_view content);
