"""The numbered gift mails: what each is called, what it says, and the adviser's word about it.

101 and 104 to 123 come with the castle's levels 2 and 3 to 22; 102 greets a new ruler; 103 follows the tutorial.
The adviser keeps quiet about the others: 200 is for gift codes and invitations, and 201 to 205 bring what was left in
something that has ended.
"""


def castle_words(languages, level):
    return [text.format(level) for text in languages]


CASTLE_TITLE = ("Castle level {0}", "城堡升至{0}级", "城堡升至{0}級", "القلعة في المستوى {0}")
CASTLE_TEXT = ("Your castle has reached level {0}. The people send you these gifts.", "你的城堡已升至{0}级，百姓送来了贺礼。",
               "你的城堡已升至{0}級，百姓送來了賀禮。", "بلغت قلعتك المستوى {0}، وأرسل إليك الناس هذه الهدايا.")
# The letters of levels 5 and 6 tell it, too.
CASTLE_WAR = (" From level 6 on, other rulers can attack your city, and you theirs.",
              "从6级起，其他领主可以攻击你的城市，你也可以攻击他们的城市。", "從6級起，其他領主可以攻擊你的城市，你也可以攻擊他們的城市。",
              " وابتداءً من المستوى 6 يستطيع الحكام الآخرون مهاجمة مدينتك، وتستطيع مهاجمة مدنهم.")
# She takes them in turn.
CASTLE_COMMENTS = [
    ("Level {0} already, my lord! A gift waits in your mail.", "已经{0}级了，大人！邮件里有一份礼物等着您。",
     "已經{0}級了，大人！郵件裡有一份禮物等著您。", "المستوى {0} بهذه السرعة يا مولاي! هدية تنتظرك في بريدك."),
    ("A castle of level {0} is seen from afar. Look what the people have sent by mail!", "{0}级的城堡远远就能望见。快看看百姓寄来了什么！",
     "{0}級的城堡遠遠就能望見。快看看百姓寄來了什麼！", "قلعة في المستوى {0} تُرى من بعيد. انظر ماذا أرسل الناس بالبريد!"),
    ("Our neighbours envy a castle of level {0}. Take the gift from your mail, and mind the walls.",
     "邻邦都羡慕我们{0}级的城堡。收下邮件里的礼物，也别忘了加固城墙。", "鄰邦都羨慕我們{0}級的城堡。收下郵件裡的禮物，也別忘了加固城牆。",
     "جيراننا يحسدوننا على قلعة في المستوى {0}. خذ الهدية من بريدك، ولا تغفل عن الأسوار."),
]
OTHERS = {
    101: (castle_words(CASTLE_TITLE, 2),
          ("Your castle has reached level 2. The people send you these gifts, and the smith has put the makings of a weapon "
           "into your store, and gold to forge it at once.",
           "你的城堡已升至2级，百姓送来了贺礼。铁匠也把打造武器的材料和加急用的金币放进了你的仓库。",
           "你的城堡已升至2級，百姓送來了賀禮。鐵匠也把打造武器的材料和加急用的金幣放進了你的倉庫。",
           "بلغت قلعتك المستوى 2، وأرسل إليك الناس هذه الهدايا. ووضع الحداد في مخزنك مواد سلاح وذهبًا لتعجيله."),
          castle_words(CASTLE_COMMENTS[0], 2)),
    102: (("Welcome to the kingdom", "欢迎来到王国", "歡迎來到王國", "مرحبًا بك في المملكة"),
          ("May your city flourish. A carrier pigeon takes a present to a friend.", "愿你的城市繁荣昌盛。信鸽可以为朋友捎去礼物。",
           "願你的城市繁榮昌盛。信鴿可以為朋友捎去禮物。", "لتزدهر مدينتك. الحمامة الزاجلة تحمل هدية إلى صديق."),
          ("Welcome, my lord! Your first letter has come, and it isn't empty.", "欢迎，大人！您的第一封信到了，里面还有礼物。",
           "歡迎，大人！您的第一封信到了，裡面還有禮物。", "أهلًا بك يا مولاي! وصلت رسالتك الأولى، وليست فارغة.")),
    103: (("The first steps are done", "新手引导完成", "新手教學完成", "تمت الخطوات الأولى"),
          ("You have learnt to build, to train and to fight. This will help you along.", "你已学会建造、训练和战斗，这些物资将助你前行。",
           "你已學會建造、訓練和戰鬥，這些物資將助你前行。", "تعلمت البناء والتدريب والقتال، وهذا سيعينك على المضي."),
          ("You need me less than I feared! I have put a little something into your mail.", "您比我想的更能干！我在您的邮件里放了一点心意。",
           "您比我想的更能幹！我在您的郵件裡放了一點心意。", "حاجتك إليّ أقل مما ظننت! وضعت لك شيئًا صغيرًا في بريدك.")),
    200: (("Your present", "你的礼物", "你的禮物", "هديتك"),
          ("Thank you for playing. Here is what you were promised.", "感谢你的支持，请收下这份礼物。", "感謝你的支持，請收下這份禮物。",
           "شكرًا لأنك تلعب معنا. إليك ما وُعدت به.")),
    201: (("Your last presents as a newcomer", "新手活动未领取的礼物", "新手活動未領取的禮物", "هداياك الباقية من فعالية المبتدئين"),
          ("The event for newcomers is over. You had earned these presents, but not taken them.",
           "新手活动已结束。这些是你已达成但尚未领取的礼物。", "新手活動已結束。這些是你已達成但尚未領取的禮物。",
           "انتهت فعالية المبتدئين. هذه هدايا استحققتها ولم تأخذها.")),
    202: (("Your last festival boxes", "未开启的庆典宝盒", "未開啟的慶典寶盒", "صناديقك الباقية من المهرجان"),
          ("The Festival of boxes is over. Your points were enough for more boxes, so we have opened them for you. This lay in them.",
           "宝盒庆典已结束。你的积分还能开启宝盒，我们已替你打开，里面的奖品在此。", "寶盒慶典已結束。你的積分還能開啟寶盒，我們已替你打開，裡面的獎品在此。",
           "انتهى مهرجان الصناديق، وكانت نقاطك تكفي لصناديق أخرى ففتحناها لك. هذا ما وجدناه فيها.")),
    203: (("The last chests of your to-do list", "待办中未开启的宝箱", "待辦中未開啟的寶箱", "صناديقك الباقية من قائمة اليوم"),
          ("A new day has begun. You had earned these chests, but not opened them.", "新的一天开始了。这些是你已达成但尚未开启的宝箱奖励。",
           "新的一天開始了。這些是你已達成但尚未開啟的寶箱獎勵。", "بدأ يوم جديد. هذا ما في صناديق استحققتها ولم تفتحها.")),
    204: (("Your alliance's gifts of the day", "当日的联盟礼物", "當日的聯盟禮物", "هدايا اليوم من تحالفك"),
          ("Your alliance had earned these gifts, and you hadn't taken yours.",
           "这些是联盟已达成但你尚未领取的礼物。", "這些是聯盟已達成但你尚未領取的禮物。",
           "هذه هدايا استحقها تحالفك ولم تأخذ نصيبك منها.")),
    205: (("Gift boxes of your alliance", "联盟礼物宝箱", "聯盟禮物寶箱", "صناديق هدايا تحالفك"),
          ("These boxes waited for you in vain. Take them with you, and open them whenever you like.",
           "这些宝箱一直没有等到你。请收下，随时都可以打开。", "這些寶箱一直沒有等到你。請收下，隨時都可以打開。",
           "انتظرتك هذه الصناديق طويلًا. خذها معك وافتحها متى شئت.")),
}


def castle(level):
    text = [words + war for words, war in zip(CASTLE_TEXT, CASTLE_WAR)] if level in (5, 6) else CASTLE_TEXT
    return [castle_words(words, level)
            for words in (CASTLE_TITLE, text, CASTLE_COMMENTS[(level + 1) % len(CASTLE_COMMENTS)])]


def texts():
    gifts = {**OTHERS, **{101 + level: castle(level) for level in range(3, 23)}}
    for gift, words in gifts.items():
        for part, languages in zip(("title", "desc", "comment"), words):
            yield [f"mail_send_item_{part}_{gift}", *languages]
