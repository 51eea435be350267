#include "platform/scene/SceneFileReader.h"

#include "platform/assets/AssetFiles.h"
#include "platform/scene/Description.h"
#include "platform/scene/IncludeParameters.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/Theme.h"

#include <algorithm>

namespace {

constexpr int deepestInclude = 16;

std::string Quoted(std::string_view text) {
    return "\"" + std::string(text) + "\"";
}

// What stands in an <Include> changes the components that are there.
bool IsIncluded(pugi::xml_node component) {
    return std::string_view(component.parent().name()) == "Include";
}

template <typename Value>
Value Read(const FieldSource& source) {
    Value value{};
    source.Read(value);
    return value;
}

} // namespace

SceneFileReader::SceneFileReader(std::string path, std::string_view text, SceneFileReader* includer)
    : path(std::move(path)), text(text), includer(includer) {
    const pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
    if (!result) {
        const auto line = 1 + std::count(text.begin(), text.begin() + result.offset, '\n');
        throw SceneFileError(this->path + ":" + std::to_string(line) + ": " + result.description());
    }
    int depth = 0;
    for (const SceneFileReader* above = includer; above; above = above->includer)
        if (++depth > deepestInclude)
            throw SceneFileError(this->path + ": the file includes itself");
}

std::string SceneFileReader::PlaceOf(pugi::xml_node element) const {
    const auto offset =
        std::clamp<std::ptrdiff_t>(element.offset_debug(), 0, static_cast<std::ptrdiff_t>(text.size()));
    const auto line = 1 + std::count(text.begin(), text.begin() + offset, '\n');
    return path + ":" + std::to_string(line);
}

void SceneFileReader::Fail(pugi::xml_node element, const std::string& problem) const {
    throw SceneFileError(PlaceOf(element) + ": " + problem);
}

SceneObject& SceneFileReader::Build(SceneObject* parent) {
    const pugi::xml_node root = document.document_element();
    // An included file wakes with the one that includes it.
    SceneObject& object = includer ? SceneObject::Create("", parent) : SceneObject::CreateAsleep("", parent);
    try {
        if (std::string_view(root.name()) != "Object")
            Fail(root, "expected an <Object>, found <" + std::string(root.name()) + ">");
        BuildInto(object, root);
    } catch (...) {
        object.Destroy();
        throw;
    }
    return object;
}

void SceneFileReader::ReadRecord(const ClassDescription& known, void* record) {
    ReadFields(document.document_element(), known, record);
}

void SceneFileReader::BuildInto(SceneObject& object, pugi::xml_node element) {
    ReadObjectAttributes(object, element);
    // Components first: what lies below may ask for the object's transform.
    std::vector<std::pair<std::string_view, pugi::xml_node>> below;
    for (pugi::xml_node child = element.first_child(); child; child = child.next_sibling()) {
        const std::string_view name = child.name();
        if (name == "Object" || name == "Include")
            below.emplace_back(name, child);
        else if (!name.empty()) // a text between the elements
            BuildComponent(object, name, child);
    }
    for (const auto& [name, child] : below) {
        if (name == "Object")
            BuildInto(SceneObject::Create("", &object), child);
        else
            Include(object, child);
    }
}

void SceneFileReader::ReadObjectAttributes(SceneObject& object, pugi::xml_node element) {
    for (pugi::xml_attribute attribute = element.first_attribute(); attribute;
         attribute = attribute.next_attribute()) {
        const std::string_view name = attribute.name();
        const FieldSource value(*this, attribute.value(), element.internal_object());
        if (name == "name")
            object.SetName(attribute.value());
        else if (name == "id") {
            if (!objects.emplace(attribute.value(), &object).second)
                Fail(element, "the id " + Quoted(attribute.value()) + " stands twice in this file");
        } else if (name == "active")
            object.SetActive(Read<bool>(value));
        else if (name == "layer")
            object.SetLayer(Read<int>(value));
        else if (std::string_view(element.name()) != "Include")
            Fail(element, "an object has no attribute " + Quoted(name));
    }
}

void SceneFileReader::Include(SceneObject& parent, pugi::xml_node element) {
    const std::string file = element.attribute("file").value();
    std::optional<std::string> xml = AssetFiles::Read(file);
    if (!xml)
        Fail(element, "there is no file " + Quoted(file));
    includedTexts.push_back(std::move(*xml));
    SceneFileReader& reader = includedReaders.emplace_back(file, includedTexts.back(), this);
    if (const std::string problem = IncludeParameters(element).FillIn(reader.document); !problem.empty())
        Fail(element, problem);
    SceneObject& object = BuildIncluded(reader, parent, element);
    if (const pugi::xml_attribute id = element.attribute("id"))
        included.emplace(id.value(), &reader);
    // What stands in the <Include> itself comes on top: another name, place, more children.
    BuildInto(object, element);
}

// What is wrong may be a value that the <Include> hands over.
SceneObject& SceneFileReader::BuildIncluded(SceneFileReader& reader, SceneObject& parent,
                                            pugi::xml_node element) const {
    try {
        return reader.Build(&parent);
    } catch (const SceneFileError& error) {
        throw SceneFileError(std::string(error.what()) + ", included at " + PlaceOf(element));
    }
}

// Rows of a list are many elements of one name.
const ComponentType& SceneFileReader::TypeOf(std::string_view name, pugi::xml_node element) {
    if (!lastType || lastType->name != name)
        lastType = ComponentType::Find(name);
    if (!lastType)
        Fail(element, "there is no component " + Quoted(name));
    return *lastType;
}

void SceneFileReader::BuildComponent(SceneObject& object, std::string_view name, pugi::xml_node element) {
    const ComponentType& type = TypeOf(name, element);

    Component* component = nullptr;
    for (Component* present : object.Components())
        if (IsIncluded(element) && ComponentType::Of(*present) == &type)
            component = present;
    changesIncluded = component != nullptr;
    if (!component) {
        std::unique_ptr<Component> made = type.create();
        component = made.get();
        object.Add(std::move(made));
    }
    const ClassDescription& known = type.describe();
    ReadAttributes(element, known, component);
    for (pugi::xml_node child = element.first_child(); child; child = child.next_sibling()) {
        if (std::string_view(child.name()) == "on")
            wires.push_back({component, child});
        else
            ReadChild(child, known, component);
    }
}

void SceneFileReader::ReadFields(pugi::xml_node element, const ClassDescription& known, void* owner) {
    ReadAttributes(element, known, owner);
    for (pugi::xml_node child = element.first_child(); child; child = child.next_sibling())
        ReadChild(child, known, owner);
}

void SceneFileReader::ReadChild(pugi::xml_node element, const ClassDescription& known, void* owner) {
    if (element.type() == pugi::node_element)
        Set(FindField(element.name(), element.parent(), known), owner, element.text().get(), element);
}

void SceneFileReader::ReadAttributes(pugi::xml_node element, const ClassDescription& known, void* owner) {
    std::size_t next = 0; // attributes mostly come in the order of the description
    for (pugi::xml_attribute attribute = element.first_attribute(); attribute;
         attribute = attribute.next_attribute()) {
        const std::string_view name = attribute.name();
        if (next < known.fields.size() && known.fields[next]->name == name)
            Set(*known.fields[next++], owner, attribute.value(), element);
        else if (name == "style")
            ApplyStyle(attribute.value(), element, known, owner);
        else
            Set(FindField(name, element, known), owner, attribute.value(), element);
    }
}

void SceneFileReader::Set(const FieldDescription& field, void* owner, std::string_view value,
                          pugi::xml_node element) {
    const FieldSource source(*this, value, element.internal_object());
    if (setting.field) // this one lies in a record that it holds
        return field.Read(owner, source);
    setting = {owner, &field};
    if (changesIncluded)
        std::erase_if(includedReaders.back().references,
                      [this](const Reference& reference) { return reference.target == setting; });
    field.Read(owner, source);
    setting = {};
}

const FieldDescription& SceneFileReader::FindField(std::string_view name, pugi::xml_node element,
                                                   const ClassDescription& known) const {
    if (const FieldDescription* field = ClassDescription::Find(known.fields, name))
        return *field;
    Fail(element, Quoted(element.name()) + " has no field " + Quoted(name));
}

void SceneFileReader::ApplyStyle(std::string_view name, pugi::xml_node user, const ClassDescription& known,
                                 void* owner) {
    const pugi::xml_node style = Theme::FindStyle(name);
    if (!style)
        Fail(user, "the theme has no style " + Quoted(name));
    if (const pugi::xml_attribute based = style.attribute("based"))
        ApplyStyle(based.value(), user, known, owner);
    for (const pugi::xml_attribute attribute : style.attributes()) {
        const std::string_view fieldName = attribute.name();
        if (fieldName == "name" || fieldName == "based")
            continue;
        const FieldDescription* field = ClassDescription::Find(known.fields, fieldName);
        if (!field)
            Fail(user, "the style " + Quoted(name) + " sets " + Quoted(fieldName) + ", which " +
                           Quoted(user.name()) + " does not have");
        Set(*field, owner, attribute.value(), user);
    }
}

void SceneFileReader::NoteReference(void* slot, bool (*set)(void*, SceneObject&), std::string_view id,
                                    pugi::xml_node element) {
    references.push_back({setting, slot, set, id, element});
}

void SceneFileReader::Connect() {
    for (SceneFileReader& reader : includedReaders)
        reader.Connect();
    for (const Reference& reference : references) {
        if (reference.id.empty())
            continue;
        SceneObject* found = FindObject(reference.id);
        if (!found)
            Fail(reference.element, "there is no object with the id " + Quoted(reference.id));
        found->Transform(); // the slot may want it
        if (!reference.set(reference.slot, *found))
            Fail(reference.element,
                 "the object " + Quoted(reference.id) + " has no component of the kind that belongs here");
    }
    for (const Wire& wire : wires)
        ConnectWire(wire);
}

void SceneFileReader::ConnectWire(const Wire& wire) {
    const std::string_view eventName = wire.element.attribute("event").value();
    const EventDescription* event =
        ClassDescription::Find(ComponentType::Of(*wire.source)->describe().events, eventName);
    if (!event)
        Fail(wire.element, Quoted(wire.element.parent().name()) + " has no event " + Quoted(eventName));
    const Called called = FindCalled(wire);
    const Wiring wiring{wire.source, event, called.component, BindCall(wire, *event, *called.operation)};
    wiring.Connect();
    wire.source->Object().wirings.push_back(wiring);
}

SceneFileReader::Called SceneFileReader::FindCalled(const Wire& wire) const {
    const std::string_view call = wire.element.attribute("call").value();
    const std::size_t dot = call.rfind('.');
    Called called;
    if (dot != std::string_view::npos) {
        const SceneObject* target = FindObject(call.substr(0, dot));
        if (!target)
            Fail(wire.element, "there is no object with the id " + Quoted(call.substr(0, dot)));
        called = FindOperation(*target, call.substr(dot + 1));
    } else {
        for (const SceneObject* at = &wire.source->Object(); at && !called.operation; at = at->Parent())
            called = FindOperation(*at, call);
    }
    if (!called.operation)
        Fail(wire.element, "there is no operation " + Quoted(call));
    return called;
}

SceneFileReader::Called SceneFileReader::FindOperation(const SceneObject& object, std::string_view name) {
    for (Component* component : object.Components())
        if (const ComponentType* type = ComponentType::Of(*component))
            if (const auto* operation = ClassDescription::Find(type->describe().operations, name))
                return {component, operation};
    return {};
}

WiredCall SceneFileReader::BindCall(const Wire& wire, const EventDescription& event,
                                    const OperationDescription& operation) {
    const pugi::xml_node element = wire.element;
    if (const pugi::xml_attribute value = element.attribute("value"))
        return [bound = operation.Bind(FieldSource(*this, value.value(), element.internal_object()))](
                   Component& target, const WireValue&) { bound(target); };
    const bool hasSender = std::string_view(element.attribute("with").value()) == "sender";
    const WireKind sent = hasSender ? WireKind::Component : event.Sends();
    if (operation.Takes() != WireKind::Nothing && operation.Takes() != sent)
        Fail(element, "the event does not send what " + Quoted(element.attribute("call").value()) + " takes");
    if (hasSender)
        return [operation = &operation, sender = ToWire(Ref<Component>(wire.source))](
                   Component& target, const WireValue&) { operation->Call(target, sender); };
    return [operation = &operation](Component& target, const WireValue& value) {
        operation->Call(target, value);
    };
}

SceneObject* SceneFileReader::FindObject(std::string_view id) const {
    for (const SceneFileReader* reader = this; reader; reader = reader->includer)
        if (SceneObject* found = reader->FindInside(id))
            return found;
    return nullptr;
}

SceneObject* SceneFileReader::FindInside(std::string_view id) const {
    if (const auto found = objects.find(id); found != objects.end())
        return found->second;
    const std::size_t slash = id.find('/');
    if (slash == std::string_view::npos)
        return nullptr;
    const auto reader = included.find(id.substr(0, slash));
    return reader == included.end() ? nullptr : reader->second->FindInside(id.substr(slash + 1));
}
