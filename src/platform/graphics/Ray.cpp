#include "platform/graphics/Ray.h"

#include "platform/graphics/RayTarget.h"

#include <algorithm>

int Ray::Cast(std::span<RayHit> hits, float maximumDistance, int layerMask) const {
    std::size_t count = 0;
    for (const RayTarget* target : RayTarget::All()) {
        SceneObject& object = target->Object();
        if ((layerMask & 1 << object.Layer()) == 0)
            continue;
        std::optional<RayHit> hit = target->Meet(*this);
        if (!hit || hit->distance > maximumDistance)
            continue;
        hit->object = &object;
        hit->layer = object.Layer();

        // Keeps the nearest ones in order; of equals the earlier stays in front.
        const auto isNearer = [](const RayHit& one, const RayHit& other) {
            return one.distance < other.distance;
        };
        const auto place =
            std::upper_bound(hits.begin(), hits.begin() + static_cast<long>(count), *hit, isNearer);
        if (place == hits.end())
            continue;
        count = std::min(count + 1, hits.size());
        std::move_backward(place, hits.begin() + static_cast<long>(count) - 1,
                           hits.begin() + static_cast<long>(count));
        *place = std::move(*hit);
    }
    return static_cast<int>(count);
}
