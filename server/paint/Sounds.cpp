#include "server/paint/Sounds.h"
#include <cmath>
#include "engine/Dictionary.h"
#include "engine/Failure.h"

extern const char* const soundsWritten = __TIMESTAMP__;

namespace {
const int rate = 32000;

struct Clip {
    std::vector<double> samples;
    uint32_t noise = 1;
    double Noise() { noise = noise * 1664525 + 1013904223; return static_cast<double>(noise >> 8) / (1 << 23) - 1; }

    template<class F> void Add(double start, double length, F&& wave) {
        const size_t first = static_cast<size_t>(start * rate), count = static_cast<size_t>(length * rate);
        if (samples.size() < first + count) samples.resize(first + count);
        for (size_t i = 0; i < count; ++i) {
            const double time = static_cast<double>(i) / rate;
            samples[first + i] += wave(time) * std::min(1.0, time * 900) * std::min(1.0, (length - time) * 200);
        }
    }
    // A struck bar of wood or metal: its overtones fade sooner than its tone.
    void Strike(double start, double pitch, double ring, double loud, double second = 3.93) {
        Add(start, ring * 5, [=](double t) {
            auto tone = [&](double times, double fade) { return std::sin(2 * M_PI * pitch * times * t) * std::exp(-t / ring * fade); };
            return loud * (tone(1, 1) + .35 * tone(second, 3) + .12 * tone(second * 2.4, 7));
        });
    }
    // Air or paper: noise through a moving low pass.
    void Rustle(double start, double length, double from, double to, double loud) {
        double last = 0, slow = 0;
        Add(start, length, [&, length](double t) {
            const double part = t / length;
            last += (Noise() - last) * (from + (to - from) * part);
            slow += (last - slow) * .04;
            return loud * (last - slow) * std::sin(M_PI * std::pow(part, .6));
        });
    }
    // A plucked string.
    void Pluck(double start, double pitch, double loud, double length) {
        std::vector<double> string(static_cast<size_t>(rate / pitch));
        for (double& point : string) point = Noise();
        size_t at = 0;
        Add(start, length, [&](double) {
            const size_t next = (at + 1) % string.size();
            const double now = string[at];
            string[at] = (string[at] + string[next]) * .4975;
            at = next;
            return loud * now;
        });
    }
};

const Dictionary<std::string, void (*)(Clip&)> recipes{
    {"tap", [](Clip& c) { c.Strike(0, 620, .018, .8, 2.7), c.Strike(0, 1240, .008, .25); }},
    {"knock", [](Clip& c) { c.Strike(0, 240, .04, .8, 2.4), c.Strike(.11, 200, .05, .9, 2.4); }},
    {"paper", [](Clip& c) { c.Rustle(0, .2, .25, .7, 1), c.Rustle(.1, .14, .8, .4, .7); }},
    {"fold", [](Clip& c) { c.Rustle(0, .16, .6, .2, .9); }},
    {"pluck", [](Clip& c) { c.Pluck(0, 440, .5, .5), c.Pluck(.05, 660, .35, .5); }},
    {"rise", [](Clip& c) { c.Strike(0, 659.3, .11, .5), c.Strike(.13, 880, .12, .5), c.Strike(.26, 1108.7, .22, .6); }},
    {"coins", [](Clip& c) { for (int i = 0; i < 4; ++i) c.Strike(i * .045, 2093 + i * 263, .05, .35, 1.52); }},
    {"bell", [](Clip& c) { c.Strike(0, 1318.5, .2, .55, 2.76); }},
    {"drop", [](Clip& c) { c.Add(0, .12, [](double t) { return .8 * std::sin(2 * M_PI * (500 * t + 2600 * t * t)) * std::exp(-t * 22); }); }},
    {"saw", [](Clip& c) { for (int i = 0; i < 3; ++i) c.Rustle(i * .17, .13, i % 2 ? .3 : .5, i % 2 ? .5 : .3, .8); c.Strike(.52, 260, .04, .6, 2.4); }}};
}

std::string MakeSound(const std::string& name) {
    auto* recipe = recipes.Find(name);
    if (!recipe) throw DataError("no sound is called '" + name + "'");
    Clip clip;
    (*recipe)(clip);
    double loudest = .001;
    for (double sample : clip.samples) loudest = std::max(loudest, std::abs(sample));
    std::string out;
    auto add = [&](uint32_t number, int bytes) { while (bytes--) out += static_cast<char>(number), number >>= 8; };
    const uint32_t size = static_cast<uint32_t>(clip.samples.size()) * 2;
    out += "RIFF", add(36 + size, 4), out += "WAVEfmt ", add(16, 4), add(1, 2), add(1, 2), add(rate, 4), add(rate * 2, 4), add(2, 2), add(16, 2), out += "data", add(size, 4);
    for (double sample : clip.samples) add(static_cast<uint32_t>(static_cast<int>(sample / loudest * 20000)), 2);
    return out;
}
