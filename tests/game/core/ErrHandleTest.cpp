/*
 * Checks which message box an error code leads to, and where its button goes. The fixture loads a
 * small text table into the shared i18n and catches the box instead of showing it.
 */
#include "game/core/ErrHandle.h"
#include "game/core/text/I18n.h"
#include <gtest/gtest.h>
#include <string>

namespace
{
class Refusal : public testing::Test
{
protected:
    void SetUp() override
    {
        // Keys and texts alternate, each ended by a zero byte. The byte is added as a std::string
        // of length one, because a literal holding it would count as empty.
        std::string texts;
        for (const char *piece :
             {"tip_errdefine_102", "no gold", "tip_errdefine_104", "no silver", "hero_max_num", "heroes",
              "tip_errdefine_1018", "too many", "btn_title_getresource", "more", "tip_errdefine_1400", "shop",
              "tip_error_recharge_title", "buy"})
            texts += piece + std::string(1, '\0');
        i18n.load("en_us", texts);
        screens().showMessage = [this](const MessageBox &box) { shown = box; };
    }

    MessageBox shown;
};
}

TEST_F(Refusal, SaysWhatIsWrong)
{
    struct Case {
        int code;
        const char *description, *content, *button;
    };
    // A caller's description replaces the text for 102 but not the one for Err_Hero_MaxCount. A
    // code without a text shows its number, and the last two open no box.
    for (const Case &c :
         {Case{102, "", "no gold", ""}, Case{102, "yours", "yours", ""},
          Case{Err_Hero_MaxCount, "yours", "heroes", ""}, Case{Err_money, "", "no silver", "more"},
          Case{Err_Shop_Cond, "", "shop", "buy"}, Case{4711, "", "errcode=4711", ""},
          Case{Task_Status_Error, "", "", ""}, Case{Err_Building_Tag_Engaged, "", "", ""}}) {
        SCOPED_TRACE(c.code);
        // Emptied each time, or a silent code would be judged by the previous box.
        shown = {};
        ErrHandle::Handle(c.code, c.description);
        EXPECT_EQ(shown.content, c.content);
        EXPECT_EQ(shown.btnTitle, c.button);
    }
}

TEST_F(Refusal, LeadsToWhereMoreIs)
{
    int category = 0;
    screens().openGetResource = [&](int asked) { category = asked; };
    ErrHandle::Handle(Err_money);
    // The callback belongs to the box that Handle has just shown, so Handle has to run first.
    shown.callback();
    EXPECT_EQ(category, 341);
}
