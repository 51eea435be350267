#pragma once

// What other players may see of this one.
class PublicUserData {
public:
    int Experience() const { return experience; }
    void SetExperience(int value) { experience = value; }

private:
    int experience = 0;
};
