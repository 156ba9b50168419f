#pragma once
#include <compare>
#include <cstdint>

// What a thing is, and which one of its kind: 0 for goods that can be stacked, and for all of a kind
// together.
struct ObjectId {
    std::int64_t ObjectID = 0, PrivateID = 0;

    ObjectId() = default;
    ObjectId(std::int64_t kind, std::int64_t one = 0) : ObjectID(kind), PrivateID(one) {}
    // From a message.
    template <class Message>
    requires requires(const Message &m) { m.objectid() + m.privateid(); }
    explicit ObjectId(const Message &message) : ObjectId(message.objectid(), message.privateid()) {}
    auto operator<=>(const ObjectId &) const = default;
};
