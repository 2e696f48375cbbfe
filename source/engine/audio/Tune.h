#pragma once
#include "engine/assets/Asset.h"
#include "engine/reflection/List.h"
#include "engine/reflection/Text.h"

namespace engine {

// What one instrument plays. Its notes are written one sign for each step, and repeat until the tune ends:
//
//   "D5 - E5 ."   D for two steps, E, a rest; bar lines ("|") are only for the eye
//   "1 3 2 3"     the tones of the present chord: its root, its third, …, and on through the next octave
//   "x - - ."     the whole chord, close together and near those before and after it
//
// A capital X, or a "!" behind a note, is an accent.
struct TunePart {
  Text instrument;  // A name of the sound font ("Warm Pad"), or a drum of Orchestra.cpp ("Kick").
  Text notes;
  float step = 1;           // In beats.
  std::int32_t octave = 4;  // The octave in which the tones of chords lie.
  // Decibels. All parts are first made equally loud, so a melody has 0 and its accompaniment less.
  float volume = 0;
  float side = 0;          // From -1 (left) to 1 (right).
  std::int32_t from = 1;   // The first bar in which it plays.
  std::int32_t until = 0;  // The last bar in which it plays; 0 for the end.
  // The layer of the music to which it belongs. A state of the game can add the higher layers; see Playlist.
  std::int32_t layer = 0;
};

// Music, or the few notes of a jingle.
struct Tune {
  float tempo = 100;       // Beats a minute.
  std::int32_t beats = 4;  // In a bar.
  // One for each bar: "Dm7 % Bb C"; "%" repeats the last one. Their number is the length of the tune.
  Text chords;
  List<TunePart> parts;
};

struct ScoreFields {
  bool loops = true;
  float volume = 0;  // Decibels, applied after all scores have been made equally loud.
  Tune tune;
};

// A piece of music.
class Score : public Asset, public ScoreFields {};

}  // namespace engine
