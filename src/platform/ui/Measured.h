#pragma once

// A component whose content has a size of its own: a text, a picture, a layout group.
class Measured {
public:
    virtual ~Measured() = default;

    virtual float MinimumWidth() const { return 0.0f; }
    virtual float PreferredWidth() const = 0;
    // Texts and what holds them grow higher as they get narrower.
    virtual float HeightFor(float width) const = 0;
};
