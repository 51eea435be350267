#pragma once

#include "platform/scene/Component.h"

#include <functional>

class Texture;

// A picture of one of the profile's catalogues. Those come a few frames after they were asked for:
//
//   catalogue->LoadProfileImage(id, picture->Expect());
class CataloguePicture : public Component {
public:
    static void Describe(Description<CataloguePicture>& description);

    // Shows what comes, unless something else is expected by then.
    std::function<void(Ref<Texture>)> Expect();

protected:
    void OnDestroyed() override;

private:
    void Show(const Ref<Texture>& picture);

    Ref<Texture> shown;
    int requestId = 0;
};
