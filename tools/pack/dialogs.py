"""Lists each Chinese line that a map's source speaks, and after a tab the same in traditional characters."""

import sys
from pathlib import Path

from words import to_traditional


def main(folder, target):
    lines = [line for path in sorted(folder.glob("*/*.txt")) for line in path.read_text(encoding="utf-8").splitlines()]
    spoken = [line.split("|")[1].strip(" ") for line in lines if "|" in line]
    target.write_text("".join(f"{a}\t{b}\n" for a, b in zip(spoken, to_traditional(spoken))), encoding="utf-8")


if __name__ == "__main__":
    main(Path(sys.argv[1]), Path(sys.argv[2]))
