"""L_LeachKeyWord: words that nobody may send to others: insults, and what swindlers write.

A word is found wherever its letters stand in a row, also across two words of a language that writes no blanks. So one
that hides in a name ("Harshit", "Yamashita"), in a harmless word ("snigger") or in a harmless phrase doesn't belong
here; a longer one does ("bullshit"). tests/game/player/ForbiddenWordsTest.cpp has such names and phrases.
Case counts; Latin words are listed in their usual three forms.
"""

LATIN = """fuck, bullshit, shithead, shitty, piece of shit, bitch, you bastard, bastards, asshole, dickhead, you wanker,
    whore, you slut, slutty, faggot, niggas, niggaz, filthy nigger, stupid nigger, douchebag, dumbass, cocksucker, bollocks,
    blowjob, handjob, porn site, porn video, watch porn, pedophile, paedophile, adolf hitler, heil hitler, neo-nazi,
    white supremacy, kill yourself, i am the game master, i am from the official support, this is the official support,
    system message:, free gold at www, free gold hack, free gold generator, cheap gold for sale, gold seller, cheap gold at,
    buy gold from me, sell my account, buy my account, account for sale, speed hack, wallhack, aimbot,
    by paypal, via paypal, via western union, whatsapp, on telegram, via telegram, send me your password,
    tell me your password, give me your password, need your password, gift card code"""

SIMPLIFIED = """傻逼, 傻屄, 大煞笔, 我操你妈, 操你妈逼, 我草你妈, 草你妈逼, 他妈的混蛋, 他妈的废物, 你去死吧,
    你是混蛋, 你这混蛋, 大混蛋, 王八蛋, 你个狗日的, 你这狗日的, 臭贱人, 你这贱人, 臭婊子, 死婊子, 嫖娼, 色情网站, 色情视频,
    色情图片, 色情电影, 裸聊视频, 找我裸聊, 强奸犯, 强奸你, 你脑残吧, 脑残玩家, 你智障吧, 你个智障, 你是白痴, 你这白痴,
    你这废物, 你个废物, 滚蛋吧, 你滚蛋, 狗杂种, 你这杂种, 畜生不如, 你这畜生, 你这人渣, 你死全家, 我是游戏管理员, 我是官方客服,
    系统消息:, 系统消息：, 客服电话:, 客服电话：, 低价金币, 低价代充, 专业代充, 找代练, 专业代练, 低价卖号, 出售账号, 收购账号,
    外挂软件, 外挂程序, 外挂下载, 游戏加速器, 刷金币软件, 刷金币外挂, 免费金币加, 加我微信, 微信号:, 微信号：, 支付宝账号, 支付宝转账,
    你的银行卡号, 告诉我你的密码, 发我你的密码, 您已中奖, 中奖通知:, 中奖通知：, 网上赌博, 赌博网站, 六合彩开奖, 六合彩特码"""

TRADITIONAL = """傻屌, 我操妳媽, 我幹你娘, 幹你老母, 他媽的混蛋, 他媽的廢物, 你這混蛋, 你是混蛋, 臭賤人, 你這賤人, 強姦犯, 強姦你, 你腦殘吧, 腦殘玩家,
    你智障吧, 你個智障, 你這白痴, 你這廢物, 你個廢物, 滾蛋吧, 你滾蛋, 狗雜種, 你這雜種, 你這畜生, 你這人渣, 我是遊戲管理員,
    系統消息:, 系統消息：, 系統訊息:, 系統訊息：, 客服電話:, 客服電話：, 低價金幣, 低價代儲, 專業代儲, 找代練, 專業代練, 低價賣號, 出售帳號,
    收購帳號, 外掛軟體, 外掛程式, 外掛下載, 遊戲加速器, 刷金幣軟體, 刷金幣外掛, 免費金幣加, 加我LINE, 加我微信, 支付寶帳號, 支付寶轉帳,
    你的銀行卡號, 你的信用卡號, 告訴我你的密碼, 您已中獎, 中獎通知:, 中獎通知：, 網上賭博, 賭博網站"""

ARABIC = """كسم امك, كسم أمك, شرموط, قحبة, يا عاهرة, العاهرة, يا ابن الكلاب, يا أولاد الكلاب, يا اولاد الكلاب, منيوك, ديوث, لعنك الله,
    يلعن ابوك, يلعن أبوك, يلعن امك, يلعن أمك, ابن الزنى, أولاد الزنى, يا ابن الحرام, أنت حقير, أنت سافل, أنت تافه, اقتل نفسك,
    مواقع إباحية, أفلام إباحية, افلام اباحية, أنا مدير اللعبة, انا مدير اللعبة, أنا من فريق الدعم الرسمي, رسالة النظام:,
    موقع ذهب مجاني, ذهب رخيص للبيع, نبيع الذهب بسعر, حساب للبيع, شراء حساب, برنامج غش, برنامج تهكير, رقم الواتساب,
    راسلني على الواتساب, راسلني على تلجرام, راسلني على تليجرام, أرسل كلمة المرور, ارسل كلمة المرور, أعطني كلمة المرور,
    أعطني كلمة السر الخاصة, أرسل رقم بطاقتك, ربحت جائزة نقدية, موقع قمار, مواقع القمار"""

# As they stand: another form is found in a name ("Whitler"), or this is how it is written.
EXACT = ("Hitler", "Nigger", "WhatsApp")


def words():
    for word in (word.strip() for word in LATIN.split(",")):
        yield from (word, word.capitalize(), word.upper())
    for language in (SIMPLIFIED, TRADITIONAL, ARABIC):
        yield from (word.strip() for word in language.split(","))
    yield from EXACT


def tables():
    return {"L_LeachKeyWord": [("Index", "Key")] + list(enumerate(dict.fromkeys(words()), 1))}
