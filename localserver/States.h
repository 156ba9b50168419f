#pragma once
#include "localserver/WorldFile.h"
#include <google/protobuf/message_lite.h>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

// All that is kept of one owner, a player or the kingdom: a message of each kind that a feature asks for.
// Whoever asks for one that he may change has it looked at when the transaction ends, so references to them
// aren't kept from one request to the next.
class States
{
public:
    template <class Message>
    Message &state()
    {
        Entry &found = entry<Message>();
        touched = found.touched = true;
        return static_cast<Message &>(*found.message);
    }
    template <class Message>
    const Message &state() const
    {
        return static_cast<const Message &>(*entry<Message>().message);
    }

private:
    friend class World;
    struct Entry {
        std::string stored;
        std::unique_ptr<google::protobuf::MessageLite> message; // read when somebody first asks
        bool touched = false;
    };

    template <class Message>
    Entry &entry() const
    {
        static const std::string name = Message::default_instance().GetTypeName();
        return entry(name, Message::default_instance());
    }
    Entry &entry(const std::string &name, const google::protobuf::MessageLite &kind) const;

    void addChanges(std::int64_t owner, std::vector<WorldFile::Row> &);
    // The row is what the file holds now.
    void keep(WorldFile::Row);
    // Back to what the file holds.
    void undo();
    void untouch();
    bool isTouched() const { return touched; }

    mutable std::unordered_map<std::string, Entry> entries;
    bool touched = false; // any of them
};
