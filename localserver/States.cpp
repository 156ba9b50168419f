/*
 * Keeps one owner's messages in step with their stored bytes: parsed at first use, serialized
 * again when World stores, and parsed back from those bytes when a transaction fails.
 */
#include "localserver/States.h"

States::Entry &States::entry(const std::string &name, const google::protobuf::MessageLite &kind) const
{
    Entry &found = entries[name];
    if (!found.message) {
        std::unique_ptr<google::protobuf::MessageLite> message(kind.New());
        if (!message->ParseFromString(found.stored))
            throw WorldFileError("the stored " + name + " can't be read");
        found.message = std::move(message);
    }
    return found;
}

void States::addChanges(std::int64_t owner, std::vector<WorldFile::Row> &rows)
{
    if (!touched)
        return;
    // Being touched only means that a change was possible; equal bytes make no row.
    for (auto &[name, entry] : entries)
        if (entry.touched)
            if (std::string bytes = entry.message->SerializeAsString(); bytes != entry.stored)
                rows.push_back({owner, name, std::move(bytes)});
}

void States::keep(WorldFile::Row row)
{
    entries[row.name].stored = std::move(row.bytes);
}

void States::undo()
{
    // Touched entries have been parsed, since state marks them after entry returns, so message
    // isn't null.
    for (auto &[name, entry] : entries)
        if (std::exchange(entry.touched, false))
            entry.message->ParseFromString(entry.stored);
    touched = false;
}

void States::untouch()
{
    if (std::exchange(touched, false))
        for (auto &[name, entry] : entries)
            entry.touched = false;
}
