/*
 * Builds short sounds out of sines and noise and returns them as the bytes of a WAV file.
 * MakeSound looks up a recipe by name, lets it add layers to a fresh Clip, and then scales the sum
 * so that its loudest sample meets the recipe's level. Loudness inside a recipe therefore only
 * weighs its layers against each other. Recipes meant to repeat call Loop after their last layer.
 */
#include "server/paint/Sounds.h"
#include <cmath>
#include "engine/core/Dictionary.h"
#include "engine/core/Failure.h"

// A const at this level would by itself belong to this file alone; extern lets others read it.
extern const char* const soundsWritten = __TIMESTAMP__;

namespace {
// Samples per second, used for the waves and for the header alike. Tones above half of it, 16000,
// would fold back as wrong ones.
const int rate = 32000;

struct Clip {
    std::vector<double> samples;
    double level = 1;  // of the loudest moment
    uint32_t noise = 1;
    double Noise() {
        // Relies on unsigned numbers wrapping round at 32 bits. The upper 24 bits are then mapped
        // to -1 up to just below 1.
        noise = noise * 1664525 + 1013904223;
        return static_cast<double>(noise >> 8) / (1 << 23) - 1;
    }

    template<class F>
    void Add(double start, double length, F&& wave) {
        const size_t first = static_cast<size_t>(start * rate), count = static_cast<size_t>(length * rate);
        if (samples.size() < first + count) samples.resize(first + count);
        for (size_t i = 0; i < count; ++i) {
            const double time = static_cast<double>(i) / rate;
            // A rise of about 1 ms and a fall over the last 5 ms keep the ends from clicking.
            samples[first + i] += wave(time) * std::min(1.0, time * 900) * std::min(1.0, (length - time) * 200);
        }
    }
    // A struck bar of wood or metal: its overtones fade sooner than its tone.
    void Strike(double start, double pitch, double ring, double loud, double second = 3.93) {
        // Ring is the time in which the tone falls to about .37; after five of them less than .01
        // is left, so the cut is not heard.
        Add(start, ring * 5, [=](double t) {
            auto tone = [&](double times, double fade) {
                return std::sin(2 * M_PI * pitch * times * t) * std::exp(-t / ring * fade);
            };
            return loud * (tone(1, 1) + .35 * tone(second, 3) + .12 * tone(second * 2.4, 7));
        });
    }
    // Air or paper: noise through a moving low pass.
    void Rustle(double start, double length, double from, double to, double loud) {
        double last = 0, slow = 0;
        Add(start, length, [&, length](double t) {
            const double part = t / length;
            // A larger share follows the noise faster and lets more high sound through. Taking the
            // slow average away afterwards removes the rumble.
            last += (Noise() - last) * (from + (to - from) * part);
            slow += (last - slow) * .04;
            // The swell is loudest a little before a third of the length.
            return loud * (last - slow) * std::sin(M_PI * std::pow(part, .6));
        });
    }
    // A plucked string.
    void Pluck(double start, double pitch, double loud, double length) {
        // One round of the string is one period: 72 samples for 440. The pitch must not exceed the
        // rate, or the string would be empty and the remainder below would divide by zero.
        std::vector<double> string(static_cast<size_t>(rate / pitch));
        for (double& point : string) point = Noise();
        size_t at = 0;
        Add(start, length, [&](double) {
            const size_t next = (at + 1) % string.size();
            const double now = string[at];
            // Averaging neighbours dulls the high tones first, and .4975 instead of .5 takes
            // another half percent per round.
            string[at] = (string[at] + string[next]) * .4975;
            at = next;
            return loud * now;
        });
    }
};

// What rings on beyond the end sounds at the beginning: so it goes round without a seam.
void Loop(Clip& c, double length) {
    const size_t whole = static_cast<size_t>(length * rate);
    for (size_t i = whole; i < c.samples.size(); ++i) c.samples[i - whole] += c.samples[i];
    c.samples.resize(whole);
}

// Key 69 is 440, and 12 keys more double it: 81 gives 880.
double Pitch(int key) { return 440 * std::pow(2, (key - 69) / 12.0); }

// A quiet walk over the fields: a guitar below, a marimba above.
void Meadow(Clip& c) {
    const double beat = .75;
    const int chords[8][4] = {{43, 55, 59, 62}, {40, 55, 59, 64}, {48, 55, 60, 64}, {50, 57, 62, 66},
                              {43, 55, 59, 62}, {48, 55, 60, 64}, {50, 57, 60, 66}, {43, 55, 59, 62}};
    struct Note {
        double at;
        int key;
    };
    const Note tune[] = {{0, 74},    {1, 71},  {2, 74},  {3, 79},  {4, 76},  {5.5, 74}, {7, 71},  {8, 72},  {9, 74},
                         {10, 76},   {11, 74}, {12, 69}, {14, 66}, {16, 74}, {17, 71},  {18, 74}, {19, 79}, {20, 84},
                         {21.5, 79}, {23, 76}, {24, 74}, {25, 72}, {26, 71}, {27, 69},  {28, 67}};
    for (int bar = 0; bar < 8; ++bar) {
        c.Pluck(bar * 4 * beat, Pitch(chords[bar][0]), .5, 2.8);
        // After the bass the other three strings go 1, 2, 3, 2, 1, 2, 3, half a beat apart.
        for (int i = 1; i < 8; ++i)
            c.Pluck((bar * 4 + i * .5) * beat, Pitch(chords[bar][i % 4 == 0 ? 2 : i % 4]), i % 2 ? .22 : .28, 1.4);
    }
    for (auto& note : tune) c.Strike(note.at * beat, Pitch(note.key), .22, .3);
    Loop(c, 32 * beat);
    c.level = .6;
}

void Brook(Clip& c) {
    double low = 0, lower = 0;
    c.Add(0, 6.5, [&](double t) {
        low += (c.Noise() - low) * (.16 + .05 * std::sin(2 * M_PI * t / 3));
        lower += (low - lower) * .03;
        // The last half second is folded over the first. The root makes the squares of both fades
        // add up to 1, so the noise stays equally loud across the seam.
        return (low - lower) * std::sqrt(std::min({1.0, t / .5, (6.5 - t) / .5}));
    });
    for (int i = 0; i < 50; ++i) {
        // Bubbles start anywhere in the 6 seconds, at 350 to 850, and rise by 490 within their .07
        // seconds.
        const double from = 350 + 250 * (c.Noise() + 1);
        c.Add(3 * (c.Noise() + 1), .07,
              [=](double t) { return .35 * std::sin(2 * M_PI * (from * t + 3500 * t * t)) * std::exp(-t * 45); });
    }
    Loop(c, 6);
    c.level = .3;
}

void Chirp(Clip& c, double start, double length, double from, double to, double loud) {
    c.Add(start, length, [=](double t) {
        // The phase is the sum of a pitch that moves evenly, hence the half of t * t: at the end
        // the pitch is exactly `to`.
        return loud * std::sin(2 * M_PI * (from * t + (to - from) * t * t / length / 2)) * std::sin(M_PI * t / length);
    });
}

void Crackle(Clip& c) {
    for (int i = 0; i < 8; ++i) c.Rustle(i * .5, 1, .06, .08, .5);
    for (int i = 0; i < 40; ++i) c.Rustle(2 * (c.Noise() + 1), .012, .9, .6, .5 + .4 * c.Noise());
    Loop(c, 4);
    c.level = .2;
}

void Boom(Clip& c) {
    c.Rustle(0, .7, .3, .05, 1);
    c.Strike(0, 70, .12, .5, 1.6);
}

const Dictionary<std::string, void (*)(Clip&)> recipes{
    {"boom", Boom},
    {"crackle", Crackle},
    {"meadow", Meadow},
    {"brook", Brook},
    {"lark",
     [](Clip& c) {
         // Starts repeat after 3 chirps and ends after 4, so no two of the 11 are alike.
         for (int i = 0; i < 11; ++i) Chirp(c, i * .085, .06, 3000 + i % 3 * 500, 4600 - i % 4 * 300, .5 + .04 * i);
         c.level = .35;
     }},
    {"finch",
     [](Clip& c) {
         Chirp(c, 0, .14, 3600, 2700, .8);
         Chirp(c, .2, .14, 3600, 2700, .8);
         Chirp(c, .42, .3, 2600, 3900, 1);
         c.level = .35;
     }},
    {"hen",
     [](Clip& c) {
         for (double at : {0., .16, .3, .62})
             c.Add(at, .09, [](double t) {
                 return std::sin(2 * M_PI * (520 * t - 900 * t * t)) * (1 + .6 * std::sin(2 * M_PI * 70 * t)) *
                        std::exp(-t * 30);
             });
         c.level = .3;
     }},
    {"tap",
     [](Clip& c) {
         c.Strike(0, 620, .018, .8, 2.7);
         c.Strike(0, 1240, .008, .25);
     }},
    {"knock",
     [](Clip& c) {
         c.Strike(0, 240, .04, .8, 2.4);
         c.Strike(.11, 200, .05, .9, 2.4);
     }},
    {"paper",
     [](Clip& c) {
         c.Rustle(0, .2, .25, .7, 1);
         c.Rustle(.1, .14, .8, .4, .7);
     }},
    {"fold", [](Clip& c) { c.Rustle(0, .16, .6, .2, .9); }},
    {"pluck",
     [](Clip& c) {
         c.Pluck(0, 440, .5, .5);
         c.Pluck(.05, 660, .35, .5);
     }},
    {"rise",
     [](Clip& c) {
         c.Strike(0, 659.3, .11, .5);
         c.Strike(.13, 880, .12, .5);
         c.Strike(.26, 1108.7, .22, .6);
     }},
    {"coins",
     [](Clip& c) {
         for (int i = 0; i < 4; ++i) c.Strike(i * .045, 2093 + i * 263, .05, .35, 1.52);
     }},
    {"bell", [](Clip& c) { c.Strike(0, 1318.5, .2, .55, 2.76); }},
    {"drop",
     [](Clip& c) {
         c.Add(0, .12, [](double t) { return .8 * std::sin(2 * M_PI * (500 * t + 2600 * t * t)) * std::exp(-t * 22); });
     }},
    {"saw", [](Clip& c) {
         for (int i = 0; i < 3; ++i) c.Rustle(i * .17, .13, i % 2 ? .3 : .5, i % 2 ? .5 : .3, .8);
         c.Strike(.52, 260, .04, .6, 2.4);
     }}};
}  // namespace

std::string MakeSound(const std::string& name) {
    auto* recipe = recipes.Find(name);
    if (!recipe) throw DataError("no sound is called '" + name + "'");
    Clip clip;
    (*recipe)(clip);
    // A floor, so that a silent clip does not divide by zero.
    double loudest = .001;
    for (double sample : clip.samples) loudest = std::max(loudest, std::abs(sample));
    std::string out;
    // Lowest byte first, as WAV wants it; a negative sample keeps its sign in the lower 16 bits.
    auto add = [&](uint32_t number, int bytes) {
        while (bytes--) {
            out += static_cast<char>(number);
            number >>= 8;
        }
    };
    const uint32_t size = static_cast<uint32_t>(clip.samples.size()) * 2;
    out += "RIFF";
    // The 36 bytes are what follows this number before the samples.
    add(36 + size, 4);
    out += "WAVEfmt ";
    add(16, 4);
    add(1, 2);
    add(1, 2);
    add(rate, 4);
    add(rate * 2, 4);
    add(2, 2);
    add(16, 2);
    out += "data";
    add(size, 4);
    // At level 1 the peak is 20000, at .35 it is 7000; a level above 1.63 would pass the 16 bit
    // limit of 32767.
    for (double sample : clip.samples)
        add(static_cast<uint32_t>(static_cast<int>(sample / loudest * clip.level * 20000)), 2);
    return out;
}
