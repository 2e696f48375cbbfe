#include "engine/audio/MusicPlayer.h"

namespace engine {

MusicPlayer::Piece* MusicPlayer::pieceOf(const Ref<Score>& score) {
  if (!score) return nullptr;
  for (const auto& piece : pieces_)
    if (piece->score == score) return piece.get();
  pieces_.push_back(
      std::make_unique<Piece>(Piece{.score = score, .loops = score->loops, .music = workshop_.make(*score)}));
  return pieces_.back().get();
}

void MusicPlayer::play(Playlist playlist) {
  playlist_ = std::move(playlist);
  pieceOf(playlist_.otherwise.score);
  for (const auto& [state, entry] : playlist_.states)
    if (Piece* piece = pieceOf(entry.score); piece && entry.score != playlist_.otherwise.score)
      piece->position = 0;
}

const PlaylistEntry& MusicPlayer::chosen(const SoundStates& states) const {
  const auto state = states.find(playlist_.group.view());
  const PlaylistEntry* entry = state == states.end() ? nullptr : playlist_.states.find(state->second);
  return entry ? *entry : playlist_.otherwise;
}

void MusicPlayer::update(float seconds, const SoundStates& states, float volume) {
  const PlaylistEntry& entry = chosen(states);
  const Piece* current = pieceOf(entry.score);
  for (const auto& piece : pieces_) {
    const bool isCurrent = piece.get() == current;
    if (isCurrent && !piece->stream) begin(*piece, entry.layers);
    if (!piece->stream) continue;
    const bool isHeard = fade(*piece, isCurrent ? entry.layers : 0, seconds);
    for (std::size_t i = 0; i < piece->volumes.size(); ++i)
      piece->stream->setVolume(i, piece->volumes[i] * piece->volumes[i] * volume);
    if (!inBackground_) piece->stream->readOn();
    if (isHeard || isCurrent) continue;
    piece->position = piece->loops ? piece->stream->position() : 0;
    workshop_.discard(std::move(piece->stream));
  }
  // Pieces of a bank that has been unloaded.
  std::erase_if(pieces_, [this](const auto& piece) {
    if (piece->score || piece->stream) return false;
    workshop_.discard(std::move(piece->music));
    return true;
  });
}

void MusicPlayer::begin(Piece& piece, int layers) {
  if (!piece.music->isReady()) return workshop_.hurry(piece.music);
  piece.stream = std::make_unique<MusicStream>(
      piece.music,
      MusicStream::Settings{.loops = piece.loops, .start = piece.position, .inBackground = inBackground_});
  piece.volumes.assign(piece.music->layers(), 0);
  if (piece.position == 0)  // Its first beat counts.
    std::fill_n(piece.volumes.begin(), std::min<std::size_t>(layers, piece.volumes.size()), 1.f);
}

// Returns false when the piece can't be heard any more.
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
