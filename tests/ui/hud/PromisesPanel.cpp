#include "ui/hud/PromisesPanel.h"

#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/texts/StringExtensions.h"

static const ComponentClass<PromisesPanel> registration;

void PromisesPanel::Describe(Description<PromisesPanel>& description) {
    description.Inherits<SidePanel>().Fields<&PromisesPanel::list, &PromisesPanel::templatePromise>();
}

void PromisesPanel::OnCreated() {
    SidePanel::OnCreated();
    FunctionRegistry::Register(this, "Promise", &PromisesPanel::Promise);
    FunctionRegistry::Register(this, "ShowPromises", &PromisesPanel::Show);
}

void PromisesPanel::Promise(const std::string& words) {
    SceneObject& row = templatePromise->Object().Copy(list.Get());
    row.SetActive(true);
    row.Get<Text>()->SetText(StringExtensions::ToVariableFormatted(words));
}
