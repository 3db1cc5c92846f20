#pragma once

#include "base/Canvas.h"
#include "base/Dice.h"
#include "story/Script.h"

// Paints the steps of a scene, back to front. The last sky or wall decides the light on all that follows it.
class ScenePainter {
public:
    ScenePainter(Point size, double density);

    void Draw(const std::vector<Step>& steps);
    const Image& Picture() const { return m_Image; }

private:
    // What lies behind.
    void Sky(const Step& step);
    void Orb(const Step& step);
    void Wheel(const Step& step);
    void Ground(const Step& step);
    void Sea(const Step& step);
    void Wall(const Step& step);
    void Floor(const Step& step);
    void Terrain(const Step& step);

    // What stands there.
    void Things(const Step& step);
    void Thing(const Step& step, Point at, double size);
    void Mass(const Step& step);
    void Line(const Step& step);
    void Sign(const Step& step);

    // Light, air and the camera.
    void Glow(const Step& step);
    void Rays(const Step& step);
    void Beam(const Step& step);
    void Mist(const Step& step);
    void Weather(const Step& step);
    void Dark(const Step& step);
    void Blur(const Step& step);
    void View(const Step& step);

    void SetLight(const Step& step, Colour haze);
    // Draws in the scene's light, of which it takes `share`, and in the haze of its distance.
    void InLight(const Step& step, double share, const std::function<void()>& draw);
    Path Band(double top, double bottom) const;
    Point Anywhere(double top, double bottom);

    Box m_Frame;
    Image m_Image;
    Canvas m_Canvas;
    cairo_matrix_t m_WholeView;
    Dice m_Dice{7};
    Colour m_Shade = INK.Alpha(0), m_Haze = WHITE;
};
