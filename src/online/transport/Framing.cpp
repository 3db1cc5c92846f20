/*
 * Cuts a received byte stream into frames and builds the bytes of frames to send, for both
 * directions of the protocol. RecvQueue keeps its unread bytes behind m_Head: each Take call
 * parses from there, gives nothing while the frame is incomplete, and moves m_Head only past a
 * whole frame, so a caller can try again after the next Write. Lengths are checked before the
 * payload has arrived. A request is tied to its ids by a crc32 that writer and reader both get
 * from GetDataVerifyCode, so both need the same pattern.
 */
#include "online/transport/Framing.h"

#include <zlib.h>

#include <limits>
#include <utility>

#include "engine/base/Format.h"
#include "online/transport/ByteStream.h"

namespace {

constexpr std::size_t REQUEST_HEADER_BYTES = 17;
constexpr std::size_t MESSAGE_LENGTH_BYTES = 2;
constexpr std::size_t MESSAGE_HEAD_BYTES = 6;

uint32_t GetDataVerifyCode(const RequestFrame& frame, const std::string& pattern) {
    if (!frame.Payload) return 0;
    const std::string bytes = Format(pattern, frame.MsgId, frame.Sid) + *frame.Payload;
    return static_cast<uint32_t>(crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

}  // namespace

std::string RequestFrame::Write(const std::string& verifyPattern) const {
    const std::string payload = Payload.value_or("");
    return ByteStreamWriter()
        .Write(static_cast<int32_t>(payload.size()), MsgId, Sid, GetDataVerifyCode(*this, verifyPattern), uint8_t{0})
        .WriteBytes(payload)
        .Bytes;
}

std::string MessageData::Write() const {
    // The length counts the 6 head bytes but not itself: 10 bytes of data give 16, in a frame of
    // 18.
    const std::size_t length = MESSAGE_HEAD_BYTES + Data.size();
    if (MESSAGE_LENGTH_BYTES + length > RecvQueue::MAX_FRAME_BYTES) throw std::length_error("a reply is too long");
    return ByteStreamWriter()
        .Write(static_cast<uint16_t>(length), Sid != 0 ? -Sid : MsgId, static_cast<int16_t>(Error))
        .WriteBytes(Data)
        .Bytes;
}

void RecvQueue::Write(std::string_view bytes) {
    m_Bytes.erase(0, std::exchange(m_Head, 0));
    m_Bytes += bytes;
}

std::optional<MessageData> RecvQueue::TakeMessage() {
    if (Held().size() < MESSAGE_LENGTH_BYTES) return {};
    ByteStreamReader reader(Held());
    const std::size_t length = reader.Read<uint16_t>();
    if (length < MESSAGE_HEAD_BYTES || MESSAGE_LENGTH_BYTES + length > MAX_FRAME_BYTES)
        throw std::runtime_error("invalid package length received!");
    if (reader.Rest().size() < length) return {};

    const auto head = reader.Read<int32_t>();
    m_Head += MESSAGE_LENGTH_BYTES + length;
    // Negating the lowest int32 would overflow. Otherwise -7 becomes Sid 7 with MsgId 0, and 42
    // becomes MsgId 42 with Sid 0.
    if (head == std::numeric_limits<int32_t>::min()) throw std::runtime_error("invalid sequence id received");
    return MessageData{.Sid = std::max(-head, 0),
                       .MsgId = std::max(head, 0),
                       .Error = reader.Read<int16_t>(),
                       .Data = std::string(reader.ReadBytes(length - MESSAGE_HEAD_BYTES))};
}

std::optional<RequestFrame> RecvQueue::TakeRequest(const std::string& verifyPattern) {
    if (Held().size() < REQUEST_HEADER_BYTES) return {};
    ByteStreamReader reader(Held());
    const auto length = reader.Read<uint32_t>();
    RequestFrame frame{.MsgId = reader.Read<int32_t>(), .Sid = reader.Read<int32_t>()};
    const auto verify = reader.Read<uint32_t>();
    if (length > MAX_FRAME_BYTES || frame.Sid < 0 || reader.Read<uint8_t>() != 0)
        throw std::runtime_error("invalid request header received");
    if (reader.Rest().size() < length) return {};

    // With length 0, only the verify code tells an empty payload from a missing one.
    if (length > 0 || verify != 0) frame.Payload = reader.ReadBytes(length);
    if (verify != GetDataVerifyCode(frame, verifyPattern)) throw std::runtime_error("wrong verify code received");
    m_Head += REQUEST_HEADER_BYTES + length;
    return frame;
}
