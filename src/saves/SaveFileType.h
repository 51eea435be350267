#pragma once

// The kind of a save. Files hold the number and are named after the kind.
enum class SaveFileType {
    Autosave = 0,
    TurnSave = 2,
    ManualSave = 3,
    FinalSave = 4,
    Active = 5 // the campaign being played, as it stands now
};
