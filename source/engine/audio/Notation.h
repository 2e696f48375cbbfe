#pragma once
#include "engine/audio/Tune.h"

namespace engine {

// A note of a tune, in beats from its start.
struct WrittenNote {
  std::int32_t key = 60;  // 60 is the middle C, and the next key is a semitone higher.
  float start = 0, length = 1;
  bool accented = false;
};

// Returns the tones of each bar's chord, the root first, as keys of the octave that begins at 0.
std::vector<std::vector<std::int32_t>> readChords(std::string_view chords);

// Returns all notes that a part plays in a tune. Throws a FormatError that names what can't be read.
std::vector<WrittenNote> readNotes(const Tune& tune, const TunePart& part);

}  // namespace engine
