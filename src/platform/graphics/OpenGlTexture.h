#pragma once

#include "platform/graphics/Texture.h"

// A texture on the graphics card. Colours there are premultiplied with alpha, so that soft edges keep no dark
// rim.
class OpenGlTexture : public TextureStorage {
public:
    OpenGlTexture(glm::ivec2 size, Texture::Format format, bool isSmooth, bool hasLevels, int unneededLevels);
    ~OpenGlTexture() override;

    std::vector<std::uint8_t> ReadPixels() const override;
    void Upload(const std::vector<std::uint8_t>& pixels, int fromRow, int toRow);

    // The picture as the card takes it, and smaller copies of it down to a single pixel.
    using Levels = std::vector<std::vector<std::uint8_t>>;
    static Levels MakeLevels(std::vector<std::uint8_t> pixels, glm::ivec2 size);
    void Upload(const Levels& levels);

    // From now on large pictures go to the card without so many of their largest levels. False if it is so.
    static bool LeaveOut(int levels);

    unsigned Name() const { return name; }
    // Its context lives.
    bool IsThere() const;
    // It also has the levels that are wanted now.
    bool IsUsable(int unneededLevels) const;

private:
    int LevelsToLeaveOut(int unneededLevels) const;

    glm::ivec2 size;
    Texture::Format format;
    bool hasLevels; // smaller copies, for pictures that are shown smaller than they are
    unsigned name = 0;
    int context;
    int levelsLeftOut;
};

// Straight alpha from what was drawn on the card.
void Unpremultiply(std::vector<std::uint8_t>& pixels);
