#pragma once
#include "engine/audio/MusicStream.h"
#include "engine/audio/Sound.h"
#include "engine/audio/SoundWorkshop.h"

namespace engine {

// Plays the piece of a playlist that belongs to the present state of the game, and blends over when the state
// changes. A piece that returns goes on where it was; one that doesn't loop starts again. So does a piece for a single
// state when its playlist begins anew: each victory has the beginning of its music.
class MusicPlayer {
 public:
  MusicPlayer(SoundWorkshop& workshop, bool inBackground)
      : workshop_(workshop), inBackground_(inBackground) {}

  void play(Playlist playlist);  // Has all its pieces made now, so that each can start at once.
  void stop() { play({}); }

  void update(float seconds, const SoundStates& states, float volume);

 private:
  struct Piece {
    Ref<Score> score;
    bool loops = true;
    std::shared_ptr<MusicFile> music;
    std::size_t position = 0;             // Where the piece goes on when it returns.
    std::unique_ptr<MusicStream> stream;  // Null while the piece is not heard.
    std::vector<float> volumes;           // One for each layer, from 0 to 1.
  };
  Piece* pieceOf(const Ref<Score>& score);
  const PlaylistEntry& chosen(const SoundStates& states) const;
  void begin(Piece& piece, int layers);
  static bool fade(Piece& piece, int layers, float seconds);

  SoundWorkshop& workshop_;
  bool inBackground_;
  Playlist playlist_;
  std::vector<std::unique_ptr<Piece>> pieces_;
};

}  // namespace engine
