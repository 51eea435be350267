#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/scene/FieldSource.h"
#include "platform/scene/SceneObject.h"

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeindex>
#include <unordered_map>
#include <vector>

// --- reading values

template <typename T>
struct IsRef : std::false_type {};
template <typename T>
struct IsRef<Ref<T>> : std::true_type {
    using Target = T;
};
template <typename T>
struct IsList : std::false_type {};
template <typename T>
struct IsList<std::vector<T>> : std::true_type {};

template <typename T>
void ReadRecord(const FieldSource& source, T& record);

template <typename T>
void ReadField(const FieldSource& source, T& value) {
    if constexpr (IsRef<T>::value) {
        // Found once everything is built; lists are sized before their items are read, so the address holds.
        source.ReadReference(&value, [](void* slot, SceneObject& found) {
            using Target = typename IsRef<T>::Target;
            if constexpr (std::is_same_v<Target, SceneObject>)
                *static_cast<T*>(slot) = &found;
            else
                *static_cast<T*>(slot) = found.Get<Target>();
            return static_cast<bool>(*static_cast<T*>(slot));
        });
    } else if constexpr (IsList<T>::value) {
        const std::vector<FieldSource> items = source.Items();
        value.clear();
        value.resize(items.size());
        for (std::size_t i = 0; i < items.size(); ++i)
            ReadField(items[i], value[i]);
    } else if constexpr (std::is_enum_v<T>) {
        static constexpr EnumNameList names = EnumNamesOf<T>();
        value = static_cast<T>(source.ReadName(names));
    } else if constexpr (requires { source.Read(value); }) {
        source.Read(value);
    } else {
        ReadRecord(source, value);
    }
}

// --- copying values

template <typename T>
void CopyRecord(const T& from, T& to, const CopyMap& copies);

template <typename T>
void CopyField(const T& from, T& to, const CopyMap& copies) {
    if constexpr (IsRef<T>::value) {
        const auto copied = copies.find(dynamic_cast<const Referable*>(from.Get()));
        if (copied == copies.end())
            to = from;
        else
            to = dynamic_cast<typename IsRef<T>::Target*>(copied->second);
    } else if constexpr (IsList<T>::value) {
        to.resize(from.size());
        for (std::size_t i = 0; i < from.size(); ++i)
            CopyField(from[i], to[i], copies);
    } else if constexpr (requires { T::Describe; }) {
        CopyRecord(from, to, copies);
    } else {
        to = from;
    }
}

// --- what is known of a class

// Which member of a WireValue is meant.
enum class WireKind { Nothing, Bool, Number, Text, Component };

template <typename Value>
constexpr WireKind WireKindOf() {
    if constexpr (std::is_same_v<Value, bool>)
        return WireKind::Bool;
    else if constexpr (std::is_arithmetic_v<Value> || std::is_enum_v<Value>)
        return WireKind::Number;
    else if constexpr (std::is_convertible_v<Value, std::string>)
        return WireKind::Text;
    else if constexpr (std::is_convertible_v<Value, Ref<Component>>)
        return WireKind::Component;
    else
        return WireKind::Nothing;
}

class FieldDescription {
public:
    explicit FieldDescription(std::string_view name) : name(name) {}
    virtual ~FieldDescription() = default;
    // The owner is a Component*, or a record's address.
    virtual void Read(void* owner, const FieldSource& source) const = 0;
    virtual void Copy(const void* from, void* to, const CopyMap& copies) const = 0;

    const std::string_view name;
};

class OperationDescription {
public:
    explicit OperationDescription(std::string_view name) : name(name) {}
    virtual ~OperationDescription() = default;
    virtual WireKind Takes() const = 0;
    virtual void Call(Component& target, const WireValue& value) const = 0;
    // A call with a value fixed in the scene file.
    virtual std::function<void(Component&)> Bind(const FieldSource& value) const = 0;

    const std::string_view name;
};

class EventDescription {
public:
    explicit EventDescription(std::string_view name) : name(name) {}
    virtual ~EventDescription() = default;
    virtual WireKind Sends() const = 0;
    virtual void Wire(Component& source, Ref<Component> target, WiredCall call) const = 0;

    const std::string_view name;
};

struct ClassDescription {
    void Add(std::unique_ptr<FieldDescription> field);
    void Add(std::unique_ptr<OperationDescription> operation);
    void Add(std::unique_ptr<EventDescription> event);

    std::vector<std::unique_ptr<FieldDescription>> fields;
    std::vector<std::unique_ptr<OperationDescription>> operations;
    std::vector<std::unique_ptr<EventDescription>> events;

    template <typename Entry>
    static const Entry* Find(const std::vector<std::unique_ptr<Entry>>& entries, std::string_view name) {
        for (const auto& entry : entries)
            if (entry->name == name)
                return entry.get();
        return nullptr;
    }
};

template <typename T>
T& OwnerAs(void* owner) {
    if constexpr (std::is_base_of_v<Component, T>)
        return *static_cast<T*>(static_cast<Component*>(owner));
    else
        return *static_cast<T*>(owner);
}

template <typename Value>
WireValue ToWire(const Value& value) {
    WireValue wire;
    if constexpr (WireKindOf<Value>() == WireKind::Bool)
        wire.truth = value;
    else if constexpr (WireKindOf<Value>() == WireKind::Number)
        wire.number = static_cast<double>(value);
    else if constexpr (WireKindOf<Value>() == WireKind::Text)
        wire.text = value;
    else if constexpr (WireKindOf<Value>() == WireKind::Component)
        wire.component = value;
    return wire;
}

template <typename Value>
Value FromWire(const WireValue& wire) {
    if constexpr (WireKindOf<Value>() == WireKind::Bool)
        return wire.truth;
    else if constexpr (std::is_enum_v<Value>)
        return static_cast<Value>(static_cast<int>(wire.number));
    else if constexpr (WireKindOf<Value>() == WireKind::Number)
        return static_cast<Value>(wire.number);
    else if constexpr (WireKindOf<Value>() == WireKind::Text)
        return wire.text;
    else
        return RefCast<typename IsRef<Value>::Target>(wire.component);
}

// Collects what scene files may set on a class, call on it and wire to it. Names are those that the files
// use.
template <typename T>
class Description {
public:
    explicit Description(ClassDescription& known) : known(known) {}

    template <typename Base>
    Description& Inherits() {
        Description<Base> base(known);
        Base::Describe(base);
        return *this;
    }

    // Members that files call as the code does.
    template <auto... Members>
    Description& Fields() {
        (Field(NameOf<Members>(), Members), ...);
        return *this;
    }
    template <auto... Methods>
    Description& Operations() {
        (Operation(NameOf<Methods>(), Methods), ...);
        return *this;
    }
    template <auto... Members>
    Description& Events() {
        (Event(NameOf<Members>(), Members), ...);
        return *this;
    }

    template <typename Class, typename Value>
    Description& Field(std::string_view name, Value Class::*member) {
        struct MemberField : FieldDescription {
            MemberField(std::string_view name, Value Class::*member)
                : FieldDescription(name), member(member) {}
            void Read(void* owner, const FieldSource& source) const override {
                ReadField(source, OwnerAs<T>(owner).*member);
            }
            void Copy(const void* from, void* to, const CopyMap& copies) const override {
                CopyField(OwnerAs<T>(const_cast<void*>(from)).*member, OwnerAs<T>(to).*member, copies);
            }
            Value Class::*member;
        };
        known.Add(std::unique_ptr<FieldDescription>(new MemberField(name, member)));
        return *this;
    }

    // A value with a setter that does more than store. Not for references and lists of them.
    template <typename Getter, typename Setter>
    Description& Property(std::string_view name, Getter getter, Setter setter) {
        using Value = std::decay_t<std::invoke_result_t<Getter, const T&>>;
        struct AccessedField : FieldDescription {
            AccessedField(std::string_view name, Getter getter, Setter setter)
                : FieldDescription(name), getter(getter), setter(setter) {}
            void Read(void* owner, const FieldSource& source) const override {
                Value value{};
                ReadField(source, value);
                (OwnerAs<T>(owner).*setter)(std::move(value));
            }
            void Copy(const void* from, void* to, const CopyMap&) const override {
                (OwnerAs<T>(to).*setter)((OwnerAs<T>(const_cast<void*>(from)).*getter)());
            }
            Getter getter;
            Setter setter;
        };
        known.Add(std::unique_ptr<FieldDescription>(new AccessedField(name, getter, setter)));
        return *this;
    }

    // What an event of a scene file may call: with nothing, or with one value.
    template <typename Result, typename Class>
    Description& Operation(std::string_view name, Result (Class::*method)()) {
        struct Plain : OperationDescription {
            Plain(std::string_view name, Result (Class::*method)())
                : OperationDescription(name), method(method) {}
            WireKind Takes() const override { return WireKind::Nothing; }
            void Call(Component& target, const WireValue&) const override {
                (static_cast<T&>(target).*method)();
            }
            std::function<void(Component&)> Bind(const FieldSource& value) const override {
                value.Fail("no value: the operation takes none");
            }
            Result (Class::*method)();
        };
        known.Add(std::unique_ptr<OperationDescription>(new Plain(name, method)));
        return *this;
    }
    template <typename Result, typename Class, typename Parameter>
    Description& Operation(std::string_view name, Result (Class::*method)(Parameter)) {
        using Value = std::decay_t<Parameter>;
        struct WithValue : OperationDescription {
            WithValue(std::string_view name, Result (Class::*method)(Parameter))
                : OperationDescription(name), method(method) {}
            WireKind Takes() const override { return WireKindOf<Value>(); }
            void Call(Component& target, const WireValue& value) const override {
                (static_cast<T&>(target).*method)(FromWire<Value>(value));
            }
            std::function<void(Component&)> Bind(const FieldSource& source) const override {
                if constexpr (IsRef<Value>::value) {
                    source.Fail("the event's own value or its sender");
                } else {
                    Value value{};
                    ReadField(source, value);
                    return [method = method, value](Component& target) {
                        (static_cast<T&>(target).*method)(value);
                    };
                }
            }
            Result (Class::*method)(Parameter);
        };
        known.Add(std::unique_ptr<OperationDescription>(new WithValue(name, method)));
        return *this;
    }

    template <typename Class, typename... Arguments>
    Description& Event(std::string_view name, ::Event<Arguments...> Class::*event) {
        struct MemberEvent : EventDescription {
            MemberEvent(std::string_view name, ::Event<Arguments...> Class::*event)
                : EventDescription(name), event(event) {}
            WireKind Sends() const override {
                if constexpr (sizeof...(Arguments) == 1)
                    return WireKindOf<std::decay_t<Arguments>...>();
                else
                    return WireKind::Nothing;
            }
            void Wire(Component& source, Ref<Component> target, WiredCall call) const override {
                (static_cast<T&>(source).*event)
                    .AddWired(target, [target, call = std::move(call)](Arguments... arguments) {
                        if constexpr (sizeof...(Arguments) == 1)
                            call(*target, ToWire<std::decay_t<Arguments>...>(arguments...));
                        else
                            call(*target, {});
                    });
            }
            ::Event<Arguments...> Class::*event;
        };
        known.Add(std::unique_ptr<EventDescription>(new MemberEvent(name, event)));
        return *this;
    }

private:
    ClassDescription& known;
};

// The description of a component class, or of a record: a plain struct with a Describe of its own that stands
// in fields and lists.
template <typename T>
const ClassDescription& DescriptionOf() {
    static const std::unique_ptr<ClassDescription> known = [] {
        auto made = std::make_unique<ClassDescription>();
        Description<T> description(*made);
        T::Describe(description);
        if constexpr (std::is_base_of_v<Component, T>)
            description.Property("enabled", &T::IsEnabled, &T::SetEnabled);
        return made;
    }();
    return *known;
}

template <typename T>
void ReadRecord(const FieldSource& source, T& record) {
    source.ReadFields(DescriptionOf<T>(), &record);
}

template <typename T>
void CopyRecord(const T& from, T& to, const CopyMap& copies) {
    for (const auto& field : DescriptionOf<T>().fields)
        field->Copy(&from, &to, copies);
}

// What the scene loader knows of a component class.
struct ComponentType {
    std::string_view name;
    std::unique_ptr<Component> (*create)();
    const ClassDescription& (*describe)();

    static void Register(const ComponentType& type, std::type_index index);
    static const ComponentType* Find(std::string_view name);
    static const ComponentType* Of(const Component& component);
};

// Makes a component class known to scene files. One line in the class's own .cpp file:
//   static const ComponentClass<BillPanel> registration;
template <typename T>
class ComponentClass {
public:
    explicit ComponentClass(std::string_view name = NameOfType<T>()) {
        ComponentType::Register(
            {name, [] { return std::unique_ptr<Component>(std::make_unique<T>()); }, &DescriptionOf<T>},
            typeid(T));
    }
};
