#include "engine/audio/SoundWorkshop.h"

#include <malloc.h>
#include <sys/resource.h>

#include "engine/audio/Orchestra.h"
#include "engine/audio/Synthesiser.h"

namespace engine {
namespace {

// Its beginning is blended into its end, which then leads on to what follows the beginning.
void closeLoop(Samples& samples) {
  const std::size_t overlap = samples.length() / 4, length = samples.length() - overlap;
  const std::size_t channels = samples.channels;
  for (std::size_t i = 0; i < overlap * channels; ++i) {
    const std::size_t moment = i / channels;
    const float way = static_cast<float>(moment) / static_cast<float>(overlap);
    float& value = samples.values[i];
    value = value * std::sqrt(way) + samples.values[length * channels + i] * std::sqrt(1 - way);
  }
  samples.values.resize(length * channels);
}

Samples playOnce(const Sound& sound, Orchestra* orchestra, Random& random) {
  Samples result = synthesise(sound.layers, random);
  if (sound.wide) {
    const Samples right = synthesise(sound.layers, random);
    Samples both{.channels = 2};
    both.values.resize(2 * result.length());
    for (std::size_t i = 0; i < result.length(); ++i)
      both.values[2 * i] = result.values[i], both.values[2 * i + 1] = right.values[i];
    result = std::move(both);
  }
  if (!sound.tune.parts.empty() && orchestra) {
    Samples notes;
    for (const Samples& layer : orchestra->play(sound.tune, false)) {
      Samples centre;
      for (std::size_t i = 0; i < layer.values.size(); i += 2)
        centre.values.push_back((layer.values[i] + layer.values[i + 1]) / 2);
      notes.add(centre);
    }
    result.add(notes, 0, 4);
  }
  if (sound.loops)
    closeLoop(result);
  else
    result.trim();
  result.steady(sound.loops);
  return result;
}

}  // namespace

SoundWorkshop::SoundWorkshop(bool inBackground) {
  if (inBackground) thread_ = std::thread([this] { run(); });
}

SoundWorkshop::~SoundWorkshop() {
  {
    const std::scoped_lock lock(mutex_);
    ending_ = true;
  }
  changed_.notify_all();
  if (thread_.joinable()) thread_.join();
}

std::vector<Samples> SoundWorkshop::play(const Sound& sound, Orchestra* orchestra) {
  std::vector<Samples> variants;
  Random random(7);
  for (int i = 0; i < sound.variants; ++i) {
    variants.push_back(playOnce(sound, orchestra, random));
    variants.back().scale(equalLoudness({&variants.back(), 1}));
  }
  return variants;
}

std::vector<Samples> SoundWorkshop::play(const ScoreFields& score, Orchestra& orchestra) {
  std::vector<Samples> layers = orchestra.play(score.tune, score.loops);
  for (Samples& layer : layers) layer.steady(score.loops);
  const float gain = equalLoudness(layers) * fromDecibels(score.volume);
  for (Samples& layer : layers) layer.scale(gain);
  return layers;
}

SoundWorkshop::Clips SoundWorkshop::make(const Sound& sound) {
  return order(effects_, sound.variants, [sound](Orchestra* orchestra) { return play(sound, orchestra); });
}

SoundWorkshop::Clips SoundWorkshop::make(const Score& score) {
  std::int32_t last = 0;
  for (const TunePart& part : score.tune.parts) last = std::max(last, part.layer);
  return order(music_, last + 1, [fields = static_cast<const ScoreFields&>(score)](Orchestra* orchestra) {
    return orchestra ? play(fields, *orchestra) : std::vector<Samples>();
  });
}

SoundWorkshop::Clips SoundWorkshop::order(std::deque<Job>& queue, std::size_t count,
                                          decltype(Job::work) work) {
  Clips clips;
  for (std::size_t i = 0; i < count; ++i) clips.push_back(std::make_shared<SoundClip>());
  {
    const std::scoped_lock lock(mutex_);
    queue.push_back({clips, std::move(work)});
  }
  changed_.notify_all();
  return clips;
}

void SoundWorkshop::hurry(const Clips& music) {
  const std::scoped_lock lock(mutex_);
  const auto job = std::ranges::find(music_, music, &Job::clips);
  if (job != music_.end()) std::rotate(music_.begin(), job, job + 1);
}

// ---- The work

void SoundWorkshop::finish() {
  std::unique_lock lock(mutex_);
  while (!isIdle()) doNext(lock);
}

void SoundWorkshop::run() {
  setpriority(PRIO_PROCESS, 0, 10);  // Of this thread alone: frames go before it on a small machine.
  std::unique_lock lock(mutex_);
  while (true) {
    changed_.wait(lock, [this] { return ending_ || !isIdle(); });
    if (ending_) return;
    doNext(lock);
  }
}

void SoundWorkshop::doNext(std::unique_lock<std::mutex>& lock) {
  std::deque<Job>& queue = effects_.empty() ? music_ : effects_;
  const Job job = std::move(queue.front());
  queue.pop_front();
  const bool isLast = isIdle();
  lock.unlock();
  try {
    if (!orchestra_ && std::exchange(hasInstruments_, false)) {
      orchestra_ = std::make_unique<Orchestra>(&ending_);
      hasInstruments_ = true;
    }
    const std::vector<Samples> samples = job.work(orchestra_.get());
    for (std::size_t i = 0; i < samples.size() && !ending_; ++i) job.clips[i]->fill(samples[i]);
  } catch (const std::exception&) { logError(std::current_exception(), "a sound can't be made"); }
  if (isLast) {  // The instruments take much memory, which glibc would keep for this thread.
    orchestra_.reset();
    malloc_trim(0);
  }
  lock.lock();
}

}  // namespace engine
