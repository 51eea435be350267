#include "narrative/records/AppBundleProperties.h"

const FieldTable AppBundleProperties::table = {
    Text<&AppBundleProperties::appBundle>("AppBundle"),
    TextList<&AppBundleProperties::storyPacks>("StoryPack", 2),
};
