#pragma once
#include <atomic>

#include "engine/audio/Samples.h"
#include "engine/audio/Tune.h"

struct _fluid_hashtable_t;
struct _fluid_synth_t;

namespace engine {

// Plays tunes with the instruments of a sound font. A minute of music takes about two seconds. Each object
// may be used by one thread only.
class Orchestra {
 public:
  // Throws NotFoundError when the sound font is missing. Setting `stop` to true cuts short what is being
  // played.
  explicit Orchestra(const std::atomic<bool>* stop = nullptr);
  Orchestra(const Orchestra&) = delete;
  Orchestra& operator=(const Orchestra&) = delete;
  ~Orchestra();

  // Returns one sound for each layer of the tune, all with two channels and equally long. The end of a loop
  // fades out over its beginning. Throws FormatError for a name or note that can't be read.
  std::vector<Samples> play(const Tune& tune, bool loops);

 private:
  struct Note;
  Samples play(const Tune& tune, const TunePart& part, bool loops);
  void choose(int channel, std::string_view instrument);
  Samples play(const std::vector<Note>& notes, double seconds, bool loops);

  const std::atomic<bool>* stop_;
  _fluid_hashtable_t* settings_;
  _fluid_synth_t* synth_;
};

}  // namespace engine
