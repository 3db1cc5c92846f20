#pragma once

#include <protozero/pbf_reader.hpp>
#include <protozero/pbf_writer.hpp>
#include <stdexcept>

#include "engine/draw/Utf8.h"
#include "online/messages/Messages.h"

template <class T>
concept PbMessage = requires(T message) { message.WithFields([](const auto&...) {}); };

// Messages as Protocol Buffers. A field that holds its default is not written, and an unknown one is skipped.
class Protobuf {
public:
    template <PbMessage T>
    static std::string Encode(const T& message) {
        std::string bytes;
        protozero::pbf_writer writer(bytes);
        EachField(message, [&writer]<class Field>(uint32_t number, const Field& field) {
            if constexpr (std::is_integral_v<Field>) {
                if (field != 0) Put(writer, number, field);
            } else if (!field.empty()) {
                Put(writer, number, field);
            }
        });
        return bytes;
    }

    // Throws if the bytes are no such message. Its texts are valid UTF-8, whatever was sent.
    template <PbMessage T>
    static T Decode(std::string_view bytes) {
        T message;
        for (protozero::pbf_reader reader(bytes.data(), bytes.size()); reader.next();) {
            const uint32_t wanted = reader.tag();
            bool isKnown = false;
            EachField(message, [&](uint32_t number, auto& field) {
                if (number != wanted) return;
                Take(reader, field);
                isKnown = true;
            });
            if (!isKnown) reader.skip();
        }
        return message;
    }

private:
    using Writer = protozero::pbf_writer;
    using Reader = protozero::pbf_reader;

    static void EachField(auto& message, const auto& visit) {
        message.WithFields([&visit](auto&&... list) { VisitList(visit, list...); });
    }
    static void VisitList(const auto& /*visit*/) {}
    static void VisitList(const auto& visit, uint32_t number, auto& field, auto&... others) {
        visit(number, field);
        VisitList(visit, others...);
    }

    static void Put(Writer& writer, uint32_t number, int64_t value) { writer.add_int64(number, value); }
    static void Put(Writer& writer, uint32_t number, const std::string& text) { writer.add_string(number, text); }
    static void Put(Writer& writer, uint32_t number, const PbMessage auto& inner) {
        Put(writer, number, Encode(inner));
    }
    template <class T>
    static void Put(Writer& writer, uint32_t number, const std::vector<T>& list) {
        for (const T& entry : list) Put(writer, number, entry);
    }

    static Reader& Expect(Reader& reader, protozero::pbf_wire_type type) {
        if (reader.wire_type() != type) throw std::runtime_error("a field of a message has the wrong type");
        return reader;
    }
    static std::string TakeBytes(Reader& reader) {
        return Expect(reader, protozero::pbf_wire_type::length_delimited).get_bytes();
    }

    template <std::integral T>
    static void Take(Reader& reader, T& value) {
        value = static_cast<T>(Expect(reader, protozero::pbf_wire_type::varint).get_int64());
    }
    static void Take(Reader& reader, std::string& text) { text = EncodeUtf8(DecodeUtf8(TakeBytes(reader))); }
    template <PbMessage T>
    static void Take(Reader& reader, T& inner) {
        inner = Decode<T>(TakeBytes(reader));
    }
    template <class T>
    static void Take(Reader& reader, std::vector<T>& list) {
        Take(reader, list.emplace_back());
    }
};
