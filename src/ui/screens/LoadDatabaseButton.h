#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"

// For development: makes the button beside it read the story anew from a file in the data folder. In other
// builds the button isn't there.
class LoadDatabaseButton : public Component {
public:
    static void Describe(Description<LoadDatabaseButton>& description);

protected:
    void OnCreated() override;

private:
    void OnClick() { LoadDatabase(); }
    Sequence LoadDatabase();
};
