#include "ui/screens/DebugLogCanvas.h"

#include "core/settings/BuildConfiguration.h"
#include "platform/device/Device.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Time.h"

static const ComponentClass<DebugLogCanvas> registration;

static constexpr std::size_t keptMessages = 200;
static constexpr double secondsBetweenWritings = 0.25;

void DebugLogCanvas::Describe(Description<DebugLogCanvas>& description) {
    using Self = DebugLogCanvas;
    description
        .Fields<&Self::toggle, &Self::container, &Self::infoContainer, &Self::infoText,
                &Self::warningContainer, &Self::warningText, &Self::errorContainer, &Self::errorText>()
        .Operations<&Self::OnInfoToggleClick, &Self::OnWarningToggleClick, &Self::OnErrorToggleClick,
                    &Self::OnValueChanged>();
}

void DebugLogCanvas::OnCreated() {
    const bool isAsked = BuildConfiguration::DebugSettings().isDebugLogCanvasEnabled;
    if (!Device::IsDevelopmentBuild() && !isAsked) {
        Object().Destroy();
        return;
    }
    for (Page* page : Pages())
        Write(*page);
    OnInfoToggleClick();
    OnValueChanged(false);
    toggle->SetActive(isAsked);
    // The game switches the console off for everybody else.
    Console::OnEverything().Add(this, &DebugLogCanvas::OnLogMessageReceived);
}

std::array<DebugLogCanvas::Page*, 3> DebugLogCanvas::Pages() {
    return {&info, &warning, &error};
}

void DebugLogCanvas::OnFrame() {
    if (!container->IsActive() || Time::RealSeconds() < nextWriting)
        return;
    for (Page* page : Pages())
        if (page->isStale && (this->*page->container)->IsActive()) {
            Write(*page);
            nextWriting = Time::RealSeconds() + secondsBetweenWritings;
        }
}

void DebugLogCanvas::OnValueChanged(bool state) {
    container->SetActive(state);
}

void DebugLogCanvas::ShowPage(const Page& shown) {
    for (const Page* page : Pages())
        (this->*page->container)->SetActive(page == &shown);
    nextWriting = 0.0;
}

void DebugLogCanvas::OnLogMessageReceived(const ConsoleMessage& message) {
    const bool isError = message.kind == ConsoleKind::Error || message.kind == ConsoleKind::Exception;
    if (isError)
        toggle->SetActive(true);
    if (isError)
        AddLog(error, "Log Text: " + message.text + " \n Stack Trace: " + message.trace);
    else
        AddLog(message.kind == ConsoleKind::Warning ? warning : info, "Log Text: " + message.text);
}

void DebugLogCanvas::AddLog(Page& page, std::string logString) {
    page.messages.push_front(std::move(logString));
    if (page.messages.size() > keptMessages)
        page.messages.pop_back();
    page.isStale = true;
}

void DebugLogCanvas::Write(Page& page) {
    std::string text;
    for (const std::string& message : page.messages)
        text += message + "\r\n------------------------------\r\n";
    (this->*page.text)->SetText(text + page.title);
    page.isStale = false;
}
