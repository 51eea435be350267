#pragma once

#include "platform/scene/SceneObject.h"

#include <pugixml.hpp>

#include <deque>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

class FieldDescription;
class FieldSource;
class OperationDescription;
struct ClassDescription;
struct ComponentType;

// Builds the objects of one scene file, and with readers of their own those of the files that it includes.
//
// References and wires are only noted while the objects are made; Connect settles them once all are there.
class SceneFileReader {
public:
    // The text must last as long as the reader.
    SceneFileReader(std::string path, std::string_view text, SceneFileReader* includer);

    SceneObject& Build(SceneObject* parent);
    void Connect();
    void ReadRecord(const ClassDescription& known, void* record);

    void ReadFields(pugi::xml_node element, const ClassDescription& known, void* owner);
    void NoteReference(void* slot, bool (*set)(void*, SceneObject&), std::string_view id,
                       pugi::xml_node element);
    // With the line of the element.
    [[noreturn]] void Fail(pugi::xml_node element, const std::string& problem) const;

private:
    // A field of a component.
    struct Target {
        const void* owner = nullptr;
        const FieldDescription* field = nullptr;
        bool operator==(const Target&) const = default;
    };
    struct Reference {
        Target target;
        void* slot;
        bool (*set)(void* slot, SceneObject& found);
        std::string_view id;
        pugi::xml_node element;
    };
    struct Wire {
        Component* source;
        pugi::xml_node element;
    };
    struct Called {
        Component* component = nullptr;
        const OperationDescription* operation = nullptr;
    };

    void BuildInto(SceneObject& object, pugi::xml_node element);
    void Include(SceneObject& parent, pugi::xml_node element);
    SceneObject& BuildIncluded(SceneFileReader& reader, SceneObject& parent, pugi::xml_node element) const;
    std::string PlaceOf(pugi::xml_node element) const; // "scenes/Vexla.xml:12"
    void ReadObjectAttributes(SceneObject& object, pugi::xml_node element);
    const ComponentType& TypeOf(std::string_view name, pugi::xml_node element);
    void BuildComponent(SceneObject& object, std::string_view name, pugi::xml_node element);
    void ReadChild(pugi::xml_node element, const ClassDescription& known, void* owner);
    // What an included file has noted for that field doesn't count any more: its list may be gone.
    void Set(const FieldDescription& field, void* owner, std::string_view value, pugi::xml_node element);
    const FieldDescription& FindField(std::string_view name, pugi::xml_node element,
                                      const ClassDescription& known) const;
    void ReadAttributes(pugi::xml_node element, const ClassDescription& known, void* owner);
    void ApplyStyle(std::string_view name, pugi::xml_node user, const ClassDescription& known, void* owner);
    void ConnectWire(const Wire& wire);
    // "panel.SignBill", or "SignBill" of the wire's object or the nearest one above that has it.
    Called FindCalled(const Wire& wire) const;
    static Called FindOperation(const SceneObject& object, std::string_view name);
    // With a value of the file, with the sender, or with what the event sends.
    WiredCall BindCall(const Wire& wire, const EventDescription& event,
                       const OperationDescription& operation);

    // The object of that id here, in an included file ("row/title"), or in an including one.
    SceneObject* FindObject(std::string_view id) const;
    SceneObject* FindInside(std::string_view id) const;

    std::string path;
    std::string_view text;
    pugi::xml_document document;
    SceneFileReader* includer;
    const ComponentType* lastType = nullptr;
    Target setting;               // at the moment
    bool changesIncluded = false; // the component was there already
    std::unordered_map<std::string_view, SceneObject*> objects;
    std::unordered_map<std::string_view, SceneFileReader*> included;
    std::deque<std::string> includedTexts;
    std::deque<SceneFileReader> includedReaders;
    std::vector<Reference> references;
    std::vector<Wire> wires;
};
