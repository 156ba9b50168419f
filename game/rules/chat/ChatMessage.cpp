/*
 * Puts a chat line into a message and takes it out again, field by field. Nothing in the message
 * names the fields, so write and readLine must keep the same order and widths, and change
 * together.
 */
#include "game/rules/chat/ChatMessage.h"
#include "proto/CommandMessage.h"

void write(CommandMessage &body, const ChatMessage &line, Writer writer)
{
    body.WriteByte(std::uint8_t(line.chatType));
    body.WriteByte(std::uint8_t(line.chatFormal));
    body.WriteInt(line.playerID);
    body.WriteString(line.name);
    body.WriteString(line.content);
    // The time goes here or after the icon, never in both places.
    if (writer == Writer::Server)
        body.WriteString(line.sendTime);
    // Cut to one byte: 256 would be written as 0.
    body.WriteByte(std::uint8_t(line.vipLevel));
    body.WriteInt(line.messageId);
    body.WriteByte(line.vipActivation);
    body.WriteString(line.allianceName);
    body.WriteInt(line.alliancePost);
    body.WriteInt(line.allianceID);
    body.WriteInt(line.icon);
    if (writer == Writer::Phone)
        body.WriteString(line.sendTime);
    body.WriteInt(line.bubbleID);
}

// The writer is whoever wrote the message, not whoever reads it. table_content and number don't
// travel and keep their defaults.
ChatMessage readLine(CommandMessage &body, Writer writer)
{
    ChatMessage line;
    line.chatType = ChatType(body.ReadByte());
    line.chatFormal = ChatFormal(body.ReadByte());
    line.playerID = body.ReadInt();
    line.name = body.ReadString();
    line.content = body.ReadString();
    if (writer == Writer::Server)
        line.sendTime = body.ReadString();
    line.vipLevel = body.ReadByte();
    line.messageId = body.ReadInt();
    line.vipActivation = body.ReadByte();
    line.allianceName = body.ReadString();
    line.alliancePost = int(body.ReadInt());
    line.allianceID = body.ReadInt();
    line.icon = int(body.ReadInt());
    if (writer == Writer::Phone)
        line.sendTime = body.ReadString();
    line.bubbleID = int(body.ReadInt());
    return line;
}
