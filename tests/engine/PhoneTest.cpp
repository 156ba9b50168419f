/*
 * Checks the cipher and the phone's services for login, payment and alerts. standIn() plays the
 * phone's side: it holds the accounts and prices, shows the open alert and presses its buttons,
 * which count from 1. Login and logout answer only when the scheduler advances, so the tests step
 * it before they look. Callbacks are plain members that each test sets for itself.
 */
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/phone/Cipher.h"
#include "engine/phone/StandIn.h"
#include "engine/time/Scheduler.h"
#include <gtest/gtest.h>
#include <optional>
#include <string>
#include <vector>

TEST(Cipher, KnownValueAndBack)
{
    EXPECT_EQ(rc4("Key", "Plaintext"), "\xbb\xf3\x16\xe8\xd9\x40\xaf\x0a\xd3");
    // encipher() and decipher() take their key from the settings, so it has to be set before them.
    // Their text is the bytes of rc4() in hexadecimal.
    settings().set("cipher_key", "Key");
    EXPECT_EQ(encipher("Plaintext"), "bbf316e8d940af0ad3");
    EXPECT_EQ(decipher("bbf316e8d940af0ad3"), "Plaintext");
    // Three digits do not make whole bytes, and z is not a hexadecimal digit; both give no value
    // instead of a wrong text.
    EXPECT_EQ(decipher("bbf"), std::nullopt);
    EXPECT_EQ(decipher("zz"), std::nullopt);
    EXPECT_EQ(decipher(""), "");
}

TEST(Phone, AnswersALoginAtTheNextFrame)
{
    std::string openId;
    phone().login.loggedIn = [&](const LoginService::Account &account) { openId = account.openId; };
    settings().set("open_id", "tester");
    phone().login.logIn();
    // logIn() has only asked so far. The answer waits for the scheduler, even across
    // dropDelayed().
    EXPECT_EQ(openId, "");
    scheduler().dropDelayed(); // a game that is torn down still hears of it
    scheduler().advance(0.1);
    EXPECT_EQ(openId, "tester");
}

TEST(Phone, AsksBeforeItPays)
{
    std::vector<std::string> heard;
    standIn().prices = {{"gold1", "4.99", "$", "USD"}};
    phone().store.paid = [&](const StoreService::Purchase &p) {
        heard.push_back(p.product + " " + std::to_string(p.shopId) + " " + std::to_string(int(p.price)));
    };
    phone().store.failed = [&](const std::string &reason) { heard.push_back(reason); };
    // Button 1 buys and button 2 refuses, which arrives as a failure with its reason. The 4 in the
    // first entry is 4.99 cut to an int.
    for (const int button : {1, 2}) {
        phone().store.pay("gold1", 7);
        ASSERT_TRUE(standIn().alert);
        standIn().press(button);
        EXPECT_FALSE(standIn().alert);
    }
    EXPECT_EQ(heard, (std::vector<std::string>{"gold1 7 4", "phone_pay_failed"}));
    EXPECT_EQ(phone().store.priceList(), "gold1__4.99__$");
}

TEST(Phone, BackKeyAnswersTheOpenAlertAndNothingBehindIt)
{
    int pressed = 0;
    // The back key counts as the last button here, so "no" gives 2.
    phone().alert.show("Leave?", "", {"yes", "no"}, [&](int button) { pressed = button; });
    EXPECT_TRUE(phone().alert.takeBackKey());
    EXPECT_EQ(pressed, 2);
    EXPECT_FALSE(phone().alert.takeBackKey()); // the next one is for the screen
}

TEST(Phone, TheAccountThatLeftIsTheFirstChoiceAndTheBackKeysOwn)
{
    standIn().accounts = {"player1", "second"};
    const struct {
        const char *account;
        // The account that left goes to the front and is not listed twice: "second" moves up from
        // its old place, while the unknown "bob" is added.
        std::vector<std::string> choice;
    } cases[] = {{"bob", {"bob", "player1", "second"}}, {"second", {"second", "player1"}}};
    for (const auto &[account, choice] : cases) {
        settings().set("open_id", account);
        phone().login.logOut();
        scheduler().advance(0.1);
        ASSERT_TRUE(standIn().alert);
        EXPECT_EQ(standIn().alert->buttons, choice);
        // Unlike in the plain alert above, the back key chooses the first button here, so the
        // account stays as it was.
        phone().alert.takeBackKey();
        EXPECT_EQ(settings().text("open_id"), account);
    }
}

TEST(Phone, RemembersWhoPlaysOnIt)
{
    std::string playing;
    phone().login.loggedIn = [&](const LoginService::Account &account) { playing = account.openId; };
    // Plays a new start: the settings are emptied and the preferences read again, so what is still
    // known afterwards must have been stored.
    const auto startAnew = [] {
        settings() = Settings();
        preferences().reload();
    };
    const auto logIn = [&] {
        phone().login.logIn();
        scheduler().advance(0.1);
        return playing;
    };
    standIn().accounts = {"player1", "player2"};
    EXPECT_EQ(logIn(), "player1");
    phone().login.logOut();
    scheduler().advance(0.1);
    // player1 has just left and stands first, so button 2 is player2.
    standIn().press(2);
    EXPECT_EQ(logIn(), "player2");
    startAnew();
    EXPECT_EQ(logIn(), "player2");
    phone().login.logOut();
    scheduler().advance(0.1);
    EXPECT_EQ(standIn().alert->buttons.front(), "player2") << "offered first";
    // An account named in the settings goes before the remembered one.
    settings().set("open_id", "bob");
    EXPECT_EQ(logIn(), "bob") << "who is named at the start";
}
