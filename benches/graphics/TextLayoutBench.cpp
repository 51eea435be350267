#include "platform/graphics/Font.h"
#include "platform/graphics/FontLibrary.h"
#include "platform/graphics/TextLayout.h"

#include <benchmark/benchmark.h>

#include <hb.h>

#include <string>

namespace {

// 5,000 characters of a story with the tags that it usually has, or without any.
std::string MakeStory(bool hasTags) {
    const std::string words =
        "The Treasury has answered: there is no money for the railway between Tamsk and "
        "Qoll, not this year. She closes the folder and waits for you to speak. ";
    std::string story;
    for (int length = 0, paragraph = 0; length < 5000; ++paragraph) {
        std::string part = words.substr(0, static_cast<std::size_t>(5000 - length));
        length += static_cast<int>(part.size());
        if (hasTags && part.size() == words.size())
            part = "<color=#1F1B16><alpha=#FF>" + part.substr(0, 50) + "<link=\"railway\"><color=#7A1F24>" +
                   part.substr(50, 20) + "</color></link><alpha=#FF>" + part.substr(70) + "</color>";
        story += part + (paragraph % 4 == 3 ? "\n" : "");
    }
    return story;
}

void LayOut(benchmark::State& state) {
    const std::string story = MakeStory(true);
    TextStyle style;
    style.font = FontLibrary::Find("Lora");
    for (auto _ : state) {
        TextLayout layout;
        layout.SetStyle(style);
        layout.SetWidth(900.0f);
        layout.SetMarkup(story);
        benchmark::DoNotOptimize(layout.Height());
    }
}
BENCHMARK(LayOut)->Unit(benchmark::kMicrosecond);

// What the shaping library takes alone for the same characters: the measure for the above.
void ShapeOnly(benchmark::State& state) {
    const std::string story = MakeStory(false);
    hb_blob_t* file = hb_blob_create_from_file(FontLibrary::Find("Lora")->File().c_str());
    hb_face_t* face = hb_face_create(file, 0);
    hb_font_t* font = hb_font_create(face);
    hb_buffer_t* buffer = hb_buffer_create();
    const hb_feature_t apart{HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};
    for (auto _ : state)
        for (std::size_t begin = 0; begin < story.size();) {
            const std::size_t end = std::min(story.find('\n', begin), story.size());
            hb_buffer_clear_contents(buffer);
            hb_buffer_add_utf8(buffer, story.data(), static_cast<int>(story.size()),
                               static_cast<unsigned>(begin), static_cast<int>(end - begin));
            hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
            hb_buffer_set_script(buffer, HB_SCRIPT_LATIN);
            hb_shape(font, buffer, &apart, 1);
            benchmark::DoNotOptimize(hb_buffer_get_glyph_infos(buffer, nullptr));
            begin = end + 1;
        }
    hb_buffer_destroy(buffer);
    hb_font_destroy(font);
    hb_face_destroy(face);
    hb_blob_destroy(file);
}
BENCHMARK(ShapeOnly)->Unit(benchmark::kMicrosecond);

// A change of width, as when a window is resized, shapes nothing again.
void WrapAgain(benchmark::State& state) {
    TextLayout layout;
    layout.SetMarkup(MakeStory(true));
    float width = 900.0f;
    for (auto _ : state) {
        layout.SetWidth(width = 1800.0f - width + 1.0f);
        benchmark::DoNotOptimize(layout.Height());
    }
}
BENCHMARK(WrapAgain)->Unit(benchmark::kMicrosecond);

} // namespace
