/*
 * Packs a command into a frame and back. A frame is a header of 16 bytes, with module, action and
 * target, and then the body up to its end. Writers append to the body, and readers move a position
 * through it by way of take(), which checks the bounds.
 */
#include "proto/CommandMessage.h"

namespace
{
constexpr std::size_t HeaderSize = 4 + 4 + 8;

// Numbers travel with their lowest byte first.
template <class T>
void put(std::string &to, T value)
{
    for (std::size_t i = 0; i < sizeof value; ++i)
        to.push_back(static_cast<char>(static_cast<std::uint64_t>(value) >> (8 * i)));
}

template <class T>
T get(std::string_view from)
{
    std::uint64_t value = 0;
    // Bytes that aren't there count as 0, so the empty view of a failed take() reads as 0.
    for (std::size_t i = 0; i < sizeof(T) && i < from.size(); ++i)
        value |= static_cast<std::uint64_t>(static_cast<std::uint8_t>(from[i])) << (8 * i);
    return static_cast<T>(value);
}
}

void CommandMessage::WriteByte(std::uint8_t value)
{
    put(body, value);
}

void CommandMessage::WriteInt(std::int64_t value)
{
    put(body, value);
}

void CommandMessage::WriteString(std::string_view text)
{
    // "ab" becomes 02 00 00 00 61 62.
    put(body, static_cast<std::uint32_t>(text.size()));
    body.append(text);
}

std::uint8_t CommandMessage::ReadByte()
{
    return get<std::uint8_t>(take(1));
}

std::int64_t CommandMessage::ReadInt()
{
    return get<std::int64_t>(take(8));
}

std::string_view CommandMessage::ReadBinary()
{
    return take(get<std::uint32_t>(take(4)));
}

std::string_view CommandMessage::take(std::size_t bytes)
{
    // The position never passes the body's size, so the subtraction can't wrap, as position +
    // bytes could. One failure makes all later reads fail.
    if (outOfData || bytes > body.size() - position) {
        outOfData = true;
        return {};
    }
    position += bytes;
    return std::string_view(body).substr(position - bytes, bytes);
}

std::string CommandMessage::encode() const
{
    std::string frame;
    frame.reserve(HeaderSize + body.size());
    put(frame, module);
    put(frame, action);
    put(frame, target);
    return frame += body;
}

std::optional<CommandMessage> CommandMessage::decode(std::string_view frame)
{
    if (frame.size() < HeaderSize)
        return std::nullopt;
    CommandMessage message(get<int>(frame), get<int>(frame.substr(4)), get<std::int64_t>(frame.substr(8)));
    message.body = frame.substr(HeaderSize);
    return message;
}
