"""Joins data/words/*.txt into Word.json.

A line is `KEY | English | 简体中文`, and may end in `| 繁體中文` where the converter picks the wrong characters.
`\\n` is a line break, `\\s` a blank at either end of a cell, `\\|` a bar. Lines that start with # are comments.
A line of french/*.txt is `KEY | Français`; a key without one keeps its English.
"""

import json
import re
import subprocess
import sys
from pathlib import Path

# What the converter gets wrong in a game: it takes words for computing terms, or joins characters across words.
CORRECTIONS = {
    "遠端": "遠程", "批次": "批量", "訊號彈": "信號彈", "好訊息": "好消息", "計程車氣": "的士氣", "玩傢什": "玩家什",
    "複制": "複製", "卷著": "捲著", "不愈": "不癒", "自愈": "自癒", "下游玩": "下遊玩", "遊近": "游近", "，併為": "，並為",
    "揹著": "背著", "計劃": "計畫", "“": "「", "”": "」", "‘": "『", "’": "』",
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


def read_french(folder, rows):
    """Gives the French text of each row that has one, and all that is wrong with them."""
    french, faults = {}, []
    for place, key, texts in read_lines(folder):
        if len(texts) != 1:
            faults.append(f"{place}: expected KEY | French")
        elif key not in rows:
            faults.append(f"{place}: {key} has no English text; rename or delete this line")
        elif key in french:
            faults.append(f"{place}: {key} is defined twice")
        elif placeholders(texts[0]) != placeholders(rows[key][0]):
            faults.append(f"{place}: {key} differs from the English in its placeholders; mend or delete this line")
        else:
            french[key] = with_french_typography(texts[0])
    return french, faults


def with_french_typography(text):
    """Curls the apostrophes, and keeps the blank that French sets at some marks from breaking the line."""
    return re.sub(r" (?=[:;!?%»])|(?<=«) ", "\u00a0", text).replace("'", "’")


def to_traditional(texts):
    converted = subprocess.run(["opencc", "-c", "s2twp.json"], input=json.dumps(texts, ensure_ascii=False, indent=0),
                               capture_output=True, encoding="utf-8", check=True).stdout
    for wrong, right in CORRECTIONS.items():
        converted = converted.replace(wrong, right)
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
                    "English": english, "French": french.get(key, english)}, ensure_ascii=False)
        for (key, (english, chinese, *own)), converted in zip(rows.items(), traditional)
    ]
    target.parent.mkdir(parents=True, exist_ok=True)
    target.write_text("[\n" + ",\n".join(lines) + "\n]\n", encoding="utf-8")


if __name__ == "__main__":
    main(Path(sys.argv[1]), Path(sys.argv[2]))
