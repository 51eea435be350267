#pragma once

class SceneObject;

// Nothing of it, or of what it stands on, is still fading in or out.
//
// What the player decides by goes by it: the second of two quick presses once picked an answer that nobody
// had read.
bool IsWhollyVisible(const SceneObject& object);
