#pragma once

#include <map>
#include <optional>

#include "base/Path.h"
#include "base/TextFile.h"

// The figure language of art/figures and art/places as it is written; docs/figures.md explains it.

using Settings = std::map<std::string, std::string>;

// Where something is put, and the colours that it gets there.
struct Placement {
    Point At;
    double Turn = 0;
    Point Size{1, 1};
    Settings Colours;
};

struct Shape {
    enum class FORM { Blob, Poly, Oval, Box, Stick, Line, Limb, Glow, Use };

    std::optional<double> Option(const std::string& name) const;

    FORM Form = FORM::Blob;
    std::string Subject;  // its colour, or the part that is used
    std::vector<double> Numbers;
    std::vector<Point> Points;
    std::map<std::string, double> Options;
    std::string Edge = "ink";
    Placement Used;
};

struct Part {
    std::vector<Shape> Shapes;
    std::string WhenBeaten;  // another part, if any
};

struct Motion {
    struct Key {
        double Time = 0;                       // 0 to 1
        std::map<std::string, double> Values;  // "armR", "armR.x", ...
        bool IsBeaten = false;
        Words Behind, Shown, Hidden;
    };

    double Seconds = 1;
    bool IsLoop = false;
    std::vector<Key> Keys;
};

struct BodyPlan {
    struct Bone {
        std::string Parent;  // "-" for none
        Point Pivot;
    };
    struct Slot {
        std::string Name, Bone;
        Placement Place;
        std::string Parts;  // "face+eyes"
        bool IsHidden = false;
    };

    std::string Like;
    std::optional<double> ShadowRadius;
    std::map<std::string, Bone> Bones;
    std::vector<Slot> Slots;  // back to front
    std::map<std::string, Words> Groups;
    std::map<std::string, Motion> Motions;
};

// A "unit" line with all that belongs to it. Cities, props and elements are written as units, too.
struct Design {
    std::string Like, Plan;
    Settings Choices;
    std::map<std::string, Placement> Moves;
    std::map<std::string, Motion> Motions;
};

// What "like" takes over has been filled in.
struct Book {
    // Files and folders below art/.
    static Book Read(const std::vector<std::string>& sources);
    static const Book& Units();
    static const Book& Places();

    const Part& GetPart(const std::string& name) const;
    const Design& GetDesign(const std::string& name) const;

    std::vector<std::pair<std::string, std::string>> Palette;  // a colour may derive from earlier ones
    std::map<std::string, Part> Parts;
    std::map<std::string, BodyPlan> Plans;
    std::map<std::string, Design> Designs;
};

Point ToPoint(const std::string& text);
