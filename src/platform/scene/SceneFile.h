#pragma once

#include "platform/scene/SceneObject.h"

#include <stdexcept>
#include <string>

struct ClassDescription;

// What is wrong in a scene file, with file and line.
class SceneFileError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// Builds objects from the XML files under assets/scenes and assets/panels.
//
//   <Object name="Bill Panel" id="panel">
//     <BillPanel title="title" vetoButton="veto"/>          a component and its fields; references name an id
//     <Object name="Title" id="title"> <Text style="PanelTitle"/> </Object>
//     <Object name="Veto" id="veto">
//       <Button> <on event="onClick" call="panel.VetoBill"/> </Button>
//     </Object>
//     <Include file="panels/Row.xml" id="row" name="First Row"/>   ids in it are reached as "row/title"
//     <Include file="panels/Row.xml" icon="check"/>          "$icon" in that file becomes "check"
//   </Object>
//
// A component's attributes are set from left to right; `style` sets those of a style of the theme. A template
// is an inactive object that is copied while running. Every unknown name and every value of the wrong kind is
// a SceneFileError.
class SceneFile {
public:
    // The objects are there but asleep: call Awaken on the root once they may run. Without a parent it is a
    // root of the scene.
    static SceneObject& Build(const std::string& path, SceneObject* parent = nullptr);
    static SceneObject& BuildText(const std::string& xml, const std::string& shownPath,
                                  SceneObject* parent = nullptr);

    // Data files are written alike: the root element holds the fields of one record.
    static void ReadRecord(const std::string& xml, const std::string& shownPath,
                           const ClassDescription& known, void* record);
};
