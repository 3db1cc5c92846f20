"""Puts the installed fonts into the package, with their licences."""

import shutil
import sys
from pathlib import Path

from fontTools.ttLib import TTFont

NOTO = Path("/usr/share/fonts/opentype/noto")
LATIN = {"Title": ("cinzel", 700), "Text": ("alegreya-sans", 800), "Body": ("alegreya-sans", 500)}
CHINESE = {"TitleChinese": "NotoSerifCJK-Bold.ttc", "TextChinese": "NotoSansCJK-Bold.ttc"}


def main(downloads, package):
    fonts, notices = package / "Fonts", package / "Notices"
    fonts.mkdir(parents=True, exist_ok=True)
    notices.mkdir(exist_ok=True)
    for role, (family, weight) in LATIN.items():
        source = downloads / "node_modules/@fontsource" / family
        font = TTFont(source / f"files/{family}-latin-{weight}-normal.woff")
        font.flavor = None
        font.save(fonts / f"{role}.ttf")
        shutil.copyfile(source / "LICENSE", notices / f"{family}.txt")
    for role, name in CHINESE.items():
        shutil.copyfile(NOTO / name, fonts / f"{role}.ttc")
    shutil.copyfile("/usr/share/doc/fonts-noto-cjk/copyright", notices / "noto-cjk.txt")


if __name__ == "__main__":
    main(Path(sys.argv[1]), Path(sys.argv[2]))
