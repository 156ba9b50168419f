#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// One command on its way between client and server: which module and action it is for, whom it concerns,
// and a body of values that are read in the order in which they were written.
//
// Reading past the end gives 0 or "" and marks the message as failed(); nothing outside the body is touched.
class CommandMessage
{
public:
    CommandMessage() = default;
    CommandMessage(int module, int action, std::int64_t target = 0)
        : module(module), action(action), target(target)
    {
    }

    int Cmd() const { return module; }
    int Action() const { return action; }
    std::int64_t TargetID() const { return target; }

    void WriteByte(std::uint8_t);
    void WriteInt(std::int64_t);
    void WriteString(std::string_view);
    void WriteBinary(std::string_view block) { WriteString(block); }

    std::uint8_t ReadByte();
    std::int64_t ReadInt();
    std::string ReadString() { return std::string(ReadBinary()); }
    // The block stays inside the message: use it while the message lives.
    std::string_view ReadBinary();

    bool empty() const { return body.empty(); }
    bool failed() const { return outOfData; }

    // What goes over the socket, and back; nothing if it is no message.
    std::string encode() const;
    static std::optional<CommandMessage> decode(std::string_view frame);

private:
    std::string_view take(std::size_t bytes);

    int module = 0, action = 0;
    std::int64_t target = 0;
    std::string body;
    std::size_t position = 0;
    bool outOfData = false;
};
