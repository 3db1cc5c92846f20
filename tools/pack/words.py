"""Joins data/words/*.txt into Word.json.

A line is `KEY | English | 简体中文`, and may end in `| 繁體中文` where the converter picks the wrong characters.
`\\n` is a line break, `\\s` a blank at either end of a cell, `\\|` a bar. Lines that start with # are comments.
"""

import json
import re
import subprocess
import sys
from pathlib import Path


def unescape(cell):
    return cell.strip(" ").replace("\\n", "\n").replace("\\s", " ").replace("\\|", "|")


def placeholders(text):
    return set(re.findall(r"\{\d+\}", text))


def read_rows(folder):
    """Gives the cells of each row by its key, and all that is wrong with them."""
    rows, faults = {}, []
    for path in sorted(folder.glob("*.txt")):
        for number, line in enumerate(path.read_text(encoding="utf-8").splitlines(), 1):
            if not line.strip() or line.startswith("#"):
                continue
            key, *texts = map(unescape, re.split(r"(?<!\\)\|", line))
            if len(texts) not in (2, 3):
                faults.append(f"{path}:{number}: expected KEY | English | Chinese")
            elif key in rows:
                faults.append(f"{path}:{number}: {key} is defined twice")
            elif any(placeholders(text) != placeholders(texts[0]) for text in texts):
                faults.append(f"{path}:{number}: the languages of {key} differ in their placeholders")
            else:
                rows[key] = texts
    return rows, faults


def to_traditional(texts):
    converted = subprocess.run(["opencc", "-c", "s2twp.json"], input=json.dumps(texts, ensure_ascii=False, indent=0),
                               capture_output=True, encoding="utf-8", check=True).stdout
    return json.loads(converted.translate(str.maketrans("“”‘’", "「」『』")))


def main(folder, target):
    rows, faults = read_rows(folder)
    if faults:
        sys.exit("\n".join(faults))
    traditional = to_traditional([texts[1] for texts in rows.values()])
    lines = [
        json.dumps({"Key": key, "ChineseSimple": chinese, "ChineseTradition": own[0] if own else converted,
                    "English": english, "French": english}, ensure_ascii=False)
        for (key, (english, chinese, *own)), converted in zip(rows.items(), traditional)
    ]
    target.parent.mkdir(parents=True, exist_ok=True)
    target.write_text("[\n" + ",\n".join(lines) + "\n]\n", encoding="utf-8")


if __name__ == "__main__":
    main(Path(sys.argv[1]), Path(sys.argv[2]))
