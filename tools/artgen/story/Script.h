#pragma once

#include <set>

#include "figures/Book.h"

// The language of art/story as it is written; docs/campaign.md explains it.

// One line of a scene: a name, then points, numbers, settings and flags in any order.
struct Step {
    explicit Step(const Words& words);

    bool Has(const std::string& key) const { return Options.contains(key) || Flags.contains(key); }
    std::string Text(const std::string& key, const std::string& otherwise = {}) const;
    double Number(const std::string& key, double otherwise) const;
    Colour ColourOf(const std::string& key = "colour") const;

    std::string Name;
    std::vector<Point> Points;
    std::vector<double> Numbers;
    Settings Options;
    std::set<std::string> Flags;
};

struct Script {
    struct Scene {
        std::string Name;
        Point Size;
        std::vector<Step> Steps = {};
        std::string Source = {};
    };

    static const Script& Get();
    // All figures and places, with what only the stories need.
    static const Book& Drawings();

    // With what its name stands for filled in.
    Step Resolved(Step step) const;

    std::map<std::string, Step> Names;
    std::map<std::string, Motion::Key> Poses;
    std::map<std::string, std::vector<Step>> Sets;
    std::vector<Scene> Scenes;
};
