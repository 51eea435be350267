#pragma once

#include <memory>
#include <utility>

// The base of what only some systems offer: one client at most, or none.
template <typename T>
class DeviceService {
public:
    virtual ~DeviceService() = default;

    static T* Instance() { return current.get(); }
    static void Use(std::unique_ptr<T> service) { current = std::move(service); }

private:
    static inline std::unique_ptr<T> current;
};
