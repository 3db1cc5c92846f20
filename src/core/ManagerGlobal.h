#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "engine/base/Handle.h"

// Named callbacks for every frame and every fixed step. They run in the order in which the names first came;
// a replaced one keeps its place. They may add and remove callbacks, and lapse with their owner if they have one.
class ManagerGlobal : public BaseSingleton<ManagerGlobal> {
public:
    void AddUpdate(const std::string& name, std::function<void(float)> action, OwnerHandle owner = {});
    void RemoveUpdate(const std::string& name) { m_Updates.Remove(name); }
    void AddFixedUpdate(const std::string& name, std::function<void()> action, OwnerHandle owner = {});
    void RemoveFixedUpdate(const std::string& name) { m_FixedUpdates.Remove(name); }

    // Called by the frame loop. An exception is logged and ends that run.
    void Update(float dt) { m_Updates.Run(dt); }
    void FixedUpdate() { m_FixedUpdates.Run(0); }

private:
    class Callbacks {
    public:
        void Add(const std::string& name, std::function<void(float)> action, OwnerHandle owner);
        void Remove(const std::string& name);
        void Run(float dt);

    private:
        struct Entry {
            std::string Name;
            std::function<void(float)> Action;  // empty once removed
            OwnerHandle Holder;
        };

        std::vector<std::shared_ptr<Entry>> m_Entries;
    };

    Callbacks m_Updates;
    Callbacks m_FixedUpdates;
};
