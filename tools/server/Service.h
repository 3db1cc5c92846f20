#pragma once

#include "online/transport/Framing.h"
#include "server/MapLibrary.h"

// Answers the game's requests. It knows nothing of sockets.
class Service {
public:
    Service(const std::string& databaseFile, const ServiceSetting& setting);

    // Nothing for a message that awaits no response. It never throws: a fault becomes an error code.
    std::optional<MessageData> Respond(Session& session, const RequestFrame& request);
    MapLibrary& Maps() { return m_Maps; }

private:
    std::string Answer(Session& session, const RequestFrame& request);

    Database m_Database;
    Accounts m_Accounts;
    MapLibrary m_Maps;
};
