/*
 * Takes protobuf messages apart by their wire format alone, without knowing their types, to list,
 * change, recombine or print their fields. Each walk reads tag after tag and first tries every
 * length-delimited block as a message of its own, by calling itself. When that fails the block
 * counts as plain text, so a text whose bytes happen to parse is handled as a message. The
 * functions at the end of each part start a walk at the top and choose what stands in for a body
 * that doesn't parse.
 */
#include "support/fields.h"
#include <bit>
#include <google/protobuf/io/coded_stream.h>
#include <google/protobuf/io/zero_copy_stream_impl_lite.h>
#include <google/protobuf/wire_format_lite.h>
#include <gtest/gtest.h>
#include <optional>
#include <sstream>

namespace
{
using google::protobuf::internal::WireFormatLite;
using google::protobuf::io::CodedInputStream;
using google::protobuf::io::CodedOutputStream;

// What differs stays different. A number that is no flag and no kind moves far enough to be seen, also where
// it is a time that is left.
std::uint64_t other(std::uint64_t number)
{
    // Small numbers stay below 16: 0 and 1 change places, 6 becomes 7. From there on they step
    // forward, so 16 becomes 32.
    return number < 16 ? number ^ 1 : number + 16;
}

// Nothing for what is no message.
std::optional<std::string> rewrite(std::string_view message, const std::string &above, const IsMeant &isMeant,
                                   bool moves = false)
{
    // The tag of the last block that was read. Numbers in between don't touch it, so they don't
    // end a list.
    std::uint32_t list = 0;
    std::string former; // of its entries
    CodedInputStream from(reinterpret_cast<const std::uint8_t *>(message.data()), int(message.size()));
    std::string result;
    google::protobuf::io::StringOutputStream stream(&result);
    CodedOutputStream to(&stream);
    while (const std::uint32_t tag = from.ReadTag()) {
        const std::string field = above + std::to_string(WireFormatLite::GetTagFieldNumber(tag));
        to.WriteTag(tag);
        std::uint64_t number = 0;
        std::uint32_t small = 0;
        std::string block;
        switch (WireFormatLite::GetTagWireType(tag)) {
        case WireFormatLite::WIRETYPE_VARINT:
            if (!from.ReadVarint64(&number))
                return {};
            to.WriteVarint64(isMeant(field) ? other(number) : number);
            break;
        case WireFormatLite::WIRETYPE_FIXED64:
            if (!from.ReadLittleEndian64(&number))
                return {};
            // The wire doesn't tell what a fixed field holds; it is taken for a double here and
            // for a float below, so 2.5 becomes 3.5.
            to.WriteLittleEndian64(
                isMeant(field) ? std::bit_cast<std::uint64_t>(std::bit_cast<double>(number) + 1) : number);
            break;
        case WireFormatLite::WIRETYPE_FIXED32:
            if (!from.ReadLittleEndian32(&small))
                return {};
            to.WriteLittleEndian32(
                isMeant(field) ? std::bit_cast<std::uint32_t>(std::bit_cast<float>(small) + 1) : small);
            break;
        case WireFormatLite::WIRETYPE_LENGTH_DELIMITED:
            if (!from.ReadVarint32(&small) || !from.ReadString(&block, int(small)))
                return {};
            // The block itself is put to isMeant only if it is no message. An empty block parses
            // as an empty message, so an empty text is neither asked about nor changed.
            if (const auto inner = rewrite(block, field + ".", isMeant, moves))
                block = *inner;
            else if (isMeant(field))
                block += "7";
            // Another tag begins another list, whose first entry counts as its own predecessor.
            // When the entries move, each swap writes the former block and keeps the present one
            // for the next turn: A, B, C come out as A, A, B, and a block that stands alone stays
            // as it is.
            if (std::exchange(list, tag) != tag)
                former = block;
            if (moves)
                block.swap(former);
            to.WriteVarint32(std::uint32_t(block.size()));
            to.WriteString(block);
            break;
        default:
            return {};
        }
    }
    // The coded stream reserves more of the string than it has filled. Without giving the rest
    // back before the copy below, the result would end in bytes that nobody wrote.
    to.Trim();
    // ReadTag gives 0 at the end but also at a broken tag, and only this call tells the two apart.
    return from.ConsumedEntireMessage() ? std::optional(result) : std::nullopt;
}
}

std::set<std::string> fieldsIn(std::string_view message)
{
    std::set<std::string> fields;
    // The rewriting is run only for its questions: each field's name is noted, the answer is
    // always no, and the result is dropped. The set merges the entries of a list.
    rewrite(message, "", [&](const std::string &field) {
        fields.insert(field);
        return false;
    });
    return fields;
}

CommandMessage withChanged(CommandMessage message, const IsMeant &isMeant, bool moves)
{
    const std::string_view body = message.ReadBinary();
    CommandMessage changed(message.Cmd(), message.Action());
    // A body that doesn't parse goes into the new message as it was, whatever isMeant would say.
    changed.WriteBinary(rewrite(body, "", isMeant, moves).value_or(std::string(body)));
    return changed;
}

namespace
{
std::string asField(int number, const std::string &block)
{
    std::string field;
    google::protobuf::io::StringOutputStream stream(&field);
    CodedOutputStream to(&stream);
    to.WriteTag(WireFormatLite::MakeTag(number, WireFormatLite::WIRETYPE_LENGTH_DELIMITED));
    to.WriteVarint32(std::uint32_t(block.size()));
    to.WriteString(block);
    to.Trim();
    return field;
}

std::string asField(int number, std::uint64_t value)
{
    std::string field;
    google::protobuf::io::StringOutputStream stream(&field);
    CodedOutputStream to(&stream);
    to.WriteTag(WireFormatLite::MakeTag(number, WireFormatLite::WIRETYPE_VARINT));
    to.WriteVarint64(value);
    to.Trim();
    return field;
}

// One message with the value in each of the fields 1 to 12, so 5 gives "1: 5, 2: 5" and so on up
// to "12: 5". It fits whichever of these fields a receiver reads as a number.
std::string inEveryField(std::uint64_t value)
{
    constexpr int Fields = 12;
    std::string order;
    for (int number = 1; number <= Fields; ++number)
        order += asField(number, value);
    return order;
}

using Wrap = std::function<std::string(const std::string &)>;

// Nothing for what is no message.
std::optional<std::set<std::string>> partsOf(std::string_view message, const Wrap &wrap)
{
    CodedInputStream from(reinterpret_cast<const std::uint8_t *>(message.data()), int(message.size()));
    std::set<std::string> orders;
    while (const std::uint32_t tag = from.ReadTag()) {
        const int field = WireFormatLite::GetTagFieldNumber(tag);
        std::uint64_t number = 0;
        std::uint32_t size = 0;
        std::string block;
        // Only numbers of the varint type become orders; fixed ones are skipped at the end of this
        // chain.
        if (WireFormatLite::GetTagWireType(tag) == WireFormatLite::WIRETYPE_VARINT) {
            if (!from.ReadVarint64(&number))
                return {};
            // Two orders for each number. In "3: {2: 5}" the 5 gives "3: {2: 5}" without any
            // neighbours, and also the message that has 5 in every field.
            orders.insert({wrap(asField(field, number)), inEveryField(number)});
        } else if (WireFormatLite::GetTagWireType(tag) == WireFormatLite::WIRETYPE_LENGTH_DELIMITED) {
            if (!from.ReadVarint32(&size) || !from.ReadString(&block, int(size)))
                return {};
            // Each level puts its own field around what the level below hands up, then passes it
            // to the wrap of the level above, so the path is rebuilt from the inside out.
            if (auto inner =
                    partsOf(block, [&](const std::string &part) { return wrap(asField(field, part)); })) {
                // The block goes in bare, without the field that held it. A text gives no order,
                // but an empty block counts as a message and adds an empty one.
                orders.insert(block);
                orders.merge(*inner);
            }
        } else if (!WireFormatLite::SkipField(&from, tag))
            return {};
    }
    return from.ConsumedEntireMessage() ? std::optional(orders) : std::nullopt;
}
}

std::set<std::string> ordersAbout(std::string_view message)
{
    // The outermost level has nothing around it, so its wrap hands the part back unchanged.
    return partsOf(message, [](const std::string &whole) { return whole; }).value_or(std::set<std::string>());
}

namespace
{
// Nothing for what is no message.
std::optional<std::string> inWords(std::string_view message)
{
    CodedInputStream from(reinterpret_cast<const std::uint8_t *>(message.data()), int(message.size()));
    std::ostringstream out;
    while (const std::uint32_t tag = from.ReadTag()) {
        // The position is 0 until something is written, which keeps the comma away from the first
        // field.
        out << (out.tellp() ? ", " : "") << WireFormatLite::GetTagFieldNumber(tag) << ": ";
        std::uint64_t number = 0;
        std::uint32_t small = 0;
        std::string block;
        switch (WireFormatLite::GetTagWireType(tag)) {
        case WireFormatLite::WIRETYPE_VARINT:
            if (!from.ReadVarint64(&number))
                return {};
            // Protobuf sends a negative int32 or int64 as 64 bits in two's complement; read as
            // signed it shows as -1 and not as 18446744073709551615.
            out << std::int64_t(number);
            break;
        case WireFormatLite::WIRETYPE_FIXED64:
            if (!from.ReadLittleEndian64(&number))
                return {};
            out << std::bit_cast<double>(number);
            break;
        case WireFormatLite::WIRETYPE_FIXED32:
            if (!from.ReadLittleEndian32(&small))
                return {};
            out << std::bit_cast<float>(small);
            break;
        case WireFormatLite::WIRETYPE_LENGTH_DELIMITED:
            if (!from.ReadVarint32(&small) || !from.ReadString(&block, int(small)))
                return {};
            // An empty block would parse as a message with no fields; it is written as an empty
            // text instead.
            if (const auto inner = inWords(block); inner && !inner->empty())
                out << '{' << *inner << '}';
            else
                out << '"' << block << '"';
            break;
        default:
            return {};
        }
    }
    return from.ConsumedEntireMessage() ? std::optional(out.str()) : std::nullopt;
}
}

std::string written(std::string_view message)
{
    return inWords(message).value_or(testing::PrintToString(std::string(message)));
}
