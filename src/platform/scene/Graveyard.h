#pragma once

class Component;
class SceneObject;

// Where destroyed things wait for the end of the frame, so that a button may destroy its own row while it is
// clicked.
class Graveyard {
public:
    static void Bury(Component* component);
    static void Bury(SceneObject* object);
    static void Clear();
};
