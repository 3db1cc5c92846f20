#pragma once

#include <algorithm>
#include <array>
#include <bit>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Geometry.h"

// Values as bytes, little-endian on every machine. Numbers have the width of their type, texts and lists an int32
// count in front, and vectors, rectangles and colours are their members in a row.

using Color32 = std::array<uint8_t, 4>;

template <class T>
concept StreamNumber = std::is_arithmetic_v<T>;

template <std::size_t Size>
std::array<char, Size> EndianCorrection(std::array<char, Size> bytes) {
    if constexpr (std::endian::native == std::endian::big) std::ranges::reverse(bytes);
    return bytes;
}

class ByteStreamWriter {
public:
    template <class... Values>
    ByteStreamWriter& Write(const Values&... values) {
        (Put(values), ...);
        return *this;
    }

    // Without a count.
    ByteStreamWriter& WriteBytes(std::string_view bytes) {
        Bytes += bytes;
        return *this;
    }

    std::string Bytes;

private:
    template <StreamNumber T>
    void Put(T value) {
        Bytes.append(EndianCorrection(std::bit_cast<std::array<char, sizeof(T)>>(value)).data(), sizeof(T));
    }
    template <class T>
    void Put(const std::vector<T>& list) {
        Put(static_cast<int32_t>(list.size()));
        for (const T& entry : list) Put(entry);
    }
    void Put(const std::string& text) { Write(static_cast<int32_t>(text.size())).WriteBytes(text); }
    void Put(Vector2 value) { Write(value.x, value.y); }
    void Put(Vector3 value) { Write(value.x, value.y, value.z); }
    void Put(Rect value) { Write(value.Min, value.Max - value.Min); }
    void Put(Color value) { Write(value.r, value.g, value.b, value.a); }
    void Put(Color32 value) { Write(value[0], value[1], value[2], value[3]); }
};

// It only borrows the bytes, and throws where they run out.
class ByteStreamReader {
public:
    explicit ByteStreamReader(std::string_view bytes) : m_Rest(bytes) {}

    std::string_view Rest() const { return m_Rest; }

    std::string_view ReadBytes(std::size_t count) {
        if (count > m_Rest.size()) throw std::out_of_range("ByteStreamReader out of range");
        const std::string_view bytes = m_Rest.substr(0, count);
        m_Rest.remove_prefix(count);
        return bytes;
    }

    template <class T>
    T Read() {
        T value{};
        Take(value);
        return value;
    }

private:
    template <StreamNumber T>
    void Take(T& value) {
        std::array<char, sizeof(T)> bytes;
        std::ranges::copy(ReadBytes(sizeof(T)), bytes.begin());
        value = std::bit_cast<T>(EndianCorrection(bytes));
    }
    // A count is never trusted with an allocation.
    template <class T>
    void Take(std::vector<T>& list) {
        for (auto count = Read<uint32_t>(); count > 0; --count) list.push_back(Read<T>());
    }
    void Take(bool& value) { value = Read<uint8_t>() != 0; }
    void Take(std::string& text) { text = ReadBytes(Read<uint32_t>()); }
    void Take(Vector2& value) { value = {Read<float>(), Read<float>()}; }
    void Take(Vector3& value) { value = {Read<float>(), Read<float>(), Read<float>()}; }
    void Take(Rect& value) {
        value.Min = Read<Vector2>();
        value.Max = value.Min + Read<Vector2>();
    }
    void Take(Color& value) { value = {Read<float>(), Read<float>(), Read<float>(), Read<float>()}; }
    void Take(Color32& value) { std::ranges::copy(ReadBytes(value.size()), value.begin()); }

    std::string_view m_Rest;
};
