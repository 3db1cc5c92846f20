#pragma once

// One instance of a service, made on first use by whichever thread asks. It is never destroyed: services refer to
// each other in rings, so no order of destruction would be right.
template <class T>
class BaseSingleton {
public:
    static T& Instance() {
        static T* const instance = new T();
        return *instance;
    }

    BaseSingleton(const BaseSingleton&) = delete;
    BaseSingleton& operator=(const BaseSingleton&) = delete;

protected:
    BaseSingleton() = default;
    ~BaseSingleton() = default;
};
