#pragma once
#include <google/protobuf/io/coded_stream.h>
#include <google/protobuf/io/zero_copy_stream_impl_lite.h>
#include <random>
#include <string>
#include <vector>

// Who doesn't know what a request wants says what he has heard: there is a number and a part of some message
// in each field of a body, and the server takes what it can read.
class Parrot
{
public:
    // False when it isn't a message.
    bool hear(const std::string &message)
    {
        google::protobuf::io::CodedInputStream bytes(reinterpret_cast<const std::uint8_t *>(message.data()),
                                                     int(message.size()));
        while (const std::uint32_t tag = bytes.ReadTag()) {
            std::uint64_t number = 0;
            std::string part;
            const bool readable = tag % 8 == Number  ? bytes.ReadVarint64(&number)
                                  : tag % 8 == Eight ? bytes.ReadLittleEndian64(&number)
                                  : tag % 8 == Part
                                      ? bytes.ReadVarint64(&number) && bytes.ReadString(&part, int(number))
                                      : false;
            if (!readable)
                return false;
            if (tag % 8 == Number)
                numbers.push_back(number);
            if (tag % 8 == Part && part.size() < 30 && hear(part))
                parts.push_back(part);
        }
        return bytes.ConsumedEntireMessage();
    }
    std::string say()
    {
        constexpr int Fields = 20;
        std::string body;
        google::protobuf::io::StringOutputStream stream(&body);
        google::protobuf::io::CodedOutputStream bytes(&stream);
        for (int field = 1; field <= Fields; ++field) {
            bytes.WriteTag(std::uint32_t(field * 8 + Number));
            bytes.WriteVarint64(numbers[random() % numbers.size()]);
            const std::string &part = parts[random() % parts.size()];
            bytes.WriteTag(std::uint32_t(field * 8 + Part));
            bytes.WriteVarint32(std::uint32_t(part.size()));
            bytes.WriteString(part);
        }
        bytes.Trim();
        return body;
    }

private:
    enum { Number, Eight, Part };
    std::vector<std::uint64_t> numbers{0, 1, 2};
    std::vector<std::string> parts{""};
    std::mt19937 random{1};
};
