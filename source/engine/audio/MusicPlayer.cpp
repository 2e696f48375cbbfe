#include "engine/audio/MusicPlayer.h"

namespace engine {

MusicPlayer::Piece* MusicPlayer::pieceOf(const Ref<Score>& score) {
  if (!score) return nullptr;
  for (const auto& piece : pieces_)
    if (piece->score == score) return piece.get();
  pieces_.push_back(std::make_unique<Piece>());
  Piece& piece = *pieces_.back();
  piece.score = score;
  piece.loops = score->loops;
  piece.clips = workshop_.make(*score);
  piece.volumes.resize(piece.clips.size());
  return &piece;
}

void MusicPlayer::prepare(const Playlist& playlist) {
  pieceOf(playlist.otherwise.score);
  for (const auto& [state, entry] : playlist.states) pieceOf(entry.score);
}

void MusicPlayer::play(Playlist playlist) {
  prepare(playlist);
  playlist_ = std::move(playlist);
}

void MusicPlayer::clear() {
  playlist_ = {};
  pieces_.clear();
}

const PlaylistEntry& MusicPlayer::chosen(const std::map<std::string, std::string>& states) const {
  const auto state = states.find(playlist_.group);
  const PlaylistEntry* entry = state == states.end() ? nullptr : playlist_.states.find(state->second);
  return entry ? *entry : playlist_.otherwise;
}

void MusicPlayer::update(float seconds, const std::map<std::string, std::string>& states, float volume) {
  const PlaylistEntry& entry = chosen(states);
  const Piece* current = pieceOf(entry.score);
  for (const auto& piece : pieces_) {
    const bool isCurrent = piece.get() == current;
    if (isCurrent) begin(*piece, entry.layers);
    if (piece->layers.empty()) continue;
    const bool isHeard = fade(*piece, isCurrent ? entry.layers : 0, seconds);
    for (std::size_t i = 0; i < piece->layers.size(); ++i)
      piece->layers[i]->setVolume(piece->volumes[i] * piece->volumes[i] * volume);
    if (isHeard || isCurrent || piece->isPaused) continue;
    piece->isPaused = true;
    for (const auto& layer : piece->layers) layer->pause();
    if (!piece->loops) piece->layers.clear();  // A fanfare begins anew.
  }
  // Pieces of a bank that has been unloaded.
  std::erase_if(pieces_, [&](const auto& piece) {
    return !piece->score && (piece->isPaused || piece->layers.empty());
  });
}

void MusicPlayer::begin(Piece& piece, int layers) {
  if (piece.layers.empty()) {
    if (!std::ranges::all_of(piece.clips, [](const auto& clip) { return clip->buffer() != 0; }))
      return workshop_.hurry(piece.clips);
    for (const auto& clip : piece.clips)
      piece.layers.push_back(
          std::make_unique<SoundVoice>(clip, SoundVoice::Settings{.loops = piece.loops, .echo = echo_}));
    for (std::size_t i = 0; i < piece.volumes.size(); ++i)
      piece.volumes[i] = static_cast<int>(i) < layers ? 1 : 0;
    piece.isPaused = true;
  }
  if (std::exchange(piece.isPaused, false)) SoundVoice::playTogether(piece.layers);
}

// False once nothing is left of it.
bool MusicPlayer::fade(Piece& piece, int layers, float seconds) {
  constexpr float secondsIn = 0.5f, secondsOut = 2;
  bool isHeard = false;
  for (std::size_t i = 0; i < piece.volumes.size(); ++i) {
    const bool isOn = static_cast<int>(i) < layers;
    float& volume = piece.volumes[i];
    volume = std::clamp(volume + (isOn ? seconds / secondsIn : -seconds / secondsOut), 0.f, 1.f);
    isHeard |= volume > 0;
  }
  return isHeard;
}

}  // namespace engine
