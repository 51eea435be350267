#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"

#include <vector>

class Image;

// Large pictures, which would hold up the panel that brings them: they are unpacked beside the game, and fade
// in once the panel has moved in.
//
// Stands beside a CanvasGroup that holds the images.
class LatePictures : public Component {
public:
    static void Describe(Description<LatePictures>& description);

    // After the images were given their pictures. Those that they had already stay.
    void Refresh();

private:
    Sequence FadeIn(std::vector<Ref<Image>> images);

    std::vector<long long> contents; // of the pictures
    Sequence fading;
};
