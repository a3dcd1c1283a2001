#pragma once
#include "tools/bake/Bakery.h"

constexpr int SAMPLE_RATE = 44100;

/// Samples of one channel, from -1 to 1.
using Samples = std::vector<float>;

/// Lays what rings on after `length` over the beginning, so that the sound repeats without a seam.
void Fold(Samples& samples, std::size_t length);
void SaveOgg(const std::vector<Samples>& channels, const fs::path& path);

/// "A4", "F#3", "Bb5" -> the key's number on a keyboard where C4 is 60.
int Key(const std::string& note);

/// Bakes assets/sounds/FAMILY.txt into sounds/FAMILY/NAME.ogg.
///
/// A line at the margin opens a clip: `name kind settings`. `{a,b}` in its name makes several, each a little different
/// where a voice has `vary`. Its kind says how loud it becomes (KINDS in Sound.cpp). Settings: loop=seconds, room=0..1
/// (how much it echoes).
/// Indented lines are its voices: `wave pitches seconds settings`. Waves: sine soft reed bell wood noise. A pitch is a
/// note or hertz, `a>b` glides, `a,b,c` are several notes, `step` seconds apart. Settings: at, vol, attack, hold
/// (seconds before it fades), step, vibrato=hertz,depth, q (how narrow a noise is), times (that many copies, spread
/// over the clip or `over` seconds), vary (part of the pitch).
void BakeSounds(Batch& batch, const std::string& family);
