#include "engine/files/Files.h"
#include "localserver/Handlers.h"
#include "support/ServerProgram.h"
#include "support/Stranger.h"
#include <google/protobuf/io/coded_stream.h>
#include <google/protobuf/io/zero_copy_stream_impl_lite.h>
#include <random>

namespace
{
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

// Says something to the server, and hears all that it has to say to it.
class Talker
{
public:
    Talker(int port, const std::string &account) : port(port), account(account) { comeIn(); }

    void say(const CommandMessage &request)
    {
        latest = commandName(request.Cmd(), request.Action());
        line->say(request);
        line->say(CommandMessage(CMD_GAME_INIT, CTS_PLAYER_PROPERTY, role));
        for (;;) {
            auto heard = line->hear();
            if (!heard)
                return comeIn(); // the server couldn't read it
            parrot.hear(heard->ReadString());
            if (heard->Cmd() == CMD_GAME_INIT && heard->Action() == STC_PLAYER_PROPERTY_BACK)
                return;
        }
    }
    void sayAll(bool withWords)
    {
        for (const auto &[module, action] : handlers().requests()) {
            CommandMessage request(module, action, role);
            if (withWords)
                request.WriteBinary(parrot.say());
            say(request);
        }
    }

private:
    void comeIn()
    {
        line.emplace(port);
        ASSERT_FALSE(line->thrownOut()) << "the server has ended at " << latest;
        const auto who = line->logIn(account);
        role = who.roleid();
        ASSERT_TRUE(line->play(role, who.validatekey()));
    }
    const int port;
    const std::string account;
    std::string latest; // request
    std::int64_t role = 0;
    std::optional<Stranger> line;
    Parrot parrot;
};
}

// In the other tests client and server share a program. Only in the server's own does a rule that asks the
// phone's managers give itself away.
class RealServer : public testing::TestWithParam<int>
{
};

TEST_P(RealServer, AnswersEveryRequestWithoutAPhone)
{
    files().setSearchFolders({ASSETS});
    ServerProgram server(GetParam());
    ASSERT_TRUE(server.runs());
    for (const char *account : {"newcomer", "settled", "veteran"}) {
        Talker talker(server.port(), account);
        talker.sayAll(false);
        talker.sayAll(true);
    }
    EXPECT_TRUE(server.runs());
}

INSTANTIATE_TEST_SUITE_P(OnAnOrdinaryDayAndOnOneOfCheaperShops, RealServer, testing::Values(0, 6));
