/*
 * Prepares a world in a folder of its own, starts the server as a child process on it, and learns
 * the web address from a file that the child writes. Questions then go over HTTP, and the
 * destructor ends the child before it removes the folder.
 */
#include "support/ServerProgram.h"
#include "engine/files/Files.h"
#include "game/core/constants/times.h"
#include "localserver/World.h"
#include "localserver/events/events.pb.h"
#include <chrono>
#include <csignal>
#include <gtest/gtest.h>
#include <httplib.h>
#include <nlohmann/json.hpp>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

ServerProgram::ServerProgram(int days, const std::string &path)
    : folder(testing::TempDir() + "server" + std::to_string(getpid()))
{
    std::filesystem::create_directories(folder);
    const std::string address = folder / "address", kingdom = folder / "world";
    {
        // The block closes the world before the child opens the same folder.
        World world(kingdom);
        world.transaction([&] {
            world.state<saved::Events>().set_founded(std::int64_t(world.now()) - days * ONE_DAY_SEC);
        });
    }
    program = fork();
    if (program == 0) {
        const std::string file = "address_file=" + address, world = "world=" + kingdom;
        setenv("ASAN_OPTIONS", "handle_abort=1", 1); // shows on what way it came there
        // Port 0 lets the system choose free ports. execl() returns only if it fails; _exit() then
        // ends the child without running the test program's cleanup a second time.
        execl(path.c_str(), "localserver", "port=0", "web_port=0", file.c_str(), world.c_str(), nullptr);
        _exit(1);
    }
    // Also ends when the child does, for instance because the path is wrong; the address then
    // stays empty.
    while (web.empty() && runs()) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        web = readFile(address).value_or("");
    }
}

ServerProgram::~ServerProgram()
{
    if (program) {
        kill(program, SIGKILL);
        waitpid(program, nullptr, 0);
    }
    std::filesystem::remove_all(folder);
}

bool ServerProgram::runs()
{
    // With WNOHANG, waitpid() gives 0 while the child runs and its id once it has ended. Zeroing
    // program keeps the destructor from signalling an id that may belong to another process by
    // then.
    if (program && waitpid(program, nullptr, WNOHANG) == program)
        program = 0;
    return program;
}

std::string ServerProgram::ask(const std::string &path) const
{
    const auto answer = httplib::Client("http://" + web).Get(path);
    return answer ? answer->body : "";
}

int ServerProgram::port() const
{
    return nlohmann::json::parse(ask("/ServerList")).front().at("Port");
}
