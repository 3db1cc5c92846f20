// The paths that computer players take through the hammer trees. A good path strengthens one skill level after level,
// and the paths of a type together use its whole tree.
#include "ai/ConfigAI.h"

namespace {

// Each word is a plan, each of its digits the choice at one level.
std::vector<HammerPlan> Plans(std::string_view words) {
    // The result holds one entry for each word, in the order of the text, so a plan's place in the
    // list is its place in the string. An empty text gives an empty list.
    std::vector<HammerPlan> plans;
    // A step is four digits and the one character after them, 5 in all. For "0000 1111", 9
    // characters long, start takes 0 and 5, and 10 ends the loop; the last word needs no space
    // behind it. The separator is skipped without being looked at, so each word must have exactly
    // four digits and exactly one space must stand between two words. A shorter word or a double
    // space would shift all that follows.
    for (size_t start = 0; start < words.size(); start += HammerPlan().size() + 1) {
        // The reference holds only until the next emplace_back, which may move the whole list. It
        // is therefore taken anew for each word.
        HammerPlan& plan = plans.emplace_back();
        // Taking '0' away turns a digit character into its number: "1102" becomes {1, 1, 0, 2}, so
        // choice 1 at the first two levels, 0 at the third and 2 at the last. Nothing checks the
        // character or the end of the text, so a letter would give a meaningless choice and a last
        // word cut short would read past the end.
        for (size_t level = 0; level < plan.size(); ++level) plan[level] = words[start + level] - '0';
    }
    return plans;
}

}  // namespace

// Within one type, compare the words column by column to see what they cover. Warrior's 0011, 1102
// and 2220 take choices 0, 1 and 2 once each at every level, while Shark's four words use only 0
// and 1. A type with a single word, such as Bandit, leaves nothing to draw. Keys are plain
// strings, so a misspelled one still compiles but is not found under the right name. The table is
// filled while the program starts, so initialisers of globals in other source files must not rely
// on it.
const OrderedMap<std::string, std::vector<HammerPlan>> ConfigAI::DIC_HAMMER_UNIT_TABLE{
    {"Bandit", Plans("0000")},
    {"Robber", Plans("0000")},
    {"Brigand", Plans("0000")},
    {"Cowboy", Plans("0000")},
    {"Defender", Plans("0000")},
    {"AxeMan", Plans("0000")},
    {"CannonGirl", Plans("0000")},
    {"Angel", Plans("0000 1111")},
    {"Samurai", Plans("0000 1000 1111")},
    {"Octopus", Plans("0000")},
    {"Penguin", Plans("0000")},
    {"Conch", Plans("0000")},
    {"Whale", Plans("0000")},
    {"Shark", Plans("0000 0111 1000 1111")},
    {"Mermaid", Plans("0111 1000")},
    {"Turtle", Plans("0000 0111 1000")},
    {"Warrior", Plans("0011 1102 2220")},
    {"Archer", Plans("0022 0211 1100 2100")},
    {"Barbarian", Plans("0101 0201 1212 2020")},
    {"Assassin", Plans("0000 0001 1110 1111 2222")},
    {"Paladin", Plans("0122 1000 1122 2211")},
    {"Balloon", Plans("0000 0010 1112 2221")},
    {"Cannon", Plans("0000 0001 1111 2222")},
    {"Mage", Plans("0111 1202 1200 2020")},
    {"Knight", Plans("0020 0121 1202 2111")},
    {"SkeletonWarrior", Plans("0000 0111 0222 1000 1111 2222")},
    {"SkeletonArcher", Plans("0000 0220 1001 2112")},
    {"Spectre", Plans("0000 0001 1110 1111 2222")},
    {"Pharmacist", Plans("0000 0111 1000 1111 2222")},
    {"Necromancer", Plans("0000 0111 1111 1220 2002")},
    {"Vampire", Plans("0000 0111 1000 1111 2222")},
    {"FatZombie", Plans("0000 0001 0222 1110 1111 2222")},
    {"Ghost", Plans("0000 0022 1111 1200 2111 2200")},
    {"Reaper", Plans("0000 0111 0222 1000 1111 2222")},
    {"WheelRobot", Plans("0111 0112 1221 1222 2000")},
    {"SpiderRobot", Plans("0111 0112 0122 1000 1221 2000 2221")},
    {"FlyRobot", Plans("0000 0111 0112 1221 1222 2000 2111 2222")},
    {"DefendRobot", Plans("0001 0111 0221 0222 1111 1221 1222 2111 2221 2222 2000")},
    {"FireMan", Plans("0111 0121 0202 1000 1002 1010 2111 2121 2222")},
    {"DrawRobot", Plans("0112 0122 0201 1000 1001 1010 2112 2122 2221")},
    {"BigRobot", Plans("0111 0121 0200 0202 1000 1002 1010 1012 2111 2121 2222")},
    {"Tank", Plans("0110 0111 0200 0222 1000 1001 1011 2122 2222")},
    {"FlyShip", Plans("0011 0022 0200 1111 1122 1222 2011 2100 2200")},
    {"Hamster", Plans("0021 0121 1100 2212")},
    {"Rabbit", Plans("0000 0001 1110 1111 2222")},
    {"Boar", Plans("0000 0001 1111 2222")},
    {"Cat", Plans("0022 0122 1000 1100 2211")},
    {"Owl", Plans("0000 0010 0221 1102 1112 2221")},
    {"Wolf", Plans("0000 0001 0222 1110 1111 2000 2222")},
    {"Panda", Plans("0000 0111 0222 1000 1111 1112 2000 2222")},
    {"Bear", Plans("0101 0102 0111 1000 1010 1011 2220 2222")},
    {"Elephant", Plans("0111 0211 0212 1000 1121 1122 2000 2122 2200")},
    {"DragonFat", Plans("0000 0111 0222")},
    {"DragonNormal", Plans("0000 0111 0222")},
    {"DragonThree", Plans("0000 0111 0222")},
    {"DragonTime", Plans("0000 0111 0222")},
    {"DwarfSmall", Plans("0000 0010 1121 2222")},
    {"DwarfWarrior", Plans("0000 0010 1121 2222")},
    {"DwarfBuilder", Plans("0000 0011 1111 2222")},
    {"DwarfGunner", Plans("0000 0001 1221 2112")},
    {"DwarfPriest", Plans("0000 0001 1221 2112")},
    {"DwarfAxeMan", Plans("0000 0221 1012 2220")},
    {"DwarfShieldMan", Plans("0000 0221 1012 2220")},
    {"DwarfKnight", Plans("0000 0001 1221 2112")},
    {"DwarfSniper", Plans("0000 0001 1220 1221 2012 2112")},
    {"ElementFire", Plans("0000")},
    {"ElementWater", Plans("0000")},
    {"ElementEarth", Plans("0000")},
    {"ElementAir", Plans("0000")},
    {"ElementFireWater", Plans("0000 1111")},
    {"ElementFireEarth", Plans("0000 1111")},
    {"ElementFireAir", Plans("0000 1111")},
    {"ElementWaterEarth", Plans("0000 1111")},
    {"ElementWaterAir", Plans("0000 1111")},
    {"ElementEarthAir", Plans("0000 1111")},
};
