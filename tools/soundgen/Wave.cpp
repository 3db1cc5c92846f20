#include "Wave.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <cmath>
#include <fstream>
#include <span>

namespace {

constexpr double HIGHEST_PEAK = -2, BENT_FROM = -6, SILENCE = -62;  // decibels
constexpr float QUALITY = .4f;

class OggWriter {
public:
    OggWriter(std::ostream& out, int channels) : m_Out(out) {
        vorbis_info_init(&m_Info);
        if (vorbis_encode_init_vbr(&m_Info, channels, SAMPLE_RATE, QUALITY))
            throw std::runtime_error("no Vorbis encoder");
        vorbis_analysis_init(&m_State, &m_Info);
        vorbis_block_init(&m_State, &m_Block);
        ogg_stream_init(&m_Stream, 1);

        vorbis_comment comment{};
        ogg_packet headers[3];
        vorbis_analysis_headerout(&m_State, &comment, &headers[0], &headers[1], &headers[2]);
        for (ogg_packet& header : headers) ogg_stream_packetin(&m_Stream, &header);
        WritePages(ogg_stream_flush);
    }
    OggWriter(const OggWriter&) = delete;

    ~OggWriter() {
        ogg_stream_clear(&m_Stream);
        vorbis_block_clear(&m_Block);
        vorbis_dsp_clear(&m_State);
        vorbis_info_clear(&m_Info);
    }

    // No samples end the stream.
    void Write(std::span<const float> samples) {
        const int frames = static_cast<int>(samples.size()) / m_Info.channels;
        float** buffer = vorbis_analysis_buffer(&m_State, frames);
        for (size_t i = 0; i < samples.size(); ++i) buffer[i % m_Info.channels][i / m_Info.channels] = samples[i];
        vorbis_analysis_wrote(&m_State, frames);
        while (vorbis_analysis_blockout(&m_State, &m_Block) == 1) {
            vorbis_analysis(&m_Block, nullptr);
            vorbis_bitrate_addblock(&m_Block);
            for (ogg_packet packet; vorbis_bitrate_flushpacket(&m_State, &packet);)
                ogg_stream_packetin(&m_Stream, &packet);
            WritePages(ogg_stream_pageout);
        }
    }

private:
    void WritePages(int (*takePage)(ogg_stream_state*, ogg_page*)) {
        for (ogg_page page; takePage(&m_Stream, &page);) {
            m_Out.write(reinterpret_cast<const char*>(page.header), page.header_len);
            m_Out.write(reinterpret_cast<const char*>(page.body), page.body_len);
        }
    }

    std::ostream& m_Out;
    vorbis_info m_Info;
    vorbis_dsp_state m_State;
    vorbis_block m_Block;
    ogg_stream_state m_Stream;
};

// A cut peak would crackle.
float BendPeak(double sample) {
    static const double start = FromDecibels(BENT_FROM), most = FromDecibels(HIGHEST_PEAK) - start;
    const double over = std::abs(sample) - start;
    return static_cast<float>(over > 0 ? std::copysign(start + most * std::tanh(over / most), sample) : sample);
}

}  // namespace

double FromDecibels(double decibels) { return std::pow(10, decibels / 20); }

void Wave::Level(double decibels, double seconds) {
    const auto window = static_cast<size_t>(seconds * SAMPLE_RATE * Channels);
    double energy = 0, mostEnergy = 0;
    for (size_t i = 0; i < Samples.size(); ++i) {
        energy += Samples[i] * Samples[i];
        if (i >= window) energy -= Samples[i - window] * Samples[i - window];
        mostEnergy = std::max(mostEnergy, energy);
    }
    if (mostEnergy == 0) throw std::runtime_error("nothing is heard");
    const double gain = FromDecibels(decibels) / std::sqrt(mostEnergy / window);
    for (float& sample : Samples) sample = BendPeak(sample * gain);
}

void Wave::TrimEnd() {
    const double faintest = FromDecibels(SILENCE);
    while (!Samples.empty() && std::abs(Samples.back()) < faintest) Samples.resize(Samples.size() - Channels);
    const size_t fade = std::min<size_t>(Samples.size(), SAMPLE_RATE / 50);
    for (size_t i = 0; i < fade; ++i) Samples[Samples.size() - 1 - i] *= static_cast<float>(i) / fade;
}

void Wave::SaveOgg(const std::filesystem::path& file) const {
    constexpr size_t STEP = 4096;
    create_directories(file.parent_path());
    std::ofstream out(file, std::ios::binary);
    OggWriter writer(out, Channels);
    for (size_t i = 0; i < Samples.size(); i += STEP) {
        writer.Write(std::span(Samples).subspan(i, std::min(STEP, Samples.size() - i)));
    }
    writer.Write({});
    if (!out.flush()) throw std::runtime_error(file.string() + ": cannot be written");
}
