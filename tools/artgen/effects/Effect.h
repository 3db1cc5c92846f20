#pragma once

#include "base/Dice.h"
#include "figures/Rig.h"

// One line of a recipe: particles of one shape and colour that move alike. Places are measured from the middle of the
// cell, y down, and times in seconds. docs/art.md explains the motions.
struct Emitter {
    std::string Motion, Shape, ColourName;
    int Count = 1;
    double Size = 30;
    Point At{0, -12};    // the middle of a soldier
    Point Spread{0, 0};  // half the width and height over which they are scattered
    Point Way{0, 0};     // how far they go: all round for burst and gather, else in this direction
    double Fall = 0;
    double After = 0, Over = 0, Life = .6;  // the first starts, the last starts so much later, each lasts
    double Turn = 0, Spin = 0;
    bool IsFlat = false;  // lies on the ground
};

// Turns emitters into the animations of one figure. Every particle is a piece on a short chain of bones.
class Effect {
public:
    // `origin` is where the spell puts the figure.
    void AddAnimation(const std::string& name, Point origin, const std::vector<Emitter>& emitters);
    const Rig& Figure() const { return m_Rig; }

private:
    struct Flight {
        Point From, To;
        double Start, End, Scale;
    };

    Flight Plan(const Emitter& emitter, int index);
    int AddParticle(const Emitter& emitter, const Flight& flight, int root);
    int AddBone(int parent, std::initializer_list<std::pair<double, FigureData::BonePose>> keys);
    int AddPath(const Emitter& emitter, const Flight& flight, int parent);
    int AddLife(const Emitter& emitter, const Flight& flight, int parent);

    Rig m_Rig{1.5, false};
    Dice m_Dice{7};
    FigureData::Animation m_Animation;                                          // the one being made
    std::map<std::tuple<std::string, std::string, double>, int> m_FirstPieces;  // by shape, colour and size
};
