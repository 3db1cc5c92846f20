"""Joins data/words/*.txt into Word.json.

A line is `KEY | English | 简体中文`, and may end in `| 繁體中文` where the converter picks the wrong characters.
`\\n` is a line break, `\\s` a blank at either end of a cell, `\\|` a bar. Lines that start with # are comments.
A line of french/*.txt is `KEY | Français`; a key without one keeps its English.
french/checked/english.txt keeps a hash of the English that each French text was read against.
Run as `words.py --french-checked data/words`, this writes those hashes instead.
"""

import hashlib
import json
import re
import subprocess
import sys
from pathlib import Path

# The converter changes characters only. Where one has two forms, it sometimes takes the wrong one,
CORRECTIONS = {
    "最多隻能": "最多只能", "髮表": "發表", "颳了刮": "刮了刮", "井開始幹": "井開始乾", "玩傢什": "玩家什",
    "複制": "複製", "，併為": "，並為", "卷著": "捲著", "揹著": "背著", "不愈": "不癒", "自愈": "自癒", "下游玩": "下遊玩",
    "鍾": "鐘", "巖": "岩", "棋佈": "棋布", "海里": "海裡", "掐了表": "掐了錶", "睏": "困", "困得": "睏得",
    "託比": "托比", "幹路": "乾路", "命系在": "命繫在", "往回松": "往回鬆", "捱": "挨", "周榜": "週榜", "唸念": "念念",
    "這隻算": "這只算", "彆著臉": "別著臉", "遊絲": "游絲", "揹帶": "吊帶",
    "一隻輪子": "一只輪子", "一隻六條": "一只六條", "一隻木箱": "一只木箱", "一隻空衣": "一只空衣", "一隻落滿": "一只落滿",
    # Simplified Chinese has one word for "it"; animals and gods have their own.
    "現在它降": "現在牠降", "它氣得": "牠氣得", "它弟弟": "牠弟弟", "它聞得": "牠聞得", "與它一戰": "與牠一戰", "被它拱": "被牠拱",
    "敢不選它": "敢不選牠", "靠近它的": "靠近牠的", "因為它。": "因為牠。", "誰打它": "誰打牠", "別打它三": "別打牠三",
    "它們睡得": "牠們睡得", "在它的陰": "在祂的陰",
    "“": "「", "”": "」", "‘": "『", "’": "』",
}
# and these things have another name in Taiwan.
TAIWANESE = {
    "屏幕": "螢幕", "界面": "介面", "點擊": "點選", "菜單": "選單", "高級設置": "進階設定", "設置": "設定", "默認": "預設",
    "保存": "儲存", "文件": "檔案", "數據": "資料", "磁盤": "磁碟", "字符": "字元", "字體": "字型", "程序": "程式", "鏈接": "連結",
    "服務器": "伺服器", "在線服務": "線上服務", "退出登錄": "登出", "登錄": "登入", "賬": "帳", "設備": "裝置",
    "聯繫": "聯絡", "鼠標": "滑鼠", "拖動": "拖曳", "選中": "選取", "高亮": "亮起", "列表": "清單",
    "丟失": "遺失", "當前": "目前", "生成": "產生", "隨機數": "亂數", "密鑰": "金鑰", "圖標": "圖示", "許可": "授權",
    "開源": "開放原始碼", "教程": "教學", "網絡": "網路", "運營": "營運", "身份證": "身分證", "隱私政策": "隱私權政策",
    "只通過": "只透過", "可通過": "可透過", "需要通過": "需要透過", "手雷": "手榴彈", "早上好": "早安", "劉海屏": "瀏海螢幕",
    "重命名": "重新命名", "創建": "建立", "添加": "新增", "查找": "尋找", "幾率": "機率", "計劃": "計畫", "自行車": "腳踏車", "自定義": "自訂",
    "螺母": "螺帽", "紐扣": "鈕扣", "合同": "合約", "剎車": "煞車", "剎不住": "煞不住", "無證行駛": "無照行駛", "流水線": "生產線",
    "灘塗": "泥灘", "奶牛": "乳牛", "文本": "文字", "遊客": "訪客", "後上新": "後換新貨",
    "這兒": "這裡", "那兒": "那裡", "哪兒": "哪裡",
}


def unescape(cell):
    return cell.strip(" ").replace("\\n", "\n").replace("\\s", " ").replace("\\|", "|")


def placeholders(text):
    return set(re.findall(r"\{\d+\}", text))


def read_lines(folder):
    """Gives the place, the key and the texts of each line."""
    for path in sorted(folder.glob("*.txt")):
        for number, line in enumerate(path.read_text(encoding="utf-8").splitlines(), 1):
            if line.strip() and not line.startswith("#"):
                key, *texts = map(unescape, re.split(r"(?<!\\)\|", line))
                yield f"{path}:{number}", key, texts


def read_rows(folder):
    """Gives the cells of each row by its key, and all that is wrong with them."""
    rows, faults = {}, []
    for place, key, texts in read_lines(folder):
        if len(texts) not in (2, 3):
            faults.append(f"{place}: expected KEY | English | Chinese")
        elif key in rows:
            faults.append(f"{place}: {key} is defined twice")
        elif any(placeholders(text) != placeholders(texts[0]) for text in texts):
            faults.append(f"{place}: the languages of {key} differ in their placeholders")
        else:
            rows[key] = texts
    return rows, faults


def hash_of(text):
    return hashlib.sha256(text.encode("utf-8")).hexdigest()[:8]


def record_checked_french(folder):
    """Notes that every French text says what its English says today."""
    rows, _ = read_rows(folder)
    keys = sorted({key for _, key, _ in read_lines(folder / "french") if key in rows})
    lines = ["# Written by python3 tools/pack/words.py --french-checked data/words\n"]
    lines += [f"{key} | {hash_of(rows[key][0])}\n" for key in keys]
    (folder / "french" / "checked" / "english.txt").write_text("".join(lines), encoding="utf-8")


def read_french(folder, rows):
    """Gives the French text of each row that has one, and all that is wrong with them."""
    french, faults = {}, []
    checked = {key: texts[0] for _, key, texts in read_lines(folder / "checked")}
    for place, key, texts in read_lines(folder):
        if len(texts) != 1:
            faults.append(f"{place}: expected KEY | French")
        elif key not in rows:
            faults.append(f"{place}: {key} has no English text; rename or delete this line")
        elif key in french:
            faults.append(f"{place}: {key} is defined twice")
        elif placeholders(texts[0]) != placeholders(rows[key][0]):
            faults.append(f"{place}: {key} differs from the English in its placeholders; mend or delete this line")
        elif checked.get(key) != hash_of(rows[key][0]):
            faults.append(f"{place}: {key} was not checked against its present English; mend it if need be, then "
                          "run python3 tools/pack/words.py --french-checked data/words")
        else:
            french[key] = with_french_typography(texts[0])
    return french, faults


def with_french_typography(text):
    """Keeps the blank that French sets at some marks and in hours from breaking the line."""
    return re.sub(r" (?=[:;!?%»])|(?<=«) |(?<=\d) (?=h\b)", "\u00a0", text)


def to_traditional(texts):
    converted = subprocess.run(["opencc", "-c", "s2tw.json"], input=json.dumps(texts, ensure_ascii=False, indent=0),
                               capture_output=True, encoding="utf-8", check=True).stdout
    for found, wanted in (CORRECTIONS | TAIWANESE).items():
        converted = converted.replace(found, wanted)
    return json.loads(converted)


def main(folder, target):
    rows, faults = read_rows(folder)
    if not faults:
        french, faults = read_french(folder / "french", rows)
    if faults:
        sys.exit("\n".join(faults))
    if len(french) < len(rows):
        print(f"{len(rows) - len(french)} texts stay English in French; the first is",
              next(key for key in rows if key not in french))
    traditional = to_traditional([texts[1] for texts in rows.values()])
    lines = [
        json.dumps({"Key": key, "ChineseSimple": chinese, "ChineseTradition": own[0] if own else converted,
                    "English": english, "French": french.get(key, english),
                    "Test": english}, ensure_ascii=False)
        for (key, (english, chinese, *own)), converted in zip(rows.items(), traditional)
    ]
    target.parent.mkdir(parents=True, exist_ok=True)
    # The sources have the apostrophe that keyboards type; players see the curly one.
    target.write_text(("[\n" + ",\n".join(lines) + "\n]\n").replace("'", "’"), encoding="utf-8")


if __name__ == "__main__":
    if sys.argv[1] == "--french-checked":
        record_checked_french(Path(sys.argv[2]))
    else:
        main(Path(sys.argv[1]), Path(sys.argv[2]))
