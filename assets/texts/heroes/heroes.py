"""Names of the heroes and of the fragments that call them. The four heroes of a line differ in character: the
first leads armies best, the second holds walls, the third builds, and the fourth does as he likes."""

CHARACTERS = [  # the Arabic word of a man, and of a woman
    ("Bold", "勇武", "勇武", "الجريء", "الجريئة"), ("Steadfast", "坚毅", "堅毅", "الصامد", "الصامدة"),
    ("Wise", "睿智", "睿智", "الحكيم", "الحكيمة"), ("Reckless", "狂野", "狂野", "المتهور", "المتهورة"),
]
HEROES = {  # and the number of their fragment
    10000: (73000, "black knight", "黑骑士", "黑騎士", "الفارس الأسود"),
    10010: (73001, "general", "将军", "將軍", "القائد"),
    10020: (73002, "white knight", "白骑士", "白騎士", "الفارس الأبيض"),
    12000: (73300, "minister", "大臣", "大臣", "الوزير"),
    12010: (73301, "king", "国王", "國王", "الملك"),
    12020: (73302, "queen", "女王", "女王", "الملكة"),
    14000: (73600, "princess", "公主", "公主", "الأميرة"),
    14010: (73601, "prince", "王子", "王子", "الأمير"),
    14020: (73602, "emir", "埃米尔", "埃米爾", "الأمير الشرقي"),
    14030: (73604, "shield maiden", "女武神", "女武神", "المحاربة"),
    14040: (73605, "paladin", "圣骑士", "聖騎士", "الفارس المقدس"),
    14050: (73606, "assassin", "刺客", "刺客", "القاتل الخفي"),
    18000: (73603, "emperor", "皇帝", "皇帝", "الإمبراطور"),
}
WOMEN = (12020, 14000, 14030)


def texts():
    for line, (fragment, en, zh, tw, ar) in HEROES.items():
        for kind, (bold, cn, hk, man, woman) in enumerate(CHARACTERS, 1):
            word = woman if line in WOMEN else man
            yield f"{line + kind}.Name", f"{bold} {en}", f"{cn}{zh}", f"{hk}{tw}", f"{ar} {word}"
            yield f"{line + kind}.MoreInfo", bold, cn, hk, word
        yield f"{fragment}.Name", f"Fragment: {en.capitalize()}", f"{zh}碎片", f"{tw}碎片", f"شظية: {ar}"
        yield (f"{fragment}.Des", f"Enough of them call a {en} to your side.".replace("a e", "an e").replace("a a", "an a"),
               f"集齐后可招募{zh}。", f"集齊後可招募{tw}。", f"اجمع ما يكفي منها لينضم إليك: {ar}.")
