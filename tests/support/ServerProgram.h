#pragma once
#include <filesystem>
#include <string>

// The game server as players start it: a program of its own. The kingdom that it keeps was founded some days
// ago.
class ServerProgram
{
public:
    explicit ServerProgram(int days = 0, const std::string &program = "localserver");
    ~ServerProgram();
    ServerProgram(const ServerProgram &) = delete;

    // False once it has ended by itself.
    bool runs();
    // Where its web side is, as the game's --server takes it, and what a path there answers.
    const std::string &address() const { return web; }
    std::string ask(const std::string &path) const;
    // Where the game connects.
    int port() const;

private:
    const std::filesystem::path folder;
    int program = 0;
    std::string web;
};
