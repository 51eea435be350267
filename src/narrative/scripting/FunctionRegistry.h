#pragma once

#include "narrative/TextMeaning.h"
#include "platform/dialogue/ScriptFunction.h"

#include <string>
#include <type_traits>
#include <utility>
#include <vector>

// The one way in which a component makes a method callable from the story's
// scripts, and says what the texts that it takes stand for:
//   FunctionRegistry::Register(this, "EnableNews", &NewsPanel::EnableNews, {Means::Record("News")});
//
// The component of a newly loaded scene takes the name over from the one before.
// Methods take texts, floats and booleans, give nothing, a bool or an int, and
// never wait: work over several frames they start as a Sequence.
class FunctionRegistry {
public:
    struct LuaFunction {
        std::string functionName;
        std::vector<std::string> parameterTypes; // "String", "Single", "Boolean"
        std::vector<TextMeaning> meanings;       // none when the component doesn't say
    };

    template <typename Target, typename Class, typename Result, typename... Parameters>
    static void Register(Target* target, std::string name, Result (Class::*method)(Parameters...),
                         std::vector<TextMeaning> meanings = {}) {
        static_assert(std::is_void_v<Result> || std::is_same_v<Result, bool> || std::is_same_v<Result, int>);
        Register({std::move(name),
                  target,
                  {KindOf<std::decay_t<Parameters>>()...},
                  [target, method](const std::vector<DialogueValue>& values) {
                      return Call<Result>(static_cast<Class&>(*target), method, values,
                                          std::index_sequence_for<Parameters...>());
                  }},
                 std::move(meanings));
    }

    // Every registration of this run in order, a name registered twice included.
    static std::vector<LuaFunction>& LuaFunctions();

private:
    static void Register(ScriptFunction function, std::vector<TextMeaning> meanings);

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

    template <typename Result, typename Class, typename... Parameters, std::size_t... Index>
    static DialogueValue Call(Class& target, Result (Class::*method)(Parameters...),
                              [[maybe_unused]] const std::vector<DialogueValue>& values,
                              std::index_sequence<Index...>) {
        if constexpr (std::is_void_v<Result>) {
            (target.*method)(Read<std::decay_t<Parameters>>(values[Index])...);
            return {};
        } else {
            return (target.*method)(Read<std::decay_t<Parameters>>(values[Index])...);
        }
    }
};
