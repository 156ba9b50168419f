"""Names of the items that differ only in how much they give: "5,000 food", "8-hour speed-up". And what a box of gems
may hold, with its chances."""
from names import *
from objects import GEM_BOXES, GIFTS, PACKAGES, SPEED_UPS

WORDS = {
    FOOD: ("food", "粮食", "糧食", "الطعام"),
    WOOD: ("wood", "木材", "木材", "الخشب"),
    STONE: ("stone", "石料", "石料", "الحجر"),
    ORE: ("ore", "矿石", "礦石", "المعدن"),
    SILVER: ("silver", "银币", "銀幣", "الفضة"),
    GOLD: ("gold", "金币", "金幣", "الذهب"),
    CHIP_COIN: ("chips", "筹码", "籌碼", "الفيش"),
    HERO_EXP: ("hero experience", "英雄经验", "英雄經驗", "خبرة الأبطال"),
    VIP_EXP: ("VIP points", " VIP点数", " VIP點數", "نقاط VIP"),
}


def duration(seconds):
    for length, en, zh, tw, one, two, few, many in (
            (86400, "day", "天", "天", "يوم واحد", "يومان", "أيام", "يومًا"),
            (3600, "hour", "小时", "小時", "ساعة واحدة", "ساعتان", "ساعات", "ساعة"),
            (60, "minute", "分钟", "分鐘", "دقيقة واحدة", "دقيقتان", "دقائق", "دقيقة")):
        if seconds % length == 0:
            n = seconds // length
            ar = one if n == 1 else two if n == 2 else f"{n} {few if n <= 10 else many}"
            return f"{n}-{en}", f"{n}{zh}", f"{n}{tw}", ar


def texts():
    for resource, packages in PACKAGES.items():
        en, zh, tw, ar = WORDS[resource]
        for item, amount in packages.items():
            n = f"{amount:,}"
            yield f"{item}.Name", f"{n} {en}", f"{n}{zh}", f"{n}{tw}", f"{n} من {ar}"
            if resource == HERO_EXP:
                yield (f"{item}.Des", f"Gives a hero {n} experience.", f"使一位英雄获得{n}经验。", f"使一位英雄獲得{n}經驗。",
                       f"يمنح بطلًا {n} من الخبرة.")
                continue
            yield (f"{item}.Des", f"Gives {n} {en} when you open it.", f"打开后获得{n}{zh}。", f"打開後獲得{n}{tw}。",
                   f"يمنحك {n} من {ar} عند فتحه.")
    for item, seconds in SPEED_UPS.items():
        en, zh, tw, ar = duration(seconds)
        yield f"{item}.Name", f"{en} speed-up", f"{zh}加速", f"{tw}加速", f"تسريع: {ar}"
        spoken = en.replace("-", " ") + ("" if en.startswith("1-") else "s")
        yield (f"{item}.Des", f'Takes {spoken} off most waits with a "Speed up" button.',
               f"使大多数带“加速”按钮的等待时间缩短{zh}。", f"使大多數帶「加速」按鈕的等待時間縮短{tw}。",
               f"يختصر معظم أوقات الانتظار ذات زر «تسريع» بمقدار: {ar}.")
    for item, gold in GIFTS.items():
        yield f"{item}.Name", f"Gift of {gold} gold", f"{gold}金币礼包", f"{gold}金幣禮包", f"هدية ذهبية: {gold}"
        yield (f"{item}.Des", f"Every member of your alliance finds {gold} gold in it.",
               f"联盟每位成员都可从中获得{gold}金币。", f"聯盟每位成員都可從中獲得{gold}金幣。",
               f"يجد فيها كل عضو في تحالفك {gold} من الذهب.")
    for box, levels in GEM_BOXES.items():
        if len(levels) > 1:
            (low, often), (high, seldom) = ((level, f"{chance:.0%}") for level, chance in levels.items())
            yield (f"{box}.Des", f"Holds a gem of level {low} ({often}) or {high} ({seldom}).",
                   f"内有一颗{low}级（{often}）或{high}级（{seldom}）宝石。", f"內有一顆{low}級（{often}）或{high}級（{seldom}）寶石。",
                   f"فيها جوهرة من المستوى {low} ({often}) أو {high} ({seldom}).")
