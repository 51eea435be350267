/*
 * Ties the bundle and story pack members to database fields that name other records.
 */
#include "narrative/records/AppBundleProperties.h"

const FieldTable AppBundleProperties::table = {
    Text<&AppBundleProperties::appBundle>("AppBundle", Means::Record("AppBundle")),
    TextList<&AppBundleProperties::storyPacks>("StoryPack", 2, Means::Record("StoryPack")),
};
