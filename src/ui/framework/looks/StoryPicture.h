#pragma once

#include "platform/scene/Ref.h"

#include <string>

struct AssetPath;
class Image;

// The pictures that the story's records name: by their paths under assets/loadable, without an extension.
//
// Give them to images as paths. An image frees what it has read; a texture that code loads for it would stay
// in memory.
class StoryPicture {
public:
    static AssetPath PathOf(const std::string& nameInRecord);
    // An image that has nothing to show isn't there.
    static void Show(const Ref<Image>& image, const AssetPath& picture);
};
