#pragma once

#include <type_traits>
#include <utility>

class Referable;

// What a Ref knows of the thing it points at. It outlives the thing, so that a Ref can always ask.
struct Life {
    int references = 0;
    bool isAlive = true;
    Referable* owned = nullptr; // set for shared things: deleted with the last Ref

    static void Release(Life* life) {
        if (--life->references == 0)
            End(life);
    }

private:
    static void End(Life* life);
};

// The base of everything that a Ref can point at: scene objects, components and shared records.
class Referable {
public:
    Referable() = default;
    Referable(const Referable&) {}
    Referable& operator=(const Referable&) { return *this; }
    virtual ~Referable() { Die(); }

    Life* GetLife() const {
        if (!life)
            life = new Life{1};
        return life;
    }

protected:
    // Every Ref to this reads as none from now on.
    void Die() {
        if (!life)
            return;
        life->isAlive = false;
        Life::Release(std::exchange(life, nullptr));
    }

private:
    friend struct Life;
    template <typename T, typename... Arguments>
    friend auto MakeShared(Arguments&&... arguments);

    mutable Life* life = nullptr;
};

[[noreturn]] void ThrowEmptyRef();

// A handle. To a scene object or component it reads as none once that is destroyed; a shared record
// (MakeShared) it keeps alive. Using an empty one throws, which ends only the callback that did it.
template <typename T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}

    template <typename U, typename = std::enable_if_t<std::is_convertible_v<U*, T*>>>
    Ref(U* target) : target(target), life(target ? target->GetLife() : nullptr) {
        Hold();
    }

    template <typename U, typename = std::enable_if_t<std::is_convertible_v<U*, T*>>>
    Ref(const Ref<U>& other) : target(other.Get()), life(target ? other.life : nullptr) {
        Hold();
    }

    Ref(const Ref& other) : target(other.target), life(other.life) { Hold(); }
    Ref(Ref&& other) noexcept
        : target(std::exchange(other.target, nullptr)), life(std::exchange(other.life, nullptr)) {}
    Ref& operator=(Ref other) noexcept {
        std::swap(target, other.target);
        std::swap(life, other.life);
        return *this;
    }
    ~Ref() {
        if (life)
            Life::Release(life);
    }

    T* Get() const { return life && life->isAlive ? target : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* object = Get())
            return *object;
        ThrowEmptyRef();
    }

    template <typename U>
    bool operator==(const Ref<U>& other) const {
        return Get() == other.Get();
    }
    bool operator==(std::nullptr_t) const { return Get() == nullptr; }

private:
    template <typename U>
    friend class Ref;
    template <typename U, typename V>
    friend Ref<U> RefCast(const Ref<V>& ref);

    void Hold() {
        if (life)
            ++life->references;
    }

    T* target = nullptr;
    Life* life = nullptr;
};

// The same thing seen as another of its types, or none.
template <typename T, typename U>
Ref<T> RefCast(const Ref<U>& ref) {
    Ref<T> cast;
    cast.target = dynamic_cast<T*>(ref.Get());
    if (cast.target) {
        cast.life = ref.life;
        cast.Hold();
    }
    return cast;
}

// Makes a thing that lives as long as somebody holds a Ref to it.
template <typename T, typename... Arguments>
auto MakeShared(Arguments&&... arguments) {
    T* made = new T(std::forward<Arguments>(arguments)...);
    Life* life = made->GetLife();
    life->owned = made;
    Ref<T> ref(made);
    --life->references; // the thing itself holds none: only Refs count
    return ref;
}
