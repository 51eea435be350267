#include "narrative/records/people/CompositionData.h"

const FieldTable CompositionProperties::table = {
    Picture<&CompositionProperties::imagePath>("ImageName", "Connections"),
    Pairs<&CompositionProperties::compositionGroups>(
        3, {Text<&CompositionGroup::groupName>("GroupName"),
            Pairs<&CompositionGroup::groupElements>(
                3, {Text<&CompositionGroupElement::elementName>("Group_{0}_Element"),
                    WholeNumber<&CompositionGroupElement::elementValue>("Group_{0}_Value"),
                    Picture<&CompositionGroupElement::elementIcon>("Group_{0}_Icon", "Connections")})}),
};

const RecordKind CompositionData::kind = {
    "IsComposition", New<CompositionData>, {Block<&CompositionData::compositionProperties>()}};
