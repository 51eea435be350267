#include "ui/story/choices/TemplateTutorialPage.h"

#include "narrative/records/hud/TutorialPageData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Characters.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/texts/StringExtensions.h"

#include <cctype>
#include <charconv>

static const ComponentClass<TemplateTutorialPage> registration;

namespace {

// Reads what follows a backslash and answers how long it is; 0 where it stands for nothing.
std::size_t AppendEscaped(std::string& text, std::string_view sequence) {
    constexpr std::string_view letters = "abefnrtv";
    constexpr std::string_view meanings = "\a\b\x1B\f\n\r\t\v";
    if (sequence.empty())
        return 0;
    const char kind = sequence.front();
    if (const std::size_t letter = letters.find(kind); letter != std::string_view::npos) {
        text += meanings[letter];
        return 1;
    }
    if (kind == 'x' || kind == 'u') {
        const std::string_view digits = sequence.substr(1, kind == 'x' ? 2 : 4);
        unsigned code = 0;
        const char* end = std::from_chars(digits.data(), digits.data() + digits.size(), code, 16).ptr;
        if (digits.size() != (kind == 'x' ? 2 : 4) || end != digits.data() + digits.size())
            return 0;
        text += CharacterText(code);
        return 1 + digits.size();
    }
    if (std::ispunct(static_cast<unsigned char>(kind)) == 0 || kind == '_')
        return 0;
    text += kind;
    return 1;
}

} // namespace

void TemplateTutorialPage::Describe(Description<TemplateTutorialPage>& description) {
    using Self = TemplateTutorialPage;
    description.Fields<&Self::title, &Self::description, &Self::wideImage, &Self::tallImage>();
}

void TemplateTutorialPage::Setup(const TutorialPageProperties& page) {
    title->SetText(StringExtensions::ToVariableFormatted(page.title));
    description->SetText(Unescaped(StringExtensions::ToVariableFormatted(page.description)));
    StoryPicture::Show(wideImage, StoryPicture::PathOf(page.imagePath));
    const Ref<Texture>& picture = wideImage->Picture();
    const bool isTall = picture && picture->Size().x <= picture->Size().y;
    StoryPicture::Show(isTall ? wideImage : tallImage, {});
    if (isTall)
        StoryPicture::Show(tallImage, StoryPicture::PathOf(page.imagePath));
}

std::string TemplateTutorialPage::Unescaped(std::string_view text) {
    std::string unescaped;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const std::size_t read = text[i] == '\\' ? AppendEscaped(unescaped, text.substr(i + 1)) : 0;
        if (read == 0)
            unescaped += text[i];
        i += read;
    }
    return unescaped;
}
