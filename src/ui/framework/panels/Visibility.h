#pragma once

class SceneObject;
class Selectable;

// Nothing of it, or of what it stands on, is still fading in or out.
//
// A question waits for it: the second of two quick presses would pick an answer that nobody has read.
bool IsWhollyVisible(const SceneObject& object);

// Its panel is open, and so is its page there.
bool IsOpen(const SceneObject& part);

// Pale while it can't be used. The control has a group of its own beside it.
void SetUsable(Selectable& control, bool isUsable);
