#include "ui/story/FragmentsFixture.h"

#include "flow/GameFlowManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/dialogue/StoryReader.h"
#include "platform/ui/Selection.h"
#include "platform/ui/Text.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/panels/CenterPanelAnimation.h"
#include "ui/framework/panels/InputBlockerPanel.h"
#include "ui/framework/panels/Panels.h"
#include "ui/screens/EscapeMenuPanel.h"
#include "ui/story/DialogueSkipHelper.h"
#include "util/Managers.h"

#include <fstream>

namespace {

constexpr const char* cast = R"xml(
    <variables set="Game"> <number name="TurnNo" value="1"/> <number name="StepNo" value="1"/>
      <number name="Gold" value="4"/> <text name="Said"/> </variables>
    <AppBundle name="Base" IsIncluded="True" IncludedVariableSets="Game"/>
    <StoryPack name="StoryPack_Main" EngineSceneName="Kastmoor" StoryPackTitle="Republic of Kastmoor" PlayerActor="President" PlayerItalicActor="Thoughts"
        CurrentTurnVariable="Game.TurnNo" CurrentStepVariable="Game.StepNo"/>
    <actor name="Narrator"/>
    <Character name="President" AppBundle="Base" StoryPack_1="StoryPack_Main" CharacterName="Teodor Vashk" CharacterTitle="President"
        IsPlayer="True"/>
    <Character name="Thoughts" AppBundle="Base" StoryPack_1="StoryPack_Main" CharacterName="Teodor Vashk" IsPlayer="True"/>
    <Character name="Ada" AppBundle="Base" StoryPack_1="StoryPack_Main" CharacterName="Ada Voss" CharacterTitle="Treasury"
        ColourHexCode="#7A1F24" PortraitImageName="vera_odrin" NoCodexEntry="True"/>
    <Character name="Osk" AppBundle="Base" StoryPack_1="StoryPack_Main" CharacterName="Osk Brenn" CharacterTitle="Labour"
        ColourHexCode="#7A1F24" PortraitImageName="osk_brenn" NoCodexEntry="True"/>
    <Character name="Halvar" AppBundle="Base" StoryPack_1="StoryPack_Main" CharacterName="Gen. Halvar" CharacterTitle="Army"
        ColourHexCode="#7A1F24" PortraitImageName="general_halvar" NoCodexEntry="True"/>)xml";

} // namespace

FragmentsFixture::FragmentsFixture() {
    game.Build(R"xml(<Object name="Scene">
      <Include file="scenes/parts/Game.xml" story="story"/>
      <Object name="Story"> <GameFlowManager/> <DialogueRuntimeController/> <TokenManager/>
        <SceneSettings mapMusicAudioClips="loadable/Audio/Map Music/evening.ogg" mapAmbienceAudioClips="loadable/Audio/Map Ambience/coast.wav"/> </Object>
      <Include file="panels/Common.xml"/>
      <Include file="panels/Story Common.xml"/>
      <Include file="panels/Story Panels.xml"/>
    </Object>)xml");
    Managers::Instance()->Initialize();
    Panels::Instance()->Initialize();
    game.Step();
    for (const Ref<InputBlockerPanel>& blocker : Panels::Instance()->InputBlockerPanels())
        blocker->Hide(); // nothing else ends the start of this scene
    Flow().SetIsSceneSetUp();
    DialogueSkipHelper::LoadReadEntries();
}

void FragmentsFixture::TearDown() {
    const std::vector<std::string> errors = game.Log().Errors();
    EXPECT_EQ(errors.size(), expectedErrors) << (errors.empty() ? "" : errors.front());
    DialogueState::Reset();
}

void FragmentsFixture::Tell(const std::string& story, std::vector<std::string> files) {
    const std::string path = game.DataFolder() + "/story.xml";
    std::ofstream(path) << "<story player=\"President\">" << cast << story << "</story>";
    files.insert(files.begin(), path);
    DialogueState::Reset();
    DialogueState::AddDatabase(std::make_shared<DialogueDatabase>(StoryReader::ReadFiles(files)));
    DialogueState::ResetKeepingDatabases();
    ArticyDataManager::Initialize("Kastmoor");
}

void FragmentsFixture::BeginCampaign() {
    const Ref<PersistenceManager> persistence = PersistenceManager::Instance();
    persistence->InitializeSaveFiles();
    persistence->CreateNewCampaign("Spring");
    game.Wait(0.5);
    PersistenceManager::OnSaveFileAdded().Add(&Flow(), [this](const Ref<SaveFile>&) { ++saves; });
    Flow().InitializeTurnData();
}

void FragmentsFixture::Open(const std::string& function, const std::string& name) {
    ArticyLuaHelper::Run(function + "(\"" + name + "\")");
    game.Wait(1.0);
}

GameFlowManager& FragmentsFixture::Flow() {
    return *Ref<GameFlowManager>(Managers::Instance()->GameFlowManager());
}

void FragmentsFixture::TakeGamepad() {
    game.Pad("south");
    Panels::Instance()->EscapeMenuPanel()->Hide();
    game.Wait(0.5);
}

std::string FragmentsFixture::Value(const std::string& variable) {
    return DialogueState::ReadVariable(variable).AsText();
}

bool FragmentsFixture::IsDone(const std::string& fragment) {
    return DialogueState::ReadField(fragment, "IsDone").AsBool();
}

std::string FragmentsFixture::Selected() {
    const SceneObject* selected = Selection::Current();
    const std::vector<Text*> texts = selected ? selected->GetInChildren<Text>() : std::vector<Text*>();
    return texts.empty() ? "" : texts.front()->VisibleText();
}
