#include "ui/menus/OrriskNewsPanel.h"

#include "core/settings/LocalPlayerSettings.h"
#include "platform/net/Http.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/looks/NotificationIcon.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/menus/FeedText.h"
#include "util/Log.h"
#include "util/Managers.h"

#include <span>

static const ComponentClass<OrriskNewsPanel> registration;
static const PanelClass<OrriskNewsPanel> slot;

namespace {

constexpr const char* lastTitleKey = "RSS Title"; // that the player was shown
constexpr std::size_t largestPicture = 4 * 1024 * 1024;

} // namespace

void OrriskNewsPanel::Describe(Description<OrriskNewsPanel>& description) {
    using Self = OrriskNewsPanel;
    description
        .Fields<&Self::picture, &Self::title, &Self::description, &Self::unreadDot, &Self::button,
                &Self::buttonGroup, &Self::buttonAnimationSettings, &Self::content, &Self::contentGroup,
                &Self::contentAnimationSettings>()
        .Operations<&Self::OnNewsButtonClick, &Self::OnCloseButtonClick>();
}

void OrriskNewsPanel::OnCreated() {
    SetButtonShowing(false);
    SetContentShowing(false);
    Focus()->Setup({}, {}, {}, [this] { OnCloseButtonClick(); });
    buttons.Hear(buttons.UI().GamepadMenu(), this, &OrriskNewsPanel::OnGamepadMenu);
    GameManager::OnReady(this, &OrriskNewsPanel::Listen);
}

void OrriskNewsPanel::Listen() {
    if (const Ref<::RSSFeedManager> feeds = Managers::Instance()->RSSFeedManager())
        feeds->onNewsFeedLoaded.Add(this, &OrriskNewsPanel::Setup);
}

// --- the news

void OrriskNewsPanel::Setup(const RSSFeedManager::RSSFeedChannel& channel) {
    if (channel.items.empty())
        return;
    const RSSFeedManager::RSSFeedItem& item = channel.items.front();
    if (LocalPlayerSettings::GetString(lastTitleKey) == item.title) {
        unreadDot->Hide();
    } else {
        unreadDot->Show();
        LocalPlayerSettings::SetString(lastTitleKey, item.title);
    }
    title->SetText(StringExtensions::ToVariableFormatted(item.title));
    const std::string linkColor = Panels::Instance()->GetColorSheet().defaultHyperlinkColor.ToHex();
    description->SetText(StringExtensions::ToVariableFormatted(FeedText(item.description, linkColor)));
    ShowPicture(item.mediaURL);
    ShowButton();
}

Sequence OrriskNewsPanel::ShowPicture(std::string address) {
    picture->Object().SetActive(false);
    if (address.empty())
        co_return;
    const Task<HttpAnswer> request = Http::Get({.address = address, .sizeLimit = largestPicture});
    while (!request.IsDone())
        co_await NextFrame();
    const HttpAnswer answer = request.Result();
    const Ref<Texture> loaded =
        answer.IsSuccess() ? Texture::FromFile(std::as_bytes(std::span(answer.body)), address) : nullptr;
    if (loaded) {
        picture->SetPicture(loaded);
        picture->Object().SetActive(true);
    } else {
        Log::Error("Error when getting image from RSS feed(" + address + "). Error: " + answer.Problem());
    }
}

// --- the button and the card

void OrriskNewsPanel::SetButtonShowing(bool isWanted) {
    PanelMotion::Fade(buttonGroup, isWanted, buttonAnimationSettings);
    Tween::SlideX(button, isWanted ? 0.0f : button->Width(), buttonAnimationSettings);
}

void OrriskNewsPanel::SetContentShowing(bool isWanted) {
    PanelMotion::Fade(contentGroup, isWanted, contentAnimationSettings);
    Tween::SlideX(content, isWanted ? 0.0f : content->Width(), contentAnimationSettings);
}

bool OrriskNewsPanel::IsShowing() const {
    return content->Object().IsActiveInTree() && CanvasGroup::IsInteractableAt(content->Object());
}

void OrriskNewsPanel::Show() {
    SetContentShowing(true);
    Focus()->OnPanelFocus(true);
}

void OrriskNewsPanel::Hide() {
    Focus()->OnPanelFocus(false);
    SetContentShowing(false);
}

void OrriskNewsPanel::OnNewsButtonClick() {
    unreadDot->Hide();
    SetButtonShowing(false);
    Show();
}

void OrriskNewsPanel::OnCloseButtonClick() {
    Hide();
    ShowButton();
}

void OrriskNewsPanel::OnGamepadMenu() {
    if (button->Object().Get<Button>()->CanInteract())
        OnNewsButtonClick();
}
