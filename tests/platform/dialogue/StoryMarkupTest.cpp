#include "platform/dialogue/StoryMarkup.h"

#include <gtest/gtest.h>

#include <string>

// The elements as they were understood: name[attribute=value](what stands inside).
static std::string Print(const StoryElement* element) {
    std::string printed;
    for (; element; element = element->Next()) {
        printed += std::string(element->name) + std::string(element->text);
        for (const DialogueField& attribute : element->attributes)
            printed += '[' + std::string(attribute.title) + '=' + std::string(attribute.text) + ']';
        if (element->First())
            printed += '(' + Print(element->First()) + ')';
        if (element->Next())
            printed += ' ';
    }
    return printed;
}

static std::string Read(std::string text) {
    StoryMarkup markup;
    const StoryElement* const root = markup.Read(text.data());
    return root ? Print(root) : "none";
}

TEST(StoryMarkupTest, ReadsWhatXmlSays) {
    const std::pair<const char*, const char*> cases[] = {
        {"<a>1 &lt; 2 &amp;&amp; &quot;x&quot; &#233;&#x1F600;</a>", "a(1 < 2 && \"x\" \u00E9\U0001F600)"},
        {"<a b='1 < 2 && \"x\"' c=\"it&apos;s\"/>", "a[b=1 < 2 && \"x\"][c=it's]"},
        {"<a>&nbsp; &#; &#x; &#12 &amp</a>", "a(&nbsp; &#; &#x; &#12 &amp)"}, // no marks
        {"<a b='one\r\ntwo\nthree'>one\r\ntwo\rthree</a>", "a[b=one two three](one\ntwo\nthree)"},
        {"\xEF\xBB\xBF<?xml version='1.0'?><!DOCTYPE a><!-- <b> --><a>x<!-- y -->z</a>", "a(x z)"},
        {"<a><![CDATA[<b> &lt;]]></a>", "a(<b> &lt;)"},
        {"<a> <b> </b> <c/> </a>", "a(b( ) c)"}, // blanks only count where there is nothing else
    };
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(Read(text), expected) << text;
}

TEST(StoryMarkupTest, RefusesWhatIsCutOffOrDoesntFit) {
    const std::string whole = "<a b='c'><!-- d --><e>&amp;<![CDATA[f]]></e></a>";
    for (std::size_t size = 0; size < whole.size(); ++size)
        EXPECT_EQ(Read(whole.substr(0, size)), "none") << whole.substr(0, size);
    for (const char* text : {"</a>", "<a></b>", "<a/></a>", "<a b/>", "<a b=c/>", "<a b='c'd='e'/>", "<a / >",
                             "<1/>", "< a/>", "<a><!DOCTYPE b></a>"})
        EXPECT_EQ(Read(text), "none") << text;
}
