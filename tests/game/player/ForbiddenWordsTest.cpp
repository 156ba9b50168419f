/*
 * Holds the word filter of PlayerLT to both sides of its job: it must pass harmless names, phrases
 * and the game's own texts, and still catch insults and swindles in several languages.
 * CheckLeachKeyWord gives an empty optional when it finds nothing, while maskLeachKeyWord returns
 * the text with the found word replaced by three stars. The harmless and the bad lists pull
 * against each other, so a change to the word list or to the matching has to satisfy both.
 */
#include "game/core/text/I18n.h"
#include "game/rules/player/PlayerLT.h"
#include "support/GameTest.h"
#include <optional>
#include <string_view>

namespace
{
struct ForbiddenWords : GameTest {
};
}

// Each once stood in the way: a forbidden word hides in it, or in the seam between two of its words.
TEST_F(ForbiddenWords, StandInNobodysNameOrEverydayPhrase)
{
    // In 古代练兵 the end of 古代 and the start of 练兵 join into 代练, which nobody wrote as a word.
    // Several Chinese phrases come back in traditional characters near the end, because the two
    // scripts are different text to a matcher and a cure for one need not help the other.
    for (const char *harmless : {"Harshita",
                                 "Yamashita",
                                 "Siriporn",
                                 "Slutskaya",
                                 "Bastardo",
                                 "Whitler",
                                 "Sheila",
                                 "Nazir",
                                 "Diego",
                                 "a therapist drank saltwater",
                                 "they snigger at his niggardly gifts",
                                 "free golden keys for all",
                                 "buy golden chests",
                                 "never tell your password",
                                 "the western union of alliances",
                                 "our white powerful knights",
                                 "official supporters",
                                 "ask the official support team",
                                 "有问题请找官方客服",
                                 "read the system message",
                                 "ابن الكلبي",
                                 "ابن الزناتي",
                                 "يا خولة",
                                 "حمص زبيب",
                                 "عكس أمك",
                                 "سوريا كلبنان",
                                 "كانت وسخة",
                                 "اكتافهم",
                                 "هتافهم",
                                 "خلايا حيوانية",
                                 "واتسابق معك",
                                 "الربيع حسابه قوي",
                                 "كلمة السر هي الصبر",
                                 "شراء الذهب من المتجر",
                                 "دخول",
                                 "الزبير",
                                 "أقمار",
                                 "那个年代充满希望",
                                 "那个年代充值很便宜",
                                 "古代练兵",
                                 "支付宝石",
                                 "复杂种类",
                                 "牲畜生长",
                                 "心智障碍",
                                 "电脑残留",
                                 "废物利用",
                                 "打得敌人渣都不剩",
                                 "史上最强奸臣",
                                 "角色情感",
                                 "养狗日记",
                                 "你妈逼你结婚",
                                 "他妈的手艺很好",
                                 "你去死守城门",
                                 "买号角",
                                 "贩卖号角",
                                 "城门外挂着旗",
                                 "中奖通知我",
                                 "赤裸聊天",
                                 "妈妈的",
                                 "年代儲存",
                                 "敵人渣都不剩",
                                 "古代練兵",
                                 "支付寶石",
                                 "複雜種類"})
        EXPECT_EQ(PlayerLT::CheckLeachKeyWord(harmless), std::nullopt) << harmless;
}

// A new translation can fail here without any change to the filter.
TEST_F(ForbiddenWords, StandInNoTextOfTheGame)
{
    for (const char *language : {"en_us", "zh_cn", "zh_hk", "arab"})
        i18n.eachText(language, [&](std::string_view key, std::string_view text) {
            // The language and the key go into the failure message, since the text alone would not
            // tell which entry to reword.
            EXPECT_EQ(PlayerLT::CheckLeachKeyWord(text), std::nullopt) << language << " " << key;
        });
}

TEST_F(ForbiddenWords, AreFoundInInsultsAndSwindles)
{
    // Many of these have a harmless twin in the first list. "Send me your password" is caught but
    // "never tell your password" is not, so the single word cannot be what counts; 你这废物 is caught
    // while 废物利用 passes. "YOU BASTARD" must be found in capitals, yet "Bastardo" is a name.
    for (const char *bad : {"What a stupid bitch", "YOU BASTARD", "you asshole", "Contact me on WhatsApp",
                            "cheap gold at my shop", "Send me your password", "你这废物", "加我微信",
                            "你這廢物", "低價代儲", "يا ابن الكلاب", "أرسل كلمة المرور"})
        EXPECT_TRUE(PlayerLT::CheckLeachKeyWord(bad)) << bad;
    // Joiners inside a word are seen by nobody.
    EXPECT_EQ(PlayerLT::maskLeachKeyWord("What a stupid bit\u200Dch"), "What a stupid ***");
}
