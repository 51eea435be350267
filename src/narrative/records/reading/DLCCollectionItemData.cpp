#include "narrative/records/reading/DLCCollectionItemData.h"

const FieldTable DLCCollectionItemProperties::table = {
    Text<&DLCCollectionItemProperties::title>("CollectionItemName"),
    Text<&DLCCollectionItemProperties::description>("CollectionItemDescription"),
    Picture<&DLCCollectionItemProperties::imagePath>("CollectionItemImage", "Collection Items"),
};

const RecordKind DLCCollectionItemData::kind = {
    "IsDLCCollectionItem",
    New<DLCCollectionItemData>,
    {Block<&DLCCollectionItemData::dlcCollectionItemProperties>()}};
