#pragma once
#include "engine/audio/Sound.h"
#include "engine/audio/SoundVoice.h"
#include "engine/audio/SoundWorkshop.h"

namespace engine {

// Plays the piece of a playlist that belongs to the state of the game, and blends over when that changes. A piece that
// comes back goes on where it was.
class MusicPlayer {
 public:
  MusicPlayer(SoundWorkshop& workshop, unsigned echo) : workshop_(workshop), echo_(echo) {}

  void prepare(const Playlist& playlist);  // Has the pieces made, so that they can begin at once.
  void play(Playlist playlist);
  void stop() { play({}); }
  void clear();  // At once, and also what prepare() has made.

  void update(float seconds, const std::map<std::string, std::string>& states, float volume);

 private:
  struct Piece {
    Ref<Score> score;
    SoundWorkshop::Clips clips;
    bool loops = true;
    std::vector<std::unique_ptr<SoundVoice>> layers;  // None before it can begin.
    std::vector<float> volumes;                       // Of the layers.
    bool isPaused = false;
  };
  Piece* pieceOf(const Ref<Score>& score);
  const PlaylistEntry& chosen(const std::map<std::string, std::string>& states) const;
  void begin(Piece& piece, int layers);
  static bool fade(Piece& piece, int layers, float seconds);

  SoundWorkshop& workshop_;
  unsigned echo_;  // The hall that it plays in.
  Playlist playlist_;
  std::vector<std::unique_ptr<Piece>> pieces_;
};

}  // namespace engine
