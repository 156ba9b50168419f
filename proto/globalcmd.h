#pragma once
#include <string>

// The numbers by which client and server name a command: a module and an action in it.
// The list itself stands in globalcmd.def.
inline constexpr int CMD_GAME_PUBLIC_BEGIN = 0x1100; // served before the game is entered
inline constexpr int CMD_GAME_LOGIC_BEGIN = 0x1200;

enum CommandModule : int {
#define MODULE(name, number) name = number,
#define ACTION(name, number, ...)
#include "proto/globalcmd.def"
#undef MODULE
#undef ACTION
};

enum CommandAction : int {
#define MODULE(name, number)
#define ACTION(name, number, ...) name = number,
#include "proto/globalcmd.def"
#undef MODULE
#undef ACTION
};

// For the log: "CMD_STORE_HOUSE CTS_USE_MARQUEE", or the bare numbers of a command that nobody knows.
std::string commandName(int module, int action);

// Whoever writes or reads a message calls this: globalcmd.def says which one a command carries, and an error
// ends whatever goes by another.
void mustCarry(int module, int action, const std::string &message);
