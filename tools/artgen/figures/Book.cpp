/*
 * Parses the figure language into a Book and resolves what its blocks inherit. A Reader per file
 * takes one line at a time; the line that opens a block stores a function which reads the lines
 * after it straight into the new entry. Only when all sources are in does Book::Read fill in what
 * "like" takes over, so a block may build on one that is read later. Mistakes are thrown as
 * exceptions, and during reading ReadLines puts file and line in front.
 */
#include "figures/Book.h"

#include <set>
#include <span>
#include <utility>

#include "base/Kind.h"

namespace {

using Arguments = std::span<const std::string>;

// A short line gives an empty span, as subspan may not start beyond the end. The span points into
// `words` and must not outlive it.
Arguments From(const Words& words, size_t first) { return Arguments(words).subspan(std::min(first, words.size())); }

bool Has(const Words& words, const std::string& word) { return std::ranges::count(words, word) > 0; }

auto& Find(auto& shelf, const std::string& name, const std::string& what) {
    const auto found = shelf.find(name);
    if (found == shelf.end()) throw std::runtime_error("no " + what + " \"" + name + '"');
    return found->second;
}

// Names are unique across all files of a book. The reference stays good while more entries are
// added, because std::map does not move its elements; the Reader relies on that.
auto& AddNew(auto& shelf, const std::string& name) {
    const auto [entry, isNew] = shelf.try_emplace(name);
    if (!isNew) throw std::runtime_error("the name " + name + " is taken");
    return entry->second;
}

Placement ReadPlacement(Arguments words) {
    Placement place;
    for (const std::string& word : words) {
        const auto [key, value] = SplitOnce(word, '=');
        // These two belong to slot lines, and ReadPlanLine picks them up itself.
        if (key == "hidden" || key == "has") continue;
        // Tested before the names, so a bare "turn" is taken for a point and refused.
        if (value.empty()) {
            place.At = ToPoint(word);
        } else if (key == "turn") {
            place.Turn = ToNumber(value);
        } else if (key == "size") {
            // "size=2" has one piece, which is both front and back and gives 2,2; "size=1,2" gives
            // width and height.
            const Words sizes = Split(value, ',');
            place.Size = {ToNumber(sizes.front()), ToNumber(sizes.back())};
        } else {
            // Every other name counts as a colour and is not checked here.
            place.Colours[key] = value;
        }
    }
    return place;
}

Shape ReadShape(const Words& words) {
    using enum Shape::FORM;
    struct Needs {
        Shape::FORM Form;
        size_t Numbers, Points;
    };
    static const std::map<std::string, Needs> FORMS{
        {"blob", {Blob, 0, 3}}, {"poly", {Poly, 0, 3}},   {"oval", {Oval, 0, 2}},
        {"box", {Box, 0, 2}},   {"stick", {Stick, 1, 2}}, {"line", {Line, 1, 2}},
        {"limb", {Limb, 1, 2}}, {"glow", {Glow, 1, 1}},   {"use", {Use, 0, 0}}};
    static const std::set<std::string> OPTIONS{"ink", "shade", "light", "shine", "grad", "a", "turn", "flat", "in"};

    const Needs& needs = Find(FORMS, words[0], "shape");
    Shape shape;
    shape.Form = needs.Form;
    shape.Subject = words.at(1);
    // A used part takes a placement instead of points and options, so the rest of the line is read
    // differently.
    if (shape.Form == Use) {
        shape.Used = ReadPlacement(From(words, 2));
        return shape;
    }
    for (const std::string& word : From(words, 2)) {
        // "stick red 3 0,0 0,-20 a=.5" gives one number, two points and the option a. Words with a
        // comma are points, and what remains must be a number.
        const auto [key, value] = SplitOnce(word, '=');
        if (key == "edge") {
            shape.Edge = value;
        } else if (OPTIONS.contains(key)) {
            // An option without a value counts as 1, so "flat" is the same as "flat=1".
            shape.Options[key] = value.empty() ? 1 : ToNumber(value);
        } else if (word.find(',') != std::string::npos) {
            shape.Points.push_back(ToPoint(word));
        } else {
            shape.Numbers.push_back(ToNumber(word));
        }
    }
    // These are lower limits; extra numbers and points are kept.
    if (shape.Numbers.size() < needs.Numbers || shape.Points.size() < needs.Points) {
        throw std::runtime_error("too few numbers or points for a " + words[0]);
    }
    return shape;
}

Motion::Key ReadKey(const Words& words) {
    Motion::Key key;
    key.Time = ToNumber(words.at(1));
    for (const std::string& word : From(words, 2)) {
        // "behind", "show" and "hide" may be repeated in a line and add up. For other names the
        // last value wins, and a missing value fails in ToNumber.
        const auto [name, value] = SplitOnce(word, '=');
        if (word == "ko") {
            key.IsBeaten = true;
        } else if (name == "behind" || name == "show" || name == "hide") {
            (name == "behind" ? key.Behind : name == "show" ? key.Shown : key.Hidden).push_back(value);
        } else {
            key.Values[name] = ToNumber(value);
        }
    }
    return key;
}

void PutSlot(std::vector<BodyPlan::Slot>& slots, const BodyPlan::Slot& slot) {
    // A known slot is replaced where it stands and keeps its depth; a new one goes to the end, in
    // front of all others.
    const auto same = std::ranges::find(slots, slot.Name, &BodyPlan::Slot::Name);
    (same == slots.end() ? slots.emplace_back() : *same) = slot;
}

void ReadPlanLine(BodyPlan& plan, const Words& words) {
    if (words[0] == "bone") {
        plan.Bones[words.at(1)] = {words.at(2), ToPoint(words.at(3))};
    } else if (words[0] == "slot") {
        // The word may stand anywhere in the line; substr(4) below cuts off "has=".
        const auto has = std::ranges::find_if(words, [](const std::string& word) { return word.starts_with("has="); });
        PutSlot(plan.Slots, {words.at(1), words.at(2), ReadPlacement(From(words, 3)),
                             has == words.end() ? "" : has->substr(4), Has(words, "hidden")});
    } else if (words[0] == "group") {
        plan.Groups[words.at(1)] = Words(words.begin() + 2, words.end());
    } else if (words[0] == "shadow") {
        plan.ShadowRadius = ToNumber(words.at(1));
    } else {
        throw std::runtime_error("a plan has bone, slot, group, shadow, anim and key lines, but no " + words[0]);
    }
}

// Serves both the rest of a unit line and the lines below it. A later choice replaces an earlier
// one of the same name.
void ReadChoices(Design& design, Arguments words) {
    for (const std::string& word : words) {
        const auto [key, value] = SplitOnce(word, '=');
        if (value.empty()) throw std::runtime_error("write slot=part, colour=value or size=number, not " + word);
        design.Choices[key] = value;
    }
}

// Reads one file. Each block decides what the lines below its first one mean.
class Reader {
public:
    explicit Reader(Book& book) : m_Book(book) {}

    void operator()(const Words& words) {
        if (words[0] == "colours") {
            // The function holds `this`, so a Reader must not be copied or moved once it has read
            // a line.
            StartBlock(nullptr, [this](const Words& line) { m_Book.Palette.emplace_back(line[0], line.at(1)); });
        } else if (words[0] == "part") {
            StartPart(words);
        } else if (words[0] == "plan") {
            BodyPlan& plan = AddNew(m_Book.Plans, words.at(1));
            if (Has(words, "like")) plan.Like = words.at(3);
            // `plan` refers to the entry in the book, not to a local, so the function may keep
            // using it after this call.
            StartBlock(&plan.Motions, [&plan](const Words& line) { ReadPlanLine(plan, line); });
        } else if (words[0] == "unit") {
            // The words that open a block are tested first and end the block before, wherever they
            // stand. No line inside a block can begin with one of them.
            StartDesign(words);
        } else if (words[0] == "anim" && m_Motions) {
            // Only plans and units have motions; elsewhere "anim" falls through to the block's own
            // function. Repeating a name starts that motion afresh, without its former keys.
            m_Motion = &((*m_Motions)[words.at(1)] = {ToNumber(words.at(2)), Has(words, "loop"), {}});
        } else if (words[0] == "key" && m_Motion) {
            // Keys go to the latest anim of this block. One that comes before any anim falls
            // through and is refused there.
            m_Motion->Keys.push_back(ReadKey(words));
        } else if (m_ReadLine) {
            m_ReadLine(words);
        } else {
            throw std::runtime_error("this stands before the first part, plan, unit or colours line");
        }
    }

private:
    void StartBlock(std::map<std::string, Motion>* motions, std::function<void(const Words&)> readLine) {
        m_Motions = motions;
        // Without this, keys in the new block could still land in the last motion of the old one.
        m_Motion = nullptr;
        m_ReadLine = std::move(readLine);
    }

    void StartPart(const Words& words) {
        Part& part = AddNew(m_Book.Parts, words.at(1));
        // Only what follows the "=" is used; the name before it is not checked.
        if (words.size() > 2) part.WhenBeaten = SplitOnce(words[2], '=').second;
        StartBlock(nullptr, [&part](const Words& line) { part.Shapes.push_back(ReadShape(line)); });
    }

    void StartDesign(const Words& words) {
        Design& design = AddNew(m_Book.Designs, words.at(1));
        // "unit a like b" takes its plan from b later, "unit a p" names the plan p. The choices
        // start one word later in the first form.
        const bool isVariant = words.at(2) == "like";
        (isVariant ? design.Like : design.Plan) = words.at(isVariant ? 3 : 2);
        ReadChoices(design, From(words, isVariant ? 4 : 3));
        StartBlock(&design.Motions, [&design](const Words& line) {
            // Lines that are neither move, anim nor key are further choices.
            if (line[0] != "move") return ReadChoices(design, line);
            design.Moves[line.at(1)] = ReadPlacement(From(line, 2));
        });
    }

    Book& m_Book;
    std::function<void(const Words&)> m_ReadLine;
    std::map<std::string, Motion>* m_Motions = nullptr;
    Motion* m_Motion = nullptr;
};

// std::map::insert keeps what is there, so a block's own lines win over those it takes over.
void TakeOver(auto& own, const auto& others) { own.insert(others.begin(), others.end()); }

BodyPlan& Complete(Book& book, BodyPlan& plan) {
    if (plan.Like.empty()) return plan;
    // Like is cleared before the recursion, which marks the plan as done: a base shared by several
    // plans is completed once, and a circle cannot recurse for ever.
    const BodyPlan& base = Complete(book, Find(book.Plans, std::exchange(plan.Like, ""), "plan"));
    // Starts from the base's slots and lays the own ones over them. Base body, head, arm with own
    // head, hat gives body, own head, arm, hat.
    for (const BodyPlan::Slot& own : std::exchange(plan.Slots, base.Slots)) PutSlot(plan.Slots, own);
    TakeOver(plan.Bones, base.Bones);
    TakeOver(plan.Groups, base.Groups);
    TakeOver(plan.Motions, base.Motions);
    // Tests whether a radius was given, so an own radius of 0 is kept.
    if (!plan.ShadowRadius) plan.ShadowRadius = base.ShadowRadius;
    return plan;
}

Design& Complete(Book& book, Design& design) {
    if (design.Like.empty()) return design;
    const Design& base = Complete(book, Find(book.Designs, std::exchange(design.Like, ""), "unit"));
    // A unit with "like" has no plan of its own at this point.
    design.Plan = base.Plan;
    // Entries are taken over whole: an own move or motion replaces the base's entirely and is not
    // mixed with it.
    TakeOver(design.Choices, base.Choices);
    TakeOver(design.Moves, base.Moves);
    TakeOver(design.Motions, base.Motions);
    return design;
}

}  // namespace

Book Book::Read(const std::vector<std::string>& sources) {
    Book book;
    for (const std::string& source : sources) {
        // The order of sources and file names settles the order of the palette. Sources must not
        // overlap, since a part, plan or unit that is read twice is refused as taken.
        for (const auto& file : ListFiles(TheFolders().Project / "art" / source)) ReadLines(file, Reader(book));
    }
    for (auto& [name, plan] : book.Plans) Complete(book, plan);
    for (auto& [name, design] : book.Designs) Complete(book, design);
    // Has to come last: a variant knows its plan only once it is complete, and motions of the plan
    // taken earlier would keep out those of the unit it is like.
    for (auto& [name, design] : book.Designs) TakeOver(design.Motions, Find(book.Plans, design.Plan, "plan").Motions);
    return book;
}

Point ToPoint(const std::string& text) {
    const bool isCorner = text.ends_with('!');
    // "12,-40!" loses its last character, as isCorner counts as 1, and gives 12, -40 and a corner.
    // A third number stays in y and fails in ToNumber.
    const auto [x, y] = SplitOnce(text.substr(0, text.size() - isCorner), ',');
    if (y.empty()) throw std::runtime_error('"' + text + "\" should be a point such as 12,-40");
    return {ToNumber(x), ToNumber(y), isCorner};
}

// An absent option differs from one that is 0, which lets the caller choose the default.
std::optional<double> Shape::Option(const std::string& name) const {
    const auto found = Options.find(name);
    return found == Options.end() ? std::nullopt : std::optional(found->second);
}

const Book& Book::Units() {
    // Read on the first call and kept until the program ends. If reading throws, the next call
    // tries again.
    static const Book book = Read({"figures"});
    return book;
}

const Book& Book::Places() {
    // A book of its own, which shares only the parts and one plan with the units.
    static const Book book = Read({"figures/parts", "figures/plans/two-legged.txt", "places"});
    return book;
}

// Throws if there is none. The reference is good for as long as the book.
const Part& Book::GetPart(const std::string& name) const { return Find(Parts, name, "part"); }

const Design& Book::GetDesign(const std::string& name) const { return Find(Designs, name, "unit"); }
