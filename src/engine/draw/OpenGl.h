#pragma once

#include <span>

struct SDL_Renderer;
struct SDL_Texture;

// Short cuts past SDL where it draws with OpenGL. They matter most to a driver that works on the CPU.
class OpenGl {
public:
    struct Copy {
        SDL_Texture* Source;
        int Left, Top;  // on the screen, y down
    };

    // Gives a new texture the order of colours that screens have, which SDL would turn round.
    static void StoreBlueFirst(SDL_Renderer& renderer, SDL_Texture& texture);
    // Pixel for pixel, without shading or blending. False if that cannot be done here.
    static bool CopyToScreen(SDL_Renderer& renderer, std::span<const Copy> copies);
};
