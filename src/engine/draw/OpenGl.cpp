/*
 * Reaches past SDL's renderer to lay out a texture's storage and to copy textures straight to the
 * screen. Both entry points first ask IsInUse and do nothing with another renderer. NameOf finds
 * the OpenGL name behind an SDL texture; CopyToScreen attaches it to a framebuffer, from which
 * Blit reads.
 */
#include "engine/draw/OpenGl.h"

#include <SDL.h>
#define GL_GLEXT_PROTOTYPES
#include <SDL_opengl.h>

#include <string_view>

// The library is SDL's to load, so its functions are asked for by name. They move with each new window.
#define LOAD(function) const auto function = reinterpret_cast<decltype(&::function)>(SDL_GL_GetProcAddress(#function))

namespace {

bool IsInUse(SDL_Renderer& renderer) {
    SDL_RendererInfo info;
    return SDL_GetRendererInfo(&renderer, &info) == 0 && std::string_view(info.name) == "opengl";
}

SDL_Point SizeOf(SDL_Texture& texture) {
    SDL_Point size;
    SDL_QueryTexture(&texture, nullptr, nullptr, &size.x, &size.y);
    return size;
}

// SDL binds the texture, and OpenGL is then asked what is bound.
GLuint NameOf(SDL_Texture& texture) {
    LOAD(glGetIntegerv);
    GLint name = 0;
    SDL_GL_BindTexture(&texture, nullptr, nullptr);
    glGetIntegerv(GL_TEXTURE_BINDING_2D, &name);
    SDL_GL_UnbindTexture(&texture);
    return static_cast<GLuint>(name);
}

// Reads from the texture that is attached to the read buffer.
void Blit(const OpenGl::Copy& copy, const SDL_Rect& screen) {
    LOAD(glBlitFramebuffer);
    const SDL_Point size = SizeOf(*copy.Source);
    const SDL_Rect whole{copy.Left, copy.Top, size.x, size.y};
    SDL_Rect seen;
    // Wholly off the screen, so there is nothing to copy.
    if (!SDL_IntersectRect(&whole, &screen, &seen)) return;
    // OpenGL counts the screen's rows from the bottom: at a height of 1080, a copy at Top 100 that
    // is 256 high runs from 980 down to 724. Giving the target's rows from high to low keeps the
    // picture upright.
    const int x = seen.x - whole.x, y = seen.y - whole.y, top = screen.h - seen.y;
    glBlitFramebuffer(x, y, x + seen.w, y + seen.h, seen.x, top, seen.x + seen.w, top - seen.h, GL_COLOR_BUFFER_BIT,
                      GL_NEAREST);
}

}  // namespace

void OpenGl::StoreBlueFirst(SDL_Renderer& renderer, SDL_Texture& texture) {
    if (!IsInUse(renderer) || NameOf(texture) == 0) return;
    LOAD(glTexImage2D);
    const SDL_Point size = SizeOf(texture);
    SDL_GL_BindTexture(&texture, nullptr, nullptr);
    // The storage is made anew without data, so whatever the texture held is lost: this must come
    // before its first upload.
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, size.x, size.y, 0, GL_BGRA, GL_UNSIGNED_BYTE, nullptr);
    SDL_GL_UnbindTexture(&texture);
}

bool OpenGl::CopyToScreen(SDL_Renderer& renderer, std::span<const Copy> copies) {
    if (!IsInUse(renderer) || !SDL_GL_ExtensionSupported("GL_ARB_framebuffer_object")) return false;
    LOAD(glGenFramebuffers);
    LOAD(glBindFramebuffer);
    LOAD(glFramebufferTexture2D);
    LOAD(glDeleteFramebuffers);
    LOAD(glPushAttrib);
    LOAD(glPopAttrib);
    LOAD(glDisable);
    LOAD(glGetError);

    SDL_Rect screen{};
    SDL_GetRendererOutputSize(&renderer, &screen.w, &screen.h);
    // Commands that SDL still holds back must go first, or they would be drawn later, over the
    // copies.
    SDL_RenderFlush(&renderer);
    glPushAttrib(GL_SCISSOR_BIT);  // SDL leaves its last clip in place until it draws again
    glDisable(GL_SCISSOR_TEST);
    GLuint buffer = 0;
    glGenFramebuffers(1, &buffer);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, buffer);
    for (const Copy& copy : copies) {
        // One framebuffer serves for all copies; just the attached texture changes.
        glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, NameOf(*copy.Source), 0);
        Blit(copy, screen);
    }
    glDeleteFramebuffers(1, &buffer);  // which makes the screen the read buffer again
    glPopAttrib();
    // On false Painter::Cover draws the same copies again through SDL.
    return glGetError() == GL_NO_ERROR;
}
