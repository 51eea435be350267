#include "narrative/StoryRule.h"

#include "narrative/StoryFiles.h"
#include "narrative/StoryFindings.h"
#include "platform/assets/Assets.h"
#include "platform/dialogue/DialogueDatabase.h"

#include <string>

static bool IsWritten(const DialogueActor& record, const char* title) {
    const DialogueField* field = record.FindField(title);
    return field && !field->text.empty();
}

// The lists beside the drawn maps name the colour of each region.
static bool IsColorOfRegion(const std::string& color) {
    for (const std::string& path : Assets::List("loadable/Maps"))
        if (path.ends_with(".json") &&
            Assets::ReadText(path).value_or("").find('"' + color + '"') != std::string::npos)
            return true;
    return false;
}

// Numbers that are left out read 0: the region would light up, and nobody would see it.
static void CheckSegment(const DialogueActor& segment, StoryFindings& findings) {
    for (const char* title :
         {"InputHexColor", "OutlineHexColor", "TextureName", "Opacity", "TilingX", "TilingY"})
        if (!IsWritten(segment, title))
            findings.Add(segment.name, "a region that is to be seen needs " + std::string(title));
    const DialogueField* color = segment.FindField("InputHexColor");
    if (color && !IsColorOfRegion(std::string(color->text)))
        findings.Add(color->text, "no region of a map has this colour");
}
static const StoryRule segmentRule("MapSegment", &CheckSegment);

// What maps are made of. Whatever else is wrong in these files, the scenes that include them tell.
static const StoryFiles mapFiles("map", [](const std::string& /*xml*/, const std::string& /*path*/) {},
                                 {{"drawing", Means::File("Maps/*.png"), {}, "map/Drawing.xml"},
                                  {"regions", Means::File("Maps/*.png"), {}, "map/Drawing.xml"},
                                  {"around", Means::File("Maps/*.png"), {}, "map/Drawing.xml"},
                                  {"record", Means::Token, {}, "map/Token.xml"}});
