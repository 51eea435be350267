#include "narrative/records/hud/TutorialPageData.h"

const FieldTable TutorialPageProperties::table = {
    Text<&TutorialPageProperties::title>("Title"),
    Text<&TutorialPageProperties::description>("Description"),
    Picture<&TutorialPageProperties::imagePath>("ImageName", "Tutorial"),
};

const RecordKind TutorialPageData::kind = {
    "IsTutorialPage", New<TutorialPageData>, {Block<&TutorialPageData::tutorialPageProperties>()}};
