#pragma once

#include "platform/scene/Component.h"

// A tile of the war map.
class WarTile : public Component {};
