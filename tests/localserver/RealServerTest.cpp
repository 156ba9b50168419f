/*
 * Runs the server as a program of its own and reaches it through its port. One test sends every
 * request that the handlers know, first bare and then with words, and expects the server to
 * outlive them; the other pays for a pack over HTTP and expects the buyer to be credited.
 */
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/phone/Cipher.h"
#include "engine/phone/StoreReceipt.h"
#include "localserver/Handlers.h"
#include "support/Parrot.h"
#include "support/ServerProgram.h"
#include "support/Stranger.h"
#include <httplib.h>
#include <optional>
#include <string>

namespace
{
// Says something to the server, and hears all that it has to say to it.
class Talker
{
public:
    Talker(int port, const std::string &account) : port(port), account(account) { comeIn(); }

    void say(const CommandMessage &request)
    {
        latest = commandName(request.Cmd(), request.Action());
        line->say(request);
        // A request may bring no answer, one or several, so nothing in them tells when the server
        // is done. This second request has a known answer, and hearing it ends the wait.
        line->say(CommandMessage(CMD_GAME_INIT, CTS_PLAYER_PROPERTY, role));
        for (;;) {
            // No message means that the line is gone. Coming in again shows whether the server
            // still runs, and if not, latest names the request at which it ended.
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

// In the other tests client and server share a program.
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
        // Comes second, because by now the parrot has heard the answers of the first round.
        talker.sayAll(true);
    }
    EXPECT_TRUE(server.runs());
}

INSTANTIATE_TEST_SUITE_P(OnAnOrdinaryDayAndOnOneOfCheaperShops, RealServer, testing::Values(0, 6));

TEST(ServerStartedByItself, CreditsWhatAFriendBuys)
{
    constexpr int Pack = 123005;
    settings().set("cipher_key", "local"); // as ./play does for the game; the host names no key
    const ServerProgram server;
    // The login yields a role to pay for. The Stranger is a temporary and gone after this
    // statement, so the friend isn't connected when the payment arrives.
    const std::string friendsRole = std::to_string(Stranger(server.port()).logIn("bob").roleid());
    const std::string paid =
        friendsRole + "," + issueReceipt("velmora.usd4.99", Pack) + "," + std::to_string(Pack) + ",4";
    const auto answer = httplib::Client("http://" + server.address())
                            .Post("/qelphp/verifyIAPReceipt.v2.php", httplib::Params{{"p", encipher(paid)}});
    ASSERT_TRUE(answer);
    EXPECT_EQ(answer->body, "credited");
}
