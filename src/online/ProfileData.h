#pragma once

// What the signed-in player has unlocked.
class ProfileData {
public:
    bool IsKastmoorOrriskModeUnlocked() const { return isKastmoorOrriskModeUnlocked; }
    void SetIsKastmoorOrriskModeUnlocked(bool isUnlocked) { isKastmoorOrriskModeUnlocked = isUnlocked; }
    bool IsVexlaOrriskModeUnlocked() const { return isVexlaOrriskModeUnlocked; }
    void SetIsVexlaOrriskModeUnlocked(bool isUnlocked) { isVexlaOrriskModeUnlocked = isUnlocked; }

private:
    bool isKastmoorOrriskModeUnlocked = false;
    bool isVexlaOrriskModeUnlocked = false;
};
