#pragma once
#include <vector>

class AudioSource;

/// The sound device. Without one, time still passes in what plays: sources move on by the time of the frames, and end
/// when their clips do. So it is until Open is called, and in tests.
namespace Audio {

/// Looks for a sound device; the game plays on in silence when there is none.
void Open();
void Close();

/// Moves every source on; call it once a frame with the time that has passed.
void Update(float seconds);

/// The volume of everything, from 0 to 1.
void SetVolume(float volume);
/// Holds everything that sounds while the program is in the background.
void SetPaused(bool paused);

/// What sounds now, in the order in which the sources were made.
std::vector<const AudioSource*> Playing();

}  // namespace Audio
