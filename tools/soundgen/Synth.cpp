#include "Synth.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

constexpr double TURN = 2 * std::numbers::pi, HIGHEST_PITCH = 16000;

size_t ToSamples(double seconds) { return static_cast<size_t>(seconds * SAMPLE_RATE); }

// Its pitch may change with every sample.
class BandPass {
public:
    double Filter(double sample, double pitch, double sharpness) {
        const double g = std::tan(TURN / 2 * std::min(pitch, HIGHEST_PITCH) / SAMPLE_RATE);
        const double band = (m_Band + g * (sample - m_Low)) / (1 + g * (g + 1 / sharpness));
        m_Low += 2 * g * band;
        m_Band = 2 * band - m_Band;
        return band / sharpness;
    }

private:
    double m_Band = 0, m_Low = 0;
};

// One sounding of a layer. It starts and ends at nothing, or it would click.
class Grain {
public:
    Grain(const Layer& layer, Dice& dice) : m_Layer(layer), m_Dice(dice), m_Filters(layer.Partials.size() + 1) {}

    void MixInto(std::vector<float>& samples, double start, double semitones, double gain) {
        const size_t first = ToSamples(start), count = ToSamples(m_Layer.Life);
        samples.resize(std::max(samples.size(), first + count));
        for (size_t i = 0; i < count; ++i) {
            const double time = static_cast<double>(i) / SAMPLE_RATE, share = time / m_Layer.Life;
            const double wobble = m_Layer.Wobble[0] * std::sin(TURN * m_Layer.Wobble[1] * time);
            const double pitch =
                m_Layer.From * std::pow(m_Layer.To / m_Layer.From, share) * std::exp2((semitones + wobble) / 12);
            m_Phase += pitch / SAMPLE_RATE;
            samples[first + i] += static_cast<float>(gain * Loudness(time) * Sample(pitch, share));
        }
    }

private:
    double Loudness(double time) const {
        const double flutter = 1 - m_Layer.Flutter[0] * (1 - std::cos(TURN * m_Layer.Flutter[1] * time)) / 2;
        if (time < m_Layer.Attack) return flutter * (1 - std::cos(TURN / 2 * time / m_Layer.Attack)) / 2;
        const double left = (m_Layer.Life - time) / (m_Layer.Life - m_Layer.Attack);
        return flutter * std::pow(left, m_Layer.Source == Layer::SOURCE::Voice ? 1.2 : 2.6);
    }

    double Sample(double pitch, double share) {
        switch (m_Layer.Source) {
            case Layer::SOURCE::Noise: return Noise(pitch);
            case Layer::SOURCE::Tone: return Tone(pitch, share);
            case Layer::SOURCE::Voice: return Voice(pitch);
        }
        return 0;
    }

    // As loud as a tone, however narrow or low the band.
    double Noise(double pitch) {
        const double once = m_Filters[0].Filter(m_Dice.Between(-1, 1), pitch, m_Layer.Sharpness);
        return m_Filters[1].Filter(once, pitch, m_Layer.Sharpness) *
               std::sqrt(SAMPLE_RATE / 2.0 * m_Layer.Sharpness / pitch);
    }

    // The higher partials are softer and die sooner, as those of anything that is struck.
    double Tone(double pitch, double share) const {
        double sum = 0;
        for (size_t i = 0; i < m_Layer.Partials.size(); ++i) {
            if (pitch * m_Layer.Partials[i] > HIGHEST_PITCH) continue;
            sum += std::sin(TURN * m_Phase * m_Layer.Partials[i]) * std::exp(-share * i) / (1 + .7 * i);
        }
        return sum;
    }

    // A saw with some breath, through the formants of a throat.
    double Voice(double pitch) {
        const double place = m_Phase - std::floor(m_Phase), step = pitch / SAMPLE_RATE;
        double saw = 2 * place - 1;
        // Rounds the saw's edge, whose overtones would fold back as whistling.
        if (place < step) saw += std::pow(1 - place / step, 2);
        if (place > 1 - step) saw -= std::pow(1 - (1 - place) / step, 2);
        saw += m_Dice.Between(-.15, .15);

        double sum = 0;
        for (size_t i = 0; i < m_Layer.Partials.size(); ++i) sum += m_Filters[i].Filter(saw, m_Layer.Partials[i], 4);
        return 3 * sum;
    }

    const Layer& m_Layer;
    Dice& m_Dice;
    std::vector<BandPass> m_Filters;
    double m_Phase = 0;
};

}  // namespace

Wave Synthesise(const std::vector<Layer>& layers, Dice& dice) {
    Wave wave;
    for (const Layer& layer : layers) {
        for (size_t step = 0; step < layer.Steps.size(); ++step) {
            for (int grain = 0; grain < layer.Grains; ++grain) {
                const double late = (grain + dice.Between(0, 1)) / layer.Grains;
                const double semitones = layer.Steps[step] + dice.Between(-layer.Scatter, layer.Scatter);
                const double gain = layer.Gain * (layer.Grains > 1 ? 1 - .65 * late : 1);
                Grain(layer, dice)
                    .MixInto(wave.Samples, layer.After + step * layer.Gap + late * layer.Over, semitones, gain);
            }
        }
    }
    return wave;
}

void AddRoom(Wave& wave, double share) {
    constexpr double FEEDBACK = .74, DULLING = .35;
    std::vector<float>& dry = wave.Samples;
    dry.resize(dry.size() + ToSamples(1));

    std::vector<double> wet(dry.size());
    for (const size_t delay : {1103, 1237, 1361, 1493, 1627, 1759}) {
        std::vector<double> wall(delay);
        double dulled = 0;
        for (size_t i = 0; i < dry.size(); ++i) {
            double& echo = wall[i % delay];
            wet[i] += echo / 6;
            dulled = std::lerp(echo, dulled, DULLING);
            echo = dry[i] + dulled * FEEDBACK;
        }
    }
    for (const size_t delay : {211, 349, 563}) {  // smear the echoes without colouring them
        std::vector<double> line(delay);
        for (size_t i = 0; i < wet.size(); ++i) {
            const double delayed = line[i % delay];
            line[i % delay] = wet[i] + delayed * .6;
            wet[i] = delayed - line[i % delay] * .6;
        }
    }
    for (size_t i = 0; i < dry.size(); ++i) dry[i] += static_cast<float>(wet[i] * share);
}
