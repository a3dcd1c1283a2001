#pragma once
#include "tools/bake/Sound.h"

/// How loud a sound is to the ear, in LUFS (EBU R128): -20 is half as loud as -10.
namespace Loudness {

double Loudest(const std::vector<Samples>& channels);  ///< its strongest 0.4 seconds, for what is short
double Whole(const std::vector<Samples>& channels);    ///< all of it but the pauses, for music

/// Brings a sound to this loudness, told by one of the two above. Strokes that would clip then are pressed down.
void Bring(std::vector<Samples>& channels, double to, double (*measure)(const std::vector<Samples>&));

}  // namespace Loudness
