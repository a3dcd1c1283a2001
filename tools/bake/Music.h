#pragma once
#include "tools/bake/Bakery.h"

/// To be called before threads bake: the synthesizer fills its tables at its first use, and others would read them half
/// filled.
void PrepareMusic();

/// Bakes assets/music/N.txt into music/N.ogg, a loop without a seam (with the line `once`: a tune that ends).
///
/// `tempo 120` (beats a minute), `swing .2` (how late every second eighth comes, in eighths), `form A A B`, and lines
/// that begin with the section they belong to, or '*' for all:
///   A chords C | Am F | G7             one bar between bars, cut evenly among its chords
///   * bass bass 2 60 1..5..1.          a pattern over a bar: instrument, octave, volume, then one sign a step:
///                                      1 3 5 7 8 tones of the chord, x the whole chord, - holds on, . is silent
///   A lead flute 5 100 e - g a | c6 .  a tune, bar by bar: its last octave holds until another is written
///   * drums 50 kick=x...x... hat=x.x.  an 'o' is a soft stroke
/// A volume is how loud the line becomes to the ear, whatever its instrument: 50 is half as loud as the tune's 100.
void BakeMusic(Batch& batch, const std::string& name);
