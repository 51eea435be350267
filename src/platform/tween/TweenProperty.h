#pragma once

#include "platform/scene/Ref.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include <functional>
#include <string>
#include <type_traits>
#include <utility>

// One changing value of a thing, with up to four parts.
//
// Two tweens meet when they move the same part of the same name on the same target: so the x and the y of a
// position count apart, and a colour and its opacity share only the last part.
struct TweenProperty {
    enum Parts { X = 1, Y = 2, Z = 4, W = 8, All = 15 };

    Ref<Referable> target;
    std::string name;
    int parts = X;
    std::function<glm::vec4()> read;
    std::function<void(const glm::vec4&)> write; // gets the other parts as they were read

    // A property with a getter and a setter, of a float or a vector.
    template <typename T, typename Value, typename Setting, typename Getting, typename Class>
    static TweenProperty Of(const Ref<T>& target, std::string name, Value (Getting::*get)() const,
                            void (Setting::*set)(Class)) {
        using Plain = std::decay_t<Value>;
        TweenProperty property{target, std::move(name), AllPartsOf<Plain>(), {}, {}};
        T* owner = target.Get(); // only called while the target lives
        property.read = [owner, get] { return Widen((owner->*get)()); };
        property.write = [owner, set](const glm::vec4& value) { (owner->*set)(Narrow<Plain>(value)); };
        return property;
    }

private:
    template <typename Value>
    static constexpr int AllPartsOf() {
        return (1 << (sizeof(Value) / sizeof(float))) - 1;
    }
    static glm::vec4 Widen(float value) { return glm::vec4(value); }
    static glm::vec4 Widen(const glm::vec2& value) { return {value, 0.0f, 0.0f}; }
    static glm::vec4 Widen(const glm::vec3& value) { return {value, 0.0f}; }
    static glm::vec4 Widen(const glm::vec4& value) { return value; }
    template <typename Value>
    static Value Narrow(const glm::vec4& value) {
        if constexpr (std::is_same_v<Value, float>)
            return value.x;
        else
            return Value(value);
    }
};
