#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// From the game to the service: int32 length of the payload, int32 message id, int32 sequence id, uint32 verify code,
// a zero byte, the payload.
struct RequestFrame {
    int MsgId = 0;
    int Sid = 0;
    std::optional<std::string> Payload;  // an empty one has a verify code, a missing one has none

    std::string Write(const std::string& verifyPattern) const;
};

// From the service to the game: uint16 length of the rest, int32 head, int16 error code, the payload.
// The head is the negated sequence id of a response, or the message id of a push.
struct MessageData {
    int Sid = 0;
    int MsgId = 0;
    int Error = 0;
    std::string Data;

    std::string Write() const;
};

// Collects received bytes and cuts them into frames. It throws at a frame that cannot be: nobody can tell then where
// the next one begins, so the connection has to go. Take all frames after each `Write`, and it stays small.
class RecvQueue {
public:
    static constexpr std::size_t MAX_FRAME_BYTES = 65535;

    void Write(std::string_view bytes);
    std::optional<MessageData> TakeMessage();
    std::optional<RequestFrame> TakeRequest(const std::string& verifyPattern);

private:
    std::string_view Held() const { return std::string_view(m_Bytes).substr(m_Head); }

    std::string m_Bytes;
    std::size_t m_Head = 0;
};
