#include "narrative/records/hud/TutorialPanelData.h"

const FieldTable TutorialPanelProperties::table = {
    Text<&TutorialPanelProperties::title>("Title"),
    TextList<&TutorialPanelProperties::pages>("Page", 18, Means::Record("TutorialPage")),
};

const RecordKind TutorialPanelData::kind = {
    "IsTutorialPanel",
    New<TutorialPanelData>,
    {Block<&TutorialPanelData::tutorialPanelProperties>(), Block<&TutorialPanelData::appBundleProperties>()}};
