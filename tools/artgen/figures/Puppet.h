#pragma once

#include "figures/PartPainter.h"

// A design put together: what it wears in which slot, and how that moves. Its 0,0 is the design's.
class Puppet {
public:
    struct Layer {
        std::string Slot, Bone;
        Placement Place;
        Words Parts;
        Settings Colours;  // the design's for this slot; they go over those of `Place`
        bool IsHidden = false;
    };

    // `overrides` go over the design's own choices.
    Puppet(const Book& book, const std::string& design, Settings overrides = {});

    const BodyPlan& Plan() const { return m_Plan; }
    const std::vector<Layer>& Layers() const { return m_Layers; }
    const Layer* FindLayer(const std::string& slot) const;
    double Size() const { return Number("size"); }
    double Opacity() const { return Number("opacity"); }
    // Each has keys at 0 and 1.
    const std::map<std::string, Motion>& Motions() const { return m_Motions; }

    // The indices of the layers that a key shows, back to front.
    std::vector<size_t> Order(const Motion::Key& key) const;
    bool ChangesWhenBeaten(const Layer& layer) const;

    // One layer at rest, and the whole puppet as it starts to stand. Both in the design's size.
    void DrawLayer(Canvas& canvas, const Layer& layer, Colour player, bool isBeaten) const;
    void Draw(Canvas& canvas, Colour player) const;
    void Draw(Canvas& canvas, Colour player, const Motion::Key& key) const;
    void DrawShadow(Canvas& canvas) const;
    // As large as fits, but at most `largestScale` times its size; it stands on the lower edge of `box`.
    void DrawFitted(Canvas& canvas, Colour player, Box box, double largestScale) const;

private:
    void AddLayer(const BodyPlan::Slot& slot, const Design& design);
    double Number(const std::string& choice) const;
    bool HangsOn(const std::string& bone, const std::string& ancestor) const;
    cairo_matrix_t BoneMatrix(const std::string& bone, const Motion::Key& key) const;

    const Book& m_Book;
    const BodyPlan& m_Plan;
    Settings m_Choices;
    std::vector<Layer> m_Layers;
    std::map<std::string, Motion> m_Motions;
};

// What a key says about one bone.
struct BoneValues {
    BoneValues(const Motion::Key& key, const std::string& bone);

    double Turn, X, Y, Width, Height, Alpha;
};
