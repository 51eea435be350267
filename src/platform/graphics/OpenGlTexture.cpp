#include "platform/graphics/OpenGlTexture.h"

#include "platform/graphics/OpenGlContext.h"

#include <epoxy/gl.h>
#include <glm/common.hpp>

#include <algorithm>
#include <utility>

namespace {

constexpr int largestSmallSide = 512; // smaller pictures always stay whole
int leftOutOfLargeOnes = 0;

void Premultiply(std::vector<std::uint8_t>& pixels) {
    for (std::size_t i = 0; i < pixels.size(); i += 4) {
        const unsigned alpha = pixels[i + 3];
        if (alpha == 255)
            continue;
        for (std::size_t part = 0; part < 3; ++part)
            pixels[i + part] = static_cast<std::uint8_t>((pixels[i + part] * alpha + 127) / 255);
    }
}

// The next smaller copy: each pixel is the mean of four, or of fewer at an odd edge.
std::vector<std::uint8_t> Halve(const std::vector<std::uint8_t>& pixels, glm::ivec2 size, glm::ivec2 half) {
    std::vector<std::uint8_t> halved(static_cast<std::size_t>(half.x) * half.y * 4);
    std::uint8_t* to = halved.data();
    for (int y = 0; y < half.y; ++y) {
        const std::uint8_t* row = &pixels[static_cast<std::size_t>(y) * 2 * size.x * 4];
        const std::uint8_t* next = size.y > 1 ? row + static_cast<std::size_t>(size.x) * 4 : row;
        const int right = size.x > 1 ? 4 : 0;
        for (int x = 0; x < half.x; ++x, row += 8, next += 8)
            for (int part = 0; part < 4; ++part)
                *to++ = static_cast<std::uint8_t>(
                    (row[part] + row[part + right] + next[part] + next[part + right] + 2) / 4);
    }
    return halved;
}

} // namespace

void Unpremultiply(std::vector<std::uint8_t>& pixels) {
    for (std::size_t i = 0; i < pixels.size(); i += 4) {
        const unsigned alpha = pixels[i + 3];
        if (alpha == 0 || alpha == 255)
            continue;
        for (std::size_t part = 0; part < 3; ++part)
            pixels[i + part] =
                static_cast<std::uint8_t>(std::min(255u, (pixels[i + part] * 255 + alpha / 2) / alpha));
    }
}

OpenGlTexture::OpenGlTexture(glm::ivec2 size, Texture::Format format, bool isSmooth, bool hasLevels,
                             int unneededLevels)
    : size(size),
      format(format),
      hasLevels(hasLevels),
      context(OpenGlContext::Number()),
      levelsLeftOut(LevelsToLeaveOut(unneededLevels)) {
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    const int enlarged = isSmooth ? GL_LINEAR : GL_NEAREST;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, enlarged);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, hasLevels ? GL_LINEAR_MIPMAP_NEAREST : enlarged);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    if (format == Texture::Format::Color) {
        // Pictures that are drawn into lie as the screen does: then copying them there costs little.
        const unsigned order = !hasLevels && epoxy_is_desktop_gl() ? GL_BGRA : GL_RGBA;
        const glm::ivec2 kept = glm::max(size >> levelsLeftOut, 1);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, kept.x, kept.y, 0, order, GL_UNSIGNED_BYTE, nullptr);
        return;
    }
    for (int part : {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
        glTexParameteri(GL_TEXTURE_2D, part, GL_RED);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, size.x, size.y, 0, GL_RED, GL_UNSIGNED_BYTE, nullptr);
}

OpenGlTexture::~OpenGlTexture() {
    if (IsThere())
        glDeleteTextures(1, &name);
}

bool OpenGlTexture::LeaveOut(int levels) {
    return std::exchange(leftOutOfLargeOnes, levels) != levels;
}

int OpenGlTexture::LevelsToLeaveOut(int unneededLevels) const {
    const bool isLarge = hasLevels && std::max(size.x, size.y) > largestSmallSide;
    return isLarge ? std::max(leftOutOfLargeOnes, unneededLevels) : 0;
}

bool OpenGlTexture::IsThere() const {
    return OpenGlContext::IsStill(context);
}

bool OpenGlTexture::IsUsable(int unneededLevels) const {
    return IsThere() && levelsLeftOut == LevelsToLeaveOut(unneededLevels);
}

void OpenGlTexture::Upload(const std::vector<std::uint8_t>& pixels, int fromRow, int toRow) {
    if (hasLevels) // which take after the whole picture
        return Upload(MakeLevels(pixels, size));
    const std::size_t first = static_cast<std::size_t>(fromRow) * size.x;
    const std::size_t count = static_cast<std::size_t>(toRow - fromRow) * size.x;
    glBindTexture(GL_TEXTURE_2D, name);
    if (format == Texture::Format::Color) {
        std::vector<std::uint8_t> premultiplied(&pixels[first * 4], &pixels[first * 4] + count * 4);
        Premultiply(premultiplied);
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, fromRow, size.x, toRow - fromRow, GL_RGBA, GL_UNSIGNED_BYTE,
                        premultiplied.data());
    } else {
        glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, fromRow, size.x, toRow - fromRow, GL_RED, GL_UNSIGNED_BYTE,
                        &pixels[first]);
    }
}

// Made here: software OpenGL compiles a program for each size of picture, which takes longer than all else.
OpenGlTexture::Levels OpenGlTexture::MakeLevels(std::vector<std::uint8_t> pixels, glm::ivec2 size) {
    Premultiply(pixels);
    Levels levels;
    levels.push_back(std::move(pixels));
    while (size.x > 1 || size.y > 1) {
        const glm::ivec2 half = glm::max(size / 2, 1);
        levels.push_back(Halve(levels.back(), size, half));
        size = half;
    }
    return levels;
}

void OpenGlTexture::Upload(const Levels& levels) {
    glBindTexture(GL_TEXTURE_2D, name);
    glm::ivec2 levelSize = size;
    for (int level = 0; level < static_cast<int>(levels.size()); ++level) {
        if (level >= levelsLeftOut)
            glTexImage2D(GL_TEXTURE_2D, level - levelsLeftOut, GL_RGBA8, levelSize.x, levelSize.y, 0, GL_RGBA,
                         GL_UNSIGNED_BYTE, levels[static_cast<std::size_t>(level)].data());
        levelSize = glm::max(levelSize / 2, 1);
    }
}

std::vector<std::uint8_t> OpenGlTexture::ReadPixels() const {
    if (!IsThere())
        return {};
    int drawnTo = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &drawnTo);
    unsigned frame = 0;
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, name, 0);
    std::vector<std::uint8_t> pixels(static_cast<std::size_t>(size.x) * size.y * 4);
    glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    glBindFramebuffer(GL_FRAMEBUFFER, static_cast<unsigned>(drawnTo));
    glDeleteFramebuffers(1, &frame);
    Unpremultiply(pixels);
    return pixels;
}
