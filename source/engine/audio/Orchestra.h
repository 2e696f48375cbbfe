#pragma once
#include <atomic>

#include "engine/audio/Samples.h"
#include "engine/audio/Tune.h"

struct _fluid_hashtable_t;
struct _fluid_synth_t;

namespace engine {

// Plays tunes with the instruments of a sound font. It takes two seconds or so for a minute of music; each object serves
// one thread.
class Orchestra {
 public:
  // Throws NotFoundError when the sound font is missing. As soon as `stop` is true, what is being played is cut short.
  explicit Orchestra(const std::atomic<bool>* stop = nullptr);
  Orchestra(const Orchestra&) = delete;
  Orchestra& operator=(const Orchestra&) = delete;
  ~Orchestra();

  // One for each layer of the tune, for both ears and equally long. The end of a loop rings on in its beginning. A name
  // or note that can't be read throws a FormatError.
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
