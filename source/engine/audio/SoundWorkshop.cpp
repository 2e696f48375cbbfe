#include "engine/audio/SoundWorkshop.h"

#include <malloc.h>
#include <sys/resource.h>

#include "engine/audio/Orchestra.h"
#include "engine/audio/Synthesiser.h"

namespace engine {
namespace {

// Blends the beginning into the end, so that the end leads on to what follows the beginning.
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

Samples asPair(const Samples& left, const Samples& right) {
  Samples both{.channels = 2};
  both.values.resize(2 * left.length());
  for (std::size_t i = 0; i < left.length(); ++i) {
    both.values[2 * i] = left.values[i];
    both.values[2 * i + 1] = right.values[i];
  }
  return both;
}

Samples middleOf(const Samples& pair) {
  Samples middle;
  middle.values.resize(pair.length());
  for (std::size_t i = 0; i < pair.length(); ++i)
    middle.values[i] = (pair.values[2 * i] + pair.values[2 * i + 1]) / 2;
  return middle;
}

Samples playOnce(const Sound& sound, Orchestra* orchestra, Random& random) {
  constexpr float notes = 4;  // An instrument is that much softer than a wave.
  Samples result = synthesise(sound.layers, random);
  if (sound.wide) result = asPair(result, synthesise(sound.layers, random));
  if (!sound.tune.parts.empty() && orchestra)
    for (const Samples& layer : orchestra->play(sound.tune, false)) result.add(middleOf(layer), 0, notes);
  if (sound.loops)
    closeLoop(result);
  else
    result.trim();
  result.steady(sound.loops);
  return result;
}

}  // namespace

// ---- Orders

SoundWorkshop::SoundWorkshop(bool inBackground) {
  if (inBackground) thread_ = std::thread([this] { run(); });
}

SoundWorkshop::~SoundWorkshop() {
  {
    const std::scoped_lock lock(mutex_);
    isEnding_ = true;
  }
  changed_.notify_all();
  if (thread_.joinable()) thread_.join();
}

std::vector<std::shared_ptr<SoundClip>> SoundWorkshop::make(const Sound& sound) {
  std::vector<std::shared_ptr<SoundClip>> clips(sound.variants);
  for (auto& clip : clips) clip = std::make_shared<SoundClip>();
  order({.urgency = sound.tune.parts.empty() ? Urgency::Effect : Urgency::EffectWithNotes,
         .clips = clips,
         .sound = sound});
  return clips;
}

std::shared_ptr<MusicFile> SoundWorkshop::make(const Score& score) {
  auto music = std::make_shared<MusicFile>();
  order({.urgency = Urgency::Music, .music = music, .score = score});
  return music;
}

void SoundWorkshop::order(Job job) {
  std::list<Job> one;
  one.push_back(std::move(job));
  {
    const std::scoped_lock lock(mutex_);
    insert(std::move(one));
  }
  changed_.notify_all();
}

void SoundWorkshop::insert(std::list<Job>&& one) {
  jobs_.splice(std::ranges::upper_bound(jobs_, one.front().urgency, {}, &Job::urgency), one);
}

void SoundWorkshop::hurry(const std::shared_ptr<MusicFile>& music) {
  const std::scoped_lock lock(mutex_);
  const auto job = std::ranges::find(jobs_, music, &Job::music);
  if (job == jobs_.end() || job->urgency == Urgency::WantedMusic) return;
  job->urgency = Urgency::WantedMusic;
  std::list<Job> one;
  one.splice(one.begin(), jobs_, job);
  insert(std::move(one));
}

// ---- The work

bool SoundWorkshop::Job::isWanted() const {
  return music ? music.use_count() > 1
               : std::ranges::any_of(clips, [](const auto& clip) { return clip.use_count() > 1; });
}

void SoundWorkshop::finish() {
  std::unique_lock lock(mutex_);
  if (thread_.joinable()) return changed_.wait(lock, [this] { return jobs_.empty() && !isWorking_; });
  while (!jobs_.empty()) doNext(lock);
}

void SoundWorkshop::run() {
  setpriority(PRIO_PROCESS, 0, 5);  // Of this thread alone: frames go before it on a small machine.
  std::unique_lock lock(mutex_);
  while (true) {
    changed_.wait(lock, [this] { return isEnding_ || !jobs_.empty() || !unwanted_.empty(); });
    if (isEnding_) return;
    if (unwanted_.empty()) {
      doNext(lock);
      continue;
    }
    auto unwanted = std::exchange(unwanted_, {});
    lock.unlock();
    unwanted.clear();
    lock.lock();
  }
}

void SoundWorkshop::discard(std::shared_ptr<const void> unwanted) {
  if (!thread_.joinable()) return;
  {
    const std::scoped_lock lock(mutex_);
    unwanted_.push_back(std::move(unwanted));
  }
  changed_.notify_all();
}

void SoundWorkshop::doNext(std::unique_lock<std::mutex>& lock) {
  const Job job = std::move(jobs_.front());
  jobs_.pop_front();
  const bool isLast = jobs_.empty();
  isWorking_ = true;
  lock.unlock();
  try {
    if (job.isWanted()) doJob(job);
  } catch (const std::exception&) { logError(std::current_exception(), "a sound can't be made"); }
  if (isLast && orchestra_) {  // The instruments take much memory, which glibc would keep for this thread.
    orchestra_.reset();
    malloc_trim(0);
  }
  lock.lock();
  isWorking_ = false;
  changed_.notify_all();
}

void SoundWorkshop::doJob(const Job& job) {
  if (job.needsInstruments() && !hasInstruments() && job.music) return;
  if (job.music) {
    const std::vector<Samples> layers = play(job.score, *orchestra_);
    if (!isEnding_) job.music->fill(layers);
    return;
  }
  const std::vector<Samples> variants = play(job.sound, orchestra_.get());
  for (std::size_t i = 0; i < variants.size() && !isEnding_; ++i) job.clips[i]->fill(variants[i]);
}

bool SoundWorkshop::hasInstruments() {
  if (orchestra_) return true;
  if (isSoundFontMissing_) return false;
  try {
    orchestra_ = std::make_unique<Orchestra>(&isEnding_);
  } catch (const NotFoundError&) {
    if (!isSoundFontMissing_.exchange(true)) logError(std::current_exception(), "there is no music");
  }
  return orchestra_ != nullptr;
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

}  // namespace engine
