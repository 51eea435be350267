#pragma once

#include "narrative/TextMeaning.h"
#include "platform/dialogue/ScriptFunction.h"

#include <functional>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

// The one way in which a component makes a method callable from the story's
// scripts, and says what the texts that it takes stand for:
//   FunctionRegistry::Register(this, "EnableNews", &NewsPanel::EnableNews, {Means::Record("News")});
//
// ./story has none of these components, and plays with the static methods alone:
// no other one may change what scripts can ask for.
//
// The component of a newly loaded scene takes the name over from the one before.
// Methods take texts, floats and booleans, give nothing, a bool or an int, and
// never wait: work over several frames they start as a Sequence.
class FunctionRegistry {
public:
    struct LuaFunction {
        std::string functionName;
        std::vector<std::string> parameterTypes;        // "String", "Single", "Boolean"
        std::vector<TextMeaning> meanings;              // none when the component doesn't say
        std::optional<ScriptFunction> withoutComponent; // of a static method
    };

    template <typename Target, typename Class, typename Result, typename... Parameters>
    static void Register(Target* target, std::string name, Result (Class::*method)(Parameters...),
                         std::vector<TextMeaning> meanings = {}) {
        const auto call = [target, method](const std::decay_t<Parameters>&... values) {
            return (static_cast<Class&>(*target).*method)(values...);
        };
        Register(Make<Result, Parameters...>(std::move(name), target, call), std::move(meanings), false);
    }

    template <typename Result, typename... Parameters>
    static void Register(Component* target, std::string name, Result (*method)(Parameters...),
                         std::vector<TextMeaning> meanings = {}) {
        Register(Make<Result, Parameters...>(std::move(name), target, method), std::move(meanings), true);
    }

    // What has no method of its own, as the rows of a table.
    template <typename... Parameters>
    static void Register(Component* target, std::string name, std::function<void(Parameters...)> call,
                         std::vector<TextMeaning> meanings = {}) {
        Register(Make<void, Parameters...>(std::move(name), target, std::move(call)), std::move(meanings),
                 false);
    }

    // Every registration of this run in order, a name registered twice included.
    static std::vector<LuaFunction>& LuaFunctions();

private:
    static void Register(ScriptFunction function, std::vector<TextMeaning> meanings, bool isStatic);

    template <typename Result, typename... Parameters, typename Method>
    static ScriptFunction Make(std::string name, Component* target, Method method) {
        static_assert(std::is_void_v<Result> || std::is_same_v<Result, bool> || std::is_same_v<Result, int>);
        return {std::move(name),
                target,
                {KindOf<std::decay_t<Parameters>>()...},
                [method](const std::vector<DialogueValue>& values) {
                    return Call<Result, std::decay_t<Parameters>...>(
                        method, values, std::index_sequence_for<Parameters...>());
                }};
    }

    template <typename Value>
    static constexpr ScriptParameter KindOf() {
        if constexpr (std::is_same_v<Value, bool>)
            return ScriptParameter::Bool;
        else if constexpr (std::is_same_v<Value, float>)
            return ScriptParameter::Float;
        else
            return ScriptParameter::Text;
    }

    template <typename Value>
    static Value Read(const DialogueValue& value) {
        if constexpr (std::is_same_v<Value, bool>)
            return value.AsBool();
        else if constexpr (std::is_same_v<Value, float>)
            return static_cast<float>(value.AsNumber());
        else
            return value.AsText();
    }

    template <typename Result, typename... Values, typename Method, std::size_t... Index>
    static DialogueValue Call(const Method& method, [[maybe_unused]] const std::vector<DialogueValue>& values,
                              std::index_sequence<Index...>) {
        if constexpr (std::is_void_v<Result>) {
            method(Read<Values>(values[Index])...);
            return {};
        } else {
            return method(Read<Values>(values[Index])...);
        }
    }
};
