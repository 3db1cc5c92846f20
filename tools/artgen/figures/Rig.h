#pragma once

#include "base/Kind.h"
#include "engine/figures/FigureData.h"
#include "figures/Puppet.h"

// Builds an animated figure for the game, from puppets and from free drawings.
class Rig {
public:
    using PlayerDrawing = std::function<void(Canvas&, Colour player)>;

    // A puppet's bones and pieces within the rig.
    struct Actor {
        const Puppet& Source;
        double Scale;
        std::map<std::string, int> Bones;
        std::vector<int> Pieces, BeatenPieces;  // by layer

        std::vector<int> PiecesFor(const Motion::Key& key) const;
        // Moves the bones through `motion`, after what they already do in the animation.
        void Perform(FigureData::Animation& animation, const Motion& motion, double start, double seconds) const;
    };

    // With player colours every piece is drawn twice, and the game mixes any colour from the two.
    Rig(double density, bool hasPlayerColours);
    // One puppet with all its motions. `origin` is the point of the design that becomes the figure's 0,0.
    static Rig FromPuppet(const Puppet& puppet, Point origin, bool hasPlayerColours, const PlayerDrawing& ground = {});

    int AddBone(int parent, Point pivot);
    // `drawing` is made around `at`, which is a place on the resting figure.
    // Soft light needs only a share of the rig's density: its `sharpness`.
    int AddPiece(int bone, Point at, const PlayerDrawing& drawing, double sharpness = 1);
    // The same picture once more, on another bone.
    int AddCopy(int piece, int bone);
    // `player` counts only in a rig without player colours.
    Actor AddActor(const Puppet& puppet, int parent, Point at, double scale, Colour player);
    // The game shows the first one until another is asked for.
    void AddAnimation(std::string name, double seconds, FigureData::Animation animation);
    static void AddKey(FigureData::Animation& animation, int bone, double time, FigureData::BonePose pose);

    // Skeleton/<name>.figure and its page.
    void Write(Output& output, const std::string& name) const;

private:
    double m_Density;
    FigureData m_Data;
    std::vector<Image> m_Pictures, m_WhitePictures;
    std::vector<size_t> m_PictureOfPiece;
};

// A figure read back from the package and drawn as the game does it, for contact sheets.
class PackagedFigure {
public:
    PackagedFigure(const std::filesystem::path& file, size_t playerColour);

    const FigureData& Data() const { return m_Data; }
    // `share` of the animation has passed.
    void Draw(Canvas& canvas, const std::string& animation, double share) const;

private:
    FigureData m_Data;
    std::vector<Image> m_Pictures;
};
