"""L_LeachKeyWord: words that nobody may send to others: insults, and what swindlers write.

A word is found wherever its letters stand in a row, so one that hides in harmless words ("therapist", "saltwater")
doesn't belong here. Case counts; Latin words are listed in their usual three forms.
"""

LATIN = """fuck, shit, bitch, bastard, asshole, dickhead, wanker, whore, slut, faggot, nigger, nigga, douchebag, jackass,
    cocksucker, dumbass, bollocks, blowjob, handjob, porn, pedophile, paedophile, hitler, neo-nazi, white power,
    kill yourself, game master, gamemaster, official support, customer service, system message,
    free gold, cheap gold, buy gold, sell gold, gold seller, sell account, buy account, account trade, speed hack,
    cheat engine, wallhack, paypal, western union, whatsapp, telegram, your password, gift card code"""

SIMPLIFIED = """傻逼, 傻屄, 煞笔, 操你妈, 草你妈, 你妈逼, 他妈的, 你去死, 混蛋, 王八蛋, 狗日, 贱人, 婊子, 妓女, 嫖娼, 色情,
    裸聊, 强奸, 脑残, 智障, 白痴, 废物, 滚蛋, 杂种, 畜生, 人渣, 死全家, 垃圾游戏, 游戏管理员, 官方客服, 系统消息, 客服电话,
    出售金币, 低价金币, 代充, 代练, 卖号, 买号, 外挂, 加速器, 刷金币, 免费金币, 加微信, 加我微信, 支付宝, 银行卡号, 你的密码,
    中奖通知, 赌博, 六合彩"""

TRADITIONAL = """傻屌, 他媽的, 操妳, 幹你娘, 王八蛋, 賤人, 強姦, 腦殘, 智障, 廢物, 滾蛋, 雜種, 死全家, 垃圾遊戲,
    遊戲管理員, 官方客服, 系統消息, 客服電話, 出售金幣, 低價金幣, 代儲, 代練, 賣號, 買號, 外掛, 加速器, 刷金幣, 免費金幣, 加微信, 加我LINE,
    支付寶, 銀行卡號, 信用卡號, 你的密碼, 中獎通知, 賭博"""

ARABIC = """كسمك, كس امك, كس أمك, شرموط, قحبة, عاهرة, ابن الكلب, يا كلب, يا حمار, يا خنزير, يا حيوان, منيوك, يا خول, مص زبي,
    ديوث, لعنك الله, يلعن ابوك, يلعن أبوك, يلعن امك, ابن الزنا, ابن الحرام, يا حقير, يا سافل, يا وسخ, تافه, اقتل نفسك, إباحي, اباحي,
    مدير اللعبة, الدعم الرسمي, خدمة العملاء, رسالة النظام, ذهب مجاني, ذهب رخيص, بيع الذهب, شراء الذهب, بيع حساب, شراء حساب,
    حساب للبيع, برنامج غش, تهكير, واتساب, تلجرام, تليجرام, كلمة المرور, كلمة السر, رقم البطاقة, ربحت جائزة, لعب القمار"""


def words():
    for word in (word.strip() for word in LATIN.split(",")):
        yield from (word, word.capitalize(), word.upper())
    for language in (SIMPLIFIED, TRADITIONAL, ARABIC):
        yield from (word.strip() for word in language.split(","))


def tables():
    return {"L_LeachKeyWord": [("Index", "Key")] + list(enumerate(dict.fromkeys(words()), 1))}
