"""Puts the installed fonts into the package, with their licences."""

import shutil
import sys
from pathlib import Path

from fontTools.ttLib import TTFont

NOTO = Path("/usr/share/fonts/opentype/noto")
LATIN = {"Title": ("cinzel", 700), "Text": ("alegreya-sans", 800), "Body": ("alegreya-sans", 500)}
CHINESE = {"TitleChinese": "NotoSerifCJK-Bold.ttc", "TextChinese": "NotoSansCJK-Bold.ttc"}


def level_figures(font):
    """Makes the figures of one height the default ones; the game cannot ask a font for them."""
    table = font["GSUB"].table
    level = {}
    for record in table.FeatureList.FeatureRecord:
        if record.FeatureTag == "lnum":
            for index in record.Feature.LookupListIndex:
                for part in table.LookupList.Lookup[index].SubTable:
                    level.update(getattr(part, "ExtSubTable", part).mapping)
    for cmap in font["cmap"].tables:
        for code in range(ord("0"), ord("9") + 1):
            cmap.cmap[code] = level.get(cmap.cmap[code], cmap.cmap[code])


def main(downloads, package):
    fonts, notices = package / "Fonts", package / "Notices"
    fonts.mkdir(parents=True, exist_ok=True)
    notices.mkdir(exist_ok=True)
    for role, (family, weight) in LATIN.items():
        source = downloads / "node_modules/@fontsource" / family
        font = TTFont(source / f"files/{family}-latin-{weight}-normal.woff")
        font.flavor = None
        level_figures(font)
        font.save(fonts / f"{role}.ttf")
        shutil.copyfile(source / "LICENSE", notices / f"{family}.txt")
    for role, name in CHINESE.items():
        shutil.copyfile(NOTO / name, fonts / f"{role}.ttc")
    shutil.copyfile("/usr/share/doc/fonts-noto-cjk/copyright", notices / "noto-cjk.txt")


if __name__ == "__main__":
    main(Path(sys.argv[1]), Path(sys.argv[2]))
