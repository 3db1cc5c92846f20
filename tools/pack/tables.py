"""Joins the tables under data/ into the JSON files that the game loads. data/README.md describes how they are written.

usage: tables.py DATA_FOLDER PACKAGE_FOLDER
"""

import bisect
import json
import pathlib
import re
import sys


class TableError(Exception):
    pass


def read_rows(path):
    """The rows of one file by key, in order, each as the text of its cells by column."""
    rows, shared, columns = {}, {}, None
    for number, line in enumerate(path.read_text(encoding="utf-8").splitlines(), 1):
        words = line.split("#")[0].split()
        if not words:
            continue
        cells = [word for word in words if "=" not in word]
        named = [tuple(word.split("=", 1)) for word in words if "=" in word]
        if cells == ["all"]:
            shared = dict(named)
        elif cells[:1] == [">"]:
            columns = cells[1:]
        elif columns is None or len(cells) != len(columns):
            raise TableError(f"{path}:{number}: {len(cells)} cells do not fit the heading above")
        else:
            row = rows.setdefault(cells[0], {"own": {}, "shared": shared})
            for column, value in list(zip(columns[1:], cells[1:])) + named:
                if column in row["own"]:
                    raise TableError(f"{path}:{number}: {cells[0]} already has a {column}")
                if value != "-":
                    row["own"][column] = value
    return rows


def read_table(folder, names, defaults):
    """A row's own cells win over its `all` line, that over the row it is like, and that over the defaults."""
    table = {}
    for path in sorted(folder.glob("*.txt"), key=lambda p: (names.index(p.stem) if p.stem in names else len(names), p)):
        for key, row in read_rows(path).items():
            if key in table:
                raise TableError(f"{path}: {key} is in another file too")
            model = row["own"].pop("like", None)
            if model and model not in table:
                raise TableError(f"{path}: {key} is like {model}, which does not come before it")
            table[key] = {**defaults, **table.get(model, {}), **row["shared"], **row["own"]}
    return {key: {c: v for c, v in row.items() if v != "none"} for key, row in table.items()}


def spread(row, column, most, name="{column}{number}"):
    """Turns the list in one cell into numbered columns: Active=A,B becomes Active1=A and Active2=B."""
    values = row.pop(column).split(",") if column in row else []
    if len(values) > most:
        raise TableError(f"more than {most} in {column}")
    for number, value in enumerate(values, 1):
        row[name.format(column=column, number=number)] = value


def split_pair(row, column, mark, first, second):
    """One number stands for both."""
    if column in row:
        values = row.pop(column).split(mark)
        row[first], row[second] = values[0], values[-1]


def split_defend(row):
    split_pair(row, "Defend", "/", "DefendMelee", "DefendRange")


SHOTS = ("Common/Sound_Common_Gun", "Human/Sound_Human_ArcherAttack")


def sound_delay(row):
    """A shot is heard when it leaves, and a blow when it lands. What bursts on its target adds the time until then."""
    if "AnimationHurt" in row:
        return 0
    return 0.4 if row.get("SoundAttack") in SHOTS else 0.5


def finish_unit(row):
    split_defend(row)
    split_pair(row, "Range", "-", "AttackRangeMin", "AttackRangeMax")
    for column, most in (("Active", 5), ("Passive", 4), ("Attribute", 2), ("Aura", 1)):
        spread(row, column, most)
    if "Resist" in row:
        row["RateResistPhysic"], row["RateResistMagic"], row["RateResistSeige"] = row.pop("Resist").split("/")
    if "Sound" in row:
        folder, name = row.pop("Sound").split("/")
        row["SoundAttack"] = f"{folder}/Sound_{folder}_{name}"
    row["AttackType"] = "Range" if int(row["AttackRangeMax"]) > 1 else "Melee"
    row.setdefault("SoundAttackDelay", sound_delay(row))

    # Three of the four ratings follow from the numbers, so that they never tell another story.
    toughness = int(row["Health"]) + 2 * (int(row["DefendMelee"]) + int(row["DefendRange"]))
    row["AbilityDamage"] = bisect.bisect([1, 102, 125, 150, 185], int(row["Attack"]))
    row["AbilityHeal"] = bisect.bisect([1, 40, 60, 80, 100], int(row.get("Heal", 0)))
    row["AbilityDefend"] = bisect.bisect([1, 290, 390, 500, 640], toughness)


def finish_race(row):
    for column, most in (("Hero", 13), ("Unit", 10), ("Magic", 9), ("CastleDefender", 3), ("TownDefender", 3)):
        spread(row, column, most)
    for group in range(4):
        if f"Nature{group}" in row:
            row[f"Nature{group}"] = row[f"Nature{group}"].replace(",", "|")


def finish_item(row):
    split_defend(row)
    spread(row, "ListSet", 4)
    if "For" in row:
        row["IsAttackItem"] = {"fighters": 1, "healers": 2}[row.pop("For")]


def finish_knowledge(row):
    spread(row, "Of", 9, "Target{number}")
    bonuses = row.pop("Bonus").split(",") if "Bonus" in row else []
    if len(bonuses) > 7:
        raise TableError("more than 7 bonuses")
    for number, bonus in enumerate(bonuses, 1):
        row[f"Attr{number}"], row[f"AttrV{number}"] = re.fullmatch(r"(\w+)([+-]\d+)", bonus).groups()


def finish_map_type(row):
    spread(row, "MapSize", 6)
    for place in ("Normal", "Around"):
        terrains = ("Land", "Forest", "Hill", "Mountain", "Swamp", "Water", "Reef")
        for terrain, weight in zip(terrains, row.pop(place).split("/")):
            row[f"Tile{place}{terrain}"] = weight


def as_number(value):
    if isinstance(value, str) and re.fullmatch(r"[+-]?\d+(\.\d+)?", value):
        return float(value) if "." in value else int(value)
    return value


def finish_building(row):
    """A building's attributes are packaged as text, since they may be lists; only its flags are numbers."""
    return {c: as_number(v) if c in ("IsUnique", "NoMaintenance", "NoUpgrade") else v for c, v in row.items()}


UNIT_DEFAULTS = {
    "UnitKind": "Land", "DamageType": "Physic", "ItemDropType": "Low", "UpgradeHeroType": "Normal",
    "Encyclopedia": 1, "CanCapture": 1, "Scale": 1,
    "Regenaration": 10, "AttackTime": 1, "BoolMoveAttack": 1, "BoolAttackFly": 1, "RateCrit": 10, "RateCritDamage": 25,
}

RACES = ["human", "undead", "steam", "wild", "dwarf", "mercenary", "ocean", "element", "dragon", "god"]

# Packaged file, its folder under data/, the key column, the files that come first, the defaults, the last touch.
TABLES = [
    ("UnitData.json", "units", "UnitType", RACES, UNIT_DEFAULTS, finish_unit),
    ("RaceData.json", "races", "Race", [], {}, finish_race),
    ("CityData.json", "cities", "CityType", [], {"IsCapture": 1, "StandTile": "Land"}, split_defend),
    ("ItemData.json", "items", "ItemType", ["weapons", "armour"], {}, finish_item),
    ("BuildingData.json", "buildings", "BuildingType", [], {"Race": "None"}, finish_building),
    ("KnowledgeData.json", "knowledge", "Name", ["common"] + RACES, {"Race": "None"}, finish_knowledge),
    ("MapTypeData.json", "maps", "MapType", [], {"AroundRoadChange": "Road"}, finish_map_type),
    ("HeroChallengeData.json", "challenges/hero", "Id", [], {}, lambda row: None),
    ("UnitChallengeData.json", "challenges/unit", "Id", [], {}, lambda row: None),
]


def main(data, package):
    package.mkdir(parents=True, exist_ok=True)
    for name, folder, key_column, first_files, defaults, finish in TABLES:
        lines = []
        for key, cells in read_table(data / folder, first_files, defaults).items():
            row = {key_column: key, **cells}
            try:
                packaged = finish(row) or {column: as_number(value) for column, value in row.items()}
            except (TableError, KeyError, ValueError, AttributeError) as error:
                raise TableError(f"{data / folder}: row {key}: {error!r}") from error
            lines.append(json.dumps(packaged))
        (package / name).write_text("[\n" + ",\n".join(lines) + "\n]\n", encoding="utf-8")


if __name__ == "__main__":
    try:
        main(pathlib.Path(sys.argv[1]), pathlib.Path(sys.argv[2]))
    except TableError as error:
        sys.exit(str(error))
