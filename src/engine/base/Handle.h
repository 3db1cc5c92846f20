#pragma once

#include <memory>
#include <type_traits>

// Something that may be gone by the time a timer, tween or reply comes back to it: a node, popup, scene or game.
// Derive from it, or keep one as a member. A copy is a new thing, which the handles of the old one do not see.
class Owner {
public:
    Owner() = default;
    Owner(const Owner&) {}
    Owner& operator=(const Owner&) { return *this; }

    // Ends all handles now, those made later too, although the object is destroyed only afterwards.
    void ExpireHandles() {
        m_Life.reset();
        m_IsExpired = true;
    }

    // Ends the handles made so far; new ones are good again.
    void RenewHandles() {
        m_Life.reset();
        m_IsExpired = false;
    }

private:
    template <class T>
    friend class Handle;

    std::weak_ptr<const char> Life() const {
        if (!m_Life && !m_IsExpired) m_Life = std::make_shared<char>();
        return m_Life;
    }

    mutable std::shared_ptr<const char> m_Life;  // made for the first handle; most objects never get one
    bool m_IsExpired = false;
};

// A reference to an `Owner` that knows when it is gone. Handles are made on the main thread only.
template <class T>
class Handle {
public:
    Handle() = default;
    Handle(T& object) : Handle(&object) {}
    Handle(T* object) : m_Object(object) {
        if (object) m_Life = static_cast<const Owner*>(object)->Life();
    }
    template <class Derived>
        requires std::is_convertible_v<Derived*, T*>
    Handle(const Handle<Derived>& other) : Handle(other.Get()) {}

    T* Get() const { return m_Life.expired() ? nullptr : m_Object; }
    explicit operator bool() const { return Get() != nullptr; }
    bool operator==(const Handle& other) const { return Get() == other.Get(); }

    // True only for a handle that had an object and lost it; an empty one stands for "no owner" and never lapses.
    bool HasLapsed() const { return m_Object && m_Life.expired(); }

private:
    T* m_Object = nullptr;
    std::weak_ptr<const char> m_Life;
};

using OwnerHandle = Handle<const Owner>;
