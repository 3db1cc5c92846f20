"""Lists each line that a map's source speaks, and after a tab its translation: French, or traditional characters."""

import re
import sys
from pathlib import Path

from words import to_traditional, with_french_typography

SPEAKER = re.compile(r"^(hard +)?(say +(alive +)?\S+ +\S+|page) +")


def read_pairs(paths):
    """Gives what stands before and after the bar of each line that has one."""
    lines = [line for path in paths for line in path.read_text(encoding="utf-8").splitlines()]
    return [[cell.strip(" ") for cell in line.split("|")[:2]] for line in lines if "|" in line and line[0] != "#"]


def main(folder, french_path, target):
    spoken = read_pairs(sorted(folder.glob("*/*.txt")))
    english = [SPEAKER.sub("", line) for line, _ in spoken]
    chinese = [line for _, line in spoken]
    french = {line: with_french_typography(text) for line, text in read_pairs([french_path])}
    if untranslated := [line for line in english if line not in french]:
        print(f"{len(untranslated)} spoken lines stay English in French; the first is: {untranslated[0]}")
    pairs = [(line, french.get(line, line)) for line in english] + list(zip(chinese, to_traditional(chinese)))
    target.write_text("".join(f"{a}\t{b}\n" for a, b in pairs), encoding="utf-8")


if __name__ == "__main__":
    main(*map(Path, sys.argv[1:]))
